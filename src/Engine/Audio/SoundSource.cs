using System.Diagnostics.CodeAnalysis;

namespace Tempolane.Engine;

/// <summary>One sound file of a bank. Its length is known once the bank is loaded, its samples are decoded when they are needed.</summary>
[SuppressMessage("Design", "CA1001", Justification = "The token source has no timer and is only cancelled.")]
internal sealed class SoundSource(string name, Func<Stream> open)
{
    private SoundData? _data;
    private CancellationTokenSource? _decoding;
    private bool _isWhole;

    public long Frames { get; private set; }
    public int SampleRate { get; private set; }
    public double Length => SampleRate == 0 ? 0 : (double)Frames / SampleRate;
    public bool IsPrefetched { get; private set; }
    private bool IsLong => Length > LongSound.Seconds && !_isWhole;
    public bool IsPlaying => _data is { IsShared: true };

    public void ReadLength()
    {
        using var file = open();
        (Frames, SampleRate) = VorbisReader.Measure(file);
        if (Length > WebLimits.LongestSound)
        {
            throw new InvalidDataException($"it lasts longer than {WebLimits.LongestSound / 60} minutes");
        }
    }

    /// <summary>Reads the whole file on the calling thread; false when nothing comes out of it.</summary>
    /// <param name="room">Bytes that its samples may take. What they take is subtracted.</param>
    public bool DecodeNow(ref long room)
    {
        _isWhole = true;
        _data = new SoundData();
        Decode(_data, room, CancellationToken.None);
        room -= _data.KeptBytes;
        Frames = _data.Frames;
        SampleRate = _data.SampleRate;
        return !_data.Failed;
    }

    /// <summary>The samples, which the caller releases. They start to be decoded when that has not happened yet.</summary>
    public SoundData Open()
    {
        if (!IsLong)
        {
            return (_data ?? BeginToDecode()).Own();
        }

        // Each listener has a place of its own in a long sound. The first one takes over what was decoded ahead.
        var data = _data ?? LongSound.Open(name, open);
        _data = null;
        return data;
    }

    /// <summary>Starts to decode a sound that will be needed at a busy moment.</summary>
    public void Prefetch()
    {
        IsPrefetched = true;
        _data ??= IsLong ? LongSound.Open(name, open) : BeginToDecode();
    }

    public void Close()
    {
        IsPrefetched = false;
        _decoding?.Cancel();
        _decoding = null;
        _data?.Release();
        _data = null;
    }

    private SoundData BeginToDecode()
    {
        var data = _data = new SoundData();
        var cancelled = (_decoding = new CancellationTokenSource()).Token;
        data.Own();
        Task.Run(() =>
        {
            Decode(data, WebLimits.LargestBank, cancelled);
            data.Release();
        });
        return data;
    }

    private void Decode(SoundData data, long mostBytes, CancellationToken cancelled)
    {
        var frames = 0L;
        try
        {
            using var file = open();
            frames = SoundDecoder.Decode(file, data, mostBytes, cancelled);
        }
        catch (Exception e)
        {
            Log.Once(LogLevel.Warning, $"The sound {name} cannot be decoded: {e.Message}");
        }
        data.Complete(frames);
    }
}
