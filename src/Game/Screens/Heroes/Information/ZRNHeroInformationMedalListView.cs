/*
 * Shows a hero's medal steps in pages of ten, the medals held and the note bonuses reached.
 * Initialize runs once; Open then loads a hero, turns to the page of the current step and starts
 * spending the medals. The display follows _currentMedalUse and _currentMedalHave rather than the
 * model, because the model holds the final counts while the count-up is still moving these two.
 * TurnTo settles the page, UpdateView refreshes texts, and ShowPage deals the cells.
 */
using System.Globalization;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The page of a hero's medal steps, ten at a time, with the note bonuses reached.</summary>
public sealed partial class ZRNHeroInformationMedalListView : Component
{
    public const int MedalCountByPage = 10;

    /// <summary>
    /// Bonuses come in thousandths of a percent: 1500 is shown as 1.50%.
    /// </summary>
    private const float BonusPerPercent = 1000;

    private readonly Subject<HeroMedalStepMasterRecord> _onHoldReward = new();

    [FromScene] private UIImage _medalImage;
    [FromScene] private RichText _medalCountText;

    /// <summary>Like the next list in the order of <see cref="NoteBonusType"/>, from Tap on.</summary>
    [FromScene] private List<RichText?> _notesBonusTexts = [];
    [FromScene] private List<ZRNCallItemDialog?> _callItemDialogList = [];
    [FromScene] private Transform _medalRoot;
    [FromScene] private Transform _medalPool;
    [FromScene] private SceneObject _lastPageRoot;
    [FromScene] private UIButton _pageArrowL;
    [FromScene] private UIButton _pageArrowR;
    [FromScene] private ZRNHeroInformationMedalViewSwipeChecker _swipeChecker;
    [FromScene(Optional = true)] private int _medalCountMax = 99999;

    private HeroModel _model = HeroModel.Empty;
    private ZRNHeroInformationMedalCell[] _medalCells = [];
    /// <summary>
    /// Cells in use are the first ones of _medalCells, up to this number; the count-up relies on
    /// that to update them and to find the last one.
    /// </summary>
    private int _shownCells;
    private int _currentPage;
    private int _maxPage = 1;
    private int _stepNum;
    private int _currentMedalHave;
    private int _currentMedalUse;

    public Observable<HeroMedalStepMasterRecord> OnHoldReward => _onHoldReward;

    public void Initialize()
    {
        Object.SetActive(false);
        // The arrows go through Wrap, whereas a swipe relies on the clamp in TurnTo and so stops
        // at the first and last page.
        _pageArrowL.OnAcceptedClickAsObservable().Subscribe(_ => TurnTo(HeroPaging.Wrap(_currentPage - 1, _maxPage))).AddTo(this);
        _pageArrowR.OnAcceptedClickAsObservable().Subscribe(_ => TurnTo(HeroPaging.Wrap(_currentPage + 1, _maxPage))).AddTo(this);
        _swipeChecker.OnDragged = right => TurnTo(_currentPage + (right ? -1 : 1));
        BindSpeedUpButton();
        _medalCells = [.. _medalPool.Object.GetAllInChildren<ZRNHeroInformationMedalCell>(includeInactive: true)];
        foreach (var cell in _medalCells)
        {
            cell.OnHoldReward.Subscribe(_onHoldReward.OnNext).AddTo(this);
        }
    }

    public void Open(int heroId)
    {
        // Comes first, because a running count-up would go on changing the counts of the new hero,
        // and because UpdateMedalUse refuses to start while _use is set.
        CancelCountUp();
        Object.SetActive(true);
        _model = HeroModel.Get(heroId);
        _stepNum = _model.MedalStepMaster?.Count ?? 0;
        // Online, one page follows the pages of steps. It has no records of its own, which is how
        // ShowPage knows to show _lastPageRoot.
        _maxPage = HeroPaging.PageCount(_stepNum, MedalCountByPage) + (_stepNum > 0 && !DebugSettingsAsset.IsOffline ? 1 : 0);
        _medalImage.LoadHidden(_model.MedalItemModel.ImageAsset);
        (_currentMedalUse, _currentMedalHave) = (_model.UsedMedalCount, _model.MedalItemModel.count);
        // With 10 steps reached this is page 1, where step 11 waits. With all of 30 reached it is
        // page 3, the extra one; offline, TurnTo clamps it to the last page of steps.
        TurnTo(_model.GetCurrentMedalStep(_currentMedalUse) / MedalCountByPage);
        UpdateMedalUse().Forget("Using medals");
    }

    public void UpdateView(bool updatePage, bool playEffect)
    {
        // With the default limit, 99999 is shown in full and 100000 as 99999+; a count below zero
        // is shown as 0.
        _medalCountText.Text = _currentMedalHave > _medalCountMax
            ? string.Create(CultureInfo.InvariantCulture, $"{_medalCountMax}+")
            : Math.Max(0, _currentMedalHave).ToString(CultureInfo.InvariantCulture);
        ShowBonuses();
        if (updatePage)
        {
            ShowPage(playEffect);
        }
    }

    private void TurnTo(int page, bool playEffect = false)
    {
        // _maxPage must be at least 1, since Math.Clamp throws when the upper bound is below the
        // lower one.
        _currentPage = Math.Clamp(page, 0, _maxPage - 1);
        UpdateView(updatePage: true, playEffect);
    }

    private void ShowBonuses()
    {
        // Skips the first bonus and numbers the rest from 0 again, so the second bonus lands on
        // the first entry of both lists. A list that is too short, or has an empty entry, is
        // passed over.
        foreach (var (type, bonus) in _model.GetCurrentMedalNoteBonuses(_currentMedalUse).Skip(1).Index())
        {
            var percent = bonus / BonusPerPercent;
            _notesBonusTexts.ElementAtOrDefault(type)?.Text = string.Create(CultureInfo.InvariantCulture, $"{percent:F2}%");
            if (_callItemDialogList.ElementAtOrDefault(type) is { itemId.Length: > 0 } explanation)
            {
                // The dialog gets the unrounded number: a bonus of 1234 reads 1.23% in the list
                // and 1.234 here.
                explanation.changeValue = percent.ToString(CultureInfo.InvariantCulture);
                explanation.changeTextList = [_model.HeroShortName];
                explanation.Init();
            }
        }
    }

    private void ShowPage(bool playEffect)
    {
        // Worked out from the displayed count, so a page turned to in the middle of a count-up
        // shows the progress reached so far.
        var (step, surplus) = (_model.GetCurrentMedalStep(_currentMedalUse), _model.GetSurplusMedalCount(_currentMedalUse));
        var records = _model.MedalStepMaster?.Values.Skip(_currentPage * MedalCountByPage).Take(MedalCountByPage).ToList() ?? [];
        _shownCells = records.Count;
        _medalRoot.Object.SetActive(_shownCells > 0);
        HeroPaging.Deal(_medalCells, _shownCells, _medalRoot, _medalPool);
        foreach (var (place, record) in records.Index())
        {
            _medalCells[place].Setup(_model, record, step, surplus, playEffect);
        }

        _lastPageRoot.SetActive(_shownCells == 0 && !DebugSettingsAsset.IsOffline);
        _pageArrowL.SetActive(_currentPage > 0);
        _pageArrowR.SetActive(_currentPage == 0 ? _shownCells > 0 : _currentPage + 1 < _maxPage);
    }
}
