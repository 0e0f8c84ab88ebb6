using System.Globalization;
using PBCommonProfile;
using Tempolane.Engine;
using Vay.ZRNAvatar;

namespace Vay;

// Who stands on the square at the start, in which order they are drawn, and what a tap opens.
public sealed partial class ZRNHomeMenuController
{
    public const int MaxAvatarNum = 10;
    public const int SelfAvatarIndex = 0;
    public const long DummyPlayerId = 0;
    private const int AvatarBodyOrder = -1;
    private const int AvatarTextureSize = 320;
    private const int NoFavo = -1;
    private static readonly string[] DummyPlayerName = ["", "ハル", "ミオ", "ソラ", "レン", "ユイ", "カイ", "ナギ", "アオイ", "リク"];

    [FromScene] private List<ZRNHomeMenuAvatar> _avatars;
    [FromScene] private Canvas _avatarCanvas;
    [FromScene] private SceneObject _decorations;

    private readonly List<int> _avatarIndexList = [];
    private Comparison<int>? _avatarSiblingSorter;
    private int _avatarObjectNum;
    private ZRNAvatarManager? _avatarManager;

    public IReadOnlyList<ZRNHomeMenuAvatar> getAvatars() => _avatars;

    public ZRNHomeMenuAvatar? GetSelfHomeMenuAvatar() => _avatars.ElementAtOrDefault(SelfAvatarIndex);

    public void RefreshSelfAvatarInfo() => GetSelfHomeMenuAvatar()?.SetSelfData();

    /// <summary>Switches everything that moves on the square; it is off while a screen covers the home.</summary>
    public void SetAvatarRenderingEnable(bool isEnable)
    {
        ZRNAvatarManager.Instance.SetAvatarRenderingEnable(isEnable);
        _avatarCanvas.Enabled = isEnable;
        _decorations.SetActive(isEnable);
    }

    private static List<ProfileLabelSettingInfo> LabelsOf(JsonProfileInfo profile) =>
        [.. profile.profileLabelSettingInfoList.Select(label => new ProfileLabelSettingInfo { SettingNo = label.settingNo, ProfileLabelInfoId = label.profileLabelInfoId })];

    /// <summary>Zero for an id that is no number.</summary>
    private static long IdOf(JsonProfileInfo profile) => long.TryParse(profile.playerId, CultureInfo.InvariantCulture, out var id) ? id : DummyPlayerId;

    /// <summary>Dresses a body, unless it wears this look already.</summary>
    private static void ApplyLook(int avatarIndex, AvatarContext look)
    {
        if (ZRNAvatarManager.Instance.GetAvatarController(avatarIndex) is { } body && !body.IsContextEquals(look))
        {
            body.SetWhite(cacheUnloadParts: false);
            body.SetContext(look, loadFromPool: false);
        }
    }

    private void SetupAvatar()
    {
        _avatarObjectNum = _avatars.Count;
        _avatarManager = ZRNAvatarManager.Instance;
        _avatarManager.SetAvatarNum(_avatarObjectNum, AvatarTextureSize);
        _avatarSiblingSorter = AvatarSiblingOrderSorter;
        SetAvatarRenderingEnable(true);
        foreach (var (index, avatar) in _avatars.Index())
        {
            _avatarIndexList.Add(index);
            avatar.Init(AvatarBodyOrder);
            avatar.SetAvatarIndex(index, isOutlineOn: true, isForUI: false);
            avatar.OnAvatarTapped = () => OnAvatarTappedAsync(avatar).Forget("Opening a profile");
            avatar.HideImmediately();
        }

        if (DebugSettingsAsset.IsOffline)
        {
            PlayerController.Player.LabelInfo = LabelsOf(ServerDataSave.Read<JsonUserProfile>("UserProfile").profileInfo);
        }

        RefreshSelfAvatarInfo();
        _avatarManager.GetAvatarController(SelfAvatarIndex)!.SetContext(PlayerInfoModel.Get().Profile.Avatar, loadFromPool: false);
        _avatars[SelfAvatarIndex].ShowImmediately();
        if (_isTutorialDummyHome)
        {
            for (var i = 1; i < _avatarObjectNum; i++)
            {
                AddDummyAvatar(i);
            }
        }
        else if (DebugSettingsAsset.IsOffline)
        {
            AddOfflineAvatars();
        }

        ApplyAvatarOrder();
    }

    /// <summary>Followed players first, then townspeople, both in random order.</summary>
    private void AddOfflineAvatars()
    {
        var follows = ServerDataSave.Read<JsonFollowProfile>("FollowProfileList").profileInfoList
            .Where(profile => IdOf(profile) is var id && id != DummyPlayerId && id != PlayerController.PlayerId).Shuffled();
        var npcIds = _preloaded?.NpcIds ?? MasterManager.RandomAvatarMaster.Records.Keys.Shuffled();
        var favos = ServerDataSave.Read<JsonFollowFavo>("FollowFavo");
        for (var i = 1; i < Math.Min(MaxAvatarNum, _avatarObjectNum); i++)
        {
            if (i <= follows.Length)
            {
                AddOfflineFollowAvatar(follows[i - 1], favos, i);
            }
            else if (i < npcIds.Length)
            {
                AddOfflineNpcAvatar(i, npcIds[i]);
            }
        }
    }

    private void AddDummyAvatar(int index)
    {
        var look = ZRNAvatarController.RecycleContext;
        AvatarContext.SetDummy(ref look, index);
        _avatars[index].SetDummyPlayerData(DummyPlayerId, DummyPlayerName[index]);
        ShowAvatar(index, look);
    }

    private void AddOfflineFollowAvatar(JsonProfileInfo record, JsonFollowFavo followFavo, int index)
    {
        var look = ZRNAvatarController.RecycleContext;
        AvatarContext.SetOffline(ref look, record.avatarInfo);
        var favo = followFavo.followFavoList.Find(entry => entry.id == record.playerId)?.favo ?? NoFavo;
        _avatars[index].SetOfflineFollowData(IdOf(record), record.playerName, favo, record.favoInfo.frameItemInfoId, LabelsOf(record));
        ShowAvatar(index, look);
    }

    private void AddOfflineNpcAvatar(int index, int npcId)
    {
        var look = ZRNAvatarController.RecycleContext;
        AvatarContext.SetOfflineNpc(ref look, npcId);
        _avatars[index].SetOfflineNpcData(npcId);
        ShowAvatar(index, look);
    }

    private void ShowAvatar(int index, AvatarContext look)
    {
        ApplyLook(index, look);
        _avatars[index].ShowImmediately();
    }

    /// <summary>The manager outlives the home; without this the ten bodies would be drawn all through a live.</summary>
    private void ReleaseAvatarBodies() => _avatarManager.Alive()?.SetAvatarNum(0);

    /// <summary>Avatars lower on the screen come later, and so are drawn on top.</summary>
    private int AvatarSiblingOrderSorter(int lIdx, int rIdx) =>
        _avatars[rIdx].AnimationRootY.CompareTo(_avatars[lIdx].AnimationRootY) is var order and not 0 ? order : lIdx.CompareTo(rIdx);

    private void SortAvatars()
    {
        for (var i = 1; i < _avatarIndexList.Count; i++)
        {
            if (AvatarSiblingOrderSorter(_avatarIndexList[i - 1], _avatarIndexList[i]) > 0)
            {
                ApplyAvatarOrder();
                return;
            }
        }
    }

    private void ApplyAvatarOrder()
    {
        _avatarIndexList.Sort(_avatarSiblingSorter!);
        for (var place = 0; place < _avatarObjectNum; place++)
        {
            var avatar = _avatars[_avatarIndexList[place]];
            avatar.Transform.SetAsLastSibling();
            avatar.SetBodyOrder(AvatarBodyOrder - (_avatarObjectNum - 1 - place));
        }
    }

    private async Task OnAvatarTappedAsync(ZRNHomeMenuAvatar avatar)
    {
        var playerId = avatar.PlayerId;
        if (playerId == DummyPlayerId || (CurrentTeamType == TeamType.Teamno && HasSelectedRoomSong))
        {
            return;
        }

        using var guard = GlobalGuard.Auto();
        UIButton.PlaySE(SystemSe.Tap);
        if (HasLetsPlayRole && _letsPlaySongSequence > LetsPlaySongSeq.PrepFinishOfferEnd)
        {
            return;
        }

        avatar.Greet();
        var openFlag = HasLetsPlayRole ? ZRNProfileController.OpenFlag.ViewOnly : ZRNProfileController.OpenFlag.None;
        if (await LoadOverHomeAsync<ZRNProfileController>(SceneKeyDef.ProfileMenu) is not { } profile)
        {
            return;
        }

        profile.Setup(playerId, ZRNProfileController.OpenController.Home, avatar.AvatarIndex, openFlag);
        profile.OnCloseController = _ =>
        {
            // The player may have edited their own profile.
            if (playerId == PlayerController.PlayerId)
            {
                RefreshSelfAvatarInfo();
            }
        };
    }
}
