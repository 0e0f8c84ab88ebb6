namespace Vay;

/// <summary>What lives in the context of the run, so that a new player does not forget it and a restart does.</summary>
public sealed partial class Player
{
    public bool IsHomeTutorialEnding
    {
        get => VolatileContext.Instance.IsHomeTutorialEnding;
        set => VolatileContext.Instance.IsHomeTutorialEnding = value;
    }

    public SongSelect.Utils.LiveTutorialProgress LiveTutorialProgress
    {
        get => VolatileContext.Instance.LiveTutorialProgress;
        set => VolatileContext.Instance.LiveTutorialProgress = value;
    }
}
