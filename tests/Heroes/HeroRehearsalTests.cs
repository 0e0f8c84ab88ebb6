/*
 * Runs the rehearsal, which loads a hero nobody sees, and checks that neither its camera nor its
 * voice bank remains.
 */
using Tempolane.Engine;
using Vay;
using Xunit;

namespace Tempolane.Tests.Heroes;

public sealed class HeroRehearsalTests : HeroFixture
{
    [Fact]
    public void The_unseen_hero_leaves_nothing_behind()
    {
        var run = HeroRehearsal.RehearseAsync();
        // The hero must have been there first, or its absence at the end would prove nothing. It
        // is found through the camera that hangs below its view.
        Until(() => Camera.All.Any(camera => camera.Transform.Parent?.Object.Get<Character3DModel>() is { IsLoaded: true }), "the unseen hero");
        Until(() => run.IsCompletedSuccessfully, "the end of the rehearsal");
        Seconds(0.1);
        Assert.DoesNotContain(Camera.All, camera => camera.Transform.Parent?.Object.Get<Character3DModel>() != null);
        Assert.False(SoundManager.Instance!.IsBankLoaded("V_Hero_01"));
    }
}
