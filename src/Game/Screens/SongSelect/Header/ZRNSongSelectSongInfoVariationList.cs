/*
 * Shows a song's vocal versions as a looping wheel whose cells share one context. UpdateData puts
 * the song id there and passes the items on, while the subscriptions made in Initialize let the
 * scroller move the wheel and report the selected index to a single replaceable callback.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

public sealed class ZRNSongSelectSongInfoVariationContext
{
    public int SongId { get; set; }
}

/// <summary>A carousel with one jacket for each vocal version of a song.</summary>
public sealed class ZRNSongSelectSongInfoVariationList : LoopWheel<int, ZRNSongSelectSongInfoVariationContext>
{
    [FromScene] private WheelScroller _scroller;
    [FromScene] private ZRNSongSelectSongInfoVariationListCell _cellTemplate;

    private Action<int>? _onSelectionChanged;

    protected override WheelCell<int, ZRNSongSelectSongInfoVariationContext> CellTemplate => _cellTemplate;

    public void UpdateData(int songId, IReadOnlyList<int> items)
    {
        // Set before UpdateContents, because a cell takes the song id from the context, not from
        // its item, when it loads its jacket.
        Context.SongId = songId;
        UpdateContents(items);
        _scroller.Count = items.Count;
    }

    public void SetSelectionChangedCallback(Action<int>? callback) => _onSelectionChanged = callback;

    protected override void Initialize()
    {
        _scroller.PositionChanged.AsObservable().Subscribe(UpdatePosition).AddTo(this);
        _scroller.SelectionChanged.AsObservable().Subscribe(index => _onSelectionChanged?.Invoke(index)).AddTo(this);
    }

    [Sample("SongVariationList")]
    private static async Task Sample(Preview preview) =>
        (await preview.TemplateAsync<ZRNSongSelectSongInfoVariationList>()).UpdateData(preview.Get("song", 100100), [100, 101, 102]);
}
