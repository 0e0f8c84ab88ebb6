namespace Vay;

/// <summary>The deck and the costumes last used for every song.</summary>
public sealed class JsonSongConfig
{
    public JsonRespHeader respHeader = new();
    public string songConfigAllGetResult = "SUCCESS";
    public List<JsonSongConfigInfoList> songConfigInfoList = [];
}

public sealed class JsonSongConfigInfoList
{
    public int songInfoId;
    public List<JsonDeckPositionInfoList> deckPositionInfoList = [];
    public List<JsonLiveCostumeInfoList> liveCostumeInfoList = [];
}

/// <summary>A card and its place, counted from 1.</summary>
public sealed class JsonDeckPositionInfoList
{
    public int deckPosition;
    public int cardInfoId;
}

public sealed class JsonLiveCostumeInfoList
{
    public int heroInfoId;
    public int costumeInfoId;
}

/// <summary>The favourite songs.</summary>
public sealed class JsonSongFavo
{
    public List<int> favoriteSongInfoIdList = [];
}
