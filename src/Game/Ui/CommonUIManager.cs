using Tempolane.Engine;

namespace Vay;

/// <summary>Holds what the menu screens share: header, rooms' header, notices.</summary>
public sealed partial class CommonUIManager : Component
{
    public static CommonUIManager? Instance { get; private set; }

    [FromScene(Optional = true)] public ZRNOutgameHeaderController? outgameHeaderObject;

    /// <summary>Hides the private room's header and the notice of an invitation.</summary>
    public void HideRoomNews() { }
}

/// <summary>The header over the menu screens, with the back button.</summary>
public sealed partial class ZRNOutgameHeaderController : Component
{
    public void OnPressBackKeyMethod() { }
}
