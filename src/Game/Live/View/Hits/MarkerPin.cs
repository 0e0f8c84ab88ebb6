using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Keeps its object on the marker, where the player looks, although the effect that holds it stays behind at the note.</summary>
public sealed class MarkerPin : Component
{
    /// <summary>
    /// How far below the marker it stands as the camera sees it, in sizes of a usual marker: there is no room in the picture
    /// for more, so larger notes do not push it down. Beside a lane that is seen from the side it stands above instead: the
    /// players' portraits are below.
    /// </summary>
    [FromScene(Optional = true)] private float _below;

    protected override void OnFirstFrame() => Follow();

    protected override void OnLateUpdate() => Follow();

    private void Follow()
    {
        if (NoteMarker.Current.Alive() is { } marker)
        {
            var up = _below == 0 ? Vector3.Zero : CameraOfLayer()?.Transform.Up ?? Vector3.UnitY;

            // With the setting for floating judgements the effect rides on the marker already, and rises from it.
            var anchor = Object.GetInParents<NoteMarker>() == null ? marker.Transform : Transform.Parent!;
            var below = LaneSideView.IsInUse ? -_below : _below;
            Transform.Position = anchor.Position - up * (below * marker.Transform.LocalScale.Y / Math.Max(1, NoteSizes.Factor));
        }
    }

    private Camera? CameraOfLayer()
    {
        for (var i = 0; i < Camera.All.Count; i++)
        {
            if ((Camera.All[i].LayerMask & (1 << Object.Layer)) != 0)
            {
                return Camera.All[i];
            }
        }

        return null;
    }
}
