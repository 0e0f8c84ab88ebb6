/*
 * Checks Follow and When, which watch a value from frame to frame, and Lifespan, whose token ends
 * what belongs to it. The callbacks write to _shown, and Frame empties that list, runs one frame
 * and returns what was added, so an empty string means that nothing was called. xUnit makes a new
 * instance for each test, so _coins starts at 5, and the constructor resets the shared loop.
 */
using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Engine;

public class FollowTests
{
    private readonly List<string> _shown = [];
    private readonly SceneObject _screen;
    private int _coins = 5;

    public FollowTests()
    {
        Loop.Reset();
        _screen = new SceneObject("Screen");
    }

    private string Frame()
    {
        _shown.Clear();
        Loop.Current.RunFrame(1.0 / 60);
        return string.Join(' ', _shown);
    }

    [Fact]
    public void A_followed_value_is_shown_at_once_and_at_each_change_while_its_component_is_on()
    {
        _screen.Transform.Follow(() => _coins, coins => _shown.Add($"{coins}"));
        var other = _screen.Transform.Follow(() => _coins > 5, isRich => _shown.Add($"{isRich}"));
        Assert.Equal(["5", "False"], _shown);
        Assert.Equal("", Frame());
        _coins = 6;
        Assert.Equal("6 True", Frame());
        Assert.Equal("", Frame());

        other.Dispose();
        _screen.SetActive(false);
        // The change happens while the object is off and is shown once it is on again. The
        // disposed follower stays silent.
        _coins = 3;
        Assert.Equal("", Frame());
        _screen.SetActive(true);
        Assert.Equal("3", Frame());

        _screen.Destroy();
        Frame();
        _coins = 4;
        Assert.Equal("", Frame());
    }

    [Fact]
    public void An_action_is_run_each_time_its_condition_has_become_true()
    {
        _screen.Transform.When(() => _coins > 3, () => _shown.Add($"rich with {_coins}"));
        Assert.Equal(["rich with 5"], _shown);
        // From 5 to 6 the condition stays true, so nothing runs; it has to be false for a frame,
        // as at 3, before 4 sets it off again.
        _coins = 6;
        Assert.Equal("", Frame());
        _coins = 3;
        Assert.Equal("", Frame());
        _coins = 4;
        Assert.Equal("rich with 4", Frame());
    }

    [Fact]
    public void What_belongs_to_a_lifespan_ends_with_it_and_not_with_the_next()
    {
        var stay = new Lifespan(_screen.Transform);
        Assert.True(stay.Token.IsCancellationRequested);
        stay.Begin();
        var first = stay.Token;
        first.Register(() => _shown.Add($"over, next running: {stay.IsRunning}"));
        // Begin ends the running span first: the callback sees IsRunning as false, before the new
        // token is in use.
        stay.Begin();
        Assert.True(first.IsCancellationRequested);
        Assert.False(stay.Token.IsCancellationRequested);
        stay.End();
        stay.End();
        Assert.Equal(["over, next running: False"], _shown);
        Assert.True(stay.Token.IsCancellationRequested);
    }

    [Fact]
    public void A_lifespan_owns_its_subscriptions_and_ends_with_its_component()
    {
        var stay = new Lifespan(_screen.Transform);
        // Before Begin the token is already cancelled, so what is added to it is disposed at once.
        Own("none");
        Assert.Equal(["none"], _shown);

        stay.Begin();
        Own("first");
        stay.Begin();
        Own("second");
        Assert.Equal(["none", "first"], _shown);

        _screen.DestroyNow();
        // After its component is destroyed a lifespan cannot begin again, so "too late" is
        // disposed at once as well.
        stay.Begin();
        Own("too late");
        Assert.Equal(["none", "first", "second", "too late"], _shown);
        Assert.False(stay.IsRunning);

        void Own(string name) => R3.Disposable.Create(() => _shown.Add(name)).AddTo(stay.Token);
    }
}
