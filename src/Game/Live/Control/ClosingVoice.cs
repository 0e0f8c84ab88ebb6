using PlaybackContext = Vay.SoundManager.PlaybackContext;

namespace Vay.Ingame;

/// <summary>What is said under applause when the song is over.</summary>
internal sealed class ClosingVoice
{
    private const string ApplauseCue = "SE_CLR_APP";

    private PlaybackContext? _endProductionVoiceContext;
    private PlaybackContext? _clapContext;

    /// <summary>Begins at the first call. A voice that cannot be played counts as spoken.</summary>
    /// <param name="cueId">Empty for nothing.</param>
    public bool IsSpoken(string cueId)
    {
        if (cueId.Length > 0 && _endProductionVoiceContext == null)
        {
            _endProductionVoiceContext = SoundManager.Instance!.PlayByCueId(cueId);
            if (_endProductionVoiceContext != null)
            {
                _clapContext = SoundManager.Instance.PlayByCueId(ApplauseCue);
                return false;
            }
        }

        if (_endProductionVoiceContext is { IsPlayEnd: false })
        {
            return false;
        }

        _clapContext?.Stop();
        return true;
    }
}
