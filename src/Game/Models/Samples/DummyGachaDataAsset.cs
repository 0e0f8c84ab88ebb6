/*
 * Holds made-up results, records and rates of gacha draws, shaped as nested data classes that
 * scene data fills in. A trial registers an instance in UseAsset and readers get the parts through
 * the properties. The parts are separate objects, so values that occur in several of them have to
 * be kept in step by whoever fills them in.
 */
using Tempolane.Engine;

namespace Vay.Sandbox.Ingame;

/// <summary>Made-up draws and rates.</summary>
[SceneData]
public sealed class DummyGachaDataAsset : DummyDataAsset
{
    [FromScene(Optional = true)] private PlayerGachaRecordInfo _dummyPlayerGachaRecordInfo = new();
    [FromScene(Optional = true)] private GachaRateInfo _dummyGachaRateInfo = new();
    [FromScene(Optional = true)] private PBAApiGachaPlayResp _dummyGachaPlayResponse = new();
    [FromScene(Optional = true)] private PBAApiGachaRateResp _dummyGachaRateResponse = new();

    /// <summary>
    /// The callback is in place before anyone can register an asset, so a reset leaves none behind.
    /// </summary>
    static DummyGachaDataAsset() => Statics.OnReset(() => UseAsset = null);

    /// <summary>
    /// A destroyed asset reads as null, so callers must expect null even after one was set.
    /// </summary>
    public static DummyGachaDataAsset? UseAsset { get => field is { IsDestroyed: false } ? field : null; set; }

    public PlayerGachaRecordInfo DummyPlayerGachaRecordInfo => _dummyPlayerGachaRecordInfo;
    public GachaRateInfo DummyGachaRateInfo => _dummyGachaRateInfo;
    public PBAApiGachaPlayResp DummyGachaPlayResponse => _dummyGachaPlayResponse;
    public PBAApiGachaRateResp DummyGachaRateResponse => _dummyGachaRateResponse;

    /// <summary>
    /// Hides the message class of the same name inside this asset. The kind decides what comCount
    /// means: RewardModel reads it as a version for a song and as a costume for a hero costume.
    /// </summary>
    [SceneData]
    public sealed class CommonObject
    {
        public PBCommonObject.ComIdType comIdType;
        public int comId;
        public int comCount;
    }

    [SceneData]
    public sealed class PlayerGachaRecordInfo
    {
        public long playerId;
        public GachaRecordInfo[] gachaRecordInfoList = [];
    }

    /// <summary>
    /// Serves both the player's whole record and the answer to a single draw.
    /// </summary>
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

    /// <summary>
    /// Counts per cost, beside the counts of the whole gacha in GachaRecordInfo. Nothing here adds
    /// them up.
    /// </summary>
    [SceneData]
    public sealed class GachaRecordCostInfo
    {
        public int gachaCostId;
        public int gachaCostNum;
        public int gachaCount;
        public int gachaCountToday;
        public long gachaCountDt;
    }

    /// <summary>
    /// Occurs twice in the asset, on its own and inside PBAApiGachaRateResp. These are two
    /// instances: changing one leaves the other as it was.
    /// </summary>
    [SceneData]
    public sealed class GachaRateInfo
    {
        public GachaStarRateInfo[] starRateInfoList = [];
        public GachaCardRateInfo[] cardRateInfoList = [];
    }

    [SceneData]
    public sealed class GachaStarRateInfo
    {
        public int starNum;
        public string viewRateStr = "";
    }

    /// <summary>
    /// The rate is text, as in GachaStarRateInfo, so it is neither calculated nor checked against
    /// the rate of its stars.
    /// </summary>
    [SceneData]
    public sealed class GachaCardRateInfo
    {
        public int starNum;
        public int cardInfoId;
        public string viewRateStr = "";
    }

    /// <summary>
    /// Lists and nested objects start out empty instead of null, so a draw that is only partly
    /// filled in can still be read.
    /// </summary>
    [SceneData]
    public sealed class PBAApiGachaPlayResp
    {
        public int[] cardInfoIdList = [];
        public CardInfo[] cardInfoList = [];
        public GachaRecordInfo gachaRecordInfo = new();
        public CommonObject[] rewardCOList = [];
        public CommonObject[] presentBoxCOList = [];
        public MoneyInfo moneyInfo = new();
        public ItemInfo costItemInfo = new();
    }

    [SceneData]
    public sealed class CardInfo
    {
        public int CardPosition;
        public int CardId;
        public int CardLevel;
    }

    [SceneData]
    public sealed class MoneyInfo
    {
        public int moneyFree;
        public int moneyStore;
    }

    [SceneData]
    public sealed class ItemInfo
    {
        public int itemInfoId;
        public int itemCount;
    }

    [SceneData]
    public sealed class PBAApiGachaRateResp
    {
        public GachaRateInfo gachaRateInfo = new();
    }
}
