/*
 * Gives a test its own temporary folder of sounds and banks and an AudioSystem that plays them
 * silently. The writing methods return the folder, so calls can be chained up to Load, which runs
 * frames until the bank has loaded or failed. Loop and AudioSystem hold shared state, which is
 * reset around each use, so two of these folders must not be in use at the same time.
 */
using System.Diagnostics;
using Tempolane.Engine;

namespace Tempolane.Tests.Audio;

/// <summary>A folder with sounds of its own, played on the silent device while a test steps the frames by hand.</summary>
public sealed class SoundFolder : IDisposable
{
    private readonly string _path = Directory.CreateTempSubdirectory("sounds").FullName;
    private AudioSystem? _audio;

    public SoundFolder() => Loop.Reset();

    public AudioSystem Audio
    {
        get
        {
            if (_audio == null)
            {
                // Created on first use, so a test can write files before the system exists.
                AudioSystem.Use(_audio = new(Find, new SilentAudioDevice()));
            }
            return _audio;
        }
    }

    /// <summary>
    /// Gives null for a file that does not exist.
    /// </summary>
    public string? Find(string file) => Path.Combine(_path, file) is var path && System.IO.File.Exists(path) ? path : null;

    public SoundFolder Sine(string file, double seconds) => Tones(file, seconds, 0.5f, 441);

    public SoundFolder Tones(string file, double seconds, float volume, params float[] frequencies)
    {
        OggFile.WriteTones(Path.Combine(_path, file), seconds, volume, frequencies);
        return this;
    }

    public SoundFolder File(string file, string text)
    {
        System.IO.File.WriteAllText(Path.Combine(_path, file), text);
        return this;
    }

    /// <summary>
    /// The file name must match the name later given to Load.
    /// </summary>
    public SoundFolder Bank(string name, string cues, string attributes = "") =>
        File($"{name}.bank.xml", $"<Bank name=\"{name}\" {attributes}>{cues}</Bank>");

    public SoundBank Load(string name, bool streamed = false)
    {
        var bank = Audio.Load(name, streamed);
        WaitUntil(() => bank.Status != BankStatus.Loading);
        return bank;
    }

    /// <summary>Lets frames without any length pass until the background is done.</summary>
    public void WaitUntil(Func<bool> condition)
    {
        var waited = Stopwatch.StartNew();
        while (!condition())
        {
            Assert.True(waited.Elapsed < TimeSpan.FromSeconds(30), "nothing came from the background");
            // Frames let finished background work arrive, and their zero length keeps playing
            // sounds where they are.
            Step(0);
            Thread.Sleep(1);
        }
    }

    public void Step(double seconds, int frames = 1)
    {
        // Makes sure the system exists before a frame runs.
        _ = Audio;
        for (var i = 0; i < frames; i++)
        {
            Loop.Current.RunFrame(seconds);
        }
    }

    public void Dispose()
    {
        Loop.Reset();
        AudioSystem.Reset();
        // Comes last, after the system that reads from the folder has been reset.
        Directory.Delete(_path, recursive: true);
    }
}
