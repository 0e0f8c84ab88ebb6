namespace Vay;

// The field names are those of the stored documents, so they stay as they are.

/// <summary>How a server answered.</summary>
public sealed class JsonRespHeader
{
    public string comRespCode = "SUCCESS";
}

/// <summary>Level and experience.</summary>
public sealed class JsonPlayerParam
{
    public JsonRespHeader respHeader = new();
    public string playerName = "test";
    public int playerLevel = 1;
    public long playerExp;
    public string boostPointRecoveryDt = "0";
    public int autoSongDayCount;
    public string autoSongNextRecoveryDt = "0";
    public string selfMessage = JsonProfileInfo.DefaultSelfMessage;
    public string primeStartDt = "0";
    public string primeEndDt = "0";
    public string primeNextLogboDt = "0";
}

/// <summary>The profile of the player.</summary>
public sealed class JsonUserProfile
{
    public JsonRespHeader respHeader = new();
    public JsonProfileInfo profileInfo = new();
}

/// <summary>The profiles of those whom the player follows.</summary>
public sealed class JsonFollowProfile
{
    public JsonRespHeader respHeader = new();
    public string followProfileAllResult = "SUCCESS";
    public List<JsonProfileInfo> profileInfoList = [];
}

/// <summary>A profile.</summary>
public sealed class JsonProfileInfo
{
    /// <summary>What a new player says about themselves.</summary>
    public const string DefaultSelfMessage = "よろしくおねがいします";

    /// <summary>A message as others read it: the one that the player never wrote, in the game's language.</summary>
    public static string ShownSelfMessage(string message) => message == DefaultSelfMessage ? MasterManager.GetFixedText(message) : message;

    public string playerId = "1";
    public string playerName = "";
    public bool isOfficial;
    public JsonAvatarInfo avatarInfo = new();
    public int playerLevel = 1;
    public string selfMessage = "";
    public int followCount;
    public int followerCount;
    public JsonFollowInfo followInfo = new();
    public JsonFavoInfo favoInfo = new();
    public List<JsonProfileLabelSettingInfo> profileLabelSettingInfoList = [];
    public string twitterScreenName = "";
    public JsonLoginInfo loginInfo = new();
}

/// <summary>How two players stand to each other.</summary>
public sealed class JsonFollowInfo
{
    public int playerId_ = 1;
    public bool isFollow_;
    public bool isFavorite;
    public bool isBilaterallyFollow;
}

/// <summary>How well liked a player is.</summary>
public sealed class JsonFavoInfo
{
    public int favoPoint;
    public int lastWeekFavoPoint;
    public int frameItemInfoId;
}

/// <summary>A label on the profile.</summary>
public sealed class JsonProfileLabelSettingInfo
{
    public int settingNo;
    public int profileLabelInfoId;
}

/// <summary>How often the player came.</summary>
public sealed class JsonLoginInfo
{
    public int totalLoginCount = 1;
    public int serialLoginCount = 1;
    public int maxSerialLoginCount = 1;
}

/// <summary>How well liked those are whom the player follows.</summary>
public sealed class JsonFollowFavo
{
    public List<FollowFavoData> followFavoList = [];

    public sealed class FollowFavoData
    {
        public string id = "";
        public int favo;
    }
}
