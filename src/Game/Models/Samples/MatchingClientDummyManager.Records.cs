/*
 * Defines the plain data that `MatchingClientDummyManager` exposes through its properties.
 * `PlayerInfo` holds a player's cards and song score, while `ResultInfo` gathers the lists that
 * describe a finished live. Several classes resemble those nested in `DummyResultDataAsset` but
 * are separate types, so values must be copied field by field from one to the other.
 */
namespace Vay;

// The shapes of the sample data.
public sealed partial class MatchingClientDummyManager
{
    public sealed class CardInfo
    {
        public int CardPosition;
        public int CardId;
        public int CardLevel;
    }

    public sealed class SongScoreInfo
    {
        public int SongInfoId;
        public HighScoreInfo[] HighScoreList = [];
    }

    public sealed class HighScoreInfo
    {
        public int difficulty;
        public int score;
    }

    public sealed class PlayerInfo
    {
        public long PlayerId;
        public string PlayerName = "";
        public CardInfo[] cardInfo = [];
        /// <summary>
        /// Null until someone assigns it, unlike the scene's `DummyPlayerInfo`, which starts with
        /// an empty score object. Check it before reading the high scores.
        /// </summary>
        public SongScoreInfo? songScoreInfo;
    }

    public sealed class FinishScore
    {
        public long playerId;
        public int score;
        public int maxCombo;
        public PBCommon.FullComboState fullComboState;
        public bool isMvp;
    }

    /// <summary>
    /// Not part of `ResultInfo`: the manager keeps these in its own `ResultCardInfoList`, so
    /// passing on a result alone leaves the cards out.
    /// </summary>
    public sealed class ResultCardInfo
    {
        public int cardInfoId;
        public long cardExp;
        public int cardLevel;
        public int cardCount;
    }

    public sealed class CommonObject
    {
        public PBCommonObject.ComIdType ComIdType;
        public int comId;
        public int comCout;
    }

    public sealed class MissionInfo
    {
        public int missionInfoId;
        public long clearLimitDt;
        public PBCommonMission.MissionState missionState;
        public long missionCount;
        public bool clearNoticeFlg;
    }

    public sealed class HeroFavo
    {
        public int heroInfoId;
        public long favoPointHero;
    }

    public sealed class PlayerFavoLabelInfo
    {
        public long playerId;
        public List<FavoLabelInfo> favoLabelInfoList = [];
    }

    public sealed class FavoLabelInfo
    {
        public int favoLabelInfoId;
        public int subId;
    }

    public sealed class ResultInfo
    {
        public int AddPlayerExp;
        public List<CommonObject> rewardCO = [];
        public List<FinishScore> finishScore = [];
        public List<CommonObject> presentCO = [];
        public List<MissionInfo> missionInfo = [];
        /// <summary>
        /// `DummyResultInfo` has no such list and carries `favoLabelInfo` instead, so the two
        /// results do not map one to one.
        /// </summary>
        public List<HeroFavo> heroFavo = [];
        public List<PlayerFavoLabelInfo> playerFavoLabelInfo = [];
    }
}
