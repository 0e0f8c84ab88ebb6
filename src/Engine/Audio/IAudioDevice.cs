namespace Tempolane.Engine;

/// <summary>What playbacks sound on: a sound card, or silence that takes as long.</summary>
public interface IAudioDevice : IDisposable
{
    /// <summary>Called once a frame, before anybody asks for a playing time.</summary>
    /// <param name="now">The frame's time in seconds.</param>
    void Update(double now);

    /// <summary>Halts everything that sounds, and its time with it.</summary>
    bool IsPaused { get; set; }

    /// <summary>How it has played since it was opened.</summary>
    internal DeviceHealth Health => default;

    /// <summary>Makes voices ahead, so that this many sounds can start without an allocation.</summary>
    internal void Reserve(int voices);

    internal IVoice CreateVoice(SoundData data, VoiceRange range);
}

/// <param name="IsLost">It will never play again, as after the end of its sound server.</param>
/// <param name="IsStuck">It has taken nothing for a second.</param>
/// <param name="IsUnheard">It plays into nothing, as its server has no real output.</param>
/// <param name="Gaps">How often it had nothing to play.</param>
/// <param name="IsServer">A sound server lies between it and us.</param>
/// <param name="Moves">Changes whenever outputs come or go.</param>
internal readonly record struct DeviceHealth(bool IsLost, bool IsStuck, bool IsUnheard, int Gaps, bool IsServer, int Moves = 0);
