using System.Xml.Linq;

namespace Tempolane.Engine;

public enum BankStatus
{
    Loading,
    Loaded,
    Failed,
}

/// <summary>
/// A set of cues that is loaded together. The sounds of a plain bank are decoded before it counts as loaded; those of a
/// streamed one when they are first played, and only the latest few stay in memory.
/// </summary>
public sealed class SoundBank
{
    public const string FileEnding = ".bank.xml";
    private const int StreamedSoundsKept = 4;

    /// <summary>Shorter sounds that were prefetched, such as a hero's calls, are small and stay until the bank goes.</summary>
    private const double ShortSeconds = 4;

    private readonly Dictionary<string, SoundCue> _byName = [];
    private readonly List<SoundCue> _cues = [];
    private readonly List<SoundSource> _sources = [];
    private readonly List<SoundSource> _latest = new(2 * StreamedSoundsKept);
    private readonly Task _loading;
    private volatile bool _disposed;

    internal SoundBank(string name, SoundFiles files, bool streamed)
    {
        Name = name;
        IsStreamed = streamed;
        _loading = Task.Run(() => Load(files));
    }

    public string Name { get; }
    public bool IsStreamed { get; private set; }
    public BankStatus Status { get; private set; }

    /// <summary>In the order of the file; empty until the bank is loaded.</summary>
    public IReadOnlyList<SoundCue> Cues => Status == BankStatus.Loaded ? _cues : [];

    public SoundCue? Find(string cue) => Status == BankStatus.Loaded ? _byName.GetValueOrDefault(cue) : null;

    /// <summary>Starts to decode a streamed cue that will be needed at a busy moment.</summary>
    public void Prefetch(SoundCue cue)
    {
        if (!_disposed)
        {
            KeepAmongLatest(cue.Source);
            cue.Source.Prefetch();
        }
    }

    /// <summary>Hands over what was loaded in the background.</summary>
    internal void Update()
    {
        if (Status != BankStatus.Loading || !_loading.IsCompleted)
        {
            return;
        }
        if (_loading.Exception is { } e)
        {
            Status = BankStatus.Failed;
            Log.Once(LogLevel.Warning, $"The sound bank {Name} cannot be loaded: {e.InnerException!.Message}");
        }
        else
        {
            Status = BankStatus.Loaded;
        }
    }

    internal SoundData Open(SoundCue cue)
    {
        if (_disposed)
        {
            return SoundData.Nothing();
        }
        KeepAmongLatest(cue.Source);
        return cue.Source.Open();
    }

    private void KeepAmongLatest(SoundSource source)
    {
        if (IsStreamed)
        {
            _latest.Remove(source);
            _latest.Add(source);
            CloseStreams(StreamedSoundsKept, static source => !source.IsPlaying && !(source.IsPrefetched && source.Length < ShortSeconds));
        }
    }

    /// <summary>Frees the samples of the streamed sounds that are neither playing nor prefetched.</summary>
    internal void CloseIdleStreams() => CloseStreams(kept: 0, static source => !source.IsPlaying && !source.IsPrefetched);

    private void CloseStreams(int kept, Predicate<SoundSource> isSpare)
    {
        for (var i = _latest.Count - kept - 1; i >= 0; i--)
        {
            if (isSpare(_latest[i]))
            {
                _latest[i].Close();
                _latest.RemoveAt(i);
            }
        }
    }

    internal void Unload()
    {
        if (_disposed)
        {
            return;
        }
        _disposed = true;
        Status = BankStatus.Failed;
        _loading.ContinueWith(_ => _sources.ForEach(source => source.Close()), TaskScheduler.Default);
    }

    private void Load(SoundFiles files)
    {
        using var file = files.Find(Name + FileEnding)?.Invoke() ?? throw new FileNotFoundException("there is no such bank");
        var root = XElement.Load(file);
        IsStreamed |= (bool?)root.Attribute("stream") ?? false;
        var sources = new Dictionary<string, SoundSource>();
        var room = WebLimits.LargestBank;
        foreach (var element in root.Elements("Cue"))
        {
            if (_disposed)
            {
                return;
            }
            if (Source((string?)element.Attribute("file") ?? "") is not { } source)
            {
                continue;
            }
            var cue = new SoundCue(this, element, source);
            if (_byName.TryAdd(cue.Name, cue))
            {
                _cues.Add(cue);
                _byName.TryAdd(cue.Id, cue);
            }
        }

        SoundSource? Source(string name)
        {
            if (sources.TryGetValue(name, out var source))
            {
                return source;
            }
            if (files.Find(name) is not { } open)
            {
                Log.Once(LogLevel.Warning, $"The sound bank {Name} names a missing file: {name}");
                return null;
            }
            source = new SoundSource(name, open);
            _sources.Add(source);
            try
            {
                if (IsStreamed)
                {
                    source.ReadLength();
                }
                else if (!source.DecodeNow(ref room))
                {
                    return null;
                }
            }
            catch (Exception e) when (e is IOException or InvalidDataException or ArgumentException)
            {
                Log.Once(LogLevel.Warning, $"The sound {name} of the bank {Name} cannot be read: {e.Message}");
                return null;
            }
            sources.Add(name, source);
            return source;
        }
    }
}
