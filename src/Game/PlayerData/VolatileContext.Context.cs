using Vay.Ingame;

namespace Vay;

public sealed partial class VolatileContext
{
    public sealed class Context
    {
        /// <summary>The next live is a solo live; the offline live counts as one.</summary>
        public bool isSoloMode { get; set; }

        /// <summary>The next live belongs to a score-ranking event.</summary>
        public bool IsScoreRankingMode { get; set; }

        public int SelectedSongInfoId { get; set; } = 1;

        public int SelectedVocalIndex { get; set; } = SongSoundMaster.DefaultVocalIndex;

        /// <summary>The song was picked at random for the player.</summary>
        public bool IsAutoSelectSong { get; set; }

        /// <summary>Boost points to spend on the next live.</summary>
        public int ConsumeBoostNum { get; set; }

        /// <summary>The live plays itself and the player watches.</summary>
        public bool IsWatchMode { get; set; }

        public long LiveGroupId { get; set; }

        /// <summary>The deck of the previous live.</summary>
        public List<PBCommonDeck.DeckPositionInfo> PrevDeckCardIds { get; set; } = [];

        public ChartPlayer.Difficulty SelectedDifficulty { get; set; }

        public bool Is2DMode { get; set; }

        public bool IsLRNotesOn { get; set; }

        public bool IsRetry { get; set; }

        /// <summary>When the player pressed "try again", until the count-down has taken it over.</summary>
        public double? RetriedAt { get; set; }

        /// <summary>Finished lives by song since the last restart.</summary>
        public Dictionary<int, int> IngamePlayCounts { get; set; } = [];

        public long LiveRoomId { get; set; }

        public bool IsIngameTutorial { get; set; }

        public bool IsIngameTutorialRetry { get; set; }

        /// <summary>The players of the present live by player id.</summary>
        public Dictionary<long, LivePlayerData> LivePlayers { get; set; } = [];

        /// <summary>The player whose costumes the heroes wear at the fever.</summary>
        public long CostumeChangePlayerId { get; set; }

        public int CostumeChangePlayerIndex { get; set; }

        /// <summary>The live scene that was entered last.</summary>
        public string IngameSceneKey { get; set; } = "";

        public string SongTitle { get; set; } = "";

        public string SongComposer { get; set; } = "";

        public string SongDescription { get; set; } = "";

        /// <summary>The song that a developer chose, by its title.</summary>
        public string SelectedStageTitle { get; set; } = "";

        /// <summary>The level that a developer chose for the sample live, from 0.</summary>
        public int SelectChartIndexForB { get; set; }

        public bool IsInGame { get; set; }

        /// <summary>The players of the live's five places, the own one first.</summary>
        public long[] PlayerIds { get; set; } = new long[5];

        /// <summary>Scores from which the chart's ranks begin, ascending.</summary>
        public float[]? RankBorderList { get; set; }

        public LSLiveResult.LSWSLiveResultResp? ResultInfo { get; set; }

        public bool IsYetCreateResultData { get; set; }

        public bool IsLiveFinishPush { get; set; }

        /// <summary>While set, chat is kept for the result instead of being shown.</summary>
        public bool IsChatOff { get; set; }

        public List<long> ReceivedFavoPlayerIdList { get; set; } = [];

        public List<LSChat.LSWSChatPush> ChatObjList { get; set; } = [];

        public int ResultScore { get; set; }

        /// <summary>The player's high score of the chart before this live.</summary>
        public long OldHighScore { get; set; }

        public PBAApiScoreRankingResult.PBAApiScoreRankingResultResp? ScoreRankingResultInfo { get; set; }

        public bool IsReplayMode { get; set; }

        public bool IsReplayNotesVisible { get; set; } = true;

        public bool IsReplayUIVisible { get; set; } = true;

        public bool IsReplayVoiceEnable { get; set; } = true;

        public int SelectReplayIndex { get; set; }

        public string SnsTwitterScreenName { get; set; } = "";

        /// <summary>The chosen song's vocal may be streamed.</summary>
        public bool IsEnableStreamerModeOn { get; set; } = true;

        public bool IsHomeTutorialEnding { get; set; }

        public SongSelect.Utils.LiveTutorialProgress LiveTutorialProgress { get; set; }

        public long TutorialDownloadSize { get; set; }

        public long TutorialBootDownloadSize { get; set; }

        public long BackBootTutorialDownloadSize { get; set; }

        public long BackBootTutorialBootDownloadSize { get; set; }

        /// <summary>How the last download of the content catalog ended.</summary>
        public bool isNetworkOn { get; set; } = true;

        /// <summary>The first tutorial live is running.</summary>
        public bool IsFirstDRD { get; set; }

        /// <summary>The first regular live of the tutorial is running; it is played on the tutorial's stage.</summary>
        public bool IsFirstRMK { get; set; }

        public bool IsStoreReviewManagerSended { get; set; }

        public bool IsGetMaxRareFromGacha { get; set; }

        public bool IsGetSRank { get; set; }

        public bool IsFullCombo { get; set; }

        public string? pushToken { get; set; }

        public void SetSongSelectedInfoForLetsPlay(int songId, int vocalIndex)
        {
            isSoloMode = false;
            IsScoreRankingMode = false;
            IsAutoSelectSong = false;
            SelectedSongInfoId = songId;
            SelectedVocalIndex = vocalIndex;
        }

        public void ResetSongSelectedInfo() => SetSongSelectedInfoForLetsPlay(1, SongSoundMaster.DefaultVocalIndex);

        /// <summary>The rank that is saved and sent.</summary>
        public int CalcScoreRankId() => new ResultScoreData { Score = ResultScore, RankBorder = RankBorderList }.GetRankId();
    }
}
