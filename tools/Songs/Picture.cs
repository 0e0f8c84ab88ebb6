/*
 * Draws a PNG in which each of 1600 columns shows an equal stretch of the sound, taken from the
 * left channel only. The columns are computed in parallel, which works because each one writes
 * only pixels of its own x and otherwise just reads the sound. The file is encoded after all of
 * them are done.
 */
using System.Numerics;
using SkiaSharp;
using Tempolane.Songs.Synth;

namespace Tempolane.Songs;

/// <summary>Draws a sound: its waveform above, its spectrum over time below.</summary>
public static class Picture
{
    private const int Width = 1600;
    private const int WaveHeight = 220;
    private const int SpectrumHeight = 560;
    /// <summary>
    /// The transform needs a power of two here.
    /// </summary>
    private const int Window = 4096;
    private const double LowestHertz = 40;
    private const double HighestHertz = 16000;

    public static void Draw(Sound sound, string path)
    {
        using var bitmap = new SKBitmap(Width, WaveHeight + SpectrumHeight);
        var perColumn = (double)sound.Length / Width;
        Parallel.For(0, Width, x =>
        {
            var from = (int)(x * perColumn);
            // The extra sample gives a column something to draw even when the sound has fewer
            // samples than the picture has columns.
            var to = Math.Min(sound.Length, (int)((x + 1) * perColumn) + 1);
            DrawWave(bitmap, x, sound.Left.AsSpan(from, to - from));
            DrawSpectrum(bitmap, x, sound, from);
        });
        using var file = File.Create(path);
        bitmap.Encode(file, SKEncodedImageFormat.Png, 90);
    }

    private static void DrawWave(SKBitmap bitmap, int x, ReadOnlySpan<float> samples)
    {
        // Starting at zero keeps the middle line in every column, so silence shows as a thin line.
        float low = 0, high = 0;
        foreach (var sample in samples)
        {
            low = Math.Min(low, sample);
            high = Math.Max(high, sample);
        }

        for (var y = 0; y < WaveHeight; y++)
        {
            var level = 1 - 2f * y / WaveHeight;
            bitmap.SetPixel(x, y, level <= high && level >= low ? new SKColor(255, 138, 112) : new SKColor(24, 20, 48));
        }
    }

    private static void DrawSpectrum(SKBitmap bitmap, int x, Sound sound, int from)
    {
        var values = new Complex[Window];
        for (var i = 0; i < Window && from + i < sound.Length; i++)
        {
            // The Hann window fades both ends to stop false frequencies; past the end of the sound
            // the values stay zero.
            values[i] = sound.Left[from + i] * (0.5 - 0.5 * Math.Cos(2 * Math.PI * i / Window));
        }

        FftSharp.FFT.Forward(values);
        for (var y = 0; y < SpectrumHeight; y++)
        {
            // Rows are spaced by pitch: the top is 16000 Hz, the middle row 800 Hz, the bottom
            // about 40 Hz.
            var hertz = HighestHertz * Math.Pow(LowestHertz / HighestHertz, (double)y / SpectrumHeight);
            // The window halves a tone's peak and the transform splits it in two, so times 4
            // brings a full-scale sine to 0 dB.
            var level = Sound.ToDecibels(values[(int)(hertz * Window / Sound.Rate)].Magnitude / Window * 4);
            // -80 dB and below is black and -10 dB and above brightest; -45 dB gives 0.5.
            var light = Math.Clamp((level + 80) / 70, 0, 1);
            bitmap.SetPixel(x, WaveHeight + y, SKColor.FromHsl((float)(260 - 220 * light), 80, (float)(light * 75)));
        }
    }
}
