using R3;
using Tempolane.Engine;

namespace Vay;

// Opens a locked vocal for its unlock item.
public sealed partial class ZRNSongSelectSceneController
{
    [FromScene] private ZRNSongSelectSongLockOpenDialog _songLockOpenTemplate;
    [FromScene] private ZRNSongSelectSongLockedOpenDialog _songOpenedTemplate;
    [FromScene] private ZRNSongSelectUnlockJacket _unlockJacketRoot;

    private async Task OpenSongLockOpenDialog(int songId)
    {
        if (NoServerNotice.Refuses())
        {
            return;
        }

        // Both change on the way: the vocal becomes owned, and the header goes back to the default vocal.
        var (vocalIndex, target) = (_header.VocalIndex, ZRNSongSelectSongLockOpenDialog.GetOpenTarget(songId));
        var question = OpenDialog(_songLockOpenTemplate);
        question.Setup(songId, vocalIndex);
        if (await question.AwaitSelectedAsync(LeaveToken) != ButtonKind.Ok)
        {
            return;
        }

        _selectedSong.IsUnlockingSong = true;
        try
        {
            if (!await SongRequests.OpenVocalAsync(songId, vocalIndex, _inputGuard).WaitAsync(LeaveToken))
            {
                return;
            }

            using var guard = GlobalCanvasManager.Instance!.InputGuard.Auto();
            await _selectedSong.UnlockSong().FirstAsync(LeaveToken);
            _unlockJacketRoot.Open(songId, target);
            var completed = _unlockJacketRoot.OnCompletedSubject().LastOrDefaultAsync(cancellationToken: LeaveToken);
            SetupOnOpen();

            // Whoever has just opened a vocal wants to play it.
            _header.SelectVocal(vocalIndex);
            await completed;
        }
        finally
        {
            _selectedSong.IsUnlockingSong = false;
        }

        OpenDialog(_songOpenedTemplate).Setup(songId, vocalIndex, target);
    }
}
