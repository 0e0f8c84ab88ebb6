using Tempolane.Engine;

namespace Vay;

/// <summary>A reward that can be chosen for tomorrow.</summary>
public sealed class ZRNLoginBonusItem : RewardItem
{
    [FromScene] private Toggle _toggle = null!;
    [FromScene] private ActiveSwitcher _switcher = null!;

    public Toggle Toggle => _toggle;

    public ActiveSwitcher Switcher => _switcher;
}
