/*
 * Sets up and fills the timeline tab. InitializeTimeline hides the tab's toggle when no web
 * address is known for it and wires the links; ShowTimeline then switches the web view and its
 * button with the tab, and loads the page each time the tab is shown.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

// The tab of the official timeline. The desktop has no embedded browser, so it shows a short page and a button.
public sealed partial class ZRNHighlightScreenController
{
    private const string TimelineAsset = "highlight_timeline.html";
    private const string HtmlContentReplaceString = "<!-- twitter_timeline_replace -->";
    private const string AccountUrlKey = "OFFICIAL_TWITTER_ACCOUNT_URL";
    private const string TimelineUrlKey = "OFFICIAL_TWITTER_TIMELINE_HTML";

    [FromScene] private WebViewController _webView;
    [FromScene] private UIButton _officialTwitterButton;

    private string? _timeline_html;

    /// <summary>
    /// Gives an empty string when the asset is not found, and ShowTimeline then loads nothing.
    /// </summary>
    private static string LoadTimelinePage() => Assets.FindFile(TimelineAsset) is { } path
        ? File.ReadAllText(path).Replace(HtmlContentReplaceString, CommonInfoModel.GetUrl(TimelineUrlKey), StringComparison.Ordinal)
        : "";

    private void InitializeTimeline()
    {
        _twitterToggle.Object.SetActive(WebLinks.IsWebAddress(CommonInfoModel.GetUrl(TimelineUrlKey)));
        _officialTwitterButton.OnAcceptedClickAsObservable().Subscribe(_ => WebLinks.Open(CommonInfoModel.GetUrl(AccountUrlKey))).AddTo(this);
        _webView.OnHooked.Subscribe(WebLinks.Open).AddTo(this);
    }

    private void ShowTimeline(bool isShown)
    {
        _webView.Object.SetActive(isShown);
        _officialTwitterButton.SetActive(isShown && WebLinks.IsWebAddress(CommonInfoModel.GetUrl(AccountUrlKey)));
        // The file is read on the first showing only. An empty result is kept too, since only null
        // leads to another read.
        if (isShown && (_timeline_html ??= LoadTimelinePage()).Length > 0)
        {
            // The pattern for http addresses is set only after LoadHTML has been called, so it is
            // not in force for that call.
            _webView.SetURLPattern("", "", "");
            _webView.LoadHTML(_timeline_html, "");
            _webView.SetURLPattern("", "", "http.*");
        }
    }
}
