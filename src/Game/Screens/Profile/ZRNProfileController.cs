namespace Vay;

// Stub: only the members that other screens call.
/// <summary>A player's profile card.</summary>
public sealed partial class ZRNProfileController : UIMenuControllerBase
{
    public enum OpenController { Home, UI }

    [Flags]
    public enum OpenFlag { None = 0, Option = 1, ViewOnly = 2 }

    public Action<SocialStatus>? OnCloseController { get; set; }

    public Action? TimeLineClosed { get; set; }

    public void Setup(long playerId, OpenController openController, int avatarIndex, OpenFlag openFlag) { }

    public record struct SocialStatus(PBCommonFollow.FollowInfo? FollowInfo, int FollowerCount);
}
