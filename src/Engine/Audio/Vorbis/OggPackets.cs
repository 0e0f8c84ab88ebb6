using System.Buffers.Binary;

namespace Tempolane.Engine;

/// <summary>Takes the packets of the first stream out of an Ogg file. It reads into buffers that it keeps.</summary>
internal sealed class OggPackets(Stream file)
{
    private const int HeaderSize = 27;
    private const int MostSegments = 255;
    private const int GranuleOffset = 6;
    private const int SerialOffset = 14;
    private const int FullSegment = 255;

    private readonly byte[] _header = new byte[HeaderSize + MostSegments];
    private readonly byte[] _body = new byte[MostSegments * FullSegment];
    private byte[] _packet = new byte[8192];
    private uint? _serial;
    private long _nextPage;
    private int _segments;
    private int _segment;
    private int _read;

    public byte[] Packet => _packet;

    public int Length { get; private set; }

    /// <summary>How many frames are complete with the packet; negative when it is not the last one that ends on its page.</summary>
    public long Granule { get; private set; }

    private ReadOnlySpan<byte> Sizes => _header.AsSpan(HeaderSize, _segments);

    /// <summary>Reads the next packet; false at the end of the file.</summary>
    public bool Next()
    {
        Length = 0;
        while (true)
        {
            if (_segment == _segments)
            {
                var isCut = Length > 0;
                if (!ReadPage())
                {
                    _segment = _segments = 0;
                    return false;
                }

                // The rest of a packet whose beginning was not read.
                for (var continues = (_header[5] & 1) != 0; continues && !isCut && _segment < _segments;)
                {
                    continues = Sizes[_segment] == FullSegment;
                    _read += Sizes[_segment++];
                }

                continue;
            }

            var size = Sizes[_segment++];
            if (Length + size > _packet.Length)
            {
                Array.Resize(ref _packet, 2 * _packet.Length);
            }

            Array.Copy(_body, _read, _packet, Length, size);
            Length += size;
            _read += size;
            if (size < FullSegment)
            {
                Granule = Sizes[_segment..].ContainsAnyExcept((byte)FullSegment) ? -1 : PageGranule;
                return true;
            }
        }
    }

    /// <summary>Goes to a page after which the decoding can begin to reach a frame.</summary>
    /// <returns>The frame at which the page after it ends; 0 when the decoding begins with the first page of sound.</returns>
    public long GoBefore(long frame, long firstPage)
    {
        var (previous, start, found) = (firstPage, firstPage, 0L);
        GoTo(firstPage);
        for (var page = firstPage; ReadHeader() && PageGranule <= frame; page = _nextPage)
        {
            if (PageGranule > 0)
            {
                // The first packet that ends on a page may have begun on the one before.
                (start, found) = (previous, PageGranule);
            }

            previous = page;
        }

        GoTo(start);
        return found;
    }

    /// <summary>Goes on with the page that begins here.</summary>
    public void GoTo(long page)
    {
        _nextPage = page;
        _segment = _segments = 0;
    }

    /// <summary>Where the page begins that follows the present one.</summary>
    public long NextPage => _nextPage;

    /// <summary>How many frames the whole stream has: what its last page says, unless its packets cannot hold so many.</summary>
    public long CountFrames()
    {
        var (frames, packets) = (0L, 0L);
        var page = _nextPage;
        while (ReadHeader())
        {
            frames = PageGranule >= 0 ? PageGranule : frames;
            packets += _segments - Sizes.Count((byte)FullSegment);
        }

        GoTo(page);
        return Math.Min(frames, packets * VorbisSetup.LongestBlock / 2);
    }

    private long PageGranule => BinaryPrimitives.ReadInt64LittleEndian(_header.AsSpan(GranuleOffset));

    private bool ReadPage()
    {
        if (!ReadHeader())
        {
            return false;
        }

        var size = 0;
        foreach (var segment in Sizes)
        {
            size += segment;
        }

        (_segment, _read) = (0, 0);
        return file.ReadAtLeast(_body.AsSpan(0, size), size, throwOnEndOfStream: false) == size;
    }

    /// <summary>Reads the header of the next page of our stream.</summary>
    private bool ReadHeader()
    {
        while (true)
        {
            file.Position = _nextPage;
            if (file.ReadAtLeast(_header.AsSpan(0, HeaderSize), HeaderSize, throwOnEndOfStream: false) < HeaderSize)
            {
                return false;
            }

            if (!_header.AsSpan().StartsWith("OggS"u8))
            {
                // Damaged: the next page may be whole.
                _nextPage++;
                continue;
            }

            _segments = _header[HeaderSize - 1];
            if (file.ReadAtLeast(_header.AsSpan(HeaderSize, _segments), _segments, throwOnEndOfStream: false) < _segments)
            {
                return false;
            }

            _nextPage += HeaderSize + _segments;
            foreach (var size in Sizes)
            {
                _nextPage += size;
            }

            var serial = BinaryPrimitives.ReadUInt32LittleEndian(_header.AsSpan(SerialOffset));
            if ((_serial ??= serial) == serial)
            {
                return true;
            }
        }
    }
}
