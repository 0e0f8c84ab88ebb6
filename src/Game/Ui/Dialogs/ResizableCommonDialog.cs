/*
 * Turns one template into a message box through chained setters. Init hides the three buttons and
 * measures the plate, so a SetButton call has to follow before there is anything to press. Setting
 * the body or the size runs FitPlate, which works out the plate's height anew. Clicks run through
 * the handlers of BaseDialog, while _buttonKindMap finds the button of a kind for showing,
 * rewiring and automatic presses.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>The game's message dialog: a title, a body and up to three buttons, on a plate of one of four sizes.</summary>
public sealed partial class ResizableCommonDialog : BaseDialog2Buttons
{
    [FromScene] private RectTransform _plateRectTransform;
    [FromScene] private RichText _bodyText;
    [FromScene] private UIButton _altButton;
    [FromScene] private LineLayout _buttonsLayoutGroup;
    [FromScene] private LayoutElement _closeButtonLayoutElement;
    [FromScene] private LayoutElement _okButtonLayoutElement;
    [FromScene] private LayoutElement _altButtonLayoutElement;
    [FromScene(Optional = true)] private ResizableCommonDialogSettings _settings = new();
    private const float WidestButton = 540;
    private const float RoomBesideLabel = 76;
    private const float LowestPlate = 440;
    private const float HighestPlate = 1000;
    /// <summary>
    /// Filled by InitButtons during Init; before that, lookups by kind find nothing.
    /// </summary>
    private Dictionary<ButtonKind, UIButton> _buttonKindMap = [];
    private float _heightAroundBody;

    public override void Init()
    {
        base.Init();
        // Must be measured before the first SetBodyText, which already resizes the plate. A plate
        // of 500 with a body of 200 leaves 300.
        _heightAroundBody = _plateRectTransform.Height - _bodyText.Rect.Height;
        SetTitleText("");
        SetBodyText("");
    }

    /// <summary>For what cannot be taken back: the keyboard begins on the close button instead of on OK.</summary>
    public ResizableCommonDialog FocusClose()
    {
        // The OK button has to carry a DefaultFocus; without one this throws.
        _okButton.Get<DefaultFocus>()!.Enabled = false;
        return this;
    }

    public new ResizableCommonDialog SetTitleText(string title)
    {
        base.SetTitleText(title);
        return this;
    }

    public new ResizableCommonDialog SetTitleTextById(string textId)
    {
        base.SetTitleTextById(textId);
        return this;
    }

    public ResizableCommonDialog SetBodyText(string body)
    {
        SetText(_bodyText, body);
        return FitPlate();
    }

    public ResizableCommonDialog SetBodyTextById(string textId)
    {
        SetTextById(_bodyText, textId);
        return FitPlate();
    }

    public ResizableCommonDialog SetSize(CommonDialogSize size)
    {
        var data = _settings.GetCommonDialogSizeData(size);
        // The width is set before FitPlate runs, since the body may wrap differently in it and ask
        // for another height.
        _plateRectTransform.Width = data.plateWidth;
        _buttonsLayoutGroup.Gap = data.buttonsSpacing;
        // GiveRoom reads MinWidth at the moment a button is shown, so choose the size before
        // calling SetButton; widths already given are not worked out again.
        _closeButtonLayoutElement.MinWidth = _okButtonLayoutElement.MinWidth = _altButtonLayoutElement.MinWidth = data.buttonsMinWidth;
        return FitPlate();
    }

    public ResizableCommonDialog SetButton1(string title, string body, string btnText, ButtonKind btnKind = ButtonKind.Close, SystemSe se = SystemSe.Close, bool isAutoClose = true) =>
        SetTitleText(title).SetBodyText(body).SetButton1(btnText, btnKind, se, isAutoClose);

    /// <summary>
    /// The kind decides both which button appears and what it reports. One other than Close, Ok or
    /// Alt is not in the map and shows no button.
    /// </summary>
    public ResizableCommonDialog SetButton1(string btnText, ButtonKind btnKind = ButtonKind.Close, SystemSe se = SystemSe.Close, bool isAutoClose = true) =>
        Show(isAutoClose, (btnKind, btnText, se));

    public ResizableCommonDialog SetButton2(string title, string body, string btnText0, string btnText1, SystemSe se0 = SystemSe.Close, SystemSe se1 = SystemSe.OK, bool isAutoClose = true) =>
        SetTitleText(title).SetBodyText(body).SetButton2(btnText0, btnText1, se0, se1, isAutoClose);

    public ResizableCommonDialog SetButton2(string btnText0, string btnText1, SystemSe se0 = SystemSe.Close, SystemSe se1 = SystemSe.OK, bool isAutoClose = true) =>
        Show(isAutoClose, (ButtonKind.Close, btnText0, se0), (ButtonKind.Ok, btnText1, se1));

    public ResizableCommonDialog SetButton3(string title, string body, string btnText0, string btnText1, string btnText2, SystemSe se0 = SystemSe.Close, SystemSe se1 = SystemSe.OK, SystemSe se2 = SystemSe.OK, bool isAutoClose = true) =>
        SetTitleText(title).SetBodyText(body).SetButton3(btnText0, btnText1, btnText2, se0, se1, se2, isAutoClose);

    public ResizableCommonDialog SetButton3(string btnText0, string btnText1, string btnText2, SystemSe se0 = SystemSe.Close, SystemSe se1 = SystemSe.OK, SystemSe se2 = SystemSe.OK, bool isAutoClose = true) =>
        Show(isAutoClose, (ButtonKind.Close, btnText0, se0), (ButtonKind.Ok, btnText1, se1), (ButtonKind.Alt, btnText2, se2));

    /// <summary>Lets one button close the dialog, or only report, whatever the others do.</summary>
    public ResizableCommonDialog SetButtonAutoClose(ButtonKind kind, bool isAutoClose) => Rewire(kind, isAutoClose ? AutoClose.Yes : AutoClose.No);

    /// <summary>
    /// The default is looked up at the click, so the isAutoClose of a later SetButton call still
    /// counts.
    /// </summary>
    public ResizableCommonDialog ResetButtonAutoClose(ButtonKind kind) => Rewire(kind, AutoClose.Default);

    /// <summary>Presses a button by itself after a while, unless the dialog was answered before.</summary>
    public async Task SetAutoClick(int delaySeconds, ButtonKind buttonToClick)
    {
        // Zero or less skips the wait and tries at once, which does nothing while the dialog is
        // still opening.
        if (delaySeconds >= 1)
        {
            await Wait.Seconds(delaySeconds, DestroyToken);
        }

        // Checked after the wait, because the dialog may have begun to close meanwhile. There is
        // one try and no repeat.
        if (IsButtonClickableState() && _buttonKindMap.TryGetValue(buttonToClick, out var button))
        {
            EventSystemUtility.ClickIfUsable(button);
        }
    }

    public override void OnPressBackKey()
    {
        if (IsButtonClickableState())
        {
            // Stops at the first button that takes the click, so a dialog showing only OK answers
            // the back key with Ok.
            _ = EventSystemUtility.ClickIfUsable(_closeButton) || EventSystemUtility.ClickIfUsable(_okButton) || EventSystemUtility.ClickIfUsable(_altButton);
        }
    }

    protected override void InitButtons()
    {
        InitCloseAndBgButton();
        // Optional in the base, the close button is required here: the loop below uses each value
        // without a null check.
        _buttonKindMap = new() { [ButtonKind.Close] = _closeButton!, [ButtonKind.Ok] = _okButton, [ButtonKind.Alt] = _altButton };
        SetButtonEventToDefault(_okButton, ButtonKind.Ok);
        SetButtonEventToDefault(_altButton, ButtonKind.Alt);
        foreach (var button in _buttonKindMap.Values)
        {
            button.SetActive(false);
        }
    }

    /// <summary>
    /// Only switches buttons on. One shown by an earlier call stays visible, so SetButton1 after
    /// SetButton3 still leaves three.
    /// </summary>
    private ResizableCommonDialog Show(bool isAutoClose, params ReadOnlySpan<(ButtonKind Kind, string Text, SystemSe Se)> buttons)
    {
        _isAutoClose = isAutoClose;
        foreach (var (kind, text, se) in buttons)
        {
            if (_buttonKindMap.TryGetValue(kind, out var button))
            {
                button.SetActive(true);
                button.SetSE(se);
                button.SetButtonText(text);
                // Comes after the text, from which the width is derived.
                GiveRoom(button);
            }
        }

        return this;
    }

    /// <summary>A button with much to say gets wider before its letters get smaller.</summary>
    private static void GiveRoom(UIButton button)
    {
        if (button.Get<LayoutElement>() is { } element && button.Object.GetInChildren<RichText>(includeInactive: true) is { } label)
        {
            // With a MinWidth of 200, a label of 100 asks for 176 and gets 200, one of 300 gets
            // 376, and one of 500 is held at 540. Math.Clamp throws if MinWidth exceeds
            // WidestButton.
            element.Width = Math.Clamp(label.PreferredWidth + RoomBesideLabel, element.MinWidth, WidestButton);
        }
    }

    /// <summary>A plate as high as its text asks for. One that would leave the screen makes the letters smaller instead.</summary>
    private ResizableCommonDialog FitPlate()
    {
        // With 300 around the body, a text of 50 gives 350 and is raised to 440, one of 400 gives
        // 700, and one of 900 is held at 1000.
        _plateRectTransform.Height = Math.Clamp(_heightAroundBody + _bodyText.PreferredHeight, LowestPlate, HighestPlate);
        return this;
    }

    private ResizableCommonDialog Rewire(ButtonKind kind, AutoClose autoClose)
    {
        if (_buttonKindMap.TryGetValue(kind, out var button))
        {
            SetButtonEventToDefault(button, kind, autoClose);
        }

        return this;
    }
}
