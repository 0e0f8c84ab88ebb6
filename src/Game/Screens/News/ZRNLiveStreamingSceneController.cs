using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Links to two streaming services, for broadcasting the game and for watching it.</summary>
public sealed class ZRNLiveStreamingSceneController : UIMenuControllerBase
{
    private const float EdgeTolerance = 0.001f;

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
        _closeBtn.OnAcceptedClickAsObservable().Merge(_backgroundButton.OnAcceptedClickAsObservable()).Take(1).Subscribe(_ =>
        {
            _sceneState = SceneState.Closed;
            BackToPreviousScene(dontpop: false, changeInputGuard: false);
        }).AddTo(this);
        (UIButton Button, string UrlKey)[] links =
        [
            (_liveStreamA, "LIVE_STREAMA_URL_GOOGLE"), (_liveStreamA_watch, "LIVE_STREAMA_WATCH_URL_GOOGLE"),
            (_liveStreamB, "LIVE_STREAMB_URL"), (_liveStreamB_watch, "LIVE_STREAMB_WATCH_URL"),
        ];
        foreach (var (button, urlKey) in links)
        {
            button.Interactable = WebLinks.IsWebAddress(MasterManager.GetUrl(urlKey));
            button.OnAcceptedClickAsObservable().Subscribe(_ => WebLinks.Open(MasterManager.GetUrl(urlKey))).AddTo(this);
        }

        _noAddressNote.SetActive(links.Any(link => !link.Button.Interactable));
        SetupScrollAsync().Forget(Object.Path);
        Uncover();
    }

    protected override void OnUpdate()
    {
        if (_scrollSize > 0)
        {
            _prevScrollableView.SetActive(_scrollRect.VerticalPosition < 1 - EdgeTolerance);
            _nextScrollableView.SetActive(_scrollRect.VerticalPosition > EdgeTolerance);
        }
    }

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
