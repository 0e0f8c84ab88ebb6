/*
 * Supplies a horizontal scroller with cells and passes their taps on as hero ids. Show rebuilds
 * _heroIds and reloads; the scroller then asks back for the count, the widths and the cells, all
 * indexed by that list. ScrollPosition moves the view and then calls Show itself, so it also
 * serves as a refresh.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Feeds the hero list with the heroes whose period is open.</summary>
public sealed partial class ZRNHeroListHeroListView : Component, IListScrollerDelegate
{
    private const int CellsInView = 7;
    /// <summary>
    /// Three cells on either side of the middle one make up the seven in view.
    /// </summary>
    private const int CellsBesideMiddle = 3;

    private readonly Subject<int> _onHeroSelectedSubject = new();

    [FromScene] private ZRNHeroListHeroListCell _cellPrefab;
    [FromScene] private ScrollView _scrollView;

    private List<int> _heroIds = [];
    private List<int> _heroIdsWithMedalUpdate = [];

    /// <summary>
    /// Null while the scroller has no active cell.
    /// </summary>
    public RectTransform? FirstCell => _scrollView.ListScroller.ActiveCellViews.ElementAtOrDefault(0)?.Rect;

    public Observable<int> OnHeroSelectedAsObservable() => _onHeroSelectedSubject;

    public void Show()
    {
        _scrollView.ListScrollerDelegate ??= this;
        _scrollView.CellViewInstantiated = CellViewInstantiated;
        // The ids must be complete before the reload below, during which the scroller asks for
        // cells by their index.
        _heroIds = GetHeroIds();
        if (!DebugSettingsAsset.IsOffline)
        {
            // Searches _heroIds, so it comes after they are filled. If a step needs 30 medals and
            // 12 are left over from before, 18 in hand are enough for the mark; a hero without a
            // next step gets none.
            _heroIdsWithMedalUpdate = GetHeroIdsWithMedalUpdate();
        }

        _scrollView.ReloadKeepScrollPosition();
        _scrollView.ListScroller.FocusRow(0);
    }

    public void Hide() => _scrollView.ClearAll();

    /// <summary>Brings a hero into the middle of the view, as far as the ends allow.</summary>
    public void ScrollPosition(int heroId)
    {
        if (_heroIds.IndexOf(heroId) is >= 0 and var index)
        {
            // The first cell in view. With 20 heroes, index 10 gives 7, which puts the hero in the
            // middle of 7 to 13. From index 17 on it stays at 13, so that the last seven fill the
            // view.
            var first = index < _heroIds.Count - CellsBesideMiddle ? index - CellsBesideMiddle : _heroIds.Count - CellsInView;
            _scrollView.SetPosition((_cellPrefab.Rect.Width + _scrollView.ListScroller.Spacing) * first);
        }

        // Keeps the position set above but focuses row 0, so the hero's own row has to be focused
        // afterwards.
        Show();
        _scrollView.ListScroller.FocusRow(_heroIds.IndexOf(heroId));
    }

    public int GetNumberOfCells(ListScroller scroller) => _heroIds.Count;

    public float GetCellViewSize(ListScroller scroller, int dataIndex) => _cellPrefab.Rect.Width;

    public ListScrollerCellView GetCellView(ListScroller scroller, int dataIndex, int cellIndex)
    {
        var cell = (ZRNHeroListHeroListCell)scroller.GetCellView(_cellPrefab);
        var hero = HeroModel.Get(_heroIds[dataIndex]);
        // A hero whose period is open but who is not IsShowList still gets a cell, only locked.
        cell.Setup(new ZRNHeroListHeroListCell.ViewModel(
            hero.Id, hero.StandingImageAssetName, hero.VerticalHeroNameImageAssetName, IsDispEventIcon: false, _heroIdsWithMedalUpdate.Contains(hero.Id), IsLocked: !hero.IsShowList));
        return cell;
    }

    protected override void OnDestroy() => _onHeroSelectedSubject.Dispose();

    private static List<int> GetHeroIds()
    {
        var (now, periods) = (ServerDateTime.AppNow, MasterManager.DatetimeInfoMaster);
        // The start is exclusive and the end inclusive: at the exact start a hero is still
        // missing, at the exact end still there.
        return [.. MasterManager.HeroInfoMaster.Records.Values
            .Where(hero => periods.GetStartDate(hero.DatetimeInfoId) < now && now <= periods.GetEndDate(hero.DatetimeInfoId))
            .OrderBy(hero => hero.ViewOrder).Select(hero => hero.Id)];
    }

    /// <summary>The heroes whose next step the medals in hand would complete.</summary>
    private List<int> GetHeroIdsWithMedalUpdate() => _heroIds.FindAll(heroId =>
        HeroModel.Get(heroId) is var hero && hero.GetNextStepInfo() is { } next && hero.MedalItemModel.count >= next.NeedItemCount - hero.GetSurplusMedalCount());

    private void CellViewInstantiated(ListScroller scroller, ListScrollerCellView view)
    {
        var cell = (ZRNHeroListHeroListCell)view;
        // Runs as a cell is created and not each time it is filled, so a tap is reported once.
        cell.Initialize();
        cell.OnHeroSelectedAsObservable().Subscribe(_onHeroSelectedSubject.OnNext).AddTo(cell);
    }
}
