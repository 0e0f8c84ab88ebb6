/*
 * Handles the codes by which players find each other, the support bonus that follows from them,
 * and a linked account name. Entering a friend code makes two players follow one another. A
 * support code lets others register as supporters; each supporter's own Codes state records whom
 * they support, so a player's supporters are counted by searching all players. OnAssetsUpdate
 * turns that count into a present for each day on which the update asks for it.
 */
using System.Globalization;
using PBAApiFriendCodeChange;
using PBAApiFriendCodeInput;
using PBAApiPlayerAssetsUpdate;
using PBAApiSupportCodeIssuance;
using PBAApiSupportInfo;
using PBAApiSupportReg;
using PBAApiSupportRegConfirm;
using PBAApiSupportRemove;
using PBAApiTwitterAccountGet;
using PBAApiTwitterAccountReg;
using PBAApiTwitterAccountRemove;
using PBCommonSupport;
using Vay;

namespace Tempolane.StandIn;

/// <summary>Friend codes, support codes and the link to a social network. A made-up player's support code is "S" and the id.</summary>
public sealed class CodeEndpoints : EndpointGroup
{
    private const int FirstSupporters = 3;
    private const int MoneyPerSupporter = 10;

    /// <summary>
    /// The next code to hand out; Reissue takes it and moves on by one, so codes it gives out do
    /// not repeat.
    /// </summary>
    [Kept("nextFriendCode")] private long _nextFriendCode = 20_000_001;

    public PBAApiFriendCodeChangeResp Reissue(ServerPlayer player, PBAApiFriendCodeChangeReq request)
    {
        var codes = player.State<Codes>();
        var period = 3600L * Tables.Int("FRIEND_CODE_CHANGE_HOUR");
        // The period is in seconds, like Now. With 24 hours and a reissue at 100000, the next is
        // allowed from 186400. A Now earlier than the last reissue means the clock was set back,
        // and is allowed too, or the player could be locked out for long.
        var isAllowed = Now >= codes.ReissuedAt + period || Now < codes.ReissuedAt;
        if (isAllowed)
        {
            (player.FriendCode, codes.ReissuedAt) = (_nextFriendCode++.ToString(CultureInfo.InvariantCulture), Now);
        }

        // After a refusal this holds the old code and the old time, so ChangeEnableDt tells when
        // to try again.
        return new()
        {
            FriendCodeChangeResult = isAllowed ? FriendCodeChangeResult.Success : FriendCodeChangeResult.ErrModidt,
            FriendCode = player.FriendCode,
            FriendCodeModiDt = codes.ReissuedAt,
            ChangeEnableDt = codes.ReissuedAt + period,
        };
    }

    /// <summary>The two players follow each other afterwards.</summary>
    public PBAApiFriendCodeInputResp EnterFriendCode(ServerPlayer player, PBAApiFriendCodeInputReq request)
    {
        var other = Players.All.FirstOrDefault(other => other.FriendCode == request.FriendCode);
        // The Add sits last in the condition, so a follow is stored just for a known player other
        // than oneself. It returns false when the follow already exists, which leaves ErrRegisted
        // as the remaining case below.
        if (other == null || other == player || !player.Follows.Add(other.Id))
        {
            return new() { FriendCodeInputResult = other == null ? FriendCodeInputResult.ErrCode : other == player ? FriendCodeInputResult.ErrSelf : FriendCodeInputResult.ErrRegisted };
        }

        // If the other player already follows this one, the set stays as it is.
        other.Follows.Add(player.Id);
        return new() { FriendCodeInputResult = FriendCodeInputResult.Success, FollowInfo = player.FollowInfoOf(other) };
    }

    public PBAApiSupportInfoResp SupportInfo(ServerPlayer player, PBAApiSupportInfoReq request) => new()
    {
        SupportCode = SupportCodeOf(player),
        SupporterCount = CountSupporters(player),
        SupportPlayerList = { player.State<Codes>().Supported.Select(entry => Describe(Players.Find(entry.Key)!, entry.Value)) },
    };

    /// <summary>A few made-up players take up a new code at once, so that its bonus can be seen without a second player.</summary>
    public PBAApiSupportCodeIssuanceResp Issue(ServerPlayer player, PBAApiSupportCodeIssuanceReq request)
    {
        // The level is tested first, so a player below it gets ErrCond whether or not a code
        // exists.
        var result = player.Level < Tables.Int("SUPPORT_COND_PLAYER_LEVEL") ? SupportCodeIssuanceResult.ErrCond
            : SupportCodeOf(player) != "" ? SupportCodeIssuanceResult.ErrIssuanced : SupportCodeIssuanceResult.Success;
        if (result == SupportCodeIssuanceResult.Success)
        {
            player.State<Codes>().HasSupportCode = true;
            foreach (var supporter in Players.MadeUp.Take(FirstSupporters))
            {
                // Assigning by key overwrites an existing entry, where Add would throw.
                supporter.State<Codes>().Supported[player.Id] = Now;
            }
        }

        return new() { SupportCodeIssuanceResult = result, SupportCode = SupportCodeOf(player) };
    }

    /// <summary>
    /// Just a look before Support: nothing is stored, and the start of the support is shown as Now.
    /// One's own code still returns the player's description, along with ErrSelf.
    /// </summary>
    public PBAApiSupportRegConfirmResp Confirm(ServerPlayer player, PBAApiSupportRegConfirmReq request) =>
        OwnerOf(request.SupportCode) is not { } other ? new() { SupportRegConfirmResult = SupportRegConfirmResult.ErrCode }
        : new() { SupportRegConfirmResult = other == player ? SupportRegConfirmResult.ErrSelf : SupportRegConfirmResult.Success, SupportPlayer = Describe(other, Now) };

    public PBAApiSupportRegResp Support(ServerPlayer player, PBAApiSupportRegReq request)
    {
        var (supported, other) = (player.State<Codes>().Supported, OwnerOf(request.SupportCode));
        // TryAdd comes last, so the support is stored just when the other tests pass. At the
        // maximum the answer is ErrCntOver, even for a player who is already supported.
        return new()
        {
            SupportRegResult = other == null ? SupportRegResult.ErrCode : other == player ? SupportRegResult.ErrSelf
                : supported.Count >= FriendSupportConstant.SUPPORT_MAX ? SupportRegResult.ErrCntOver
                : supported.TryAdd(other.Id, Now) ? SupportRegResult.Success : SupportRegResult.ErrSupported,
        };
    }

    public PBAApiSupportRemoveResp EndSupport(ServerPlayer player, PBAApiSupportRemoveReq request) =>
        new() { SupportRemoveResult = player.State<Codes>().Supported.Remove(request.SupportPlayerId) ? SupportRemoveResult.Success : SupportRemoveResult.ErrNoSupport };

    public PBAApiTwitterAccountGetResp LinkedAccount(ServerPlayer player, PBAApiTwitterAccountGetReq request) =>
        new() { TwitterAccountGetResult = TwitterAccountGetResult.Success, ScreenName = player.LinkedAccountName };

    /// <summary>No network is asked: any pair of tokens counts, and the account name is made up.</summary>
    public PBAApiTwitterAccountRegResp Link(ServerPlayer player, PBAApiTwitterAccountRegReq request)
    {
        var result = request.AccessToken == "" || request.AccessTokenSecret == "" ? TwitterAccountRegResult.ErrAuth
            : player.LinkedAccountName != "" ? TwitterAccountRegResult.ErrRegisted : TwitterAccountRegResult.Success;
        if (result == TwitterAccountRegResult.Success)
        {
            // Built from the id, so player 7 becomes "player7" in any culture.
            player.LinkedAccountName = FormattableString.Invariant($"player{player.Id}");
        }

        return new() { TwitterAccountRegResult = result, ScreenName = player.LinkedAccountName };
    }

    public PBAApiTwitterAccountRemoveResp Unlink(ServerPlayer player, PBAApiTwitterAccountRemoveReq request)
    {
        // Has to be worked out before the name is emptied, because an empty name is what marks an
        // unlinked account.
        var result = player.LinkedAccountName == "" ? TwitterAccountRemoveResult.ErrNotRegist : TwitterAccountRemoveResult.Success;
        player.LinkedAccountName = "";
        return new() { TwitterAccountRemoveResult = result };
    }

    /// <summary>Sends the bonus for being supported to the present box, once a day.</summary>
    protected internal override void OnAssetsUpdate(ServerPlayer player, PBAApiPlayerAssetsUpdateResp response, Func<ReqPlayerAssetsUpdateType, bool> wants)
    {
        var (codes, end) = (player.State<Codes>(), LoginBonusEndpoints.NextDay(Now));
        // The end of the current day doubles as the mark of payment: if PaidUntil equals it,
        // today's bonus is already out. Supporters are counted last, since that searches all
        // players, and the pattern binds count when it is above zero.
        if (!wants(ReqPlayerAssetsUpdateType.SupportRewardRecv) || codes.PaidUntil == end || CountSupporters(player) is not (> 0 and var count))
        {
            return;
        }

        // The shown period continues from the last paid one, so two days without a visit leave no
        // gap. It begins now if nothing was paid before or if PaidUntil lies in the future, as
        // after the clock was set back.
        var start = codes.PaidUntil == 0 || codes.PaidUntil > Now ? Now : codes.PaidUntil;
        // The sum depends on supporters, not on days passed: 3 supporters give 30, however long
        // ago the last payment was.
        var reward = player.State<PresentBox>().Add(PresentBox.Reward(ComIdType.MoneyFree, 0, MoneyPerSupporter * count), "Support bonus", Now);
        codes.PaidUntil = end;
        response.SupportRewardRecvInfo = new()
        {
            IsRewardRecv = true,
            SupportRewardInfoList = { new SupportRewardInfo { RewardCO = reward, SupporterCount = count, RewardStartDt = start, RewardEndDt = end } },
        };
    }

    /// <summary>
    /// An empty string means the player has no code; the callers rely on that to recognise it.
    /// </summary>
    private static string SupportCodeOf(ServerPlayer player) => player.IsMadeUp || player.State<Codes>().HasSupportCode ? FormattableString.Invariant($"S{player.Id}") : "";

    private static SupportPlayer Describe(ServerPlayer other, long since) =>
        new() { PlayerId = other.Id, SupportCode = SupportCodeOf(other), PlayerName = other.Name, AvatarInfo = other.Avatar, LastLoginDt = other.LastLoginAt, SupportValidDt = since };

    private int CountSupporters(ServerPlayer player) => Players.All.Count(other => other.State<Codes>().Supported.ContainsKey(player.Id));

    /// <summary>
    /// The test for an empty code is needed because players without a code report an empty string,
    /// and the first of them would match.
    /// </summary>
    private ServerPlayer? OwnerOf(string code) => Players.All.FirstOrDefault(other => code != "" && SupportCodeOf(other) == code);

    [Kept("codes")]
    private sealed class Codes
    {
        public long ReissuedAt { get; set; }
        public bool HasSupportCode { get; set; }
        /// <summary>
        /// The end of the last day the bonus was paid for, or 0 before the first payment.
        /// </summary>
        public long PaidUntil { get; set; }

        /// <summary>When each support began, by player id.</summary>
        public Dictionary<long, long> Supported { get; } = [];
    }
}
