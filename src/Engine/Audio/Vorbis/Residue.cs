/*
 * Reads from the header how the spectrum is cut into partitions and which books each class uses,
 * then adds the coded values of a packet to the spectra. Read goes over the partitions in up to
 * eight passes, each refining the sums of those before. ReadClasses supplies the classes during
 * the first pass, and ReadPart adds the vectors of one partition. Since values are only added, the
 * caller must clear the spectra first. When a code cannot be read, decoding stops and what was
 * added so far stays.
 */
namespace Tempolane.Engine;

/// <summary>The fine part of a spectrum: vectors from codebooks, chosen for each partition by a class.</summary>
internal sealed class Residue
{
    private const int Passes = 8;
    private readonly int _type;
    private readonly int _begin;
    private readonly int _end;
    private readonly int _size;
    private readonly int _classCount;
    private readonly Codebook _classBook;

    /// <summary>For each class one book a pass.</summary>
    private readonly Codebook?[][] _books;
    private int[][] _classes = [];

    public Residue(ref BitReader bits, Codebook[] books)
    {
        _type = (int)bits.Read(16);
        Codebook.Check(_type <= 2);
        (_begin, _end, _size, _classCount) = ((int)bits.Read(24), (int)bits.Read(24), (int)bits.Read(24) + 1, (int)bits.Read(6) + 1);
        _classBook = books[bits.Read(8)];
        Codebook.Check(_classBook.Dimensions > 0 && _begin <= _end);
        var passes = new uint[_classCount];
        for (var i = 0; i < _classCount; i++)
        {
            passes[i] = bits.Read(3);
            // One bit a pass: low bits 5 and high bits 2 make 21, which means books for passes 0,
            // 2 and 4.
            passes[i] |= bits.ReadFlag() ? bits.Read(5) << 3 : 0;
        }

        _books = new Codebook?[_classCount][];
        for (var i = 0; i < _classCount; i++)
        {
            _books[i] = new Codebook?[Passes];
            for (var pass = 0; pass < Passes; pass++)
            {
                if ((passes[i] >> pass & 1) != 0)
                {
                    var book = _books[i][pass] = books[bits.Read(8)];
                    // Whole vectors must fill a partition exactly. A book with values has at least
                    // one dimension, so the first test also guards the division.
                    Codebook.Check(book.HasValues && _size % book.Dimensions == 0);
                }
            }
        }
    }

    /// <summary>Adds what a packet holds to some spectra.</summary>
    /// <param name="isSilent">Channels that the packet leaves out.</param>
    public void Read(ref BitReader bits, float[][] spectra, bool[] isSilent, int length)
    {
        // In the last type the channels take turns value by value, as if they were one.
        var isJoined = _type == 2;
        if (Array.TrueForAll(isSilent, static silent => silent))
        {
            return;
        }

        var channels = isJoined ? 1 : spectra.Length;
        var all = isJoined ? length * spectra.Length : length;
        // The header's limits may exceed a short block, so they are cut to its length. A remainder
        // smaller than a partition is left as it is.
        var (begin, end) = (Math.Min(_begin, all), Math.Min(_end, all));
        var parts = (end - begin) / _size;
        Prepare(channels, parts);
        for (var pass = 0; pass < Passes; pass++)
        {
            for (var part = 0; part < parts; part++)
            {
                // Class codes stand between the values of the first pass, one ahead of every group
                // of partitions that it covers. Later passes reuse the classes.
                if (pass == 0 && part % _classBook.Dimensions == 0 && !ReadClasses(ref bits, isJoined ? null : isSilent, channels, part))
                {
                    return;
                }

                for (var channel = 0; channel < channels; channel++)
                {
                    var isLeftOut = !isJoined && isSilent[channel];
                    if (!isLeftOut && _books[_classes[channel][part]][pass] is { } book
                        && !ReadPart(ref bits, book, spectra, channel, begin + (part * _size)))
                    {
                        return;
                    }
                }
            }
        }
    }

    private void Prepare(int channels, int parts)
    {
        // The last code may cover more partitions than are left. With 10 partitions and 4 to a
        // code, the one at 8 fills 8 to 11.
        var room = parts + _classBook.Dimensions;
        if (_classes.Length < channels || _classes[0].Length < room)
        {
            _classes = new int[channels][];
            for (var i = 0; i < channels; i++)
            {
                _classes[i] = new int[room];
            }
        }
    }

    /// <summary>One code holds the classes of several partitions.</summary>
    private bool ReadClasses(ref BitReader bits, bool[]? isSilent, int channels, int part)
    {
        for (var channel = 0; channel < channels; channel++)
        {
            if (isSilent != null && isSilent[channel])
            {
                continue;
            }

            var code = _classBook.Decode(ref bits);
            if (code < 0)
            {
                return false;
            }

            // The code is a number in base _classCount with the first partition as its highest
            // digit, hence the way backwards: with 10 classes, 472 gives 4, 7, 2. A remainder is
            // always a valid class.
            for (var i = _classBook.Dimensions - 1; i >= 0; i--)
            {
                (code, _classes[channel][part + i]) = Math.DivRem(code, _classCount);
            }
        }

        return true;
    }

    private bool ReadPart(ref BitReader bits, Codebook book, float[][] spectra, int channel, int at)
    {
        var step = _size / book.Dimensions;
        for (var i = 0; i < step; i++)
        {
            var entry = book.Decode(ref bits);
            if (entry < 0)
            {
                return false;
            }

            var values = book[entry];
            for (var j = 0; j < values.Length; j++)
            {
                // With size 8 and two dimensions, step is 4. In type 0 the second vector lands at
                // offsets 1 and 5, as at stays put; in type 1 it lands at 2 and 3, as at moves on
                // with each value.
                if (_type == 0)
                {
                    spectra[channel][at + i + (j * step)] += values[j];
                }
                else if (_type == 1)
                {
                    spectra[channel][at++] += values[j];
                }
                else
                {
                    // With two channels, joined place 5 is value 2 of channel 1.
                    var (place, turn) = Math.DivRem(at++, spectra.Length);
                    spectra[turn][place] += values[j];
                }
            }
        }

        return true;
    }
}
