/*
 * Renders one note of a patch and adds it to a stereo buffer that may already hold other notes.
 * Play builds the oscillators, then works in blocks of Step samples: pitch, filter cutoff, throat
 * and oscillator steps are set once per block, before its samples are computed. Each sample runs
 * from the oscillators through filter, throat and drive, in that order, and is then scaled by the
 * envelope. Oscillators, filters and throat keep state from sample to sample, so they are made
 * anew for each note.
 */
namespace Tempolane.Songs.Synth;

/// <summary>Plays single notes of a patch.</summary>
public static class Player
{
    /// <summary>Pitch, vibrato and filter move this often; often enough not to be heard as steps.</summary>
    private const int Step = 16;

    /// <summary>
    /// Upper limits in seconds for notes that join a neighbour; a patch that is already quicker
    /// keeps its own times.
    /// </summary>
    private const double LegatoAttack = 0.018;
    private const double LegatoRelease = 0.04;

    /// <summary>How much of a wave the copies of a sound start beside their places, so that no two notes are alike.</summary>
    private const double LooseStart = 0.06;

    public static void Play(Patch patch, Note note, uint seed, Sound into)
    {
        var start = Sound.Samples(note.Start);
        // Changes a copy, since the patch is shared by other notes. With double.MaxValue, Min
        // leaves the patch's own time as it is.
        var amp = patch.Amp with
        {
            Attack = Math.Min(patch.Amp.Attack, note.Follows ? LegatoAttack : double.MaxValue),
            Release = Math.Min(patch.Amp.Release, note.GoesOn ? LegatoRelease : double.MaxValue),
        };
        // The release sounds after the note's length, so it needs samples of its own.
        var count = Sound.Samples(note.Length + amp.Release);
        var dice = new Dice(seed);
        var oscillators = Oscillators(patch, ref dice);
        // The second filter of each side is heard only when the patch is steep.
        var left = new Filter[2];
        var right = new Filter[2];
        var throat = patch.Sings ? new Throat(note.Syllable, patch.Formant, seed) : null;
        var rate = 1.0 / Sound.Rate;
        var level = 0.0;
        var wander = dice.Share() * 6.28;

        for (var done = 0; done < count && start + done < into.Length; done += Step)
        {
            var time = done * rate;
            var hertz = Note.Hertz(PitchAt(patch, note, time, wander));
            if (patch.FilterKind != FilterKind.None)
            {
                // Sweep and key follow count in octaves. With a KeyFollow of 0.3, pitch 72 lies
                // one octave above 60 and raises a cutoff of 1000 to about 1231. Velocity 0 still
                // gets half of the sweep.
                var cutoff = patch.Cutoff
                    * Math.Pow(2, patch.FilterSweep * patch.FilterShape.At(time, note.Length) * (0.5 + 0.5 * note.Velocity))
                    * Math.Pow(2, (note.Pitch - 60) / 12 * patch.KeyFollow);
                SetAll(left, cutoff, patch.Resonance);
                SetAll(right, cutoff, patch.Resonance);
            }

            // Must come before Sing, which uses the resonances and levels set here.
            throat?.Move(time, hertz);
            foreach (var oscillator in oscillators)
            {
                oscillator.Tune(hertz, time, note.Velocity);
            }

            // The envelope is taken at the end of the block, and the gain runs there in a straight
            // line from level, which avoids clicks at block borders.
            var next = amp.At(time + Step * rate, note.Length) * note.Velocity;
            for (var i = 0; i < Step; i++)
            {
                float l = 0, r = 0;
                foreach (var oscillator in oscillators)
                {
                    // Next moves the phase on, so it is called once per sample and its value
                    // shared by both sides.
                    var value = oscillator.Next(ref dice);
                    l += value * oscillator.Left;
                    r += value * oscillator.Right;
                }

                if (patch.FilterKind != FilterKind.None)
                {
                    l = left[0].Run(l, patch.FilterKind);
                    r = right[0].Run(r, patch.FilterKind);
                    if (patch.Steep)
                    {
                        l = left[1].Run(l, patch.FilterKind);
                        r = right[1].Run(r, patch.FilterKind);
                    }
                }

                if (throat != null)
                {
                    (l, r) = throat.Sing(l, r);
                }

                if (patch.Drive > 0)
                {
                    // Tanh keeps the result within 1 and the root takes back part of the boost: a
                    // drive of 3 gives a push of 4, so quiet input doubles and peaks stay below
                    // 0.5.
                    var push = (float)(1 + patch.Drive);
                    l = MathF.Tanh(l * push) / MathF.Sqrt(push);
                    r = MathF.Tanh(r * push) / MathF.Sqrt(push);
                }

                var at = start + done + i;
                // A note may start before the buffer, and its last block may reach past the end.
                // Early samples are still computed, so that phases and filters arrive in the right
                // state.
                if (at >= 0 && at < into.Length)
                {
                    var gain = (float)(level + (next - level) * i / Step);
                    into.Left[at] += l * gain;
                    into.Right[at] += r * gain;
                }
            }

            level = next;
        }
    }

    private static double PitchAt(Patch patch, Note note, double time, double wander)
    {
        var pitch = note.Pitch;
        if (patch.Sings)
        {
            // Singers reach for a note from a little below, and never hold it quite still.
            pitch += 0.05 * Math.Sin(time * 9 + wander) + 0.035 * Math.Sin(time * 23.7 + 2 * wander);
            // A note that comes from no other pitch starts 0.7 semitones low; after 0.1 seconds
            // less than 0.02 are left.
            pitch -= note.From == note.Pitch ? 0.7 * Math.Exp(-time * 38) : 0;
        }

        if (patch.Glide > 0 && note.From != note.Pitch)
        {
            // About 5 percent of the distance is left after Glide seconds: from 60 to 64, the
            // pitch is then near 63.8.
            pitch += (note.From - note.Pitch) * Math.Exp(-time / patch.Glide * 3);
        }

        // Vibrato is absent until its delay has passed and reaches full depth 0.3 seconds later.
        var swell = Math.Clamp((time - patch.VibratoDelay) / 0.3, 0, 1);
        return pitch + Math.Sin(2 * Math.PI * patch.VibratoHertz * (1 + 0.04 * Math.Sin(wander)) * time) * patch.VibratoCents / 100 * swell;
    }

    private static void SetAll(Filter[] filters, double cutoff, double resonance)
    {
        for (var i = 0; i < filters.Length; i++)
        {
            // The array holds the filters by value, so Set has to work on the element itself.
            filters[i].Set(cutoff, resonance);
        }
    }

    /// <summary>
    /// The waves of one copy start together: left to chance, they would cancel each other on some notes and pile up on others.
    /// </summary>
    private static Oscillator[] Oscillators(Patch patch, ref Dice dice)
    {
        var oscillators = new List<Oscillator>();
        for (var copy = 0; copy < patch.Unison; copy++)
        {
            // Spreads the copies evenly from -1 to 1, so three sit at -1, 0 and 1. A single copy
            // stays in the middle, which also avoids dividing by zero.
            var place = patch.Unison == 1 ? 0 : 2.0 * copy / (patch.Unison - 1) - 1;
            var start = patch.Unison == 1 ? 0 : 1 - Apart(copy, patch.Unison) + LooseStart * dice.Share();
            foreach (var layer in patch.Waves)
            {
                // A layer an octave up passes through twice as much of its wave in the same time,
                // so its start is scaled by the same ratio.
                var phase = start * Math.Pow(2, layer.Semitones / 12) + Wave.Rise(layer.Kind);
                oscillators.Add(new Oscillator(layer, place * patch.Detune, place * patch.Width, 1 / MathF.Sqrt(patch.Unison), phase - Math.Floor(phase)));
            }
        }

        return [.. oscillators];
    }

    /// <summary>Where in its wave each copy starts, so that all of them together are as loud as they are on average.</summary>
    private static double Apart(int copy, int copies)
    {
        // Four copies give 0, 0.125, 0.5 and 0.125 after whole turns are dropped.
        var turns = copy * (copy + copies % 2) / (2.0 * copies);
        return turns - Math.Floor(turns);
    }

    /// <summary>One oscillator of a sounding note.</summary>
    private sealed class Oscillator(WaveLayer layer, double cents, double side, float level, double phase)
    {
        private readonly double _ratio = Math.Pow(2, (layer.Semitones + cents / 100) / 12);
        private double _phase = phase;
        private double _modulator;
        private double _step;
        private double _index;

        /// <summary>
        /// At side 0 both gains are the layer's level times the copy's; at -1 the left has 1.414
        /// times that and the right nothing, which keeps the power equal.
        /// </summary>
        public float Left { get; } = layer.Level * level * (float)Math.Cos((side + 1) * Math.PI / 4) * 1.414f;
        public float Right { get; } = layer.Level * level * (float)Math.Sin((side + 1) * Math.PI / 4) * 1.414f;

        /// <summary>A bell or string that is struck harder does not only sound louder, but brighter.</summary>
        public void Tune(double hertz, double time, double force)
        {
            // The step is the part of a wave passed per sample. The limit keeps it below half a
            // wave, so the two rounded zones in Wave.Edge cannot overlap.
            _step = Math.Min(hertz * _ratio / Sound.Rate, 0.45);
            // Brightness falls towards 15 percent of its start; after IndexDecay seconds about 27
            // percent is left.
            _index = layer.Index * (0.15 + 0.85 * Math.Exp(-time / layer.IndexDecay * 2)) * (0.3 + 0.85 * force);
        }

        public float Next(ref Dice dice)
        {
            _phase += _step;
            _phase -= Math.Floor(_phase);
            switch (layer.Kind)
            {
                case WaveKind.Saw: return Wave.Saw(_phase, _step);
                case WaveKind.Square: return Wave.Square(_phase, _step, 0.5);
                case WaveKind.Pulse: return Wave.Square(_phase, _step, Wave.PulseWidth);
                case WaveKind.Triangle: return Wave.Triangle(_phase);
                case WaveKind.Noise: return dice.Next();
                case WaveKind.Fm:
                    _modulator += _step * layer.Ratio;
                    _modulator -= Math.Floor(_modulator);
                    // The index is in radians but Wave.Sine counts in whole turns, hence the
                    // division.
                    return Wave.Sine(_phase + _index * Wave.Sine(_modulator) / (2 * Math.PI));
                default: return Wave.Sine(_phase);
            }
        }
    }
}
