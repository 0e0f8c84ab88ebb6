namespace Tempolane.Engine;

/// <summary>What playbacks sound on: a sound card, or silence that takes as long.</summary>
public interface IAudioDevice : IDisposable
{
    /// <summary>Called once a frame, before anybody asks for a playing time.</summary>
    /// <param name="now">The frame's time in seconds.</param>
    void Update(double now);

    /// <summary>Halts everything that sounds, and its time with it.</summary>
    bool IsPaused { get; set; }

    /// <summary>Makes voices ahead, so that this many sounds can start without an allocation.</summary>
    internal void Reserve(int voices);

    internal IVoice CreateVoice(SoundData data, VoiceRange range);
}
