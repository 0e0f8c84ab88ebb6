using Tempolane.Engine;
using PlaybackContext = Vay.SoundManager.PlaybackContext;

namespace Vay.Ingame;

/// <summary>What is heard on the waiting stage: its crowd, and the music of the entrance.</summary>
internal sealed class EntranceSounds
{
    private PlaybackContext? _cheersContext;
    private PlaybackContext? _debayashiContext;
    private bool _isOver;

    /// <summary>Begins when no bank is loading any more, unless it was stopped by then.</summary>
    public async Task PlayAsync(CancellationToken cancellationToken)
    {
        _isOver = false;
        var sound = SoundManager.Instance!;
        await Wait.Unless(() => !sound.IsBankLoading(), cancellationToken);
        if (_isOver)
        {
            return;
        }

        _cheersContext = sound.PlayByCueId("AMB_Ingame_Cheers");
        _debayashiContext = sound.PlayByCueId("BGM_Matching_Tornvale");
    }

    public void Stop()
    {
        _isOver = true;
        _debayashiContext?.Stop();
        _cheersContext?.Stop();
        _debayashiContext = _cheersContext = null;
    }
}
