/*
 * Fills the song panel once, on the first frame, from the terms of the coming live. Later changes
 * to those terms are not followed. Texts declared optional may be missing from the scene, and Show
 * passes over them.
 */
using System.Globalization;
using Tempolane.Engine;
using Vay.Ingame;

namespace Vay;

/// <summary>The song that is about to begin.</summary>
public sealed class ZRNMatchingMenuSongInfo : Component
{
    [FromScene] private UIImage _jacket;
    [FromScene] private UITextPro _songName;
    [FromScene(Optional = true)] private UITextPro? _songLevel;
    [FromScene(Optional = true)] private UITextPro? _artistDescription;
    [FromScene] private UITextPro _artistName;
    [FromScene] private UITextPro _vocalName;
    [FromScene(Optional = true)] private UITextPro? _choreographyName;
    [FromScene] private ZRNClearStatusViews _clearStatuses;

    protected override void OnFirstFrame()
    {
        var terms = VolatileContext.Instance.Terms;
        var song = SongModel.Get(terms.SongId);
        _jacket.LoadImage(song.JacketImageAsset);
        _songName.Text = song.Title;
        // The level is that of the Easy chart in the current 2D or 3D mode, whatever difficulty is
        // chosen elsewhere on the screen.
        Show(_songLevel, MasterManager.SongInfoMaster.GetSongLevel(song.Id, ChartPlayer.Difficulty.Easy, terms.Is2D).ToString(CultureInfo.InvariantCulture));
        Show(_artistDescription, song.ArtistTypeText);
        _artistName.Text = song.Artist;
        // The vocal is looked up by song and index together, so the name belongs to the version
        // given in the terms.
        _vocalName.Text = SongVocalModel.Get(song.Id, terms.HeardVocalIndex).VocalName;
        Show(_choreographyName, song.Choreographer);
        _clearStatuses.SetClearStatus(song.Id);
    }

    private static void Show(UITextPro? text, string value)
    {
        if (text != null)
        {
            text.Text = value;
        }
    }
}
