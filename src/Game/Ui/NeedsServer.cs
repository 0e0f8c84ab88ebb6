using Tempolane.Engine;
using Vay.Network;

namespace Vay;

/// <summary>
/// On a control that helps only online. Offline it is dimmed, and a press, the pointer or the keyboard on it say why.
/// What it does begins with <see cref="NoServerNotice.Refuses"/>.
/// </summary>
public sealed class NeedsServer : PointedAt, IPointerClick
{
    public void OnPointerClick(PointerEvent pointer)
    {
        if (DebugSettingsAsset.IsOffline)
        {
            NoServerNotice.PointTo(Rect);
            Messages.Publish(new NoServerMessage(""));
        }
    }

    protected override void OnEnable() => Object.Get<Control>()!.IsDimmed = DebugSettingsAsset.IsOffline;

    protected override void OnDisable()
    {
        base.OnDisable();
        NoServerNotice.Leave(Rect);
    }

    protected override void OnUpdate()
    {
        // A pointer that rests stays on its control although a panel has opened over it.
        if (DebugSettingsAsset.IsOffline && IsOn && UiRay.Reaches(Rect))
        {
            NoServerNotice.PointTo(Rect);
        }
    }
}
