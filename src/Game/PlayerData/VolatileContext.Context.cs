using Vay.Ingame;

namespace Vay;

public sealed partial class VolatileContext
{
    public sealed partial class Context
    {
        /// <summary>
        /// What the live that was chosen last is played for, and with what: the next one, the present one, or at its result the one
        /// that has just ended. Members such as <see cref="isSoloMode"/> read and change one of its terms each.
        /// </summary>
        public LiveTerms Terms { get; set; } = new();

        /// <summary>The next live is a solo live; the offline live counts as one.</summary>
        public bool isSoloMode { get => Terms.IsSolo; set => Terms = Terms with { IsSolo = value }; }

        /// <summary>The player practises until they choose otherwise. A live with a group leaves the choice as it is.</summary>
        public bool IsPracticeChosen { get; set; }

        /// <summary>The next live belongs to a score-ranking event.</summary>
        public bool IsScoreRankingMode { get => Terms.IsRanking; set => Terms = Terms with { IsRanking = value }; }

        public int SelectedSongInfoId { get => Terms.SongId; set => Terms = Terms with { SongId = value }; }

        public int SelectedVocalIndex { get => Terms.VocalIndex; set => Terms = Terms with { VocalIndex = value }; }

        /// <summary>The song was picked at random for the player.</summary>
        public bool IsAutoSelectSong { get => Terms.IsRandomSong; set => Terms = Terms with { IsRandomSong = value }; }

        /// <summary>Boost points to spend on the next live.</summary>
        public int ConsumeBoostNum { get => Terms.Boost; set => Terms = Terms with { Boost = value }; }

        /// <summary>The live plays itself and the player watches.</summary>
        public bool IsWatchMode { get => Terms.IsWatched; set => Terms = Terms with { IsWatched = value }; }

        public long LiveGroupId { get; set; }

        /// <summary>The deck of the previous live.</summary>
        public List<PBCommonDeck.DeckPositionInfo> PrevDeckCardIds { get; set; } = [];

        /// <summary>The cards in place of the previous live's deck while the server has told neither that nor its costumes; otherwise null. Empty once the player has chosen an automatic deck.</summary>
        public List<int>? StandInDeck { get; set; }

        public ChartPlayer.Difficulty SelectedDifficulty { get => Terms.Difficulty; set => Terms = Terms with { Difficulty = value }; }

        public bool Is2DMode { get => Terms.Is2D; set => Terms = Terms with { Is2D = value }; }

        public bool IsLRNotesOn => Terms.HasSides;

        public bool IsRetry { get => Terms.IsRetry; set => Terms = Terms with { IsRetry = value }; }

        /// <summary>Finished lives by song since the last restart.</summary>
        public Dictionary<int, int> IngamePlayCounts { get; set; } = [];

        public long LiveRoomId { get; set; }

        public bool IsIngameTutorial { get => Terms.IsTutorial; set => Terms = Terms with { IsTutorial = value }; }

        public bool IsIngameTutorialRetry { get => Terms.IsTutorialRetry; set => Terms = Terms with { IsTutorialRetry = value }; }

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

        /// <summary>Scores from which the chart's ranks begin, ascending.</summary>
        public float[]? RankBorderList { get; set; }

        public LSLiveResult.LSWSLiveResultResp? ResultInfo { get; set; }

        public bool IsYetCreateResultData { get; set; }

        public bool IsLiveFinishPush { get; set; }

        public int ResultScore { get; set; }

        /// <summary>The player's high score of the chart before this live.</summary>
        public long OldHighScore { get; set; }

        public PBAApiScoreRankingResult.PBAApiScoreRankingResultResp? ScoreRankingResultInfo { get; set; }

        public bool IsReplayMode { get => Terms.IsReplay; set => Terms = Terms with { IsReplay = value }; }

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
        public bool IsFirstDRD { get => Terms.IsFirstLive; set => Terms = Terms with { IsFirstLive = value }; }

        /// <summary>The first regular live of the tutorial is running; it is played on the tutorial's stage.</summary>
        public bool IsFirstRMK { get => Terms.IsFirstChosenLive; set => Terms = Terms with { IsFirstChosenLive = value }; }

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
