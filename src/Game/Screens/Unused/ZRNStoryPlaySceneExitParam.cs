namespace Vay;

/// <summary>Unused: the way back is carried by <see cref="ZRNStoryPlaySceneEntryParam.ReturnParam"/>.</summary>
public sealed class ZRNStoryPlaySceneExitParam : UIMenuExitParamBase
{
    public int ReturnDestination { get; set; }
}
