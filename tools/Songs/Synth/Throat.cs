namespace Tempolane.Songs.Synth;

/// <summary>
/// Shapes a buzzing wave into a syllable: five resonances move from the consonant to the vowel,
/// and unvoiced consonants put a breath of noise before it.
/// </summary>
public sealed class Throat
{
    private const int Formants = 5;

    // Frequencies and levels of the resonances of a light voice.
    private static readonly Dictionary<char, (double[] Hertz, double[] Decibels)> Sounds = new()
    {
        ['a'] = ([800, 1250, 2800, 3600, 4950], [0, -4, -12, -15, -24]),
        ['e'] = ([450, 2000, 2850, 3600, 4950], [0, -7, -10, -14, -24]),
        ['i'] = ([330, 2450, 3000, 3700, 4950], [0, -7, -9, -13, -24]),
        ['o'] = ([460, 850, 2750, 3500, 4950], [0, -5, -15, -18, -26]),
        ['u'] = ([350, 720, 2700, 3400, 4950], [0, -7, -16, -19, -27]),
        ['m'] = ([250, 1100, 2300, 3300, 4900], [-6, -24, -30, -36, -44]),
        ['l'] = ([360, 1350, 2700, 3400, 4900], [-4, -14, -22, -28, -40]),
        ['r'] = ([330, 1150, 1700, 3200, 4900], [-4, -12, -18, -30, -40]),
        ['y'] = ([290, 2500, 3200, 3800, 4950], [-3, -13, -16, -22, -36]),
        ['w'] = ([300, 650, 2400, 3300, 4900], [-3, -13, -28, -32, -40]),
    };

    private static readonly double[] Narrow = [4.2, 5.5, 9, 10, 10];

    /// <summary>How far above the note the lower resonances stay.</summary>
    private static readonly double[] Open = [1.45, 2.2];

    private readonly (double[] Hertz, double[] Decibels) _from;
    private readonly (double[] Hertz, double[] Decibels) _to;
    private readonly Filter[] _left = new Filter[Formants];
    private readonly Filter[] _right = new Filter[Formants];
    private readonly float[] _levels = new float[Formants];
    private readonly double _size;
    private readonly double _onset;
    private readonly double _breathHertz;
    private Filter _breath;
    private Dice _dice;
    private float _air;
    private float _voice;

    public Throat(string syllable, double size, uint seed)
    {
        _size = size;
        _dice = new Dice(seed + 77);
        var vowel = syllable.LastOrDefault(letter => "aeiou".Contains(letter), 'a');
        var first = syllable.Length > 0 ? syllable[0] : vowel;
        _to = Sounds[vowel];
        _from = first switch
        {
            'm' or 'n' => Sounds['m'],
            'l' => Sounds['l'],
            'r' => Sounds['r'],
            'y' => Sounds['y'],
            'w' or 'b' or 'p' => Sounds['w'],
            'd' or 't' or 's' or 'z' => Sounds['l'],
            _ => Sounds[vowel],
        };
        _onset = "mnlrywbd".Contains(first) ? 0.075 : 0.045;
        _breathHertz = first switch { 's' or 'z' => 6500, 't' or 'c' => 4500, 'k' => 2200, 'h' => 1500, 'f' => 3800, 'p' => 900, _ => 0 };
        _breath.Set(Math.Max(_breathHertz, 1000), 1.1);
    }

    /// <summary>Whether it has a vowel, as what is sung must; only "n" is hummed.</summary>
    public static bool CanSing(string syllable) => syllable == "n" || (syllable.All(char.IsAsciiLetterLower) && syllable.Any("aeiou".Contains));

    /// <summary>Brings mouth and breath to where they are at this time of the note. Singers open the mouth wider for high notes, which keeps the lower resonances above them.</summary>
    public void Move(double time, double pitchHertz)
    {
        var open = Math.Clamp(time / _onset, 0, 1);
        open = open * open * (3 - 2 * open);
        for (var i = 0; i < Formants; i++)
        {
            var hertz = _from.Hertz[i] + (_to.Hertz[i] - _from.Hertz[i]) * open;
            var decibels = _from.Decibels[i] + (_to.Decibels[i] - _from.Decibels[i]) * open;
            hertz = Math.Max(hertz * _size, i < Open.Length ? pitchHertz * Open[i] : 0);
            _left[i].Set(hertz, Narrow[i]);
            _right[i].Set(hertz, Narrow[i]);
            _levels[i] = Sound.FromDecibels(decibels);
        }

        var puff = _breathHertz > 0 ? Math.Exp(-time / 0.022) : 0;
        _air = (float)(0.018 + 0.5 * puff);
        _voice = (float)(1 - 0.85 * puff);
    }

    public (float Left, float Right) Sing(float left, float right)
    {
        var noise = _dice.Next();
        var hiss = _breathHertz > 0 ? _breath.Run(noise, FilterKind.Band) * _air : noise * _air * 0.3f;
        float l = 0, r = 0;
        for (var i = 0; i < Formants; i++)
        {
            l += _left[i].Run(left, FilterKind.Band) * _levels[i];
            r += _right[i].Run(right, FilterKind.Band) * _levels[i];
        }

        // A little of the plain wave keeps low notes full.
        return ((l * 1.7f + left * 0.1f) * _voice + hiss, (r * 1.7f + right * 0.1f) * _voice + hiss);
    }
}
