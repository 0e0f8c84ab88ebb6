/*
 * Checks the order in which scenes wake, start, leave and report themselves, and what happens when
 * one cannot open or is overtaken. Each test builds a SceneWorld, asks it to change the main scene
 * or open one below it, and compares the diary written by the scenes and messages. Reading the
 * diary empties it, so each comparison covers just the steps since the last one.
 */
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Core;

public class SceneSystemTests
{
    [Fact]
    public void A_change_of_the_main_scene_goes_in_one_order()
    {
        using (var world = new SceneWorld())
        {
            world.Open("A", world.Change("Home"));
            // Two blanks follow "changed" because there was no main scene before and its key is
            // empty.
            Assert.Equal("wakes Home, starts Home, loaded Home, changed  to Home, wakes A, starts A, loaded A", world.Read());
            world.Change("Song");
            // The scene below goes completely before Home leaves. Without a loading scene, Song
            // wakes before Home is reported as unloaded but starts only after that.
            Assert.Equal("leaves A, unloaded A for Song, leaves Home, wakes Song, unloaded Home for Song, starts Song, loaded Song, changed Home to Song", world.Read());
        }

        using (var world = new SceneWorld("Loading"))
        {
            world.Change("Home");
            Assert.Equal("wakes Loading, starts Loading, wakes Home, starts Home, loaded Home, changed  to Home", world.Read());
            world.Change("Song");
            // With a loading scene in between, Home is already gone when Song wakes. The loading
            // scene itself is neither reported as loaded nor as changed.
            Assert.Equal("leaves Home, wakes Loading, unloaded Home for Song, starts Loading, wakes Song, starts Song, loaded Song, changed Home to Song", world.Read());
            Assert.Single(Scene.All);
        }
    }

    [Fact]
    public void Scenes_below_another_go_first_and_from_the_last_to_the_first()
    {
        using var world = new SceneWorld();
        var home = world.Change("Home")!;
        var a = world.Open("A", home)!;
        Assert.All((string[])["B", "C"], key => Assert.NotNull(world.Open(key, a)));
        // Builds Home, then A, then B and C below A, and Deep below B. Deep was opened last, which
        // makes it the latest key although it does not hang on C.
        Assert.NotNull(world.Open("Deep", world.System.GetExistingScene("B")));
        Assert.Equal("Deep", world.System.GetLatestSceneKey());
        world.Read();

        var answer = SceneWorld.Run(world.System.UnloadSubSceneAsync(a))!;
        var diary = world.Read().Split(", ");
        Assert.Equal("A", answer.UnloadedSceneKey);
        // Siblings go from the last to the first, and children before their parent: C, then Deep
        // before B, and A at the end.
        Assert.Equal(["leaves C", "leaves Deep", "leaves B", "leaves A"], diary.Where(line => line.StartsWith("leaves")));
        Assert.Equal("unloaded A for Home", diary[^1]);
        Assert.True(Array.IndexOf(diary, "unloaded Deep for Home") < Array.IndexOf(diary, "unloaded B for Home"));
        Assert.Equal((0, 0, "Home"), (world.System.CurrentAllSubScenes.Count, home.ChildrenScenes.Count, world.System.GetLatestSceneKey()));

        // Neither the main scene nor one that is gone can be unloaded, and nothing opens without a parent.
        Assert.All((Gpf.SceneBase?[])[home, a, null], scene => Assert.Equal("", SceneWorld.Run(world.System.UnloadSubSceneAsync(scene))!.UnloadedSceneKey));
        Assert.Null(world.Open("A", null));
        // The refused calls leave no trace in the diary, not even a report of a missing scene.
        Assert.Equal("", world.Read());
    }

    /// <summary>
    /// The four keys fail in different ways: no file, no scene component, two of them, and one that
    /// throws when it starts.
    /// </summary>
    [Theory]
    [InlineData("Nowhere")]
    [InlineData("Empty")]
    [InlineData("Twice")]
    [InlineData("Broken")]
    public void A_scene_that_does_not_open_is_reported_and_the_next_change_works(string key)
    {
        using var world = new SceneWorld("Loading");
        var home = world.Change("Home");
        Assert.Null(world.Open(key, home));
        Assert.Equal("missing " + key, world.Diary[^1]);
        Assert.Empty(world.System.CurrentAllSubScenes);
        // Only Home is left, so a half-opened scene was cleared away again.
        Assert.Single(Scene.All);

        Assert.Null(world.Change(key));
        Assert.Equal("missing " + key, world.Diary[^1]);
        Assert.NotNull(world.Change("Home"));
    }

    [Fact]
    public void The_newest_change_counts_and_nothing_overtakes_a_fresh_start()
    {
        using var world = new SceneWorld("Loading");
        world.Change("Home");
        // Lets the first change run for 0 to 7 frames before the restart cuts in, so that it is
        // caught at different stages of its work.
        for (var frames = 0; frames < 8; frames++)
        {
            var first = world.System.ChangeMainSceneAsync<Gpf.SceneBase>("Song", null);
            for (var frame = 0; frame < frames; frame++)
            {
                Loop.Current.RunFrame();
                Thread.Sleep(1);
            }

            var restart = world.System.ChangeMainSceneAsync<Gpf.SceneBase>(SceneKeyDef.Initialize, null);
            // Asked for after the restart, yet it must not win: its answer is null.
            var late = world.System.ChangeMainSceneAsync<Gpf.SceneBase>("Home", null);
            Assert.NotNull(SceneWorld.Run(restart));
            // Its result is not checked, since the change may have been done or overtaken by then.
            // It only has to come to an end.
            SceneWorld.Run(first);
            Assert.Null(SceneWorld.Run(late));
            Assert.Equal((SceneKeyDef.Initialize, 1), (world.System.CurrentMainScene!.SceneKey, Scene.All.Count));
        }

        // Being overtaken is not a failure, and so it is not reported as one.
        Assert.DoesNotContain(world.Diary, line => line.StartsWith("missing"));
        Assert.NotNull(world.Change("Home"));
    }
}
