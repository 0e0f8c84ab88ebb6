/*
 * Shows the jacket and name of what was opened, using the same naming as the dialog that asked for
 * the price.
 */
using Tempolane.Engine;
using static Vay.SongSelect.Utils;

namespace Vay;

/// <summary>Announces the song or vocal that has just been opened.</summary>
public sealed partial class ZRNSongSelectSongLockedOpenDialog : BaseDialog
{
    [FromScene] private UIImage _songImage;
    [FromScene] private RichText _songTitle;

    protected override string AnimOpenClipName => "Common_Release_In_Ani";

    protected override string AnimCloseClipName => "Common_Release_Out_Ani";

    protected override int AnimOpenHash => Animator.Hash("SongSelect_SongLockOpen_In_Ani");

    protected override int AnimCloseHash => Animator.Hash("SongSelect_SongLockOpen_Out_Ani");

    /// <summary>
    /// The caller passes the target because it can't be worked out afterwards: once a song is no
    /// longer locked, GetOpenTarget answers Vocal.
    /// </summary>
    public void Setup(int songId, int vocalIndex, OpenTarget target)
    {
        _songImage.LoadImage(SongModel.Get(songId).JacketImageAsset);
        _songTitle.Text = ZRNSongSelectSongLockOpenDialog.NameOf(songId, vocalIndex, target);
    }
}
