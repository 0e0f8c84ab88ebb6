namespace Vay;

/// <summary>How often the player finished a live, by difficulty, and which heroes they like.</summary>
public sealed class JsonPlayLog
{
    public JsonRespHeader respHeader = new();
    public long favoPointTotal;
    public List<JsonHeroFavoList> heroFavoList = [];
    public List<JsonDifficultyPlayLogList> difficultyPlayLogList = [];
}

public sealed class JsonHeroFavoList
{
    public int heroInfoId;
    public long favoPointHero;
}

public sealed class JsonDifficultyPlayLogList
{
    public int difficulty;
    public long playFinishCount;
    public long mvpCount;
    public int fullComboSongCount;
    public int allPerfectSongCount;
}

/// <summary>How the player did in every song.</summary>
public sealed class JsonPlayLogSong
{
    public JsonRespHeader respHeader = new();
    public List<JsonSongPlayLogInfo> songPlayLogInfoList = [];
}

public sealed class JsonSongPlayLogInfo
{
    public int songInfoId;
    public List<JsonSongDifficultyPlayLogList> songDifficultyPlayLogList = [];
}

public sealed class JsonSongDifficultyPlayLogList
{
    public int difficulty;
    public int playFinishCount;
    public int fullComboCount;
    public int allPerfectCount;
    public int highScore;
    public int highScoreRankId;
    public int maxPerfectCount;
    public int maxNoteCount;
}

/// <summary>What the player gained in lives and has not been shown yet, and when their data was last downloaded.</summary>
public sealed class JsonExpUpdate
{
    public long AddPlayerExp = 1;
    public int AddPlayerLevel = 1;
    public long PlayerExp;
    public int PlayerLevel = 1;
    public long lastServerDataSave;
}
