using PBCommonAvatar;
using PBCommonCard;
using PBCommonFavo;
using PBCommonFollow;
using PBCommonPlayLog;
using PBCommonProfile;
using PBCommonSong;

namespace Tempolane.StandIn;

/// <summary>What the server knows about one player. Data that only one group needs belongs in <see cref="State{T}"/>.</summary>
public sealed partial class ServerPlayer
{
    private readonly StandInServer _server;
    [Kept("states")] private readonly Dictionary<Type, object> _states = [];

    internal ServerPlayer(StandInServer server, long id) => (_server, Id) = (server, id);

    public long Id { get; }

    /// <summary>One of the players who fill lists and rankings and never log in.</summary>
    public bool IsMadeUp { get; internal init; }

    public string DeviceId { get; set; } = "";

    /// <summary>Devices from which the account was moved away.</summary>
    public HashSet<string> FormerDeviceIds { get; } = [];

    /// <summary>Empty while the player is not logged in.</summary>
    public string Token { get; set; } = "";

    public long CreatedAt { get; internal init; }

    public long LastLoginAt { get; set; }

    public ProfileLoginInfo Logins { get; } = new();

    public string FriendCode { get; set; } = "";

    public string Name { get; set; } = "";

    public string SelfMessage { get; set; } = "Nice to meet you!";

    public bool IsOfficial { get; set; }

    public string LinkedAccountName { get; set; } = "";

    public AvatarInfo Avatar { get; set; } = new();

    public FavoInfo Favo { get; } = new();

    public List<ProfileLabelSettingInfo> ShownLabels { get; set; } = [];

    public int Level { get; set; } = 1;

    public long Exp { get; set; }

    public int MoneyFree { get; set; }

    public int MoneyStore { get; set; }

    /// <summary>Unix seconds; 0 without a membership.</summary>
    public long PrimeEndAt { get; set; }

    public Dictionary<int, CardInfo> Cards { get; } = [];

    /// <summary>Counts by item id.</summary>
    public Dictionary<int, int> Items { get; } = [];

    /// <summary>The versions of songs that the player can play.</summary>
    public HashSet<(int SongId, int VocalIndex)> Vocals { get; } = [];

    public Dictionary<(int SongId, int VocalIndex), long> VocalPlayCounts { get; } = [];

    public HashSet<int> FavoriteSongs { get; } = [];

    /// <summary>The deck and costumes last used, by song id.</summary>
    public Dictionary<int, SongConfigInfo> SongConfigs { get; } = [];

    public Dictionary<(int SongId, int Difficulty), SongDifficultyPlayLogInfo> Records { get; } = [];

    public HashSet<int> AvatarParts { get; } = [];

    public HashSet<int> AvatarSets { get; } = [];

    /// <summary>An outfit is owned as a whole.</summary>
    public bool HasAvatarPart(AvPartsInfoMasterRecord part) => AvatarParts.Contains(part.AvPartsInfoId) || AvatarSets.Contains(part.AvSetInfoId);

    public HashSet<int> Labels { get; } = [];

    public HashSet<(int HeroId, int CostumeId)> Costumes { get; } = [];

    /// <summary>Medals used, by hero id.</summary>
    public Dictionary<int, int> HeroMedals { get; } = [];

    /// <summary>Likes received, by hero id.</summary>
    public Dictionary<int, long> HeroFavo { get; } = [];

    public HashSet<int> Stories { get; } = [];

    public HashSet<int> ReadStories { get; } = [];

    public HashSet<int> NotePatterns { get; } = [];

    public HashSet<int> Tutorials { get; } = [];

    public HashSet<long> Follows { get; } = [];

    public HashSet<long> FavoriteFollows { get; } = [];

    public HashSet<long> Blocks { get; } = [];

    public HashSet<long> Mutes { get; } = [];

    public IEnumerable<ServerPlayer> Followers => _server.Players.All.Where(other => other.Follows.Contains(Id));

    /// <summary>This player's instance of a class that is marked with <see cref="KeptAttribute"/>, created on first use.</summary>
    public T State<T>() where T : class, new()
    {
        if (!_states.TryGetValue(typeof(T), out var state))
        {
            _ = Snapshot.NameOf(typeof(T));
            _states[typeof(T)] = state = new T();
        }

        return (T)state;
    }

    public (int SongId, int VocalIndex) DrawVocal() => Vocals.ElementAt(_server.Random.Next(Vocals.Count));

    public SongDifficultyPlayLogInfo RecordOf(int songId, int difficulty)
    {
        Records.TryAdd((songId, difficulty), new SongDifficultyPlayLogInfo { Difficulty = difficulty });
        return Records[(songId, difficulty)];
    }

    /// <summary>How this player follows another one.</summary>
    public FollowInfo FollowInfoOf(ServerPlayer other) => new()
    {
        PlayerId = other.Id,
        IsFollow = Follows.Contains(other.Id),
        IsFavorite = FavoriteFollows.Contains(other.Id),
        IsBilaterallyFollow = Follows.Contains(other.Id) && other.Follows.Contains(Id),
    };

    public ProfileInfo ProfileFor(ServerPlayer viewer) => new()
    {
        PlayerId = Id,
        PlayerName = Name,
        AvatarInfo = Avatar,
        IsOfficial = IsOfficial,
        PlayerLevel = Level,
        SelfMessage = SelfMessage,
        FollowCount = Follows.Count,
        FollowerCount = Followers.Count(),
        FollowInfo = viewer.FollowInfoOf(this),
        FavoInfo = Favo,
        ProfileLabelSettingInfoList = { ShownLabels },
        TwitterScreenName = LinkedAccountName,
        LoginInfo = Logins,
    };

    public ProfileInfoMini MiniProfile() => new() { PlayerId = Id, PlayerName = Name, AvatarInfo = Avatar, LastLoginDt = LastLoginAt };
}
