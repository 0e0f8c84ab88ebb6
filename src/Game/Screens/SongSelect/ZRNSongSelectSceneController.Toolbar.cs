using R3;
using Tempolane.Engine;
using static Vay.SongSelect.Utils;

namespace Vay;

// Filter, order, tickets and the toggles around the wheel.
public sealed partial class ZRNSongSelectSceneController
{
    private const string ToggleSeCueId = "SE_SongSelect_Toggle";

    [FromScene] private List<Image> _bgBoard;
    [FromScene] private Sprite _bgSprite;
    [FromScene] private string _practiceBgKey;
    private Sprite? _practiceBgSprite;
    [FromScene] private UIButton _filterButton;
    [FromScene] private Plate _filterMark;
    [FromScene] private Color _filterButtonFilteredColor;
    [FromScene] private UIButton _clearFilterButton;
    [FromScene] private UIButton _sortButton;
    [FromScene] private SceneObject _DownBtm;
    [FromScene] private SceneObject _UpBtm;
    [FromScene] private UIButton _ticketButton;
    [FromScene] private SceneObject _normalTicket;
    [FromScene] private RichText _normalTicketNum;
    [FromScene] private SceneObject _collaborationTicket;
    [FromScene] private RichText _collaborationTicketNum;
    [FromScene] private UIImage _collaborationTicketIcon;
    [FromScene] private ZRNCallItemDialog _collaborationTicketDialog;
    [FromScene] private Toggle _practiceToggle;
    [FromScene] private Toggle _scoreRankingToggle;
    [FromScene] private UIButton _streamerModeButton;
    [FromScene] private ZRNSongSelectFilterSetting _filterSettingTemplate;
    [FromScene] private ZRNSongSelectSortSetting _sortSettingTemplate;

    private Color _filterButtonDefaultColor;

    /// <summary>The ticket of the running collaboration event; 0 without one.</summary>
    public int CollaborationSongTicketItemId { get; private set; }

    private static int CheckCollabEvent(EventModel? current) =>
        current is { EventType: PBCommonEvent.EventType.Collabo, Period: EventModel.PeriodType.Open }
        && current.SongInfoList.Values.FirstOrDefault(entry => SongListFilter.FilterCollabSong(entry.Song.Id)) is { } collab
            ? MasterManager.SongSoundMaster.GetRecord(collab.Song.Id, SongSoundMaster.DefaultVocalIndex)?.OpenItemInfoId ?? 0
            : 0;

    private static void OpenStreamerSetting() => SceneSystem.Instance!
        .LoadSubSceneAsync<Gpf.SceneBase>(SceneKeyDef.Config, new ZRNConfigSceneEntryParam { songSelectStreamer = true }, SceneSystem.Instance.CurrentMainScene)
        .Forget("Opening the settings");

    private void BindToolbar()
    {
        _filterButtonDefaultColor = _filterMark.Color;
        _songStage.OnGroundChanged = ground =>
        {
            _bgSprite = ground;
            ShowGround();
        };
        _filterButton.OnAcceptedClickAsObservable().Subscribe(_ => OpenSetting(_filterSettingTemplate)).AddTo(this);
        _sortButton.OnAcceptedClickAsObservable().Subscribe(_ => OpenSetting(_sortSettingTemplate)).AddTo(this);
        _clearFilterButton.OnAcceptedClickAsObservable().Subscribe(_ => ClearFilter()).AddTo(this);
        _ticketButton.OnAcceptedClickAsObservable()
            .Subscribe(_ => NewDialogManager.I.OpenPossessionTicketDialog()?.SetDisableLifetimeParent(_root).Setup(PBCommonItem.ItemType.Songticket)).AddTo(this);
        _streamerModeButton.OnAcceptedClickAsObservable().Subscribe(_ => OpenStreamerSetting()).AddTo(this);
        _practiceToggle.Changed.Add(OnPracticeToggled);
        _scoreRankingToggle.Changed.Add(OnScoreRankingToggled);
    }

    private void SetupToolbar()
    {
        var hasRanking = _currentScoreRankingEvent != null && !IsInIDRoom && !DebugSettingsAsset.IsOffline;
        _scoreRankingToggle.Object.SetActive(hasRanking);
        _scoreRankingToggle.SetSilently(hasRanking && _scoreRankingToggle.IsOn);
        _scroller.SetisScoreRankingToggle(_scoreRankingToggle.IsOn);
        _practiceToggle.Object.SetActive(!IsInIDRoom);
        _practiceToggle.SetSilently(_practiceToggle.IsOn && !IsInIDRoom && !_scoreRankingToggle.IsOn);
        OnChangedPracticeToggle(_practiceToggle.IsOn);
        CollaborationSongTicketItemId = CheckCollabEvent(_currentEvent);
        if (CollaborationSongTicketItemId != 0)
        {
            _collaborationTicketIcon.LoadImage(ItemModel.Get(CollaborationSongTicketItemId).ImageAsset);
            _collaborationTicketDialog.itemId = FormattableString.Invariant($"TXT_GEN@Name_Item_{CollaborationSongTicketItemId}");
        }

        UpdateTicketNum();
    }

    private void UpdateTicketNum()
    {
        var isOnline = !DebugSettingsAsset.IsOffline;
        _ticketButton.SetActive(isOnline);
        _normalTicket.SetActive(isOnline);
        _collaborationTicket.SetActive(isOnline && CollaborationSongTicketItemId != 0);
        _normalTicketNum.SetCount(ItemModel.Get(NormalSongTicketItemId).count);
        _collaborationTicketNum.SetCount(CollaborationSongTicketItemId == 0 ? 0 : ItemModel.Get(CollaborationSongTicketItemId).count);
    }

    private void ShowFilterState()
    {
        _filterMark.Color = _filterSetting.isFiltered ? _filterButtonFilteredColor : _filterButtonDefaultColor;
        var isDescending = _filterSetting.SortOrder == SongSelectSortOrder.Descending;
        _DownBtm.SetActive(isDescending);
        _UpBtm.SetActive(!isDescending);
        if (SongListOrder.LabelOf(_filterSetting) is { } label)
        {
            _sortButton.SetButtonText(label);
        }
    }

    private void OpenSetting(SongFilterDialog template)
    {
        var dialog = OpenDialog(template);
        dialog.Set(_filterSetting);
        dialog.OnSelected.Where(kind => kind == ButtonKind.Ok).Subscribe(_ => OnSettingChanged());
    }

    private void ClearFilter()
    {
        _filterSetting.ConditionFilter.Clear();
        _filterSetting.AttributeColorFilter.Clear();
        _filterSetting.HeroFilter.Clear();
        SongFilterModel.SaveLocalData();
        OnSettingChanged();
    }

    private void OnSettingChanged()
    {
        _songId = RandomSongId;
        UpdateSongListStatus();
        UpdateView();
    }

    private void OnPracticeToggled(bool isOn)
    {
        SoundManager.Instance.Alive()?.PlayByCueId(ToggleSeCueId);
        OnChangedPracticeToggle(isOn);
        if (isOn && _scoreRankingToggle.IsOn)
        {
            _scoreRankingToggle.SetSilently(false);
            OnChangedScoreRankingToggle(false);
        }
    }

    private void OnScoreRankingToggled(bool isOn)
    {
        SoundManager.Instance.Alive()?.PlayByCueId(ToggleSeCueId);
        OnChangedScoreRankingToggle(isOn);
        if (isOn && _practiceToggle.IsOn)
        {
            _practiceToggle.SetSilently(false);
            OnChangedPracticeToggle(false);
        }
    }

    private void OnChangedPracticeToggle(bool isOn)
    {
        _scroller.SetIsPractice(isOn);
        ShowGround();
    }

    private void ShowGround()
    {
        var sprite = _practiceToggle.IsOn ? _practiceBgSprite ??= Assets.Get<Sprite>(_practiceBgKey, this) : _bgSprite;
        _bgBoard.ForEach(image => image.Sprite = sprite);
    }

    private void OnChangedScoreRankingToggle(bool isOn)
    {
        _scroller.SetisScoreRankingToggle(isOn);
        UpdateSongListStatus();
        UpdateView();
        OnScrollStop();
    }
}
