/*
 * Checks StoryEffects, which prepares particle effects under a number and then plays, pauses and
 * stops them on a flat canvas or a solid stage. The constructor starts a fresh game and makes two
 * bare roots, so the children of each root show what was created there. Prepare runs frames until
 * loading has ended, and it has to come before an effect is played. Playing collects the running
 * systems directly below the roots.
 */
using System.Numerics;
using Tempolane.Engine;
using Vay;
using Xunit;

namespace Tempolane.Tests.Screens;

public sealed class StoryEffectsTests
{
    private readonly Transform _canvas;
    private readonly Transform _stage;
    private readonly StoryEffects _effects;

    public StoryEffectsTests()
    {
        FreshGame.Start();
        GameFiles.Add();
        (_canvas, _stage) = (new SceneObject("Canvas").Transform, new SceneObject("Stage").Transform);
        // The stage is moved off the origin so that world and local positions differ: the solid
        // effect is checked by its world position, the flat one by its local position.
        _stage.LocalPosition = new Vector3(0, 10, 0);
        _effects = new StoryEffects(_canvas, _stage);
    }

    [Fact]
    public void An_effect_plays_where_it_is_wanted_until_it_is_stopped()
    {
        Prepare(_effects.Prepare2DAsync(0, "StoryGlimmer", 2), _effects.Prepare3DAsync(0, "StorySparkle", 1));
        // The last argument of the preparation is the number of copies, which exist before
        // anything plays: two on the canvas, one on the stage, none running.
        Assert.Equal((2, 1, 0), (_canvas.ChildCount, _stage.ChildCount, Playing(_canvas, _stage).Count));
        _effects.Play2D(0, 7, new Vector2(30, -40), 2);
        _effects.Play3D(0, 7, new Vector3(1, 2, 3), 0.5f);
        var (flat, solid) = (Assert.Single(Playing(_canvas)).Transform, Assert.Single(Playing(_stage)).Transform);
        Assert.Equal((new Vector3(30, -40, 0), new Vector3(2)), (flat.LocalPosition, flat.LocalScale));
        Assert.Equal((new Vector3(1, 2, 3), new Vector3(0.5f)), (solid.Position, solid.LocalScale));

        _effects.Stop2D(0, 7);
        // A stop shows only after the next frame. Stopping the flat effect must leave the solid
        // one with the same numbers running.
        Loop.Current.RunFrame();
        Assert.Equal((0, 1), (Playing(_canvas).Count, Playing(_stage).Count));
        _effects.Stop3D(0, 7);
        Loop.Current.RunFrame();
        Assert.Empty(Playing(_stage));
    }

    [Fact]
    public void Only_the_newest_effect_of_the_canvas_pauses()
    {
        Prepare(_effects.Prepare2DAsync(0, "StoryGlimmer", 2), _effects.Prepare3DAsync(0, "StorySparkle", 1));
        _effects.Play2D(0, 1, default, 1);
        // The scale of 2 serves as a mark: the check below recognises the newer canvas effect by
        // it, and the list with that one entry shows that neither the older one nor the stage's is
        // paused.
        _effects.Play2D(0, 2, default, 2);
        _effects.Play3D(0, 1, default, 1);
        _effects.SetPaused(true);
        Assert.Equal([2f], Playing(_canvas, _stage).Where(static effect => effect.IsPaused).Select(static effect => effect.Transform.LocalScale.X));
        _effects.SetPaused(false);
        Assert.DoesNotContain(Playing(_canvas, _stage), static effect => effect.IsPaused);
    }

    [Fact]
    public void A_number_may_stand_for_no_effect_but_has_to_be_known()
    {
        // A null name makes number 3 known without an effect, so playing and stopping it do
        // nothing. The stage keeps its own numbers, so 3 is still unknown there.
        Prepare(_effects.Prepare2DAsync(3, null, 1));
        _effects.Play2D(3, 1, default, 1);
        _effects.Stop2D(3, 1);
        Assert.Equal("the effect 3 was not prepared", Assert.Throws<KeyNotFoundException>(() => _effects.Play3D(3, 1, default, 1)).Message);
        // Preparing the same number a second time faults the task.
        Assert.True(_effects.Prepare2DAsync(3, null, 1).IsFaulted);
    }

    [Fact]
    public void A_release_ends_all_effects()
    {
        Prepare(_effects.Prepare2DAsync(0, "StoryEmbers", 2));
        _effects.Play2D(0, 1, default, 1);
        _effects.Release();
        Loop.Current.RunFrame();
        Assert.Equal(0, _canvas.ChildCount);
        // The release forgets the numbers too, not only the objects.
        Assert.Throws<KeyNotFoundException>(() => _effects.Stop2D(0, 1));
    }

    private static void Prepare(params Task[] tasks) => RunFrames.UntilEnded(Task.WhenAll(tasks));

    /// <summary>Without the systems that are parts of others.</summary>
    private static List<ParticleSystem> Playing(params Transform[] roots) =>
        [.. roots.SelectMany(static root => root.Object.GetAllInChildren<ParticleSystem>()).Where(effect => roots.Contains(effect.Transform.Parent))];
}
