/*
 * Fills the avatar widgets with the players of the live and passes skill and fever events on to
 * the avatars, the cut-ins and the display of active skills. A replay takes its players from the
 * replay manager, other lives from the room. Those sources count players in their own order, so
 * the methods here translate an index or a player id into the index of an avatar widget. Each
 * controller may be missing from a scene, and calls to it then do nothing.
 */
using Tempolane.Engine;

namespace Vay.Ingame;

// The players of the live and their skills.
public partial class IngameUIControllerBase
{
    private static readonly IngameUIAvatarWidget[] NoAvatars = [];

    /// <summary>
    /// The shared empty array lets callers loop and count without asking whether the scene has
    /// avatars.
    /// </summary>
    public IReadOnlyList<IngameUIAvatarWidget> Avatars => _avatorIconController.Alive()?.Avatars ?? NoAvatars;

    /// <summary>How many players are shown.</summary>
    public int AvatarCount => Avatars.Count;

    public void UpdatePlayeInfo()
    {
        if (_terms.IsReplay)
        {
            // A ranking replay shows only the player, any other replay all the recorded ones.
            ShowRecordedPlayers(_terms.IsRanking);
            return;
        }

        // The list of players is recorded before the widgets are filled, and SetPlayerInfo then
        // records each one's name.
        _replayManager.Alive()?.RecordPBLivePlayerList();
        for (var i = 0; i < _room.Places.Length; i++)
        {
            // Empty places are passed over, and their widgets stay as they are.
            if (_room.AtPlace(i) is { } player)
            {
                SetPlayerInfo(i, player.PlayerName, player.PlayerId);
            }
        }
    }

    public int GetTargetPlayerAvatarIndex(long playerId) => _avatorIconController.Alive()?.GetTargetPlayerAvatarIndex(playerId) ?? 0;

    public void SetAvatarTension(int avatarIndex, float tension) => _avatorIconController.Alive()?.SetTension(avatarIndex, tension);

    public void RestartAvatarReaction(int index) => _avatorIconController.Alive()?.RestartReaction(index);

    /// <summary>
    /// Alone in a live, the player has the first avatar, whatever index comes in. A replay keeps
    /// the index.
    /// </summary>
    public void SetAvatarFeverState(int costumePlayerIndex, bool play) =>
        _avatorIconController.Alive()?.SetFeverState(!_terms.IsReplay && IsAlone ? 0 : costumePlayerIndex, play);

    public void DoAvatarSkillReaction(int index)
    {
        // In a replay the index points into the recorded list, otherwise to a place in the room;
        // either way it becomes a player id first and then a widget. An index behind the last
        // place gives the default id instead of an exception.
        var widget = _terms.IsReplay ? GetTargetPlayerAvatarIndex(_replayManager.Alive()?.GetPlayerIdFromPBLivePlayerList(index) ?? 0)
            : IsAlone ? 0
            : GetTargetPlayerAvatarIndex(_room.Places.ElementAtOrDefault(index));
        _avatorIconController.Alive()?.DoSkillAction(widget);
    }

    public void LoadSkillCutInImages(
        List<int> memberCardIds, List<int> feverSkillCardIds, int myLeaderSkillCardId, List<SkillCutInWidgetController.CutInCardInfo> feverCutInCards) =>
        _skillCutInController.Alive()?.Initialize(memberCardIds, feverSkillCardIds, myLeaderSkillCardId, feverCutInCards);

    public void InitializeActiveSkillDisplay(List<IngameNormalSkill> normalSkills, List<IngameFeverSkill> feverSkills, IngameFeverSkill? leaderSkill) =>
        _skillActiveDisplayController.Alive()?.Initialize(normalSkills, feverSkills, leaderSkill);

    public void UpdateActiveSkillDisplay() => _skillActiveDisplayController.Alive()?.UpdateSkillDisplay();

    public void PlaySkillCutIn(int skillIndex) => _skillCutInController.Alive()?.PlaySkillCutIn(skillIndex);

    public void PlayFeverSkillCutIn() => _skillCutInController.Alive()?.PlayFeverSkillCutIn();

    public void PlayMyLeaderSkillCutIn() => _skillCutInController.Alive()?.PlayMyLeaderSkillCutIn();

    /// <summary>Nobody but the player counts in this live.</summary>
    private bool IsAlone => DebugSettingsAsset.IsOffline || _terms.IsForOne;

    /// <summary>
    /// With isOnlyOwn set, the name and avatar come from the current player, not from the record,
    /// and only the first widget is touched.
    /// </summary>
    private void ShowRecordedPlayers(bool isOnlyOwn)
    {
        if (isOnlyOwn)
        {
            if (Avatars.Count > 0)
            {
                Avatars[0].SetPlayerName(PlayerController.PlayerName);
                Avatars[0].SetPlayerAvatar(PlayerController.PlayerId);
            }

            return;
        }

        for (var i = 0; i < Avatars.Count && _replayManager.IsAlive(); i++)
        {
            if (_replayManager.GetPlayerName(i) is { } name)
            {
                Avatars[i].SetPlayerName(name);
                Avatars[i].SetPlayerAvatar(_replayManager.GetAvatarInfo(i));
            }
            else
            {
                // There are more widgets than recorded players, so the spare one is hidden.
                Avatars[i].Object.SetActive(false);
            }
        }
    }

    private void SetPlayerInfo(int index, string name, long id)
    {
        // A room can have more places than the scene has widgets. A widget that already shows this
        // id is left alone, so repeated calls do not set it up or record it again.
        if (index >= Avatars.Count || Avatars[index].PlayerId == id)
        {
            return;
        }

        _replayManager.Alive()?.RecordPlayerInfo(id, name);
        Avatars[index].SetPlayerName(name);
        Avatars[index].SetPlayerAvatar(id);
        Avatars[index].SetPlayerProfileLabel(id);
    }
}
