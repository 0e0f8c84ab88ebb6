using System.Numerics;

namespace Tempolane.Engine;

/// <summary>Something that a canvas draws inside its object's rectangle. An object holds one.</summary>
public abstract class Graphic : Component, IFaded, ITinted, INeedsRect
{
    private Color _color = Color.White;

    [FromScene(Optional = true)]
    public Color Color
    {
        get => _color;
        set
        {
            if (_color != value)
            {
                _color = value;
                Redraw();
            }
        }
    }

    public float Alpha { get => _color.A; set => Color = _color with { A = value }; }

    /// <summary>Belongs to a control that is disabled now: drawn without its colour.</summary>
    internal bool IsFaded { get; set; }

    /// <summary>Belongs to a control under the mouse: drawn a little lighter.</summary>
    internal bool IsLit
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Redraw();
            }
        }
    }

    /// <summary>In view, and neither it nor anything above is transparent.</summary>
    internal bool ShowsFully => IsActiveAndEnabled && Color.A * (Rect.AlphaGroup?.Alpha ?? 1) * AlphaGroup.Above(Rect) > 0.999f && Rect.Canvas is ICanvasLayer { IsVisible: true };

    /// <summary>Takes touches, also while it is invisible.</summary>
    [FromScene(Optional = true)]
    public bool TakesTouches { get; set; } = true;

    /// <summary>Draws in the rectangle's own space. Called only while the graphic is in view and its colour is not fully transparent.</summary>
    protected internal abstract void Draw(Painter painter);

    /// <summary>Whether a touch at this place, seen from the pivot, means the graphic.</summary>
    protected internal virtual bool IsHit(Vector2 local) => Rect.Area.Contains(local);

    /// <summary>The graphic looks different now.</summary>
    protected void Redraw()
    {
        if (IsActiveAndEnabled)
        {
            Rect.Canvas?.Redraw();
        }
    }

    /// <summary>Sets one of the values that the graphic's look depends on.</summary>
    private protected void Change<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            LookChanged();
        }
    }

    private protected virtual void LookChanged() => Redraw();

    protected override void OnEnable()
    {
        if (Rect.Graphic.IsAlive() && Rect.Graphic != this)
        {
            Log.Once(LogLevel.Warning, $"{Object.Path} has two graphics, only the {GetType().Name} is drawn");
        }

        Rect.Graphic = this;
        UiChanges.Moved(Rect);
    }

    protected override void OnDisable()
    {
        if (Rect.Graphic == this)
        {
            Rect.Graphic = null;
        }

        Rect.Canvas?.Redraw();
    }
}
