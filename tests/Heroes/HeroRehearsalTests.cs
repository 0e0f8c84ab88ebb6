using Tempolane.Engine;
using Vay;
using Xunit;

namespace Tempolane.Tests.Heroes;

public sealed class HeroRehearsalTests
{
    [Fact]
    public void The_unseen_hero_is_gone_when_the_screen_may_open_and_comes_only_once() => Offscreen.Run((_, _) =>
    {
        GameFiles.Add();
        var run = HeroRehearsal.RunBeforeAsync(SceneKeyDef.Event);
        RunFrames.Until(() => Camera.All.Count > 0, "the unseen hero");
        RunFrames.Until(() => run.IsCompletedSuccessfully, "the end of the rehearsal");
        Loop.Current.RunFrame();
        Assert.Empty(Camera.All);
        Assert.Same(run, HeroRehearsal.RunAsync());
        Assert.True(HeroRehearsal.RunBeforeAsync(SceneKeyDef.Config).IsCompleted);
    });
}
