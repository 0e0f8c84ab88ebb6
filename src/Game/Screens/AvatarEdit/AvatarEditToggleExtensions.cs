using R3;
using Tempolane.Engine;

namespace Vay;

internal static class AvatarEditToggleExtensions
{
    /// <summary>Calls back whenever the toggle goes on, and at once when it is on already.</summary>
    public static void WhenOn(this Toggle toggle, Component owner, Action action) =>
        toggle.Changed.AsObservable().Prepend(toggle.IsOn).Where(isOn => isOn).Subscribe(_ => action()).AddTo(owner);
}
