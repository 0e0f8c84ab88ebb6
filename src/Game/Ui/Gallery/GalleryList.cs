/*
 * Feeds a scroller from a list of song numbers, and makes up titles and makers from those numbers
 * when a row is asked for. Each tab method passes a filter to Choose, which refills the list and
 * has the scroller reload. The scroller then calls back for the count, the height and the rows.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>A thousand invented songs, of which the tabs choose some.</summary>
public sealed class GalleryList : Component, IListScrollerDelegate
{
    private const int SongCount = 1000;
    private static readonly string[] First = ["Lantern", "Violet", "Paper", "Coral", "Midnight", "Summer", "Golden", "Quiet", "Electric", "Little"];
    private static readonly string[] Second = ["Parade", "Rain", "Signal", "Waltz", "Harbour", "Comet", "Letter", "Market", "Garden", "Step"];
    private static readonly string[] Makers = ["Mio & the Drums", "Street Seven", "Kanade", "The Tall Kites", "Nora Field"];

    [FromScene] private ListScroller _scroller;
    [FromScene] private GalleryRow _rowTemplate;

    private readonly List<int> _songs = [];

    public int GetNumberOfCells(ListScroller scroller) => _songs.Count;

    public float GetCellViewSize(ListScroller scroller, int dataIndex) => _rowTemplate.Rect.Height;

    public ListScrollerCellView GetCellView(ListScroller scroller, int dataIndex, int cellIndex)
    {
        var row = (GalleryRow)scroller.GetCellView(_rowTemplate);
        var song = _songs[dataIndex];
        // Song 123 gives First[3], Second[2], the suffix 2 and Makers[3]: "Coral Signal 2" by The
        // Tall Kites. Songs below 100 get no suffix, and the suffix keeps titles distinct after
        // that.
        row.Show(song, $"{First[song % 10]} {Second[song / 10 % 10]}{(song < 100 ? "" : $" {song / 100 + 1}")}", Makers[song % Makers.Length]);
        return row;
    }

    public void ShowAll(bool on) => Choose(on, _ => true);

    public void ShowNew(bool on) => Choose(on, song => song % 7 == 0);

    public void ShowLiked(bool on) => Choose(on, song => song % 31 == 3);

    protected override void OnWake()
    {
        // The delegate has to be set before Choose makes the scroller reload.
        _scroller.Delegate = this;
        Choose(true, _ => true);
    }

    private void Choose(bool on, Func<int, bool> belongs)
    {
        // A call with false changes nothing, so only the tab being switched on rebuilds the list.
        if (on)
        {
            _songs.Clear();
            _songs.AddRange(Enumerable.Range(0, SongCount).Where(belongs));
            _scroller.ReloadData();
        }
    }
}
