/*
 * Checks what is seen on the stage while a story runs: faces, lips, gaze, cameras, post effects
 * and pooled particle effects. Most tests play a short script and read the state of the hero
 * models at chosen lines, with a tap to move on. The last test works on a ZRNStoryEffectManager
 * directly, without a script.
 */
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class StoryStageTests : StoryFixture
{
    /// <summary>
    /// Looked up anew on each use, so it finds a model only while hero 1 in costume 1 has one.
    /// </summary>
    private static ZRNStoryModel Juno => Story.FindHeroModel(1, 1)!;

    private static int FilmingCameras => Camera.All.Count(camera => camera.Name == "Eye");

    private static string Clip(ZRNStoryModel model, int layer) => model.RootObject!.Get<Animator>()!.State(layer).ClipName;

    [Fact]
    public void The_speaker_moves_the_lips_the_listener_looks_at_her_and_both_blink()
    {
        Play("show Juno left;show Wren right;Juno: Ah, oh, a lovely evening to you all");
        var mouths = new HashSet<string>();
        // Add is true only for a clip not seen before, so the condition holds in the very frame in
        // which the fourth different shape appears.
        Until(() => mouths.Add(Clip(Juno, CharaFacialController.MouthLayer)) && mouths.Count == 4, "four mouth shapes");
        var wren = Story.FindShowingHeroModel(3)!;
        Assert.Equal((0, 1, "EyeTarget0"), (Gaze(Juno).Weight, Gaze(wren).Weight, Gaze(wren).Target!.Name));

        Until(() => Clip(wren, CharaFacialController.FaceLayer) == "fc_blink", "a blink");
        Seconds(0.2);
        Assert.Equal("fc_default", Clip(wren, CharaFacialController.FaceLayer));

        static LookAtIK Gaze(ZRNStoryModel model) => model.RootObject!.Get<LookAtIK>()!;
    }

    [Fact]
    public void Heroes_change_their_faces_with_a_line_and_between_lines()
    {
        // Lines with ">" have no speaker, so there the mouth clip is predictable; line "b" is
        // spoken by Juno. The later commands show the layers apart: "eyes" leaves the mouth at
        // fc_07_mouth, and "mouth" leaves the face at fc_17.
        Play("show Juno left sad;> a;Juno (smile): b;face Juno angry;> c;eyes Juno closed;> d;mouth Juno surprised;> e");
        AssertFace("a", "fc_09", "fc_09_mouth");
        AssertFace("b", "fc_smile01", mouth: null);
        AssertFace("c", "fc_07", "fc_07_mouth");
        AssertFace("d", "fc_17", "fc_07_mouth");
        AssertFace("e", "fc_17", "fc_05_mouth");

        // While a line is spoken, its lips move the mouth.
        static void AssertFace(string line, string face, string? mouth)
        {
            Read(line);
            // Without an expected mouth the current clip is compared with itself, which always
            // matches. The face is still checked.
            Assert.Equal((face, mouth ?? Clip(Juno, CharaFacialController.MouthLayer)), (Clip(Juno, CharaFacialController.FaceLayer), Clip(Juno, CharaFacialController.MouthLayer)));
            // The tap moves the story to the next line, so the calls have to follow the order of
            // the script.
            TapStory();
        }
    }

    [Fact]
    public void A_show_that_cuts_a_hide_keeps_the_hero_and_hidden_heroes_are_not_filmed()
    {
        // The show arrives during the five-second hide and wins. The unload before "b" comes while
        // Juno is on the stage and leaves her there; only after the hide of 0 seconds does her
        // place become free.
        Play("show Juno left;> a;hide Juno 5;show Juno right;wait 0.1;unload Juno;> b;hide Juno 0;> c;unload Juno;load Pip;show Pip left;> d");
        Read("a");
        TapStory();
        Read("b");
        Assert.Equal((true, 1), (Juno.IsShowing, FilmingCameras));
        Seconds(0.5);
        TapStory();
        Read("c");
        Assert.Equal((false, 0), (Juno.IsShowing, FilmingCameras));
        // Keep the object itself: once Juno is unloaded and Pip loaded, the same model carries id
        // 6.
        var place = Juno;
        TapStory();
        Read("d");
        Assert.Equal((6, true), (place.ModelId, place.IsShowing));
    }

    [Fact]
    public void A_post_effect_runs_from_its_last_target_and_a_new_one_replaces_it()
    {
        Play("post bloom 8 100;post bloom 0 2;> a");
        Seconds(1);
        var volumes = MainScene!.Object.GetAllInChildren<PostVolume>();
        // The second command falls from 8, the target of the first, to 0 in 2 seconds, so about 4
        // is left after one. The range allows for the length of a frame.
        Assert.All(volumes, volume => Assert.InRange(volume.Profile.Find<Bloom>()!.intensity.Value, 3.7f, 4.3f));
        Seconds(1.5);
        Assert.Equal([0f, 0f], volumes.Select(volume => volume.Profile.Find<Bloom>()!.intensity.Value));
    }

    [Fact]
    public void An_effect_returns_to_its_pool_when_it_is_stopped_or_has_ended()
    {
        var root = new SceneObject("Effects").Transform;
        var effects = new ZRNStoryEffectManager(root);
        Assert.Null(effects.Rent(1));
        Finish(effects.LoadTemplateAsync("StorySparkle"));
        Finish(effects.PreloadAsync(2, 1));
        var (first, second) = (effects.Rent(1)!, effects.Rent(1)!);
        first.Play();
        second.Play();

        // One Return takes back one effect, here the one rented last under 1. The first plays on
        // until it ends by itself.
        effects.Return(1);
        Seconds(0.1);
        Assert.Equal((true, false), (first.Object.IsActive, second.Object.IsActive));
        Seconds(4);
        // The tuple is evaluated from left to right: the effect that came back first is rented
        // first. A child count of 2 shows that nothing new was created.
        Assert.Equal((second, first, 2), (effects.Rent(2), effects.Rent(3), root.ChildCount));

        effects.Dispose();
        Assert.False(first.IsAlive());
        Assert.Equal("ZRNStoryEffectManager was already disposed.", Assert.Throws<ObjectDisposedException>(() => effects.Rent(1)).Message);
    }
}
