namespace Vay;

public sealed class ZRNAvatarEditSceneEntryParam : UIMenuEntryParamBase
{
    /// <summary>A new player's first avatar: the editor cannot be cancelled and has no filter.</summary>
    public bool _isFirstEdit { get; set; }
}
