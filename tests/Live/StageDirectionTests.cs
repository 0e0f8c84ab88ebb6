/*
 * Drives the stage's direction code from small scenes written as inline markup and reads the
 * outcome back from materials and scene objects. The scheduled controllers get their entries
 * through SetupForEditor and are then moved to chosen seconds with UpdateByBeatSync. Tracks are
 * mostly bound to a player of their own by Play and moved by At, while Blend first turns the
 * overlap of two clips into a blend clip. Stage prepares the colour palettes that the light tests
 * need, and it must have finished before a colour index can be looked up.
 */
using System.Numerics;
using Tempolane.Engine;
using Tempolane.Tests.Engine;
using Vay;
using Vay.BeatSync;
using Vay.SLAEditor;
using Vay.Timeline;

namespace Tempolane.Tests.Live;

/// <summary>The stage's schedules and timeline tracks, each by itself.</summary>
public sealed class StageDirectionTests : LiveFixture
{
    /// <summary>
    /// The colours that the indexes 1 and 8 give in the palettes used here, so that a test can put
    /// an index in its data and compare the outcome with a colour.
    /// </summary>
    private static readonly Color Red = Color.Parse("#FF4D5E"), Blue = Color.Parse("#4D8CFF");

    [Fact]
    public void Lights_crossfade_stop_at_their_end_and_pass_over_an_unknown_type()
    {
        var (stage, colors, material) = Stage("""<StageLightingController><_lightingSettings><Light typeIndex="3" materialSetId="1" objects="Lamp"/></_lightingSettings></StageLightingController><Lamp/>""");
        var (lights, lamp) = (stage.Get<StageLightingController>()!, stage.Find("Lamp")!);
        // The stage has a setting for type 3 alone, so both entries of type 99 must be skipped
        // without harm to those after them. The two colour entries run from 10 to 12 and from 11
        // to 14 and so overlap for one second.
        lights.SetupForEditor(new()
        {
            lightingDataList =
        [
            new() { second = 9, duration = 9, lightType = 99 },
            new() { second = 9, duration = 9, lightType = 99, trackType = StageLightingData.TrackType.Position },
            new() { second = 10, duration = 2, lightType = 3, colorIndex = 1 },
            new() { second = 10, duration = 2, lightType = 3, trackType = StageLightingData.TrackType.Position, transform = Vector3.One },
            new() { second = 11, duration = 3, lightType = 3, colorIndex = 8 },
        ]
        }, colors);

        // At 11.5 half of the overlap from 11 to 12 has passed, which gives an even mix of red and
        // blue. At 14 the last entry is over (11 + 3), so the lamp turns black and is switched
        // off, yet it keeps the position that it was given.
        foreach (var (second, color, isOn) in new[] { (10f, Red, true), (11.5f, Color.Lerp(Red, Blue, 0.5f), true), (12, Blue, true), (13, Blue, true), (14, Color.Black, false) })
        {
            lights.UpdateByBeatSync(second);
            Same(color, material.Color);
            Assert.Equal((isOn, Vector3.One), (lamp.ActiveSelf, lamp.Transform.Position));
        }

        // Played directly, without a schedule, a valid colour index turns the lamp on and -1 turns
        // it off.
        foreach (var (color, isOn) in new[] { (8, true), (-1, false) })
        {
            lights.PlayStageLight(lights.GetSetting(3)!, color, -1, 0);
            Assert.Equal(isOn, lamp.ActiveSelf);
        }
    }

    [Fact]
    public void Pooled_lights_are_tinted_return_when_their_particles_end_and_grow_when_all_are_busy()
    {
        // The effect lasts a fraction of a second and does not loop, so that a lent light comes
        // back within a few frames.
        var stage = Stage("""
            <StageLightingController><_lightingSettings><Light typeIndex="3" isPool="true" parent="Pool" objects="Puff"/></_lightingSettings></StageLightingController>
            <Puff active="false"><ParticleSystem loop="false" duration="0.1" lifetime="0.1 0.1"/></Puff><Pool active="false"/>
            """).Object;
        var (lights, pool) = (stage.Get<StageLightingController>()!, stage.Find("Pool")!.Transform);
        lights.SetupStageLightingObjects();
        var setting = lights.LightingSettings[0];
        // The colour is set before any light is lent, and the first one taken from the pool must
        // already carry it.
        setting.MyStageLightColor = Red;
        setting.ChangePoolParticleColor();

        var first = setting.GetObject(0)!;
        // Setup has made ten copies of the one Puff.
        Assert.Equal((10, true, Red), (pool.ChildCount, first.IsActive, first.Get<ParticleSystem>()!.StartColor));
        RunFrames.Until(() => !first.ActiveSelf, "the end of the effect");
        // The first light is back, so ten are free again. Eleven requests in a row with no frame
        // between them use up these ten, and the last one has to create another.
        Assert.Equal(11, Enumerable.Range(0, 11).Select(_ => setting.GetObject(0)).Distinct().Count());
        // The setting names a single object, so index 0 is valid while -1 and 1 give null.
        Assert.Equal((11, null, null), (pool.ChildCount, setting.GetObject(-1), setting.GetObject(1)));
    }

    /// <summary>
    /// Runs the same schedule through both layouts of the data: a flat list whose materials are
    /// named in separate settings, and a list for each material with its own entries.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Material_values_crossfade_stay_after_their_entry_and_return_when_the_stage_is_left(bool hasSettings)
    {
        var (stage, colors, material) = Stage("<StageMaterialColorController/>");
        var (controller, original) = (stage.Get<StageMaterialColorController>()!, material.Color);
        // The entries cover 5 to 8 and 7 to 9, so they overlap from 7 to 8.
        List<ThroughColorData> entries = [new() { second = 5, duration = 3, color = Red }, new() { second = 7, duration = 2, color = Blue }];
        controller.SetupForEditor(hasSettings
            ? new() { colorSettings = [new() { materialName = "ShowArch", paramName = "_Color" }], dataList = entries }
            : new() { data = [new() { materialName = "ShowArch", paramName = "_Color", colorList = entries.ConvertAll(entry => new NewThroughColorData(entry)) }] }, colors);
        RunFrames.Until(() => controller.isInitialized, "the materials");

        // Before the first entry the material keeps its own colour. At 7.25 a quarter of the
        // overlap has passed, hence the blend of 0.25, and at 20 the last colour still holds
        // although its entry ended at 9.
        foreach (var (second, color) in new[] { (4f, original), (5, Red), (7.25f, Color.Lerp(Red, Blue, 0.25f)), (8.5f, Blue), (20, Blue) })
        {
            controller.UpdateByBeatSync(second);
            Same(color, material.Color);
        }

        // The material outlives the stage, so the controller has to put the colour back when it is
        // destroyed, or the next stage would start out with blue.
        stage.DestroyNow();
        Assert.Equal(original, material.Color);
    }

    [Fact]
    public void Objects_follow_their_schedule_and_an_empty_entry_lasts_one_update()
    {
        var stage = Stage("""
            <ActivationObjectController _activationObjectWidget="."/>
            <ActivationObjectWidget><_objectList><Item objectIndex="0" obj="A"/><Item objectIndex="1" obj="B"/><Item objectIndex="2" obj="C"/></_objectList></ActivationObjectWidget><A/><B/><C/>
            """).Object;
        var controller = stage.Get<ActivationObjectController>()!;
        // A is due from 0 to 2. B has an entry at 3 without a duration, and index 9 belongs to no
        // item and must be ignored.
        controller.SetupForEditor(new() { activeDataList = [new() { duration = 2 }, new() { second = 3, objectIndex = 1 }, new() { second = 3, objectIndex = 9 }] });
        controller.OnGameStart();
        // C is in the widget but has no entry, so it stays on throughout. B appears at the first
        // update that reaches second 3 and is gone at the next, even though the time is the same.
        foreach (var (second, shown) in new[] { (0f, "AC"), (2, "C"), (3, "BC"), (3, "C") })
        {
            controller.UpdateByBeatSync(second);
            Assert.Equal(shown, string.Concat(stage.Transform.Children.Where(child => child.Object.ActiveSelf).Select(child => child.Object.Name)));
        }
    }

    [Fact]
    public void Pen_light_shares_end_at_zero_and_only_seven_slots_have_one()
    {
        var pens = Stage("""<PenLightController _mobMaterial="ShowAudience" _presetDataAsset="PenLightPresets" _colorIndexDataAsset="PenLightColors"/>""").Object.Get<PenLightController>()!;
        var material = Assets.Get<Material>("ShowAudience")!;
        material.SetFloat("_Color_6th_Percentage", 0.5f); // left by the song before
        pens.SetupForEditor(new()
        {
            penLightColorDataList = [new() { index = 3, colorIndex = 8 }],
            penLightDataList = [new() { second = 1, duration = 1, paramType = PenLightAnimationData.ParamType.ColorPercentage, colorPercent = new() { index = 3, percent = 0.4f } }],
        });
        pens.UpdateByBeatSync(1);
        // The index 3 means the third slot, as its names in the material say.
        Assert.Equal((Blue, 0.4f), (material.GetColor("_Color_3rd"), material.GetFloat("_Color_3rd_Percentage")));
        Assert.Equal(Assets.Get<PenLightColorSetAsset>("PenLightColors")!.GetColorData(8)!.subColor, material.GetColor("_SubColor_3rd"));
        // The entry lasted from 1 to 2, so this update must bring its share back to zero.
        pens.UpdateByBeatSync(2);
        pens.ChangePenlightColorPercentage(0, 0.25f);
        pens.ChangePenlightColorPercentage(8, 0.5f);
        // Index 0 lands in the first slot, and index 8 reaches none of the seven. The sixth slot
        // is zero too, so the 0.5 written before the setup has been cleared.
        Assert.Equal([0.25f, 0, 0, 0, 0, 0, 0], ((string[])["1st", "2nd", "3rd", "4th", "5th", "6th", "7th"]).Select(slot => material.GetFloat($"_Color_{slot}_Percentage")));
    }

    [Fact]
    public void An_overlap_cut_into_a_blend_clip_shows_the_same_crossfade()
    {
        var (_, colors, material) = Stage("");
        // The clips run from 0 to 10 and from 8 to 20. Second 9 is thus the middle of their
        // overlap.
        var track = new ColorIndexControlTrack { materialSetIndex = 1, Clips = [new ColorIndexControlClip { Duration = 10 }, new ColorIndexControlClip { Start = 8, Duration = 12, ColorIndex = 8 }] };
        Check();
        // The blend clip needs the material set of its track, or it would not know which materials
        // to colour.
        BlendClipUtil.ToBlend<ColorIndexBlendClip, ColorIndexControlClip>(track, blend => blend.MaterialSetIndex = 1);
        // The cut shortens both clips to the edges of the overlap and adds the blend from 8 to 10
        // at the end of the list, which is therefore not sorted by start.
        Assert.Equal([(0, 8), (10, 20), (8, 10)], track.Clips.Select(clip => (clip.Start, clip.End)));
        Check();

        void Check()
        {
            // Each check builds a new player, so the second one plays the clips as they are after
            // the cut.
            var player = Play(track, colors);
            foreach (var (second, color) in new[] { (1, Red), (9, Color.Lerp(Red, Blue, 0.5f)), (15, Blue) })
            {
                At(player, second);
                Same(color, material.Color);
            }
        }
    }

    [Fact]
    public void Every_kind_of_blend_clip_fits_the_lights_of_a_show()
    {
        // A copy, as later tests get the same loaded timeline.
        var lights = (TimelineAsset)DataFile.Make(ParsedFile.Read(Assets.FindFile("Song_100100_Lighting.xml")!));
        LightBlends.Cut(lights, seconds: 2);
        // Blend clips are told by the end of their type's name, since their base class is generic
        // and differs with the type of clip.
        var blends = lights.Tracks.SelectMany(track => track.Clips).Where(clip => clip.GetType().Name.EndsWith("BlendClip", StringComparison.Ordinal)).ToList();
        Assert.Equal(7, blends.DistinctBy(clip => clip.GetType()).Count());
        // A blend may be shorter than the two seconds asked for, where the overlap is, but not
        // longer; the extra thousandth allows for rounding.
        Assert.All(blends, blend => Assert.InRange(blend.Duration, 0.1, 2.001));
    }

    [Fact]
    public void Fog_art_spot_and_post_blends_sum_their_neighbours()
    {
        var fog = Assets.Get<SceneTemplate>("StageFog")!.Instantiate().Get<StageFogSet>()!;
        var fogTrack = new StageFogControlTrack { UseType = StageFogControlMixerBehaviour.TrackType.Intensity };
        Blend<FogBlendClip, StageFogControl>(fogTrack, fog, new() { Data = { fogIntensity = 2 } }, new() { Data = { fogIntensity = 4 } }, _ => { });
        // Halfway between 2 and 4 the override holds 3, while the fog's global value stays
        // untouched.
        Assert.Equal((0, 3), (fog.Global.fogIntensity, fog.Override.fogIntensity));

        var spot = Assets.Get<SceneTemplate>("ShowArtSpot")!.Instantiate().Get<ArtSpotWidget>()!;
        spot.Initialize();
        Blend<ArtSpotBlendClip, ArtSpotControl>(new ArtSpotControlTrack(), spot, new() { Data = { color1 = new(1, 0, 0) } }, new() { Data = { color1 = new(0, 0, 1) } }, blend => blend.UseType = ArtSpotWidget.PropType.Color1);
        // Pure red and pure blue at half weight each leave 0.5 in both channels.
        Assert.Equal(new Color(0.5f, 0, 0.5f, 2), spot.Object.GetInChildren<Renderer>()!.SharedMaterial!.GetColor("_Color1"));

        var profile = new PostProfile();
        var flare = profile.GetOrAdd<Flare>();
        Blend<OverlayBlendClip, SharedPostProcessingAnimation>(new SharedPostProcessingAnimationTrack(), profile,
            new() { flare = { colorPoints = [new() { t = 0.2f }] } }, new() { flare = { colorPoints = [new() { t = 0.2f }, new() { t = 1 }] } }, blend => blend.Type = PostProcessingParamType.Flare);
        // The first point is 0.2 in both clips and stays so. The second exists in one clip alone
        // and counts as zero in the other, so half of 1 remains.
        Assert.Equal([0.2f, 0.5f], flare.ColorPoints.Value.Select(point => point.t));
    }

    [Theory]
    [InlineData(PostProcessingParamType.DepthOfField)]
    [InlineData(PostProcessingParamType.Bloom)]
    [InlineData(PostProcessingParamType.ChromaticAberration)]
    [InlineData(PostProcessingParamType.ColorGrading)]
    [InlineData(PostProcessingParamType.Flare, FlareTrackType.ColorPoint)]
    [InlineData(PostProcessingParamType.Flare, FlareTrackType.Radius)]
    [InlineData(PostProcessingParamType.Flare, FlareTrackType.Blend)]
    [InlineData(PostProcessingParamType.Flare, FlareTrackType.CenterPos)]
    public void A_post_track_gives_back_the_pictures_own_values_after_its_clip_and_after_a_run_that_was_cut_short(PostProcessingParamType type, FlareTrackType flare = default)
    {
        PostEffectSettings[] effects = [new DepthOfField(), new Bloom(), new ChromaticAberration(), new ColorGrading(), new Flare()];
        var profile = new PostProfile { Effects = [.. effects] };
        // Taken before anything plays, as the state to which the profile must return.
        var own = Values();
        // A new track for each run, so that the profile is the one thing through which the first
        // run could affect the second.
        SharedPostProcessingAnimationTrack Track() => new()
        {
            Type = type,
            FlareTrackType = flare,
            Clips = [new SharedPostProcessingAnimation
            {
                Start = 1, Duration = 1, chromaticAberration = { intensity = 0.5f }, colorGrading = { postExposure = 0.9f },
                flare = { colorPoints = [new()], radius = 2, blendType = BlendType.Screen, centerPos = new(0.5f) },
            }],
        };
        var cut = Play(Track(), profile);
        At(cut, 1.5);
        Assert.NotEqual(own, Values());
        // Stopped at 1.5, in the middle of the clip from 1 to 2, so the track never gets to play
        // past its end. The next run must find the picture's own values all the same and not take
        // the leftovers for them.
        cut.Stop();
        var next = Play(Track(), profile);
        At(next, 0.5);
        Assert.Equal(own, Values());
        At(next, 1.5);
        Assert.NotEqual(own, Values());
        At(next, 2.5);
        Assert.Equal(own, Values());

        // Goes by reflection because the parameters hold values of different types. The override
        // flag is compared as well, since a value that is back to normal but still marked as
        // overridden would not be a full return.
        List<(object?, bool)> Values() => [.. effects.SelectMany(effect => effect.Parameters).Select(parameter => (parameter.GetType().GetProperty("Value")!.GetValue(parameter), parameter.IsOverridden))];
    }

    [Fact]
    public void Material_tracks_write_sums_indexes_and_movement_types()
    {
        var material = new Material("Unlit");
        // A value of 2.9 is written to an integer property as 2, cut off and not rounded, and past
        // the end of the clip the property is 0.
        var shared = Play(new SharedMaterialAnimationTrack { type = SharedMaterialAnimationTrack.ParamType.Int, paramName = "_N", Clips = [new SharedMaterialAnimation { Duration = 1, value = new(2.9f) }] }, material);
        Assert.Equal([2, 0], new[] { 0.5, 2 }.Select(second => Read(shared, second, "_N")));

        var swapper = Play(new TexSwapperTrack { Clips = [new TexSwapper { Duration = 1 }] }, material);
        // The outcome depends on the moves before as well as on the second: 0 gives 3 at first and
        // 1 later, and 1 gives 1 and then 3. The order of these steps must therefore stay as it
        // is.
        Assert.Equal([1, 0, 3, 3, 1], new[] { 1, 2, 0, 1, 0.0 }.Select(second => Read(swapper, second, "_TexSwapper")));

        Assert.Equal(3, Read(Play(new MobShaderAnimationTrack { Clips = [new MobShaderAnimationClip { Duration = 1, MoveType = 3 }] }, material), 0.5, "_MovementType"));

        // Select calls this lazily, one element at a time, so each value is read straight after
        // its own move and before the next one overwrites it.
        int Read(TimelinePlayer player, double second, string property)
        {
            At(player, second);
            return material.GetInt(property);
        }
    }

    [Fact]
    public void Camera_tracks_blend_place_and_view()
    {
        var rig = SceneText.Template("""<Rig><FieldOfViewController _fovControlCamera="Eye" baseMaintainable="false"/><Eye position="1 1 1"><Camera/></Eye></Rig>""").Instantiate();
        var (camera, screen) = (rig.GetInChildren<Camera>()!, new SceneObject("Screen").Transform);
        // The screen is raised by one, so that a position relative to it differs from one in the
        // world.
        screen.Position = Vector3.UnitY;
        At(Play(new CameraAnimationTrack
        {
            MainCamera = camera,
            MainScreen = screen,
            Clips = [new CameraAnimationClip { Duration = 2, fov = 40 }, new CameraAnimationClip { Start = 1, Duration = 2, fov = 60, position = new(4, 0, 0) }],
        }, rig), 1.5);
        // At 1.5 the clips from 0 to 2 and 1 to 3 weigh half each: 40 and 60 give 50, and 0 and 4
        // give an x of 2. The y of 1 comes from the screen, and the eye's own place at (1, 1, 1)
        // plays no part.
        Assert.Equal((50, new Vector3(2, 1, 0)), (camera.FieldOfView, camera.Transform.Position));

        At(Play(new FeildOfViewControlTrack { Clips = [new FeildOfViewControlClip { Duration = 1, fov_9_16_value = 25 }] }, rig), 0.5);
        Assert.Equal(25, rig.Get<FieldOfViewController>()!.FovBase);
    }

    /// <summary>The view that was widened for the window must not be taken for a new wish and widened again.</summary>
    [Fact]
    public void A_lens_track_holds_its_view_and_a_file_names_the_screen_and_camera_of_a_shot()
    {
        var rig = SceneText.Template("""<Rig><TimelinePlayer/><FieldOfViewController _fovControlCamera="Eye"/><Eye position="1 1 1"><Camera fieldOfView="60"/></Eye><Place position="0 2 0"/></Rig>""").Instantiate();
        var camera = rig.GetInChildren<Camera>()!;
        // One clip of nine seconds, so that both moves below fall within it and ask for the same
        // view.
        var lens = Play(new FeildOfViewControlTrack { Clips = [new FeildOfViewControlClip { Duration = 9, fov_9_16_value = 25 }] }, rig);
        At(lens, 1);
        // The frame lets the controller fit the view to the window, which is the value that the
        // next move must not pick up as its input.
        Loop.Current.RunFrame(0.01);
        var view = camera.FieldOfView;
        At(lens, 2);
        Loop.Current.RunFrame(0.01);
        Assert.Equal(view, camera.FieldOfView, 0.001f);
        // The view comes from the clip's 25, widened at most to 45, and not from the 60 that the
        // camera began with.
        Assert.InRange(view, 25, 45);

        var shots = rig.Get<TimelinePlayer>()!;
        // Screen and camera are given by name here and not as objects, so binding has to find them
        // in the rig.
        var track = new CameraAnimationTrack { m_MainScreen = "Place", m_MainCamera = "Eye", Clips = [new CameraAnimationClip { Duration = 9, fov = 40, position = Vector3.UnitX }] };
        (shots.Asset, shots.Clock) = (new TimelineAsset { Tracks = [track] }, TimelineClock.Manual);
        shots.Bind(track, rig);
        At(shots, 1);
        // The clip's (1, 0, 0) is added to the place of the screen at (0, 2, 0).
        Assert.Equal(new Vector3(1, 2, 0), camera.Transform.Position);
    }

    [Fact]
    public void A_pause_clip_pauses_once_and_a_spawned_effect_removes_itself()
    {
        var player = Play(new StageEventTrack { Clips = [new PauseTimeline { Start = 1, Duration = 2 }, new InGameEvent { Duration = 1 }] }, null);
        At(player, 1.5);
        Assert.False(player.IsPlaying);
        // Second 2 still lies in the pause clip, which lasts from 1 to 3, so a clip that paused
        // each time it was evaluated would stop the player again.
        player.Play();
        At(player, 2);
        Assert.True(player.IsPlaying);

        var stage = SceneText.Template("""<Stage><TimelinePlayer clock="Manual"/><Puff active="false"><ParticleSystem loop="false" duration="0.1" lifetime="0.1 0.1"/></Puff><Sky/></Stage>""").Instantiate();
        player = stage.Get<TimelinePlayer>()!;
        player.Asset = new() { Tracks = [new StageEventTrack { Clips = [new BGEvent { Duration = 1, m_EventType = BGEvent.Type.PlayEffect, m_SourceObject = "Puff", m_ParentObject = "Sky" }] }] };
        // At second 0 the effect's clip has begun, and one evaluation is enough to put a copy of
        // Puff under Sky.
        player.Evaluate();
        Assert.Equal(1, stage.Find("Sky")!.Transform.ChildCount);
        RunFrames.Until(() => stage.Find("Sky")!.Transform.ChildCount == 0, "the end of the effect");
    }

    [Fact]
    public void Effects_of_one_template_and_parent_share_a_pool_that_grows_when_all_are_busy()
    {
        var stage = SceneText.Template("""<Stage><TimelinePlayer asset="ShowResult"/><PlayEffectController objectNum="2"/><LeftSky/><RightSky/></Stage>""").Instantiate();
        var (effects, sky) = (stage.Get<PlayEffectController>()!, stage.Find("LeftSky")!.Transform);
        RunFrames.Until(() => effects.IsInitialized, "the pools");
        // The sky holds two objects, as objectNum says.
        Assert.Equal(2, sky.ChildCount);
        // Three effects at once need one more than the pool holds, so it grows to three. Index 7
        // must be passed over and adds nothing to this sky.
        Array.ForEach([0, 0, 0, 7], effects.PlayEffect);
        Assert.Equal([true, true, true], sky.Children.Select(child => child.Object.ActiveSelf));
    }

    /// <summary>Each system switches itself off at its end, and so the object above them stays on.</summary>
    [Fact]
    public void An_effect_of_systems_side_by_side_starts_whole_each_time()
    {
        var pair = SceneText.Template("""<Pair><Left><ParticleSystem loop="false" duration="0.1" lifetime="0.1 0.1" stopAction="Deactivate"/></Left><Right><ParticleSystem loop="false" duration="0.3" lifetime="0.1 0.1" stopAction="Deactivate"/></Right></Pair>""");
        // The stage stays off until its timeline has a track, as the pools are made from the
        // effects that the timeline names.
        var stage = SceneText.Template("""<Stage active="false"><TimelinePlayer/><PlayEffectController objectNum="1"/><Sky/></Stage>""").Instantiate();
        stage.Get<TimelinePlayer>()!.Asset = new() { Tracks = [new PlayEffectTrack { Clips = [new PlayEffectClip { Duration = 1, ParticleObject = pair, ParentObject = "Sky" }] }] };
        stage.SetActive(true);
        var effects = stage.Get<PlayEffectController>()!;
        RunFrames.Until(() => effects.IsInitialized, "the pool");
        // The second round gets the object whose systems have switched themselves off in the
        // first, and it has to turn both on again.
        for (var round = 0; round < 2; round++)
        {
            effects.PlayEffect(0);
            // A single child in both rounds shows that the pool of one is used again and has not
            // grown.
            var systems = Assert.Single(stage.Find("Sky")!.Transform.Children).Object.GetAllInChildren<ParticleSystem>();
            Assert.Equal([true, true], systems.Select(system => system.IsPlaying));
            // The systems end at different times, so the round waits for both; an effect that was
            // still busy would make the pool grow.
            RunFrames.Until(() => systems.TrueForAll(system => !system.Object.ActiveSelf), "its end");
        }
    }

    [Fact]
    public void A_face_effect_follows_a_full_expression_and_drawing_steps_live_with_their_manager()
    {
        var hero = Assets.Get<SceneTemplate>("HeroModel_01_1")!.Instantiate();
        var (face, effects, step) = (hero.Get<CharacterControllerBase>()!.mesh!, hero.Add<FaceEffectUniqueSupport>(), hero.Add<CountedStep>());
        (effects.mesh, effects.faceEffectObjects, effects.faceSmokeEffectObject) = (face, [new("Plain"), new("Anger")], new("Smoke"));
        // The second entry points to the effect at index 1, Anger, and asks for the smoke as well.
        effects.faceEffectList = [new() { BlendShapeName = "none" }, new() { BlendShapeName = "blend.fc_angry01_Eye", EffectNum = 1, SmokeFlag = true }];
        // The animator would otherwise be free to write the weights of the face over those set
        // below.
        hero.Get<Animator>()!.Enabled = false;
        hero.Add<CommandBufferManager>().Behaviours.Add(step);
        // The expression has to be at its full weight of 100. At 99.9 it no longer counts, and the
        // face falls back to the plain effect without smoke.
        foreach (var (weight, isAngry) in new[] { (100, true), (99.9f, false) })
        {
            face.SetWeight(face.FindShape("blend.fc_angry01_Eye"), weight);
            Loop.Current.RunFrame(0.01);
            Assert.Equal([!isAngry, isAngry, isAngry], effects.faceEffectObjects.Append(effects.faceSmokeEffectObject).Select(shown => shown.ActiveSelf));
        }

        // Two frames have run, yet the step was added once and not once a frame.
        Assert.Equal(1, step.Count);
        hero.DestroyNow();
        // Destroying the hero takes the manager with it, which has to remove the step that it
        // added.
        Assert.Equal(0, step.Count);
    }

    [Fact]
    public void Authoring_mixers_follow_the_weighted_clips()
    {
        var (lamp, visits) = (new SceneObject("Lamp"), new VisitingMixer());
        TimelinePlayer[] players = [Play(new MixerTrack(SLAActivationMixerPlayable.Create()), lamp), Play(new MixerTrack(visits), lamp)];
        // The clips of MixerTrack cover 0 to 1 and 2 to 3. Second 1.5 falls in the gap, where the
        // lamp is off and the visitor is told that no input has weight.
        foreach (var (second, input) in new[] { (0.5, 0), (1.5, -1), (2.5, 1) })
        {
            Array.ForEach(players, player => At(player, second));
            Assert.Equal((input >= 0, input), (lamp.ActiveSelf, visits.Last));
        }
    }

    /// <summary>
    /// Blended colours carry rounding errors, so they are compared by their distance and not for
    /// equality.
    /// </summary>
    private static void Same(Color expected, Color actual) => Assert.True(Vector4.Distance(expected.ToVector(), actual.ToVector()) < 1e-4f, $"{actual} is not {expected}");

    /// <summary>
    /// Builds a stage around the given markup, with material set 1 tied to the _Color of ShowArch.
    /// The material returned is the one that the controllers colour, which is how the tests see
    /// their effect.
    /// </summary>
    private static (SceneObject Object, ColorIndexController Colors, Material Material) Stage(string content)
    {
        var stage = SceneText.Template($"""
            <Stage><ColorIndexController _forceColorChange="true"><_colorSettings><Set materialSetId="1" paramName="_Color" materials="ShowArch"/></_colorSettings></ColorIndexController>{content}</Stage>
            """).Instantiate();
        var colors = stage.Get<ColorIndexController>()!;
        colors.Initialize("CID_StageLight", "CID_DirectionalLight");
        // The palettes arrive over several frames, and until then an index has no colour.
        RunFrames.Until(() => colors.isInitialized, "the palettes");
        return (stage, colors, Assets.Get<Material>("ShowArch")!);
    }

    /// <summary>
    /// Plays one track by itself on a manual clock, so that time stands still between calls of At.
    /// The track is bound before the start, as it needs its target from the first evaluation on.
    /// </summary>
    internal static TimelinePlayer Play(TimelineTrack track, object? bound)
    {
        var player = new SceneObject("Timeline").Add<TimelinePlayer>();
        (player.Asset, player.Clock) = (new TimelineAsset { Length = 30, Tracks = [track] }, TimelineClock.Manual);
        player.Bind(track, bound);
        player.Play();
        return player;
    }

    /// <summary>
    /// Sets the time and then evaluates, which applies the tracks at once without running a frame.
    /// </summary>
    internal static void At(TimelinePlayer player, double second)
    {
        player.Time = second;
        player.Evaluate();
    }

    /// <summary>Shows the middle of a blend clip between two clips.</summary>
    internal static void Blend<TBlend, TClip>(TimelineTrack track, object bound, TClip first, TClip next, Action<TBlend> setUp) where TBlend : BlendClip<TClip>, new() where TClip : TimelineClip, new()
    {
        (first.Duration, next.Start, next.Duration, track.Clips) = (4, 2, 4, [first, next]);
        // The first clip runs from 0 to 4 and the next from 2 to 6. The blend clip covers 2 to 4,
        // so at second 3 both neighbours weigh half.
        BlendClipUtil.ToBlend<TBlend, TClip>(track, setUp);
        At(Play(track, bound), 3);
    }

    /// <summary>
    /// Counts additions less removals, so that 1 means added exactly once more than removed, and 0
    /// means nothing is left behind.
    /// </summary>
    private sealed class CountedStep : CommandBufferBehaviour
    {
        public int Count { get; private set; }

        public override void AddCommandBuffer() => Count++;

        public override void RemoveCommandBuffer() => Count--;
    }

    /// <summary>
    /// Hands out the mixer that it was given, so that the test can keep hold of it and ask it
    /// afterwards what it has seen.
    /// </summary>
    private sealed class MixerTrack : TimelineTrack
    {
        private readonly TimelineBehaviour _mixer;

        public MixerTrack(TimelineBehaviour mixer) => (_mixer, Clips) = (mixer, [new ActivationClip { Duration = 1 }, new ActivationClip { Start = 2, Duration = 1 }]);

        public override TimelineBehaviour CreateMixer(TimelinePlayer player) => _mixer;
    }

    /// <summary>
    /// Remembers the input visited last, or -1 when the base class reports that no clip has any
    /// weight.
    /// </summary>
    private sealed class VisitingMixer : SLAMixerBehaviour<SceneObject>
    {
        public int Last { get; private set; }

        protected override void OnProcessFrame(TimelineNode mixer, int inputIndex) => Last = inputIndex;

        protected override void NonWeight(TimelineNode mixer) => Last = -1;
    }
}
