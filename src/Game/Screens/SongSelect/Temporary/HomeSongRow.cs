/*
 * Shows one song and passes a click on to its list. The row holds no selected state of its own:
 * each refresh asks the list through _isChosen, so after the choice has moved, RefreshCellView is
 * enough.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>A song in the home's list.</summary>
public sealed class HomeSongRow : ListScrollerCellView
{
    [FromScene] private UIImage _jacket;
    [FromScene] private RichText _title;
    [FromScene] private RichText _artist;
    [FromScene] private SceneObject _chosen;
    [FromScene] private ZRNClearStatusViews _marks;
    private Func<bool>? _isChosen;
    private Action? _choose;

    public void Show(SongModel song, Func<bool> isChosen, Action choose)
    {
        _isChosen = isChosen;
        _choose = choose;
        _jacket.LoadImage(song.JacketImageAsset, isClear: false);
        _title.Text = song.Title;
        _artist.Text = song.Artist;
        _marks.SetClearStatus(song.Id);
        RefreshCellView();
    }

    /// <summary>
    /// Before the first Show there is no delegate; the comparison with true then hides the mark.
    /// </summary>
    public override void RefreshCellView() => _chosen.SetActive(_isChosen?.Invoke() == true);

    public void Choose() => _choose?.Invoke();
}
