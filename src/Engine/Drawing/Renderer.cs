namespace Tempolane.Engine;

/// <summary>Something that cameras see. Only what is switched on costs anything.</summary>
public abstract class Renderer : Component, ITinted, IFaded
{
    private static readonly List<Renderer> Active = new(1024);
    private int _place = -1;
    private bool _hasOwnMaterial;
    private Material? _material;

    /// <summary>A camera sees this and is about to draw it. A handler may draw another camera first, as reflections do.</summary>
    public event Action<Camera>? WillDraw;

    /// <summary>The material that others may use too: a change shows on all of them.</summary>
    [FromScene(Optional = true)]
    public Material? SharedMaterial
    {
        get => _material;
        set
        {
            _material = value;
            _hasOwnMaterial = false;
        }
    }

    /// <summary>This renderer's own material; reading it makes a copy of the shared one.</summary>
    public Material? Material
    {
        get
        {
            if (!_hasOwnMaterial)
            {
                _material = new Material(SharedMaterial ?? DefaultMaterial);
                _hasOwnMaterial = true;
            }

            return _material;
        }

        set
        {
            _material = value;
            _hasOwnMaterial = value != null;
        }
    }

    /// <summary>Transparent things with higher numbers are drawn later, whatever their distance.</summary>
    [FromScene(Optional = true)] public int SortingOrder { get; set; }

    /// <summary>Colour that is multiplied with the material's, for this renderer alone and without a copy of the material.</summary>
    [FromScene(Optional = true)] public Color Color { get; set; } = Color.White;

    public float Alpha
    {
        get => Color.A;
        set => Color = Color.WithAlpha(value);
    }

    protected abstract Material DefaultMaterial { get; }

    private protected Material Used => _material ?? DefaultMaterial;

    /// <summary>Uses <paramref name="own"/> in every slot that holds <paramref name="shared"/>, so that one copy of a model can change alone.</summary>
    public virtual void ReplaceMaterial(Material shared, Material own)
    {
        if (_material == shared)
        {
            Material = own;
        }
    }

    /// <summary>Adds what the camera may see of this to its list.</summary>
    protected internal abstract void Collect(DrawList list);

    /// <summary>Uploads now what the first draw would otherwise wait for.</summary>
    internal virtual void Prepare(GraphicsDevice device) => device.Prepare(Used);

    protected override void OnEnable()
    {
        _place = Active.Count;
        Active.Add(this);
    }

    protected override void OnDisable()
    {
        var last = Active[^1];
        Active[_place] = last;
        last._place = _place;
        Active.RemoveAt(Active.Count - 1);
        _place = -1;
    }

    internal static void CollectAll(DrawList list)
    {
        var mask = list.Camera.LayerMask;
        for (var i = 0; i < Active.Count; i++)
        {
            var renderer = Active[i];
            if ((mask >> renderer.Object.Layer & 1) != 0 && list.Camera.Films(renderer))
            {
                try
                {
                    var before = list.Items.Length;
                    renderer.Collect(list);
                    if (renderer.WillDraw != null && list.Items.Length > before)
                    {
                        renderer.WillDraw(list.Camera);
                    }
                }
                catch (Exception failure)
                {
                    Log.Once(LogLevel.Error, $"{renderer} could not be drawn: {failure}");
                }
            }
        }
    }
}
