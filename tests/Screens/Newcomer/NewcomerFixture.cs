/*
 * Holds the steps of a newcomer's first start, from the terms to the home, for tests to string
 * together in the order of the game. Nearly everything rests on WaitFor, Use, GoOn and
 * ReadMessages, which wait for the screen to be ready and then act by mouse or keyboard as
 * UsesKeys says. Longer steps such as Register or PlayFirstSong are built from these and leave the
 * game where the next step begins. Shoot takes pictures along the way if Album is set.
 * ArriveAtHome ends the road and checks what earlier steps should have left behind.
 */
using Tempolane.Engine;
using Tempolane.Tests.Live;
using Vay;
using Vay.Ingame;

namespace Tempolane.Tests.Screens;

/// <summary>The real start on an empty data folder, played by mouse alone or by keyboard alone.</summary>
public abstract class NewcomerFixture : PlayingFixture
{
    /// <summary>
    /// Bounds the search by Tab and the turns of the song wheel, so a control or song out of reach
    /// fails with its name instead of looping on. Sixty presses are still allowed; needing one more
    /// fails.
    /// </summary>
    private const int MostPresses = 60;
    private int _pictures;

    protected bool UsesKeys { get; set; }

    /// <summary>Names the pictures of a run in TestResults/screens; without it none is taken.</summary>
    protected string? Album { get; set; }

    protected override bool SkipsRegistration => false;

    private static ZRNTutorialNavigator? Navigator => GlobalCanvasManager.Instance?.TutorialRoot.Object.GetInChildren<ZRNTutorialNavigator>();

    /// <summary>
    /// Without a navigator the alpha is null, and null == 1 is false, so no message counts as
    /// shown. An icon that is still fading in does not count either.
    /// </summary>
    private static bool IsMessageShown => Navigator?.Transform.FindBelow("ReturnIcon")!.Object.Get<AlphaGroup>()!.Alpha == 1;

    /// <summary>
    /// Being visible is not enough: the control must take a tap, the input guard must be off and no
    /// transition may be under way, or the press that follows could be lost.
    /// </summary>
    protected static void WaitFor(string path) => Until(() => IsShown(path) && CanTap(path) && !GlobalCanvasManager.Instance!.InputGuard.IsActive && TransitionManager.LastTransition == null, path);

    protected void Shoot(string step)
    {
        if (Album != null)
        {
            Seconds(0.4);
            // With the album "first" and the step "terms", the first picture is first-01-terms.
            // The counter moves only when a picture is taken, so the numbers have no gaps.
            Picture($"{Album}-{++_pictures:00}-{step}");
        }
    }

    /// <summary>Clicks a control, or reaches it with Tab and presses Enter.</summary>
    protected void Use(string path, string? picture = null)
    {
        WaitFor(path);
        Seconds(0.4);
        if (picture != null)
        {
            Shoot(picture);
        }

        // The home may ask its server for something in the meantime, and takes no press then.
        WaitFor(path);
        if (!UsesKeys)
        {
            Tap(path);
            return;
        }

        // The control is looked up again after each Tab, and one that already has the focus needs
        // no Tab at all.
        for (var tabs = 0; KeyboardFocus.Current != Find(path); tabs++)
        {
            Assert.True(tabs < MostPresses, $"The keyboard does not reach {path}");
            Player.Key(Key.Tab);
        }

        Press(Key.Return);
    }

    /// <summary>A click on the middle of the screen, or Enter.</summary>
    protected void GoOn()
    {
        _ = UsesKeys ? Player.Key(Key.Return) : Player.Tap(Canvas.ScreenSize / 2);
        Seconds(0.2);
    }

    /// <summary>
    /// The count must match what the game shows: too high a count waits for a message that does not
    /// come, too low a count leaves one open for the next step. Only the first message is pictured.
    /// </summary>
    protected void ReadMessages(int count, string picture)
    {
        for (var i = 0; i < count; i++)
        {
            Until(() => IsMessageShown, $"message {i + 1} of {picture}");
            if (i == 0)
            {
                Shoot(picture);
            }

            GoOn();
        }
    }

    protected void ReadStoryUntil(Func<bool> condition)
    {
        // Waiting for the story first matters to callers whose condition is that the story is
        // over, as that would also hold before it has begun.
        Until(() => MainScene is ZRNStoryPlaySceneController, "the story");
        for (var taps = 0; !condition(); taps++)
        {
            Assert.True(taps < 1000, "The story does not go on");
            // A choice has to be answered with its own button; everywhere else a plain press turns
            // the story on.
            if (CanTap("Choice1"))
            {
                Use("Choice1");
            }
            else
            {
                GoOn();
            }
        }
    }

    protected void TurnWheelTo(string song)
    {
        Use("ToSongSelect");
        WaitFor("SelectButton");
        // The name is compared before the first turn, so a song that is already selected needs
        // none. The wheel is turned by key even in a run by mouse.
        for (var turns = 0; Text("SelectedSong/SongName") != song; turns++)
        {
            Assert.True(turns < MostPresses, $"{song} is not on the wheel");
            Press(Key.Down);
        }
    }

    /// <summary>From the song's deck through the song, played on the keys, and its result back to the home.</summary>
    protected void PlayLive(bool is3D)
    {
        var name = is3D ? "3d" : "2d";
        WaitFor("ToLiveOrPrimeButton");
        LongPress("ToLiveOrPrimeButton", seconds: 1.5);
        Shoot("stage");
        TapText(is3D ? "TXT_UI@SongSelect_mode01" : "TXT_UI@SongSelect_mode02");
        Use("Decide", "difficulty");
        Until(() => IsPlaying, "the song");
        // The hands play on the keys whatever UsesKeys says, and are put away before the result is
        // handled.
        using (PerfectHands.HitNotes(usesKeys: true))
        {
            Seconds(20);
            Shoot("live-" + name);
            Assert.Equal(!is3D, Context.Is2DMode);
            PlayOn();
        }

        var chart = MainScene!.Get<ChartPlayer>()!;
        // A missed note would break the combo, so the best one has to reach at least the count the
        // chart specifies.
        Assert.InRange(chart.ComboManager.BestComboCount, chart.SpecifiedNoteCombos, int.MaxValue);
        WaitFor("Buttons/Next");
        Seconds(3);
        Shoot("result-" + name);
        LeaveResult();
        ReturnHome();
    }

    protected void ReachName()
    {
        ReadStoryUntil(() => TopScene == SceneKeyDef.ZRNPlayerRegistration);
        WaitFor("InputField");
    }

    /// <summary>From the opening story to the first page of the tutorial live.</summary>
    protected void Register()
    {
        ReachName();
        // By keyboard the name holds what looks like a markup tag; by mouse the game supplies one.
        // Later steps therefore compare with PlayerController.PlayerName and not with a fixed
        // text.
        if (UsesKeys)
        {
            Type("<b>Mira");
            Shoot("name");
            Press(Key.Return);
        }
        else
        {
            Use("RandomButton");
            Use("DecideButton", "name");
        }

        ChooseAvatar();
        FinishStory();
    }

    protected void HearName()
    {
        // For a player called Mira this looks for a text that starts with "Mira!", which shows
        // that the chosen name has reached the story.
        Until(() => Texts().Exists(text => text.StartsWith(PlayerController.PlayerName + "!", StringComparison.Ordinal)), "Juno to say the name");
        Shoot("story");
    }

    protected void FinishStory()
    {
        HearName();
        ReadStoryUntil(() => MainScene is not ZRNStoryPlaySceneController);
    }

    protected void ChooseAvatar()
    {
        Until(() => TopDialog != null, "the notice about the avatar");
        Seconds(0.5);
        if (UsesKeys)
        {
            Press(Key.Return);
        }
        else
        {
            TapText("OK");
        }

        Use("HairTab");
        // ArriveAtHome and several tests expect hair colour 4, so another choice here has to be
        // changed there too.
        Use("Hair/Color4");
        Use("Done", "avatar");
    }

    protected void StartTutorialStage()
    {
        Use("NextButton", "page");
        Use("NextButton", "page");
        Until(() => IsPlaying, "the song");
    }

    /// <summary>Each lesson must hold the song, a hint must not, and one hand must be enough for the chart.</summary>
    protected void PlayTutorialStage(params string[] lessons)
    {
        StartTutorialStage();
        var live = Assert.IsType<IngameTutorialStageController>(MainScene);
        // One hand is enough only if no note in any track asks for both.
        Assert.DoesNotContain(live.Get<ChartPlayer>()!.TrackData!.SelectMany(track => track.notes), note => note.InputType == InputType.Both);
        using var hands = PerfectHands.HitNotes(UsesKeys);
        foreach (var lesson in lessons)
        {
            // The card is searched for below the roots of all scenes, and First throws if a
            // lesson's name is not found.
            var card = Scene.All.SelectMany(scene => scene.Roots).Select(root => root.Transform.FindBelow(lesson)).First(found => found != null)!.Object;
            if (lesson.EndsWith("Hint", StringComparison.Ordinal))
            {
                // A hint appears while the song runs, so card and playing state must hold
                // together. It skips the checks for a pause below.
                WaitFor(() => card.IsActive && IsPlaying, lesson);
                Shoot(lesson);
                continue;
            }

            PlayOn();
            Until(() => card.IsActive, lesson);
            LetGoOfKeys();
            Seconds(0.2);
            var second = BeatSyncManager.Instance!.CurrentMusicTime.Second;
            Shoot(lesson);
            Seconds(3);
            // The music time was noted 0.2 seconds after the keys were let go. Three seconds later
            // it must be exactly the same and the state still Pause, or the lesson did not hold
            // the song.
            Assert.Equal((IngameControllerBase.PlayState.Pause, second), (live.State, BeatSyncManager.Instance.CurrentMusicTime.Second));
            Until(() => live.State == IngameControllerBase.PlayState.Playing, "the song to go on");
            Shoot("live");
        }

        // Without lessons the loop does nothing and the song is simply played through to its
        // result with an unbroken combo.
        PlayOn();
        Assert.False(live.Get<ChartPlayer>()!.ScoreManager.HasComboCanceled);
        Until(() => TopScene == SceneKeyDef.Result, "the result");
    }

    /// <summary>As whoever stops to read a lesson does.</summary>
    private static void LetGoOfKeys()
    {
        // Both keys are released whether or not they are down, so no held key is carried into the
        // pause.
        foreach (var key in new[] { Key.F, Key.J })
        {
            Input.Add(new InputEvent(InputKind.KeyUp, GameTime.RealNow) { Key = key });
        }
    }

    protected void PlayTutorialLive()
    {
        // The names stand in the order in which they are awaited, so they must follow the order of
        // the song.
        PlayTutorialStage("HoldLesson", "FlickLesson", "HoldFlickHint", "RapidLesson", "DoubleHint");
        ReadMessages(3, "result");
        Until(() => IsShown("Rank/S"), "the rank of a run without a miss");
        Assert.Equal("0", Text("Miss/Count"));
    }

    protected void ChooseFirstSong()
    {
        if (UsesKeys)
        {
            ReadMessages(1, "home");
            Use("ToSongSelect", "live-button");
        }
        else
        {
            // Whoever presses what the message speaks of is not asked to do so again.
            Until(() => IsMessageShown, "the message of home");
            Shoot("home");
            // The press goes straight to the middle of the button while the message is still up,
            // so this message is not read through ReadMessages.
            Player.Tap(FocusTargets.Box(Find("ToSongSelect").Rect).Center);
        }

        ReadMessages(1, "songs");
        // Asserted without waiting, because a wait would hide a button that becomes ready late.
        Assert.True(CanTap("SelectButton"), "What is shown takes a press at once");
        Use("SelectButton", "song");
        Use("ToLiveOrPrimeButton", "start");
    }

    protected void PlayFirstSong()
    {
        ReachFirstResult();
        Use("Next", "first-result");
    }

    protected void ReachFirstResult()
    {
        ChooseFirstSong();
        PlayTutorialStage();
        Assert.Equal(100900, VolatileContext.Instance.SelectedSongInfoId);

        // Nobody hurries a newcomer away from their first result.
        Seconds(20);
        Assert.True(CanTap("Next") && IsShown("FirstLiveDescription"));
    }

    protected void PlayFirstStartOffline()
    {
        Use("AcceptButton", "terms");
        Register();
        PlayTutorialLive();
        PlayFirstSong();
        ReadMessages(2, "farewell");
        ArriveAtHome();
    }

    /// <summary>What covers the home when the tutorial has ended; offline nothing does.</summary>
    protected virtual void MeetGreetings() { }

    protected void ArriveAtHome()
    {
        // The scene before may itself be a home, so a different instance is awaited and not just
        // the type.
        var last = MainScene;
        Until(() => MainScene != last && MainScene is ZRNHomeMenuController, "the home");
        MeetGreetings();
        WaitFor("ToStory");
        Shoot("free");
        // No tutorial step is open, no navigator is left and the background loading is gone.
        Assert.Equal((0, null, null), (ZRNTutorialHomeController.CheckTutorial(), Navigator, ZRNBackBootLoadingController.Instance));
        Assert.Equal(4, PlayerInfoModel.Get().Profile.Avatar.HairColor);
        // Every place in the deck must hold a card by now.
        Assert.DoesNotContain(DeckDataEntity.InvalidCardId, DeckDataModel.Get().GetDeck());
    }
}
