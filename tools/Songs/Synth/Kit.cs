namespace Tempolane.Songs.Synth;

/// <summary>
/// Drums made from falling tones, ringing metal and noise. A kit's character comes from three numbers:
/// how deep it is tuned, how dry its drums are and how hard they hit.
/// </summary>
public sealed class Kit(double tune, double dry, double punch)
{
    public const double RiserSeconds = 2;

    private static readonly Dictionary<string, Func<Kit>> Kits = new()
    {
        ["festival"] = () => new Kit(1, 1, 1),
        ["soft"] = () => new Kit(0.88, 0.8, 0.55),
        ["racing"] = () => new Kit(1.08, 1.15, 1.35),
        ["march"] = () => new Kit(0.95, 0.9, 1.1),
    };

    private readonly Dictionary<(string, int), Sound> _made = [];

    public static Kit Named(string name) => Kits.TryGetValue(name, out var make)
        ? make()
        : throw new FormatException($"there is no kit \"{name}\"; there are {string.Join(", ", Kits.Keys)}");

    /// <summary>Where the drum stands on the stage, from left (-1) to right (1).</summary>
    public static double Place(string drum) => drum switch
    {
        "hat" or "open" => 0.22,
        "ride" => -0.3,
        "shaker" => -0.4,
        "rim" or "tick" => -0.25,
        "tock" => 0.25,
        "tom1" => 0.35,
        "tom3" => -0.35,
        _ => 0,
    };

    /// <summary>Every drum has four takes, so that rolls do not sound like a machine.</summary>
    public Sound Hit(string drum, int take)
    {
        var key = (drum, take & 3);
        if (!_made.TryGetValue(key, out var sound))
        {
            _made[key] = sound = Make(drum, new Dice(Dice.Seed(drum) + (uint)(take & 3)));
        }

        return sound;
    }

    private Sound Make(string drum, Dice dice) => drum switch
    {
        "kick" => Kick(dice),
        "snare" => Snare(dice, 190, 0.16, 1),
        "march" => Snare(dice, 240, 0.11, 1.4),
        "clap" => Clap(dice),
        "rim" => Rim(),
        "hat" => Metal(dice, 0.035, 7800, 0.42),
        "open" => Metal(dice, 0.26, 7000, 0.42),
        "ride" => Metal(dice, 0.5, 5200, 0.26),
        "crash" => Cymbal(dice, 1.5, 0.6),
        "tick" => Tick(2350),
        "tock" => Tick(1700),
        "bell" => Bell(),
        "shaker" => Shaker(dice),
        "tom1" => Tom(dice, 175),
        "tom2" => Tom(dice, 128),
        "tom3" => Tom(dice, 92),
        "taiko" => Taiko(dice),
        "riser" => Riser(dice),
        "boom" => Boom(dice),
        _ => throw new FormatException($"there is no drum \"{drum}\""),
    };

    private Sound Kick(Dice dice)
    {
        var phase = 0.0;
        return Mono(0.42, t =>
        {
            var hertz = tune * (48 + 165 * Math.Exp(-t * 42) + 420 * Math.Exp(-t * 260));
            phase += hertz / Sound.Rate;
            var body = Math.Sin(2 * Math.PI * phase) * Math.Exp(-t * 8.5 * dry) * Math.Min(1, t * 900);
            var click = dice.Next() * Math.Exp(-t * 420) * 0.28 * punch;
            return Math.Tanh((body * 1.25 + click) * (0.9 + 0.5 * punch)) * 0.95;
        });
    }

    private Sound Snare(Dice dice, double hertz, double ring, double snap)
    {
        var tone = 0.0;
        var high = new Filter();
        high.Set(1500 * tune, 0.8);
        var body = new Filter();
        body.Set(3300, 0.5);
        return Mono(0.38, t =>
        {
            tone += tune * hertz * (1 + 0.5 * Math.Exp(-t * 70)) / Sound.Rate;
            var drum = (Math.Sin(2 * Math.PI * tone) + 0.55 * Math.Sin(2 * Math.PI * tone * 1.72)) * Math.Exp(-t * 23 * dry);
            var noise = high.Run(dice.Next(), FilterKind.High);
            var wires = (noise * 0.7 + body.Run(noise, FilterKind.Band) * 0.6) * (Math.Exp(-t / ring * 1.7 * dry) + 0.5 * snap * Math.Exp(-t * 160));
            return Math.Tanh((drum * 0.62 + wires * 0.72) * (1 + 0.3 * punch)) * 0.8;
        });
    }

    private Sound Clap(Dice dice) => Wide(0.4, dice, side =>
    {
        var band = new Filter();
        band.Set(1450 * tune, 1.3);
        return t =>
        {
            var hands = t < 0.011 ? Math.Exp(-t * 260) : t < 0.023 ? Math.Exp(-(t - 0.011) * 240) : Math.Exp(-(t - 0.023) * 17 * dry);
            return band.Run(side.Next(), FilterKind.Band) * hands * 1.5;
        };
    });

    private Sound Rim() => Mono(0.09, t =>
        (Math.Sin(2 * Math.PI * 1720 * tune * t) * 0.6 + Math.Sin(2 * Math.PI * 480 * tune * t)) * Math.Exp(-t * 95) * 0.7);

    /// <summary>Six squares at odd ratios ring like struck metal once the lows are taken away.</summary>
    private Sound Metal(Dice dice, double ring, double above, double level)
    {
        double[] parts = [263, 400, 421, 474, 587, 845];
        var phases = new double[parts.Length];
        var high = new Filter();
        high.Set(above, 0.9);
        var second = new Filter();
        second.Set(above * 0.8, 0.7);
        return Mono(ring * 4 + 0.05, t =>
        {
            var metal = 0.0;
            for (var i = 0; i < parts.Length; i++)
            {
                phases[i] += parts[i] * 1.6 * tune / Sound.Rate;
                phases[i] -= Math.Floor(phases[i]);
                metal += Wave.Square(phases[i], parts[i] * 1.6 / Sound.Rate, 0.5);
            }

            var raw = (float)(metal * 0.22 + dice.Next() * 0.55);
            return second.Run(high.Run(raw, FilterKind.High), FilterKind.High) * Math.Exp(-t / ring * 1.6 * dry) * Math.Min(1, t * 2500) * level * 1.6;
        });
    }

    private static Sound Cymbal(Dice dice, double ring, double level) => Wide(ring * 2.2, dice, side =>
    {
        var high = new Filter();
        high.Set(3800, 0.7);
        var sizzle = new Filter();
        sizzle.Set(8200, 1.2);
        return t =>
        {
            var noise = side.Next();
            var wash = high.Run(noise, FilterKind.High) * 0.6 + sizzle.Run(noise, FilterKind.Band) * 0.6;
            return wash * (0.72 * Math.Exp(-t / ring * 2.4) + 0.5 * Math.Exp(-t * 28)) * level * Math.Min(1, t * 1200);
        };
    });

    private Sound Tick(double hertz) => Mono(0.08, t =>
        (Math.Sin(2 * Math.PI * hertz * tune * t) + 0.5 * Math.Sin(2 * Math.PI * hertz * 2.71 * t)) * Math.Exp(-t * 110) * 0.5);

    private static Sound Bell() => Mono(0.7, t =>
        (Math.Sin(2 * Math.PI * 1046.5 * t) + 0.6 * Math.Sin(2 * Math.PI * 1046.5 * 2.76 * t) * Math.Exp(-t * 9)) * Math.Exp(-t * 7) * 0.4);

    private static Sound Shaker(Dice dice)
    {
        var band = new Filter();
        band.Set(6200, 1.1);
        return Mono(0.11, t => band.Run(dice.Next(), FilterKind.Band) * Math.Sin(Math.Min(t / 0.09, 1) * Math.PI) * 0.75);
    }

    private Sound Tom(Dice dice, double hertz)
    {
        var phase = 0.0;
        return Mono(0.5, t =>
        {
            phase += tune * hertz * (1 + 0.75 * Math.Exp(-t * 26)) / Sound.Rate;
            return Math.Tanh((Math.Sin(2 * Math.PI * phase) * Math.Exp(-t * 9 * dry) + dice.Next() * Math.Exp(-t * 190) * 0.3) * 1.3) * 0.8;
        });
    }

    private static Sound Taiko(Dice dice)
    {
        var phase = 0.0;
        var skin = new Filter();
        skin.Set(420, 1.4);
        return Mono(1.1, t =>
        {
            phase += (62 + 46 * Math.Exp(-t * 30)) / Sound.Rate;
            var body = (Math.Sin(2 * Math.PI * phase) + 0.4 * Math.Sin(2 * Math.PI * phase * 1.59) * Math.Exp(-t * 8)) * Math.Exp(-t * 4.6);
            return Math.Tanh((body + skin.Run(dice.Next(), FilterKind.Band) * Math.Exp(-t * 36) * 1.4) * 1.4) * 0.85;
        });
    }

    /// <summary>Wind that rises towards the next section; it lasts two seconds and is laid so that it ends on its beat.</summary>
    private static Sound Riser(Dice dice) => Wide(RiserSeconds, dice, side =>
    {
        var band = new Filter();
        return t =>
        {
            var share = t / RiserSeconds;
            band.Set(350 * Math.Pow(2, share * 4.6), 2.2);
            return band.Run(side.Next(), FilterKind.Band) * share * share * 0.75;
        };
    });

    private static Sound Boom(Dice dice)
    {
        var phase = 0.0;
        var low = new Filter();
        low.Set(900, 0.7);
        return Mono(1.8, t =>
        {
            phase += (34 + 60 * Math.Exp(-t * 9)) / Sound.Rate;
            return Math.Tanh(Math.Sin(2 * Math.PI * phase) * 1.5) * Math.Exp(-t * 2.6) * 0.7 + low.Run(dice.Next(), FilterKind.Low) * Math.Exp(-t * 5) * 0.5;
        });
    }

    private static Sound Mono(double seconds, Func<double, double> at)
    {
        var sound = new Sound(Sound.Samples(seconds));
        Fill(sound.Left, at);
        sound.Left.CopyTo(sound.Right, 0);
        return sound;
    }

    /// <summary>The same shape over different noise on either side.</summary>
    private static Sound Wide(double seconds, Dice dice, Func<Source, Func<double, double>> side)
    {
        var sound = new Sound(Sound.Samples(seconds));
        var seed = (uint)(dice.Share() * 1000);
        Fill(sound.Left, side(new Source(seed + 1)));
        Fill(sound.Right, side(new Source(seed + 2)));
        return sound;
    }

    private static void Fill(float[] samples, Func<double, double> at)
    {
        const double lastSamples = 400;
        for (var i = 0; i < samples.Length; i++)
        {
            samples[i] = (float)(at((double)i / Sound.Rate) * Math.Min(1, (samples.Length - i) / lastSamples));
        }
    }

    /// <summary>Noise that several formulas of one side draw from.</summary>
    private sealed class Source(uint seed)
    {
        private Dice _dice = new(seed);

        public float Next() => _dice.Next();
    }
}
