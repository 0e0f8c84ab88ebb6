/*
 * Shows the player's follow and follower counts and the membership with its end date. The two
 * counts have different sources: follows are read from the local follow list on each refresh,
 * while followers are a number that the hub sets from the server and raises after invitations.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>The hub's header: the player, with follow counts and membership.</summary>
public sealed class ZRNFriendPlayerInfo : ShowPlayerInfoUIBase
{
    [FromScene] private RichText _textFollowNum;
    [FromScene] private RichText _textFollowerNum;
    [FromScene] private RichText _primeStatusText;
    [FromScene] private SceneObject _primeStatus;

    private int _followerNum;

    public override void Init()
    {
        base.Init();
        SetFollowerCount(0);
        _primeStatus.SetActive(PlayerController.Player.PlayerInfoUseCase.IsPrime);
        _primeStatusText.Text = TextFormat.Of("TXT_UI@General_UntilFormat", ServerDateTime.ToLocalDateTimeStringDayMonthYearHourMinute(PlayerInfoModel.Get().PrimeEndDt));
    }

    public void SetFollowerCount(int followerCount) => _textFollowerNum.SetText(_followerNum = followerCount);

    /// <summary>
    /// Negative amounts are ignored: from 10 followers, adding 2 gives 12, but adding -3 leaves 10.
    /// </summary>
    public void AddFollowerCount(int add) => SetFollowerCount(_followerNum + Math.Max(0, add));

    public override void UpdateAndRefreshData() => _textFollowNum.SetText(PlayerController.Player.PlayerInfoUseCase.FollowList.Count);

    protected override void OnDestroy() => ZRNAvatarManager.Existing?.DestroyAvatarObjectForSpecialUI(Slot);
}
