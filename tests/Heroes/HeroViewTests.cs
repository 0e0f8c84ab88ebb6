/*
 * Tests the view of a hero from loading to unloading: cancelled and failed loads, damaged files,
 * reactions, faces and blinking, lip sync, and the speech bubble. Most tests call Load, act on
 * View or Hero, let frames run and then read animator states, shape weights or materials. One test
 * goes through the sample screen instead, with pointer moves, drags and taps. Tests that need a
 * load to fail or be interrupted call Setup and LoadAsync themselves, since Load insists on
 * success.
 */
using System.Numerics;
using R3;
using Tempolane.Engine;
using Vay;
using Xunit;
using static Vay.CharaFacialController;
using SceneType = ExcelAsset.HeroVoicePattern.SceneType;

namespace Tempolane.Tests.Heroes;

public sealed class HeroViewTests : HeroFixture
{
    [Fact]
    public void A_new_load_cancels_the_running_one_and_unloading_releases_the_banks()
    {
        MakeView();
        var heard = new List<bool>();
        using var listening = View.Loaded.Subscribe(heard.Add);
        View.Setup(1, 1, false, [SceneType.TapReaction]);
        var first = View.LoadAsync();
        // The second Setup must come while the first voice is loading or just loaded, or there
        // would be nothing to cancel or release.
        Until(() => SoundManager.Instance!.IsBankLoaded("V_Hero_01") || SoundManager.Instance.IsBankLoading("V_Hero_01"), "the first voice");
        View.Setup(2, 2);
        Assert.True(Finish(View.LoadAsync()));
        Assert.False(Finish(first));
        // Both loads report: the cancelled one false, then the new one true. The listener was
        // added before the first load so that it hears both.
        Assert.Equal([false, true], heard);
        Assert.Equal("HeroModel_02_2", Assert.Single(View.Root.Children.ToList()).Name);

        View.Unload();
        Seconds(0.1);
        Assert.False(SoundManager.Instance!.IsBankLoaded("V_Hero_01") || SoundManager.Instance.IsBankLoaded("V_Hero_02") || View.Camera!.Enabled);

        // The voice loads from Setup alone. The second Setup replaces the first, so Loaded may
        // fire once, and the extra tenth of a second gives a late report time to show up.
        var (voice, ready) = (new SceneObject("Voice").Add<CharacterVoice>(), 0);
        using var hearing = voice.Loaded.Subscribe(_ => ready++);
        voice.Setup(1, useFacial: false);
        voice.Setup(2, useFacial: false);
        Until(() => voice.IsLoaded, "the second voice");
        Seconds(0.1);
        Assert.Equal(1, ready);
    }

    [Fact]
    public void A_hero_blinks_every_few_seconds()
    {
        var clock = new BlinkClock();
        var blinks = 0;
        for (var frame = 0; frame < 60 * 60; frame++)
        {
            Loop.Current.RunFrame();
            blinks += clock.Advance() ? 1 : 0;
        }

        // The 3,600 frames are a minute at 60 frames a second, so the range allows one blink each
        // 5 to 12 seconds.
        Assert.InRange(blinks, 5, 12);
    }

    [Fact]
    public void A_missing_model_ends_the_load_and_the_next_one_works()
    {
        MakeView();
        // Hero 3 has no costume 99. The failed load must not leave the view busy, a reaction
        // without a model must be harmless, and the same view must then load a normal hero.
        View.Setup(3, 99);
        Assert.False(Finish(View.LoadAsync()));
        Assert.False(View.IsLoading || View.IsLoaded || View.IsPlayingMotion);
        View.PlayReaction(1);
        Load();
    }

    [Fact]
    public void A_damaged_model_fails_its_template_with_a_message()
    {
        var folder = Directory.CreateDirectory(Path.Combine(Folder, "broken")).FullName;
        File.WriteAllText(Path.Combine(folder, "Broken.glb"), "glTF and nothing else");
        File.WriteAllText(Path.Combine(folder, "Broken.template.xml"), "<Broken model=\"Broken\"/>");
        Assets.AddFolder(folder);
        ExpectError("Broken");
        Assert.Null(Finish(Assets.Load<SceneTemplate>("Broken").Task));
        // The index of assets outlives a test, so the broken template has to be taken out again.
        Assets.RemoveFolder(folder);
    }

    [Theory]
    [InlineData("HeroModel_03_1.glb")]
    [InlineData("HeroMotions.glb")]
    public void A_model_or_motion_file_with_overwritten_numbers_is_refused(string file)
    {
        var (bytes, path) = (File.ReadAllBytes(Assets.FindFile(file)!), Path.Combine(Folder, "Overwritten.glb"));
        // The data of the binary chunk begins right after its four-byte mark. Sixty-four bytes of
        // 255 read as sixteen 32-bit floats that are not numbers. The shipped file stays as it is,
        // because the changed bytes go to a copy.
        bytes.AsSpan(bytes.AsSpan().IndexOf("BIN\0"u8) + 4, 64).Fill(byte.MaxValue);
        File.WriteAllBytes(path, bytes);
        Assert.Contains("not finite", Assert.Throws<InvalidDataException>(() => new ModelReader().Read(path)).Message, StringComparison.Ordinal);
    }

    [Fact]
    public void Every_reaction_plays_and_leaves_the_hero_idle()
    {
        Load();
        Assert.InRange(View.ReactionNum, 8, 30);
        for (var number = 1; number <= View.ReactionNum; number++)
        {
            View.PlayReaction(SceneType.TapReaction, number);
            Seconds(0.1);
            Assert.True(View.IsPlayingMotion && Hero.IsPlayingReaction());
            Until(() => !View.IsPlayingMotion, $"the end of reaction {number}");
            // Number 0 means that no reaction is set, so the hero is idle again before the next
            // one starts.
            Assert.Equal(0, Hero.GetReactionNumber());
        }
    }

    [Fact]
    public void Breathing_rests_during_a_reaction_and_fades_in_after_it()
    {
        Load();
        var layer = Hero.Animator.LayerIndex("AdditiveIdle");
        Hero.ChangeReaction(4, 1, instant: true);
        Seconds(0.5);
        Assert.Equal(0, Hero.Animator.GetLayerWeight(layer));
        Until(() => Hero.IsIdle, "idle");
        Seconds(0.5);
        // Half a second after the hero became idle the layer is about half in. A weight of 1 here
        // would mean that it jumped instead of fading.
        Assert.InRange(Hero.Animator.GetLayerWeight(layer), 0.4f, 0.6f);
    }

    [Fact]
    public void Every_facial_type_has_its_states_and_a_new_face_clears_the_old_one()
    {
        Load();
        var (faces, mouths) = (new HashSet<string>(), new HashSet<string>());
        foreach (var type in Enum.GetValues<FacialType>())
        {
            View.CharacterFaicialController!.SetFacialPair(type);
            faces.Add(FaceState);
            mouths.Add(Hero.Animator.State(MouthLayer).Name);
        }

        // The sets keep different names only, so types that share a state count once. A state that
        // gets lost or merged changes these numbers.
        Assert.Equal((49, 55), (faces.Count, mouths.Count));

        View.CharacterFaicialController!.SetFacialPair(FacialType.FT_smile02);
        Seconds(0.05);
        Assert.Equal((100, 100), (Weight("smile02_Eye"), Weight("smile02_Mouth")));
        View.CharacterFaicialController.SetFacialPair(FacialType.FT_voice_A);
        Seconds(0.05);
        // FT_voice_A brings a mouth but the default face. Both smile shapes must go to 0, or the
        // old face would mix with the new one.
        Assert.Equal(("fc_default", 0, 0, 100), (FaceState, Weight("smile02_Eye"), Weight("smile02_Mouth"), Weight("voice_A")));
    }

    [Theory]
    [InlineData(true, FacialType.FT_smile01, true)]
    [InlineData(true, FacialType.FT_smile02, false)]
    [InlineData(false, FacialType.FT_default, false)]
    public void A_hero_blinks_only_when_asked_and_with_open_eyes(bool blinkAct, FacialType face, bool blinks)
    {
        Load();
        View.blinkAct = blinkAct;
        View.CharacterFaicialController!.SetFace(face);
        // closed stays true once the lids were shut in any frame. The face state is compared too,
        // because a blink has to give back the face it interrupted.
        var (before, closed) = (FaceState, false);
        for (var frame = 0; frame < 6 * 60; frame++)
        {
            Player.Frames(1);
            closed |= Weight("blink_Eye") == 100;
        }

        Assert.Equal((blinks, before), (closed, FaceState));
    }

    [Fact]
    public void Two_copies_of_a_hero_have_their_own_light_and_blush()
    {
        Load();
        // Both come from the same template. If they shared their materials, changing one hero
        // would change the other, which must keep 0.5 and 0.
        var other = Assets.Get<SceneTemplate>("HeroModel_03_1")!.Instantiate<CharacterControllerBase>();
        Hero.ChangeRimLightIntensity(7);
        View.CharacterFaicialController!.SetCheek(CheekType.Cheek02, 0.5f);
        // The intensity 7 arrives in the material as 1.
        Assert.Equal((1, 0.5f), (Hero.BodyMesh!.SharedMaterials[0].GetFloat("_RimIntensity"), Hero.mesh!.SharedMaterials[0].GetFloat("_ValCheek02")));
        Assert.Equal((0.5f, 0), (other.BodyMesh!.SharedMaterials[0].GetFloat("_RimIntensity"), other.mesh!.SharedMaterials[0].GetFloat("_ValCheek02")));
    }

    [Fact]
    public void A_running_voice_moves_to_another_pattern_without_starting_over()
    {
        Load();
        var lips = new SceneObject("Lips");
        var (first, second) = (lips.Add<VayLipsShape>(), lips.Add<VayLipsShape>());
        var hero = new SceneObject("Hero").Add<CharacterControllerBase>();
        hero.VayLipsShape = first;
        Seconds(0.05);
        // Patterns count from 1 and are turned into an index: 1 gives 0 and 2 gives 1. Numbers
        // without a shape, here 0 and 3, fall back to the first.
        Assert.Equal([0, 0, 1, 0], Enumerable.Range(0, 4).Select(hero.GetIndexOfLipSync));

        hero.PlayVoiceWithLipSync("V_Hero_03_Gacha", "V_Hero_03", false, 1);
        Until(() => first.Player!.Latest?.Time > 0.2, "the voice");
        hero.ChangeLipSync(false, 2);
        // The voice had run for more than 0.2 seconds, so the second shape must start from there;
        // 0.199 leaves room for rounding.
        Assert.True(second._lipFlg && !first._lipFlg && second.Player!.StartTime >= 0.199);
        Until(hero.IsPlayingPlayback, "the moved voice");
    }

    [Fact]
    public void On_the_sample_screen_a_hero_follows_the_pointer_turns_and_answers_a_tap()
    {
        var view = Open<HeroSample>("HeroSample?hero=3").Object.Scene!.Find<Character3DModel>()!;
        var hero = view.CharacterController!;
        var head = hero.Transform.FindBelow("Head")!;
        Input.Add(new InputEvent(InputKind.PointerMove, GameTime.RealNow) { Position = Canvas.ScreenSize * new Vector2(0.95f, 0.7f) });
        Seconds(1);
        // The pointer is near the right edge of the screen, which is negative X for a hero that
        // faces the viewer. Head and eyes must both follow.
        Assert.True(head.Forward.X < -0.15f, $"looks along {head.Forward}");
        Assert.True(hero.mesh!.SharedMaterials[0].GetVector("_Gaze").X < -0.05f);

        Drag("HeroImage", -200, 0);
        // A drag turns the hero but must not count as a tap, so no chain may run.
        Assert.InRange(view.Root.LocalAngles.Y, 15, 31);
        Assert.False(view.IsProcessingFacial);

        Tap("HeroImage");
        Assert.True(view.IsPlayingMotion);
        // Bubble and moving lips are seen only while the chain runs, so both are awaited before
        // its end.
        Until(() => hero.YushaDialog!.Object.IsActive, "the bubble");
        Until(() => Enumerable.Range(60, 5).Any(vowel => hero.mesh.GetWeight(vowel) > 20), "moving lips");
        Until(() => !view.IsProcessingFacial, "the end of the chain");
        // Once the chain is over, no shape of the face may be left on; shapes 13 and 37 are
        // excepted from the check.
        Assert.All(Enumerable.Range(0, 84), shape => Assert.True(shape is 13 or 37 || hero.mesh.GetWeight(shape) == 0));

        Find("HeroImage").SetActive(false);
        Seconds(0.05);
        Assert.False(view.Camera!.Enabled);
    }

    [Fact]
    public void A_bubble_scrolls_its_lines_and_a_new_text_is_not_hidden_by_the_old_one()
    {
        // A line takes ten characters, so the rest "abc" goes to the next one, and the empty line
        // is dropped.
        Assert.Equal(["0123456789", "abc", "d"], CharacterYushaSelifDialog.CutIntoLines("0123456789abc\n\nd"));
        Load();
        var bubble = Hero.YushaDialog!.Object;
        var text = bubble.GetInChildren<RichText>(includeInactive: true)!;
        Hero.SetYushaDialogText(0, 0, "TXT_GEN@HeroSays_Motto_01", 500);
        Assert.Equal(("Light it\nfirst, ask", 1), (text.Text, text.VisibleCharacters));
        // The bubble shows two lines. When the third comes, the first scrolls out and "first, ask"
        // moves to the top.
        Until(() => text.Text == "first, ask\nlater!" && text.VisibleCharacters == text.Text.Length, "the last line");
        Hero.SetYushaDialogText(0, 0, "TXT_GEN@HeroSays_Thanks", 3000);
        // The first text's time to hide comes within these 3.5 seconds and must not close the
        // bubble. The second text stays for its own 3,000 milliseconds after it is written out, so
        // the bubble is open now and closed a second later.
        Seconds(3.5);
        Assert.True(bubble.IsActive);
        Seconds(1);
        Assert.False(bubble.IsActive);
    }
}
