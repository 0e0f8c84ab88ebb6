/*
 * Answers the live's questions from a recorded replay instead of from real play. Tick raises the
 * recorded inputs that fall due, while the getters hand out grades, points, tension, players and
 * cards. Inputs, points, middle grades and tension each have a cursor that the methods here only
 * move forward, so the calls must come in the order of the song, and an extra call to GetScore or
 * GetMiddleGrade uses up an entry. Missing lists mostly give 0, null, false or an empty list.
 */
using CutInCardInfo = Vay.SkillCutInWidgetController.CutInCardInfo;
using Grade = Vay.Ingame.NoteControllerBase.Grade;

namespace Vay.Ingame;

public sealed partial class IngameReplayManager
{
    private float prevSecond;
    /// <summary>
    /// The first input record that hasn't been passed yet.
    /// </summary>
    private int progressIndex;
    private int scoreIndex;

    /// <summary>Hears what the hands did, and at which music second.</summary>
    public event Action<ReplayDataManager.InputInfo, float>? InputEvent;

    /// <summary>Plays the hands up to a music second.</summary>
    public void Tick(float second) => ReplayInput(second);

    public Grade GetNoteGrade(int noteId, bool isStart)
    {
        var record = _replayData.GetNotesRecored(noteId);
        return isStart ? record.startGrade : record.endGrade;
    }

    /// <summary>The note's next grade inside of it.</summary>
    public Grade GetMiddleGrade(int noteId)
    {
        var index = _noteMiddleRecordIndex.GetValueOrDefault(noteId);
        // Each note counts for itself, from 0 at its first call, and GetMiddleGradeRemainderCount
        // subtracts this count.
        _noteMiddleRecordIndex[noteId] = index + 1;
        return _replayData.GetNotesRecored(noteId).GetMiddleGrade(index);
    }

    /// <summary>How many of them have not been read yet.</summary>
    public int GetMiddleGradeRemainderCount(int noteId) =>
        (_replayData.GetNotesRecored(noteId).middleGrade?.Count ?? 0) - _noteMiddleRecordIndex.GetValueOrDefault(noteId);

    /// <summary>The points of the next judgement; after the last one they repeat.</summary>
    public int GetScore()
    {
        if (_replayData.scoreRecord is not { Count: > 0 } scores)
        {
            return 0;
        }

        // With the points 100 and 250, the calls give 100, 250, 250 and so on. The index keeps
        // counting past the end, and Math.Min holds it at the last entry.
        var score = scores[Math.Min(scoreIndex, scores.Count - 1)];
        scoreIndex++;
        return score;
    }

    /// <summary>How well the player did by then.</summary>
    public float GetTensionNearSecond(float second, int playerIndex)
    {
        if (_replayData.tensionRecord is not { } samples)
        {
            return 0;
        }

        // The song runs forward, and this is asked for every player in every frame.
        while (_tensionIndex < samples.Count && samples[_tensionIndex].musicSecond <= second)
        {
            // With samples at 1, 2 and 3 and a second of 2.5, the index stops at 2 and the sample
            // at 2 is read. The cursor is shared by the players, and an earlier second doesn't
            // turn it back.
            _tensionIndex++;
        }

        // The tension numbers are ordered like PBLivePlayerList, not like playerInfoRecord, so the
        // player's id leads from one order to the other.
        var place = GetTargetPlayerIndex(_replayData.playerInfoRecord?.ElementAtOrDefault(playerIndex)?.playerId ?? 0);
        return _tensionIndex > 0 ? samples[_tensionIndex - 1].tension.ElementAtOrDefault(place) : 0;
    }

    public int GetTargetPlayerIndex(long playerId)
    {
        var players = _replayData.PBLivePlayerList;
        // A null list makes the comparison false, so the loop doesn't run.
        for (var i = 0; i < players?.Count; i++)
        {
            if (players[i].PlayerId == playerId)
            {
                return i;
            }
        }

        // An unknown id gives the same answer as the first player.
        return 0;
    }

    public long GetPlayerIdFromPBLivePlayerList(int index) => _replayData.PBLivePlayerList?.ElementAtOrDefault(index)?.PlayerId ?? 0;

    public string? GetPlayerName(int index) => _replayData.playerInfoRecord?.ElementAtOrDefault(index)?.playerName;

    public ReplayDataManager.AvatarInfo? GetAvatarInfo(int index) => _replayData.playerInfoRecord?.ElementAtOrDefault(index)?.avatarInfo;

    public bool GetShowMVP() => _replayData.isShowMVP;

    public int GetMVPPlayerIndex() => _replayData.MVPPlayerIndex;

    public int GetCostumeChangePlayerIndex() => _replayData.CostumeChangePlayerIndex;

    public int GetGraphicLevel() => _replayData.graphicLevel;

    /// <summary>Whether the auto button was on at that second.</summary>
    public bool GetUserAutoState(float second)
    {
        var switches = _replayData.userAutoRecord;
        // Searches from the end for the latest switch at or before the second. With on at 5 and
        // off at 9, second 7 gives true, 10 gives false, and 4 finds none and gives false.
        for (var i = (switches?.Count ?? 0) - 1; i >= 0; i--)
        {
            if (switches![i].musicSecond <= second)
            {
                return switches[i].newState;
            }
        }

        return false;
    }

    public List<(int CardId, int Level)> GetAllPlayerLeaderCards() => Copy(_replayData.allPlayerLeaderCards);

    public List<(int CardId, int Level)> GetMemberCardBeforeShuffle() => Copy(_replayData.memberCards);

    public List<(int CardId, int Level)> GetMemberCardAfterShuffle() => Copy(_replayData.memberCardsIngameUse);

    public List<CutInCardInfo> GetFeaverCutInData() =>
    [
        .. (_replayData.feverCutInData ?? []).Select(card => new CutInCardInfo
        {
            playerId = card.playerId,
            cardInfoId = card.cardInfoId,
            limitBreakLevel = card.limitBreakLevel,
            CardImageIndex = card.CardImageIndex,
        }),
    ];

    public (int HeroId, int CostumeId)[] GetMyCostumeInfoIds() => _replayData.GetMyCostumeInfoIds();

    /// <summary>
    /// Hands out the replay's own list, not a copy as the card getters do.
    /// </summary>
    public IReadOnlyList<ReplayDataManager.CostumeData> GetFeverCostumeInfoIds() => _replayData.feverCostume ?? [];

    /// <summary>
    /// How many samples lie at or before the latest second reached; 0 means that none has come yet.
    /// </summary>
    private int _tensionIndex;

    /// <summary>Raises what was recorded after the last step and up to this second, in its order.</summary>
    private void ReplayInput(float second)
    {
        var records = _replayData.inputRecords;
        for (; progressIndex < records?.Count && records[progressIndex].inputSecond <= second; progressIndex++)
        {
            var record = records[progressIndex];
            // The cursor moves past a record either way, but only one later than the previous step
            // is raised. After steps at 1.0 and 1.5, a record at 1.2 has been raised once, in the
            // second step.
            if (record.inputSecond > prevSecond)
            {
                InputEvent?.Invoke(record.inputInfo, record.inputSecond);
            }
        }

        // Set only after the loop, which still compares with the previous step.
        prevSecond = second;
    }

    private static List<(int CardId, int Level)> Copy(List<ReplayDataManager.MemberCard>? cards) =>
        [.. (cards ?? []).Select(card => (card.id, card.level))];
}
