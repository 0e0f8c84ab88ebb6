namespace Tempolane.Engine;

/// <summary>
/// Downloads that write files. One transfer at a time owns a place on the disk: whoever asks for the same from the same source
/// joins it, everybody else comes after it. It is given up only when the last one who waits for it has left.
/// </summary>
public static class FileTransfers
{
    private const string PartEnding = ".part";

    private static readonly Dictionary<string, FileTransfer> Latest = [];

    /// <summary>Fills a file, which appears under its name only when it is whole.</summary>
    /// <param name="source">The address, and whatever else tells one version of the file from another.</param>
    /// <param name="fill">Writes to the path that it is given. An exception refuses the file.</param>
    public static Task Fetch(string path, string source, bool replaces, Func<string, Action<float>, CancellationToken, Task> fill, Action<float> progress, CancellationToken token) =>
        Run(path, source, replaces, async (report, end) =>
        {
            var beside = path + PartEnding;
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            try
            {
                await fill(beside, report, end);
                DataFolder.PutInPlace(beside, path);
            }
            finally
            {
                File.Delete(beside);
            }
        }, progress, token);

    /// <summary>Runs a transfer on a background thread, or joins the one that runs.</summary>
    /// <param name="place">The file or folder that the transfer writes, with whatever it keeps beside it.</param>
    /// <param name="replaces">Whether to transfer again what is there already. That is seen when the turn has come: another transfer may end just now.</param>
    /// <param name="progress">Hears on any thread which share has come, from 0 to 1.</param>
    public static Task Run(string place, string source, bool replaces, Func<Action<float>, CancellationToken, Task> transfer, Action<float> progress, CancellationToken token)
    {
        lock (Latest)
        {
            var running = Latest.GetValueOrDefault(place);
            if (running?.CanBeJoined(source) != true)
            {
                var own = Latest[place] = new FileTransfer(
                    source, (report, end) => replaces || !Path.Exists(place) ? transfer(report, end) : Task.CompletedTask, after: running?.Work ?? Task.CompletedTask);
                own.Work.ContinueWith(_ => Forget(place, own), TaskScheduler.Default);
                running = own;
            }

            return running.Join(progress, token);
        }
    }

    private static void Forget(string place, FileTransfer transfer)
    {
        // Those who waited have heard of a failure; one that was given up interests nobody.
        _ = transfer.Work.Exception;
        lock (Latest)
        {
            if (Latest.GetValueOrDefault(place) == transfer)
            {
                Latest.Remove(place);
            }
        }
    }

    private sealed class FileTransfer
    {
        private readonly string _source;
        private readonly Action _giveUp;
        private Action<float>? _listeners;
        private float _share;
        private int _waiting;

        public FileTransfer(string source, Func<Action<float>, CancellationToken, Task> transfer, Task after)
        {
            var end = new CancellationTokenSource();
            (_source, _giveUp) = (source, end.Cancel);
            Work = Transfers.Run(async token =>
            {
                await after.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
                token.ThrowIfCancellationRequested();
                await transfer(Report, token);
            }, end.Token);
        }

        /// <summary>Ends when nothing is written any more, also after it was given up.</summary>
        public Task Work { get; }

        public bool CanBeJoined(string source) => _waiting > 0 && !Work.IsCompleted && source == _source;

        public async Task Join(Action<float> progress, CancellationToken token)
        {
            _waiting++;
            _listeners += progress;
            progress(Volatile.Read(ref _share));
            try
            {
                await Work.WaitAsync(token).ConfigureAwait(false);
            }
            finally
            {
                if (Leave(progress))
                {
                    _giveUp();
                }
            }
        }

        private bool Leave(Action<float> progress)
        {
            lock (Latest)
            {
                _listeners -= progress;
                return --_waiting == 0;
            }
        }

        private void Report(float share)
        {
            Volatile.Write(ref _share, share);
            _listeners?.Invoke(share);
        }
    }
}
