namespace Tempolane.Tests;

public static class Garbage
{
    /// <summary>
    /// Fails when every one of several runs allocates. The runtime may allocate on this thread now and then, for example when it
    /// recompiles a method; garbage of our own comes in every run.
    /// </summary>
    public static void AssertNone(Action run)
    {
        var least = long.MaxValue;
        for (var round = 0; round < 8 && least > 0; round++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            run();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }

        Assert.Equal(0, least);
    }
}
