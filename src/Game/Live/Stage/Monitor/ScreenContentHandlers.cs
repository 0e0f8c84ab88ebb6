/*
 * Shares one renderer and one switcher material among monitor contents, and builds the song page
 * on top of them. Activation sets IsActive, then SetMaterial zeroes the switches and puts the
 * material on the renderer, and last the subclass raises its own switch and starts its picture.
 * Deactivation zeroes the switches and stops the drawing. Because this state is common to the
 * handlers, deactivating one after activating another hides the newcomer as well.
 */
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Puts one kind of content on the monitor and takes it off again.</summary>
public abstract class ScreenContentHandlerBase(Renderer? screenMeshRenderer) : IDisposable
{
    /// <summary>
    /// Only the base Activate and Deactivate write this, so an override that leaves out the base
    /// call leaves it stale.
    /// </summary>
    public bool IsActive { get; private set; }

    protected Renderer? ScreenMeshRenderer { get; } = screenMeshRenderer;

    public virtual void Activate() => IsActive = true;

    public virtual void Deactivate() => IsActive = false;

    public virtual void Dispose() { }
}

/// <summary>Contents that share one material, whose two switches choose the picture.</summary>
public abstract class ScreenSimpleSwicherMTHandlerBase : ScreenContentHandlerBase
{
    protected static readonly int PropId_RenderTexture = ShaderProperty.Id("_RenderTexture");
    protected static readonly int PropId_MOV_Val = ShaderProperty.Id("_MOV_Val");
    protected static readonly int PropId_ScreenCameraTex = ShaderProperty.Id("_ScreenCameraTex");
    protected static readonly int PropId_ScreenCameraSwitch = ShaderProperty.Id("_ScreenCameraSwitch");

    /// <summary>
    /// Making a handler zeroes the switches of the shared material, which changes the picture of
    /// any handler already active on it.
    /// </summary>
    protected ScreenSimpleSwicherMTHandlerBase(Renderer? screenMeshRenderer, Material switcher) : base(screenMeshRenderer)
    {
        ScreenSimpleSwicherMT = switcher;
        ClearAllFlags();
    }

    protected Material ScreenSimpleSwicherMT { get; }

    protected void SetMaterial()
    {
        ClearAllFlags();
        if (ScreenMeshRenderer.IsAlive())
        {
            ScreenMeshRenderer.SharedMaterial = ScreenSimpleSwicherMT;
            ScreenMeshRenderer.Enabled = true;
        }
    }

    protected void UnsetMaterial()
    {
        ClearAllFlags();
        if (ScreenMeshRenderer.IsAlive())
        {
            // The material stays assigned and only the drawing stops; SetMaterial turns it on
            // again.
            ScreenMeshRenderer.Enabled = false;
        }
    }

    private void ClearAllFlags()
    {
        ScreenSimpleSwicherMT.SetFloat(PropId_MOV_Val, 0);
        ScreenSimpleSwicherMT.SetFloat(PropId_ScreenCameraSwitch, 0);
    }
}

/// <summary>The page about the song, and its count-down.</summary>
public sealed class ScreenSongInfoHandler : ScreenSimpleSwicherMTHandlerBase
{
    private readonly IngameScreenSongInfoController _screenSongInfoController;

    public ScreenSongInfoHandler(Renderer? screen, Material switcher, IngameScreenSongInfoController page, RenderTarget? picture, float scaleFactor)
        : base(screen, switcher)
    {
        _screenSongInfoController = page;
        // The page's camera draws into the same target that the material reads in the next line,
        // so the two must be given together.
        page.SetScreenCameraTexture(picture, scaleFactor);
        switcher.SetTexture(PropId_RenderTexture, picture);
    }

    public Task Initialize(SongInfoMasterRecord songInfo, string vocalNameTextId) => _screenSongInfoController.Initialize(songInfo, vocalNameTextId);

    public override void Activate()
    {
        base.Activate();
        SetMaterial();
        // Has to come after SetMaterial, which would set it back to 0.
        ScreenSimpleSwicherMT.SetFloat(PropId_MOV_Val, 1);
        _screenSongInfoController.Show();
    }

    public override void Deactivate()
    {
        base.Deactivate();
        UnsetMaterial();
        _screenSongInfoController.Hide();
    }

    public void ChangeScreen_SongInfo() => _screenSongInfoController.ChangeToSongInfo();

    public void ChangeScreen_CountDown() => _screenSongInfoController.ChangeToCountDown();

    public void SetCountDownText(int count) => _screenSongInfoController.SetCountDownText(count);

    public override void Dispose()
    {
        // The page can be gone before the handler. If it still lives, it must let go of the
        // picture, whose owner disposes it separately.
        if (_screenSongInfoController.IsAlive())
        {
            _screenSongInfoController.SetScreenCameraTexture(null, 1);
        }

        base.Dispose();
    }
}
