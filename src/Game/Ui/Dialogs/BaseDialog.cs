using R3;
using Tempolane.Engine;

namespace Vay;

public enum ButtonKind
{
    /// <summary>No button was chosen.</summary>
    Invalid,
    Close,
    Ok,
    Alt,
    Option1,
    Option2,
    Option3,
    Option4,
    Option5,
}

/// <summary>What happens to its lifetime parent that closes a dialog.</summary>
public enum LifetimeMode
{
    Destroy,
    Disable,
}

/// <summary>
/// One dialog from its creation to its destruction: it opens and closes once, blocks touches while it moves,
/// and tells which button was chosen.
/// </summary>
public partial class BaseDialog : Component, PlatformEvent.IBackKeyHandler
{
    [FromScene] protected SceneObject _root;
    [FromScene(Optional = true)] protected RectTransform? _rectTransform;
    [FromScene(Optional = true)] protected Animator? _dialogAnimator;
    [FromScene(Optional = true)] protected UIButton? _bgButton;
    [FromScene(Optional = true)] protected RichText? _titleText;
    [FromScene(Optional = true)] protected UIButton? _closeButton;

    /// <summary>A click whose own setting is <see cref="AutoClose.Default"/> closes the dialog.</summary>
    [FromScene(Optional = true)] protected bool _isAutoClose = true;

    private readonly Subject<Unit> _onOpenEndSubject = new();
    private readonly Subject<Unit> _onCloseStartSubject = new();
    private readonly Subject<Unit> _onCloseEndSubject = new();
    private readonly Subject<ButtonKind> _onSelectedSubject = new();
    private DialogState _dialogState;
    private float _animOpeningTime;
    private float _animClosingTime;
    private ButtonKind _selectedKindOnClose;
    private bool _isFiredOnSelectedOnce;
    private IDisposable? _lifetimeDisposable;
    private CancellationTokenRegistration _subjectEnd;

    public enum DialogState
    {
        Invalid,
        PreOpening,
        Opening,
        Opened,
        Closing,
        Closed,
    }

    public enum AutoClose
    {
        Default,
        Yes,
        No,
    }

    public RectTransform RectTransform => _rectTransform ?? Rect;

    /// <summary>The back key presses a button that stands in the dialog, so no step is left by it.</summary>
    public bool WorksForNewcomers => _closeButton is not { Interactable: false };

    public bool IsShowing => _dialogState == DialogState.PreOpening || _root.Alive() is { ActiveSelf: true };

    public Observable<Unit> OnOpenEnd => _onOpenEndSubject;

    public Observable<Unit> OnCloseStart => _onCloseStartSubject;

    public Observable<Unit> OnCloseEnd => _onCloseEndSubject;

    public Observable<ButtonKind> OnSelected => _onSelectedSubject;

    protected virtual string AnimOpenClipName => AppConst.AnimClipName.CommonDialogOpen;

    protected virtual string AnimCloseClipName => AppConst.AnimClipName.CommonDialogClose;

    protected virtual int AnimOpenHash => AppConst.AnimHash.Open;

    protected virtual int AnimCloseHash => AppConst.AnimHash.Close;

    /// <summary>Prepares the dialog while it is hidden. Called by the dialog manager.</summary>
    public virtual void Init()
    {
        _root.SetActive(false);
        InitFixParams();
        InitOpenCloseAnim();
        InitButtons();
    }

    /// <summary>Abandons the dialog when another object goes away. The last call wins; null removes the link.</summary>
    public BaseDialog SetLifetimeParent(SceneObject? lifetimeParent, LifetimeMode lifetimeMode = LifetimeMode.Destroy)
    {
        _lifetimeDisposable?.Dispose();
        _lifetimeDisposable = lifetimeParent == null ? null : LifetimeWatch.On(lifetimeParent, lifetimeMode, Abandon);
        return this;
    }

    /// <summary>Abandons the dialog when what it is about has ended, such as the player's stay in a room. The last call wins.</summary>
    public BaseDialog SetSubject(CancellationToken subject)
    {
        _subjectEnd.Dispose();
        _subjectEnd = subject.Register(Abandon);
        return this;
    }

    public BaseDialog SetTitleText(string title)
    {
        SetText(_titleText, title);
        if (_titleText is UIText byId)
        {
            // Otherwise the template's default title would replace this one on its first frame.
            byId.AlreadyGetText = true;
        }

        return this;
    }

    public BaseDialog SetTitleTextById(string textId) => SetTitleText(MasterManager.GetText(textId));

    public virtual void Refresh() { }

    public virtual void OnPressBackKey()
    {
        if (IsButtonClickableState())
        {
            EventSystemUtility.ClickIfUsable(_closeButton);
        }
    }

    protected virtual void InitButtons() => InitCloseAndBgButton();

    protected virtual void PlayOpenAnimation() => _dialogAnimator.Alive()?.Play(AnimOpenHash, 0, 0);

    protected virtual void PlayCloseAnimation() => _dialogAnimator.Alive()?.Play(AnimCloseHash, 0, 0);

    protected virtual void OnOpenStartInternal() { }

    protected virtual void OnOpenEndInternal() { }

    protected virtual void OnCloseStartInternal() { }

    protected virtual void OnCloseEndInternal() { }

    /// <summary>For dialogs that end the work for which their caller raised the guard.</summary>
    protected static void LowerInputGuard() => GlobalCanvasManager.Instance.Alive()?.InputGuard.Deactivate();

    protected bool IsButtonClickableState() => _dialogState == DialogState.Opened;

    protected void InitFixParams()
    {
        _selectedKindOnClose = ButtonKind.Invalid;
        _isFiredOnSelectedOnce = false;
    }

    protected void InitCloseAndBgButton()
    {
        InitBgButton();
        if (_closeButton != null)
        {
            SetButtonEventToDefault(_closeButton, ButtonKind.Close);
        }
    }

    /// <summary>A tap on the background does nothing.</summary>
    protected void InitBgButton()
    {
        if (_bgButton != null && _bgButton != _closeButton)
        {
            _bgButton.Clicked.Clear();
        }
    }

    protected void InitOpenCloseAnim()
    {
        if (_dialogAnimator == null)
        {
            return;
        }

        foreach (var clip in _dialogAnimator.Clips)
        {
            if (clip.Name == AnimOpenClipName)
            {
                _animOpeningTime = clip.Duration;
            }
            else if (clip.Name == AnimCloseClipName)
            {
                _animClosingTime = clip.Duration;
            }
        }

        _dialogAnimator.Unscaled = true;
    }

    /// <summary>Removes the button's listeners and restores its default click handler.</summary>
    protected void SetButtonEventToDefault(UIButton btn, ButtonKind kind, AutoClose autoClose = AutoClose.Default)
    {
        btn.Clicked.Clear();
        btn.Clicked.Add(() =>
        {
            UIButton.PlaySE(btn);
            OnButtonClicked(kind, autoClose);
        });
    }

    /// <summary>A closing click reports its kind when the closing has ended, any other at once.</summary>
    protected void OnButtonClicked(ButtonKind kind, AutoClose autoClose = AutoClose.Default)
    {
        if (!IsButtonClickableState())
        {
            return;
        }

        if (autoClose == AutoClose.Yes || (autoClose == AutoClose.Default && _isAutoClose))
        {
            _isFiredOnSelectedOnce = false;
            _selectedKindOnClose = kind;
            Close();
            return;
        }

        _isFiredOnSelectedOnce = true;
        _onSelectedSubject.OnNext(kind);
    }

    /// <summary>Events that the dialogs' clips may carry; the dialog counts the clips' lengths instead.</summary>
    private void AnimatorEvent_Opened() { }

    private void AnimatorEvent_Closed() { }

    protected override void OnDestroy()
    {
        _lifetimeDisposable?.Dispose();
        _subjectEnd.Dispose();
        DisposeSubject(_onOpenEndSubject);
        DisposeSubject(_onCloseStartSubject);
        DisposeSubject(_onCloseEndSubject);
        DisposeSubject(_onSelectedSubject);
        if (_dialogState == DialogState.Closing)
        {
            GlobalCanvasManager.Instance.Alive()?.OverallGuard.Deactivate();
        }

        PlatformEvent.RemoveBackKeyHandler(this);
    }

    /// <summary>Completes and disposes a stream, so that its waiters continue.</summary>
    protected static void DisposeSubject<T>(Subject<T> subject)
    {
        if (!subject.IsDisposed)
        {
            subject.OnCompleted();
            subject.Dispose();
        }
    }
}
