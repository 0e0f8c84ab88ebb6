using Tempolane.Engine;

namespace Vay.ZRNAvatar;

/// <summary>Something for the head, which may press the hair into another state.</summary>
public sealed partial class ZRNAvatarHeadAccessory : ZRNAvatarPartsController
{
    [FromScene(Optional = true)] private string _headAccessoryType = "";

    public string HeadAccessoryType => _headAccessoryType;
}
