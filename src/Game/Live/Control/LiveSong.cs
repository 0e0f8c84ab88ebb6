namespace Vay.Ingame;

/// <summary>What the tables say of the song that a live plays.</summary>
internal sealed class LiveSong
{
    /// <summary>From the ranks of a song's Easy chart to those of the chart that a new player gets; a song has seven difficulties.</summary>
    private const int ToFirstLive = 7;

    public int Id { get; private set; } = 1;

    public SongInfoMasterRecord? Info { get; private set; }

    /// <summary>None for a song without performers.</summary>
    public SongStageMasterRecord? Stage { get; private set; }

    public SongSoundMasterRecord? Sound { get; private set; }

    public SongChartMasterRecord? Chart { get; private set; }

    /// <summary>Takes the song and the vocal that were chosen.</summary>
    public void Take(LiveTerms terms)
    {
        Id = terms.SongId;
        Info = MasterManager.SongInfoMaster.Records.GetValueOrDefault(Id);
        Stage = MasterManager.SongStageMaster.Records.GetValueOrDefault(Id);
        Sound = MasterManager.SongSoundMaster.GetRecord(Id, terms.HeardVocalIndex)
            ?? throw new LiveSetupException($"there is no song {Id} with the vocal {terms.HeardVocalIndex}");
    }

    public void TakeChart(LiveTerms terms, ChartPlayer.Difficulty difficulty) =>
        Chart = (terms.Is2D ? MasterManager.SongChart2DMaster.TryGetRecord(Id, difficulty) : MasterManager.SongChartMaster.TryGetRecord(Id, difficulty))
            ?? throw new LiveSetupException($"the song {Id} has no chart for {difficulty}");

    /// <summary>The file with the notes. The first two lives of a player have charts of their own.</summary>
    public string FindNotes(LiveTerms terms)
    {
        var notes = terms switch
        {
            { IsFirstChosenLive: true } => "CD_M009_RMK_Arr00_Tutorial",
            { IsFirstLive: true } => "CD_M001_DRD_Arr00_Tutorial",
            _ => Chart?.ChartDataAsset,
        };
        return string.IsNullOrEmpty(notes) ? throw new LiveSetupException($"the chart of song {Id} for {Chart?.Difficulty} names no notes") : notes;
    }

    /// <summary>Where the ranks begin. The charts of the first two lives have fewer notes than the song's own, so the same score is worth more there.</summary>
    public int FindRankBorders(LiveTerms terms)
    {
        var borders = Chart?.ScoreRankBorderId ?? 0;
        return terms is { IsFirstChosenLive: true } or { IsFirstLive: true } && MasterManager.ScoreRankBorderMaster.Records.ContainsKey(borders + ToFirstLive) ? borders + ToFirstLive : borders;
    }
}
