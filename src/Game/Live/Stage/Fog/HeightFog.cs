/*
 * Turns the fog's settings and the camera's pose into shader inputs. HeightFog holds the
 * adjustable values and creates HeightFogRenderer, which asks the camera for depth and writes the
 * material in SetProperties. View directions and height above the fog are worked out anew at each
 * call, so they follow a camera that moves or zooms.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>Drifting fog below a height, computed from the depth of the finished picture.</summary>
public sealed class HeightFog : PostEffectSettings
{
    public PostParameter<float> height = Default(5f);
    public PostParameter<float> density = Default(5f);
    public PostParameter<float> startDistance = Default(0f);
    public PostParameter<Color> fogColor = Default(Color.White);
    public PostParameter<Texture?> noiseTexture = Default<Texture?>(null);

    /// <summary>Units of the world that the noise covers before it repeats.</summary>
    public PostParameter<float> noiseTextureScale = Default(100f);
    public PostParameter<Vector2> scrollSpeed = Default(Vector2.Zero);

    protected override PostEffectRenderer CreateRenderer() => new HeightFogRenderer();

    protected override PostParameter[] ListParameters() => [height, density, startDistance, fogColor, noiseTexture, noiseTextureScale, scrollSpeed];
}

public sealed class HeightFogRenderer() : ShaderEffectRenderer<HeightFog>("Hidden/Custom/HeightFog")
{
    private static readonly int FrustumVectors = ShaderProperty.Id("_FrustumVectorsWS");

    /// <summary>The rows of a matrix: the view directions at the corners of a triangle that covers the screen.</summary>
    private readonly Vector4[] _rows = [default, default, default, Vector4.UnitW];

    public override CameraNeeds GetCameraFlags() => CameraNeeds.Depth;

    public override void SetProperties(Camera camera)
    {
        var view = camera.Transform;
        // Half the height of the view at the far plane: 60 degrees and a far plane at 100 give
        // tan(30°) * 100, about 57.7.
        var halfHeight = MathF.Tan(float.DegreesToRadians(camera.FieldOfView) / 2) * camera.Far;
        var (up, right) = (view.Up * halfHeight, view.Right * (halfHeight * camera.Aspect));
        var topLeft = view.Forward * camera.Far + up - right;
        _rows[0] = new Vector4(topLeft, 0);
        // From its top left corner the screen spans 2 * right and 2 * up. Legs of twice that
        // length make a triangle whose long side just touches the bottom right corner, so one
        // triangle covers it all.
        _rows[1] = new Vector4(topLeft + 4 * right, 0);
        _rows[2] = new Vector4(topLeft - 4 * up, 0);

        var above = view.Position.Y - Settings.height.Value;
        Material.SetVectorArray(FrustumVectors, _rows);
        Material.SetVector("_CameraWS", new Vector4(view.Position, 0));
        // The third value is 1 while the camera is level with or below the fog's top: a height of
        // 5 and a camera at 2 give -3 and 1. The default density of 5 becomes 0.025.
        Material.SetVector("_HeightParams", new Vector4(Settings.height.Value, above, above <= 0 ? 1 : 0, Settings.density.Value * 0.005f));
        Material.SetColor("_FogColor", Settings.fogColor.Value);
        Material.SetVector("_ScrollSpeed", new Vector4(Settings.scrollSpeed.Value, 0, 0));
        Material.SetTexture("_FogNoise", Settings.noiseTexture.Value);
        Material.SetFloat("_FogNoiseScale", Settings.noiseTextureScale.Value);
        // Passed on negated, with a negative setting taken as 0: 10 becomes -10, and -3 becomes 0.
        Material.SetFloat("_StartDistance", -Math.Max(Settings.startDistance.Value, 0));
        Material.SetFloat("_FarOverNear", camera.Far / camera.Near);
    }
}
