using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Offers the room's existing group to a player who wanted to open another.</summary>
public sealed partial class ZRNLetsPlayCreateExistDialog : BaseDialog2Buttons
{
    [FromScene] private ZRNAvatarImage _avatarImage;
    [FromScene] private RichText _songNameText;
    [FromScene] private SceneObject[] _waitingIcons;

    public int LiveGroupIndex { get; private set; } = TeamManager.InvalidLetsPlayGroupIndex;

    public Action? OnClickJoinButton { get; set; }

    public void Setup()
    {
        if (TeamManager.I.LetsPlayInfos is not [.., var group])
        {
            return;
        }

        LiveGroupIndex = group.LiveGroupIndex;
        _avatarImage.UseSpecialAvatar(ZRNAvatarManager.SpSlot.GroupExistLetsPlay);
        _avatarImage.ShowLook(TeamManager.I.GetTeamPlayerAvatar(group.OwnerPlayerId).ToLook());
        _songNameText.Text = RoomViews.SongTitle(group.SongInfoId);
        Follow(() => group.PlayerIdList.Count, UpdateWaitingPlayersCount);
    }

    [Sample("LetsPlayCreateExistDialog")]
    private static async Task Sample(Preview preview)
    {
        await preview.HomeAsync();
        var players = SamplePlayers.Take(3).ToList();
        TeamManager.I.TeamPlayers.Add(new() { PlayerId = players[0].PlayerId, AvatarInfo = players[0].AvatarInfo });
        TeamManager.I.LetsPlayInfos.Add(new() { SongInfoId = preview.Get("song", 100500), OwnerPlayerId = players[0].PlayerId, PlayerIdList = { players.Select(player => player.PlayerId) } });
        (await preview.DialogAsync<ZRNLetsPlayCreateExistDialog>()).Setup();
    }

    public void UpdateWaitingPlayersCount(int waitingPlayers)
    {
        _waitingIcons.ShowFirst(waitingPlayers);
        _okButton.Interactable = waitingPlayers < TeamManager.LetsPlayGroupMaxPlayer;
    }

    /// <summary>Only this dialog's own buttons are blocked meanwhile: a refusal opens a message that must be closed.</summary>
    public async Task<bool> OnDecidedJoinAsync()
    {
        _okButton.Interactable = _closeButton!.Interactable = false;
        return await TeamManager.I.HsLetsPlayGroupEntryAsync(LiveGroupIndex, DestroyToken);
    }

    protected override void InitButtons()
    {
        InitCloseAndBgButton();
        _okButton.OnAcceptedClickAsObservable().Subscribe(_ => OnClickJoinButton?.Invoke()).AddTo(this);
    }

    protected override void OnDestroy()
    {
        ZRNAvatarManager.Existing?.DestroyAvatarObjectForSpecialUI(ZRNAvatarManager.SpSlot.GroupExistLetsPlay);
        base.OnDestroy();
    }
}
