/*
 * Shows one past event or score ranking with its points, rank, period and banner, and opens its
 * ranking when pressed. Init hooks up the button once, while Setup runs for each entry the row is
 * given and so must overwrite what the former entry left. Setup stores the entry's values first,
 * because the properties and the two setup methods read them, and these methods then fill the
 * texts through ShowEvent. A press goes through OnTapped to EvantUpdate, which opens the dialog
 * that fits the event type.
 */
using System.Globalization;
using PBCommonEvent;
using PBCommonScoreRanking;
using Tempolane.Engine;

namespace Vay;

/// <summary>One event in the ranking history. The own rows open the event's ranking.</summary>
public sealed class ZRNPastEventListCall : ListScrollerCellView
{
    private const int SignColorIndex = 2;

    [FromScene] private ZRNProfileRankingInfo _eventInfo;
    [FromScene] private ZRNProfileRankingInfo _scoreRankingEventInfo;
    [FromScene] private RichText _nameText;
    [FromScene] private RichText _periodText;
    [FromScene] private RichText _signText;
    [FromScene] private UIImage _banner;
    [FromScene] private UIButton _rankingButton;
    [FromScene] private ZRNProfileLabelItem _labeltem;
    [FromScene] private SceneObject _notAttendedObj;
    [FromScene] private SceneObject _notJoinedScoreRankingObj;
    [FromScene] private Color[] _textColors;
    [FromScene] private Color[] _signColors;
    [FromScene] private Graphic _signBase;

    private Transform _rankingDialogParent = null!;
    private EventModel? _model;
    private ScoreRankingEventModel? _scoreRankingModel;
    private ZRNProfileRootView.PastEventType _currentEventType;
    private EventRankingStatus _eRnkingStatus;
    private long _playerId;
    private int _rankIs;
    private bool _isSelf = true;
    private bool _isScoreRankingPlayed;
    /// <summary>
    /// Holds the result of the last progress request, and is cleared when the row turns to another
    /// event. Together with _cacheTime it decides whether a press asks the server again.
    /// </summary>
    private bool _cacheFlg;
    private DateTimeOffset _cacheTime;

    public Action? OnClosed { get; set; }
    private bool IsScoreRanking => _currentEventType == ZRNProfileRootView.PastEventType.ScoreRanking;
    /// <summary>
    /// Rank 0 means that the player took no part. A score ranking must also have been played, since
    /// an unplayed one still arrives with a rank other than 0.
    /// </summary>
    private bool HasRanking => _isSelf && _rankIs != 0 && (!IsScoreRanking || _isScoreRankingPlayed);

    /// <summary>
    /// Cuts the banner folder and the extension away, so that an image in that folder becomes a
    /// bare name: the folder's address followed by abc.jpg gives abc. An address elsewhere keeps
    /// its slashes, by which ShowEvent tells the two apart.
    /// </summary>
    public static string GetBannerAddress(string bannerUrl) =>
        bannerUrl.Replace(ZrnNetworkManager.Instance.WebViewURL + "img/banner/", "", StringComparison.Ordinal).Replace(".jpg", "", StringComparison.Ordinal);

    public void Init() => _rankingButton.WhenClicked(OnTapped);

    public void Setup(int id, int rank, int point, int profLabelId, EventRankingStatus eStatus, Transform rankingDialogParent, long playerID, ZRNProfileRootView.PastEventType pastEventType)
    {
        (_playerId, _eRnkingStatus, _rankIs, _rankingDialogParent, _currentEventType) = (playerID, eStatus, rank, rankingDialogParent, pastEventType);
        _isSelf = playerID == PlayerController.PlayerId;
        // Cleared because a reused row may still hold true from a score ranking, and EventSetup
        // does not touch it.
        _isScoreRankingPlayed = false;
        // Score rankings pass a banner id here, which need not be a label.
        var hasLabel = profLabelId != 0 && MasterManager.ProfileLabelInfoMaster.Records.ContainsKey(profLabelId);
        _labeltem.Object.SetActive(hasLabel);
        if (hasLabel)
        {
            _labeltem.Setup(profLabelId);
        }

        _eventInfo.Object.SetActive(!IsScoreRanking);
        _scoreRankingEventInfo.Object.SetActive(IsScoreRanking);
        if (IsScoreRanking)
        {
            ScoreRankingEventSetup(id, point);
        }
        else
        {
            EventSetup(id, point);
        }

        _notAttendedObj.SetActive(!IsScoreRanking && rank == 0);
        _notJoinedScoreRankingObj.SetActive(IsScoreRanking && !_isScoreRankingPlayed);
        // Must follow the setup calls, as HasRanking reads the played flag that they set. Offline,
        // a score ranking can still be opened but another event cannot.
        _rankingButton.Interactable = HasRanking && (IsScoreRanking || !DebugSettingsAsset.IsOffline);
        _signBase.Object.SetActive(_rankingButton.Interactable);
    }

    /// <summary>
    /// Gives the first entry with this id, or null if the list has none.
    /// </summary>
    internal static ScoreRankingData? ScoreDataOf(int id) => ScoreRankingEventModel.HighScoreRankingDataList.Find(data => data.ScoreRankingId == id);

    private void EventSetup(int id, int point)
    {
        // Compares with the former model, so it must run before _model is replaced. With no model
        // yet the comparison is false, which clears the flag.
        _cacheFlg &= _model?.Id == id;

        // Of its own: the whole game reads the shared one for the player's present place and points.
        _model = new EventModel(id);
        _model.SetRank(_rankIs, point);
        _eventInfo.Show(point, _rankIs == 0 ? "-" : _rankIs.ToString("N0", CultureInfo.InvariantCulture));
        ShowEvent(_model.EventName, _model.StartDt, _model.EndDt, _model.EndBanner);
    }

    private void ScoreRankingEventSetup(int id, int point)
    {
        _scoreRankingModel = ScoreRankingEventModel.Get(id);
        // A missing entry counts as not played, which shows a dash and keeps the button off.
        _isScoreRankingPlayed = ScoreDataOf(id)?.PlayedFlg == true;
        _scoreRankingEventInfo.Show(point, _isScoreRankingPlayed ? ZRNProfileScoreRankingDialog.TopPercent(_rankIs).ToString("N1", CultureInfo.InvariantCulture) : "-");
        ShowEvent(_scoreRankingModel.EventName, _scoreRankingModel.StartDt, _scoreRankingModel.EndDt, _scoreRankingModel.EndBanner);
    }

    private void ShowEvent(string name, DateTimeOffset start, DateTimeOffset end, BannerModel banner)
    {
        _nameText.Text = name;
        _periodText.Text = $"{ServerDateTime.ToLocalDateTimeStringDayMonthYear(start.ToUnixTimeSeconds())} – {ServerDateTime.ToLocalDateTimeStringDayMonthYear(end.ToUnixTimeSeconds())}";
        _signText.Text = MasterManager.GetText("TXT_UI@RankingHistory_RankingConfirm");
        (_signText.Color, _signBase.Color) = (_textColors[SignColorIndex], _signColors[SignColorIndex]);
        _banner.CancelAndReleaseAll();
        // Hidden until a load calls back, so that a reused row does not show the former event's
        // banner under the new name.
        _banner.Enabled = false;
        var address = GetBannerAddress(banner.BannerUri);
        // A bare name is loaded as a game image. A full web address is loaded from the uncut
        // BannerUri, since the extension is missing from address, and not at all when offline. In
        // other cases the banner stays hidden.
        if (address != "" && !address.Contains('/', StringComparison.Ordinal))
        {
            _banner.LoadImage(address, () => _banner.Enabled = true);
        }
        else if (!DebugSettingsAsset.IsOffline && WebLinks.IsWebAddress(address))
        {
            _banner.LoadImageUrlAsync(banner.BannerUri, () => _banner.Enabled = true, DestroyToken).Forget("Loading a banner");
        }
    }

    private async Task OnTapped()
    {
        // Nothing opens while an event scene exists.
        if (!HasRanking || SceneUtils.TryGetEventScene(out _))
        {
            return;
        }

        // While results are being counted the player gets a message in place of the ranking.
        if (_eRnkingStatus == EventRankingStatus.Aggregate)
        {
            SocialApi.ShowMessage(this, SocialApi.ConfirmTitle, "TXT_UI@Event_PeriodDialog_Desc02", CommonDialogSize.VerySmall);
        }
        else
        {
            await EvantUpdate();
        }
    }

    private async Task EvantUpdate()
    {
        // Held until the method ends, also through the await and when an exception leaves it.
        using var scope = SocialApi.GlobalGuard.Auto();
        if (IsScoreRanking)
        {
            // The model is set here, because Setup fills it whenever the type is ScoreRanking.
            NewDialogManager.I.OpenProfileScoreRankingDialog(_rankingDialogParent, Object)?.Setup(_scoreRankingModel!);
            return;
        }

        if (!_cacheFlg || _cacheTime < ServerDateTime.UtcNow)
        {
            // A failed request leaves the flag false, so the next press asks again even before the
            // time is up. The dialog below opens with either result.
            _cacheFlg = await _model!.RefreshProgressForProfileScene();
            _cacheTime = ServerDateTime.UtcNow + ZRNProfileRootView.CacheSpan;
            // The row may be destroyed during the request; this stops it before it opens a dialog.
            DestroyToken.ThrowIfCancellationRequested();
        }

        if (NewDialogManager.I.OpenEventRankingDialog(_rankingDialogParent, Object) is { } dialog)
        {
            dialog.Setup(_model!);
            dialog.SetAsPastEvent(_isSelf);
            dialog._playerID = _playerId;
            dialog.OnClosed = OnClosed;
        }
    }
}
