using Tempolane.Engine;

namespace Vay;

/// <summary>Plays the cues of a list by their place in it, and can stop the newest.</summary>
public sealed class SoundPlayer : Component
{
    [FromScene(Optional = true)] private List<string> _cueList = [];
    [FromScene(Optional = true)] private bool _mute;
    private SoundManager.PlaybackContext? _context;

    public void PlaySound(int index)
    {
        if (!_mute && index >= 0 && index < _cueList.Count)
        {
            _context = SoundManager.Instance.Alive()?.PlayByCueId(_cueList[index]);
        }
    }

    public void StopSound()
    {
        _context?.Stop();
        _context = null;
    }
}
