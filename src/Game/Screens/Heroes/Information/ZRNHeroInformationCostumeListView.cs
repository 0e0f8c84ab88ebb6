/*
 * Shows the costumes of one hero in pages of seven and lets the player try one on. Initialize
 * binds arrows, swipes and cells once; Open picks the listed records and hands over to Turn, which
 * settles the page and redraws through UpdateView. A chosen cell leads to ChangeHeroCostume, which
 * has the medal view load the figure and then saves the choice. The figure belongs to the medal
 * view, so the worn costume is read from there and no copy is kept here. Open keeps the current
 * page, while ResetCostume goes back to the first.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The page of a hero's costumes, seven at a time. Any of them can be tried on.</summary>
public sealed class ZRNHeroInformationCostumeListView : Component
{
    public const int CostumeCountByPage = 7;

    private const int _costumeChangeLipSyncPattern = 1;

    [FromScene] private Transform _costumeRoot;
    [FromScene] private Transform _costumePool;
    [FromScene] private UIButton _pageArrowL;
    [FromScene] private UIButton _pageArrowR;
    [FromScene] private ZRNHeroInformationMedalViewSwipeChecker _swipeChecker;
    [FromScene] private ZRNHeroInformationMedalView _heroMedal;

    private int _heroInfoId;
    private int _currentPage;
    private int _maxPage = 1;
    private ZRNHeroCostumeListCell[] _costumeCells = [];
    private CostumeInfoMasterRecord[] _costumeRecords = [];

    /// <summary>No costume has been chosen for this hero yet, so a load says no line.</summary>
    private bool _isResetCostume = true;

    private Character3DModel Hero3DModel => _heroMedal.Hero3DModel;

    /// <summary>
    /// Gives 0 while the figure has no costume model, so a cell is marked as worn only if its
    /// costume id equals 0 too.
    /// </summary>
    private int WornCostumeId => Hero3DModel.CostumeModel?.CostumeInfoId ?? 0;

    public void Initialize()
    {
        Object.SetActive(false);
        // The flag is read when the load ends, not when this line runs, so one subscription serves
        // both the silent first load and later changes.
        Hero3DModel.Loaded.Where(isLoaded => isLoaded && !_isResetCostume).Subscribe(_ => SayCostumeChange()).AddTo(this);
        _pageArrowL.OnAcceptedClickAsObservable().Subscribe(_ => Turn(-1)).AddTo(this);
        _pageArrowR.OnAcceptedClickAsObservable().Subscribe(_ => Turn(1)).AddTo(this);
        _swipeChecker.OnDragged = right => Turn(right ? -1 : 1);
        _costumeCells = [.. _costumePool.Object.GetAllInChildren<ZRNHeroCostumeListCell>(includeInactive: true)];
        foreach (var cell in _costumeCells)
        {
            cell.OnSelected.Subscribe(costumeId => ChangeHeroCostume(costumeId).Forget("Changing a costume")).AddTo(this);
        }
    }

    public void Open(int heroId)
    {
        Object.SetActive(true);
        _heroInfoId = heroId;
        _costumeRecords = [.. MasterManager.CostumeInfoMaster.Records.GetValueOrDefault(heroId, CostumeInfoMasterRecord.Empties).Values.Where(IsListed).OrderBy(costume => costume.ViewOrder)];
        foreach (var (place, costume) in _costumeRecords.Index())
        {
            // The remainder lets more costumes than cells share the pool: with 14 cells, the
            // record at place 14 goes to cell 0 again. The pool must hold a cell as soon as one
            // costume is listed.
            _costumeCells[place % _costumeCells.Length].SetCostumeImage(costume.CostumeInfoId, costume.IconImageAsset);
        }

        _maxPage = HeroPaging.PageCount(_costumeRecords.Length, CostumeCountByPage);
        Turn(0);
    }

    public void UpdateView(bool updatePage)
    {
        if (!updatePage)
        {
            return;
        }

        // The last page may be short: nine costumes leave places 0 to 6 on page 0 and 7 to 8 on
        // page 1.
        var costumes = _costumeRecords.Skip(_currentPage * CostumeCountByPage).Take(CostumeCountByPage).ToList();
        HeroPaging.Deal(_costumeCells, costumes.Count, _costumeRoot, _costumePool);
        foreach (var (place, costume) in costumes.Index())
        {
            _costumeCells[place].Setup(_heroInfoId, costume.CostumeInfoId, costume.CostumeInfoId == WornCostumeId);
        }

        // Hiding the arrows at both ends does not stop a swipe, which still reaches Turn and is
        // settled by Wrap.
        _pageArrowL.SetActive(_currentPage > 0);
        _pageArrowR.SetActive(_currentPage + 1 < _maxPage);
    }

    public async Task ChangeHeroCostume(int costumeId)
    {
        // A loading hero ignores the change, so it must not be saved either.
        if (costumeId == WornCostumeId || Hero3DModel.IsLoading)
        {
            return;
        }

        // Must be cleared before the load starts, because the Loaded handler checks it to decide
        // whether the hero speaks.
        _isResetCostume = false;
        // The page can move to another hero during the await, so the choice is saved under the id
        // held here.
        var heroId = _heroInfoId;
        await _heroMedal.SetAndLoadCharacter(heroId, costumeId);
        HeroCostumeDataModel.Get().GetCostume(heroId).selectCostumeId = costumeId;
        HeroCostumeDataModel.SaveLocalData();
        // If the view went away during the load, the argument is false and UpdateView returns
        // before it touches a cell.
        UpdateView(updatePage: this.IsAlive());
    }

    public void ButtonEnable(bool isEnable) => Array.ForEach(_costumeCells, cell => cell.ButtonEnable(isEnable));

    public void ResetCostume(int heroId)
    {
        (_isResetCostume, _heroInfoId, _currentPage) = (true, heroId, 0);
        Array.ForEach(_costumeCells, cell => cell.ResetCostumeId());
    }

    /// <summary>From the start of its period on; after the end only for those who own it.</summary>
    private static bool IsListed(CostumeInfoMasterRecord costume)
    {
        var period = MasterManager.DatetimeInfoMaster.Records.GetValueOrDefault(costume.DatetimeInfoId, DatetimeInfoMasterRecord.Empty);
        // A costume whose period ended yesterday stays listed for an owner and drops out for
        // others; one that has not started is left out even when owned.
        return TimeUtils.CheckIsPast(period.StartDt) && (!TimeUtils.CheckIsPast(period.EndDt) || CostumeModel.Get(costume.HeroInfoId, costume.CostumeInfoId).Inventory.Owned);
    }

    private void Turn(int pages)
    {
        // Turn(0) is useful too: it fits the kept page into a page count that Open has just
        // changed.
        _currentPage = HeroPaging.Wrap(_currentPage + pages, _maxPage);
        UpdateView(updatePage: true);
    }

    private void SayCostumeChange()
    {
        Hero3DModel.CharacterVoice?.PlayVoice(HeroModel.Get(_heroInfoId).SearchVoiceCueId(ExcelAsset.HeroVoicePattern.SceneType.CostumeChange), _costumeChangeLipSyncPattern);
        Hero3DModel.CharacterFacial?.UnbindLipSyncAfterVoiceEnd(_costumeChangeLipSyncPattern).Forget("Ending a hero's lip sync");
    }
}
