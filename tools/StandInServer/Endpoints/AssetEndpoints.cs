/*
 * Answers requests about a player's own data: basic figures, the lists of what they own, news at
 * an update, and tutorials they have cleared. Both asset requests name the types they want. The
 * handler fills its own fields for those types, then Server.Notify hands the same response and the
 * same test to the endpoint groups, which add their parts. The private builders turn the player's
 * collections into messages, grouping by hero or song where the message is nested.
 */
using PBAApiPlayerAssets;
using PBAApiPlayerAssetsUpdate;
using PBAApiPlayerParam;
using PBAApiTutorialClear;
using PBCommonAvatar;
using PBCommonHero;
using PBCommonHighScore;
using PBCommonPlayLog;
using PBCommonSong;
using PBCommonStory;
using PBCommonTutorial;
using AssetType = PBAApiPlayerAssets.ReqPlayerAssetsType;
using UpdateType = PBAApiPlayerAssetsUpdate.ReqPlayerAssetsUpdateType;

namespace Tempolane.StandIn;

/// <summary>What a player has. Other groups add their parts through <see cref="EndpointGroup.OnAssets"/> and <see cref="EndpointGroup.OnAssetsUpdate"/>.</summary>
public sealed class AssetEndpoints : EndpointGroup
{
    public PBAApiPlayerParamResp PlayerParam(ServerPlayer player, PBAApiPlayerParamReq request) => new()
    {
        PlayerName = player.Name,
        PlayerLevel = player.Level,
        PlayerExp = player.Exp,
        MoneyFree = player.MoneyFree,
        MoneyStore = player.MoneyStore,
        BoostPoint = player.BoostPoints,
        BoostPointRecoveryDt = player.BoostRecoveryAt,
        SelfMessage = player.SelfMessage,
        PrimeEndDt = player.PrimeEndAt,
        IsOfficial = player.IsOfficial,
    };

    /// <summary>
    /// A field whose type was not asked for stays null, while a type that was asked for but has no
    /// entries gives a message with an empty list. The client can therefore tell "not asked" from
    /// "nothing owned".
    /// </summary>
    public PBAApiPlayerAssetsResp PlayerAssets(ServerPlayer player, PBAApiPlayerAssetsReq request)
    {
        var id = player.Id;
        // The inner braces call the list's Add with a whole sequence, which appends each element
        // at once. Cards and the avatar go in as the player's own objects, not as copies, so a
        // change made to them through the response also changes the player.
        var response = new PBAApiPlayerAssetsResp
        {
            PlayerCardInfo = Wants(AssetType.Card) ? new() { PlayerId = id, CardInfoList = { player.Cards.Values } } : null,
            PlayerItemInfo = Wants(AssetType.Item) ? new() { PlayerId = id, ItemInfoList = { player.Items.Keys.Select(player.Item) } } : null,
            PlayerAvatarPartsInfo = Wants(AssetType.AvatarParts) ? AvatarParts(player) : null,
            AvatarInfo = Wants(AssetType.Avatar) ? player.Avatar : null,
            FavoInfo = Wants(AssetType.Favo) ? player.Favo : null,
            PlayerProfileLabelInfo = Wants(AssetType.ProfLabel) ? new() { PlayerId = id, ProfileLabelInfoIdList = { player.Labels } } : null,
            PlayerHeroCostumeInfo = Wants(AssetType.HeroCostume) ? Costumes(player) : null,
            PlayerGachaRecordInfo = Wants(AssetType.GachaRecord) ? new() { PlayerId = id } : null,
            PlayerSongHighScoreInfo = Wants(AssetType.SongHighScore) ? HighScores(player) : null,
            PlayerStoreInfo = Wants(AssetType.Store) ? new() { PlayerId = id } : null,
            PlayerStoryInfo = Wants(AssetType.Story) ? Stories(player) : null,
            PlayerChatInfo = Wants(AssetType.Chat) ? new() { PlayerId = id, MutePlayerIdList = { player.Mutes } } : null,
            PlayerHeroInfo = Wants(AssetType.Hero) ? Heroes(player) : null,
            PlayerTutorialInfo = Wants(AssetType.Tutorial) ? Tutorials(player) : null,
            PlayerSongInfo = Wants(AssetType.Song) ? Songs(player) : null,
            PlayerNoteInfo = Wants(AssetType.Note) ? new() { PlayerId = id, NotePatternIdList = { player.NotePatterns } } : null,
        };
        // Comes after the initializer, so a group that adds its part finds the fields here already
        // set.
        Server.Notify(group => group.OnAssets(player, response, Wants));
        return response;

        // The type All matches whatever is tested; an empty list asks for nothing. Passed on as a
        // delegate, so the groups judge by the same request.
        bool Wants(AssetType type) => request.ReqPlayerAssetsTypeList.Any(asked => asked == type || asked == AssetType.All);
    }

    public PBAApiPlayerAssetsUpdateResp PlayerAssetsUpdate(ServerPlayer player, PBAApiPlayerAssetsUpdateReq request)
    {
        // Must come before player.Logins is read below, so that the login information sent back
        // already includes this visit.
        Server.Group<LoginEndpoints>().CountLogin(player);
        // TakeExpUpdate is called just when the experience type is wanted, so a request without it
        // leaves that update untouched. LoginInfo goes out whatever the request lists.
        var response = new PBAApiPlayerAssetsUpdateResp
        {
            PlayerExpUpdateInfo = Wants(UpdateType.PlayerExp) ? player.TakeExpUpdate() : null,
            LoginInfo = player.Logins,
        };
        // The rewards and results of other groups enter here: their OnAssetsUpdate may change the
        // player as well as the response, for example by putting presents into the box.
        Server.Notify(group => group.OnAssetsUpdate(player, response, Wants));
        return response;

        bool Wants(UpdateType type) => request.ReqPlayerAssetsUpdateTypeList.Any(asked => asked == type || asked == UpdateType.All);
    }

    public PBAApiTutorialClearResp TutorialClear(ServerPlayer player, PBAApiTutorialClearReq request)
    {
        // A union, so clearing a tutorial a second time changes nothing and still reports success.
        player.Tutorials.UnionWith(request.TutorialIdList);
        return new() { TutorialClearResult = TutorialClearResult.Success };
    }

    private static PlayerAvatarPartsInfo AvatarParts(ServerPlayer player) => new()
    {
        PlayerId = player.Id,
        AvatarPartsInfoList = { player.AvatarParts.Select(id => new AvatarPartsInfo { AvPartsInfoId = id }) },
        AvatarSetInfoList = { player.AvatarSets.Select(id => new AvatarSetInfo { AvSetInfoId = id }) },
    };

    /// <summary>
    /// The player keeps flat pairs of hero and costume, the message wants one entry per hero. Pairs
    /// (1, 10), (1, 11), (2, 20) become hero 1 with costumes 10 and 11, and hero 2 with costume 20.
    /// </summary>
    private static PlayerHeroCostumeInfo Costumes(ServerPlayer player) => new()
    {
        PlayerId = player.Id,
        HeroCostumeInfoList =
        {
            player.Costumes.GroupBy(costume => costume.HeroId, costume => costume.CostumeId)
                .Select(hero => new HeroCostumeInfo { HeroInfoId = hero.Key, CostumeInfoIdList = { hero } }),
        },
    };

    /// <summary>
    /// Gathers the records of one song under a single entry, one high score per record, since the
    /// song is just a part of each record's key.
    /// </summary>
    private static PlayerSongHighScoreInfo HighScores(ServerPlayer player) => new()
    {
        PlayerId = player.Id,
        SongHighScoreInfoList =
        {
            player.Records.GroupBy(record => record.Key.SongId, record => HighScore(record.Value))
                .Select(song => new SongHighScoreInfo { SongInfoId = song.Key, HighScoreInfoList = { song } }),
        },
    };

    /// <summary>
    /// The combo state comes from counters, the better one tested first: an all-perfect count of 1
    /// gives AllPerfect whatever the full combo count is, while counts of 0 and 2 give FullCombo.
    /// </summary>
    private static HighScoreInfo HighScore(SongDifficultyPlayLogInfo record) => new()
    {
        Difficulty = record.Difficulty,
        Score = record.HighScore,
        PlayFinishCount = record.PlayFinishCount,
        ScoreRankId = record.HighScoreRankId,
        FullComboState = record.AllPerfectCount > 0 ? FullComboState.AllPerfect : record.FullComboCount > 0 ? FullComboState.FullCombo : FullComboState.None,
    };

    /// <summary>
    /// Read stories are kept as a separate set of ids, so a story is flagged unread as long as its
    /// id is absent from that set.
    /// </summary>
    private static PlayerStoryInfo Stories(ServerPlayer player) => new()
    {
        PlayerId = player.Id,
        StoryInfoList = { player.Stories.Select(id => new StoryInfo { StoryInfoId = id, IsNoRead = !player.ReadStories.Contains(id) }) },
    };

    private static PlayerHeroInfo Heroes(ServerPlayer player) => new()
    {
        PlayerId = player.Id,
        HeroInfoList = { player.HeroMedals.Select(hero => new HeroInfo { HeroInfoId = hero.Key, HeroMedalItemCount = hero.Value }) },
    };

    private static PlayerTutorialInfo Tutorials(ServerPlayer player) => new()
    {
        PlayerId = player.Id,
        TutorialInfoList = { player.Tutorials.Select(id => new TutorialInfo { TutorialId = id }) },
    };

    /// <summary>
    /// Being in player.Vocals is what makes a vocal open, hence the constant true. A vocal with no
    /// play count yet reports 0.
    /// </summary>
    private static PlayerSongInfo Songs(ServerPlayer player) => new()
    {
        PlayerId = player.Id,
        FavoriteSongInfoIdList = { player.FavoriteSongs },
        SongVocalInfoList =
        {
            player.Vocals.Select(vocal => new SongVocalInfo
            {
                SongInfoId = vocal.SongId,
                VocalIndex = vocal.VocalIndex,
                IsOpen = true,
                PlayFinishCount = player.VocalPlayCounts.GetValueOrDefault(vocal),
            }),
        },
    };
}
