using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>A label with a button that asks its owner to switch to another kind of notice.</summary>
public sealed partial class ZRNOutgameChangeNotice : Component
{
    [FromScene] private UIButton _changeButton;
    [FromScene] private Graphic _changeButtonField;
    [FromScene] private UITextPro _labelText;

    public Action? OnClickChangeButton;

    /// <summary>Whether the button's area takes touches at all.</summary>
    public bool ButtonEnabled { get => _changeButtonField.TakesTouches; set => _changeButtonField.TakesTouches = value; }

    /// <summary>A button that cannot be used is not shown either.</summary>
    public bool ButtonInteractable
    {
        get => _changeButton.Interactable;
        set
        {
            _changeButton.Interactable = value;
            _changeButton.SetActive(value);
        }
    }

    public void Init()
    {
        _changeButton.OnAcceptedClickAsObservable().Subscribe(_ => OnClickChangeButton?.Invoke()).AddTo(this);
        SetLabel("");
    }

    public void SetLabel(string textId) => _labelText.TextId = textId;
}
