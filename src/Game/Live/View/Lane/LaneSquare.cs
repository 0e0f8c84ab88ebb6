using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>A square along a note that is tapped many times. It faces the camera.</summary>
public sealed class LaneSquare : Component
{
    private const float Turned = 45;

    [FromScene] private Transform _squareTransform;
    [FromScene] private LaneGlyph _squareGlyph;

    public float Second { get; private set; }

    /// <summary>It stands at the end of the note.</summary>
    public bool IsEndPoint { get; private set; }

    public void Init(float second, LaneGraph laneGraph, bool isEndPoint, bool isTurned)
    {
        (Second, IsEndPoint) = (second, isEndPoint);
        _squareGlyph.Turn = isTurned ? Turned : 0;
        Transform.LocalScale = Vector3.One;
        Transform.Position = laneGraph.GetWorldPosition(second);
        NoteAssetBase.ChangeNote3DLayer(Object, depthEnable: true);
    }

    /// <param name="light">How many of the note's taps are done, from 0 to 1.</param>
    public void UpdateAsset(float scale, float light, Func<float, bool> isInDepthEnableRange)
    {
        SetScale(scale);
        _squareGlyph.Light = light;
        NoteAssetBase.ChangeNote3DLayer(Object, isInDepthEnableRange(Second));
    }

    public void SetScale(float scale) => _squareTransform.LocalScale = new Vector3(scale);
}
