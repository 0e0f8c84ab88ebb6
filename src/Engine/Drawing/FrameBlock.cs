using System.Numerics;
using System.Runtime.InteropServices;

namespace Tempolane.Engine;

/// <summary>What every shader knows about frame and camera; the same fields in the same order as in Common.glsl.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct FrameBlock
{
    public const uint Binding = 0;

    public Matrix4x4 ViewProjection;
    public Matrix4x4 View;
    public Vector4 Camera;
    public Vector4 Time;
    public Vector4 SunDirection;
    public Vector4 SunColor;
    public Vector4 SkyColor;
    public Vector4 GroundColor;
    public Vector4 FogColor;
    public Vector4 FogRange;
    public Vector4 Screen;
    public Vector4 GroundFogNear;
    public Vector4 GroundFogFar;
    public Vector4 GroundFogRange;
    public Vector4 Bands;
}
