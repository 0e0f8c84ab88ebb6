/*
 * Holds made-up server answers about the player, what the player owns, the profile, matching and
 * presents. The nested classes mirror the shape of such answers: a response at the top, player
 * lists below it and single entries at the bottom. Scene data fills them in, a trial registers the
 * asset in UseAsset, and readers take whole responses from its properties. The responses share no
 * objects, so a value that occurs in two of them, such as the money, must be set in both.
 */
using Tempolane.Engine;

namespace Vay.Sandbox.Ingame;

/// <summary>Made-up answers that the home needs.</summary>
[SceneData]
public sealed class DummyHomeDataAsset : DummyDataAsset
{
    /// <summary>
    /// Like the fields below it starts with an object instead of null, so a trial may fill in just
    /// the answers it needs.
    /// </summary>
    [FromScene(Optional = true)] private List<LiveHeroCostumeInfo> _liveHeroCostumeInfo = [];
    [FromScene(Optional = true)] private PBAApiMatchingPrepResp _matchingPrepRespDummyData = new();
    [FromScene(Optional = true)] private PBAApiPlayerParamResp _playerParamDummyData = new();
    [FromScene(Optional = true)] private PBAApiPlayerAssetsResp _playerAssetsDummyData = new();
    [FromScene(Optional = true)] private PBAApiProfileResp _profileDummyData = new();
    [FromScene(Optional = true)] private PBAApiPresentBoxListResp _presentBoxListDummyData = new();

    /// <summary>
    /// Registered before the first use of UseAsset, so a reset clears whatever asset a trial has
    /// set.
    /// </summary>
    static DummyHomeDataAsset() => Statics.OnReset(() => UseAsset = null);

    /// <summary>
    /// The check is made on reading, not in Destroy: the field keeps a destroyed asset, but callers
    /// see null.
    /// </summary>
    public static DummyHomeDataAsset? UseAsset { get => field is { IsDestroyed: false } ? field : null; set; }

    public List<LiveHeroCostumeInfo> LiveHeroCostumeInfoList => _liveHeroCostumeInfo;
    public PBAApiMatchingPrepResp MatchingPrepRespDummyData => _matchingPrepRespDummyData;
    public PBAApiPlayerParamResp PlayerParamDummyData => _playerParamDummyData;
    public PBAApiPlayerAssetsResp PlayerAssetsDummyData => _playerAssetsDummyData;
    public PBAApiProfileResp ProfileDummyData => _profileDummyData;
    public PBAApiPresentBoxListResp PresentBoxListDummyData => _presentBoxListDummyData;

    [SceneData]
    public sealed class DummyPlayerInfo
    {
        public long PlayerId;
        public string PlayerName = "";
        public List<DummyCardInfo> cardInfo = [];
        public DummySongScoreInfo songScoreInfo = new();
    }

    [SceneData]
    public sealed class DummySongScoreInfo
    {
        public int SongInfoId;
        public List<DummyHighScoreInfo> HighScoreList = [];
    }

    [SceneData]
    public sealed class DummyHighScoreInfo
    {
        public int difficulty;
        public int score;
    }

    [SceneData]
    public sealed class DummyCardInfo
    {
        public int CardPosition;
        public int CardId;
        public int CardLevel;
    }

    /// <summary>
    /// Stands for the message class of the same name within this asset, which is why the enum below
    /// is written with its namespace. For a song or a hero costume RewardModel takes comCount as an
    /// id, not as an amount.
    /// </summary>
    [SceneData]
    public sealed class CommonObject
    {
        public PBCommonObject.ComIdType comIdType;
        public int comId;
        public int comCount;
    }

    /// <summary>
    /// The player's part of the assets answer that covers gacha. Its entries are classes of this
    /// asset and cannot be exchanged with those of DummyGachaDataAsset, although the fields are
    /// alike.
    /// </summary>
    [SceneData]
    public sealed class PlayerGachaRecordInfo
    {
        public long playerId;
        public GachaRecordInfo[] gachaRecordInfoList = [];
    }

    [SceneData]
    public sealed class GachaRecordInfo
    {
        public int gachaInfoId;
        public int gachaCount;
        public int gachaCountToday;
        public long gachaCountDt;
        public int lotCount;
        public GachaRecordCostInfo[] gachaRecordCostInfoList = [];
    }

    [SceneData]
    public sealed class GachaRecordCostInfo
    {
        public int gachaCostId;
        public int gachaCostNum;
        public int gachaCount;
        public int gachaCountToday;
        public long gachaCountDt;
    }

    [SceneData]
    public sealed class ItemInfo
    {
        public int itemInfoId;
        public int itemCount;
    }

    /// <summary>
    /// Pairs a hero with one costume, while HeroCostumeInfo lists all costumes of a hero.
    /// </summary>
    [SceneData]
    public sealed class LiveHeroCostumeInfo
    {
        public int heroInfoId;
        public int costumeInfoId;
    }

    /// <summary>
    /// Boost points and money also occur in PBAApiPlayerParamResp. Nothing copies them over, so a
    /// trial that uses both answers should give them the same values.
    /// </summary>
    [SceneData]
    public sealed class PBAApiMatchingPrepResp
    {
        public int boostPoint;
        public long boostPointRecoveryDt;
        public int shortBoostPoint;
        public int buyBoostPointMoney;
        public int moneyFree;
        public int moneyStore;
    }

    [SceneData]
    public sealed class PBAApiPlayerParamResp
    {
        public string playerName = "";
        public PBCommon.PlayerStatus playerStatus;
        public int playerLevel;
        public long playerExp;
        public int moneyFree;
        public int moneyStore;
        public int boostPoint;
        public long boostPointRecoveryDt;
        public string selfMessage = "";
        /// <summary>
        /// Start and end are independent numbers that begin at 0, and no order between them is
        /// checked here.
        /// </summary>
        public long primeStartDt;
        public long primeEndDt;
        public bool isOfficial;
    }

    /// <summary>
    /// Bundles what the player owns, one object per kind of thing. Most of them carry a playerId of
    /// their own, which is not filled in from anywhere else here.
    /// </summary>
    [SceneData]
    public sealed class PBAApiPlayerAssetsResp
    {
        public PlayerCardInfo playerCardInfo = new();
        public PlayerItemInfo playerItemInfo = new();
        public PlayerSongOpenInfo playerSongOpenInfo = new();
        public PlayerAvatarPartsInfo playerAvatarPartsInfo = new();
        public AvatarInfo avatarInfo = new();
        public FavoInfo favoInfo = new();
        public PlayerProfileLabelInfo playerProfileLabelInfo = new();
        public PlayerHeroCostumeInfo playerHeroCostumeInfo = new();
        public PlayerGachaRecordInfo playerGachaRecordInfo = new();
    }

    [SceneData]
    public sealed class PlayerCardInfo
    {
        public long playerId;
        public CardInfo[] cardInfoList = [];
    }

    /// <summary>
    /// Describes an owned card by its levels and number of copies, unlike the CardInfo of
    /// DummyGachaDataAsset, which has a position and a single level.
    /// </summary>
    [SceneData]
    public sealed class CardInfo
    {
        public int cardInfoId;
        public int skillLevel;
        public int limitBreakLevel;
        public int cardCount;
    }

    [SceneData]
    public sealed class PlayerItemInfo
    {
        public long playerId;
        public ItemInfo[] itemInfoList = [];
    }

    [SceneData]
    public sealed class PlayerSongOpenInfo
    {
        public long playerId;
        public SongOpenInfo[] songOpenInfoList = [];
    }

    /// <summary>
    /// One entry stands for one version of a song: to open versions 1 and 2 of song 5, add two
    /// entries with songInfoId 5.
    /// </summary>
    [SceneData]
    public sealed class SongOpenInfo
    {
        public int songInfoId;
        public int vocalIndex;
    }

    [SceneData]
    public sealed class PlayerAvatarPartsInfo
    {
        public long playerId;
        public AvatarPartsInfo[] avatarPartsInfoList = [];
    }

    /// <summary>
    /// The colour belongs to the entry, so the same part in two colours takes two entries.
    /// </summary>
    [SceneData]
    public sealed class AvatarPartsInfo
    {
        public int avPartsInfoId;
        public int avPartsColor;
    }

    /// <summary>
    /// Face and hair have a colour beside the part, tops and bottoms just the part. Items are a
    /// list, since their number is not fixed.
    /// </summary>
    [SceneData]
    public sealed class AvatarInfo
    {
        public int faceAvPartsInfoId;
        public int faceAvPartsColor;
        public int hairAvPartsInfoId;
        public int hairAvPartsColor;
        public int topsAvPartsInfoId;
        public int bottomsAvPartsInfoId;
        public int[] itemAvPartsInfoIdList = [];
    }

    [SceneData]
    public sealed class FavoInfo
    {
        public int favoPoint;
        public int lastWeekFavoPoint;
        public int frameItemInfoId;
    }

    /// <summary>
    /// The names matter: offline, ProfileLabelModel reads its labels from the local store under
    /// this same path, playerProfileLabelInfo.profileLabelInfoIdList.
    /// </summary>
    [SceneData]
    public sealed class PlayerProfileLabelInfo
    {
        public long playerId;
        public int[] profileLabelInfoIdList = [];
    }

    [SceneData]
    public sealed class PlayerHeroCostumeInfo
    {
        public long playerId;
        public HeroCostumeInfo[] heroCostumeInfoList = [];
    }

    /// <summary>
    /// Unlike songs, costumes are grouped: a hero 3 with costumes 1 and 4 is one entry with two
    /// ids.
    /// </summary>
    [SceneData]
    public sealed class HeroCostumeInfo
    {
        public int heroInfoId;
        public int[] costumeInfoIdList = [];
    }

    [SceneData]
    public sealed class PBAApiProfileResp
    {
        public ProfileInfo profileInfo = new();
    }

    /// <summary>
    /// Describes a player as a profile shows them. Name, level and message also occur in
    /// PBAApiPlayerParamResp and have to be set there separately.
    /// </summary>
    [SceneData]
    public sealed class ProfileInfo
    {
        public long playerId;
        public string playerName = "";
        public int eventRank;
        public long eventPoint;
        public AvatarInfo avatarInfo = new();
        public bool isOfficial;
        public int playerLevel;
        public string selfMessage = "";
        public int followCount;
        public int followerCount;
        public FollowInfo followInfo = new();
        public FavoInfo favoInfo = new();
        /// <summary>
        /// A plain list here, without the wrapper with a playerId that the assets answer uses.
        /// </summary>
        public int[] profileLabelInfoIdList = [];
    }

    /// <summary>
    /// Has its own playerId, which is not tied to the one of the profile around it.
    /// </summary>
    [SceneData]
    public sealed class FollowInfo
    {
        public long playerId;
        public bool isFollow;
        public bool isFavorite;
        public bool isBilaterallyFollow;
    }

    /// <summary>
    /// Carries two kinds of presents: ordinary ones that name their content, and reserved ones that
    /// merely point to a row of a table.
    /// </summary>
    [SceneData]
    public sealed class PBAApiPresentBoxListResp
    {
        public PresentBoxInfo[] presentBoxInfoList = [];
        public LogboReservePresentBoxInfo[] logboReservePBInfoList = [];
    }

    [SceneData]
    public sealed class PresentBoxInfo
    {
        public long presentSeq;
        public CommonObject comObj = new();
        public bool isOpen;
        public string title = "";
        public string message = "";
        public long recvLimitDt;
        public long regDt;
        public long recvDt;
    }

    /// <summary>
    /// Names no reward itself. RewardModel resolves the message of the same name by taking the row
    /// for the id and the day, then the reward by its number: number _2 on day 3 gives the second
    /// reward of that day's row.
    /// </summary>
    [SceneData]
    public sealed class LogboReservePresentBoxInfo
    {
        public int logboReserveInfoId;
        public int reserveDay;
        public PBCommonLogbo.LogboReserveRewardNo reserveRewardNo;
        public long reserveLimitDt;
    }
}
