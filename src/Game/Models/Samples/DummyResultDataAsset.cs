/*
 * Holds a made-up live result that the scene can fill in, and publishes one asset at a time
 * through the static `UseAsset`. `MatchingClientDummyManager` sets that property when it wakes,
 * and readers then take `DummyResult_Info` from it. The nested classes are plain data:
 * `DummyResultInfo` is the root, and its lists hold rewards, scores, missions and labels.
 */
using Tempolane.Engine;

namespace Vay.Sandbox.Ingame;

/// <summary>Made-up result of a live.</summary>
[SceneData]
public sealed class DummyResultDataAsset : DummyDataAsset
{
    /// <summary>
    /// Starts as an empty result whose lists are empty too, so a reader can loop over them before
    /// anything is filled in.
    /// </summary>
    [FromScene(Optional = true)] private DummyResultInfo _dummyResult_Info = new();

    /// <summary>
    /// A static constructor runs before the first use of `UseAsset`, so the reset handler is
    /// registered before anyone can store an asset. Without it, a static reference would outlive
    /// the reset.
    /// </summary>
    static DummyResultDataAsset() => Statics.OnReset(() => UseAsset = null);

    /// <summary>
    /// A destroyed asset reads as null although the field still refers to it. Ask again at each
    /// use, because a reference kept elsewhere misses this check.
    /// </summary>
    public static DummyResultDataAsset? UseAsset { get => field is { IsDestroyed: false } ? field : null; set; }

    public DummyResultInfo DummyResult_Info => _dummyResult_Info;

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

    [SceneData]
    public sealed class DummyFinishScore
    {
        public long playerId;
        public int score;
        public int maxCombo;
        public PBCommon.FullComboState fullComboState;
        public bool isMvp;
    }

    /// <summary>
    /// Names its fields `rewardId` and `count`, where the manager's `CommonObject` has `comId` and
    /// `comCout`, so a copy by equal names would lose both.
    /// </summary>
    [SceneData]
    public sealed class DummyCommonObject
    {
        public PBCommonObject.ComIdType ComIdType;
        public int rewardId;
        public int count;
    }

    [SceneData]
    public sealed class DummyMissionInfo
    {
        public int missionInfoId;
        public long clearLimitDt;
        public PBCommonMission.MissionState missionState;
        public long missionCount;
        public bool clearNoticeFlg;
    }

    [SceneData]
    public sealed class DummyHeroFavo
    {
        public int heroInfoId;
        public long favoPointHero;
    }

    [SceneData]
    public sealed class DummyPlayerFavoLabelInfo
    {
        public long playerId;
        public List<DummyFavoLabelInfo> favoLabelInfoList = [];
    }

    [SceneData]
    public sealed class DummyFavoLabelInfo
    {
        public int favoLabelInfoId;
        public int subId;
    }

    [SceneData]
    public sealed class DummyResultInfo
    {
        public int AddPlayerExp;
        public List<DummyCommonObject> rewardCO = [];
        public List<DummyFinishScore> finishScore = [];
        public List<DummyCommonObject> presentCO = [];
        public List<DummyMissionInfo> missionInfo = [];
        public List<DummyFavoLabelInfo> favoLabelInfo = [];
        public List<DummyPlayerFavoLabelInfo> playerFavoLabelInfo = [];
    }
}
