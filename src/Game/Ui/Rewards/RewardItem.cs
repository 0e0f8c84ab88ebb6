/*
 * Shows a reward through its RewardIcon and two optional texts; a text that the scene lacks is
 * skipped. Setup writes through the virtual SetAmount and SetName, so a subclass can change either
 * without replacing Setup.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>One reward as icon, amount and name.</summary>
public partial class RewardItem : Component
{
    [FromScene] private RewardIcon _icon;
    [FromScene(Optional = true)] private UITextPro? _amount;
    [FromScene(Optional = true)] private UITextPro? _name;

    public RewardIcon Icon => _icon;

    public UITextPro? Amount => _amount;

    public new UITextPro? Name => _name;

    /// <param name="isNewLine">Keeps the line breaks of the reward's name.</param>
    public void Setup(RewardModel model, bool isNewLine)
    {
        _icon.Setup(model);
        SetAmount(model.Count);
        // Lines are joined without a space: "Big", line break, "Coin" becomes "BigCoin".
        SetName(isNewLine ? model.Name : model.Name.ReplaceLineEndings(""));
    }

    public virtual void SetAmount(int amount) => _amount?.RichText.SetText(amount);

    public virtual void SetName(string name) => _name?.Text = name;

    public void SetActive(bool value) => Object.SetActive(value);
}
