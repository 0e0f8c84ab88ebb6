using Tempolane.Engine;

namespace Vay;

/// <summary>A reward that can be chosen for tomorrow.</summary>
public sealed class ZRNLoginBonusItem : RewardItem
{
    [FromScene] private Toggle _toggle;
    [FromScene] private ActiveSwitcher _switcher;

    public Toggle Toggle => _toggle;

    public ActiveSwitcher Switcher => _switcher;
}
