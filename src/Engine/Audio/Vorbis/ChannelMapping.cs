/*
 * Reads one mapping from the header, then turns each packet into a finished spectrum for every
 * channel. Decode keeps the order of the packet: first the curves of all channels, then the
 * residues group by group. Only then are the pairs split and the curves multiplied in. The heights
 * and both flag arrays carry results between these steps and are overwritten by the next packet,
 * so one instance works on one packet at a time.
 */
namespace Tempolane.Engine;

/// <summary>Decodes the spectra of a packet: which curve and which residue belong to which channel, and which channels are stored as one.</summary>
internal sealed class ChannelMapping
{
    private readonly (int Magnitude, int Angle)[] _pairs = [];
    private readonly Group[] _groups;
    private readonly FloorCurve[] _floorOf;
    private readonly int[][] _heights;
    private readonly bool[] _isFlat;
    /// <summary>
    /// Starts equal to _isFlat, but a pair with one sounding channel clears it for both. The
    /// residues go by this array, the curves by _isFlat.
    /// </summary>
    private readonly bool[] _isSilent;

    public ChannelMapping(ref BitReader bits, int channels, FloorCurve[] floors, Residue[] residues)
    {
        Codebook.Check(bits.Read(16) == 0);
        var groups = bits.ReadFlag() ? (int)bits.Read(4) + 1 : 1;
        if (bits.ReadFlag())
        {
            _pairs = new (int, int)[bits.Read(8) + 1];
            var size = Codebook.BitsOf(channels - 1);
            for (var i = 0; i < _pairs.Length; i++)
            {
                _pairs[i] = ((int)bits.Read(size), (int)bits.Read(size));
                // With one channel the numbers take 0 bits, so both are 0 and the pair is
                // rejected.
                Codebook.Check(_pairs[i].Magnitude != _pairs[i].Angle && Math.Max(_pairs[i].Magnitude, _pairs[i].Angle) < channels);
            }
        }

        Codebook.Check(bits.Read(2) == 0);
        var groupOf = new int[channels];
        for (var i = 0; groups > 1 && i < channels; i++)
        {
            groupOf[i] = (int)bits.Read(4);
            Codebook.Check(groupOf[i] < groups);
        }

        _floorOf = new FloorCurve[channels];
        _groups = new Group[groups];
        for (var i = 0; i < groups; i++)
        {
            // Nothing uses these eight bits, but they must be read for the next ones to be the
            // number of the curve.
            bits.Read(8);
            var floor = floors[bits.Read(8)];
            var members = Enumerable.Range(0, channels).Where(channel => groupOf[channel] == i).ToArray();
            _groups[i] = new Group(members, residues[bits.Read(8)]);
            Array.ForEach(members, channel => _floorOf[channel] = floor);
        }

        _heights = [.. Enumerable.Range(0, channels).Select(_ => new int[FloorCurve.MostPoints])];
        (_isFlat, _isSilent) = (new bool[channels], new bool[channels]);
    }

    /// <summary>Fills the first values of each channel. What a cut packet lacks stays silent.</summary>
    public void Decode(ref BitReader bits, float[][] spectra, int length)
    {
        for (var i = 0; i < spectra.Length; i++)
        {
            // Residues add to what is there, so the last packet must be gone first.
            spectra[i].AsSpan(0, length).Clear();
            _isFlat[i] = _isSilent[i] = !_floorOf[i].Read(ref bits, _heights[i]);
        }

        foreach (var (magnitude, angle) in _pairs)
        {
            _isSilent[magnitude] = _isSilent[angle] = _isSilent[magnitude] && _isSilent[angle];
        }

        foreach (var group in _groups)
        {
            group.Decode(ref bits, spectra, _isSilent, length);
        }

        // A channel may be in several pairs, and a later pair can hold the input of an earlier
        // one, so they are undone from last to first.
        for (var i = _pairs.Length - 1; i >= 0; i--)
        {
            Split(spectra[_pairs[i].Magnitude].AsSpan(0, length), spectra[_pairs[i].Angle].AsSpan(0, length));
        }

        for (var i = 0; i < spectra.Length; i++)
        {
            var spectrum = spectra[i].AsSpan(0, length);
            if (_isFlat[i])
            {
                // A residue or a pair may have left values in a channel that has no curve.
                spectrum.Clear();
            }
            else
            {
                _floorOf[i].Apply(_heights[i], spectrum);
            }
        }
    }

    /// <summary>Two channels are stored as the louder value and the difference of the other.</summary>
    private static void Split(Span<float> magnitudes, Span<float> angles)
    {
        for (var i = 0; i < magnitudes.Length; i++)
        {
            var (magnitude, angle) = (magnitudes[i], angles[i]);
            // The sign of the angle tells which channel was louder: 5 and 2 give 5 and 3, 5 and -2
            // give 3 and 5, -5 and 2 give -5 and -3.
            var other = magnitude > 0 == angle > 0 ? magnitude - angle : magnitude + angle;
            (magnitudes[i], angles[i]) = angle > 0 ? (magnitude, other) : (other, magnitude);
        }
    }

    /// <summary>Channels with one residue.</summary>
    private sealed class Group(int[] members, Residue residue)
    {
        private readonly float[][] _spectra = new float[members.Length][];
        private readonly bool[] _isSilent = new bool[members.Length];

        public void Decode(ref BitReader bits, float[][] spectra, bool[] isSilent, int length)
        {
            // Only references are gathered, so the residue writes straight into the caller's
            // spectra.
            for (var i = 0; i < members.Length; i++)
            {
                (_spectra[i], _isSilent[i]) = (spectra[members[i]], isSilent[members[i]]);
            }

            residue.Read(ref bits, _spectra, _isSilent, length);
        }
    }
}
