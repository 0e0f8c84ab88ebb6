namespace Vay;

// Stub: only the members that other screens call.
/// <summary>Shows the player's rank and rewards after an event or a score ranking.</summary>
public sealed partial class ZRNEventRankingResultSceneController : UIMenuControllerBase
{
    public void Setup(EventModel model) { }

    public void Setup(ScoreRankingEventModel model) { }
}
