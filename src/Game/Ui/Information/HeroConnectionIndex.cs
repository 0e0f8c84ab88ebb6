using Tempolane.Engine;

namespace Vay;

/// <summary>The heading above the characters related to a hero.</summary>
public sealed class HeroConnectionIndex : ListScrollerCellView
{
    [FromScene] private UITextPro _infoTxt;

    public void Setup(string name) => _infoTxt.Text = MasterManager.GetFixedText("{0}の関連キャラクター", name);
}
