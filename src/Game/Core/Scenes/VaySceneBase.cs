using Tempolane.Engine;

namespace Vay;

/// <summary>The base of every scene controller of the game.</summary>
public abstract class VaySceneBase : Gpf.SceneBase
{
    /// <summary>How far a screen is that animates its opening and closing.</summary>
    public enum SceneState
    {
        Invalid,
        Opening,
        Opened,
        Closing,
        Closed,
    }

    public override void OnBeforeUnload()
    {
        base.OnBeforeUnload();
        if (SceneInstance is not { } scene)
        {
            return;
        }

        // No camera of a scene that goes away may hold on to a render texture.
        foreach (var camera in Gpf.SceneQueries.GetAllComponents<Camera>(scene, includeInactive: true))
        {
            camera.Target = null;
        }
    }
}
