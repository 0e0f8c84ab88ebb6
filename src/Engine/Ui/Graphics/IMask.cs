using System.Numerics;
using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>Limits what is drawn and touched below an object.</summary>
internal interface IMask
{
    void Begin(Painter painter, SKRect area);

    void End(Painter painter, SKRect area);

    /// <summary>Whether touches at this place reach what lies below the object in the tree.</summary>
    bool LetsTouchThrough(Vector2 local);
}
