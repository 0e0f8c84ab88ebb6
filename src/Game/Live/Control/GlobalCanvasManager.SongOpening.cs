using Tempolane.Engine;
using Vay.Ingame;

namespace Vay;

// The title card of a song, which lies on the app-wide canvases, too.
public sealed partial class GlobalCanvasManager
{
    [FromScene(Optional = true)] private SongOpeningController? _songOpening;

    public SongOpeningController? SongOpening => _songOpening;
}
