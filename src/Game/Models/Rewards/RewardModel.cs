using PBCommonLogbo;
using PBCommonObject;

namespace Vay;

/// <summary>
/// Something that is given to the player, of whatever kind: what it is called, what it looks like, and how it is received.
/// Whoever needs one makes it.
/// </summary>
public sealed partial class RewardModel
{
    private static RewardModel? _empty;

    /// <summary>The count as it was given: for a song and a costume it is an id.</summary>
    private int _orgCount;

    public RewardModel()
    {
    }

    public RewardModel(ComIdType type, int id, int count) => SetId(type, id, count);

    /// <summary>A fresh one of the same kind, not received yet.</summary>
    public RewardModel(RewardModel source) => SetId(source.Type, source.Id, source._orgCount);

    public static RewardModel Empty => _empty ??= new RewardModel();

    public ComIdType Type { get; private set; }
    public int Id { get; private set; }

    /// <summary>The version of a song, or the costume of a hero.</summary>
    public int Id2 { get; private set; }
    public int Count { get; private set; }
    public string Name { get; private set; } = "";
    public string IconImageAsset { get; private set; } = "";
    public bool Received { get; private set; }

    /// <summary>The last moment at which it can be received, in Unix seconds.</summary>
    public long ReceiveLimit { get; private set; } = ServerDateTime.NoLimitDateTime;

    public bool IsInvalid => Type == ComIdType.Invalid;
    public bool IsCard => Type == ComIdType.Card;
    public bool IsItem => Type == ComIdType.Item;
    public bool IsSong => Type == ComIdType.Song;
    public bool IsAvatarParts => Type == ComIdType.AvatarParts;
    public bool IsMoneyFree => Type == ComIdType.MoneyFree;
    public bool IsProfLabel => Type == ComIdType.ProfLabel;
    public bool IsHeroCostume => Type == ComIdType.HeroCostume;
    public bool IsStory => Type == ComIdType.Story;
    public bool IsBoostPoint => Type == ComIdType.BoostPoint;
    public bool IsPrimeTicket => Type == ComIdType.PrimeTicket;
    public bool IsNote => Type == ComIdType.Note;
    public bool IsValid => !IsInvalid || Id != 0;
    public bool IsEmpty => !IsValid;

    /// <summary>False for nothing, and for a kind that only a newer version of the game knows.</summary>
    public bool IsKnown => IsValid && Enum.IsDefined(Type);
    public bool CanReceive => !Received && ReceiveLimit >= ServerDateTime.UtcNowSeconds;

    /// <summary>Like its neighbours what is given, or the empty model for a reward of another kind.</summary>
    public CardModel Card => IsCard ? CardModel.Get(Id) : CardModel.Empty;
    public ItemModel Item => IsItem ? ItemModel.Get(Id) : ItemModel.Empty;
    public SongModel Song => IsSong ? SongModel.Get(Id) : SongModel.Empty;
    public AvatarPartsModel AvatarParts => IsAvatarParts ? AvatarPartsModel.Get(Id) : AvatarPartsModel.Empty;
    public ProfileLabelModel ProfileLabel => IsProfLabel ? ProfileLabelModel.Get(Id) : ProfileLabelModel.Empty;
    public CostumeModel Costume => IsHeroCostume ? CostumeModel.Get(Id, Id2) : CostumeModel.Empty;
    public StoryModel Story => IsStory ? StoryModel.Get(Id) : StoryModel.Empty;
    public NoteUIPatternModel? NoteUI { get; private set; }
    public AvSetInfoMasterRecord? AvatarSetInfoRecord { get; private set; }

    public static RewardModel Create(ComIdType type, int id, int count) => new(type, id, count);

    /// <summary>A server that names no reward gives an empty one.</summary>
    public static RewardModel Create(CommonObject? given) => given is null ? new RewardModel() : new RewardModel(given.ComIdType, given.ComId, given.ComCount);

    public static RewardModel Create(RewardModel source) => new(source);

    /// <summary>Forgets what is given; name and picture stay for whoever still shows them.</summary>
    public RewardModel Reset()
    {
        (Type, Id, Id2, Count, _orgCount) = (ComIdType.Invalid, 0, 0, 0, 0);
        Received = false;
        ReceiveLimit = ServerDateTime.NoLimitDateTime;
        AvatarSetInfoRecord = null;
        return this;
    }

    public void SetId(CommonObject given) => SetId(given.ComIdType, given.ComId, given.ComCount);

    /// <summary>Takes over a present that the player chose for a day; one that is not in the tables changes nothing.</summary>
    public void SetId(LogboReservePresentBoxInfo? chosen)
    {
        if (chosen is null || MasterManager.LogboReserveRewardMaster.GetRecord(chosen.LogboReserveInfoId, chosen.ReserveDay) is not { } day)
        {
            return;
        }

        switch (chosen.ReserveRewardNo)
        {
            case LogboReserveRewardNo._1:
                SetId(day.RewardComIdType1, day.RewardComId1, day.RewardComCount1);
                break;
            case LogboReserveRewardNo._2:
                SetId(day.RewardComIdType2, day.RewardComId2, day.RewardComCount2);
                break;
            case LogboReserveRewardNo.Prime:
                SetId(day.RewardComIdTypePrime, day.RewardComIdPrime, day.RewardComCountPrime);
                break;
        }
    }

    public void SetParameter(bool received, long receiveLimit) => (Received, ReceiveLimit) = (received, receiveLimit);

    public CommonObject ToCommonObject() => new() { ComIdType = Type, ComId = Id, ComCount = _orgCount };
}
