using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Notes that sound by themselves fade while the player misses them.</summary>
internal sealed class AutoNoteVolume
{
    private float _currentVariableNoteSEVolume = 1;

    /// <summary>Up after a hit, down after a miss.</summary>
    private bool _upOrDownVariableNoteSEVolume = true;

    public void OnJudged(NoteControllerBase.Grade grade) => _upOrDownVariableNoteSEVolume = grade != NoteControllerBase.Grade.Miss;

    /// <returns>The volume from this frame on.</returns>
    public float UpdateVariableNoteSEVolume()
    {
        if (IngameSettingsAsset.UseAsset is not { } settings)
        {
            return _currentVariableNoteSEVolume;
        }

        var duration = _upOrDownVariableNoteSEVolume ? settings.VariableNoteSEVolumeUpDuration : settings.VariableNoteSEVolumeDownDuration;
        var step = duration == 0 ? 1 : GameTime.RealDelta / duration;
        return _currentVariableNoteSEVolume = Math.Clamp(_currentVariableNoteSEVolume + (_upOrDownVariableNoteSEVolume ? step : -step), 0, 1);
    }
}
