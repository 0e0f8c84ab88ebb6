/*
 * Carries a chart from the authoring library through files on disk into the running game and plays
 * it to the result screen. The test starts the game, lets WriteChart build and save notes and
 * lanes, adds their folder to the assets, and then lets EnterLive point the song's easy chart at
 * them and change to the live scene. WriteChart reads the song's tempo from the game's tables, so
 * it runs after the game has started. The constant Name ties the written files to the edited
 * record.
 */
using Tempolane.Engine;
using Tempolane.Tests.Live;
using Vay;
using Vay.ChartBuilder;
using Vay.Ingame;

namespace Tempolane.Tests.Tools;

/// <summary>A chart that was written with the authoring library, in the game's own live on the 3D stage.</summary>
public sealed class AuthoredLiveTests : RunningGame
{
    /// <summary>Its tempo changes at second 52.5, from 128 to 96 beats a minute.</summary>
    private const int Song = 100900;
    /// <summary>
    /// 52.5 seconds at 128 beats a minute make 112 beats; from there on a second holds 1.6 beats.
    /// The clips are placed relative to this moment, so that the hold and the lanes meet the
    /// change.
    /// </summary>
    private const float TempoChange = 52.5f;
    private const string Name = "Authored";

    [Fact]
    public void A_hold_across_a_tempo_change_on_a_curve_and_a_preset_is_played_to_the_result() => Run(() => SceneLoader.Load(SceneKeyDef._StartupScene)!.Start(), device =>
    {
        WaitForHome();
        var content = Directory.CreateDirectory(Path.Combine(Folder, "charts")).FullName;
        WriteChart(content);
        Assets.AddFolder(content);
        try
        {
            EnterLive();
            Until(() => MainScene is IngameNormalStageController { State: IngameControllerBase.PlayState.Playing }, "the song");
            var live = MainScene!.Get<ChartPlayer>()!;
            using (PerfectHands.HitNotes(usesKeys: true))
            {
                foreach (var second in (float[])[TempoChange - 3, TempoChange])
                {
                    Until(() => BeatSyncManager.Instance!.CurrentMusicTime.Second > second, $"second {second}");
                    Show(device, $"authored chart {second}");
                }

                Until(() => MainScene is IngameNormalStageController { State: > IngameControllerBase.PlayState.Playing }, "the end of the song");
            }

            // A tap, a flick, and a hold of four beats that counts at every quarter of a beat.
            Assert.Equal((2 + 17, 0, 2 + 17), (live.ScoreManager.Count_Perfect, live.ScoreManager.Count_Miss, live.ComboManager.BestComboCount));
            Until(() => SceneSystem.Instance!.IsSubSceneExist(SceneKeyDef.Result) && IsFree, "the result");
            Assert.Equal(Song, ReplayDataManager.Instance!.GetReplayData()!.songInfoId);
        }
        finally
        {
            // Also runs after a failed wait or assertion, so that later tests don't find this
            // chart among their assets.
            Assets.RemoveFolder(content);
        }
    });

    private static void WriteChart(string folder)
    {
        // While the chart is built, seconds and beats are converted by the tempo map of the song
        // that will play it.
        using var clock = BuilderClock.Use(Assets.Get<TempoCodeAsset>(MasterManager.SongSoundMaster.Records[Song][SongSoundMaster.DefaultVocalIndex].TempoCodeAsset)!);
        var tool = Assets.Get<SceneTemplate>("ChartBuilder")!.Instantiate();
        var chart = new ChartTimeline(new() { noteTracks = [new()] }, new()) { LanePreview = tool.GetInChildren<LaneSetsContainer>() };
        chart.Lanes.LaneSetting.referenceSpeed = 2;
        chart.Notes[0].CreateClip(TempoChange - 3);
        // With its 2.5 seconds it runs from 51.5 to 54: one second before the change and 1.5 after
        // it, or beat 109.87 to 114.4.
        var hold = chart.Notes[0].CreateClip(TempoChange - 1);
        (hold.Asset.BuilderAssetData.type, hold.Duration) = (NoteData.Type.Hold, 2.5);
        chart.Notes[0].CreateClip(TempoChange + 3).Asset.BuilderAssetData.type = NoteData.Type.Flick;
        chart.Fever.CreateClip(TempoChange);

        chart.Lanes.CreateClip(0);
        var curve = chart.Lanes.CreateClip(TempoChange - 4).Asset.BuilderAssetData;
        curve.primitiveType = LaneData.PrimitiveType.BezierCurve;
        curve.BezierCurveParams_Points = [new() { outHandleLength = 2 }, new() { point = new(0, 2, 6), inHandleLength = 2, inHandleRotation = new(0, 180, 0) }];
        var preset = chart.Lanes.CreateClip(TempoChange).Asset.BuilderAssetData;
        var bend = new LaneData { Length = 3, primitiveType = LaneData.PrimitiveType.BezierCurve };
        bend.BezierCurveParams_Points = [new() { outHandleLength = 1, outHandleRotation = default }, new() { point = new(0, -1, 2), inHandleLength = 1, inHandleRotation = new(0, 180, 0) }];
        (preset.type, preset.PresetParams_PresetAsset) = (LaneData.Type.Preset, new() { lanes = [new() { Length = 1 }, bend] });
        chart.Lanes.CreateClip(TempoChange + 8);
        chart.Lanes.CreateClip(200);

        // A grid of whole beats. The hold's start goes from 109.87 to 110 and its end from 114.4
        // to 114, which leaves a length of 4.
        chart.SnapBeat(4, 4);
        var (notes, lanes) = chart.Output();
        tool.Destroy();
        // Four beats have 16 quarters and so 17 points with both ends, the 17 that the test adds
        // to the tap and the flick.
        Assert.Equal((110f, 4f), (notes.tracks[0].notes[1].beat, notes.tracks[0].notes[1].length));
        ChartFiles.Notes.Write(Path.Combine(folder, Name + ".notes"), notes);
        ChartFiles.Lanes.Write(Path.Combine(folder, Name + ".lanes"), lanes);
    }

    private static void EnterLive()
    {
        var record = MasterManager.SongChartMaster.TryGetRecord(Song, ChartPlayer.Difficulty.Easy)!;
        // The edit must come before the change of scene, which makes the live load its chart.
        // Notes and lanes can share one name because their files differ in extension.
        record.Edit(nameof(record.ChartDataAsset), Name);
        record.Edit(nameof(record.CameraDataAsset), Name);
        var (context, game) = (VolatileContext.Instance, GameInstance.Instance!);
        context.SetSongSelectedInfoForLetsPlay(Song, SongSoundMaster.DefaultVocalIndex);
        (context.SelectedDifficulty, context.Is2DMode, context.IsRetry) = (ChartPlayer.Difficulty.Easy, false, true);
        context.IngameSceneKey = game.GetIngameSceneKey(game.GetSongStageMasterRecord(Song));
        SceneSystem.Instance!.ChangeMainScene<Gpf.SceneBase>(context.IngameSceneKey, game.CreateBasicIngameEntryParam(Song, SongSoundMaster.DefaultVocalIndex));
    }
}
