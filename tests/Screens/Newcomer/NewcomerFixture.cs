using Tempolane.Engine;
using Vay;
using Vay.Ingame;

namespace Tempolane.Tests.Screens;

/// <summary>The real start on an empty data folder, played by mouse alone or by keyboard alone. Pictures lie in TestResults/screens/newcomer-*.</summary>
public abstract class NewcomerFixture : ScreenFixture
{
    private const int MostTabs = 60;
    private int _pictures;

    protected bool UsesKeys { get; set; }

    /// <summary>Names the pictures of a run; without it none is taken.</summary>
    protected string? Album { get; set; }

    protected override bool SkipsRegistration => false;

    private static ZRNTutorialNavigator? Navigator => GlobalCanvasManager.Instance!.TutorialRoot.Object.GetInChildren<ZRNTutorialNavigator>();

    private static bool IsMessageShown => Navigator?.Transform.FindBelow("ReturnIcon")!.Object.Get<AlphaGroup>()!.Alpha == 1;

    protected static void WaitFor(string path) => Until(() => IsShown(path) && CanTap(path) && !GlobalCanvasManager.Instance!.InputGuard.IsActive && TransitionManager.LastTransition == null, path);

    protected void Shoot(string step)
    {
        if (Album != null)
        {
            Seconds(0.4);
            Picture($"newcomer-{Album}-{++_pictures:00}-{step}");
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

        if (!UsesKeys)
        {
            Tap(path);
            return;
        }

        for (var tabs = 0; KeyboardFocus.Current != Find(path); tabs++)
        {
            Assert.True(tabs < MostTabs, $"The keyboard does not reach {path}");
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
        Until(() => MainScene is ZRNStoryPlaySceneController, "the opening story");
        for (var taps = 0; !condition(); taps++)
        {
            Assert.True(taps < 1000, "The story does not go on");
            if (!UsesKeys && Texts().Contains("I was only tapping."))
            {
                TapText("I was only tapping.");
            }
            else
            {
                GoOn();
            }
        }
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
        if (UsesKeys)
        {
            Type("<b>Mira");
            Press(Key.Return);
        }
        else
        {
            Use("RandomButton");
        }

        Use("DecideButton", "name");
        ChooseAvatar();
        Until(() => Texts().Exists(text => text.StartsWith(PlayerController.PlayerName + "!", StringComparison.Ordinal)), "Juno to say the name");
        Shoot("story");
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
        Use("Hair/Color4");
        Use("Done", "avatar");
    }

    /// <summary>The song plays itself; each lesson must hold it.</summary>
    protected void PlayTutorialStage(params string[] lessons)
    {
        Use("NextButton", "page");
        PlayerController.Player.DebugGameConfigUseCase.Model!.IngamePlayMode = ChartPlayer.PlayMode.APAuto;
        Use("NextButton", "page");
        var live = Assert.IsType<IngameTutorialStageController>(MainScene);
        foreach (var lesson in lessons)
        {
            var card = Scene.All.SelectMany(scene => scene.Roots).Select(root => root.Transform.FindBelow(lesson)).First(found => found != null)!.Object;
            Until(() => card.IsActive, lesson);
            Seconds(0.2);
            var second = BeatSyncManager.Instance!.CurrentMusicTime.Second;
            Shoot(lesson);
            Seconds(3);
            Assert.Equal((IngameControllerBase.PlayState.Pause, second), (live.State, BeatSyncManager.Instance.CurrentMusicTime.Second));
            Until(() => live.State == IngameControllerBase.PlayState.Playing, "the song to go on");
            Shoot("live");
        }

        Until(() => TopScene == SceneKeyDef.Result, "the result");
    }

    protected void PlayTutorialLive()
    {
        PlayTutorialStage("HoldLesson", "FlickLesson", "RapidLesson");
        ReadMessages(3, "result");
        Assert.Equal("0", Text("Miss/Count"));
    }

    protected void PlayFirstSong()
    {
        ReadMessages(1, "home");
        Use("ToSongSelect", "live-button");
        ReadMessages(1, "songs");
        Use("SelectButton", "song");
        Use("ToLiveOrPrimeButton", "start");
        PlayTutorialStage();
        Assert.Equal(100900, VolatileContext.Instance.SelectedSongInfoId);
    }

    protected void ArriveAtHome()
    {
        var last = MainScene;
        Until(() => MainScene != last && MainScene is ZRNHomeMenuController, "the home");
        WaitFor("ToStory");
        Shoot("free");
        Assert.Equal((0, null, null), (ZRNTutorialHomeController.CheckTutorial(), Navigator, ZRNBackBootLoadingController.Instance));
        Assert.Equal(4, PlayerInfoModel.Get().Profile.Avatar.HairColor);
        Assert.DoesNotContain(DeckDataEntity.InvalidCardId, DeckDataModel.Get().GetDeck());
    }
}
