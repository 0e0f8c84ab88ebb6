using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Keeps its object on the marker, where the player looks, although the effect that holds it stays behind at the note.</summary>
public sealed class MarkerPin : Component
{
    /// <summary>From the middle of the marker or of a word to its edge, in sizes of a usual marker.</summary>
    private const float HalfMarker = 0.88f, HalfMarkerHeight = 0.53f, HalfWord = 1.86f, HalfWordHeight = 0.45f;

    /// <summary>
    /// How far below a usual marker it stands as the camera sees it, in sizes of that; a larger one pushes it as far as the picture has room. On a lane that is seen from the side it stands behind the marker
    /// instead, where the notes are gone: heroes are above, the players' portraits below. A narrow window has no room there,
    /// so the word stands above. It pops up away from the marker, which the player needs to see.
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
            var size = marker.Transform.LocalScale.Y;
            Transform.Position = _below == 0 ? anchor.Position : PlaceOfWord(anchor.Position, size / Math.Max(1, NoteSizes.Factor), size);
        }
    }

    private Vector3 PlaceOfWord(Vector3 marker, float size, float markerSize)
    {
        var camera = CameraOfLayer();
        var up = camera?.Transform.Up ?? Vector3.UnitY;
        var growth = Transform.LocalScale.X - 1;
        var beyond = Math.Max(_below * size, HalfMarkerHeight * markerSize + HalfWordHeight * size) + growth * HalfWordHeight * size;
        if (!LaneSideView.IsInUse)
        {
            return marker - up * beyond;
        }

        var (back, edge) = (-(camera?.Transform.Right ?? Vector3.UnitX), HalfMarker * markerSize);
        return camera?.ToViewport(marker + back * (edge + 2 * HalfWord * size)).X > 0
            ? marker + back * (edge + (1 + growth) * HalfWord * size)
            : marker + up * beyond;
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
