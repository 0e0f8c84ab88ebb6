using Tempolane.Engine;

namespace Vay;

/// <summary>One page of the tutorial live. It answers Ok for the next page and Close for the previous one.</summary>
public sealed class IngameTutorialDialog : BaseDialog
{
    [FromScene] private ZRNHeroInformationMedalViewSwipeChecker _swipeChecker;

    /// <summary>Does for mouse and keyboard what a swipe to the left does; the close button is the swipe to the right.</summary>
    [FromScene] private UIButton _nextButton;
    private int _pageNum;

    public void Setup(int pageNum)
    {
        _pageNum = pageNum;

        // It keeps its place on the first page, so that "Next" does too.
        _closeButton?.Interactable = pageNum > 0;
    }

    public override void Init()
    {
        base.Init();
        Setup(0);
        SetButtonEventToDefault(_nextButton, ButtonKind.Ok);
        _swipeChecker.OnDragged = isRight =>
        {
            if (!isRight || _pageNum > 0)
            {
                OnButtonClicked(isRight ? ButtonKind.Close : ButtonKind.Ok);
            }
        };
    }

    protected override void OnOpenEndInternal() => LowerInputGuard();
}
