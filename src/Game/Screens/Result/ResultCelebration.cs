using Tempolane.Engine;

namespace Vay;

/// <summary>How the result greets the player: the better the live, the more there is to see. Nothing else looks like an All Perfect.</summary>
public enum ResultMood { Consoling, Good, Great, Golden, Perfect }

/// <summary>Light and confetti around the hero, a set for each mood.</summary>
public sealed class ResultCelebration : Component
{
    private const int RankB = 3;
    private const int RankA = 4;
    private const int RankS = 5;

    /// <summary>One for each mood, in their order.</summary>
    [FromScene] private List<SceneObject> _sets;

    public static ResultMood MoodOf(int rankId, SongModel.ClearState clearState) => (rankId, clearState) switch
    {
        (_, SongModel.ClearState.AllPerfect) => ResultMood.Perfect,
        (_, SongModel.ClearState.FullCombo) or ( >= RankS, _) => ResultMood.Golden,
        (RankA, _) => ResultMood.Great,
        (RankB, _) => ResultMood.Good,
        _ => ResultMood.Consoling,
    };

    public void Show(ResultMood mood)
    {
        foreach (var (place, set) in _sets.Index())
        {
            set.SetActive(place == (int)mood);
        }
    }
}
