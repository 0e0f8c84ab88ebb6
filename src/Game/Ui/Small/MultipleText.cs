using Tempolane.Engine;

namespace Vay;

/// <summary>Writes one text into all texts that were active below its object when it woke.</summary>
public sealed class MultipleText : Component
{
    public UITextPro[] Texts { get; private set; } = [];

    public void SetText(string text) => Array.ForEach(Texts, target => target.Text = text);

    public void SetTextId(string textId) => Array.ForEach(Texts, target => target.TextId = textId);

    protected override void OnWake() => Texts = [.. Object.GetAllInChildren<UITextPro>()];
}
