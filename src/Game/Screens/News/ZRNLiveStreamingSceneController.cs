/*
 * Ties four buttons to stream addresses and shows by two arrows whether there is more to scroll.
 * StartMe wires the buttons and starts SetupScrollAsync, which waits a frame, measures the room
 * for scrolling and only then sets the state to Opened. Until then the back key does nothing, and
 * OnUpdate leaves the arrows hidden.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Links to two streaming services, for broadcasting the game and for watching it.</summary>
public sealed class ZRNLiveStreamingSceneController : UIMenuControllerBase
{
    /// <summary>
    /// Slack for rounding: a position of 0.9995 still counts as the end at 1.
    /// </summary>
    private const float EdgeTolerance = 0.001f;

    /// <summary>
    /// Paired by position with the buttons in StartMe, so both orders must change together.
    /// </summary>
    private static readonly string[] UrlKeys = ["LIVE_STREAMA_URL_GOOGLE", "LIVE_STREAMA_WATCH_URL_GOOGLE", "LIVE_STREAMB_URL", "LIVE_STREAMB_WATCH_URL"];

    [FromScene] private UIButton _closeBtn;
    [FromScene] private UIButton _backgroundButton;
    [FromScene] private ScrollArea _scrollRect;
    [FromScene] private SceneObject _prevScrollableView;
    [FromScene] private SceneObject _nextScrollableView;
    [FromScene] private UIButton _liveStreamA;
    [FromScene] private UIButton _liveStreamA_watch;
    [FromScene] private UIButton _liveStreamB;
    [FromScene] private UIButton _liveStreamB_watch;
    [FromScene] private SceneObject _noAddressNote;

    private SceneState _sceneState;
    private float _scrollSize;

    /// <summary>Whether this version knows the address of any stream.</summary>
    public static bool HasLinks => UrlKeys.Any(LeadsAnywhere);

    public override void OnPressBackKey()
    {
        if (_sceneState == SceneState.Opened && _closeBtn.CanAct)
        {
            EventSystemUtility.Click(_closeBtn);
        }
    }

    protected override void StartMe()
    {
        base.StartMe();
        _sceneState = SceneState.Opening;
        // Only the first click on either button counts, so the scene is not left twice.
        _closeBtn.OnAcceptedClickAsObservable().Merge(_backgroundButton.OnAcceptedClickAsObservable()).Take(1).Subscribe(_ =>
        {
            _sceneState = SceneState.Closed;
            BackToPreviousScene(dontpop: false, changeInputGuard: false);
        }).AddTo(this);
        UIButton[] buttons = [_liveStreamA, _liveStreamA_watch, _liveStreamB, _liveStreamB_watch];
        foreach (var (button, urlKey) in buttons.Zip(UrlKeys))
        {
            button.Interactable = LeadsAnywhere(urlKey);
            button.OnAcceptedClickAsObservable().Subscribe(_ => WebLinks.Open(MasterManager.GetUrl(urlKey))).AddTo(this);
        }

        // The note appears as soon as one address is missing, whereas HasLinks is content with a
        // single one that is there.
        _noAddressNote.SetActive(!UrlKeys.All(LeadsAnywhere));
        SetupScrollAsync().Forget(Object.Path);
        Uncover();
    }

    protected override void OnUpdate()
    {
        // Stays 0 until the measurement, and afterwards if there is no room to scroll; the arrows
        // then remain hidden.
        if (_scrollSize > 0)
        {
            // At position 1 only the next arrow shows, at 0.5 both do, and at 0 only the previous
            // one.
            _prevScrollableView.SetActive(_scrollRect.VerticalPosition < 1 - EdgeTolerance);
            _nextScrollableView.SetActive(_scrollRect.VerticalPosition > EdgeTolerance);
        }
    }

    private static bool LeadsAnywhere(string urlKey) => WebLinks.IsWebAddress(MasterManager.GetUrl(urlKey));

    [Sample("ZRNLiveStreaming")]
    private static Task Sample(Preview preview) => preview.OverHomeAsync<ZRNLiveStreamingSceneController>();

    private async Task SetupScrollAsync()
    {
        _scrollRect.Enabled = false;
        _prevScrollableView.SetActive(false);
        _nextScrollableView.SetActive(false);

        // The content has its height after the next layout.
        await Wait.Frame(DestroyToken);
        _scrollRect.Enabled = true;
        _scrollSize = _scrollRect.Room.Y;
        _sceneState = SceneState.Opened;
    }
}
