using R3;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

/// <summary>Says for a moment that what the player just asked for needs a server, and that there is none.</summary>
public sealed partial class NoServerNotice : Component
{
    private const string TextId = "TXT_ERR@Network_Offline";
    private const double FadeSeconds = 0.2;

    [FromScene] private AlphaGroup _notice;
    [FromScene] private RichText _message;
    [FromScene(Optional = true)] private float _seconds = 2.5f;

    private double _end;

    /// <summary>
    /// Asked before anything is promised or confirmed: offline it is true, and the player reads why. The control that leads here
    /// carries the sign KitNeedsServer.
    /// </summary>
    public static bool Refuses()
    {
        if (DebugSettingsAsset.IsOffline)
        {
            Messages.Publish(new NoServerMessage(""));
        }

        return DebugSettingsAsset.IsOffline;
    }

    protected override void OnWake()
    {
        _notice.Alpha = 0;
        Messages.Receive<NoServerMessage>().Subscribe(_ => Show()).AddTo(this);
    }

    /// <summary>A notice that is up stays up longer instead of beginning anew.</summary>
    private void Show()
    {
        var isUp = GameTime.RealNow < _end;
        _end = GameTime.RealNow + _seconds;
        if (!isUp)
        {
            _message.Text = MasterManager.GetText(TextId);
            Stay().Forget();
        }
    }

    private async Task Stay()
    {
        Tween.StopAll(_notice);
        await Tween.Alpha(_notice, 1, FadeSeconds);
        await Wait.Until(() => GameTime.RealNow >= _end, DestroyToken);
        await Tween.Alpha(_notice, 0, FadeSeconds);
    }
}
