/*
 * Draws one reusable row for four kinds of entry, with one Setup method for each kind. Each of
 * them first records what the row stands for, then loads the reward into the shared _rewardModel,
 * and then draws icon, amount and time from it. The accept button reports through two callbacks,
 * which read the recorded present id or the row itself. Init makes that subscription and belongs
 * before the first click, once per row.
 */
using PBCommonLogbo;
using PBCommonObject;
using PBCommonPresentBox;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>A row of the present box: a present, a received one, a reserved login bonus or the prime bonus.</summary>
public sealed partial class PresentItemCell : ListScrollerCellView
{
    private const long InvalidPresentId = -1;
    private const string TextIdReceiveLimitDateTimeFormat = "TXT_UI@Present_GetDeadlineFormat";
    private const string TextIdReceivedDateTimeFormat = "TXT_UI@Present_GetHistory_GetTimeFormat";
    private const string TextIdChangeLimitDateTimeFormat = "TXT_UI@Present_ChangeDeadlineFormat";
    private const string TextIdPrimeNextDateTimeFormat = "TXT_UI@Present_PrimeBonus_NextReceiveFormat";

    private readonly RewardModel _rewardModel = new();
    private readonly TickingText _time = new();

    [FromScene] private RectTransform _rootBanner;
    [FromScene] private UIImage _imageBanner;
    [FromScene] private RectTransform _rootPresent;
    [FromScene] private RewardIcon _rewardIcon;
    [FromScene] private UITextPro _textItemAmount;
    [FromScene] private UITextPro _textTitle;
    [FromScene] private UITextPro _textTitle_2;
    [FromScene] private UITextPro _textDescription;
    [FromScene] private UITextPro _textDateTime;
    [FromScene] private UIButton _buttonAccept;
    [FromScene] private SceneObject _rootNewIcon;

    /// <summary>
    /// Stays at InvalidPresentId while the row shows a reserved or prime bonus, which have no
    /// present to open.
    /// </summary>
    private long _presentId = InvalidPresentId;

    public LogboReservePresentBoxInfo? LogboReserveBoxInfo { get; private set; }

    public float MainHeight => _rootPresent.Height;

    public float BannerHeight => _rootBanner.Height;

    public Action<long>? OnClickAcceptButton { get; set; }

    public Action<PresentItemCell>? OnClickChangeNextLoginBonusButton { get; set; }

    /// <summary>
    /// One click runs both callbacks if both are set, so the owner chooses the button's effect by
    /// what it assigns. The id is read at the click, which lets a reused row report its current
    /// present.
    /// </summary>
    public void Init() => _buttonAccept.OnAcceptedClickAsObservable().Subscribe(_ =>
    {
        OnClickAcceptButton?.Invoke(_presentId);
        OnClickChangeNextLoginBonusButton?.Invoke(this);
    }).AddTo(this);

    public void SetupPresent(PresentBoxInfo info, long lastViewedPresentId)
    {
        SetupPresentSharedInfos(info);
        // Given as a function, not as a finished string, so that the remaining time can be worked
        // out again while the row is shown. The unlimited case comes first because its deadline
        // must not be counted down.
        ShowTime(TextIdReceiveLimitDateTimeFormat, () => info.IsRecvLimitInfinity ? MasterManager.GetText("TXT_UI@General_TimeNoLimit") : ServerDateTime.GetRemainingTimeStringDayToMinute(info.RecvLimitDt));
        // Relies on the id that SetupPresentSharedInfos has just stored. If the last viewed id is
        // 120, present 121 gets the icon and 120 does not.
        _rootNewIcon.SetActive(_presentId > lastViewedPresentId);
        _imageBanner.Enabled = false;
    }

    public void SetupHistory(PresentBoxInfo info)
    {
        SetupPresentSharedInfos(info);
        ShowTime(TextIdReceivedDateTimeFormat, () => ServerDateTime.ToLocalDateTimeStringDayMonthYearHourMinute(info.RecvDt));
    }

    /// <summary>
    /// Keeps the reservation in LogboReserveBoxInfo, where a handler that receives this cell can
    /// read it. The other Setup methods clear it, so a reused row does not carry an old reservation
    /// along.
    /// </summary>
    public void SetupNextLoginBonus(LogboReservePresentBoxInfo info)
    {
        (_presentId, LogboReserveBoxInfo) = (InvalidPresentId, info);
        _rewardModel.SetId(info);
        SetupRewardIconArea();
        Describe(inDays: false);
        ShowTime(TextIdChangeLimitDateTimeFormat, () => ServerDateTime.GetRemainingTimeStringDayToMinute(info.ReserveLimitDt));
    }

    public void SetupPrimeBonus(PrimeLogboReward info)
    {
        (_presentId, LogboReserveBoxInfo) = (InvalidPresentId, null);
        // A bonus without a reward object is drawn from an empty one instead of failing.
        _rewardModel.SetId(info.RewardCO ?? new CommonObject());
        SetupRewardIconArea();
        ShowTime(TextIdPrimeNextDateTimeFormat, () => ServerDateTime.ToLocalMinuteString(info.PrimeNextLogboDt));
    }

    protected override void OnUpdate() => _time.Tick();

    protected override void OnDestroy() => LogboReserveBoxInfo = null;

    /// <summary>
    /// The text is formatted inside the callback, so a repeated run refreshes the whole line and
    /// not just the time.
    /// </summary>
    private void ShowTime(string formatId, Func<string> time) => _time.Show(() => _textDateTime.Text = TextFormat.Of(formatId, time()));

    /// <summary>
    /// SetId has to come before Describe and SetupRewardIconArea, since both read the reward from
    /// _rewardModel.
    /// </summary>
    private void SetupPresentSharedInfos(PresentBoxInfo info)
    {
        (_presentId, LogboReserveBoxInfo) = (info.PresentSeq, null);
        _rewardModel.SetId(info.ComObj ?? new CommonObject());
        (_textTitle_2.Text, _textTitle.Text) = (info.Title, "");
        _rootBanner.Object.SetActive(false);
        // The count of a prime ticket is worded as days.
        Describe(_rewardModel.IsPrimeTicket);
        SetupRewardIconArea();
    }

    /// <summary>
    /// A count of 0 reads as 1 in the sentence, while the amount beside the icon shows the count as
    /// it is. Line breaks in the name are removed to keep it on one line.
    /// </summary>
    private void Describe(bool inDays) => _textDescription.Text = TextFormat.Of(
        inDays ? "TXT_UI@Present_MessageDaysFormat" : "TXT_UI@Present_MessageFormat", _rewardModel.Name.ReplaceLineEndings(""), _rewardModel.Count == 0 ? 1 : _rewardModel.Count);

    private void SetupRewardIconArea()
    {
        _rewardIcon.SetEmpty(releaseLoadIcon: false);
        _textItemAmount.RichText.SetText(_rewardModel.Count);
        _rewardIcon.profileLabelSeparateProcess = false;
        _rewardIcon.Setup(_rewardModel);
    }
}
