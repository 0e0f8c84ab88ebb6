namespace Vay;

/// <summary>The tutorials that the player has passed.</summary>
public sealed class JsonPlayerAssetTutorial
{
    public JsonRespHeader respHeader = new();
    public JsonPlayerTutorialInfoList playerTutorialInfo = new();
}

public sealed class JsonPlayerTutorialInfoList
{
    public string playerId = "1";
    public List<JsonTutorialInfoList> tutorialInfoList = [];
}

public sealed class JsonTutorialInfoList
{
    public int tutorialId;
}

/// <summary>The stories that the player can read.</summary>
public sealed class JsonStory
{
    public List<StoryData> storyDataList = [];

    public sealed class StoryData
    {
        public int id;
        public bool isNoRead;
    }
}

/// <summary>For which version of the game the download of its content was confirmed.</summary>
public sealed class JsonDLCheck
{
    public bool isDLCheck = true;
    public string version = "";
    public string buildNumber = "";
}
