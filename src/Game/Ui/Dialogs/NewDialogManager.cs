/*
 * Copies dialog templates onto layers of the screen and follows each copy until it is destroyed.
 * The Open methods lead to CreateDialog, which prepares the copy, subscribes to the end of its
 * closing, opens it and lists it as showing. When the closing has ended, that subscription unlists
 * the dialog, informs the observers and destroys the object. The list is the shared state behind
 * the count, the current dialog and DestroyAll. An emergency dialog also suspends the overall
 * guard while it stands open.
 */
using R3;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

/// <summary>The layers that dialogs open on, seen from the header of the menus.</summary>
public enum DialogParent
{
    UnderHeader,
    OverHeader,
    Top,
    Overlay,
}

/// <summary>The single place where dialogs are made, kept while they show, and destroyed.</summary>
public sealed partial class NewDialogManager : Singleton<NewDialogManager>
{
    [FromScene] private Transform _parentEmergency;
    [FromScene] private Transform _parentOverlay;
    [FromScene] private Transform _parentTop;
    [FromScene] private Transform _parentOverHeader;
    [FromScene] private Transform _parentUnderHeader;
    [FromScene] private DialogPrefab _prefabs;

    /// <summary>
    /// In order of opening, so the last entry is the newest dialog. A closing dialog stays listed
    /// until its closing has ended or it is destroyed.
    /// </summary>
    private readonly List<BaseDialog> _showingDialogList = new(8);
    private readonly Subject<BaseDialog> _onOpenStartAnyDialogSubject = new();
    private readonly Subject<BaseDialog?> _onCloseEndAnyDialogSubject = new();

    public int ShowingDialogCount => _showingDialogList.Count;

    public bool AnyShowingDialog => ShowingDialogCount > 0;

    public bool AnyShowingEmergencyDialog => AnyShowingDialog && _parentEmergency.Object.GetInChildren<ResizableCommonDialog>() != null;

    public BaseDialog? CurrentShowingDialog => _showingDialogList.LastOrDefault();

    public Observable<BaseDialog> OnOpenStartAnyDialog => _onOpenStartAnyDialogSubject;

    /// <summary>Gives each dialog whose closing has ended, and none when all were destroyed at once.</summary>
    public Observable<BaseDialog?> OnCloseEndAnyDialog => _onCloseEndAnyDialogSubject;

    public T OpenDialog<T>(T template, DialogParent dialogParent, SceneObject? lifetimeParent = null) where T : BaseDialog =>
        CreateDialog(template, GetDialogTransformParent(dialogParent), lifetimeParent);

    public T OpenDialog<T>(T template, Transform parent, SceneObject? lifetimeParent = null) where T : BaseDialog => CreateDialog(template, parent, lifetimeParent);

    public T OpenDialogOverlay<T>(T template, SceneObject? lifetimeParent = null) where T : BaseDialog => CreateDialog(template, _parentOverlay, lifetimeParent);

    public T OpenDialogTop<T>(T template, SceneObject? lifetimeParent = null) where T : BaseDialog => CreateDialog(template, _parentTop, lifetimeParent);

    public T OpenDialogOverHeader<T>(T template, SceneObject? lifetimeParent = null) where T : BaseDialog => CreateDialog(template, _parentOverHeader, lifetimeParent);

    public T OpenDialogUnderHeader<T>(T template, SceneObject? lifetimeParent = null) where T : BaseDialog => CreateDialog(template, _parentUnderHeader, lifetimeParent);

    public ResizableCommonDialog OpenCommonDialog(SceneObject? lifetimeParent = null, DialogParent dialogParent = DialogParent.Overlay) =>
        CreateDialog(_prefabs.commonDialog, GetDialogTransformParent(dialogParent), lifetimeParent);

    public ResizableCommonDialog OpenCommonDialog<T>(T lifetimeParent, DialogParent dialogParent = DialogParent.Overlay) where T : Component =>
        OpenCommonDialog(lifetimeParent.Object, dialogParent);

    public ResizableCommonDialog OpenCommonDialog(CommonDialogSize size, SceneObject? lifetimeParent = null, DialogParent dialogParent = DialogParent.Overlay) =>
        OpenCommonDialog(lifetimeParent, dialogParent).SetSize(size);

    public ResizableCommonDialog OpenCommonDialog<T>(CommonDialogSize size, T lifetimeParent, DialogParent dialogParent = DialogParent.Overlay) where T : Component =>
        OpenCommonDialog(size, lifetimeParent.Object, dialogParent);

    /// <summary>
    /// Opens the dialog that stays usable whatever else blocks the screen: while it is open the overall block is held aside.
    /// </summary>
    public ResizableCommonDialog OpenEmergencyDialog()
    {
        var dialog = CreateDialog(_prefabs.commonDialog, _parentEmergency, null).SetSize(CommonDialogSize.Small);
        var suspension = new Suspension();
        // The suspension spans only the time from the end of the opening to the start of the
        // closing; while the dialog moves, the overall guard is in force as usual.
        dialog.OnOpenEnd.Subscribe(_ => suspension.Begin());
        dialog.OnCloseStart.Subscribe(_ => suspension.Dispose());
        // A dialog destroyed while open sends no close start. Owning the suspension ends it in
        // that case too, otherwise the guard would stay aside.
        dialog.Own(suspension);
        return dialog;
    }

    /// <summary>Destroys every dialog at once; whoever waits for an answer gets none.</summary>
    public void DestroyAll()
    {
        // Loops over a copy, because a destroyed dialog takes itself off the list through the
        // disposable it owns.
        foreach (var dialog in _showingDialogList.ToArray())
        {
            if (dialog.IsAlive())
            {
                dialog.Object.Destroy();
            }
        }

        _showingDialogList.Clear();
        // Destroying completes a dialog's streams without a close end value, so this one null
        // stands for all of them. It is sent even if the list was empty.
        _onCloseEndAnyDialogSubject.OnNext(null);
    }

    protected override void OnSingletonDestroyed()
    {
        _onOpenStartAnyDialogSubject.Dispose();
        _onCloseEndAnyDialogSubject.Dispose();
    }

    /// <summary>
    /// The emergency layer has no enum value; OpenEmergencyDialog passes it directly.
    /// </summary>
    private Transform GetDialogTransformParent(DialogParent parent) => parent switch
    {
        DialogParent.UnderHeader => _parentUnderHeader,
        DialogParent.OverHeader => _parentOverHeader,
        DialogParent.Top => _parentTop,
        _ => _parentOverlay,
    };

    /// <summary>Makes a dialog on a layer, above those that are there. The caller fills it in the same frame.</summary>
    private T CreateDialog<T>(T template, Transform parent, SceneObject? lifetimeParent) where T : BaseDialog
    {
        var dialog = template.Object.Copy(parent).Get<T>()!;
        dialog.Object.SetActive(true);
        dialog.Transform.SetAsLastSibling();
        dialog.Init();
        // Links with the default mode Destroy, so a parent that is merely switched off leaves the
        // dialog open. A caller who wants otherwise sets the link again.
        dialog.SetLifetimeParent(lifetimeParent);
        dialog.OnCloseEnd.Subscribe(_ =>
        {
            // Unlisted first, so that observers see the count without this dialog, and destroyed
            // last, so that they still receive a living one.
            _showingDialogList.Remove(dialog);
            _onCloseEndAnyDialogSubject.OnNext(dialog);
            dialog.Object.Destroy();
        });
        // Covers a dialog destroyed before its closing ended. After a normal closing the entry is
        // already gone and Remove finds nothing.
        dialog.Own(Disposable.Create(() => _showingDialogList.Remove(dialog)));
        dialog.Open();
        _showingDialogList.Add(dialog);
        // Observers already find the dialog in the list, but not yet what the caller sets on it
        // after this method returns.
        _onOpenStartAnyDialogSubject.OnNext(dialog);
        return dialog;
    }

    /// <summary>The manager's own templates.</summary>
    [SceneData]
    public sealed class DialogPrefab
    {
        [FromScene] public ResizableCommonDialog commonDialog;
        [FromScene(Optional = true)] public WebViewDialog? webViewDialog;
    }

    /// <summary>Holds the overall block aside, until the dialog closes or is destroyed, whichever comes first.</summary>
    private sealed class Suspension : IDisposable
    {
        /// <summary>
        /// Shared by all suspensions. With two emergency dialogs it runs 0, 1, 2, 1, 0: the guard
        /// is put aside at the first step and restored at the last.
        /// </summary>
        private static int _count;
        /// <summary>
        /// Lets Dispose count down at most once, though it runs at the close start and again at
        /// destruction, and perhaps without a Begin.
        /// </summary>
        private bool _isHeld;

        public void Begin()
        {
            _isHeld = true;
            if (_count++ == 0)
            {
                GlobalCanvasManager.Instance.Alive()?.OverallGuard.ForceDeactivate(backup: true);
            }
        }

        public void Dispose()
        {
            if (_isHeld)
            {
                _isHeld = false;
                if (--_count == 0)
                {
                    GlobalCanvasManager.Instance.Alive()?.OverallGuard.Restore();
                }
            }
        }
    }
}
