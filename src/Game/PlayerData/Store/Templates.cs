/*
 * Supplies the starting text for the documents of ServerDataSave, which asks Find when a document
 * has no usable file or is to start over. Short documents are literals; PlayerAsset() builds the
 * large one from id ranges with Range and List. Avatar and Cards are shared between documents, so
 * that a new player begins the same in each. Nothing is escaped or checked here, so every text
 * must be valid JSON as written.
 */
namespace Vay;

/// <summary>How every document of the local store begins: a new player with five cards, some items and plain clothes.</summary>
internal static class Templates
{
    private const string Success = """{"comRespCode":"SUCCESS"}""";

    /// <summary>
    /// Goes into UserProfile, PlayerAsset and PlayerAssetAvatar. The four parts worn here are also
    /// among the owned parts in PlayerAsset(), for example 300012 within 300001 to 300016, so a
    /// change here has to keep to parts that are granted there.
    /// </summary>
    private const string Avatar =
        """{"avBirthday":"","faceAvPartsInfoId":100010,"faceAvPartsColor":1,"hairAvPartsInfoId":200003,"hairAvPartsColor":1,"topsAvPartsInfoId":300012,"bottomsAvPartsInfoId":400010,"skinColor":1,"itemAvPartsInfoIdList":[]}""";

    /// <summary>
    /// Card and PlayerAsset both start with these. In a $$ string single braces are text and
    /// doubled ones hold a value, which is why two closing braces in a row are written apart in the
    /// templates below.
    /// </summary>
    private static readonly string Cards = List([1003, 1009, 1012, 1018, 1027],
        id => $$"""{"cardInfoId":{{id}},"cardLevel":1,"cardLuck":1,"cardCount":1,"regDt":"1677816727"}""");

    /// <summary>
    /// ServerDataSave walks this list to load the existing documents and to delete a player's, so a
    /// new template needs its name here to take part. The document of FormerAccounts has a template
    /// but is not listed, so ForgetPlayer leaves it alone.
    /// </summary>
    public static string[] Names { get; } =
    [
        "PlayerLogin", "PlayerParam", "UserProfile", "PlayerAsset", "PlayerAssetScore", "PlayerAssetAvatar", "PlayerAssetTutorial",
        "PlayLog", "PlayLogSong", "EventPast", "FollowList", "FollowProfileList", "FollowFavo", "ScoreRanking", "SongConfig", "SongFavo",
        "Story", "Card", "ExpUpdate", "FirstDLCheck", "AvatarEdit_FilterContext",
    ];

    /// <summary>Null for a name without a template.</summary>
    public static string? Find(string name) => name switch
    {
        "PlayerLogin" => $$"""{"respHeader":{{Success}},"loginResult":"SUCCESS","playerId":"1","inquireId":"0000-0000-0000-0000","deviceId":"","token":"","serverNowDt":"1677816727","friendCode":"0"}""",
        "PlayerParam" => $$"""{"respHeader":{{Success}},"loginResult":"SUCCESS","playerId":"1","inquireId":"0000-0000-0000-0000","deviceId":"","token":"","playerName":"","serverNowDt":"0","friendCode":"0"}""",
        "UserProfile" => $$"""{"respHeader":{{Success}},"profileInfo":{"playerId":"1","avatarInfo":{{Avatar}},"playerLevel":1,"selfMessage":"{{JsonProfileInfo.DefaultSelfMessage}}","followInfo":{"playerId":"1"},"favoInfo":{"frameItemInfoId":15004},"loginInfo":{"totalLoginCount":1,"serialLoginCount":1,"maxSerialLoginCount":1} } }""",
        "PlayerAsset" => PlayerAsset(),
        "PlayerAssetScore" => $$"""{"respHeader":{{Success}},"playerSongHighScoreInfo":{"playerId":"1"} }""",
        "PlayerAssetAvatar" => $$"""{"respHeader":{{Success}},"avatarInfo":{{Avatar}}}""",
        "PlayerAssetTutorial" or "PlayLog" or "EventPast" or "FollowList" or "FollowProfileList" => $$"""{"respHeader":{{Success}}}""",
        "PlayLogSong" => $$"""{"respHeader":{{Success}},"songPlayLogInfoList":[]}""",
        "ScoreRanking" => $$"""{"respHeader":{{Success}},"ScoreRankingHighScoreResult":"SUCCESS","scoreRankingDataList":[{"scoreRankingId":200020,"songInfoId":100500,"rank":10000,"nextRankPoint":741},{"scoreRankingId":200010,"songInfoId":100900,"rank":10000}]}""",
        "SongConfig" => $$"""{"respHeader":{{Success}},"songConfigAllGetResult":"SUCCESS","songConfigInfoList":[]}""",
        "SongFavo" => """{"favoriteSongInfoIdList":[]}""",
        "FollowFavo" => """{"followFavoList":[]}""",
        "Story" => """{"storyDataList":[]}""",
        "Card" => $$"""{"cardInfoList":{{Cards}}}""",
        "ExpUpdate" => """{"AddPlayerExp":0,"AddPlayerLevel":0,"PlayerExp":0,"PlayerLevel":0,"lastServerDataSave":0}""",
        "FirstDLCheck" => """{"isDLCheck":true,"version":"","buildNumber":""}""",
        "AvatarEdit_FilterContext" => """{"isObtainedFilterOn":false,"isNotObtainedFilterOn":false,"brandFilterStatus":[false,false,false,false,false,false,false],"sortOrderStatus":0,"isAscendingOrder":true}""",
        FormerAccounts.DocumentName => """{"accounts":[]}""",
        _ => null,
    };

    /// <summary>What a new player owns.</summary>
    private static string PlayerAsset()
    {
        int[] materials = [1010, 1110, 1210, 1310, 1410];
        // Each material comes 1000 times, item 30010 five times and 15001 to 15007 once. The frame
        // 15004 that favoInfo names is one of the latter.
        var items = List([.. materials, .. Range(15001, 15007), 30010],
            id => $$"""{"itemInfoId":{{id}},"itemCount":{{(materials.Contains(id) ? 1000 : id == 30010 ? 5 : 1)}}}""");

        // Only looked up for the parts below: 300225 is in both lists and gets avPartsColor 1,
        // while 300012 is not in this one and gets no colour field. An id that stands only here
        // grants nothing.
        int[] colored =
        [
            .. Range(100001, 100016), .. Range(200001, 200016),
            .. Range(100189, 100194), .. Range(200205, 200210), .. Range(300225, 300230), .. Range(400230, 400235),
        ];
        var parts = List(
            [
                .. Range(100001, 100016), .. Range(200001, 200016), .. Range(300001, 300016), .. Range(400001, 400016),
                910001, .. Range(910003, 910006), .. Range(910049, 910063), 910065, 910066, .. Range(910068, 910070),
                .. Range(100189, 100194), .. Range(200205, 200210), .. Range(300225, 300230), .. Range(400230, 400235),
            ],
            id => colored.Contains(id) ? $$"""{"avPartsInfoId":{{id}},"avPartsColor":1}""" : $$"""{"avPartsInfoId":{{id}}}""");

        var heroes = List([.. Range(1, 23), .. Range(25, 28), .. Range(31, 34), .. Range(1001, 1008)],
            id => $$"""{"heroInfoId":{{id}},"costumeInfoIdList":[1]}""");

        // Enumerable.Range takes a count as its second number, so the middle part gives 20010,
        // 20020 and so on up to 20200, clear of 20000 to 20005.
        var goods = List(
            [
                .. Range(20000, 20005), .. Enumerable.Range(1, 20).Select(i => 20000 + i * 10),
                .. Range(500000, 500003), .. Range(501000, 501004), .. Range(502000, 502004),
            ],
            id => $$"""{"goodsId":{{id}},"purchasable":true}""");

        // Sections that begin with nothing but the player id.
        string[] others =
        [
            "playerProfileLabelInfo", "playerGachaRecordInfo", "playerSongHighScoreInfo", "playerChatInfo",
            "playerHeroInfo", "playerTutorialInfo", "playerSongInfo", "playerNoteInfo",
        ];
        // The middle block ends in a comma, so at least one of the others must follow or the text
        // is not valid JSON.
        return "{"
            + $"\"respHeader\":{Success},"
            + $$"""
                "playerCardInfo":{"playerId":"1","cardInfoList":{{Cards}}},
                "playerItemInfo":{"playerId":"1","itemInfoList":{{items}}},
                "playerAvatarPartsInfo":{"playerId":"1","avatarPartsInfoList":{{parts}}},
                "avatarInfo":{{Avatar}},
                "favoInfo":{"frameItemInfoId":15004},
                "playerHeroCostumeInfo":{"playerId":"1","heroCostumeInfoList":{{heroes}}},
                "playerStoreInfo":{"playerId":"1","setGoodsInfoList":{{goods}}},
                "playerStoryInfo":{"playerId":"1","storyInfoList":[{"storyInfoId":99901,"isNoRead":true}]},
                """
            + string.Join(",", others.Select(name => $"\"{name}\":{{\"playerId\":\"1\"}}"))
            + "}";
    }

    /// <summary>
    /// Both ends belong to the range: 15001 to 15007 gives 15007 - 15001 + 1 = 7 ids.
    /// </summary>
    private static IEnumerable<int> Range(int first, int last) => Enumerable.Range(first, last - first + 1);

    /// <summary>
    /// Joins the items into a JSON array; without ids it is an empty one. Each item must be valid
    /// JSON by itself.
    /// </summary>
    private static string List(IEnumerable<int> ids, Func<int, string> item) => $"[{string.Join(",", ids.Select(item))}]";
}
