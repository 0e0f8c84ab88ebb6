namespace Vay;

/// <summary>What is shown of a player, the one who plays or somebody else: name and avatar.</summary>
public sealed class ProfileModel : ICachedModel<long>
{
    private static ProfileModel? _empty;
    private string _name = "";

    public ProfileModel()
    {
    }

    public ProfileModel(long playerId) => SetId(playerId);

    public static ProfileModel Empty => _empty ??= new ProfileModel(0);

    public long PlayerId { get; private set; }
    public AvatarModel Avatar { get; set; } = AvatarModel.Empty;

    /// <summary>The one who plays always has the name of the account, also when it changes.</summary>
    public string Name => IsSelf ? PlayerController.PlayerName : _name;
    public bool IsSelf => PlayerId == PlayerController.PlayerId;
    public bool IsEmpty => PlayerId == 0;

    public static ProfileModel Get(long playerId) => ModelCache<long, ProfileModel>.Get(playerId);

    /// <summary>Everybody who was asked for so far.</summary>
    public static List<ProfileModel> GetList() => [.. ModelCache<long, ProfileModel>.Cache.Values];

    /// <summary>Forgets everybody but the one who plays.</summary>
    public static void ClearCache() => ModelCache<long, ProfileModel>.RemoveAll((_, profile) => !profile.IsSelf);

    public void SetId(long playerId)
    {
        PlayerId = playerId;
        Avatar = AvatarModel.Create(playerId);
        _name = "";
    }

    public void SetParameter(string name) => _name = name;
}
