namespace Vay;

/// <summary>The avatar of the player.</summary>
public sealed class JsonPlayerAvatar
{
    public JsonRespHeader respHeader = new();
    public JsonAvatarInfo avatarInfo = new();
}

/// <summary>What an avatar wears. The birthday is month and day, as in "04/15", or empty.</summary>
public sealed class JsonAvatarInfo
{
    public string avBirthday = "";
    public int faceAvPartsInfoId = 100010;
    public int faceAvPartsColor = 1;
    public int hairAvPartsInfoId = 200003;
    public int hairAvPartsColor = 1;
    public int topsAvPartsInfoId = 300012;
    public int bottomsAvPartsInfoId = 400010;
    public int skinColor = 1;
    public List<int> itemAvPartsInfoIdList = [0, 0, 0, 0];
}
