/*
 * Collects the asset labels and sound banks that a live needs, as ids looked up in the master
 * tables; nothing is loaded here. OfChosenLive starts from OfSong, then lets AddCostumes and
 * AddCards append to the same entry. Ids without a master record add nothing, so an incomplete
 * table shortens the lists instead of failing. The lists are not cleared of duplicates: a hero who
 * is on the stage and on a card is named twice.
 */
namespace Vay;

/// <summary>Names what must be loaded for a live: its song, stage, costumes and voices.</summary>
internal static class LiveNeeds
{
    /// <summary>
    /// The 2D label comes on top of the song's own label, not in its place. The vocal index picks
    /// the sound record, and a song without that vocal brings no sound of its own.
    /// </summary>
    public static VaySceneEntryParamBase OfSong(int songId, int vocalIndex)
    {
        var entry = new VaySceneEntryParamBase();
        entry.loadingAudioIds.AddRange(["AMB_ING", "SE_ING"]);
        if (VolatileContext.Instance.Is2DMode)
        {
            entry.loadingLabels.Add($"Song{songId}_2D");
        }

        entry.loadingLabels.Add($"Song{songId}");
        AddSong(songId);

        // A version of a song brings the sound of the song that it is based on.
        var baseId = songId / 100 * 100;
        // Integer division drops the last two digits: 1203 gives 1200, so the sounds of both are
        // added. For 1200 itself the two are equal, and the check keeps its sounds from being
        // added twice.
        if (baseId != songId)
        {
            AddSong(baseId);
        }

        return entry;

        void AddSong(int id)
        {
            if (MasterManager.SongSoundMaster.Records.GetValueOrDefault(id)?.GetValueOrDefault(vocalIndex) is { } sound)
            {
                entry.loadingAudioIds.AddRange([sound.CueSheet, sound.LyricsVoiceCueSheet]);
            }
        }
    }

    /// <summary>Everything for the live that the player has chosen.</summary>
    public static VaySceneEntryParamBase OfChosenLive()
    {
        var songId = VolatileContext.Instance.SelectedSongInfoId;
        var entry = OfSong(songId, VolatileContext.Instance.Terms.HeardVocalIndex);
        // Without a stage record there are no heroes to dress, but the cards of the deck are still
        // added below.
        if (StageOf(songId) is { } stage)
        {
            AddCostumes(entry, CostumesOf(songId, stage));
        }

        AddCards(entry, DeckDataModel.Get().GetDeck());
        return entry;
    }

    /// <summary>
    /// Song 0 stands for no song and, like an unknown id, gives null; SceneOf turns that null into
    /// the sample scene.
    /// </summary>
    public static SongStageMasterRecord? StageOf(int songId) => songId == 0 ? null : MasterManager.SongStageMaster.Records.GetValueOrDefault(songId);

    public static string SceneOf(SongStageMasterRecord? songStageMaster) =>
        string.IsNullOrEmpty(songStageMaster?.StageAsset) ? SceneKeyDef.InGameSample : songStageMaster.StageAsset;

    /// <summary>Hero and chosen costume of the stage's five places.</summary>
    public static List<(int HeroId, int CostumeId)> CostumesOf(int songId, SongStageMasterRecord songStageMaster)
    {
        var costumes = SongModel.Get(songId).CostumeInfoIds;
        int[] heroes = [songStageMaster.HeroInfoId1, songStageMaster.HeroInfoId2, songStageMaster.HeroInfoId3, songStageMaster.HeroInfoId4, songStageMaster.HeroInfoId5];
        // A hero without a chosen costume gets costume 0, and an unused place keeps its hero id of
        // 0 or less. Both stay in the list, so that it has five entries in stage order;
        // AddCostumes passes over them.
        return [.. heroes.Select(hero => (hero, costumes.GetValueOrDefault(hero)))];
    }

    public static void AddCostumes(VaySceneEntryParamBase target, IEnumerable<(int HeroId, int CostumeId)> costumeIds)
    {
        foreach (var (heroId, costumeId) in costumeIds)
        {
            // Skips the voice as well as the model: a place needs both a hero and a costume to
            // count.
            if (heroId <= 0 || costumeId <= 0)
            {
                continue;
            }

            if (MasterManager.CostumeInfoMaster.Records.GetValueOrDefault(heroId)?.GetValueOrDefault(costumeId) is { } costume)
            {
                // Only the part before the first underscore names the label, so "12_003" gives
                // "Hero12" and costumes with the same first part share one label. A name without
                // an underscore is used whole.
                target.loadingLabels.Add("Hero" + costume.ModelDataAsset.Split('_')[0]);
            }

            if (MasterManager.HeroInfoMaster.Records.GetValueOrDefault(heroId) is { } hero)
            {
                target.loadingAudioIds.Add(hero.IngameVoiceBank);
            }
        }
    }

    public static void AddCards(VaySceneEntryParamBase target, IEnumerable<int> cardIds)
    {
        foreach (var cardId in cardIds)
        {
            if (MasterManager.CardImageVoiceMaster.Records.GetValueOrDefault(cardId)?.GetValueOrDefault(1) is { } voice)
            {
                target.loadingAudioIds.Add(voice.VoiceId);
            }

            // A card without a motif has no heroes to add, but its own voice, added above, stays
            // in the list.
            if (MasterManager.CardInfoMaster.Records.GetValueOrDefault(cardId) is not { } card || MasterManager.CardMotifMaster.Records.GetValueOrDefault(card.CardMotifId) is not { } motif)
            {
                continue;
            }

            foreach (var heroId in (int[])[motif.HeroInfoId1, motif.HeroInfoId2, motif.HeroInfoId3, motif.HeroInfoId4, motif.HeroInfoId5])
            {
                // The length pattern also rejects a null bank name, and an unused place finds no
                // record, so neither puts an empty id into the list.
                if (MasterManager.HeroInfoMaster.Records.GetValueOrDefault(heroId) is { IngameVoiceBank.Length: > 0 } hero)
                {
                    target.loadingAudioIds.Add(hero.IngameVoiceBank);
                }
            }
        }
    }
}
