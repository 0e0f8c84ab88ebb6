using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Keeps its object on the marker, where the player looks, although the effect that holds it stays behind at the note.</summary>
public sealed class MarkerPin : Component
{
    /// <summary>From the marker to the middle of a word beside it, in sizes of a usual marker, and the share of the picture that half a word takes.</summary>
    private const float Beside = 2.65f, HalfWord = 0.1f;

    /// <summary>
    /// How far below the marker it stands as the camera sees it, in sizes of a usual marker: there is no room in the picture
    /// for more, so larger notes do not push it down. On a lane that is seen from the side it stands behind the marker
    /// instead, where the notes are gone: heroes are above, the players' portraits below. A narrow window has no room there,
    /// so the word stands above.
    /// </summary>
    [FromScene(Optional = true)] private float _below;

    protected override void OnFirstFrame() => Follow();

    protected override void OnLateUpdate() => Follow();

    private void Follow()
    {
        if (NoteMarker.Current.Alive() is { } marker)
        {
            // With the setting for floating judgements the effect rides on the marker already, and rises from it.
            var anchor = Object.GetInParents<NoteMarker>() == null ? marker.Transform : Transform.Parent!;
            var size = marker.Transform.LocalScale.Y / Math.Max(1, NoteSizes.Factor);
            Transform.Position = _below == 0 ? anchor.Position : PlaceOfWord(anchor.Position, size);
        }
    }

    private Vector3 PlaceOfWord(Vector3 marker, float size)
    {
        var camera = CameraOfLayer();
        var up = camera?.Transform.Up ?? Vector3.UnitY;
        if (!LaneSideView.IsInUse)
        {
            return marker - up * (_below * size);
        }

        var behind = marker - (camera?.Transform.Right ?? Vector3.UnitX) * (Beside * size);
        return camera?.ToViewport(behind).X > HalfWord ? behind : marker + up * (_below * size);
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
