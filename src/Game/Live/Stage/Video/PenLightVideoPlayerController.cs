using Tempolane.Engine;

namespace Vay;

/// <summary>Shows waving pen lights on a screen during the fever, in the colour of the audience's own.</summary>
public sealed class PenLightVideoPlayerController : VideoPlayerController
{
    private const string FilePath = "Video/Pen.mp4";
    private static readonly int PenLightMov = ShaderProperty.Id("_PenLightMov");
    private static readonly int PenLightColor = ShaderProperty.Id("_PenLightColor");
    private static readonly int FeverSwitch = ShaderProperty.Id("_FeverSwitch");
    private static readonly int FirstColor = ShaderProperty.Id("_Color_1st");

    [FromScene(Optional = true)] private Material? _screenMaterial;
    [FromScene(Optional = true)] private Material? _penLightMaterial;

    private bool _failer;

    /// <summary>Made by the first stage of a run and used by all later ones.</summary>
    public static RenderTarget? RenderTexture { get; private set; }

    static PenLightVideoPlayerController() => Statics.OnReset(() =>
    {
        RenderTexture?.Dispose();
        RenderTexture = null;
    });

    /// <summary>The path is ignored: the video is always the same.</summary>
    public override void Setup(string? videoFilePath)
    {
        if (_videoPlayer == null || _screenMaterial == null || _penLightMaterial == null)
        {
            _failer = true;
            return;
        }

        _videoPlayer.TargetTexture = RenderTexture ??= new RenderTarget("Pen lights", 730, 270, depth: false);
        _screenMaterial.SetTexture(PenLightMov, RenderTexture);
        base.Setup(FilePath);
        _videoPlayer.IsLooping = true;
        PrepareFever(_screenMaterial);
    }

    /// <summary>The fever draws a screen with another program, whatever it shows otherwise.</summary>
    public static void PrepareFever(Material? screen)
    {
        if (screen != null)
        {
            var inFever = new Material(screen);
            inFever.SetFloat(FeverSwitch, 1);
            FrameDrawing.Prepare(inFever);
        }
    }

    public void OnFeverStarted()
    {
        if (!_failer && !HasFailed && _penLightMaterial != null)
        {
            _screenMaterial?.SetColor(PenLightColor, _penLightMaterial.GetColor(FirstColor));
            _screenMaterial?.SetFloat(FeverSwitch, 1);
            Play();
        }
    }

    public void OnFeverEnded()
    {
        if (!_failer)
        {
            _screenMaterial?.SetFloat(FeverSwitch, 0);
            Stop();
        }
    }

    /// <summary>The material outlives a live that is left during its fever.</summary>
    protected override void OnDestroy()
    {
        OnFeverEnded();
        base.OnDestroy();
    }
}
