/*
 * Goes from the home into a song by keyboard alone, then waits until the garbage collector has
 * taken the home's controller, which the test holds just through a weak reference.
 */
using System.Runtime.CompilerServices;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Live;

public sealed class SongMemoryTests : PlayingFixture
{
    [Fact]
    public void A_song_does_not_keep_the_home_in_memory_that_the_keyboard_was_used_in()
    {
        var home = OpenHome();
        Press(Key.Left, Key.Right, Key.Return);
        WaitFor(() => CanTap("SelectButton"), "the songs");
        Press(Key.Return);
        WaitFor(() => CanTap("ToLiveOrPrimeButton"), "the preparation");
        Press(Key.Return);
        StartSong();
        WaitFor(() => IsCollected(home), "the end of the home", seconds: 20);
    }

    /// <summary>
    /// Forces a collection at each poll, as an unreachable home would otherwise count as alive
    /// until one happened to run.
    /// </summary>
    private static bool IsCollected(WeakReference one)
    {
        GC.Collect();
        return !one.IsAlive;
    }

    /// <summary>Apart, so that no variable of the test keeps the home.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private WeakReference OpenHome() => new(Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu));
}
