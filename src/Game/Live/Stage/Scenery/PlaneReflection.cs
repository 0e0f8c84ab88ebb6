using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>Draws the mirror image of a camera's view for the floor on the same object, whenever a camera is about to draw that floor.</summary>
public sealed class PlaneReflection : Component
{
    private static readonly int ReflectionTex = ShaderProperty.Id("_ReflectionTex");

    /// <summary>1 while the reflection is drawn, so that a floor without one shows no stale picture.</summary>
    private static readonly int ReflectionOn = ShaderProperty.Id("_ReflectionOn");

    [FromScene(Optional = true)] private Camera? _referenceCamera;

    /// <summary>Names of the layers that are mirrored. The layer "Mirror" never is.</summary>
    [FromScene(Optional = true)] private string[] _cullingMask = [];
    [FromScene] private Material _material;

    /// <summary>Moves the mirror's plane away from the object.</summary>
    [FromScene(Optional = true)] private Vector3 _AddPos;

    /// <summary>Size of the mirror image, measured by the reference camera's picture.</summary>
    [FromScene(Optional = true)] private float _resolution = 0.5f;

    private RenderTarget? refTexture;
    private Camera? refCamera;

    public int CullingMask => Layers.Mask(_cullingMask);

    /// <summary>Mirrors about the plane (normal, distance). Like all our matrices it takes row vectors.</summary>
    public static Matrix4x4 CalcReflectionMatrix(Vector4 plane) => Matrix4x4.CreateReflection(new Plane(plane));

    protected override void OnFirstFrame()
    {
        _referenceCamera ??= Camera.Main;
        refTexture = new RenderTarget("Reflection", 1, 1);
        refCamera = new Camera { Enabled = false, LayerMask = CullingMask & ~Layers.Mask("Mirror"), Background = Color.Clear, Target = refTexture };
        var eye = new SceneObject("Reflection Camera", Transform);
        eye.Add(refCamera);
        eye.Awaken();
        _material.SetTexture(ReflectionTex, refTexture);
        Get<Renderer>()?.WillDraw += DrawReflection;
    }

    protected override void OnEnable() => _material.SetFloat(ReflectionOn, 1);

    protected override void OnDisable() => _material.SetFloat(ReflectionOn, 0);

    protected override void OnDestroy()
    {
        refCamera?.Target = null;
        refTexture?.Dispose();
    }

    private void DrawReflection(Camera drawing)
    {
        if (!IsActiveAndEnabled || drawing == refCamera || refCamera == null || _referenceCamera.Alive() is not { } reference)
        {
            return;
        }

        var normal = Transform.Up;
        var mirror = CalcReflectionMatrix(new Vector4(normal, -Vector3.Dot(normal, Transform.Position + _AddPos)));
        refTexture!.Resize((int)(reference.Size.Width * _resolution), (int)(reference.Size.Height * _resolution));
        (refCamera.CustomView, refCamera.CustomProjection) = (mirror * reference.View, reference.Projection);

        // Transparent things are sorted by their distance from this place. The camera turns the winding of a mirrored view itself.
        refCamera.Transform.Position = Vector3.Transform(reference.Transform.Position, mirror);
        refCamera.Transform.Rotation = reference.Transform.Rotation;
        refCamera.Draw();
    }
}
