/*
 * Drives scenes, objects and components through waking, enabling, frames and destruction, and
 * checks the exact order in which their hooks run. Probe components write words such as "A.wake"
 * into the static list Heard; a test acts, then compares the text from Take, which also empties
 * the list for the next check. The constructor runs before each test and resets the loop before it
 * clears the list, because that reset ends leftover objects whose hooks still write there.
 */
using System.Runtime.CompilerServices;
using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Engine;

/// <summary>One scripted scene writes down every hook: the order is a contract that hundreds of screens lean on.</summary>
public class LifeCycleTests
{
    /// <summary>
    /// Static, so that the nested probes reach it without a reference to the test. Tests of one
    /// class run one after another, so their words do not mix.
    /// </summary>
    private static readonly List<string> Heard = [];

    public LifeCycleTests()
    {
        Loop.Reset();
        Heard.Clear();
    }

    private static string Take()
    {
        var text = string.Join(" ", Heard);
        Heard.Clear();
        return text;
    }

    [Fact]
    public void Kept_objects_outlive_scenes_and_end_with_the_program()
    {
        var scene = new Scene("Test");
        var kept = SceneObject.Create("K", rect: false);
        kept.Add<Probe>();
        scene.Add(kept);
        scene.Start();
        // Keep comes after the start, so the unload that follows leaves K alone: the first check
        // hears no disable or destroy, and only the loop's reset ends it.
        kept.Keep();
        scene.Unload();
        Assert.Equal("K.wake K.enable", Take());
        Loop.Reset();
        Assert.Equal("K.disable K.token K.destroy", Take());
    }

    [Fact]
    public void What_no_scene_owns_ends_with_the_program_too()
    {
        new SceneObject("L").Add<Probe>();
        // P carries no probe, so only its child C is heard when the two end.
        new SceneObject("C", new SceneObject("P").Transform).Add<Probe>();
        var moved = new SceneObject("M");
        moved.Add<Probe>();
        moved.Transform.SetParent(new SceneObject("Q").Transform);
        // Back without a parent, M must still be found by the reset and end just once.
        moved.Transform.SetParent(null);
        // Drops the words of waking and enabling, so that the comparison below holds the ending
        // alone.
        Take();
        Loop.Reset();
        Assert.Equal("L.disable L.token L.destroy C.disable C.token C.destroy M.disable M.token M.destroy", Take());
    }

    [Fact]
    public void Nothing_holds_a_destroyed_object_in_memory()
    {
        // Inlined into the test, the local reference could still count as live during the
        // collection, and the check would fail though nothing else holds the object.
        [MethodImpl(MethodImplOptions.NoInlining)]
        static WeakReference Live()
        {
            var gone = new SceneObject("Gone");
            gone.Add<HearsTheWindow>();
            Loop.Current.RunFrame();
            gone.Destroy();
            // Destroying is finished by a frame, so the loop gets frames in which to end the
            // object and let go of it.
            Loop.Current.RunFrame();
            Loop.Current.RunFrame();
            return new WeakReference(gone);
        }

        var gone = Live();
        GC.Collect();
        Assert.False(gone.IsAlive);
    }

    private sealed class HearsTheWindow : Component
    {
        protected internal override void OnPause(bool paused) { }

        protected internal override void OnUpdate() { }
    }

    [Fact]
    public void Hooks_come_in_the_order_of_the_contract()
    {
        var scene = new Scene("Test");
        var a = SceneObject.Create("A", rect: false);
        var b = SceneObject.Create("B", rect: false);
        var hidden = SceneObject.Create("H", rect: false, activeSelf: false);
        a.Add<Probe>();
        b.Add<Probe>();
        hidden.Add<Probe>();
        b.Transform.SetParent(a.Transform);
        hidden.Transform.SetParent(a.Transform);
        // The children were attached before, so adding A brings B and H along. Nothing wakes until
        // the scene starts.
        scene.Add(a);
        Assert.Equal("", Take());

        scene.Start();
        // The whole tree wakes before any of it is enabled, so an OnEnable may count on its
        // neighbours having woken. H is inactive and does neither.
        Assert.Equal("A.wake B.wake A.enable B.enable", Take());
        Loop.Current.RunFrame();
        Assert.Equal("A.first B.first A.update B.update A.late B.late", Take());

        hidden.SetActive(true);
        // An object that was inactive from the beginning wakes at its first activation, within the
        // call and not in the next frame.
        Assert.Equal("H.wake H.enable", Take());
        a.SetActive(false);
        Assert.Equal("A.disable B.disable H.disable", Take());
        Loop.Current.RunFrame();
        Assert.Equal("", Take());
        a.SetActive(true);
        Assert.Equal("A.enable B.enable H.enable", Take());
        Loop.Current.RunFrame();
        // A and B had their first frame before they were switched off and do not get another. H
        // was switched off again before any frame ran, so its first one comes now.
        Assert.Equal("H.first A.update B.update H.update A.late B.late H.late", Take());

        b.Destroy();
        // B counts as dead at once but stays a child of A until the end of the next frame. In that
        // frame it gets no update, only disable, token and destroy after the others' late updates.
        Assert.False(b.IsAlive());
        Assert.Equal(2, a.Transform.ChildCount);
        Assert.Equal("", Take());
        Loop.Current.RunFrame();
        Assert.Equal("A.update H.update A.late H.late B.disable B.token B.destroy", Take());
        Assert.Equal(1, a.Transform.ChildCount);

        scene.Unload();
        // The second unload must add nothing. Disabling goes from parent to child, destroying from
        // child to parent: H is gone before A.
        scene.Unload();
        Assert.Equal("A.disable H.disable H.token H.destroy A.token A.destroy", Take());
    }

    [Fact]
    public void What_is_switched_on_during_a_frame_has_its_first_frame_before_it_is_drawn()
    {
        var root = new SceneObject("Root");
        var late = new SceneObject("L", root.Transform);
        late.SetActive(false);
        late.Add<Probe>();
        // The switch acts in the update step. L therefore still gets its first frame before the
        // drawing, but its update and late update only from the next frame on.
        root.Add<Switch>().Target = late;
        Loop.Current.On(FrameStep.Drawing, () => Heard.Add("draw"));
        Loop.Current.RunFrame();
        Assert.Equal("L.wake L.enable L.first draw", Take());
        Loop.Current.RunFrame();
        Assert.Equal("L.update L.late draw", Take());
    }

    [Fact]
    public void Work_that_comes_or_goes_during_its_step_leaves_its_neighbours_alone()
    {
        IDisposable? once = null;
        // Declared beforehand because the work disposes of its own registration while it runs.
        once = Loop.Current.On(FrameStep.Drawing, () =>
        {
            Heard.Add("once");
            once!.Dispose();
        });
        var added = false;
        Loop.Current.On(FrameStep.Drawing, () =>
        {
            Heard.Add("always");
            if (!added)
            {
                added = true;
                // Added in the middle of the step, this work waits for the next frame, where order
                // -1 puts it ahead of the rest. The flag keeps it from being added again each
                // frame.
                Loop.Current.On(FrameStep.Drawing, () => Heard.Add("early"), order: -1);
            }
        });
        Loop.Current.RunFrame();
        Assert.Equal("once always", Take());
        Loop.Current.RunFrame();
        Assert.Equal("early always", Take());
    }

    [Fact]
    public void A_component_that_is_switched_off_wakes_but_has_no_enable_first_frame_or_update()
    {
        var sleeper = SceneObject.Create("S", rect: false);
        var probe = sleeper.Add<Probe>();
        probe.Enabled = false;
        // Wakes the object without a scene. The component was switched off before that, so only
        // its wake is heard.
        sleeper.Awaken();
        Loop.Current.RunFrame();
        Assert.Equal("S.wake", Take());
        probe.Enabled = true;
        Loop.Current.RunFrame();
        Assert.Equal("S.enable S.first S.update S.late", Take());
        // Ends the component and not its object: the next frame brings disable, token and destroy
        // without another update, and the object lives on without a probe.
        probe.DestroyComponent();
        Assert.False(probe.IsAlive());
        Loop.Current.RunFrame();
        Assert.True(sleeper.IsAlive());
        Assert.Equal("S.disable S.token S.destroy", Take());
        Assert.Null(sleeper.Get<Probe>());
    }

    [Fact]
    public void An_object_that_leaves_its_parent_while_it_wakes_takes_nobody_else_along()
    {
        var parent = SceneObject.Create("P", rect: false);
        foreach (var name in (string[])["A", "K", "B"])
        {
            var child = SceneObject.Create(name, rect: false);
            if (name == "K")
            {
                // Added before the probe, so that K has already left its parent when its own wake
                // is heard. K stands between A and B because a loop upset by the missing child
                // would skip B.
                child.Add<Leaver>();
            }

            child.Add<Probe>();
            child.Transform.SetParent(parent.Transform);
        }

        parent.Awaken();
        // K no longer belongs to the tree under P, so its enable follows its wake directly. A and
        // B still wait until both have woken.
        Assert.Equal("A.wake K.wake K.enable B.wake A.enable B.enable", Take());
        Assert.Equal(2, parent.Transform.ChildCount);
        Loop.Reset();
        Assert.EndsWith("K.destroy", Take());
    }

    [Fact]
    public void A_failing_hook_is_logged_with_its_path_and_the_others_go_on()
    {
        using var log = new LogRecorder();
        var bad = new SceneObject("Bad");
        // Made before G, so that the exception comes while G still has its hooks to run.
        bad.Add<Failing>();
        var good = new SceneObject("G");
        good.Add<Probe>();
        Loop.Current.RunFrame();
        Assert.Contains(log.Lines, text => text.Contains("Bad"));
        Assert.Equal("G.wake G.enable G.first G.update G.late", Take());
    }

    private sealed class Probe : Component
    {
        protected override void OnWake()
        {
            Say("wake");
            // Registered on waking, this shows when the token is cancelled: after the disable and
            // before the destroy.
            DestroyToken.Register(() => Say("token"));
        }

        protected override void OnEnable() => Say("enable");

        protected override void OnDisable() => Say("disable");

        protected internal override void OnFirstFrame() => Say("first");

        protected internal override void OnUpdate() => Say("update");

        protected internal override void OnLateUpdate() => Say("late");

        protected override void OnDestroy() => Say("destroy");

        private void Say(string hook) => Heard.Add($"{Name}.{hook}");
    }

    private sealed class Switch : Component
    {
        public SceneObject Target = null!;

        protected internal override void OnUpdate() => Target.SetActive(true);
    }

    private sealed class Leaver : Component
    {
        /// <summary>
        /// Keeping an object takes it out of its parent, here while the parent is still waking its
        /// children.
        /// </summary>
        protected override void OnWake() => Object.Keep();
    }

    private sealed class Failing : Component
    {
        protected internal override void OnUpdate() => throw new InvalidOperationException("on purpose");
    }
}
