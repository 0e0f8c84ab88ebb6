using Tempolane.Engine;
using Vay.Ingame;
using Vay.ZRNAvatar;

namespace Vay;

/// <summary>The row of the live's players. The first place is the player's own.</summary>
public partial class IngameUIAvatarController : Component
{
    private const float HeightAmongOthers = 75;
    private const string DownTrigger = "Down";
    private const string DownState = "MatchingMenuAvater_After";

    /// <summary>Three of ten places go to somebody whom the player does not follow.</summary>
    private const int LastFollowedDraw = 6;

    [FromScene] private IngameUIAvatarWidget[] _avators = [];
    [FromScene] private IngameAvatarReactionManager[] _reactionManager = [];
    [FromScene(Optional = true)] private Animator? _menuAvatarAnim;

    private RectTransform? _rectTransform;

    public IReadOnlyList<IngameUIAvatarWidget> Avatars => _avators;

    public IReadOnlyList<IngameAvatarReactionManager> ReactionManager => _reactionManager;

    public void Initialize(LiveTerms terms)
    {
        _rectTransform = Rect;
        foreach (var reaction in _reactionManager)
        {
            reaction.Begin(terms.IsForOne);
        }

        if (terms.IsWatched || _avators.Length == 0)
        {
            return;
        }

        var isAlone = terms.IsSolo || terms.IsTutorial;
        if (!isAlone && !terms.IsRanking && !DebugSettingsAsset.IsOffline)
        {
            _rectTransform.AnchoredPosition = _rectTransform.AnchoredPosition with { Y = HeightAmongOthers };
            foreach (var avatar in _avators)
            {
                Open(avatar);

                // The room's players are placed as soon as they are known, which may be before this.
                if (avatar.PlayerId != 0)
                {
                    avatar.SetPlayerAvatar(avatar.PlayerId);
                    avatar.SetPlayerProfileLabel(avatar.PlayerId);
                }
            }

            return;
        }

        Open(_avators[0]);
        _avators[0].SetPlayerAvatar(PlayerController.PlayerId);
        _avators[0].SetPlayerName(PlayerController.PlayerName);
        if (DebugSettingsAsset.IsOffline && !isAlone)
        {
            SetOfflinePlayers();
        }
    }

    public void SetTension(int index, float tension) => Reaction(index)?.SetTension(tension);

    public void RestartReaction(int index) => Reaction(index)?.RestartReaction();

    public void SetFeverState(int index, bool play) => Reaction(index)?.SetFeverState(play);

    public void DoSkillAction(int index) => Reaction(index)?.DoSkillAction();

    /// <summary>The place of a player; the own one for somebody who is not here.</summary>
    public int GetTargetPlayerAvatarIndex(long playerId)
    {
        // Asked for every player in every frame of a live that is played together.
        for (var i = 0; i < _avators.Length; i++)
        {
            if (_avators[i].PlayerId == playerId)
            {
                return i;
            }
        }

        return 0;
    }

    public void HideProfileLabel()
    {
        foreach (var avatar in _avators)
        {
            avatar.HideProfileLabel();
        }

        _menuAvatarAnim.Alive()?.SetTrigger(DownTrigger);
    }

    public void AvatarUIDown() => _menuAvatarAnim.Alive()?.Play(DownState);

    public void Stop()
    {
    }

    public void ReDrawAvatar()
    {
    }

    private static void Open(IngameUIAvatarWidget avatar)
    {
        avatar.Initialize();
        avatar.Object.SetActive(true);
    }

    private IngameAvatarReactionManager? Reaction(int index) => _reactionManager.ElementAtOrDefault(index).Alive();

    /// <summary>Fills the other places with players whom the player follows, and with strangers.</summary>
    private void SetOfflinePlayers()
    {
        var followed = ServerDataSave.GetDocument("FollowProfileList").Items("profileInfoList")
            .Select(profile => (Id: profile.Long("playerId"), Name: profile.Text("playerName"))).Where(profile => profile.Id != PlayerController.PlayerId).ToArray();

        // New players are named from the same words, and a namesake would look like a mistake.
        var strangers = MasterManager.RandomAvatarMaster.Records.Values.Where(record => record.Name != PlayerController.PlayerName).ToArray();
        Chance.Shared.Shuffle(followed);
        Chance.Shared.Shuffle(strangers);
        var next = 0;
        for (var place = 1; place < _avators.Length; place++)
        {
            var avatar = _avators[place];
            if (Chance.Shared.Next(10) <= LastFollowedDraw && next < followed.Length)
            {
                Open(avatar);
                avatar.SetOfflineFollowAvatar(followed[next].Id);
                avatar.SetPlayerName(followed[next].Name);
                next++;
            }
            else if (place < strangers.Length)
            {
                Open(avatar);
                avatar.SetOfflineRandomAvatar(strangers[place].RandomAvatarId);
                avatar.SetPlayerName(strangers[place].Name);
            }
            else
            {
                avatar.Object.SetActive(false);
            }
        }
    }
}
