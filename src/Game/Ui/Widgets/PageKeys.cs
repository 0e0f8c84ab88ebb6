using Tempolane.Engine;

namespace Vay;

/// <summary>Left and right turn the pages of a dialog, wherever the focus is in it.</summary>
public sealed class PageKeys : Component, IFocusKeys
{
    [FromScene] private UIButton _arrowButtonL;
    [FromScene] private UIButton _arrowButtonR;

    bool IFocusKeys.OnFocusKey(Key key) => key switch
    {
        Key.Left => EventSystemUtility.ClickIfUsable(_arrowButtonL),
        Key.Right => EventSystemUtility.ClickIfUsable(_arrowButtonR),
        _ => false,
    };
}
