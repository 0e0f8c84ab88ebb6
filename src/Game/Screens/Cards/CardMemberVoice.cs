/*
 * Keeps one card's voice bank loaded and plays cues from it. Load swaps the bank, Play waits until
 * it is ready, and Unload or Dispose cancels that wait before releasing the bank. An empty
 * _bankName means that no bank is held, and Play then does nothing.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Holds the voice bank of one card and plays its lines once the bank has loaded.</summary>
internal sealed class CardMemberVoice : IDisposable
{
    private const double LongestWait = 5;

    private string _bankName = "";
    private CancellationTokenSource? _pending;

    public void Load(CardModel card)
    {
        Unload();
        _bankName = card.CurrentCardImageVoice.MemberVoiceId ?? "";
        if (_bankName.Length > 0)
        {
            SoundManager.Instance.Alive()?.LoadBank(_bankName, isStreamingType: true);
        }
    }

    public void Play(string cueId)
    {
        if (_bankName.Length > 0)
        {
            // Drops a cue still waiting for the bank, so two quick calls during loading play just
            // the later one.
            Cancel();
            _pending = new CancellationTokenSource();
            PlayAsync(_bankName, cueId, _pending.Token).Forget("Playing a card's voice");
        }
    }

    public void Cancel()
    {
        _pending?.Cancel();
        _pending?.Dispose();
        _pending = null;
    }

    public void Unload()
    {
        Cancel();
        if (_bankName.Length > 0)
        {
            SoundManager.Instance.Alive()?.UnloadBank(_bankName);
            _bankName = "";
        }
    }

    public void Dispose() => Unload();

    private static async Task PlayAsync(string bankName, string cueId, CancellationToken token)
    {
        var giveUpAt = GameTime.RealNow + LongestWait;
        await Wait.Until(() => IsLoaded() || GameTime.RealNow > giveUpAt, token);
        // Checked again because the wait also ends after LongestWait seconds without a bank; the
        // cue is then skipped.
        if (IsLoaded())
        {
            SoundManager.Instance!.Play(cueId, bankName);
        }

        bool IsLoaded() => SoundManager.Instance.Alive()?.IsBankLoaded(bankName) == true;
    }
}
