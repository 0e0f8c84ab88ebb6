/*
 * Plays lives in the real scene, stepped frame by frame, and checks what is then on the screen and
 * in the sound output. Tests of a running live go through Enter, which fills the shared
 * VolatileContext, changes the scene and waits; settings are written before that call, so that the
 * scene starts with them. Afterwards time passes through Until, Seconds or Loop.Current.RunFrame,
 * and Live, Second and AudioSystem.Current are read anew because they follow the current state.
 * The cut-in tests build small hierarchies from templates instead of entering a live.
 */
using System.Globalization;
using System.Numerics;
using Tempolane.Engine;
using Tempolane.Songs;
using Tempolane.Songs.Mix;
using Tempolane.Songs.Synth;
using Tempolane.Tests.Engine;
using Vay;
using Vay.Ingame;

using Difficulty = Vay.Ingame.ChartPlayer.Difficulty;
using PlayState = Vay.Ingame.IngameControllerBase.PlayState;
namespace Tempolane.Tests.Live;

/// <summary>What the player sees and hears in the real scene of a live.</summary>
public sealed class LiveFeelTests : ScreenFixture
{
    private const double Frame = 1 / 60.0;

    /// <summary>
    /// Null until the main scene is a normal live stage. Enter polls it with a pattern that accepts
    /// null, and after Enter the tests may dereference it.
    /// </summary>
    private static IngameNormalStageController? Live => MainScene as IngameNormalStageController;

    private static float Second => BeatSyncManager.Instance!.CurrentMusicTime.Second;

    /// <summary>Every song, and its other vocals.</summary>
    public static TheoryData<int, int> Vocals => [.. ChartCommands.Songs.SelectMany(song => Tempolane.Songs.Score.ScoreReader.VersionsOf(song).Select(version => version.Name.Split('_')[1])
        .Prepend("100").Select(vocal => (int.Parse(song, CultureInfo.InvariantCulture), int.Parse(vocal, CultureInfo.InvariantCulture))))];

    /// <summary>
    /// Runs for vocal 100 of each song and for its further versions, whose vocal number stands
    /// after the first underscore of the name. The chart plays itself, so one run to the end yields
    /// both the effects and a full recording of the sound.
    /// </summary>
    [Theory]
    [MemberData(nameof(Vocals))]
    public void The_hardest_chart_celebrates_and_is_loud_without_clipping(int song, int vocal)
    {
        Enter(song, Difficulty.Extra, ChartPlayer.PlayMode.APAuto, vocal: vocal);
        var (hud, fever) = (Live!.Object, Live.Object.Scene!.Find<FeverManager>()!.Object);
        string[] paths = ["Glows/Level1", "Glows/Level3", "Impacts/Level2", "CutIns/Member", "FeverCards/First"];
        // A path is looked up in two steps: "CutIns/Member" is the child Member of the CutIns
        // found below the hud. The objects are collected before the song runs, and whatever is
        // still listed at its end was not seen active.
        var celebrations = paths.Select(path => hud.Transform.FindBelow(path.Split('/')[0])!.Find(path.Split('/')[1])!.Object).Append(fever.Find("Opening")!).ToList();
        var cues = new HashSet<string>();
        var heard = new List<float>();

        // Only the best player of a room takes the fever look.
        var feverLooks = hud.GetAllInChildren<IngameUIAvatarWidget>().Select(avatar => avatar.Transform.FindBelow("Fever")!.Object).ToList();
        // Without this the check in the loop would also pass if no avatar had been found.
        Assert.NotEmpty(feverLooks);
        // The condition does the sampling too: a check takes one frame of sound, notes the cues
        // that are playing and strikes off the celebrations now active. The comparison with
        // EndProduction relies on the order of the PlayState values.
        Until(() =>
        {
            heard.AddRange(AudioSystem.Current.Heard(Frame));
            cues.UnionWith(AudioSystem.Current.Playbacks.Select(playback => playback.Cue.Name));
            celebrations.RemoveAll(shown => shown.IsActive);
            Assert.DoesNotContain(feverLooks, look => look.ActiveSelf);
            return Live.State > PlayState.EndProduction;
        }, "the end of the live");

        // The recording interleaves left and right, so a channel has half of the values: sample 3
        // is read from places 6 and 7.
        var sound = new Sound(heard.Count / 2);
        for (var i = 0; i < sound.Length; i++)
        {
            (sound.Left[i], sound.Right[i]) = (heard[2 * i], heard[(2 * i) + 1]);
        }

        // The loudness may lie between -16.7 and -15.3. The peak check below it complements this:
        // a peak under 1 is not clipped, and one of at least 0.6 rules out a mix that is too
        // quiet.
        Assert.Equal(-16, Loudness.Of(sound), 0.7);
        Assert.InRange(heard.Max(Math.Abs), 0.6f, 0.999f);
        Assert.Empty(celebrations);
        // Assert.Subset takes the larger set first, so this demands that the four cues were heard
        // and lets others be heard as well.
        Assert.Subset(cues, new HashSet<string> { "V_Skill_Sub", "V_Skill_Leader", "V_Live_Closing", "SE_CLR_APP" });
    }

    /// <summary>Also where no stage is shown, and in the voice of whoever stands there.</summary>
    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void Heroes_call_out_where_the_chart_wants_it(bool is2D, bool isOn)
    {
        ConfigDataModel.Get().IngameHeroVoice = isOn;
        // Hero 7 takes slot 4 before the scene loads. The call below is addressed to character
        // index 2, and its sound must come from the bank of hero 7, which shows that the voice
        // follows the replacement.
        SongModel.Get(100100).ChangeHeroIds[4] = 7;
        Enter(100100, Difficulty.Easy, ChartPlayer.PlayMode.Casual, is2D);
        // The call is set 0.1 seconds ahead of the song, so the 0.3 seconds that follow pass its
        // time.
        Live!.Get<ChartPlayer>()!.PlayVoiceDatas!.Insert(0, new PlayVoiceData { second = Second + 0.1f, charaIndexes = [2], defaultCueIdList = ["V_Call_Go"] });
        Seconds(0.3);
        Assert.Equal(isOn ? ["V_Hero_07"] : [], AudioSystem.Current.Playbacks.Where(playback => playback.Cue.Name == "V_Call_Go").Select(playback => playback.Cue.Bank.Name));
        // On the 3D stage the lips of the addressed character alone may move; in 2D nobody's may.
        Assert.Equal(is2D ? [] : [2], Live.Stage!.CharacterList.Where(hero => hero.controller?.CurrentLipsShape is { IsPlaying: true }).Select(hero => hero.charaIndex));
    }

    [Fact]
    public void Long_frames_do_not_pile_up_hit_sounds()
    {
        // A frame this long can pass several notes at once. Sounds that start in it, which are
        // neither loops nor still waiting, must differ in their cue names, so two different cues
        // may start together but not the same one twice.
        const double longFrame = 0.4;
        Enter(100500, Difficulty.Extra, ChartPlayer.PlayMode.APAuto);
        while (Second < 30)
        {
            Loop.Current.RunFrame(longFrame);
            Assert.Distinct(AudioSystem.Current.Playbacks.Where(playback => playback is { Time: <= 0, Loops: false, IsWaiting: false }).Select(playback => playback.Cue.Name));
        }
    }

    /// <summary>
    /// Notes that play themselves and early presses are heard at the note's place in the music, late presses at once. A pause takes
    /// back what was queued.
    /// </summary>
    [Theory]
    [InlineData(null, -0.003, 0.003)]
    [InlineData(-0.04, -0.003, 0.003)]
    [InlineData(0.04, 0.037, 0.065)]
    public void Hits_sound_in_time_with_the_music(double? late, double earliest, double latest)
    {
        Enter(100100, Difficulty.Extra, late == null ? ChartPlayer.PlayMode.APAuto : ChartPlayer.PlayMode.Casual);
        var chart = Live!.Get<ChartPlayer>()!;
        var judged = new List<float>();
        // Keeps the second at which the note stands in the chart, not the moment of judgement,
        // because the sounds are compared with the chart. Misses are left out, as Grade has Miss
        // below the grades of a hit.
        chart.Judged += judgement =>
        {
            if (judgement is { Category: IngameScoreManager.NoteCategory.Normal, Note.type: NoteData.Type.Tap or NoteData.Type.Flick, Grade: > NoteControllerBase.Grade.Miss })
            {
                judged.Add(judgement.Note.second);
            }
        };
        using var hands = late is { } shift ? PerfectHands.HitNotes(usesKeys: true, shift) : null;
        var sounded = new Dictionary<uint, float>();
        // Pauses are tried in the self-playing case alone, from second 8 on and at least 0.4
        // seconds of song apart. With hands the next pause lies at double.MaxValue and is not
        // reached.
        var (pauses, nextPause) = (0, late == null ? 8.0 : double.MaxValue);
        for (; Second < 15; Seconds(Frame))
        {
            foreach (var playback in AudioSystem.Current.Playbacks.Where(playback => playback is { Time: >= 0, Cue: { Bank.Name: "SE_NOTES", Category: not "SE_NOTES_GUIDE" }, Loops: false }))
            {
                // The start of a sound is the song time less the time it has played: at 10.20 with
                // 0.05 played it began at 10.15. TryAdd keeps the first value for an id, so later
                // frames and pauses cannot move it.
                sounded.TryAdd(playback.Id, (float)(BeatSyncManager.Instance!.Song!.Time - playback.Time));
            }

            if (Second > nextPause && AudioSystem.Current.Playbacks.Any(playback => playback.IsWaiting))
            {
                (pauses, nextPause) = (pauses + 1, Second + 0.4);
                // The song stands still before the chart is told of the pause, and half a second
                // passes before it goes on. A queued sound that outlived the pause would play in
                // that gap and miss its note.
                BeatSyncManager.Instance!.Pause();
                chart.OnPaused();
                Loop.Current.RunFrame(0.5);
                BeatSyncManager.Instance.UnPause();
            }
        }

        Assert.True((pauses > 5 || late != null) && judged.Count > 15);
        // A judged note needs exactly one sound in its window, so a missing sound fails and so
        // does a doubled one. A press 0.04 late may sound up to a frame later, about 0.057, which
        // is inside 0.037 to 0.065. Notes from 14.9 on are skipped because the loop stops at 15,
        // perhaps before their sound is seen.
        Assert.All(judged.Where(second => second < 14.9), second => Assert.Single(sounded.Values, start => start - second > earliest && start - second < latest));
    }

    [Fact]
    public void A_tutorial_clip_pauses_the_live_for_its_span()
    {
        Enter(100100, Difficulty.Easy, ChartPlayer.PlayMode.Casual);
        var director = Live!.Object.Add<TimelinePlayer>();
        director.Asset = (TimelineAsset)DataFile.Make(SceneText.Parse("""
            <TimelineAsset length="3"><Tracks><TutorialPauseTrack><Clips><TutorialPausePlayableAsset start="0.5" duration="1" _controller="Live"/></Clips></TutorialPauseTrack></Tracks></TimelineAsset>
            """));
        // The clip refers to its controller by the name Live, and this binds that name to the
        // scene before the timeline plays.
        director.SetReference("Live", Live);
        director.Play();
        // The clip spans 0.5 to 1.5 seconds and the samples fall at about 0.4, 0.8, 1.2 and 1.6,
        // so the middle two are paused.
        Assert.Equal([false, true, true, false], Enumerable.Range(0, 4).Select(_ =>
        {
            Seconds(0.4);
            return Live.IsPaused;
        }));
    }

    /// <summary>A player aims with the ring, so the word that pops up beside it must leave it free in every frame.</summary>
    [Theory]
    [InlineData(true, 100)]
    [InlineData(true, 200)]
    [InlineData(false, 100)]
    [InlineData(false, 200)]
    public void No_word_reaches_into_the_ring(bool is2D, int noteSize)
    {
        ConfigDataModel.Get().NoteSize = noteSize;
        Enter(100100, Difficulty.Hard, ChartPlayer.PlayMode.APAuto, is2D);
        // Half widths and half heights, before scaling, of the boxes that stand for the ring and
        // for the word's ink.
        var (ring, ink) = (new Vector2(0.85f, 0.53f), new Vector2(0.46f, 0.1f));
        var words = 0;
        while (Second < 14)
        {
            Loop.Current.RunFrame(Frame);
            if (Live!.Object.GetAllInChildren<NoteEffectController>().Find(effect => effect.Look!.IsActive)?.Word?.Get<LaneGlyph>() is not { } word)
            {
                continue;
            }

            words++;
            var marker = NoteMarker.Current!.Transform;
            // Takes the first camera whose mask has the bit of the word's layer. Distances are
            // measured along its right and up axes, so the boxes are compared as the player sees
            // them, also on the tilted 3D lane.
            var eye = Camera.All.First(camera => (camera.LayerMask >> word.Object.Layer & 1) != 0).Transform;
            var away = word.Transform.Position - marker.Position;
            var distance = new Vector2(Math.Abs(Vector3.Dot(away, eye.Right)), Math.Abs(Vector3.Dot(away, eye.Up)));
            // The gap between the two boxes on each axis. Boxes overlap only if both gaps are
            // negative, so one positive gap is enough. With scales and size of 1, the word is
            // clear once it is more than 1.31 to the side or 0.63 up or down.
            var free = distance - ring * marker.WorldScale.X - ink * (word.Size * word.Transform.WorldScale.X);
            Assert.True(Math.Max(free.X, free.Y) > 0, $"{free} in second {Second}");
        }

        // Guards against a run in which no word appeared and nothing was compared.
        Assert.True(words > 100);
    }

    [Fact]
    public void Each_grade_shows_at_the_marker_in_the_frame_of_the_press()
    {
        Enter(100100, Difficulty.Easy, ChartPlayer.PlayMode.Casual);
        var chart = (ChartDataAsset)ChartFiles.Notes.Read(Assets.FindFile("Song_100100_Easy.notes")!);
        var taps = chart.tracks[0].notes.Where(note => note is { type: NoteData.Type.Tap, isAd_lib: false }).ToList();
        // The GREAT and GOOD presses come 0.005 seconds after the border of the better grade, so
        // they follow the borders of the player instead of fixed times.
        var borders = Live!.Get<ChartPlayer>()!.CurrentNoteBorder;
        (string Word, float Late)[] presses = [("PERFECT", 0.01f), ("GREAT", borders.Perfect + 0.005f), ("GOOD", borders.Great + 0.005f)];
        foreach (var (note, (word, late)) in taps.Zip(presses))
        {
            Until(() => Second + Frame >= note.second + late, "the note");
            // The loop above stops one frame before the press is due, and the event is stamped
            // with its exact moment inside the coming frame. With the song at 10.000 and the press
            // due at 10.010, the stamp is 0.010 after now, so the grade does not depend on where
            // frames begin.
            Input.Add(new InputEvent(InputKind.KeyDown, GameTime.RealNow + note.second + late - Second) { Key = Key.F });
            Loop.Current.RunFrame(Frame);
            AssertShown(word);
            Input.Add(new InputEvent(InputKind.KeyUp, GameTime.RealNow) { Key = Key.F });
        }

        // An early hit is graded at the note's own time, but the marker answers at once.
        Until(() => Second > taps[3].second - 0.05f, "the next note");
        var light = NoteMarker.Current!.Object.Find("Press/Light")!.Get<LaneGlyph>()!;
        Assert.Equal(0, light.Alpha);
        Input.Add(new InputEvent(InputKind.KeyDown, GameTime.RealNow) { Key = Key.F });
        Loop.Current.RunFrame(Frame);
        Assert.Equal((true, 1), (light.Object.IsActive, light.Alpha));

        // Nothing is pressed for the fifth tap; the wait runs 0.1 seconds beyond its miss border,
        // so that the grade has been given.
        Until(() => Second > taps[4].second + borders.GetMiss(false) + 0.1f, "the missed note");
        AssertShown("MISS");
        Assert.True(CanTap("PauseButton"));

        void AssertShown(string word)
        {
            // Exactly one effect may be visible, so the word of the previous note has to be gone.
            var effect = Assert.Single(Live!.Object.GetAllInChildren<NoteEffectController>(), shown => shown.Look!.IsActive);
            Assert.Equal(word, effect.Word!.Text);
            Assert.InRange(Vector3.Distance(effect.Look!.Transform.Position, NoteMarker.Current!.Transform.Position), 0, 0.001f);
            Picture("grade-" + word);
        }
    }

    [Fact]
    public void A_click_that_pauses_the_song_hits_no_note()
    {
        Enter(100100, Difficulty.Easy, ChartPlayer.PlayMode.Casual);
        var chart = Live!.Get<ChartPlayer>()!;
        var first = chart.TrackData!.SelectMany(track => track.notes).Min(note => note.second);
        Until(() => Second > first - 0.1f, "the first note");
        Player.Tap("PauseButton");
        Until(() => CanTap("UnpauseButton"), "the pause");
        // The pause took hold before the first note was due, so the click fell into the last 0.1
        // seconds before it.
        Assert.InRange(Second, first - 0.1f, first);
        Player.Tap("UnpauseButton");
        Until(() => Second > first + 0.05f, "the song to go on");
        // At 0.05 seconds past its time the first note is neither hit nor missed. The tap in the
        // middle of the screen then hits it, which shows that the click on the pause button had
        // not used it up.
        Assert.Equal((0, 0), (chart.ComboManager.CurrentComboCount, chart.ScoreManager.Count_Miss));
        Player.Tap(Canvas.ScreenSize / 2);
        Assert.Equal(1, chart.ComboManager.CurrentComboCount);

        // Nothing else takes a press from the notes, not even unseen.
        var places = Enumerable.Range(0, 64 * 36).Select(place => Canvas.ScreenSize * new Vector2((place % 64 + 0.5f) / 64, (place / 64 + 0.5f) / 36));
        // Casts at the centres of a grid of 64 by 36 cells; place 65, for example, is the second
        // cell of the second row. A control counts once per cell it covers, so the last check
        // limits the area the buttons take from the notes to 40 of 2304 cells.
        var buttons = places.Select(place => UiRay.Cast(place)?.GetInParents<Control>()).Where(control => control is { CanAct: true }).Select(control => control!.Name).ToList();
        Assert.Equal(["AutoButton", "PauseButton"], buttons.Distinct().Order());
        Assert.InRange(buttons.Count, 2, 40);
    }

    [Fact]
    public void Each_hand_lights_its_own_side_while_it_presses()
    {
        Enter(100100, Difficulty.Easy, ChartPlayer.PlayMode.Casual);
        foreach (var (key, side) in ((Key, string)[])[(Key.F, "LeftTouch"), (Key.J, "RightTouch")])
        {
            // Whatever the keyboard writes there, the place counts.
            Input.Add(new InputEvent(InputKind.KeyDown, GameTime.RealNow) { Key = Key.X, Place = key });
            Seconds(0.1);
            Assert.Equal([side], Lit());
            Input.Add(new InputEvent(InputKind.KeyUp, GameTime.RealNow) { Key = Key.X, Place = key });
            Seconds(0.1);
            Assert.Empty(Lit());
        }

        static IEnumerable<string> Lit() => ((string[])["LeftTouch", "RightTouch"]).Where(side => Live!.Object.Transform.FindBelow(side)!.Get<Graphic>()!.Enabled);
    }

    /// <summary>Above the marker it would cover the faces of close shots.</summary>
    [Fact]
    public void On_the_3D_stage_the_grade_stands_on_the_lane_behind_the_marker()
    {
        Enter(100100, Difficulty.Easy, ChartPlayer.PlayMode.APAuto, is2D: false);
        NoteEffectController? effect = null;
        Until(() => (effect = Live!.Object.GetAllInChildren<NoteEffectController>().FirstOrDefault(shown => shown.Look!.IsActive)) != null, "the first grade");
        Loop.Current.RunFrame(Frame);
        var camera = Live!.Object.Scene!.Find<LaneSideView>()!.Object.GetInChildren<Camera>()!;
        var (word, marker) = (camera.ToViewport(effect!.Word!.Transform.Position), camera.ToViewport(NoteMarker.Current!.Transform.Position));
        // Both positions are seen through the lane's own camera. The word has the marker's height
        // and stands 0.1 to 0.14 of the view to its left.
        Assert.Equal(marker.Y, word.Y, 0.02f);
        Assert.InRange(marker.X - word.X, 0.1f, 0.14f);
    }

    [Fact]
    public void The_skip_button_and_the_matching_count_down_are_hidden_until_switched_on()
    {
        Enter(100100, Difficulty.Easy, ChartPlayer.PlayMode.Casual);
        var (skip, countDown) = (Live!.Object.Transform.FindBelow("SkipButton")!.Object, Find<UIText>("MatchingCountdown"));
        Assert.False(skip.IsActive || countDown.Enabled);
        skip.SetActive(true);
        countDown.Enabled = true;
        // The shown number is rounded up, so 7.01 reads 8.
        Live.UIController.SetMatchingCountDownText(7.01f);
        Seconds(0.3);
        Picture("hud-matching");
        Assert.Equal(("8", true, true), (countDown.Text, CanTap("SkipButton"), CanTap("AutoButton")));
        Live.UIController.HideMatchingUI();
        Assert.False(countDown.Enabled);
    }

    [Fact]
    public void LUCKY_is_said_for_a_lucky_hit_alone()
    {
        Enter(100100, Difficulty.Easy, ChartPlayer.PlayMode.Casual);
        var effects = Live!.Object.Scene!.Find<NotesEffectPooler>()!;
        var word = Live.Object.Scene!.FindObject("SecretHit")!.GetInChildren<AlphaGroup>()!;
        // Hiding and showing the effects switches them on again, which must not make the word
        // appear by itself.
        effects.SetVisible(false);
        effects.SetVisible(true);
        Seconds(0.2);
        Assert.Equal(0, word.Alpha);
        effects.GetHitEffect(NotesEffectPooler.EffectType.Hit_Secret_UI);
        Seconds(0.2);
        Assert.Equal(1, word.Alpha);
    }

    [Fact]
    public void The_auto_button_takes_clicks_while_it_is_visible_and_a_key_during_the_song_only()
    {
        Enter(100100, Difficulty.Easy, ChartPlayer.PlayMode.Casual);
        Live!.UIController.SetHudVisible(false);
        Assert.False(CanTap("AutoButton"));
        Live.UIController.SetHudVisible(true);
        Tap("AutoButton");
        Assert.True(Live.UIController.IsUserAutoButtonOn);
        Press(Key.Tab);
        Assert.False(Live.UIController.IsUserAutoButtonOn);
        // Tab together with Alt belongs to the system's window switching and must leave the button
        // alone.
        Player.Key(Key.Tab, KeyModifiers.Alt);
        Settle();
        Assert.False(Live.UIController.IsUserAutoButtonOn);
        Assert.True(Input.HidesRestingPointer);
        // Tab arrives while the live is paused, so it must change nothing, and the resting pointer
        // is visible again.
        Press(Key.Escape, Key.Tab);
        Assert.Equal((PlayState.Pause, false, false), (Live.State, Live.UIController.IsUserAutoButtonOn, Input.HidesRestingPointer));
    }

    [Fact]
    public void The_auto_button_leaves_with_the_last_note_and_changes_nothing_after_it()
    {
        Enter(100100, Difficulty.Easy, ChartPlayer.PlayMode.Casual);
        var chart = Live!.Get<ChartPlayer>()!;
        // Jumps to one second before the end of the song: a length of 120000 milliseconds gives
        // 119.
        BeatSyncManager.Instance!.Evaluate(BeatSyncManager.Instance.GetLengthMSec() / 1000f - 1);
        Until(() => chart.IsChartEnded, "the last note");
        Press(Key.Tab);
        Until(() => Live.State == PlayState.EndProduction, "the end of the song");
        Press(Key.Tab);
        Assert.False(CanTap("AutoButton"));
        Until(() => Live.State == PlayState.Close, "the result");
        // Neither press of Tab may leave a trace: the replay record holds no switch, and auto mode
        // is off.
        Assert.Equal((0, false, false), (chart.ReplayManager!.Record.userAutoRecord!.Count, Live.UIController.IsSwitchedAutoModeOn, Input.HidesRestingPointer));
    }

    [Fact]
    public void Enter_pressed_again_after_the_difficulty_does_not_switch_the_auto_button()
    {
        Enter(100100, Difficulty.Easy, ChartPlayer.PlayMode.Casual, is2D: false, isRetry: false, () => CanTap("Decide"));
        // The condition presses Return at each check, so the key keeps coming from the difficulty
        // choice through loading until the song plays.
        Until(() =>
        {
            Player.Key(Key.Return);
            return Live is { State: PlayState.Playing };
        }, "the song");
        Assert.False(Live!.UIController.IsSwitchedAutoModeOn);
    }

    [Theory]
    [InlineData(true, false, true)]
    [InlineData(false, false, false)]
    [InlineData(true, true, false)]
    public void Cut_ins_follow_the_setting_and_stay_out_of_the_tutorial(bool isOn, bool isTutorial, bool isShown)
    {
        ConfigDataModel.Get().CutIn = isOn;
        var cutIns = CutIns([1001]);
        cutIns._isTutorial = isTutorial;
        cutIns.PlayMyLeaderSkillCutIn();
        Assert.Equal(isShown, cutIns.Object.Find("Member")!.IsActive);
    }

    [Fact]
    public void A_second_cut_in_gets_its_whole_time_and_a_missing_card_does_not_shorten_the_fever()
    {
        // The 0 is a missing card in second place; the fever must leave out Second and still show
        // the cards after it.
        var cutIns = CutIns([1001, 0, 1007, 1010, 1013]);
        var place = cutIns.Object.Find("Member")!.Get<SkillCutInDataSet>()!;
        cutIns.PlaySkillCutIn(0);
        Seconds(1);
        cutIns.PlayMyLeaderSkillCutIn();
        cutIns.PlayFeverSkillCutIn();
        Seconds(1.2);
        // The leader's card 1001 has replaced card 1004 in the same place. It is 1.2 seconds old
        // and still loops, though 2.2 seconds have passed since the first cut-in; one second later
        // it is on its way out.
        Assert.Equal(("CardCutIn_1001", "Skill_CutIn_Loop_L"), (place.cutInImage.Sprite!.Name, place.animator.State().Name));
        Assert.Equal(["First", "Third", "Fourth", "Fifth"], cutIns.Object.Find("FeverCards")!.GetAllInChildren<SkillCutInDataSet>().Select(card => card.Name));
        Picture("cut-ins");
        Seconds(1);
        Assert.Equal("Skill_CutIn_Out_L", place.animator.State().Name);
    }

    [Theory]
    [InlineData(9.9f, null, 0)]
    [InlineData(10.11f, "Skill_CutIn_In_L", 0.5f)]
    [InlineData(10.81f, "Skill_CutIn_Loop_L", 0.5f)]
    [InlineData(11.5f, "Skill_CutIn_Out_L", 0.5f)]
    [InlineData(11.61f, null, 0)]
    public void The_authoring_preview_poses_a_cut_in_for_any_second(float second, string? state, float share)
    {
        var preview = SceneText.Template("""
            <Preview><Canvas/><BuilderSkillCutInWidgetController _builder_cutIn_L="."/><BuilderSkillCutInWidget _skillCardPosition="Member" _cardPositionSet="Fever"/>
              <BuilderIngameUIAvatarController enabled="false"/><Member template="LiveCutIn" active="false"/><Fever template="LiveCutIn" active="false"/></Preview>
            """).Instantiate();
        // The cut-in starts at second 10. At 10.11 it is halfway through its entry, and before 10
        // or at 11.61 no animator is found, which gives a null state and a share of 0.
        preview.Get<BuilderSkillCutInWidgetController>()!.UpdateAsset(10, second);
        Loop.Current.RunFrame(Frame);
        var shown = preview.GetInChildren<Animator>()?.State();
        Assert.Equal(state, shown?.Name);
        Assert.Equal(share, shown?.NormalizedTime ?? 0, 0.01f);
    }

    private static SkillCutInWidgetController CutIns(List<int> feverCards)
    {
        var cutIns = SceneText.Template("""<Hud><Canvas order="900" scaleRule="Match" reference="2172 1062"/><CutIns template="LiveCutIns"/></Hud>""")
            .Instantiate().GetInChildren<SkillCutInWidgetController>()!;
        cutIns.Initialize([1004], feverCards, 1001, null);
        // Pictures load in the background, so the cut-ins are handed out once loading has ended.
        Until(() => !ResourceManager.IsLoading, "the pictures");
        Settle();
        return cutIns;
    }

    private static void Enter(int song, Difficulty difficulty, ChartPlayer.PlayMode mode, bool is2D = true, bool isRetry = true, Func<bool>? isThere = null, int vocal = 100)
    {
        Open<ZRNHomeMenuController>("ZRNHomeMenu");
        // Stops the home music and unloads its bank, so that it does not mix into the sound of the
        // live.
        BgmManager.Instance!.StopBgm(unloadBank: true);
        var context = VolatileContext.Instance;
        context.SetSongSelectedInfoForLetsPlay(song, vocal);
        (context.SelectedDifficulty, context.IngameSceneKey) = (difficulty, is2D ? SceneKeyDef.MVModeStage : SceneKeyDef.ShowStage);
        (context.Is2DMode, context.IsRetry) = (is2D, isRetry);
        PlayerController.Player.DebugGameConfigUseCase.Model!.IngamePlayMode = mode;
        // The scene key is read from the context, so the choices above must be in place by now.
        // Without a condition of its own the wait ends when the song plays; a caller that needs an
        // earlier screen passes one.
        SceneSystem.Instance!.ChangeMainScene<Gpf.SceneBase>(context.IngameSceneKey, new VaySceneEntryParamBase());
        Until(isThere ?? (() => Live is { State: PlayState.Playing }), "the live");
    }
}
