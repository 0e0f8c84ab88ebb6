using R3;
using Tempolane.Engine;

namespace Vay;

public partial class BaseDialog
{
    public void Open() => OpenAsync().Forget(Object.Path);

    public void Close() => CloseAsync().Forget(Object.Path);

    /// <summary>Ends the dialog at once and without an answer, also one that was given and is still closing the dialog: there is nothing left to decide.</summary>
    public void Abandon()
    {
        _selectedKindOnClose = ButtonKind.Invalid;
        CloseImmediately();
    }

    /// <summary>Ends the dialog without its closing animation.</summary>
    public void CloseImmediately()
    {
        if (_dialogState == DialogState.Closed)
        {
            return;
        }

        var skipped = _dialogState != DialogState.Closing;
        if (!skipped)
        {
            GlobalCanvasManager.Instance.Alive()?.OverallGuard.Deactivate();
        }

        PlatformEvent.RemoveBackKeyHandler(this);

        // Closed before anyone hears of it: a handler that closes the dialog again must not start over.
        _dialogState = DialogState.Closed;
        if (skipped)
        {
            OnCloseStartInternal();
            Finish(_onCloseStartSubject);
        }

        _root.SetActive(false);
        if (!_isFiredOnSelectedOnce)
        {
            _onSelectedSubject.OnNext(_selectedKindOnClose);
        }

        _onCloseEndSubject.OnNext(Unit.Default);
        OnCloseEndInternal();
    }

    /// <summary>Ends when the opening has ended, or when the dialog is gone before.</summary>
    public Task AwaitOpenedAsync(CancellationToken cancellationToken = default) => EndOf(_onOpenEndSubject, cancellationToken);

    /// <summary>Ends when the closed dialog is destroyed.</summary>
    public Task AwaitClosedAsync(CancellationToken cancellationToken = default) => EndOf(_onCloseEndSubject, cancellationToken);

    /// <summary>The first kind reported from now on; invalid when the dialog goes without one.</summary>
    public async Task<ButtonKind> AwaitSelectedAsync(CancellationToken cancellationToken = default) =>
        _onSelectedSubject.IsDisposed ? ButtonKind.Invalid : await _onSelectedSubject.FirstOrDefaultAsync(ButtonKind.Invalid, cancellationToken);

    private static async Task EndOf(Subject<Unit> subject, CancellationToken cancellationToken)
    {
        if (!subject.IsDisposed)
        {
            await subject.LastOrDefaultAsync(cancellationToken: cancellationToken);
        }
    }

    private static void Finish(Subject<Unit> subject)
    {
        subject.OnNext(Unit.Default);
        subject.OnCompleted();
    }

    private async Task OpenAsync()
    {
        if (_dialogState >= DialogState.PreOpening)
        {
            return;
        }

        _dialogState = DialogState.PreOpening;
        PlatformEvent.PushBackKeyHandler(this);
        using (GlobalCanvasManager.OverallGuardAutoScope())
        {
            // The frame in which whoever opened the dialog fills it.
            await Wait.Frame();
            if (_dialogState >= DialogState.Closing || !this.IsAlive())
            {
                return;
            }

            _dialogState = DialogState.Opening;
            _root.SetActive(true);
            OnOpenStartInternal();
            Refresh();
            PlayOpenAnimation();
            if (_animOpeningTime > 0)
            {
                await Wait.RealSeconds((int)(_animOpeningTime * 1000) / 1000.0, DestroyToken);
            }

            if (_dialogState == DialogState.Opening)
            {
                _dialogState = DialogState.Opened;
            }
        }

        Finish(_onOpenEndSubject);
        OnOpenEndInternal();
    }

    private async Task CloseAsync()
    {
        if (!IsShowing || _dialogState >= DialogState.Closing)
        {
            return;
        }

        _dialogState = DialogState.Closing;
        GlobalCanvasManager.Instance.Alive()?.OverallGuard.Activate();
        OnCloseStartInternal();
        Finish(_onCloseStartSubject);
        PlayCloseAnimation();
        if (_animClosingTime > 0)
        {
            await Wait.RealSeconds((int)(_animClosingTime * 1000) / 1000.0, DestroyToken);
        }

        CloseImmediately();
    }
}
