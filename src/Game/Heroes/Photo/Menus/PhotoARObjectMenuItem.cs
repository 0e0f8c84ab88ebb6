/*
 * Keeps the index and callback that Init hands over with the label, and passes that index to the
 * callback on an accepted click; a null callback makes the click do nothing.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>One entry of a pick list.</summary>
public sealed class PhotoARObjectMenuItem : Component
{
    [FromScene] private RichText _objName;
    [FromScene] private UIButton _itemButton;

    private int myIndex = -1;
    private Action<int>? _onSelected;

    public void Init(string name, int index, Action<int>? onSelected) => (_objName.Text, myIndex, _onSelected) = (name, index, onSelected);

    public void OnSelected() => _onSelected?.Invoke(myIndex);

    protected override void OnFirstFrame() => _itemButton.OnAcceptedClickAsObservable().Subscribe(_ => OnSelected()).AddTo(this);
}
