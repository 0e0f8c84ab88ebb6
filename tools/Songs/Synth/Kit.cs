/*
 * Finds kits and drums by name and turns drum formulas into sounds. Named makes a new kit; Hit
 * looks in that kit's store and, if the take is missing, runs the maker from Drums, which ends in
 * Mono or Wide and so in Fill. Unknown names raise a FormatException that callers can report.
 * Sounds are made on first use and then shared, so whoever gets one from Hit must only read it.
 */
namespace Tempolane.Songs.Synth;

/// <summary>
/// Drums made from falling tones, ringing metal and noise. A kit's character comes from three numbers:
/// how deep it is tuned, how dry its drums are and how hard they hit.
/// </summary>
public sealed partial class Kit(double tune, double dry, double punch)
{
    public const double RiserSeconds = 2;

    /// <summary>
    /// Holds makers instead of kits, so each call of Named gives a kit with an empty store of its
    /// own.
    /// </summary>
    private static readonly Dictionary<string, Func<Kit>> Kits = new()
    {
        ["festival"] = () => new Kit(1, 1, 1),
        ["soft"] = () => new Kit(0.88, 0.8, 0.55),
        ["racing"] = () => new Kit(1.08, 1.15, 1.35),
        ["march"] = () => new Kit(0.95, 0.9, 1.1),
        ["candy"] = () => new Kit(1.02, 1.3, 1.15),
        ["street"] = () => new Kit(0.92, 1.1, 0.6),
        ["cavern"] = () => new Kit(0.92, 0.85, 1.2),
        ["cabaret"] = () => new Kit(1.02, 1.1, 0.9),
        ["winter"] = () => new Kit(0.86, 0.85, 1.15),
        ["parlour"] = () => new Kit(0.94, 1.05, 0.7),
        ["disco"] = () => new Kit(0.97, 1.25, 1.15),
        ["brushes"] = () => new Kit(0.82, 0.7, 0.35),
    };

    /// <summary>
    /// The kit is passed in because a static table has no instance to draw on. Several names may
    /// share a method with other numbers, as "hat", "open" and "ride" do with Metal. A name added
    /// here is known to KnownDrum at once; Place puts it in the middle unless it gets a line there.
    /// </summary>
    private static readonly Dictionary<string, Func<Kit, Dice, Sound>> Drums = new()
    {
        ["kick"] = static (kit, dice) => kit.Kick(dice),
        ["snare"] = static (kit, dice) => kit.Snare(dice, 190, 0.16, 1),
        ["march"] = static (kit, dice) => kit.Snare(dice, 240, 0.11, 1.4),
        ["tin"] = static (kit, dice) => kit.TinDrum(dice),
        ["big"] = static (kit, dice) => BigDrum(dice),
        ["plates"] = static (kit, dice) => kit.Metal(dice, 0.1, 4600, 0.3),
        ["ratchet"] = static (kit, dice) => Ratchet(),
        ["clap"] = static (kit, dice) => kit.Clap(dice),
        ["rim"] = static (kit, dice) => kit.Rim(),
        ["hat"] = static (kit, dice) => kit.Metal(dice, 0.035, 7800, 0.42),
        ["open"] = static (kit, dice) => kit.Metal(dice, 0.26, 7000, 0.42),
        ["ride"] = static (kit, dice) => kit.Metal(dice, 0.5, 5200, 0.26),
        ["crash"] = static (kit, dice) => Cymbal(dice, 1.5, 0.6),
        ["tick"] = static (kit, dice) => kit.Tick(2350),
        ["tock"] = static (kit, dice) => kit.Tick(1700),
        ["bell"] = static (kit, dice) => Bell(),
        ["wok"] = static (kit, dice) => Wok(),
        ["zap"] = static (kit, dice) => Zap(),
        ["shaker"] = static (kit, dice) => Shaker(dice),
        ["tambourine"] = static (kit, dice) => Tambourine(dice),
        ["anvil"] = static (kit, dice) => kit.Anvil(),
        ["sleigh"] = static (kit, dice) => Sleigh(dice),
        ["washboard"] = static (kit, dice) => Washboard(dice),
        ["tap1"] = static (kit, dice) => Tap(dice, 940),
        ["tap2"] = static (kit, dice) => Tap(dice, 1280),
        ["tom1"] = static (kit, dice) => kit.Tom(dice, 175),
        ["tom2"] = static (kit, dice) => kit.Tom(dice, 128),
        ["tom3"] = static (kit, dice) => kit.Tom(dice, 92),
        ["conga1"] = static (kit, dice) => kit.Tom(dice, 330),
        ["conga2"] = static (kit, dice) => kit.Tom(dice, 235),
        ["cowbell"] = static (kit, dice) => Cowbell(),
        ["brush"] = static (kit, dice) => Brush(dice),
        ["taiko"] = static (kit, dice) => Taiko(dice),
        ["riser"] = static (kit, dice) => Riser(dice),
        ["boom"] = static (kit, dice) => Boom(dice),
    };

    /// <summary>
    /// Keyed by drum, take and softness. No lock guards it, so a kit belongs to one thread at a
    /// time.
    /// </summary>
    private readonly Dictionary<(string, int, bool), Sound> _made = [];

    public static Kit Named(string name) => Kits[Known(name)]();

    /// <summary>The name, if there is such a kit.</summary>
    public static string Known(string name) => Kits.ContainsKey(name)
        ? name
        : throw new FormatException($"there is no kit \"{name}\"; there are {string.Join(", ", Kits.Keys)}");

    /// <summary>The name, if every kit has such a drum.</summary>
    public static string KnownDrum(string name) => Drums.ContainsKey(name) ? name : throw new FormatException($"there is no drum \"{name}\"");

    /// <summary>Where the drum stands on the stage, from left (-1) to right (1).</summary>
    public static double Place(string drum) => drum switch
    {
        "hat" or "open" => 0.22,
        "ride" => -0.3,
        "shaker" => -0.4,
        "sleigh" => 0.45,
        "washboard" => 0.3,
        "tap1" => -0.15,
        "tap2" => 0.15,
        "rim" or "tick" => -0.25,
        "wok" => 0.4,
        "anvil" => -0.35,
        "tambourine" => 0.4,
        "tock" => 0.25,
        "tin" => 0.12,
        "plates" => -0.25,
        "ratchet" => -0.4,
        "tom1" => 0.35,
        "tom3" => -0.35,
        "conga1" => 0.4,
        "conga2" => 0.3,
        "cowbell" => -0.4,
        _ => 0,
    };

    /// <summary>Every drum has four takes, so that rolls do not sound like a machine. A soft stroke is duller as well.</summary>
    public Sound Hit(string drum, int take, bool soft = false)
    {
        // The mask brings any whole number to 0 to 3, negative ones too: 6 becomes 2 and -1
        // becomes 3.
        var key = (drum, take & 3, soft);
        if (!_made.TryGetValue(key, out var sound))
        {
            // The seed rests on the drum's name and the take, so a take comes out the same
            // whichever drums were made before it. An unknown name throws before anything is
            // stored.
            _made[key] = sound = Drums[KnownDrum(drum)](this, new Dice(Dice.Seed(drum) + (uint)(take & 3)));
            if (soft)
            {
                // Changes the sound in place. That leaves the hard stroke alone, because the soft
                // one has its own key and was made separately from the same seed.
                Filter.Shelf(sound, FilterKind.High, 2600, -5);
            }
        }

        return sound;
    }

    private static Sound Mono(double seconds, Func<double, double> at)
    {
        var sound = new Sound(Sound.Samples(seconds));
        Fill(sound.Left, at);
        // Copied, not filled a second time: the formula's phase, filters and noise have moved on,
        // so another run would give a different right side.
        sound.Left.CopyTo(sound.Right, 0);
        return sound;
    }

    /// <summary>The same shape over different noise on either side.</summary>
    private static Sound Wide(double seconds, Dice dice, Func<Source, Func<double, double>> side)
    {
        var sound = new Sound(Sound.Samples(seconds));
        // The dice only choose a seed here; the noise itself comes from the two Sources, whose
        // seeds differ by one.
        var seed = (uint)(dice.Share() * 1000);
        // Calling side once for each channel also gives each its own filters and phases.
        Fill(sound.Left, side(new Source(seed + 1)));
        Fill(sound.Right, side(new Source(seed + 2)));
        return sound;
    }

    private static void Fill(float[] samples, Func<double, double> at)
    {
        // Counted in samples. The last of them is scaled by 1 / 400, so a drum that still rings
        // when its time is up ends without a click.
        const double lastSamples = 400;
        for (var i = 0; i < samples.Length; i++)
        {
            // Runs from the first sample to the last, exactly once each, which the formulas rely
            // on for their state.
            samples[i] = (float)(at((double)i / Sound.Rate) * Math.Min(1, (samples.Length - i) / lastSamples));
        }
    }

    /// <summary>Noise that several formulas of one side draw from.</summary>
    private sealed class Source(uint seed)
    {
        /// <summary>
        /// Must not be readonly: Dice is a struct, and Next would then work on a copy and return
        /// the same number each time. The class around it lets formulas share one run of noise.
        /// </summary>
        private Dice _dice = new(seed);

        public float Next() => _dice.Next();
    }
}
