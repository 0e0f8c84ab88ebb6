using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>What the screens' tutorial scripts share: cancellation, the navigator, and the two shapes of a step.</summary>
public abstract class TutorialScript : Component
{
    private const string NavigatorAsset = "ZRNTutorialNavigator";

    private readonly Subject<Unit> _onTutorialCompletedSubject = new();
    private CancellationTokenSource? _cancellationTokenSource;

    /// <summary>The navigator that this script created, and has to give back.</summary>
    private SceneObject? _ownNavigator;

    public ZRNTutorialNavigator? Navigator { get; set; }

    protected static InputGuard Guard => GlobalCanvasManager.Instance!.InputGuard;

    protected static ZRNOutgameHeaderController Header => CommonUIManager.Instance!.CreateOutgameHeader();

    protected CancellationToken Token => (_cancellationTokenSource ??= CancellationTokenSource.CreateLinkedTokenSource(DestroyToken)).Token;

    protected bool _isSetupped { get; private set; }

    /// <summary>As long as one control stands out from the rest.</summary>
    private Lifespan Lit => field ??= new(this);

    public Observable<Unit> OnTutorialCompletedAsObservable() => _onTutorialCompletedSubject;

    /// <summary>Cancels the running step.</summary>
    public void Release()
    {
        _isSetupped = false;
        _cancellationTokenSource?.Cancel();
        _cancellationTokenSource?.Dispose();
        _cancellationTokenSource = null;
        if (_ownNavigator.IsAlive())
        {
            ResourceManager.ReleaseInstance(_ownNavigator);
        }

        _ownNavigator = null;
    }

    protected void Complete() => _onTutorialCompletedSubject.OnNext(Unit.Default);

    protected async Task CreateNavigatorAsync()
    {
        if (_isSetupped)
        {
            return;
        }

        var token = Token;
        var made = await ResourceManager.RequestInstantiateAsync(NavigatorAsset, GlobalCanvasManager.Instance!.TutorialRoot);
        if (token.IsCancellationRequested)
        {
            ResourceManager.ReleaseInstance(made);
            return;
        }

        _ownNavigator = made;
        Navigator = made?.Get<ZRNTutorialNavigator>();
        await Wait.Frame(token);
        _isSetupped = Navigator != null;
    }

    /// <summary>Takes the home's navigator. False when the home runs no step.</summary>
    protected bool FindNavigator() => (Navigator = GlobalCanvasManager.Instance!.TutorialRoot.Object.GetInChildren<ZRNTutorialNavigator>()) != null;

    protected Task Pause(int milliseconds) => Wait.Milliseconds(milliseconds, Token);

    protected void CatchTouches(bool isOn) => Navigator!.TouchDetector.Object.SetActive(isOn);

    protected void ClearHighlight()
    {
        Lit.End();
        Navigator!.HideMaskImmediate();
        Navigator.HideArrow();
    }

    /// <summary>Shows messages one after the other, each until a click or Enter. The window closes while the next step begins.</summary>
    protected async Task SayAsync(TutorialMessageWindowPosition position, params string[] textIds)
    {
        var token = Token;
        CatchTouches(true);
        Navigator!.SetMessageWindowPosition(position);
        foreach (var textId in textIds)
        {
            await Navigator.MessageWindow.Show(textId, token);
            await Navigator.WaitTouchedAsync(token);
        }

        Navigator.MessageWindow.Close(token).Forget("Closing the tutorial's window");
    }

    /// <summary>Shows a message that asks to hold a control. A hold counts from its beginning, also while the message stands.</summary>
    protected async Task SayAsync(TutorialMessageWindowPosition position, string textId, Control toHold)
    {
        var navigator = Navigator!;
        navigator.Holdable = toHold;
        KeyboardFocus.Set(toHold.Object);
        try
        {
            await SayAsync(position, textId);
        }
        finally
        {
            navigator.Holdable = null;
        }
    }

    /// <summary>
    /// Begins to dim everything but the target, which can be pressed from now on. Without an anchor the arrow stands on the top edge of
    /// what stays bright.
    /// </summary>
    /// <param name="whole">What stays bright, where that is more than the target, such as its label or the cell around it.</param>
    protected void Highlight(RectTransform target, Transform? arrow = null, RectTransform? whole = null)
    {
        var navigator = Navigator!;
        var shown = whole ?? target;
        if (shown.Get<Plate>() is { } plate)
        {
            navigator.SetMaskFit(plate);
        }
        else
        {
            navigator.SetMaskFit(shown);
        }

        if (arrow != null)
        {
            navigator.SetArrow(arrow);
        }
        else
        {
            navigator.SetArrowOver(shown);
        }

        navigator.ShowMask(Token).Forget("Dimming what the tutorial doesn't mean");
        CatchTouches(false);
        if (target.Get<Control>() is { Focusable: true })
        {
            KeyboardFocus.Set(target.Object);
        }

        Lit.Begin();
        if (navigator.TouchDetector.HasMeant(target) && target.Object.GetInParents<Button>() is { } button)
        {
            PressAsync(button, Lit.Token).Forget("Pressing what a message spoke of");
        }
    }

    /// <summary>Whoever pressed the control itself while the message still spoke of it need not press it again.</summary>
    private static async Task PressAsync(Button button, CancellationToken isLit)
    {
        // The screen may still be waiting for its server, and takes no press then.
        await Wait.Until(() => UiRay.Reaches(button.Rect), isLit);
        EventSystemUtility.ClickIfUsable(button);
    }

    /// <summary>Ends with a click, or with a long press where the button takes that for one.</summary>
    protected Task PressedAsync(UIButton button, bool orHeld = false) =>
        ZRNTutorialNavigator.NextAsync(button.Clicked.AsObservable().Merge(orHeld ? button.OnAcceptedLongPressAsObservable(playSE: false) : Observable.Never<Unit>()), button, Token);

    protected override void OnDestroy()
    {
        Release();
        _onTutorialCompletedSubject.OnCompleted();
    }
}
