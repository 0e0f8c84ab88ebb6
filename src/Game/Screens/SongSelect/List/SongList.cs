using static Vay.SongSelect.Utils;

namespace Vay;

/// <summary>The entries of the wheel: the songs on offer, narrowed and ordered as the player has set, or the song of a ranking alone.</summary>
public sealed class SongList
{
    private readonly List<int> _songListDatasCache = [];
    private List<int> _songListDatas = [];
    private EventModel? _currentEvent;
    private ScoreRankingEventModel? _currentScoreRankingEvent;
    private int _currentScoreRankingSongId;

    public SongFilterModel FilterSetting { get; private set; } = new();

    public EventModel? CurrentEvent => _currentEvent;

    public ScoreRankingEventModel? CurrentScoreRankingEvent => _currentScoreRankingEvent;

    /// <summary>The ranking has ended since the last <see cref="Refresh"/>, or another one has begun.</summary>
    public bool IsRankingOutdated => RunningRanking?.Id != _currentScoreRankingEvent?.Id;

    /// <summary>The ids, in their order.</summary>
    public IReadOnlyList<int> Shown => _songListDatas;

    private static ScoreRankingEventModel? RunningRanking => ScoreRankingEventModel.GetCurrent() is { IsEmpty: false } ranking ? ranking : null;

    /// <summary>The filter lets nothing through but the random entry.</summary>
    public bool IsFilteredAway => Shown is [RandomSongId] && FilterSetting.isFiltered;

    /// <summary>Takes stock when the screen opens.</summary>
    public void Refresh(bool isInIDRoom)
    {
        _currentEvent = EventModel.GetCurrent() is { IsEmpty: false } current ? current : null;
        _currentScoreRankingEvent = RunningRanking;
        _currentScoreRankingSongId = _currentScoreRankingEvent?.SongInfo.Id ?? RandomSongId;
        Clear();
        _songListDatasCache.Add(RandomSongId);
        _songListDatasCache.AddRange(MasterManager.SongInfoMaster.Records.Values.Where(song => SongAvailability.IsListable(song, isInIDRoom)).Select(song => song.SongInfoId));
        FilterSetting = SongFilterModel.Get();
    }

    /// <summary>Applies filter and order; or leaves only the song of the running ranking.</summary>
    public void Arrange(bool isRanking)
    {
        if (isRanking && _currentScoreRankingEvent != null)
        {
            _songListDatas = [_currentScoreRankingSongId];
            return;
        }

        FilterSetting.DropEndedConditions();
        var filter = new SongListFilter(FilterSetting, _currentEvent, _currentScoreRankingEvent);
        _songListDatas = SongListOrder.Sort(_songListDatasCache.Where(filter.CalcFilterResult), FilterSetting);
    }

    /// <summary>The first entry for a song that is not listed.</summary>
    public int IndexOf(int songId) => Math.Max(0, _songListDatas.IndexOf(songId));

    public void Clear() => _songListDatasCache.Clear();
}
