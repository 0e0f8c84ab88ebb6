/*
 * Scripts that lead the game to a delicate moment and return there, with a song, a touch or a
 * question still open. They begin with ArriveAtHome, and PlayUntil adds the way through song and
 * deck to a condition in the running song. Only ToFindTheScore goes another way: it waits for the
 * home and looks for a score that has been kept.
 */
using Tempolane.Engine;
using Vay;
using Vay.Ingame;

namespace Tempolane.Tests.Evenings;

/// <summary>Players who close the window in the middle of something. The end of each script does it.</summary>
public sealed class ClosedWindow : PlayingFixture
{
    /// <summary>
    /// This and the next two take the same way and differ only in how far the song's ending has
    /// come.
    /// </summary>
    public void AtTheLastNote() => PlayUntil(live => live.Get<ChartPlayer>()!.IsChartEnded);

    public void AtTheEndOfTheMusic() => PlayUntil(live => live.State == IngameControllerBase.PlayState.EndProduction);

    public void AsTheResultOpens() => PlayUntil(live => live.State == IngameControllerBase.PlayState.Close);

    public void AtTheLastNoteOfARankingTry()
    {
        ArriveAtHome();
        TapWhenReady("ToSongSelect");
        WaitFor(() => CanTap("SelectButton"), "the songs");
        Tap("ScoreRankingToggle");
        TapWhenReady("ChallengeButton");
        TapWhenReady("ToScoreRankingButton");
        StartSong();
        // Songs run in full, hence the long limit.
        WaitFor(() => MainScene!.Get<ChartPlayer>()!.IsChartEnded, "the last note", seconds: 300);
    }

    public void HoldingTheLevelUpButton()
    {
        ArriveAtHome();
        TapWhenReady("ToMemberList");
        TapWhenReady("Unit5");
        WaitFor(() => CanTap("LevelUpButton"), "the card");
        // There is no matching Up: the level rises while the button is held, and the script ends
        // with the finger still on it.
        Player.Down(FocusTargets.Box(Find("LevelUpButton").Rect).Center);
        WaitFor(() => CardModel.GetAllModels().Any(card => card.cardLevel > 1), "a level");
    }

    public void AskedWhetherToTryAgain()
    {
        ArriveAtHome();
        TapWhenReady("ToSongSelect");
        WaitFor(() => CanTap("SelectButton"), "the songs");
        Press(Key.Down);
        Tap("FavoriteButton");
        // The question stays unanswered when the script ends.
        WaitFor(() => TopDialog != null, "the question");
    }

    public void ToFindTheScore()
    {
        WaitFor(() => MainScene is ZRNHomeMenuController, "the home");
        Assert.Contains(SongModel.GetAll().Values.SelectMany(song => song.PlayData), data => data.HighScore > 0);
    }

    private static void ArriveAtHome()
    {
        // Set before the waiting, because an open dialog would keep the condition below from
        // coming true.
        NewPlayer.IsAutomatic = HomePopUps.SkipsServerPopUps = true;
        WaitFor(() => IsHomeIdle && TopDialog == null && CanTap("ToSongSelect"), "the home");
        // Chosen before any song begins, so that the song plays itself.
        DebugGameConfigModel.Get().IngamePlayMode = ChartPlayer.PlayMode.APAuto;
    }

    private void PlayUntil(Func<IngameControllerBase, bool> isOver)
    {
        ArriveAtHome();
        ChooseSong();
        WaitFor(() => CanTap("ToLiveOrPrimeButton"), "the deck");
        // A long press, not a tap, opens the choice from which the next line takes its entry.
        LongPress("ToLiveOrPrimeButton", seconds: 1.5);
        TapText("TXT_UI@SongSelect_mode02");
        StartSong();
        // MainScene is asked anew each time. The cast needs StartSong to have led into the song,
        // and throws if another scene is there.
        WaitFor(() => isOver((IngameControllerBase)MainScene!), "the end of the song", seconds: 300);
    }
}
