namespace Vay;

/// <summary>The best result of every song.</summary>
public sealed class JsonPlayerAssetScore
{
    public JsonRespHeader respHeader = new();
    public JsonPlayerSongHighScoreInfo playerSongHighScoreInfo = new();
}

public sealed class JsonPlayerSongHighScoreInfo
{
    public string playerId = "1";
    public List<JsonSongHighScoreInfoList> songHighScoreInfoList = [];
}

public sealed class JsonSongHighScoreInfoList
{
    public int songInfoId;
    public List<JsonHighScoreInfoList> highScoreInfoList = [];
}

/// <summary>The best result of a difficulty. The combo state is "NONE", "FULL_COMBO" or "ALL_PERFECT".</summary>
public sealed class JsonHighScoreInfoList
{
    public int difficulty;
    public int score;
    public int playFinishCount;
    public string fullComboState = "NONE";
    public int scoreRankId;
}
