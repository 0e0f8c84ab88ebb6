using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Screens;

/// <summary>Plays small scripts in the real story scene.</summary>
public abstract class StoryFixture : ScreenFixture
{
    protected const int TestStory = 77001;

    protected static ZRNStoryPlayer Story => MainScene!.Get<ZRNStoryPlayer>()!;

    protected static bool IsHome => MainScene is ZRNHomeMenuController;

    protected static ZRNStoryMessageWindow Window => Part<ZRNStoryMessageWindow>();

    protected static RichText Message => Window.Object.Find("Message")!.Get<RichText>()!;

    protected static T Part<T>() where T : class => MainScene!.Object.GetInChildren<T>(includeInactive: true)!;

    protected static StoryCompiler Compile(string script) =>
        StoryCompiler.Compile("test.story", script.Split(['\n', ';']), Assets.Get<StoryWords>(StoryWords.Key)!, Assets.Get<ZRNStoryDataConfig>(ZRNStoryPlayer.ConfigKey)!);

    /// <summary>Starts a script whose lines are separated by semicolons, and returns in its first frame.</summary>
    protected static void Play(string script, Action<ZRNStoryData>? change = null)
    {
        var compiled = Compile(script);
        change?.Invoke(compiled.Script);
        Assets.Put($"StoryData_{TestStory}", compiled.Script);
        Assets.Put($"StoryText_{TestStory}", compiled.Texts);
        Play(TestStory);
    }

    protected static void Play(int storyId)
    {
        var opening = SceneSystem.Instance!.ChangeMainSceneAsync<Gpf.SceneBase>(SceneKeyDef.StoryPlay, new ZRNStoryPlaySceneEntryParam { StoryInfoId = storyId });
        Until(() => opening.IsCompleted && (IsHome || MainScene.Alive()?.Get<ZRNStoryPlayer>() is { IsPlaying: true }), "the story");
    }

    /// <summary>Waits until this message is typed out and waits for a tap.</summary>
    protected static void Read(string text)
    {
        Until(() => Message.PlainText == text && Window.IsIdle(), $"the line \"{text}\"");
        Seconds(0.1);
    }

    protected static void TapStory()
    {
        ZRNStoryMessageBroker.Tap();
        Seconds(0.05);
    }

    protected static void WaitForHome()
    {
        // The home waits for sound banks, which load in real time: settling alone may end before it has started.
        Until(() => MainScene is ZRNHomeMenuController { Opened.IsCompleted: true }, "the home");
        Settle();
    }
}
