/*
 * Works out the echo of a whole sound at once and returns it without the dry sound, at the same
 * length, so what still rings at the end is cut off. Each sample waits out the pre-delay, is
 * smeared by four diffusers per side and enters eight delay lines. Every line's output is
 * darkened, weakened and mixed back into all lines. All state lives inside one run, so runs do not
 * affect each other.
 */
using Tempolane.Songs.Synth;

namespace Tempolane.Songs.Mix;

/// <summary>A room of eight echoes that feed each other, darker with every reflection.</summary>
public sealed class Reverb(double seconds, double damping)
{
    private const int Lines = 8;
    private const double PreDelay = 0.018;

    private static readonly int[] Lengths = [1423, 1637, 1867, 2053, 2311, 2539, 2903, 3217];

    public Sound Run(Sound dry)
    {
        var wet = new Sound(dry.Length);
        // The 24 spare samples cover the drift, which reads 1 to 15 samples further back than the
        // line's length.
        var lines = Lengths.Select(length => new float[length + 24]).ToArray();
        var places = new int[Lines];
        var dark = new float[Lines];
        // Each trip costs a line its share of 60 dB: after rate * seconds / length trips the
        // product is 10^-3. Longer lines lose more per trip, so all fade equally fast; the damping
        // comes on top.
        var back = Lengths.Select(length => (float)Math.Pow(10, -3.0 * length / Sound.Rate / seconds)).ToArray();
        var heard = new float[Lines];
        var wait = Sound.Samples(PreDelay);
        var soft = (float)damping;
        var diffuser = new Diffuser[] { new(142), new(107), new(379), new(277) };
        var diffuserRight = new Diffuser[] { new(151), new(113), new(367), new(283) };

        for (var i = 0; i < dry.Length; i++)
        {
            var left = i >= wait ? dry.Left[i - wait] : 0;
            var right = i >= wait ? dry.Right[i - wait] : 0;
            for (var d = 0; d < diffuser.Length; d++)
            {
                left = diffuser[d].Run(left);
                right = diffuserRight[d].Run(right);
            }

            var sum = 0f;
            for (var line = 0; line < Lines; line++)
            {
                // The lines drift slowly against each other, which hides their own tones.
                var drift = 8 + 7 * Math.Sin(i * (0.55 + 0.13 * line) * 2 * Math.PI / Sound.Rate + line);
                heard[line] = Read(lines[line], places[line], Lengths[line] + drift);
                // A one-pole low-pass: damping 0 lets everything through, and closer to 1 the
                // highs die sooner.
                dark[line] += (heard[line] - dark[line]) * (1 - soft);
                heard[line] = dark[line] * back[line];
                sum += heard[line];
            }

            // Taking a quarter of the sum from every line mixes them without changing their
            // energy. A lone 1 becomes 0.75 there and -0.25 in the seven others, whose squares
            // again add up to 1. Another factor could make the loop grow.
            sum *= 2f / Lines;
            float outLeft = 0, outRight = 0;
            for (var line = 0; line < Lines; line++)
            {
                var input = (line & 1) == 0 ? left : right;
                lines[line][places[line]] = input * 0.5f + heard[line] - sum;
                places[line] = (places[line] + 1) % lines[line].Length;
                if ((line & 1) == 0)
                {
                    outLeft += (line & 2) == 0 ? heard[line] : -heard[line];
                }
                else
                {
                    outRight += (line & 2) == 0 ? heard[line] : -heard[line];
                }
            }

            wet.Left[i] = outLeft;
            wet.Right[i] = outRight;
        }

        return wet;
    }

    private static float Read(float[] line, int place, double delay)
    {
        var at = place - delay;
        if (at < 0)
        {
            at += line.Length;
        }

        // The delay falls between two samples, so both neighbours are blended by the fraction.
        var index = (int)at;
        var share = (float)(at - index);
        return line[index % line.Length] * (1 - share) + line[(index + 1) % line.Length] * share;
    }

    private sealed class Diffuser(int length)
    {
        private readonly float[] _line = new float[length];
        private int _place;

        public float Run(float input)
        {
            // Reads the sample from one full round ago before overwriting it. With the same 0.62
            // in both places this is an all-pass: it spreads a click out in time but leaves the
            // loudness of each frequency alone.
            var late = _line[_place];
            var output = late - 0.62f * input;
            _line[_place] = input + 0.62f * output;
            _place = (_place + 1) % _line.Length;
            return output;
        }
    }
}
