using Vay.Ingame;

namespace Vay;

/// <summary>What this device remembers about single songs.</summary>
public sealed class SongDataEntity : PlayerDataEntity
{
    public List<SongData> songDatas = [];

    /// <summary>The song played last; 0 before the first.</summary>
    public int lastPlaySongId;

    public override int LatestVersion => 3;

    public override void Init() => (songDatas, lastPlaySongId) = ([SongData.CreateDefault(1)], 0);

    public sealed class SongData
    {
        public int id;
        public ChartPlayer.Difficulty lastPlayDifficulty;

        /// <summary>The hardest charts are played with sides.</summary>
        public bool playsSides;

        /// <summary>The version that the player has chosen.</summary>
        public int chosenVocalIndex = SongSoundMaster.DefaultVocalIndex;

        /// <summary>What the heroes wear; empty until the player has chosen a costume.</summary>
        public List<JsonLiveCostumeInfoList> wornCostumes = [];

        /// <summary>The versions that the player has looked at and that are therefore no longer new.</summary>
        public List<int> focusedVocalIndexList = [];

        public static SongData CreateDefault(int songId) => new() { id = songId, lastPlayDifficulty = ChartPlayer.Difficulty.Normal };
    }
}
