/*
 * Keeps a stage point with its scale and, on request, projects it into the flat layout and writes
 * the result to its own transform. SetupScalePosition3D has to come before the first
 * UpdateScaleAndPositionForLate, which only reads the stored values and takes the camera and field
 * of view anew at each call.
 */
using System.Numerics;
using Tempolane.Engine;
using Vay.Timeline;

namespace Vay.Ingame;

/// <summary>The end of a trail in the flat mode: shows a point of the stage as a place on the live's canvas.</summary>
public sealed class TrailEndPoint : Component
{
    [FromScene(Optional = true)] private bool _appliesRotation;

    private NoteAssetBase.ScalePosition3D _scalePosition3D;
    private float _persWeakness;

    public void SetupScalePosition3D(float scale, Vector3 position3D, float persWeakness)
    {
        _scalePosition3D = new NoteAssetBase.ScalePosition3D(scale, position3D);
        _persWeakness = persWeakness;
        if (_appliesRotation)
        {
            // The angle is set, not added, so repeating the setup does not turn the object
            // further.
            Transform.LocalAngles = new Vector3(0, 0, 90);
        }
    }

    public void SetActive(bool value) => Object.SetActive(value);

    public void UpdateScaleAndPositionForLate(Camera mainCamera, FieldOfViewController fieldOfViewController, int siblingIndex)
    {
        // Without a settings asset the distance falls back to 1 and the field of view to the
        // controller's own base.
        var settings = IngameSettingsAsset.UseAsset;
        var (scale, place) = NoteAssetBase.CalcCurrentScaleAndPosition2D(
            _scalePosition3D.Scale, _scalePosition3D.Position3D, mainCamera, fieldOfViewController,
            settings?.ReferenceCameraDistance ?? 1, settings?.ReferenceCameraFov ?? fieldOfViewController.FovBase, _persWeakness);
        Transform.LocalScale = new Vector3(scale);
        Transform.LocalPosition = new Vector3(ChartPlayer.GetWorldPosition(place), 0);
        Transform.SiblingIndex = siblingIndex;
    }
}
