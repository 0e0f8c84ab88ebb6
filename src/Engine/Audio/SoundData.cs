using System.Runtime.InteropServices;

namespace Tempolane.Engine;

/// <summary>
/// The decoded samples of one sound file, 16 bits, interleaved. They lie outside the managed heap, because the mixer reads
/// them from its own thread. Samples can be played as soon as they are decoded, while the rest is still to come.
/// A short sound is one block. A <see cref="LongSound"/> has many and keeps only those around the place that is heard.
/// </summary>
internal sealed unsafe class SoundData
{
    private const double ReadySeconds = 2;
    private Block[] _blocks = [];
    private int _blockFrames = 1;
    private int _owners = 1;
    private volatile bool _complete;

    /// <summary>The empty data that replaces the sounds of an unloaded bank.</summary>
    public static SoundData Nothing()
    {
        var nothing = new SoundData();
        nothing.Complete(0);
        return nothing;
    }

    public int Channels { get; private set; }
    public int SampleRate { get; private set; }
    public long Frames { get; private set; }
    public bool Failed { get; private set; }

    /// <summary>Decodes what will be heard next; null when everything is decoded at once.</summary>
    public LongSound? Source { get; init; }

    public int BytesPerFrame => Channels * sizeof(short);
    public double Length => SampleRate == 0 ? 0 : (double)Frames / SampleRate;

    /// <summary>Somebody besides the first owner holds the samples.</summary>
    public bool IsShared => Volatile.Read(ref _owners) > 1;

    public void Allocate(long frames, int channels, int sampleRate, int blockFrames)
    {
        Channels = channels;
        SampleRate = sampleRate;
        Frames = frames;
        _blockFrames = blockFrames;
        _blocks = new Block[(frames + blockFrames - 1) / blockFrames];
    }

    /// <summary>What the samples take in memory.</summary>
    public long KeptBytes
    {
        get
        {
            var bytes = 0L;
            for (var block = 0; block < _blocks.Length; block++)
            {
                bytes += IsOpen(block) ? (long)_blockFrames * BytesPerFrame : 0;
            }

            return bytes;
        }
    }

    /// <summary>How many frames can be read from this one on, up to the end of its block.</summary>
    public int DecodedFrom(long frame)
    {
        var block = frame / _blockFrames;
        return block < _blocks.Length ? (int)Math.Max(0, Volatile.Read(ref _blocks[block].Decoded) - (frame % _blockFrames)) : 0;
    }

    public nint Address(long frame) => (nint)(_blocks[frame / _blockFrames].Samples + (frame % _blockFrames * Channels));

    /// <summary>The samples of one frame; none where nothing is decoded.</summary>
    public ReadOnlySpan<short> Read(long frame)
    {
        var (block, offset) = Math.DivRem(frame, _blockFrames);
        if (block >= _blocks.Length)
        {
            return [];
        }

        // Taken first, as another block may get the room meanwhile.
        var samples = _blocks[block].Samples;
        return samples != null && offset < Volatile.Read(ref _blocks[block].Decoded) ? new(samples + (offset * Channels), Channels) : [];
    }

    /// <summary>Gives a block room for its samples: that of another block which is no longer needed, when there is one.</summary>
    public void Open(int block, int spare)
    {
        var samples = spare < 0 ? null : _blocks[spare].Samples;
        if (samples != null)
        {
            Volatile.Write(ref _blocks[spare].Decoded, 0);
            _blocks[spare].Samples = null;
        }

        _blocks[block].Samples = samples != null ? samples : (short*)NativeMemory.Alloc((nuint)_blockFrames * (nuint)Channels, sizeof(short));
    }

    public bool IsOpen(int block) => _blocks[block].Samples != null;

    public void Append(int block, ReadOnlySpan<float> samples)
    {
        ref var filled = ref _blocks[block];
        var to = filled.Samples + (filled.Decoded * Channels);
        for (var i = 0; i < samples.Length; i++)
        {
            to[i] = (short)MathF.Round(Math.Clamp(samples[i], -1f, 1f) * short.MaxValue);
        }

        Volatile.Write(ref filled.Decoded, filled.Decoded + (samples.Length / Channels));
    }

    /// <summary>Ends the decoding; a file that was cut short is as long as what came out of it.</summary>
    public void Complete(long frames)
    {
        Frames = frames;
        Failed = frames == 0;
        _complete = true;
    }

    /// <summary>Enough is decoded to start at this frame without running dry.</summary>
    public bool IsReady(long from)
    {
        var wanted = Math.Min(from + (long)(ReadySeconds * SampleRate), Frames);
        var at = from;
        while (at < wanted && DecodedFrom(at) is > 0 and var count)
        {
            at += count;
        }

        return at >= wanted && (Frames > 0 || _complete);
    }

    public SoundData Own()
    {
        Interlocked.Increment(ref _owners);
        return this;
    }

    public void Release()
    {
        if (Interlocked.Decrement(ref _owners) == 0)
        {
            Source?.Close();
            foreach (ref var block in _blocks.AsSpan())
            {
                NativeMemory.Free(block.Samples);
                block = default;
            }
        }
    }

    private struct Block
    {
        public short* Samples;
        public int Decoded;
    }
}
