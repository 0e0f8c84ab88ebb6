/*
 * Stores what a live or a choice of the player changes. The usual path is that Read gives a typed
 * copy, the copy is changed, and UpdateJson replaces the document in memory and queues the file; a
 * change that is not handed back is lost. Entries kept per song go through UpdateItem, which
 * passes the entry to a callback. UpdateHighScore and UpdateExp put the same facts into several
 * documents, and Reconcile uses that to restore one from another.
 */
using Google.Protobuf;
using PBCommonAvatar;
using PBCommonProfile;
using Vay.Ingame;

namespace Vay;

/// <summary>What the game changes itself while no server does.</summary>
public static partial class ServerDataSave
{
    private const int SelfMessageLength = 20;

    /// <summary>Records a finished live. The combo state is 0, 1 for a full combo or 2 when every hit was perfect. Best values only rise.</summary>
    public static void UpdateHighScore(int songId, JsonSongDifficultyPlayLogList record, int fullComboState, int comboNoteCount)
    {
        // An all-perfect live is a full combo too: state 2 sets both flags and so raises both
        // counters below.
        var isFullCombo = fullComboState >= 1;
        var isAllPerfect = fullComboState == 2;

        // Set inside the callback and read at the end for SongModel, so the callback must have run
        // by the time UpdateItem returns.
        JsonSongDifficultyPlayLogList played = null!;
        UpdateItem<JsonSongPlayLogInfo>("PlayLogSong", "songPlayLogInfoList", "songInfoId", songId, song =>
        {
            song.songInfoId = songId;
            played = FindOrAdd(song.songDifficultyPlayLogList, log => log.difficulty == record.difficulty);
            played.difficulty = record.difficulty;
            played.highScore = Math.Max(played.highScore, record.highScore);
            played.highScoreRankId = Math.Max(played.highScoreRankId, record.highScoreRankId);
            played.maxPerfectCount = Math.Max(played.maxPerfectCount, record.maxPerfectCount);
            played.maxNoteCount = comboNoteCount;
            played.playFinishCount++;
            played.fullComboCount += isFullCombo ? 1 : 0;
            played.allPerfectCount += isAllPerfect ? 1 : 0;
        });

        JsonHighScoreInfoList best = null!;
        UpdateItem<JsonSongHighScoreInfoList>("PlayerAssetScore", "playerSongHighScoreInfo.songHighScoreInfoList", "songInfoId", songId, scored =>
        {
            scored.songInfoId = songId;
            best = RaiseBest(scored, record, isFullCombo, isAllPerfect);
            best.playFinishCount++;
        });

        var log = Read<JsonPlayLog>("PlayLog");
        // PlayLog sums up per difficulty, whatever the song. An entry here also tells
        // ReportMissing after a restart that an earlier run got as far as a live.
        var total = FindOrAdd(log.difficultyPlayLogList, info => info.difficulty == record.difficulty);
        total.difficulty = record.difficulty;
        total.playFinishCount++;
        total.fullComboSongCount += isFullCombo ? 1 : 0;
        total.allPerfectSongCount += isAllPerfect ? 1 : 0;

        UpdateJson(log, "PlayLog");
        // The song's model gets the best score and rank together with the combo state of this
        // live, moved up by one: 0, 1 and 2 become 1, 2 and 3.
        SongModel.Get(songId).SetPlayData(
            (ChartPlayer.Difficulty)record.difficulty, best.score, played.highScoreRankId, (SongModel.ClearState)(fullComboState + 1));
    }

    public static void UpdateHeroFavo(int heroId)
    {
        // Hero and total each rise by one in the same document, so a single write keeps them in
        // step.
        var log = Read<JsonPlayLog>("PlayLog");
        var hero = FindOrAdd(log.heroFavoList, favo => favo.heroInfoId == heroId);
        hero.heroInfoId = heroId;
        hero.favoPointHero++;
        log.favoPointTotal++;
        UpdateJson(log, "PlayLog");
    }

    /// <summary>Keeps the birthday that is stored.</summary>
    public static void UpdateAvatar(AvatarInfo info) => UpdateJson(
        new JsonPlayerAvatar
        {
            avatarInfo = new JsonAvatarInfo
            {
                avBirthday = GetDocument("PlayerAssetAvatar").Text("avatarInfo.avBirthday"),
                faceAvPartsInfoId = info.FaceAvPartsInfoId,
                faceAvPartsColor = info.FaceAvPartsColor,
                hairAvPartsInfoId = info.HairAvPartsInfoId,
                hairAvPartsColor = info.HairAvPartsColor,
                topsAvPartsInfoId = info.TopsAvPartsInfoId,
                bottomsAvPartsInfoId = info.BottomsAvPartsInfoId,
                skinColor = info.SkinColor,
                itemAvPartsInfoIdList = [.. info.ItemAvPartsInfoIdList],
            },
        },
        "PlayerAssetAvatar");

    /// <summary>Month and day, as in "04/15".</summary>
    public static void UpdateBirthday(string birthday)
    {
        var avatar = Read<JsonPlayerAvatar>("PlayerAssetAvatar");
        avatar.avatarInfo.avBirthday = birthday;
        UpdateJson(avatar, "PlayerAssetAvatar");
    }

    /// <summary>
    /// Replaces the whole list, so an empty one clears the favourites. It becomes text at once;
    /// changing the list afterwards does not reach the store.
    /// </summary>
    public static void UpdateSongFavo(List<int> songIds) => UpdateJson(new JsonSongFavo { favoriteSongInfoIdList = songIds }, "SongFavo");

    /// <summary>Takes all tutorials that the player has ever passed: the list replaces the one before.</summary>
    public static void UpdateTutorial(IEnumerable<int> tutorialIds)
    {
        var passed = new JsonPlayerAssetTutorial();
        passed.playerTutorialInfo.tutorialInfoList.AddRange(tutorialIds.Select(id => new JsonTutorialInfoList { tutorialId = id }));
        UpdateJson(passed, "PlayerAssetTutorial");
    }

    /// <summary>Changes the name and keeps the rest of the profile.</summary>
    public static void UpdateName(string name)
    {
        var profile = Read<JsonUserProfile>("UserProfile");
        profile.profileInfo.playerName = name;
        UpdateJson(profile, "UserProfile");
    }

    public static void UpdateProfile(string name, string selfMessage, IEnumerable<ProfileLabelSettingInfo> labels, int frameItemInfoId)
    {
        var profile = Read<JsonUserProfile>("UserProfile");
        profile.profileInfo.playerName = name;
        // A message equal to the shown form of the default counts as unedited, so the default
        // itself is stored and not its shown form. Anything else is cut to SelfMessageLength.
        profile.profileInfo.selfMessage = selfMessage == JsonProfileInfo.ShownSelfMessage(JsonProfileInfo.DefaultSelfMessage)
            ? JsonProfileInfo.DefaultSelfMessage
            : selfMessage.CutAtCharacter(SelfMessageLength);
        profile.profileInfo.profileLabelSettingInfoList = labels
            .Select(label => new JsonProfileLabelSettingInfo { settingNo = label.SettingNo, profileLabelInfoId = label.ProfileLabelInfoId })
            .ToList();
        profile.profileInfo.favoInfo.frameItemInfoId = frameItemInfoId;
        UpdateJson(profile, "UserProfile");
    }

    /// <summary>Adds what a live brought; the home then celebrates what has piled up.</summary>
    public static void UpdateExp(long expGained, int levelsGained, long expNow, int levelNow)
    {
        var pending = Read<JsonExpUpdate>("ExpUpdate");
        // PlayerExp and PlayerLevel are the totals after this live, while the other two pile up
        // until ResetExp: gains of 100 and 150 leave AddPlayerExp at 250.
        pending.PlayerExp = expNow;
        pending.PlayerLevel = levelNow;
        pending.AddPlayerExp += expGained;
        pending.AddPlayerLevel += levelsGained;

        var profile = Read<JsonUserProfile>("UserProfile");
        profile.profileInfo.playerLevel += levelsGained;

        var param = Read<JsonPlayerParam>("PlayerParam");
        param.playerLevel += levelsGained;
        param.playerExp += expGained;

        // Written only when all three are changed, so an exception on the way leaves none of them
        // with the gain.
        UpdateJson(pending, "ExpUpdate");
        UpdateJson(profile, "UserProfile");
        UpdateJson(param, "PlayerParam");
    }

    /// <summary>
    /// Clears just the gains. PlayerExp and PlayerLevel stay, because ReconcileLevel compares them
    /// with PlayerParam.
    /// </summary>
    public static void ResetExp()
    {
        var pending = Read<JsonExpUpdate>("ExpUpdate");
        pending.AddPlayerExp = 0;
        pending.AddPlayerLevel = 0;
        UpdateJson(pending, "ExpUpdate");
    }

    public static void UpdateLastServerDataSave()
    {
        var pending = Read<JsonExpUpdate>("ExpUpdate");
        pending.lastServerDataSave = ServerDateTime.AppNow.ToUnixTimeSeconds();
        UpdateJson(pending, "ExpUpdate");
    }

    public static void UpdateStory(JsonStory stories) => UpdateJson(stories, "Story");

    public static void UpdateCard(JsonCard cards) => WriteCards(cards.cardInfoList.Select(card => card.ToCardInfo()));

    /// <summary>Remembers with what deck and which costumes a song is played.</summary>
    public static void UpdateDeck(int songId)
    {
        UpdateItem<JsonSongConfigInfoList>("SongConfig", "songConfigInfoList", "songInfoId", songId, config =>
        {
            config.songInfoId = songId;
            // Positions count from 1: the card at index 0 gets position 1. The list is replaced as
            // a whole, so nothing of the former deck remains.
            config.deckPositionInfoList = DeckDataModel.Get().GetDeck()
                .Select((cardId, i) => new JsonDeckPositionInfoList { deckPosition = i + 1, cardInfoId = cardId })
                .ToList();
            config.liveCostumeInfoList = MasterManager.SongStageMaster.CreateCostumeInfoIds(songId)
                .Select(costume => new JsonLiveCostumeInfoList { heroInfoId = costume.HeroInfoId, costumeInfoId = costume.CostumeInfoId })
                .ToList();
        });
    }

    /// <summary>
    /// Merges a record into the best values of its difficulty. Score and rank rise separately:
    /// 500000 with rank 3, met by 480000 with rank 4, gives 500000 with rank 4. The finish count is
    /// left to the caller, since UpdateHighScore adds one live and ReconcileScores takes the larger
    /// count.
    /// </summary>
    private static JsonHighScoreInfoList RaiseBest(JsonSongHighScoreInfoList scored, JsonSongDifficultyPlayLogList record, bool isFullCombo, bool isAllPerfect)
    {
        var best = FindOrAdd(scored.highScoreInfoList, info => info.difficulty == record.difficulty);
        best.difficulty = record.difficulty;
        best.score = Math.Max(best.score, record.highScore);
        best.scoreRankId = Math.Max(best.scoreRankId, record.highScoreRankId);
        // The state climbs from NONE over FULL_COMBO to ALL_PERFECT and does not fall back: a full
        // combo after an all-perfect live changes nothing.
        if (isAllPerfect)
        {
            best.fullComboState = "ALL_PERFECT";
        }
        else if (isFullCombo && best.fullComboState == "NONE")
        {
            best.fullComboState = "FULL_COMBO";
        }

        return best;
    }

    /// <summary>
    /// The protobuf formatter leaves out fields at their default value and puts 64-bit integers in
    /// quotes, so readers of the document must accept both. No cards give an empty list.
    /// </summary>
    private static void WriteCards(IEnumerable<PBCommonCard.CardInfo> cards)
        => WriteJson($$"""{"cardInfoList":[{{string.Join(",", cards.Select(card => JsonFormatter.Default.Format(card)))}}]}""", "Card");

    /// <summary>
    /// A new entry is in the list at once but has no key yet. The caller must set the field that
    /// isWanted tests, or the next search misses the entry and adds another.
    /// </summary>
    private static T FindOrAdd<T>(List<T> list, Predicate<T> isWanted)
        where T : new()
    {
        if (list.Find(isWanted) is { } found)
        {
            return found;
        }

        var added = new T();
        list.Add(added);
        return added;
    }
}
