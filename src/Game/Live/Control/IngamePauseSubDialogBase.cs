using R3;
using Tempolane.Engine;
using Vay;

/// <summary>Asks whether a button of the pause dialog was meant.</summary>
public abstract class IngamePauseSubDialogBase : Component
{
    [FromScene] protected UIButton cancelButton;
    [FromScene] protected UIButton decideButton;
    [FromScene] protected UITextPro _descriptionText;
    private Action? _onCancel;

    public Action? OnDecide { get; set; }

    public string Text => _descriptionText.Text.Length > 0 ? _descriptionText.Text : MasterManager.GetText(_descriptionText.TextId);

    public virtual void Initialize(Action onCancel)
    {
        _onCancel = onCancel;
        cancelButton.OnAcceptedClickAsObservable().Subscribe(_ => OnCancelButtonClickd()).AddTo(this);
        decideButton.OnAcceptedClickAsObservable().Subscribe(_ => OnDecideButtonClickd()).AddTo(this);
    }

    public void Open() => Object.SetActive(true);

    public virtual void Close() => Object.SetActive(false);

    /// <summary>Declines the question as a click would; does nothing while it is not asked.</summary>
    public void PressCancel() => EventSystemUtility.ClickIfUsable(cancelButton);

    public virtual void OnCancelButtonClickd()
    {
        _onCancel?.Invoke();
        Close();
    }

    public virtual void OnDecideButtonClickd()
    {
        OnDecide?.Invoke();
        Close();
    }

    /// <summary>Shows this text from now on, whatever text id the file gave.</summary>
    public virtual void SetText(string text)
    {
        _descriptionText.TextId = "";
        _descriptionText.Text = text;
    }
}

public sealed class IngamePauseSubDialog_Retired : IngamePauseSubDialogBase;

public sealed class IngamePauseSubDialog_Retry : IngamePauseSubDialogBase;
