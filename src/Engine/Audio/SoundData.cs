using System.Runtime.InteropServices;

namespace Tempolane.Engine;

/// <summary>
/// The decoded samples of one sound file, 16 bits, interleaved. They lie outside the managed heap, because the mixer reads
/// them from its own thread. Samples can be played as soon as they are decoded, while the rest is still to come.
/// </summary>
internal sealed unsafe class SoundData
{
    private const double ReadySeconds = 2;
    private short* _samples;
    private long _decoded;
    private int _owners = 1;
    private volatile bool _complete;

    /// <summary>The empty data that replaces the sounds of an unloaded bank.</summary>
    public static SoundData Nothing()
    {
        var nothing = new SoundData();
        nothing.Complete(failed: true);
        return nothing;
    }

    public int Channels { get; private set; }
    public int SampleRate { get; private set; }
    public long Frames { get; private set; }
    public bool Failed { get; private set; }

    public long Decoded => Volatile.Read(ref _decoded);
    public int BytesPerFrame => Channels * sizeof(short);
    public double Length => SampleRate == 0 ? 0 : (double)Frames / SampleRate;

    public void Allocate(long frames, int channels, int sampleRate)
    {
        Channels = channels;
        SampleRate = sampleRate;
        Frames = frames;
        _samples = (short*)NativeMemory.Alloc((nuint)Math.Max(1, frames * channels), sizeof(short));
    }

    public nint Address(long frame) => (nint)(_samples + (frame * Channels));

    public ReadOnlySpan<short> Read(long frame, int count) => new(_samples + (frame * Channels), count * Channels);

    public void Append(ReadOnlySpan<float> samples)
    {
        var at = _decoded * Channels;
        var room = (int)Math.Min(samples.Length, (Frames * Channels) - at);
        for (var i = 0; i < room; i++)
        {
            _samples[at + i] = (short)MathF.Round(Math.Clamp(samples[i], -1f, 1f) * short.MaxValue);
        }
        Volatile.Write(ref _decoded, _decoded + (room / Channels));
    }

    /// <summary>Ends the decoding; a file that was cut short is as long as what came out of it.</summary>
    public void Complete(bool failed)
    {
        Frames = _decoded;
        Failed = failed || _decoded == 0;
        _complete = true;
    }

    /// <summary>Enough is decoded to start at this frame without running dry.</summary>
    public bool IsReady(long from) => _complete || (Decoded > 0 && Decoded >= from + (ReadySeconds * SampleRate));

    /// <summary>Somebody besides the first owner holds the samples.</summary>
    public bool IsShared => Volatile.Read(ref _owners) > 1;

    public SoundData Own()
    {
        Interlocked.Increment(ref _owners);
        return this;
    }

    public void Release()
    {
        if (Interlocked.Decrement(ref _owners) == 0)
        {
            NativeMemory.Free(_samples);
            _samples = null;
        }
    }
}
