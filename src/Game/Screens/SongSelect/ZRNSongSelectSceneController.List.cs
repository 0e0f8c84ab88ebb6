using Tempolane.Engine;
using static Vay.SongSelect.Utils;

namespace Vay;

// Builds the shown list, follows the wheel and plays the previews.
public sealed partial class ZRNSongSelectSceneController
{
    private const string ScrollSeCueId = "SE_SongSelect_Roll";

    [FromScene] private SceneObject _noSongs;

    private readonly List<int> _songListDatasCache = [];
    private List<int> _songListDatas = [];
    private SongFilterModel _filterSetting = new();
    private EventModel? _currentEvent;
    private ScoreRankingEventModel? _currentScoreRankingEvent;
    private int _currentScoreRankingSongId;
    private int _settledIndex = -1;
    private bool _allowLoopScroll = true;
    private bool _isInit;
    private bool _hasSounds;

    /// <summary>The ids on the wheel, in their order.</summary>
    public IReadOnlyList<int> ShownSongs => _songListDatas;

    public static void StopBGM() => BgmManager.Instance.Alive()?.SetVolume(0);

    public void StopMusicHomeBGM()
    {
        if (!IsOmakaseSelected)
        {
            StopBGM();
        }
    }

    /// <summary>Applies the player's filter and order to the wheel and keeps the current song where it is still listed.</summary>
    public void UpdateSongListStatus()
    {
        var isRanking = _scoreRankingToggle.IsOn && _currentScoreRankingEvent != null;
        if (isRanking)
        {
            _songId = _currentScoreRankingSongId;
            _songListDatas = [_songId];
        }
        else
        {
            var filter = new SongListFilter(_filterSetting, _currentEvent, _currentScoreRankingEvent);
            _songListDatas = SongListOrder.Sort(_songListDatasCache.Where(filter.CalcFilterResult), _filterSetting);
        }

        if (IsChoosing && !_songListDatas.Contains(_songId))
        {
            _songId = RandomSongId;
            BgmManager.Instance.Alive()?.SetVolume(1);
        }

        _scroller.UpdateData(_songListDatas);
        _scroller.JumpTo(Math.Max(0, _songListDatas.IndexOf(_songId)));
        _scroller.GetCellContainer.Object.SetActive(_songListDatas.Count != 1);
        _noSongs.SetActive(!isRanking && _songListDatas.Count == 1 && _filterSetting.isFiltered);
        _settledIndex = -1;
    }

    protected override void OnUpdate()
    {
        if (!_isInit || _isLocked)
        {
            return;
        }

        var index = _scroller.NearestIndex;

        // A flick stops at the random entry instead of going round.
        if (!_allowLoopScroll && !_scroller.ScrollContext.isAllowForceScroll && index == 0 && !_scoreRankingToggle.IsOn && !_scroller.IsDragging)
        {
            _scroller.JumpTo(0);
            _allowLoopScroll = true;
        }

        if (_scroller.IsDragging)
        {
            _allowLoopScroll = false;
        }
        else if (!_scroller.IsScrolling && index != _settledIndex)
        {
            _settledIndex = index;
            if (index != 0)
            {
                _selectedSong.LockCheck();
            }

            OnScrollStop();
        }
        else if (!_scroller.IsScrolling && BgmManager.Instance.Alive() is { IsPreviewOver: true } music)
        {
            music.StopMusicPreview();
            OnScrollStop();
        }
    }

    private void SetupOnOpen()
    {
        _hasSounds = true;
        _songDetail.Object.SetActive(false);
        _currentEvent = EventModel.GetCurrent() is { IsEmpty: false } current ? current : null;
        _currentScoreRankingEvent = ScoreRankingEventModel.GetCurrent() is { IsEmpty: false } ranking ? ranking : null;
        _currentScoreRankingSongId = _currentScoreRankingEvent?.SongInfo.Id ?? RandomSongId;
        _scroller.SetEvents(_currentEvent, _currentScoreRankingEvent);
        _isScoreRankingSelect = false;
        _songListDatasCache.Clear();
        _songListDatasCache.Add(RandomSongId);
        _songListDatasCache.AddRange(MasterManager.SongInfoMaster.Records.Values.Where(song => SongAvailability.IsListable(song, IsInIDRoom)).Select(song => song.SongInfoId));
        BindWheel(IsChoosing);
        _filterSetting = SongFilterModel.Get();
        if (_currentEvent is null or { Period: EventModel.PeriodType.End })
        {
            _filterSetting.ConditionFilter.Remove(SongSelectConditionType.EventBonus);
        }

        if (_currentScoreRankingEvent is null or { Period: EventModel.PeriodType.End })
        {
            _filterSetting.ConditionFilter.Remove(SongSelectConditionType.ScoreBonus);
        }

        SetupToolbar();
        UpdateSongListStatus();
        UpdateView();
        _isInit = true;
    }

    private void BindWheel(bool isBound)
    {
        _scroller.OnChanged = isBound ? OnSongListValueChanged : null;
        _scroller.OnSelected = isBound ? OnNormalSongDecided : null;
        _scroller.OnScoreRankingSelected = isBound ? OnScoreRankingSongDecided : null;
        _scroller.OnPaused = isBound ? OnScrollStop : null;
        _songDetail.OnReadyToGoLive = isBound ? OnNormalReadyToGoLive : null;
    }

    private void UpdateView()
    {
        _header.SetSongId(_songId);
        ShowFilterState();
    }

    private void OnSongListValueChanged(int songId)
    {
        if (songId != _songId)
        {
            SoundManager.Instance.Alive()?.PlayByCueId(ScrollSeCueId);
            _songId = songId;
            UpdateView();
        }
    }

    private void OnScrollStop()
    {
        _songStage.Show(_songId);
        if (IsOmakaseSelected)
        {
            StopMusicCheckPreview();
            if (GameInstance.Instance.Alive() is not { ReturnSongSelect: true })
            {
                BgmManager.Instance.Alive()?.SetVolume(1);
            }

            return;
        }

        StopBGM();
        BgmManager.Instance.Alive()?.PlayMusicPreview(_songId, _header.VocalIndex);
        Context.SelectedVocalIndex = _header.VocalIndex;
    }

    private void StopMusicCheckPreview()
    {
        if (IsOmakaseSelected)
        {
            BgmManager.Instance.Alive()?.StopMusicPreview();
        }
    }

    private void ReleaseSounds()
    {
        if (!_hasSounds)
        {
            return;
        }

        _hasSounds = false;
        BgmManager.Instance.Alive()?.StopMusicPreview();
        BgmManager.Instance.Alive()?.UnloadPreviewBank();
        SoundManager.Instance.Alive()?.UnloadBank(SeBankName);
    }
}
