using Tempolane.Engine;

namespace Vay;

/// <summary>Labels the screen with the server, the version and the build number.</summary>
public sealed class BuildVersionDisplay : Component
{
    [FromScene] private RichText _versionText;

    protected override void OnFirstFrame()
    {
        var version = typeof(BuildVersionDisplay).Assembly.GetName().Version!;
        _versionText.Text = $"{ZrnNetworkManager.Instance.ServerName}{version.ToString(3)} ({Math.Max(0, version.Revision)}) ";
    }
}
