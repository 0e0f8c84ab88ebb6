using Tempolane.Engine;

namespace Vay;

/// <summary>Downloads sound files while the game is already played. It shares the main installer's tables.</summary>
public sealed class AudioFileBackInstaller : AudioFileInstaller
{
    public static new AudioFileBackInstaller? Instance { get; private set; }

    protected override void OnWake()
    {
        if (Instance.IsAlive())
        {
            Object.Destroy();
            return;
        }
        Instance = this;
    }

    protected override void OnFirstFrame() => InitializeAsync(readsFolder: false, useHttps: true).Forget("The start of the background installer");

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (Instance == this)
        {
            Instance = null;
        }
    }
}
