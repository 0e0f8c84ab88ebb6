using System.Numerics;
using static SDL.SDL3;

namespace Tempolane.Engine;

/// <summary>The system's mouse pointer, which leaves the picture while nobody needs it.</summary>
public sealed unsafe partial class GameWindow
{
    private const double PointerRestSeconds = 1;

    /// <summary>In pixels. A mouse moves this much by itself on a table that is drummed on.</summary>
    private const float PointerTremble = 5;

    private Vector2 _pointerPlace;
    private double _pointerUsed;
    private bool _isPointerHidden;

    private void HideRestingPointer()
    {
        for (var i = 0; i < _events.Count; i++)
        {
            var input = _events[i];
            if (input.Finger == Mouse && (input.Kind is InputKind.PointerDown or InputKind.SecondaryDown or InputKind.Scroll
                || (input.Kind == InputKind.PointerMove && Vector2.Distance(input.Position, _pointerPlace) > PointerTremble)))
            {
                (_pointerPlace, _pointerUsed) = (input.Position, GameTime.RealNow);
            }
        }

        var isHidden = Input.HidesRestingPointer && GameTime.RealNow - _pointerUsed > PointerRestSeconds;
        if (isHidden != _isPointerHidden)
        {
            _isPointerHidden = isHidden;
            _ = isHidden ? SDL_HideCursor() : SDL_ShowCursor();
        }
    }
}
