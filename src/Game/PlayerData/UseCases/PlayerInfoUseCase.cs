using PBCommonFollow;
using PBCommonInformation;
using PBCommonProfile;

namespace Vay;

/// <summary>The player as such, and whom they follow and block. All but the model is forgotten when the game ends.</summary>
public sealed class PlayerInfoUseCase(Player player) : PlayerDataUseCase<PlayerInfoModel, PlayerInfoEntity>(player)
{
    public override string PlayerDataName => "PlayerInfo";

    /// <summary>Newest first, like <see cref="BlockList"/>.</summary>
    public List<FollowInfo> FollowList { get; set; } = [];

    public List<long> BlockList { get; set; } = [];
    public DateTimeOffset BoostPointRecoveryDt { get; set; }
    public int AutoSongDayCount { get; set; }
    public DateTimeOffset AutoSongNextRecoveryDt { get; set; }
    public int PresentBoxCount { get; set; }
    public int TimelineNotReadCount { get; set; }
    public PlayerInformationInfo? PlayerInformationInfo { get; set; }
    public DateTimeOffset CheckStoreReviewDt { get; set; }
    public ProfileLoginInfo? LoginInfo { get; set; }

    /// <summary>Whether the player is a prime member now. Without an end there is no membership; without a start it always was one.</summary>
    public bool IsPrime
    {
        get
        {
            var now = ServerDateTime.UtcNowSeconds;
            return Model is { PrimeEndDt: not 0 } model && (model.PrimeStartDt == 0 || now >= model.PrimeStartDt) && now <= model.PrimeEndDt;
        }
    }

    public override void Reset()
    {
        base.Reset();
        FollowList.Clear();
        BlockList.Clear();
        (AutoSongDayCount, PresentBoxCount, TimelineNotReadCount) = (0, 0, 0);
        BoostPointRecoveryDt = AutoSongNextRecoveryDt = CheckStoreReviewDt = DateTimeOffset.MinValue;
        PlayerInformationInfo = new PlayerInformationInfo();
        LoginInfo = new ProfileLoginInfo();
    }

    public void AddNewestFollow(FollowInfo info)
    {
        RemoveFollow(info.PlayerId);
        FollowList.Insert(0, info);
    }

    public void RemoveFollow(long playerId) => FollowList.RemoveAll(info => info.PlayerId == playerId);

    public bool IsFollow(long playerId) => Find(playerId) is not null;

    public bool IsFavorite(long playerId) => Find(playerId)?.IsFavorite ?? false;

    /// <summary>False for a player who is not followed.</summary>
    public bool ChangeIsFavorite(long playerId, bool isFavorite)
    {
        if (Find(playerId) is not { } info)
        {
            return false;
        }

        info.IsFavorite = isFavorite;
        return true;
    }

    public void AddNewestBlock(long playerId)
    {
        RemoveBlock(playerId);
        BlockList.Insert(0, playerId);
    }

    public void RemoveBlock(long playerId) => BlockList.RemoveAll(id => id == playerId);

    public bool IsBlock(long playerId) => BlockList.Contains(playerId);

    private FollowInfo? Find(long playerId) => FollowList.Find(info => info.PlayerId == playerId);
}
