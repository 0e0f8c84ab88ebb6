namespace Gpf.FileAccess;

/// <summary>Lets the work on one path run one after the other, on worker threads, in the order in which it was asked for.</summary>
internal static class FileTurns
{
    private static readonly Dictionary<string, Task> Last = [];

    public static Task<T> Take<T>(string path, Func<Task<T>> work)
    {
        lock (Last)
        {
            var before = Last.GetValueOrDefault(path, Task.CompletedTask);
            var turn = Task.Run(async () =>
            {
                await before.ContinueWith(static _ => { }, TaskScheduler.Default);
                return await work();
            });
            Last[path] = turn;
            turn.ContinueWith(_ => Forget(path, turn), TaskScheduler.Default);
            return turn;
        }
    }

    private static void Forget(string path, Task turn)
    {
        lock (Last)
        {
            if (Last.GetValueOrDefault(path) == turn)
            {
                Last.Remove(path);
            }
        }
    }
}
