/*
 * Plays songs in the real stage scene and checks dancers, lights, cameras, voices, pauses, drawing
 * and memory use. Enter leaves the last show through the home menu, writes the choice of song to
 * the shared VolatileContext, changes the scene and returns once the song is playing. From there
 * PlayTo runs frames up to a second and returns a Snapshot, while JumpTo sets the clock directly;
 * tests compare such snapshots or look at the stage itself. Settings, master data and loaded
 * materials outlive a scene, so tests that change them do it on purpose before the start or on a
 * copy.
 */
using System.Numerics;
using System.Reflection;
using Tempolane.Engine;
using Vay;
using Vay.BeatSync;
using Vay.Ingame;
using Vay.SLAEditor;
using Vay.Timeline;

using PlayState = Vay.Ingame.IngameControllerBase.PlayState;
namespace Tempolane.Tests.Live;

/// <summary>The 3D live in its real scene.</summary>
public sealed class ShowTests : ScreenFixture
{
    private const double Frame = 1 / 60.0;

    /// <summary>
    /// Looked up anew at each use, so it follows a retry into its new scene. It is null while
    /// another scene is the main one, which lets the waits below test for it.
    /// </summary>
    private static IngameNormalStageController? Live => MainScene as IngameNormalStageController;

    /// <summary>
    /// Valid once the scene has built its stage; Enter waits for that before it hands the stage
    /// out.
    /// </summary>
    private static BackgroundPlayer Stage => Live!.Stage!;

    /// <summary>
    /// The first hero who is shown at the moment, so it may be another one after a change of
    /// costumes. With nobody on stage it throws.
    /// </summary>
    private static CharacterControllerBase Lead => Stage.CharacterList.First(character => character.IsShown).controller!;

    private static float Second => BeatSyncManager.Instance!.CurrentMusicTime.Second;

    [Fact]
    public void The_chosen_heroes_dance_in_their_costumes_and_leave_the_stage_to_the_result()
    {
        Enter(100100, () =>
        {
            // The places in these lists are hero ids: hero 1 wears costume 2, and hero 5 gives way
            // to hero 9, also in costume 2. That makes the first two model names below.
            var song = SongModel.Get(100100);
            (song.CostumeInfoIds[1], song.ChangeHeroIds[5], song.ChangeHeroCostumeIds[5]) = (2, 9, 2);
        });

        Assert.Equal(["HeroModel_01_2", "HeroModel_09_2", "HeroModel_04_1", "HeroModel_03_1", "HeroModel_06_1"], Stage.CharacterList.Select(character => character.modelObj!.Name));
        Assert.True(Assert.Single(Stage.MusicItemController!.ObjectList).createdObject.IsActive);
        Assert.Single(Lead.Transform.FindBelow("Item_R")!.Children);
        // One second before the end is left, so the song still finishes by itself.
        JumpTo(BeatSyncManager.Instance!.GetLengthMSec() / 1000f - 1);
        Until(() => Live!.State == PlayState.Close, "the result");
        Assert.DoesNotContain(Stage.CharacterList, character => character.IsShown);
        // The wall's material is a loaded asset that the show writes to, so its level has to be
        // back when the result is there.
        Assert.Equal(0.5f, Assets.Get<Material>("ShowWall")!.GetFloat("_Level"));
    }

    [Fact]
    public void A_pause_holds_the_show_and_a_jump_in_either_direction_shows_what_playing_there_does()
    {
        const float verse = 12.2f, chorus = 41.5f;
        Enter(100100);
        // The verse is played first, then the chorus, without any jump; these two snapshots are
        // the measure for the jumps below.
        var (inVerse, inChorus) = (PlayTo(verse), PlayTo(chorus));
        // Makes sure that the show has really moved the wall by the chorus.
        Assert.True(Wall.GetFloat("_Level") > 0.9f);

        Live!.UIController.SetPauseToggleState(true);
        Until(() => Live.State == PlayState.Pause, "the pause");
        // The snapshot covers colours and cameras, the second list each component's place and the
        // number of particles, so hair or sparks that go on during the pause are noticed too.
        var (paused, things) = (Snapshot(), EverythingOnStage());
        Seconds(1.3);
        Assert.Equal(paused, Snapshot());
        Assert.Equal(things, EverythingOnStage());

        Tap("UnpauseButton");
        Until(() => Live.State == PlayState.Playing, "the song");
        foreach (var (second, expected) in new[] { (verse, inVerse), (chorus, inChorus) })
        {
            // From the chorus the first jump goes back to the verse, the second one forward again.
            // Each lands 0.2 seconds early, and PlayTo covers the rest.
            JumpTo(second - 0.2f);
            Assert.Equal(expected, PlayTo(second));
        }

        // Without this, a snapshot that never changes would pass as well.
        Assert.NotEqual(inVerse, inChorus);
    }

    [Fact]
    public void The_monitor_films_the_singer_alone_and_keeps_them_in_its_middle()
    {
        Enter(101100, () => ConfigDataModel.Get().GraphicLevel = 2);
        var camera = Stage.ScreenCharaCamera!;
        foreach (var second in new[] { 12f, 17.5f, 23, 28.5f, 62, 69 })
        {
            PlayTo(second);
            Assert.True(camera.Enabled);
            // The middle of the picture is 0.5, so the head may be off by 6 hundredths of its
            // width.
            Assert.InRange(camera.ToViewport(Lead.Transform.FindBelow("Head")!.Position).X, 0.44f, 0.56f);
        }

        // Two models can share one index, the normal and the fever one, so the camera's subjects
        // are compared by index and not with a single model.
        Assert.Equal(Stage.CharacterList.Where(hero => hero.charaIndex == 0).Select(hero => hero.modelObj), camera.Subjects);
    }

    [Fact]
    public void In_another_vocal_the_light_and_the_monitor_follow_whoever_sings()
    {
        const int singer = 1;
        // Enter has already chosen the default vocal when this runs, so the call replaces it with
        // 101 before the scene is loaded.
        Enter(100500, () => VolatileContext.Instance.SetSongSelectedInfoForLetsPlay(100500, 101));
        PlayTo(66);
        var spots = Stage.CharaSpotLightController!;
        // A cone counts as lit above half its opacity; among all heroes that has to be the
        // singer's alone.
        Assert.Equal([singer], Enumerable.Range(0, Stage.CharacterCount).Where(hero => spots.Find(CharacterSpotLightController.LightType.Corne, hero)[0].material.Color.A > 0.5f));
        Assert.Equal(Stage.CharacterList.Where(hero => hero.charaIndex == singer).Select(hero => hero.modelObj), Stage.ScreenCharaCamera!.Subjects);
    }

    [Fact]
    public void A_song_s_set_takes_the_place_of_the_plain_stage_and_its_colours_leave_with_it()
    {
        var sky = Assets.Get<Material>("FestivalSky")!;
        // Read before the song starts, as the set writes its own colours to this loaded material.
        var plain = sky.GetColor("_Dusk");
        Enter(100200);
        var set = Stage.Object.GetInChildren<SongSet>()!.Transform;
        // The set takes the place of the wall, while the deck of the plain stage stays in use.
        Assert.Equal((false, true), (set.Parent!.Find("Wall")!.Object.IsActive, set.Parent.Find("Deck")!.Object.IsActive));
        Assert.NotEqual(plain, sky.GetColor("_Dusk"));
        Open<ZRNHomeMenuController>("ZRNHomeMenu");
        Assert.Equal(plain, sky.GetColor("_Dusk"));
    }

    /// <summary>The last chorus comes after two changes of tempo.</summary>
    [Fact]
    public void A_jump_lands_on_the_beat_after_the_tempo_has_changed_and_mouths_follow_the_singing()
    {
        Enter(100900);
        var clock = BeatSyncManager.Instance!.CurrentMusicTime;
        Assert.Equal(0, MouthOpening());
        // Steps of 0.1 seconds save time up to beat 174. The last two beats run in single frames,
        // so that the recording starts close to beat 176 and not up to 0.1 seconds after it.
        while (clock.Beat < 176)
        {
            Loop.Current.RunFrame(clock.Beat < 174 ? 0.1 : Frame);
        }

        var frames = new List<(float Beat, float Height, float Mouth)>();
        for (; clock.Beat < 180; Loop.Current.RunFrame(Frame))
        {
            frames.Add((clock.Beat - 176, Lead.Position.Y, MouthOpening()));
        }

        // The first move leaps once a beat; the singing begins within the first bar.
        var beat = frames.Where(frame => frame.Beat < 1).ToList();
        // The leap has its highest point near the middle of the beat and its lowest near either
        // end, which is why the distance from 0.5 is measured: 0.42 to 0.5 means the first or last
        // 0.08 of the beat.
        Assert.InRange(beat.MaxBy(frame => frame.Height).Beat, 0.4f, 0.6f);
        Assert.InRange(Math.Abs(beat.MinBy(frame => frame.Height).Beat - 0.5f), 0.42f, 0.5f);
        Assert.Contains(frames, frame => frame.Mouth > 70);
    }

    [Fact]
    public void A_fever_model_takes_over_the_dance_and_the_light_of_its_hero()
    {
        Enter(100100, onStage: stage =>
        {
            // Player 77 brings hero 4 in costume 2. This happens as soon as the stage exists and
            // before the song plays, since the stage itself loads the model.
            var other = new LSCommon.PBLivePlayer { PlayerId = 77, LiveCostumeInfoList = { new PBCommonHero.LiveCostumeInfo { HeroInfoId = 4, CostumeInfoId = 2 } } };
            (VolatileContext.Instance.LivePlayers[77], VolatileContext.Instance.CostumeChangePlayerId) = (new LivePlayerData { pbLivePlayer = other }, 77);
            stage.LoadFeverCostumes().Forget("Costumes");
        });
        PlayTo(3);
        // Both models of the hero with index 2 are in the list from now on, but only one of them
        // may be shown at a time.
        var (normal, fever) = (Stage.CharacterList.Single(hero => hero is { charaIndex: 2, isNormal: true }), Stage.CharacterList.Single(hero => !hero.isNormal));
        Assert.Equal((true, false), (normal.IsShown, fever.IsShown));
        // Kept from before the change, as the new model has to take over the light that the old
        // one had.
        var rim = RimOf(normal);

        // The change is started but not yet run to its end, so its sparks can be counted on the
        // way. There are five, although one hero alone gets a new model, and none may be left once
        // it is finished.
        var change = Stage.ChangeFeverCharacter(isNormal: true);
        Until(() => fever.IsShown, "the new costume");
        Assert.Equal(5, Sparks());
        Finish(change);
        Assert.Equal((false, true, 5), (normal.IsShown, fever.IsShown, Stage.CharacterList.Count(hero => hero.IsShown)));
        Assert.Equal((rim, 0), (RimOf(fever), Sparks()));
        Assert.Equal(1.5f, fever.controller!.Transform.Position.X, 0.3f);
        // Colour clips address heroes by index, so index 2 has to lead to the new model now.
        Assert.Same(fever.controller, Stage.ColorIndexController!.GetControllerBase(2));

        Finish(Stage.ChangeFeverCharacter(isNormal: false));
        Assert.Equal((true, false), (normal.IsShown, fever.IsShown));
        Assert.All(Stage.CharaSpotLightController!.Find(CharacterSpotLightController.LightType.Corne, 2), cone => Assert.Equal(0, cone.gameObject.Transform.Position.Y));

        // The dances were bound to both models before the song; binding them anew takes several times this much.
        var before = GC.GetAllocatedBytesForCurrentThread();
        Stage.ChangeCharacters(isStart: true);
        // The change and the evaluation are measured together, since the first evaluation after a
        // change is where dances would be bound.
        Stage.MotionDirector!.Evaluate();
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 16_000);

        static Vector4 RimOf(BackgroundPlayer.CharacterSortData hero) => hero.controller!.CharaMaterials![0]!.GetVector("_RImLightSource");

        static int Sparks() => Stage.Object.GetAllInChildren<FeverCharacterModelChangeEffect>().Count;
    }

    [Fact]
    public void The_song_plays_without_a_missing_model_timeline_schedule_or_palette()
    {
        Enter(100100, () =>
        {
            // Hero 5 loses the model; the others must still appear, which makes the 4 at the end.
            MasterManager.CostumeInfoMaster.GetCostumeInfo(5, 1)!.Edit("ModelDataAsset", "Lost");
            Array.ForEach(["MotionTimelinAsset", "LightingColorTimelineAsset", "DirectorDataAsset", "ThroughColorDataAsset", "PenLightDataAsset"],
                name => MasterManager.SongStageMaster.Records[100100].Edit(name, "Lost"));

            // A copy, as later tests get the same loaded settings.
            IngameSettingsAsset.UseAsset = IngameSettingsAsset.UseAsset!.Duplicate();
            // The fields are private and found by name, so renaming one in the settings makes
            // GetField return null and this test fail.
            Array.ForEach(["_stageLightColorAssetName", "_directionalLightColorAssetName"],
                name => typeof(IngameSettingsAsset).GetField(name, BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(IngameSettingsAsset.UseAsset, "Lost"));
        });
        PlayTo(2);
        Assert.Equal(4, Stage.CharacterList.Count(character => character.IsShown));
    }

    [Fact]
    public void Blend_clips_reach_a_hero_s_lights_and_a_voice_moves_the_mouths_of_its_heroes()
    {
        Enter(100100);
        var spots = Stage.CharaSpotLightController!;
        var cone = spots.Find(CharacterSpotLightController.LightType.Corne, 0)[0];
        // Each call blends two clips on one target: red and blue for the cone's colour, then its
        // scale up to 4, then the position of a hero's light up to 6.
        StageDirectionTests.Blend<SpotLightColorBlendClip, CharaSpotLightColorClip>(new CharaSpotLightColorTrack(), spots, new() { LightColor = new(1, 0, 0) }, new() { LightColor = new(0, 0, 1) }, _ => { });
        StageDirectionTests.Blend<CharaSpotLightScaleBlendClip, CharaSpotLightScaleClip>(new CharaSpotLightScaleTrack(), spots, new(), new() { behaviour = { scale = new(4) } }, blend => blend.CharacterIndex = 0);
        StageDirectionTests.Blend<SpotLightPositionBlendClip, CharaLightPositionClip>(new CharaLightPositionTrack(), Lead, new(), new() { position = new(6) }, _ => { });
        // All three values lie halfway between their clips: half red and half blue, a scale of 2
        // and a position of 3.
        Assert.Equal((new Color(0.5f, 0, 0.5f), new Vector3(2), 3), (cone.material.Color, cone.gameObject.Transform.LocalScale, Lead.CharaMaterials![0]!.GetFloat("_DLightSource")));

        // The authoring preview passes a chart voice of two heroes.
        var chart = new Vay.ChartBuilder.ChartTimeline(new(), new());
        var line = chart.Voices.CreateClip(2).Asset;
        (line.BuilderAssetData.defaultCueIdList, line.BuilderAssetData.charaIndexes, line.BuilderAssetData.mute) = (["Song_100100_Voice"], [1, 2], true);
        chart.Update();
        line.UpdateAsset(3, Vay.ChartBuilder.PreviewPlayState.Playing, Stage);
        // The line names heroes 1 and 2, but the voice plays once, on the first of them. Hero 2
        // has no playback and must move the mouth by that of hero 1.
        Assert.Equal([1], Stage.CharacterList.Where(hero => hero.controller!.CurrentLipsShape!.Player!.Latest != null).Select(hero => hero.charaIndex));

        // In the verse only the lead's mouth has curves of its own.
        var follower = Stage.CharacterList[2].controller!.mesh!;
        var voice = Stage.CharacterList[1].controller!.CurrentLipsShape!.Player!.Latest!;

        // No game time passes while the voice is decoded, or the song would run away from it.
        RunFrames.Until(() => voice.Status != PlaybackStatus.Preparing, "the voice's samples", seconds: 0);
        PlayTo(8);
        // The wait ends in either case, with a moving mouth or once second 12 is over; the check
        // after it tells the two apart.
        Until(() => "AIUEO".Any(vowel => follower.GetWeight(follower.FindShape("blend.fc_voice_" + vowel)) > 0) || Second > 12, "the voice");
        Assert.True(Second <= 12);
    }

    [Fact]
    public void A_sound_clip_plays_its_cue_once_on_entry_and_not_when_it_is_jumped_over()
    {
        Enter(100100);
        var player = StageDirectionTests.Play(new StageEventTrack
        {
            Clips = [new PlaySound { Start = 1, Duration = 1, m_CueId = "SE_System_Cancel" }, new PlaySound { Start = 3, Duration = 1, m_CueId = "SE_System_Footer" }],
        }, null);
        // The step from 0 to 3.5 passes the first clip without touching it. The times 3.5 and 3.6
        // both lie in the second clip, which must not play its cue again.
        Array.ForEach([0, 3.5, 3.6, 5], second => StageDirectionTests.At(player, second));
        // The song's own sounds are playing too, so the list is cut down to the two cues of this
        // test.
        Assert.Equal(["SE_System_Footer"], AudioSystem.Current.Playbacks.Select(playback => playback.Cue.Name).Where(cue => cue is "SE_System_Cancel" or "SE_System_Footer"));
    }

    [Fact]
    public void A_retry_starts_the_same_show_again()
    {
        Enter(100100);
        // The controller of the first try is kept, as it may still be there, and playing, when the
        // second one is awaited.
        var (first, inVerse) = (Live, PlayTo(9));
        // Going to the chorus first gives the stage another state, so anything that survives the
        // retry would show in the snapshot.
        JumpTo(41.5f);
        Live!.UIController.SetPauseToggleState(true);
        Until(() => Live.State == PlayState.Pause, "the pause");
        Seconds(0.5);
        Tap("RetryButton");
        Seconds(0.5);
        Tap("DecideButton");
        Until(() => Live is { State: PlayState.Playing } && Live != first, "the second try");

        Assert.Equal(inVerse, PlayTo(9));
        Assert.Equal(5, Stage.CharacterList.Count(character => character.IsShown));
    }

    /// <summary>
    /// The runtime itself allocates a little: string literals in the first song of a process, a worker thread at any time.
    /// Every song has a new scene, so garbage of our own comes in each of them.
    /// </summary>
    [Fact]
    public void An_offline_song_makes_no_garbage_with_its_skills_and_its_fever()
    {
        // Starts above 0 so that the first song is played. One song without garbage is enough, and
        // up to four are tried.
        var bytes = long.MaxValue;
        for (var song = 0; song < 4 && bytes > 0; song++)
        {
            Enter(100100);
            Until(() => !SoundManager.Instance!.IsBankLoading(), "the cut-ins' voices");
            // Another second passes after the voices are loaded, which keeps the start of the song
            // out of the measurement.
            PlayTo(Second + 1);
            var chart = Live!.Get<ChartPlayer>()!;
            for (var before = GC.GetAllocatedBytesForCurrentThread(); !chart.IsChartEnded; Loop.Current.RunFrame(2 * Frame))
            {
                // Overwritten after each frame with the sum since the start of the measurement, so
                // in the end it covers the song up to the frame before the chart is over.
                bytes = GC.GetAllocatedBytesForCurrentThread() - before;
            }
        }

        Assert.Equal(0, bytes);
    }

    /// <summary>Time stands still meanwhile, so nothing but the level, and at last the fog, changes the picture.</summary>
    [Theory]
    [InlineData(true, 4)]
    [InlineData(false, 3)]
    public void Every_graphic_level_draws_another_picture_of_the_same_moment(bool is3D, int mostPasses)
    {
        Enter(100200, is3D: is3D);
        JumpTo(41);
        Seconds(1);
        Draw(device =>
        {
            // Each level must differ from the one before in at least a hundredth of the picture.
            // Level 0 comes again at the end and has to give exactly the first picture, which
            // proves that nothing but the level has changed it.
            var pictures = new[] { 0, 1, 2, 3, 4, 0 }.Select(level => At(device, level)).ToList();
            Assert.All(pictures.Zip(pictures.Skip(1), Difference), change => Assert.InRange(change, 0.01, 1));
            Assert.Equal(0, Difference(pictures[0], pictures[^1]));

            // The places of the 2D live are painted with their own air.
            Stage.StageFogSet!.Object.SetActive(false);
            // Without the fog the 3D stage looks different at level 0, while the 2D one must stay
            // within a hundredth.
            Assert.Equal(is3D, Difference(pictures[0], At(device, 0)) > 0.01);
        });

        byte[] At(GraphicsDevice device, int level)
        {
            var look = Stage.GraphicLevelController!;
            ConfigDataModel.Get().GraphicLevel = level;
            look.ReflectScreenRenderTextureScale();
            // The scale is pinned to its fixed value, so that all pictures of a level are drawn at
            // the same size, however long a frame takes.
            Stage.RenderTargetScaler!.ScreenScale = Stage.RenderTargetScaler.FixedScale;
            look.Initialize();
            for (var frame = 0; frame < 3; frame++)
            {
                device.BeginFrame();
                // A frame of no length draws the scene without moving the song.
                Loop.Current.RunFrame(0);
            }

            // A player who does not dim the stage pays for no full-screen effect at the two lowest levels.
            Assert.Equal(new[] { 0, 0, 2, 2, mostPasses }[level], device.PostPasses);
            device.Save($"graphic-level-{(is3D ? "3d" : "2d")}-{level}");
            using var pixels = device.Pixels();
            return pixels.Bytes;
        }

        // The share of the picture that changes by more than a hint.
        static double Difference(byte[] one, byte[] other) => one.Zip(other).Count(static pair => Math.Abs(pair.First - pair.Second) > 8) / (double)one.Length;
    }

    /// <summary>Lists, particles and the canvas grow as things first appear, so the same second of the song is drawn until all have.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Frames_drawn_at_the_highest_level_make_no_garbage(bool is3D)
    {
        const int mostRounds = 6, frames = 30;
        // Set before Enter, so that the stage is built for the highest level from the start.
        ConfigDataModel.Get().GraphicLevel = 4;
        Enter(100200, is3D: is3D);
        Draw(device =>
        {
            var bytes = long.MaxValue;
            // Ends with the first round that allocates nothing; only if all six leave garbage does
            // the test fail.
            for (var round = 0; round < mostRounds && bytes > 0; round++)
            {
                JumpTo(41);
                // Two frames absorb what the jump itself allocates; the 30 measured ones then
                // cover a second of the song.
                PlayFrames(2);
                var before = GC.GetAllocatedBytesForCurrentThread();
                PlayFrames(frames);
                bytes = GC.GetAllocatedBytesForCurrentThread() - before;
            }

            Assert.Equal(0, bytes);
            // Shows that the full-screen effects were really drawn, as skipping them would save
            // memory too.
            Assert.InRange(device.PostPasses, 3, 4);

            void PlayFrames(int count)
            {
                for (; count > 0; count--)
                {
                    device.BeginFrame();
                    Loop.Current.RunFrame(2 * Frame);
                }
            }
        });
    }

    private static Material Wall => Assets.Get<Material>("ShowWall")!;

    /// <summary>
    /// Adds up the weights of the five vowel shapes, so 0 means a closed mouth.
    /// </summary>
    private static float MouthOpening() => "AIUEO".Sum(vowel => Lead.mesh!.GetWeight(Lead.mesh.FindShape("blend.fc_voice_" + vowel)));

    /// <summary>Plays up to a second and shows exactly that one.</summary>
    internal static string PlayTo(float second)
    {
        // If the song is already past the second, no frame runs and only the timelines are set. To
        // go back with the clock as well, call JumpTo first.
        while (Second < second)
        {
            // Never so close to the second that the next frame would pass it.
            var left = second - Second;
            Loop.Current.RunFrame(left > 0.1 + Frame ? 0.1 : Math.Max(left, Frame));
        }

        // The last step is never shorter than a frame and may pass the second: with 0.005 left it
        // overshoots by about 0.012. Setting the timelines and evaluating both directors brings
        // the dance and the camera to the exact time.
        Stage.SetTimelineTime(second);
        Stage.MotionDirector!.Evaluate();
        Stage.CameraDirector!.Evaluate();
        return Snapshot();
    }

    private static void JumpTo(float second)
    {
        // Moves the clock alone; the frame after it lets the scene follow. What lies between is
        // not played.
        BeatSyncManager.Instance!.Evaluate(second);
        Loop.Current.RunFrame(Frame);
    }

    /// <summary>
    /// Joins what the timelines move: a hand, the mouth, the camera, and the values of wall,
    /// audience and side screen. A new effect is covered by the jump and retry tests only once its
    /// value is added here.
    /// </summary>
    private static string Snapshot() => string.Join(' ',
        Round(Lead.Transform.FindBelow("Hand_L")!.Position), Math.Round(MouthOpening()), Round(Stage.MainCamera.Transform.Position),
        Wall.GetColor("_Color"), Wall.GetColor("_Wash"), Wall.GetFloat("_Level"), Wall.GetVector("_Waves"), Lead.CharaMaterials![0]!.GetColor("_RimLightColor"),
        Assets.Get<Material>("ShowAudience")!.GetFloat("_Jump"), Assets.Get<Material>("ShowAudience")!.GetFloat("_Color_3rd_Percentage"),
        Assets.Get<Material>("SideScreen")!.GetFloat("_ShowsSheet"));

    /// <summary>Bones, hair, lanterns and sparks, wherever they are.</summary>
    private static string[] EverythingOnStage() =>
        [.. Stage.Object.GetAllInChildren<Component>().Select(thing => $"{thing.Object.Path} {Round(thing.Transform.Position)} {(thing as ParticleSystem)?.ParticleCount}")];

    /// <summary>
    /// Keeps hundredths, so 1.234 becomes 123, and tiny differences between two ways to the same
    /// second do not count.
    /// </summary>
    private static Vector3 Round(Vector3 place) => Vector3.Round(place * 100);

    /// <summary>
    /// The order matters: beforeStart runs after the context is filled and before the scene is
    /// changed, so it can override any choice. onStage runs when the stage exists but usually
    /// before the song plays.
    /// </summary>
    internal static void Enter(int song, Action? beforeStart = null, Action<BackgroundPlayer>? onStage = null, bool is3D = true, int vocal = SongSoundMaster.DefaultVocalIndex)
    {
        // Going through the home menu ends a show that is still open, so Live cannot be the old
        // one in the waits below.
        Open<ZRNHomeMenuController>("ZRNHomeMenu");
        var (context, sceneKey) = (VolatileContext.Instance, is3D ? SceneKeyDef.ShowStage : SceneKeyDef.MVModeStage);
        context.SetSongSelectedInfoForLetsPlay(song, vocal);
        (context.SelectedDifficulty, context.IngameSceneKey, context.Is2DMode, context.IsRetry) = (ChartPlayer.Difficulty.Normal, sceneKey, !is3D, true);
        // The live plays its notes itself, so these tests need no input.
        PlayerController.Player.DebugGameConfigUseCase.Model!.IngamePlayMode = ChartPlayer.PlayMode.APAuto;
        beforeStart?.Invoke();
        SceneSystem.Instance!.ChangeMainScene<Gpf.SceneBase>(sceneKey, new VaySceneEntryParamBase());
        Until(() => Live is { Stage: not null }, "the stage");
        onStage?.Invoke(Stage);
        Until(() => Live is { State: PlayState.Playing }, "the song");
    }
}
