/*
 * Gives the filter and sort dialogs their common handling of OK and closing. A subclass clones the
 * saved filter into _cardFilter on opening and lets its widgets change the clone.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>A dialog that edits a copy of the player's card filter and saves it on OK only.</summary>
public abstract class CardFilterDialogBase : BaseDialog2Buttons
{
    /// <summary>
    /// Holds the widgets' subscriptions, which end when closing starts. Clear leaves the collection
    /// usable for new ones.
    /// </summary>
    protected readonly CompositeDisposable _buttonOnClickDisposables = [];

    protected CardFilterModel _cardFilter = new();

    public void DisposeButtonEvents() => _buttonOnClickDisposables.Clear();

    protected override void InitButtons()
    {
        InitCloseAndBgButton();
        _okButton.OnAcceptedClickAsObservable().Where(_ => IsButtonClickableState()).Subscribe(_ =>
        {
            // Copied before saving, as SaveLocalData is given no filter, and before OK is
            // reported, so listeners find the new values.
            _cardFilter.CopyTo(CardFilterModel.Get());
            CardFilterModel.SaveLocalData();
            OnButtonClicked(ButtonKind.Ok);
        }).AddTo(this);
    }

    protected override void OnCloseStartInternal() => DisposeButtonEvents();
}

public sealed partial class NewDialogManager
{
    public ZRNCardListFilterDialog? OpenCardListFilterDialog(SceneObject? lifetimeParent = null) =>
        LoadAndCreateDialog<ZRNCardListFilterDialog>("CardListFilterDialog", _parentOverlay, lifetimeParent);

    public ZRNCardListSortDialog? OpenCardListSortDialog(SceneObject? lifetimeParent = null) =>
        LoadAndCreateDialog<ZRNCardListSortDialog>("CardListSortDialog", _parentOverlay, lifetimeParent);
}
