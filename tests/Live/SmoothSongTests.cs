using Tempolane.Engine;
using Vay;
using Vay.Ingame;
using PlayState = Vay.Ingame.IngameControllerBase.PlayState;

namespace Tempolane.Tests.Live;

/// <summary>What a song needs is there before it begins: whatever the driver compiles or loads in its midst is a stutter.</summary>
public sealed class SmoothSongTests : PlayingFixture
{
    private const double Frame = 1 / 5.0;
    private const int MostFrames = 3000;

    private static IngameControllerBase? Live => MainScene as IngameControllerBase;

    private static float Length => BeatSyncManager.Instance!.GetLengthMSec() / 1000f;

    private static float Second => BeatSyncManager.Instance!.CurrentMusicTime.Second;

    /// <summary>No screen is drawn before the live, so that none of them gets anything ready for it.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_driver_has_nothing_to_compile_or_to_load_while_a_song_plays(bool is3D)
    {
        Open<ZRNHomeMenuController>("ZRNHomeMenu");
        var (before, work) = (0, new List<string>());
        try
        {
            DriverWatch.Noticed = what =>
            {
                if (Live is { State: >= PlayState.Playing and < PlayState.Finish and var state })
                {
                    work.Add($"{what} in {state} at second {Second:0.00}");
                }
                else
                {
                    before++;
                }
            };
            Draw(_ => PlaySong(is3D ? SceneKeyDef.ShowStage : SceneKeyDef.MVModeStage, is3D));
        }
        finally
        {
            DriverWatch.Noticed = null;
        }

        Assert.NotEqual(0, before);
        Assert.Empty(work);
    }

    /// <summary>With hits, a pause and the fever, then the last seconds with misses.</summary>
    private void PlaySong(string sceneKey, bool is3D)
    {
        // Makes the window's thread the main thread.
        Seconds(Frame);
        Context.SetSongSelectedInfoForLetsPlay(100100, SongSoundMaster.DefaultVocalIndex);
        (Context.SelectedDifficulty, Context.IngameSceneKey, Context.Is2DMode, Context.IsRetry) = (ChartPlayer.Difficulty.Normal, sceneKey, !is3D, true);
        SceneSystem.Instance!.ChangeMainScene<Gpf.SceneBase>(sceneKey, new VaySceneEntryParamBase());
        PlayUntil(() => IsPlaying);
        using (PerfectHands.HitNotes(usesKeys: true))
        {
            PlayUntil(() => Second > 20);
            Back();
            TapWhenReady("UnpauseButton");
            PlayUntil(() => Second > Length * 2 / 3);
        }

        BeatSyncManager.Instance!.Evaluate(Length - 5);
        PlayUntil(() => Live is not { State: < PlayState.Finish });
    }

    private static void PlayUntil(Func<bool> condition)
    {
        for (var frame = 0; !condition(); frame++)
        {
            Assert.True(frame < MostFrames, $"Stuck in {Live?.State} at second {Second:0.00}");
            FinishBackgroundWork();
            Loop.Current.RunFrame(Frame);
        }
    }
}
