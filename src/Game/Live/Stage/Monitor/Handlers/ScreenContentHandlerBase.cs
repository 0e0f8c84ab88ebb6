/*
 * Keeps the on and off state of a monitor content and decides what its renderer draws. Subclasses
 * call base.Activate first, then put up their material through Show or SetMaterial; Deactivate
 * mirrors this with null. Handlers given the same renderer and switcher overwrite each other's
 * state, so the outgoing one has to be deactivated before the next is activated, or its clean-up
 * blanks the new content.
 */
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Puts one kind of content on the monitor and takes it off again.</summary>
public abstract class ScreenContentHandlerBase(Renderer? screenMeshRenderer) : IDisposable
{
    public bool IsActive { get; private set; }

    protected Renderer? ScreenMeshRenderer { get; } = screenMeshRenderer;

    public virtual void Activate() => IsActive = true;

    public virtual void Deactivate() => IsActive = false;

    public virtual void Dispose() { }

    /// <summary>A monitor without a material is not drawn.</summary>
    protected void Show(Material? material)
    {
        if (ScreenMeshRenderer.IsAlive())
        {
            ScreenMeshRenderer.SharedMaterial = material;
            // Null turns the renderer off, and a later material turns it on again, so callers need
            // not touch Enabled.
            ScreenMeshRenderer.Enabled = material != null;
        }
    }
}

/// <summary>Contents that share one material, whose two switches choose the picture.</summary>
public abstract class ScreenSimpleSwicherMTHandlerBase : ScreenContentHandlerBase
{
    protected static readonly int PropId_RenderTexture = ShaderProperty.Id("_RenderTexture");
    protected static readonly int PropId_MOV_Val = ShaderProperty.Id("_MOV_Val");
    protected static readonly int PropId_ScreenCameraTex = ShaderProperty.Id("_ScreenCameraTex");
    protected static readonly int PropId_ScreenCameraSwitch = ShaderProperty.Id("_ScreenCameraSwitch");

    protected ScreenSimpleSwicherMTHandlerBase(Renderer? screenMeshRenderer, Material switcher) : base(screenMeshRenderer)
    {
        ScreenSimpleSwicherMT = switcher;
        ClearAllFlags();
    }

    protected Material ScreenSimpleSwicherMT { get; }

    protected void SetMaterial()
    {
        // Both switches go to 0 here, so a subclass has to set its own to 1 after this call.
        ClearAllFlags();
        Show(ScreenSimpleSwicherMT);
    }

    protected void UnsetMaterial()
    {
        ClearAllFlags();
        Show(null);
    }

    private void ClearAllFlags()
    {
        ScreenSimpleSwicherMT.SetFloat(PropId_MOV_Val, 0);
        ScreenSimpleSwicherMT.SetFloat(PropId_ScreenCameraSwitch, 0);
    }
}
