/*
 * Checks the timing adjustment from the click track through the proposed value to its effect on
 * hits in a song. Measure runs a whole round of four beats and uses TapAtSecond, which puts dated
 * key events on the clock that Heard reads. Another test opens the result directly from a list of
 * taps, so its advice can be checked without playing. One step of the setting stands for 16 ms,
 * and a late tap gives a negative value.
 */
using Tempolane.Engine;
using Vay;
using Vay.Ingame;

namespace Tempolane.Tests.Screens;

public sealed class TimingAdjustmentTests : ScreenFixture
{
    private static float Heard => BeatSyncManager.Instance!.CurrentMusicTimeNotLatency.Second;

    /// <summary>
    /// Delays are in seconds: 0.048 / 0.016 = 3 steps late, shown as -3. Taps 0.81 or 0.9 away from
    /// their beat get a dash and stay out of the mean. The mean of -3 and -4 is proposed as -4,
    /// that of -2 and -3 as -2, as rounding halves to even gives.
    /// </summary>
    [Theory]
    [InlineData("-0.02 -0.02 -0.02 -0.02", "1 1 1 1", "1")]
    [InlineData("0.048 0.064 0.81 0.9", "-3 -4 - -", "-4")]
    [InlineData("0.032 0.048 -0.9 0.9", "-2 -3 - -", "-2")]
    public void Taps_count_at_their_own_time_and_their_mean_is_proposed(string delays, string shown, string proposed)
    {
        Open<ZRNConfigSceneController>("ZRNConfig");
        Tap("Tap");
        Measure([.. delays.Split(' ').Select(float.Parse)], shown);
        Assert.Equal(proposed, Text("Value/ValueText"));

        Tap("OnceAgain");
        Back();
        Assert.Equal(proposed, Text("Value/ValueText"));
        Back();
        Assert.Equal((SceneKeyDef.Config, 0), (TopScene, ConfigDataModel.Get().TimingAdjustment));
    }

    /// <summary>
    /// The sign does not matter for FarOff, as -31 and 31 show, while a mean near -13 or -18.5 is
    /// only called late and does not lead to a new measurement.
    /// </summary>
    [Theory]
    [InlineData("-3;-4;-2;-3", "Timing_Result_Desc", false)]
    [InlineData("-41", "Timing_Result_Few", true)]
    [InlineData("-3;-30;2;-4", "Timing_Result_Scattered", true)]
    [InlineData("-13;-14;-12;-13", "Timing_Result_Late", false)]
    [InlineData("-19;-17;-20;-18", "Timing_Result_Late", false)]
    [InlineData("-31;-30;-32;-31", "Timing_Result_FarOff", true)]
    [InlineData("31;30;32;31", "Timing_Result_FarOff", true)]
    public void Where_the_taps_prove_little_the_main_button_measures_again(string taps, string said, bool measuresAgain)
    {
        Open<ZRNTimingAdjustmentSceneController>($"ZRNTimingAdjustment?view=Result&taps={taps}");
        Seconds(0.5);
        Picture("timing-" + said);
        Assert.Contains(MasterManager.GetText("TXT_UI@" + said), Texts());
        Assert.Empty(Readability.Faults());
        Press(Key.Return);
        Assert.Equal(measuresAgain, IsShown("TapView"));
    }

    /// <summary>
    /// The expected volumes fit the larger of the two effect volumes with a lower bound of 0.4; the
    /// music volume is 0 throughout.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0.4f)]
    [InlineData(0, 70, 0.7f)]
    [InlineData(100, 0, 1)]
    public void The_clicks_are_heard_whatever_is_switched_off(int menus, int lives, float volume)
    {
        var config = ConfigDataModel.Get();
        (config.SystemSoundVolSE, config.LiveSoundVolSE, config.LiveSoundVolBGM) = (menus, lives, 0);
        PlayerVolumes.Apply();
        Open<ZRNTimingAdjustmentSceneController>("ZRNTimingAdjustment");
        Until(() => CanTap("Adjust"), "the sounds");
        var bank = AudioSystem.Current.Load(ZRNTimingAdjustmentPlayer.CalibrationCueSheetName);
        Until(() => bank.Status != BankStatus.Loading, "the clicks");
        Assert.Equal(volume, AudioSystem.Current.GetVolume(Assert.Single(bank.Cues).Category));
    }

    [Fact]
    public void Enter_answers_a_dialog_over_the_measurement_and_does_not_cancel_it()
    {
        Open<ZRNTimingAdjustmentSceneController>("ZRNTimingAdjustment?view=Tap");
        Press(Key.Return);
        Assert.True(IsShown("TapView"));
        NewDialogManager.I.OpenCommonDialog(CommonDialogSize.VerySmall, MainScene!).SetButton1("Title", "Message", "OK");
        // 5.5 s is the third beat, 1.5 + 2 * 2. The tap hits it exactly, yet the open dialog keeps
        // it from counting, hence the dash.
        TapAtSecond(5.5f);
        Until(() => Text("Third") != "", "the third beat");
        Assert.Equal("-", Text("Third"));
        Press(Key.Return);
        Seconds(1);
        Assert.Equal((null, true), (TopDialog, IsShown("TapView")));
    }

    [Fact]
    public void The_mouse_alone_measures_and_accepts()
    {
        Open<ZRNConfigSceneController>("ZRNConfig");
        Tap("Tap");
        Until(() => CanTap("Adjust"), "the sounds");
        Tap("Adjust");
        Until(() => BeatSyncManager.Instance!.IsStatusPlaying && Heard < 0.5, "the click track");
        // The first beat is at 1.5 s, so 1.66 is 160 ms late, ten steps of 16 ms; the range
        // checked below leaves room for frames that pass meanwhile.
        Until(() => Heard >= 1.66, "ten steps after the first beat");
        Player.Tap(Canvas.ScreenSize / 2);
        Until(() => IsShown("ResultView"), "the result");
        Seconds(0.5);
        Tap("Decide");
        Assert.InRange(ConfigDataModel.Get().TimingAdjustment, -13, -9);
    }

    [Fact]
    public void A_player_who_is_always_late_measures_accepts_and_earns_perfects()
    {
        const float late = 0.048f;
        Open<ZRNConfigSceneController>("ZRNConfig");
        Tap("Tap");
        Measure([late, late, late, late], "-3 -3 -3 -3");
        Press(Key.Return);
        Assert.Equal("-3", Text("Timing/ValueText"));
        Back();

        // On this difficulty a hit that is 48 ms off is only Great.
        var context = VolatileContext.Instance;
        context.SetSongSelectedInfoForLetsPlay(100100, SongSoundMaster.DefaultVocalIndex);
        (context.SelectedDifficulty, context.IngameSceneKey) = (ChartPlayer.Difficulty.VeryHard, SceneKeyDef.MVModeStage);
        context.Is2DMode = context.IsRetry = true;
        SceneSystem.Instance!.ChangeMainScene<Gpf.SceneBase>(SceneKeyDef.MVModeStage, new VaySceneEntryParamBase());
        Until(() => MainScene is IngameControllerBase { State: IngameControllerBase.PlayState.Playing }, "the song");
        var chart = MainScene!.Get<ChartPlayer>()!;
        var taps = chart.TrackData!.SelectMany(track => track.notes).Where(note => note is { isAd_lib: false, type: NoteData.Type.Tap, InputType: not InputType.Both }).OrderBy(note => note.second).Take(4).ToList();
        taps.ForEach(note => TapAtSecond(note.second + late));
        Seconds(0.05);
        // Without this, a chart with no fitting note would pass with 0 equal to 0.
        Assert.NotEmpty(taps);
        Assert.Equal((taps.Count, 0), (chart.ScoreManager.Count_Perfect, chart.ScoreManager.Count_Great));
    }

    /// <summary>
    /// Until notices the moment only afterwards, so the event is dated back by the overshoot: asked
    /// for 1.548 and noticed at 1.556, it is stamped 8 ms ago. Calls must come in rising order of
    /// time.
    /// </summary>
    private static void TapAtSecond(float second)
    {
        Until(() => Heard >= second, "the moment to tap");
        var time = GameTime.RealNow - (Heard - second);
        Input.Add(new InputEvent(InputKind.KeyDown, time) { Key = Key.J });
        Input.Add(new InputEvent(InputKind.KeyUp, time) { Key = Key.J });
    }

    private void Measure(float[] delays, string shown)
    {
        Until(() => CanTap("Adjust"), "the sounds");
        Press(Key.Return);
        // A time below 0.5 makes sure that the track has only just begun, well before the first
        // beat at 1.5.
        Until(() => BeatSyncManager.Instance!.IsStatusPlaying && Heard < 0.5, "the click track");
        foreach (var (index, delay) in delays.Index())
        {
            TapAtSecond(1.5f + 2 * index + delay);
        }

        // One second after the fourth beat at 7.5 s, so even a tap 0.9 late has been counted or
        // dismissed.
        Until(() => Heard >= 8.5, "the last beat");
        Assert.Equal(shown, string.Join(' ', ((string[])["First", "Second", "Third", "Fourth"]).Select(name => Text(name))));
        Until(() => IsShown("ResultView"), "the result");
        Seconds(0.5);
    }
}
