using Tempolane.Engine;

namespace Vay;

/// <summary>Holds the one who plays. Part of the objects that outlive all scenes.</summary>
public sealed class PlayerController : Component
{
    private Player? _player;

    public static PlayerController? Instance { get; private set; }

    /// <summary>Null before the first <see cref="CreatePlayer"/>; afterwards there always is one.</summary>
    public static Player Player => Instance?._player!;

    public static string PlayerName
    {
        get => Account.PlayerName;
        set => Account.PlayerName = value;
    }

    /// <summary>0 while no account is loaded: before the start, and between the deletion of the data and the restart.</summary>
    public static long PlayerId
    {
        get => Player?.SavedAccountInfoUseCase.Model?.PlayerId ?? 0;
        set => Account.PlayerId = value;
    }

    public static string DeviceId
    {
        get => Account.DeviceId;
        set => Account.DeviceId = value;
    }

    public static string InquireId
    {
        get => Account.InquireId;
        set => Account.InquireId = value;
    }

    private static SavedAccountInfoModel Account => Player.SavedAccountInfoUseCase.Model!;

    /// <summary>Starts over with a player about whom nothing is loaded yet.</summary>
    public static void CreatePlayer()
    {
        var controller = Instance ?? throw new InvalidOperationException("No player controller is awake");
        controller._player?.Dispose();
        controller._player = new Player();
    }

    /// <summary>Whether the player still has to introduce themselves.</summary>
    public static bool IsFirstProgress()
    {
        var inquireId = ServerDataSave.GetDocument("PlayerLogin").Text("inquireId");
        if (!DebugSettingsAsset.IsOffline)
        {
            return !Account.acceptFlag;
        }

        // A player with a name is known, also when the account file was lost.
        return !Account.offlineAcceptFlag && inquireId is "0000-0000-0000-0000" or "0000 - 0000 - 0000 - 0000"
            && ServerDataSave.GetDocument("UserProfile").Text("profileInfo.playerName").Length == 0;
    }

    public static bool IsFirstAndAcceptedProgress() => string.IsNullOrEmpty(PlayerName);

    protected override void OnWake()
    {
        if (Instance.IsAlive())
        {
            DestroyComponent();
        }
        else
        {
            Instance = this;
        }
    }

    protected override void OnDestroy()
    {
        if (Instance != this)
        {
            return;
        }

        _player?.Dispose();
        Instance = null;
    }
}
