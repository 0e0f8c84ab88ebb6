namespace Tempolane.Engine;

/// <summary>
/// Fog that lies low. It thickens and turns from the near to the far colour between two distances, and thins out between two heights.
/// Shaders mix it in through Fog(), so it needs no pass of its own.
/// </summary>
public readonly record struct GroundFog(Color Near, Color Far, float Intensity, float DistanceStart, float DistanceEnd, float HeightStart, float HeightEnd)
{
    public static GroundFog Lerp(in GroundFog a, in GroundFog b, float t) => new(
        Color.Lerp(a.Near, b.Near, t), Color.Lerp(a.Far, b.Far, t), float.Lerp(a.Intensity, b.Intensity, t),
        float.Lerp(a.DistanceStart, b.DistanceStart, t), float.Lerp(a.DistanceEnd, b.DistanceEnd, t),
        float.Lerp(a.HeightStart, b.HeightStart, t), float.Lerp(a.HeightEnd, b.HeightEnd, t));
}
