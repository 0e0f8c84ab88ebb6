using Difficulty = Vay.Ingame.ChartPlayer.Difficulty;

namespace Vay;

/// <summary>What this device remembers about the songs: the difficulty last played, and which version and costumes were chosen.</summary>
public sealed class SongDataModel : PlayerDataModel<SongDataEntity>
{
    public override SongDataEntity Entity { get; } = new();

    public Dictionary<int, SongDataEntity.SongData> SongDatas { get; set; } = [];

    /// <summary>The song played last on this device; 0 before the first.</summary>
    public int LastPlaySongId { get; private set; }

    public static SongDataModel Get() => PlayerController.Player.SongDataUseCase.Model!;

    public static void SaveLocalData() => SaveInBackground(PlayerController.Player.SongDataUseCase);

    /// <summary>A song that is asked for the first time gets an entry.</summary>
    public SongDataEntity.SongData GetSongData(int songId)
    {
        if (!SongDatas.TryGetValue(songId, out var data))
        {
            SongDatas.Add(songId, data = SongDataEntity.SongData.CreateDefault(songId));
        }

        return data;
    }

    public void RememberPlayed(int songId, Difficulty difficulty)
    {
        LastPlaySongId = songId;
        GetSongData(songId).lastPlayDifficulty = difficulty;
    }

    public override void Reset()
    {
        SongDatas.Clear();
        LastPlaySongId = 0;
    }

    public override void OnSerializingEntity()
    {
        Entity.lastPlaySongId = LastPlaySongId;
        Entity.songDatas = SongDatas.Values.Select(data => new SongDataEntity.SongData
        {
            id = data.id,
            lastPlayDifficulty = data.lastPlayDifficulty,
            playsSides = data.playsSides,
            chosenVocalIndex = data.chosenVocalIndex,
            wornCostumes = data.wornCostumes,
            focusedVocalIndexList = data.focusedVocalIndexList,
        }).ToList();
    }

    public override void OnDesirializedEntity()
    {
        SongDatas.Clear();
        LastPlaySongId = Entity.lastPlaySongId;
        foreach (var data in Entity.songDatas)
        {
            SongDatas.TryAdd(data.id, data);
        }
    }
}
