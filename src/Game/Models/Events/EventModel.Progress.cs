using PBAApiEventProgress;
using PBAApiEventTopView;
using PBCommonEvent;
using PBCommonObject;
using Vay.Network;

namespace Vay;

/// <summary>How far a player has come in an event. Without a server nobody counts, and everything stays at the start.</summary>
public sealed partial class EventModel
{
    private long _playerId;

    /// <summary>The server is still adding up the places.</summary>
    public bool InAggregate { get; private set; }

    /// <summary>The place of the one who plays, or of whoever is looked at.</summary>
    public EventRankingModel MyRanking { get; } = new();

    /// <summary>The rewards for points that were not received at the last look.</summary>
    public List<PointReward> GettablePointRewards { get; private set; } = [];

    /// <summary>What the server has given since somebody last looked.</summary>
    public AutoCreateVolatilityProperty<List<RewardModel>> DeliveredStartRewards { get; } = new();
    public AutoCreateVolatilityProperty<List<RewardModel>> DeliveredPointRewards { get; } = new();
    public AutoCreateVolatilityProperty<List<RewardModel>> DeliveredRankingRewards { get; } = new();

    /// <summary>The event was opened for the player.</summary>
    public VolatilityProperty<bool> Started { get; } = new();

    /// <summary>The next reward on the way; an entry without a reward behind the last one.</summary>
    public PointReward NextPointReward
    {
        get
        {
            var isPrime = PlayerController.Player.PlayerInfoUseCase.IsPrime;
            return PointRewards.Find(entry => entry.Point > MyRanking.PointTotal && (isPrime || !entry.IsPrime)) ?? NoPointReward();
        }
    }

    /// <summary>The last reward reached; an entry without a reward before the first one.</summary>
    public PointReward PrevPointReward => PointRewards.FindLast(entry => entry.Point <= MyRanking.PointTotal) ?? NoPointReward();

    /// <summary>The episodes that points earn, from the first one on.</summary>
    public List<StoryModel> Stories
        => PointRewards.Where(entry => entry.Reward.IsStory).Select(entry => entry.Reward.Story).OrderBy(story => story.EpisodeNumber).ToList();

    public static async Task<(bool IsSuccess, bool InAggregate, PBAApiEventProgressResp? Response)> ProgressReq(int eventId)
    {
        var result = await GameHttp.I.Send(
            new PBAApiEventProgressReq { EventId = eventId }, [(int)EventProgressResult.ErrNoOpen, (int)EventProgressResult.ErrAggregate]);
        var outcome = result.Succeeded ? result.Resp.EventProgressResult : EventProgressResult.ErrInvalid;
        return (outcome is EventProgressResult.Success or EventProgressResult.ErrAggregate, outcome == EventProgressResult.ErrAggregate, result.Resp);
    }

    public static async Task<(bool IsSuccess, bool InAggregate, PBAApiEventTopViewResp? Response)> TopViewReq(int eventId)
    {
        var result = await GameHttp.I.Send(
            new PBAApiEventTopViewReq { EventId = eventId }, [(int)EventTopViewResult.ErrNoOpen, (int)EventTopViewResult.ErrAggregate]);
        var outcome = result.Succeeded ? result.Resp.EventTopViewResult : EventTopViewResult.ErrInvalid;
        return (outcome is EventTopViewResult.Success or EventTopViewResult.ErrAggregate, outcome == EventTopViewResult.ErrAggregate, result.Resp);
    }

    /// <summary>Takes over which events were opened for the player.</summary>
    public static void TranslateFromServerData(PlayerEventOpenInfo? info)
    {
        foreach (var open in info?.EventOpenInfoList ?? [])
        {
            Get(open.EventId).Started.Value = true;
        }
    }

    /// <summary>Takes over the final places in events that have ended, and lists what they earned.</summary>
    public static void TranslateFromServerData(PlayerEventRewardInfo? info)
    {
        foreach (var final in info?.EventRankingRewardList ?? [])
        {
            var model = Get(final.EventId);
            model.SetRank(final.EventRank, final.EventPoint);
            model.InAggregate = false;
            var band = model._rankingRewardRecords.Values
                .FirstOrDefault(record => record.StartRank <= final.EventRank && final.EventRank <= LastRankOf(record));
            if (band is not null)
            {
                model.DeliveredRankingRewards.Value.AddRange(RewardsOf(band));
            }
        }
    }

    /// <summary>Like its neighbours false, with nothing changed, when the server has no answer.</summary>
    public async Task<bool> RefreshProgressForHomeScene()
    {
        if (DebugSettingsAsset.IsOffline)
        {
            return true;
        }

        var (isSuccess, inAggregate, progress) = await ProgressReq(Id);
        if (!isSuccess)
        {
            return false;
        }

        SetProgress(inAggregate, progress!.EventRank, progress.EventPoint, progress.EventPointTotal);
        RefreshEventPointRewardList(progress.EventPointRewardList);
        return true;
    }

    /// <summary>The place alone, for events of the past.</summary>
    public async Task<bool> RefreshProgressForProfileScene()
    {
        if (DebugSettingsAsset.IsOffline)
        {
            return true;
        }

        var (isSuccess, inAggregate, progress) = await ProgressReq(Id);
        if (isSuccess)
        {
            SetProgress(inAggregate, progress!.EventRank, progress.EventPoint, progress.EventPointTotal);
        }

        return isSuccess;
    }

    /// <summary>Also receives what the server gives on this occasion.</summary>
    public async Task<bool> RefreshProgressForEventScene()
    {
        if (DebugSettingsAsset.IsOffline)
        {
            return true;
        }

        var (isSuccess, inAggregate, view) = await TopViewReq(Id);
        if (!isSuccess)
        {
            return false;
        }

        SetProgress(inAggregate, view!.EventRank, view.EventPoint, view.EventPointTotal);
        RefreshEventPointRewardList(view.EventPointRewardList);
        Deliver(view.StartRewardCOList, DeliveredStartRewards);
        Deliver(view.PointRewardCOList, DeliveredPointRewards);
        return true;
    }

    /// <summary>Takes over what was received already, and puts the rewards in the order of their points.</summary>
    public void RefreshEventPointRewardList(IEnumerable<EventPointRewardInfo> infos)
    {
        foreach (var info in infos)
        {
            foreach (var entry in PointRewards.Where(entry => entry.Seq == info.EventPointRewardSeq))
            {
                entry.Reward.SetParameter(info.EventPointRewardStatus == EventPointRewardStatus.Recved, info.RecvLimitDt);
            }
        }

        PointRewards = PointRewards.OrderBy(entry => entry.Point).ToList();
        GettablePointRewards = PointRewards.FindAll(entry => !entry.Reward.Received);
    }

    public void SetRank(int rank, int totalPoint) => MyRanking.SetParameter(rank, totalPoint, totalPoint);

    /// <summary>Shows how somebody else does.</summary>
    public void SetPlayerId(long playerId, string name)
    {
        _playerId = playerId;
        MyRanking.SetId(playerId);
        MyRanking.Profile.SetId(playerId);
        MyRanking.Profile.SetParameter(name);
    }

    private static PointReward NoPointReward() => new(0, 0, RewardModel.Empty, false);

    private static void Deliver(IEnumerable<CommonObject> given, AutoCreateVolatilityProperty<List<RewardModel>> delivered) =>
        delivered.Value.AddRange(RewardModel.ReceiveAll(given));

    private void SetProgress(bool inAggregate, int rank, int point, int pointTotal)
    {
        InAggregate = inAggregate;
        MyRanking.SetParameter(rank, point, pointTotal);
    }

    private void ResetProgress()
    {
        DeliveredStartRewards.Get();
        DeliveredPointRewards.Get();
        DeliveredRankingRewards.Get();

        MyRanking.SetId(_playerId != 0 ? _playerId : PlayerController.PlayerId);
        Started.Value = false;
        InAggregate = false;
    }
}
