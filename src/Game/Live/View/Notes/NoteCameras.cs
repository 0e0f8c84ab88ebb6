using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>The cameras that draw the notes over a stage. Each may be missing.</summary>
internal sealed class NoteCameras(Camera? notes, Camera? depthClear)
{
    private readonly int _defaultCullingMaskOfNote3DCamera = notes?.LayerMask ?? 0;
    private readonly int _defaultCullingMaskOfNote3DDepthClearCamera = depthClear?.LayerMask ?? 0;

    /// <summary>Hides the notes without touching them.</summary>
    public void Show(bool visible)
    {
        notes?.LayerMask = visible ? _defaultCullingMaskOfNote3DCamera : 0;
        depthClear?.LayerMask = visible ? _defaultCullingMaskOfNote3DDepthClearCamera : 0;
    }

    public void SetActive(bool active)
    {
        notes?.Object.SetActive(active);
        depthClear?.Object.SetActive(active);
    }
}
