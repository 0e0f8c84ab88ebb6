using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Notes that sound by themselves fade while the player misses them.</summary>
internal sealed class AutoNoteVolume
{
    private float _currentVariableNoteSEVolume = 1;

    /// <summary>The last note was hit.</summary>
    public bool IsRising { get; set; } = true;

    public void Update(NoteSEController sounds)
    {
        if (IngameSettingsAsset.UseAsset is not { } settings)
        {
            return;
        }

        var duration = IsRising ? settings.VariableNoteSEVolumeUpDuration : settings.VariableNoteSEVolumeDownDuration;
        var step = duration == 0 ? 1 : GameTime.RealDelta / duration;
        _currentVariableNoteSEVolume = Math.Clamp(_currentVariableNoteSEVolume + (IsRising ? step : -step), 0, 1);
        sounds.UpdateVariableVolume(_currentVariableNoteSEVolume);
    }
}
