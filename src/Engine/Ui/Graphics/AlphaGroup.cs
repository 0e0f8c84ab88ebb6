namespace Tempolane.Engine;

/// <summary>Fades everything below, and says whether it takes touches.</summary>
public sealed class AlphaGroup : Component, IFaded
{
    private float _alpha = 1;
    private bool _ignoreParents;

    [FromScene(Optional = true)]
    public float Alpha
    {
        get => _alpha;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (_alpha != value)
            {
                _alpha = value;
                Redraw();
            }
        }
    }

    /// <summary>False lets touches through to what lies behind.</summary>
    [FromScene(Optional = true)]
    public bool TakesTouches { get; set; } = true;

    /// <summary>False disables all controls below, though they still cover what lies behind.</summary>
    [FromScene(Optional = true)]
    public bool Interactable { get; set; } = true;

    /// <summary>Counts as if there were no groups above.</summary>
    [FromScene(Optional = true)]
    public bool IgnoreParents
    {
        get => _ignoreParents;
        set
        {
            _ignoreParents = value;
            Redraw();
        }
    }

    /// <summary>Opacity that the groups above an object leave it.</summary>
    internal static float Above(RectTransform rect)
    {
        var alpha = 1f;
        for (var at = rect.Parent; at != null; at = at.Parent)
        {
            if ((at as RectTransform)?.AlphaGroup is { } group)
            {
                alpha *= group.Alpha;
                if (group.IgnoreParents)
                {
                    break;
                }
            }
        }

        return alpha;
    }

    /// <summary>Whether the groups here and above let a control act.</summary>
    internal static bool AllowsControl(Transform? at)
    {
        for (; at != null; at = at.Parent)
        {
            if ((at as RectTransform)?.AlphaGroup is { } group)
            {
                if (!group.Interactable)
                {
                    return false;
                }

                if (group.IgnoreParents)
                {
                    return true;
                }
            }
        }

        return true;
    }

    protected override void OnEnable()
    {
        Rect.AlphaGroup = this;
        Redraw();
    }

    protected override void OnDisable()
    {
        Rect.AlphaGroup = null;
        Redraw();
    }

    private void Redraw()
    {
        if (HasWoken)
        {
            Rect.Canvas?.Redraw();
        }
    }
}
