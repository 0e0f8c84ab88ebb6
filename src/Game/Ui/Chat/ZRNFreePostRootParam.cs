using Tempolane.Engine;

namespace Vay;

/// <summary>The controls of the home's free-text chat, which the home hands to the chat panel.</summary>
public sealed class ZRNFreePostRootParam : Component
{
    [FromScene] public TextField InputField = null!;
    [FromScene] public UIButton SendMessageButton = null!;
    [FromScene] public UIButton CloseMessageButton = null!;

    /// <summary>The parent of the chat log's entries.</summary>
    [FromScene] public RectTransform ContentsRoot = null!;
}
