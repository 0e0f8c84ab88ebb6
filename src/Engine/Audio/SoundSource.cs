using System.Diagnostics.CodeAnalysis;
using NVorbis;

namespace Tempolane.Engine;

/// <summary>One sound file of a bank. Its length is known once the bank is loaded, its samples are decoded when they are needed.</summary>
[SuppressMessage("Design", "CA1001", Justification = "The token source has no timer and is only cancelled.")]
internal sealed class SoundSource(string name, Func<Stream> open)
{
    private SoundData? _data;
    private CancellationTokenSource? _decoding;

    public long Frames { get; private set; }
    public int SampleRate { get; private set; }
    public double Length => SampleRate == 0 ? 0 : (double)Frames / SampleRate;
    public bool IsPrefetched { get; set; }
    public bool IsPlaying => _data is { IsShared: true };

    public void ReadLength()
    {
        using var file = open();
        using var reader = new VorbisReader(file, closeOnDispose: false);
        Frames = reader.TotalSamples;
        SampleRate = reader.SampleRate;
    }

    /// <summary>Reads the whole file on the calling thread; false when nothing comes out of it.</summary>
    public bool DecodeNow()
    {
        _data = new SoundData();
        Decode(_data, CancellationToken.None);
        Frames = _data.Frames;
        SampleRate = _data.SampleRate;
        return !_data.Failed;
    }

    /// <summary>The samples, which the caller releases. They start to be decoded when that has not happened yet.</summary>
    public SoundData Open() => (_data ?? BeginToDecode()).Own();

    public void Close()
    {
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
            Decode(data, cancelled);
            data.Release();
        });
        return data;
    }

    private void Decode(SoundData data, CancellationToken cancelled)
    {
        var failed = false;
        try
        {
            using var file = open();
            SoundDecoder.Decode(file, data, cancelled);
        }
        catch (Exception e)
        {
            failed = true;
            Log.Once(LogLevel.Warning, $"The sound {name} cannot be decoded: {e.Message}");
        }
        data.Complete(failed);
    }
}
