using System.Numerics;
using Tempolane.Engine;
using Vay.Timeline;

namespace Vay.Ingame;

// Where things on the lane are drawn.
public abstract partial class NoteAssetBase
{
    private const int Notes = 21;
    private const int NotesInStage = 24;

    /// <summary>Puts an object and all below it on the layer of the chart's depth windows, or on the usual one. The cameras of the shipped stages draw both over the stage.</summary>
    public static void ChangeNote3DLayer(SceneObject target, bool depthEnable)
    {
        var layer = depthEnable ? NotesInStage : Notes;
        if (target.Layer == layer)
        {
            return;
        }

        target.Layer = layer;
        var children = target.Transform.Children;
        for (var i = 0; i < children.Count; i++)
        {
            ChangeNote3DLayer(children[i].Object, depthEnable);
        }
    }

    /// <summary>How large a thing of the stage is on the flat screen, and how far from its middle: half the screen is 0.5.</summary>
    public static (float Scale, Vector2 Offset) CalcCurrentScaleAndPosition2D(
        float scale, Vector3 position3D, Camera mainCamera, FieldOfViewController fieldOfViewController,
        float referenceCameraDistance, float referenceCameraFov, float persWeakness)
    {
        const float baseAspect = IngameControllerBase.BaseWidth / IngameControllerBase.BaseHeight;
        var seen = mainCamera.ToViewport(position3D);
        if (seen.Z <= 0)
        {
            return default;
        }

        var offset = new Vector2(seen.X - 0.5f, seen.Y - 0.5f);
        var aspect = mainCamera.Aspect;
        offset *= baseAspect < aspect ? new Vector2(aspect / baseAspect, 1) : new Vector2(1, baseAspect / aspect);
        var distance = Vector3.Distance(mainCamera.Transform.Position, position3D);
        if (persWeakness > 0)
        {
            distance = MathF.Pow(distance, 1 / (persWeakness + 1));
        }

        return (Math.Max(0, referenceCameraDistance / distance * scale * (referenceCameraFov / fieldOfViewController.FovBase)), offset);
    }

    /// <summary>A size and a place on the stage.</summary>
    public readonly record struct ScalePosition3D(float Scale, Vector3 Position3D);
}
