using Tempolane.Engine;

namespace Vay;

/// <summary>The controls of the home's free-text chat, which the home hands to the chat panel.</summary>
public sealed class ZRNFreePostRootParam : Component
{
    [FromScene] public TextField InputField;
    [FromScene] public UIButton SendMessageButton;
    [FromScene] public UIButton CloseMessageButton;

    /// <summary>The parent of the chat log's entries.</summary>
    [FromScene] public RectTransform ContentsRoot;

    /// <summary>Stands in the log until its first entry.</summary>
    [FromScene(Optional = true)] public SceneObject? EmptySign;
}
