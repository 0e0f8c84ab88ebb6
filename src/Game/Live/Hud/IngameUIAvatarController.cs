/*
 * Offers the live's players as a row addressed by index, with a widget for each that can remember
 * a player id. The row is empty and its calls change nothing.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>The row of the live's players.</summary>
public partial class IngameUIAvatarController : Component
{
    public IReadOnlyList<IngameUIAvatarWidget> Avatars => [];

    public void Initialize() { }

    public void HideProfileLabel() { }

    public void Stop() { }

    public void AvatarUIDown() { }

    /// <summary>
    /// Answers 0 for every id, so the result does not prove that such an avatar exists.
    /// </summary>
    public int GetTargetPlayerAvatarIndex(long playerId) => 0;

    public void SetTension(int index, float tension) { }

    public void RestartReaction(int index) { }

    public void SetFeverState(int index, bool play) { }

    public void DoSkillAction(int index) { }
}

/// <summary>One player in that row.</summary>
public sealed partial class IngameUIAvatarWidget : Component
{
    public long PlayerId { get; private set; }

    public void SetPlayerName(string playerName) { }

    /// <summary>
    /// This overload alone sets PlayerId; the one below leaves it unchanged.
    /// </summary>
    public void SetPlayerAvatar(long playerId) => PlayerId = playerId;

    public void SetPlayerAvatar(ReplayDataManager.AvatarInfo? avatarInfo) { }

    public void SetPlayerProfileLabel(long playerId) { }
}
