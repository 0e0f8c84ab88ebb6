/*
 * Repairs documents that disagree and writes just those that changed. Scores flow one way, from
 * PlayLogSong into PlayerAssetScore, through the same RaiseBest that a finished live uses. Level
 * and experience are settled between ExpUpdate and PlayerParam, and the winning level then lifts
 * UserProfile if that is behind.
 */
namespace Vay;

// Several documents hold the same facts. After a lost file the better value counts.
public static partial class ServerDataSave
{
    internal static void Reconcile()
    {
        ReconcileScores();
        ReconcileLevel();
    }

    /// <summary>Restores the records that the song list shows from the play log.</summary>
    private static void ReconcileScores()
    {
        var scores = Read<JsonPlayerAssetScore>("PlayerAssetScore");
        var before = PlainJson.ToText(scores);
        foreach (var song in Read<JsonPlayLogSong>("PlayLogSong").songPlayLogInfoList)
        {
            // RaiseBest adds an entry for any difficulty it is given, so one that was never
            // finished must not get there.
            foreach (var played in song.songDifficultyPlayLogList.Where(played => played.playFinishCount > 0))
            {
                var scored = FindOrAdd(scores.playerSongHighScoreInfo.songHighScoreInfoList, info => info.songInfoId == song.songInfoId);
                scored.songInfoId = song.songInfoId;
                var best = RaiseBest(scored, played, played.fullComboCount > 0, played.allPerfectCount > 0);
                // The larger count, not the sum, because both documents count the same lives.
                best.playFinishCount = Math.Max(best.playFinishCount, played.playFinishCount);
            }
        }

        if (PlainJson.ToText(scores) != before)
        {
            UpdateJson(scores, "PlayerAssetScore");
        }
    }

    private static void ReconcileLevel()
    {
        var pending = Read<JsonExpUpdate>("ExpUpdate");
        var param = Read<JsonPlayerParam>("PlayerParam");
        var profile = Read<JsonUserProfile>("UserProfile");
        // Level and experience move as a pair. With 5 and 900 pending against 4 and 700 in
        // PlayerParam, both documents get 5 and 900; on equal experience PlayerParam wins. A
        // pending level of 0, as in the template, takes no part.
        var (level, exp) = pending.PlayerLevel > 0 && pending.PlayerExp > param.playerExp ? (pending.PlayerLevel, pending.PlayerExp) : (param.playerLevel, param.playerExp);
        if (pending.PlayerLevel > 0 && (pending.PlayerLevel, pending.PlayerExp) != (level, exp))
        {
            (pending.PlayerLevel, pending.PlayerExp) = (level, exp);
            UpdateJson(pending, "ExpUpdate");
        }

        if ((param.playerLevel, param.playerExp) != (level, exp))
        {
            (param.playerLevel, param.playerExp) = (level, exp);
            UpdateJson(param, "PlayerParam");
        }

        if (profile.profileInfo.playerLevel < level)
        {
            profile.profileInfo.playerLevel = level;
            UpdateJson(profile, "UserProfile");
        }
    }
}
