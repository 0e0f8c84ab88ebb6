/*
 * Builds each drum from a formula that gives its level t seconds after the stroke. Mono runs one
 * formula for both sides, while Wide asks for one per side, with its own filters and noise.
 * Phases, filters and dice are captured variables that move on with every call, so a formula must
 * run once per sample in rising order, as Fill does. The instance methods read tune, dry or punch;
 * the static ones cannot, so their drums are the same in every kit.
 */
namespace Tempolane.Songs.Synth;

/// <summary>How each drum is made.</summary>
public sealed partial class Kit
{
    private Sound Kick(Dice dice)
    {
        var phase = 0.0;
        return Mono(0.42, t =>
        {
            // Starts at 48 + 165 + 420 = 633 Hz and falls to 48, both times tune. The 420 is gone
            // within a few hundredths of a second and gives the knock.
            var hertz = tune * (48 + 165 * Math.Exp(-t * 42) + 420 * Math.Exp(-t * 260));
            // The phase is summed up step by step because the pitch moves; a sine of hertz * t
            // would sound at the wrong pitch while hertz changes.
            phase += hertz / Sound.Rate;
            var body = Math.Sin(2 * Math.PI * phase) * Math.Exp(-t * 8.5 * dry) * Math.Min(1, t * 900);
            var click = dice.Next() * Math.Exp(-t * 420) * 0.28 * punch;
            // The fall lies inside the tanh, so the loud start is squashed more than the tail, and
            // a higher punch squashes it further.
            return Math.Tanh((body * 1.25 + click) * (0.9 + 0.5 * punch)) * 0.95;
        });
    }

    /// <summary>
    /// A larger ring lets the wires rattle longer, and snap adds a short burst at the stroke. With
    /// ring 0.16 and dry 1 the long part of the wires is down to exp(-1.7), about 0.18, after 0.16
    /// seconds.
    /// </summary>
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
            // Drawn once and used twice, so the body filter colours the same noise that is heard
            // directly.
            var noise = high.Run(dice.Next(), FilterKind.High);
            var wires = (noise * 0.7 + body.Run(noise, FilterKind.Band) * 0.6) * (Math.Exp(-t / ring * 1.7 * dry) + 0.5 * snap * Math.Exp(-t * 160));
            return Math.Tanh((drum * 0.62 + wires * 0.72) * (1 + 0.3 * punch)) * 0.8;
        });
    }

    /// <summary>A toy drum: a thin skin over a can that rings, with one loose wire.</summary>
    private Sound TinDrum(Dice dice)
    {
        var tone = 0.0;
        var wire = new Filter();
        wire.Set(2900 * tune, 1.3);
        return Mono(0.22, t =>
        {
            tone += tune * 385 * (1 + 0.4 * Math.Exp(-t * 90)) / Sound.Rate;
            var skin = (Math.Sin(2 * Math.PI * tone) + 0.5 * Math.Sin(2 * Math.PI * tone * 1.59)) * Math.Exp(-t * 36);
            // The can keeps one pitch, so it can be computed from t; the skin above it falls from
            // 1.4 times its pitch and needs a summed phase.
            var can = Math.Sin(2 * Math.PI * 1430 * tune * t) * Math.Exp(-t * 48);
            var rattle = wire.Run(dice.Next(), FilterKind.Band) * (Math.Exp(-t * 30) + 0.7 * Math.Exp(-t * 190));
            return Math.Tanh((skin * 0.55 + can * 0.3 + rattle * 0.9) * 1.2) * Math.Min(1, t * 3000) * 0.8;
        });
    }

    /// <summary>A marching bass drum, struck with felt: wide and round, without a click.</summary>
    private static Sound BigDrum(Dice dice)
    {
        var phase = 0.0;
        var felt = new Filter();
        felt.Set(260, 0.9);
        return Mono(0.7, t =>
        {
            // Falls from 91 to 47 Hz.
            phase += (47 + 44 * Math.Exp(-t * 30)) / Sound.Rate;
            var skin = (Math.Sin(2 * Math.PI * phase) + 0.3 * Math.Sin(2 * Math.PI * phase * 1.72) * Math.Exp(-t * 16)) * Math.Exp(-t * 7.5);
            return Math.Tanh((skin + felt.Run(dice.Next(), FilterKind.Low) * Math.Exp(-t * 45) * 0.9) * 1.2) * Math.Min(1, t * 450);
        });
    }

    /// <summary>A key winds a spring, and the ratchet clicks eight times.</summary>
    private static Sound Ratchet()
    {
        const double tooth = 0.052;
        return Mono(8 * tooth, t =>
        {
            // Time starts again at each tooth. By the next one the click has fallen to exp(-7.8),
            // about 0.0004, so the restart is not heard as a jump.
            var since = t % tooth;
            return (Math.Sin(2 * Math.PI * 1180 * since) + 0.7 * Math.Sin(2 * Math.PI * 2710 * since)) * Math.Exp(-since * 150) * Math.Min(1, since * 4000) * 0.3;
        });
    }

    private Sound Clap(Dice dice) => Wide(0.4, dice, side =>
    {
        var band = new Filter();
        band.Set(1450 * tune, 1.3);
        return t =>
        {
            // Three strokes, at 0, 11 and 23 milliseconds, each starting again at full level. The
            // first two drop to about 0.06 before the next; the last fades slowly and is the tail
            // that dry shortens.
            var hands = t < 0.011 ? Math.Exp(-t * 260) : t < 0.023 ? Math.Exp(-(t - 0.011) * 240) : Math.Exp(-(t - 0.023) * 17 * dry);
            return band.Run(side.Next(), FilterKind.Band) * hands * 1.5;
        };
    });

    /// <summary>
    /// Draws no noise, so its four takes are alike, as with the other drums that are given no dice.
    /// </summary>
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
        // The length follows the ring: 0.035 gives 0.19 seconds and 0.26 gives 1.09. With dry 1
        // the level at ring * 4 is exp(-6.4), about 0.002.
        return Mono(ring * 4 + 0.05, t =>
        {
            var metal = 0.0;
            for (var i = 0; i < parts.Length; i++)
            {
                phases[i] += parts[i] * 1.6 * tune / Sound.Rate;
                // Keeps the phase from 0 up to 1, the place within one cycle.
                phases[i] -= Math.Floor(phases[i]);
                metal += Wave.Square(phases[i], parts[i] * 1.6 / Sound.Rate, 0.5);
            }

            var raw = (float)(metal * 0.22 + dice.Next() * 0.55);
            // Two high passes in a row cut the lows more steeply than one would.
            return second.Run(high.Run(raw, FilterKind.High), FilterKind.High) * Math.Exp(-t / ring * 1.6 * dry) * Math.Min(1, t * 2500) * level * 1.6;
        });
    }

    /// <summary>
    /// A ring of 1.5 makes 3.3 seconds, by which time the long fall has reached exp(-5.28), about
    /// 0.005.
    /// </summary>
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

    /// <summary>
    /// The two falls on the upper partial multiply, so it dies at a rate of 16 against 7 for the
    /// lower one and leaves a plain tone.
    /// </summary>
    private static Sound Bell() => Mono(0.7, t =>
        (Math.Sin(2 * Math.PI * 1046.5 * t) + 0.6 * Math.Sin(2 * Math.PI * 1046.5 * 2.76 * t) * Math.Exp(-t * 9)) * Math.Exp(-t * 7) * 0.4);

    /// <summary>An iron pan struck with a ladle.</summary>
    private static Sound Wok() => Mono(0.5, t =>
        (Math.Sin(2 * Math.PI * 730 * t) + 0.7 * Math.Sin(2 * Math.PI * 1213 * t) + 0.5 * Math.Sin(2 * Math.PI * 2087 * t) * Math.Exp(-t * 14))
        * Math.Exp(-t * 11) * Math.Min(1, t * 3000) * 0.3);

    /// <summary>A toy ray gun: a tone that falls four octaves.</summary>
    private static Sound Zap()
    {
        var phase = 0.0;
        return Mono(0.32, t =>
        {
            // The exponent drops by 13 octaves a second, so after 4 / 13 = 0.31 seconds 2600 Hz
            // has become 162.5.
            phase += 2600 * Math.Pow(2, -t * 13) / Sound.Rate;
            return Math.Tanh(2 * Math.Sin(2 * Math.PI * phase)) * Math.Exp(-t * 9) * 0.35;
        });
    }

    private static Sound Shaker(Dice dice)
    {
        var band = new Filter();
        band.Set(6200, 1.1);
        // Swells to its loudest at 0.045 seconds and is silent from 0.09 on, where Math.Min holds
        // the sine at half a turn.
        return Mono(0.11, t => band.Run(dice.Next(), FilterKind.Band) * Math.Sin(Math.Min(t / 0.09, 1) * Math.PI) * 0.75);
    }

    /// <summary>Small jingles that rattle on after the stroke.</summary>
    private static Sound Tambourine(Dice dice)
    {
        var band = new Filter();
        band.Set(7600, 2.4);
        // The slow sine moves the tail between 0.1 and 1 of its level, 41 times a second, which
        // makes the rattle.
        return Mono(0.24, t =>
            band.Run(dice.Next(), FilterKind.Band) * (Math.Exp(-t * 70) + 0.45 * Math.Exp(-t * 17) * (0.55 + 0.45 * Math.Sin(2 * Math.PI * 41 * t))) * 1.3);
    }

    /// <summary>A hammer on iron: partials that belong to no scale, the high ones short.</summary>
    private Sound Anvil() => Mono(0.6, t =>
        (Math.Sin(2 * Math.PI * 934 * tune * t) * Math.Exp(-t * 9)
            + 0.7 * Math.Sin(2 * Math.PI * 2473 * tune * t) * Math.Exp(-t * 13)
            + 0.5 * Math.Sin(2 * Math.PI * 4391 * tune * t) * Math.Exp(-t * 22)) * Math.Min(1, t * 3000) * 0.42);

    /// <summary>Many tiny bells on a strap, none of them quite together.</summary>
    private static Sound Sleigh(Dice dice)
    {
        const int bells = 9;
        var hertz = new double[bells];
        var late = new double[bells];
        for (var i = 0; i < bells; i++)
        {
            (hertz[i], late[i]) = (4300 + 3600 * dice.Share(), 0.022 * dice.Share());
        }

        return Mono(0.26, t =>
        {
            var sum = 0.0;
            for (var i = 0; i < bells; i++)
            {
                // Before its own start a bell has a negative time and must add nothing, or it
                // would sound ahead of its stroke.
                var since = t - late[i];
                sum += since < 0 ? 0 : Math.Sin(2 * Math.PI * hertz[i] * since) * Math.Exp(-since * 26) * Math.Min(1, since * 2000);
            }

            return sum * 0.13;
        });
    }

    /// <summary>A thimble drawn over the ribs of a washboard.</summary>
    private static Sound Washboard(Dice dice)
    {
        var tin = new Filter();
        tin.Set(3400, 1.6);
        return Mono(0.1, t =>
        {
            // The lower half of the sine is cut off and the rest sharpened by the cube, which
            // leaves 105 narrow pulses a second. The 0.25 below keeps some noise between them.
            var ribs = Math.Pow(Math.Max(0, Math.Sin(2 * Math.PI * 105 * t)), 3);
            return tin.Run(dice.Next(), FilterKind.Band) * (0.25 + ribs) * Math.Exp(-t * 26) * Math.Min(1, t * 700) * 1.1;
        });
    }

    /// <summary>A dancer's shoe on a wooden floor: iron, then the hollow below it.</summary>
    private static Sound Tap(Dice dice, double hertz)
    {
        var iron = new Filter();
        // The iron rings at four times the given pitch and the hollow at 0.31 of it: 940 gives
        // 3760 and about 291 Hz.
        iron.Set(hertz * 4, 1.2);
        return Mono(0.13, t =>
            iron.Run(dice.Next(), FilterKind.Band) * Math.Exp(-t * 190) * 1.1
            + (Math.Sin(2 * Math.PI * hertz * t) * 0.5 + Math.Sin(2 * Math.PI * hertz * 0.31 * t) * 0.5) * Math.Exp(-t * 62) * 0.75);
    }

    /// <summary>
    /// Here the fall lies outside the tanh, so the tone keeps its colour while it fades.
    /// </summary>
    private static Sound Cowbell() => Mono(0.3, t =>
        Math.Tanh((Math.Sin(2 * Math.PI * 562 * t) + 0.8 * Math.Sin(2 * Math.PI * 845 * t)) * 1.6) * (0.6 * Math.Exp(-t * 60) + 0.4 * Math.Exp(-t * 14)) * 0.5);

    /// <summary>A brush drawn over the snare's skin: it swells, and ends with a small tap.</summary>
    private static Sound Brush(Dice dice) => Wide(0.42, dice, side =>
    {
        var band = new Filter();
        return t =>
        {
            // The 0.42 must match the length given to Wide. The swell peaks where the root is 0.5,
            // a quarter of the way in, and is back at zero at the end.
            var share = t / 0.42;
            band.Set(2400 + 2600 * share, 0.8);
            return band.Run(side.Next(), FilterKind.Band) * Math.Sin(Math.PI * Math.Sqrt(share)) * 0.5;
        };
    });

    private Sound Tom(Dice dice, double hertz)
    {
        var phase = 0.0;
        return Mono(0.5, t =>
        {
            // Starts at 1.75 times the pitch, so 175 begins near 306 Hz. The congas use the same
            // formula at higher pitches.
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
            // Falls from 108 to 62 Hz.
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
            // Climbs by equal octaves, 4.6 in all, from 350 to about 8500 Hz. Setting the filter
            // for each sample keeps its state, so the climb has no steps.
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
            // The noise fades about twice as fast as the tone, so the end is a low hum alone.
            return Math.Tanh(Math.Sin(2 * Math.PI * phase) * 1.5) * Math.Exp(-t * 2.6) * 0.7 + low.Run(dice.Next(), FilterKind.Low) * Math.Exp(-t * 5) * 0.5;
        });
    }
}
