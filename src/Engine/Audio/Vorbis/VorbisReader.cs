namespace Tempolane.Engine;

/// <summary>
/// Decodes an Ogg Vorbis file from any place on. Once it is open it allocates nothing, so a song can be decoded while it plays
/// without waking the garbage collector.
/// </summary>
internal sealed class VorbisReader
{
    private readonly OggPackets _packets;
    private readonly VorbisSetup _setup;
    private readonly long _firstPage;
    private readonly BlockTransform _short;
    private readonly BlockTransform _long;
    private readonly float[][] _spectra;
    private readonly float[][] _samples;

    /// <summary>The end of the last block, over which the next one fades in.</summary>
    private readonly float[][] _tails;
    private int _tail;

    /// <summary>The part of the block that can be read.</summary>
    private int _at;
    private int _end;
    private long _position;

    /// <summary>How many frames after its middle the block can be read. The file counts to the middle.</summary>
    private int _beyond;

    public VorbisReader(Stream file)
    {
        _packets = new OggPackets(file);
        _setup = new VorbisSetup(_packets);
        _firstPage = _packets.NextPage;
        Frames = _packets.CountFrames();
        (_short, _long) = (new BlockTransform(_setup.ShortBlock), new BlockTransform(_setup.LongBlock));
        _spectra = Buffers(_setup.LongBlock / 2);
        _samples = Buffers(_setup.LongBlock);
        _tails = Buffers(_setup.LongBlock / 2);
    }

    /// <summary>Reads only what the length needs.</summary>
    public static (long Frames, int SampleRate) Measure(Stream file)
    {
        var packets = new OggPackets(file);
        var rate = VorbisSetup.ReadSampleRate(packets);
        return (packets.CountFrames(), rate);
    }

    public int Channels => _setup.Channels;

    public int SampleRate => _setup.SampleRate;

    public long Frames { get; }

    /// <summary>Fills the buffer with the next frames, channel by channel. Returns their number, 0 at the end.</summary>
    public int Read(Span<float> interleaved)
    {
        while (_at == _end)
        {
            if (_position >= Frames || !DecodePacket())
            {
                return ReadRest(interleaved);
            }
        }

        var count = (int)Math.Min(Math.Min(interleaved.Length / Channels, _end - _at), Frames - _position);
        for (var channel = 0; channel < Channels; channel++)
        {
            var samples = _samples[channel].AsSpan(_at, count);
            for (var i = 0; i < count; i++)
            {
                interleaved[(i * Channels) + channel] = samples[i];
            }
        }

        Advance(count);
        return count;
    }

    /// <summary>Goes on with this frame. The samples are the same as if all before it had been read.</summary>
    public void GoTo(long frame)
    {
        if (frame < _position || frame > _position + SampleRate)
        {
            var page = _packets.GoBefore(frame - _setup.LongBlock, _firstPage);
            (_tail, _beyond, _at, _end) = (0, 0, 0, 0);
            while (page > 0 && DecodePacket() && _packets.Granule < page)
            {
            }

            (_at, _position) = (_end, page + _beyond);
        }

        while (_position < frame && (_at < _end || DecodePacket()))
        {
            Advance((int)Math.Min(frame - _position, _end - _at));
        }
    }

    /// <summary>Some files claim a few frames more than their last block has: silence.</summary>
    private int ReadRest(Span<float> interleaved)
    {
        var rest = Frames - _position;
        var count = rest > _setup.LongBlock ? 0 : (int)Math.Min(interleaved.Length / Channels, rest);
        interleaved[..(count * Channels)].Clear();
        _position += count;
        return count;
    }

    private void Advance(int frames)
    {
        _at += frames;
        _position += frames;
    }

    /// <summary>False at the end of the file. The first packet only prepares the second.</summary>
    private bool DecodePacket()
    {
        if (!_packets.Next())
        {
            return false;
        }

        (_at, _end) = (0, 0);
        var bits = new BitReader(_packets.Packet, _packets.Length);
        var mode = bits.ReadFlag() ? _setup.Modes.Length : (int)bits.Read(Codebook.BitsOf(_setup.Modes.Length - 1));
        if (mode >= _setup.Modes.Length || _packets.Length == 0)
        {
            return true;
        }

        var (isLong, mapping) = _setup.Modes[mode];
        var (followsLong, precedesLong) = isLong ? (bits.ReadFlag(), bits.ReadFlag()) : (false, false);
        var size = isLong ? _setup.LongBlock : _setup.ShortBlock;
        mapping.Decode(ref bits, _spectra, size / 2);
        var (start, fade) = (Start(isLong && !followsLong, size / 4), followsLong ? _long : _short);
        var end = isLong && !precedesLong ? (size / 2) + Start(true, size / 4) : size / 2;
        var tail = (precedesLong ? _setup.LongBlock : _setup.ShortBlock) / 2;
        for (var channel = 0; channel < Channels; channel++)
        {
            var samples = _samples[channel];
            (isLong ? _long : _short).Run(_spectra[channel], samples);
            for (var i = 0; _tail == fade.Slope.Length && i < _tail; i++)
            {
                samples[start + i] = (samples[start + i] * fade.Slope[i]) + (_tails[channel][i] * fade.Slope[_tail - 1 - i]);
            }

            samples.AsSpan(end, tail).CopyTo(_tails[channel]);
        }

        (_at, _end) = _tail > 0 ? (start, end) : (0, 0);
        (_tail, _beyond) = (tail, end - (size / 2));
        return true;
    }

    /// <summary>Where a block begins to be heard: one between short blocks begins later.</summary>
    private int Start(bool isNarrow, int quarter) => isNarrow ? quarter - (_setup.ShortBlock / 4) : 0;

    private float[][] Buffers(int size) => [.. Enumerable.Range(0, _setup.Channels).Select(_ => new float[size])];
}
