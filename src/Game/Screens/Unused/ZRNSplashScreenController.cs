using Tempolane.Engine;

namespace Vay;

/// <summary>A splash screen inside the screen framework. The game's own splash runs before that exists: see <see cref="SplashScreenController"/>.</summary>
public sealed class ZRNSplashScreenController : UIMenuControllerBase
{
    [FromScene(Optional = true)] private float _fadeLengthSec = 1;
    [FromScene(Optional = true)] private Button? _debugSkipButton;
}
