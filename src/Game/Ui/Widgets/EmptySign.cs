using Tempolane.Engine;

namespace Vay;

/// <summary>Stands in the place of a list without rows, and tells whether there are none or the list did not come.</summary>
public sealed class EmptySign : Component
{
    [FromScene] private UITextPro _headline;
    [FromScene] private UITextPro _hint;

    private (string HeadlineId, string HintId)? _explanation;

    /// <summary>Why there may be no rows, where that changes. Otherwise the scene says it.</summary>
    public void Explain(string headlineId, string hintId = "") => _explanation = (headlineId, hintId);

    /// <param name="hasFailed">Nobody knows whether there are any rows.</param>
    public void Show(bool isEmpty, bool hasFailed = false)
    {
        _explanation ??= (_headline.TextId, _hint.TextId);
        (_headline.TextId, _hint.TextId) = hasFailed ? ("TXT_UI@General_NotLoaded", "TXT_UI@General_NotLoadedHint") : _explanation.Value;
        Object.SetActive(isEmpty);
    }
}
