using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Keeps a finished frame, user interface included, as the picture of the screen that is being left.</summary>
public sealed class ZRNUIScreenCapture : Component
{
    private static ZRNUIScreenCapture? _instance;
    private IDisposable? _everyFrame;

    public static ZRNUIScreenCapture? Instance => _instance.Alive();

    /// <summary>The frame that was captured last. It follows the size of the window.</summary>
    public RenderTarget CaptureRT { get; } = new("UIScreenCapture", (int)Canvas.ScreenSize.X, (int)Canvas.ScreenSize.Y, depth: false);

    /// <summary>Captures the frame that is about to be drawn; one value when it is there.</summary>
    public Observable<Unit> CaptureAsObservable() => Observable.FromAsync(async token =>
    {
        await Wait.EndOfFrame(token);
        Keep();
    });

    /// <summary>Draws the present state and captures it before the call returns.</summary>
    public void Capture()
    {
        // What the window showed last is gone once it was handed over.
        FrameDrawing.Draw();
        Keep();
    }

    /// <summary>Captures every frame from now on.</summary>
    public void AddCommandBuffer() => _everyFrame ??= Loop.Current.On(FrameStep.EndOfFrame, Keep);

    public void RemoveCommandBuffer()
    {
        _everyFrame?.Dispose();
        _everyFrame = null;
    }

    protected override void OnWake() => _instance = _instance.Alive() ?? this;

    protected override void OnDestroy()
    {
        RemoveCommandBuffer();
        CaptureRT.Dispose();
        if (_instance == this)
        {
            _instance = null;
        }
    }

    private void Keep() => GraphicsDevice.Current?.Keep(CaptureRT);
}
