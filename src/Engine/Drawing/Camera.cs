using System.Numerics;

namespace Tempolane.Engine;

/// <summary>How a camera clears its target.</summary>
public enum CameraClear
{
    /// <summary>Starts from the background colour.</summary>
    Color,

    /// <summary>Draws in front of everything that is there.</summary>
    Depth,

    /// <summary>Mixes with what is there.</summary>
    Nothing,
}

/// <summary>Looks along its +Z at the layers of its mask and draws them on the screen or into a render target. Lower depths are drawn first.</summary>
public sealed partial class Camera : Component
{
    private static readonly List<Camera> Active = [];

    [FromScene(Optional = true)] public float Depth { get; set; }

    [FromScene(Optional = true)] public CameraClear Clear { get; set; }

    [FromScene(Optional = true)] public Color Background { get; set; } = Color.Black;

    /// <summary>Names of the layers that it sees, separated by commas; all when empty.</summary>
    [FromScene(Optional = true)]
    public string Layers
    {
        get => _layers;
        set
        {
            _layers = value;
            LayerMask = value.Length == 0 ? Engine.Layers.All : Engine.Layers.Mask(value.Split(',', StringSplitOptions.TrimEntries));
        }
    }

    private string _layers = "";

    /// <summary>One bit for each layer number.</summary>
    public int LayerMask { get; set; } = Engine.Layers.All;

    /// <summary>The camera draws nothing but what belongs to these objects; without any, all of its layers.</summary>
    public IReadOnlyList<SceneObject> Subjects { get; set; } = [];

    /// <summary>Degrees from the lower to the upper edge.</summary>
    [FromScene(Optional = true)] public float FieldOfView { get; set; } = 60;

    [FromScene(Optional = true)] public bool IsOrthographic { get; set; }

    /// <summary>Half the height that an orthographic camera sees.</summary>
    [FromScene(Optional = true)] public float OrthographicSize { get; set; } = 5;

    [FromScene(Optional = true)] public float Near { get; set; } = 0.1f;

    [FromScene(Optional = true)] public float Far { get; set; } = 500;

    /// <summary>Nobody else draws the sprites that this camera sees, so what it does not need of their textures may be left out.</summary>
    [FromScene(Optional = true)] public bool OwnsPictures { get; set; }

    /// <summary>Draws here instead of on the screen.</summary>
    public RenderTarget? Target { get; set; }

    /// <summary>Size of the picture that is drawn, measured by the one that is shown: smaller is faster.</summary>
    [FromScene(Optional = true)] public float Resolution { get; set; } = 1;

    /// <summary>Draws canvases alone, into a target of its own, and only after one of them has changed.</summary>
    [FromScene(Optional = true)] public bool IsStill { get; set; }

    /// <summary>Samples per pixel on the screen, for smooth edges; 0 for plain pixels. A render target has its own number.</summary>
    [FromScene(Optional = true)] public int Samples { get; set; }

    /// <summary>Own view matrix in place of the one that follows from the transform, for reflections.</summary>
    public Matrix4x4? CustomView { get; set; }

    public Matrix4x4? CustomProjection { get; set; }

    /// <summary>Run inside the camera's pass, at these three points.</summary>
    public List<Action<Camera>> BeforeOpaque { get; } = [];

    public List<Action<Camera>> BeforeTransparent { get; } = [];

    public List<Action<Camera>> AfterEverything { get; } = [];

    /// <summary>Changes to the finished picture, in this order.</summary>
    public List<ScreenEffect> Effects { get; } = [];

    /// <summary>All cameras that are switched on, in no order.</summary>
    public static IReadOnlyList<Camera> All => Active;

    /// <summary>The camera tagged "MainCamera", else the first one that draws on the screen.</summary>
    public static Camera? Main => Active.Find(camera => camera.Object.Tag == "MainCamera") ?? Active.Find(camera => camera.Target == null);

    /// <summary>Width of the picture divided by its height.</summary>
    public float Aspect
    {
        get
        {
            var (width, height) = Size;
            return (float)width / height;
        }
    }

    /// <summary>Size in pixels of the picture it draws.</summary>
    public (int Width, int Height) Size => (Target ?? GraphicsDevice.Current?.Screen) is { } target ? (target.Width, target.Height) : (1920, 1080);

    /// <summary>From the world into the camera's space. This is the one place where the left-handed world is mirrored.</summary>
    public Matrix4x4 View
    {
        get
        {
            if (CustomView is { } view)
            {
                return view;
            }

            // The scale of parents must not distort the picture.
            var inverse = Matrix4x4.CreateTranslation(-Transform.Position) * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Transform.Rotation));
            return inverse * Matrix4x4.CreateScale(1, 1, -1);
        }
    }

    public Matrix4x4 Projection
    {
        get
        {
            if (CustomProjection is { } projection)
            {
                return projection;
            }

            var (near, far) = (Near, Math.Max(Far, Near + 0.01f));
            if (IsOrthographic)
            {
                return new Matrix4x4(
                    1 / (OrthographicSize * Aspect), 0, 0, 0,
                    0, 1 / OrthographicSize, 0, 0,
                    0, 0, -2 / (far - near), 0,
                    0, 0, -(far + near) / (far - near), 1);
            }

            var height = 1 / MathF.Tan(float.DegreesToRadians(Math.Clamp(FieldOfView, 1, 179)) / 2);
            near = Math.Max(near, 0.001f);
            return new Matrix4x4(
                height / Aspect, 0, 0, 0,
                0, height, 0, 0,
                0, 0, -(far + near) / (far - near), -1,
                0, 0, -2 * far * near / (far - near), 0);
        }
    }

    public Matrix4x4 ViewProjection => View * Projection;

    /// <summary>A point of the world as (0, 0) lower left to (1, 1) upper right, and its distance along the view; negative behind the camera.</summary>
    public Vector3 ToViewport(Vector3 world)
    {
        var clip = Vector4.Transform(new Vector4(world, 1), ViewProjection);
        var w = MathF.Abs(clip.W) < 1e-6f ? 1e-6f : clip.W;
        return new Vector3(clip.X / w * 0.5f + 0.5f, clip.Y / w * 0.5f + 0.5f, -Vector3.Transform(world, View).Z);
    }

    /// <summary>A point of the world in pixels from the lower left corner, and its distance along the view.</summary>
    public Vector3 ToPixels(Vector3 world)
    {
        var point = ToViewport(world);
        var (width, height) = Size;
        return new Vector3(point.X * width, point.Y * height, point.Z);
    }

    /// <summary>The line into the world below a pixel: where it begins and where it leads.</summary>
    public (Vector3 Origin, Vector3 Direction) Ray(Vector2 pixel)
    {
        var (width, height) = Size;
        if (!Matrix4x4.Invert(ViewProjection, out var back))
        {
            return (Transform.Position, Transform.Forward);
        }

        var near = Unproject(-1);
        return (near, Vector3.Normalize(Unproject(1) - near));

        Vector3 Unproject(float depth)
        {
            var point = Vector4.Transform(new Vector4(pixel.X / width * 2 - 1, pixel.Y / height * 2 - 1, depth, 1), back);
            return new Vector3(point.X, point.Y, point.Z) / point.W;
        }
    }

    /// <summary>The point below a pixel at a distance along the view.</summary>
    public Vector3 ToWorld(Vector2 pixel, float distance)
    {
        var (origin, direction) = Ray(pixel);
        var along = Vector3.Dot(direction, Transform.Forward);
        var done = Vector3.Dot(origin - Transform.Position, Transform.Forward);
        return origin + direction * ((distance - done) / (MathF.Abs(along) < 1e-6f ? 1 : along));
    }

    internal bool Films(Renderer renderer)
    {
        if (Subjects.Count == 0)
        {
            return true;
        }

        for (var at = renderer.Transform; at != null; at = at.Parent)
        {
            for (var i = 0; i < Subjects.Count; i++)
            {
                if (Subjects[i] == at.Object)
                {
                    return true;
                }
            }
        }

        return false;
    }

    protected override void OnEnable()
    {
        Active.Add(this);
        _finished = default;
    }

    protected override void OnDisable() => Active.Remove(this);
}
