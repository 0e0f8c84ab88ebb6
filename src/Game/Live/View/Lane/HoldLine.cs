using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>A band along the lane that shows how long a hold note lasts.</summary>
public sealed class HoldLine : Component
{
    private static readonly int LineWidth = ShaderProperty.Id("_LineWidth");

    [FromScene] private LineRenderer _lineRenderer;

    public void UpdateAsset(float lineWidth, ReadOnlySpan<Vector3> positions, float endSecond, Func<float, bool> isInDepthEnableRange)
    {
        _lineRenderer.StartWidth = _lineRenderer.EndWidth = lineWidth;
        _lineRenderer.SetPoints(positions);
        if (_lineRenderer.SharedMaterial is { } material)
        {
            // All lines of a live have one width, so they can share their material.
            material.SetFloat(LineWidth, lineWidth);
        }

        NoteAssetBase.ChangeNote3DLayer(Object, isInDepthEnableRange(endSecond));
    }

    protected override void OnWake()
    {
        _lineRenderer.InWorld = true;
        NoteAssetBase.ChangeNote3DLayer(Object, depthEnable: true);
    }
}
