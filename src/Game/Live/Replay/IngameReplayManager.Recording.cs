/*
 * Writes what happens during a live into _replayData, the record that Save hands to
 * ReplayDataManager. Some methods assign a field, so a later call replaces the earlier value;
 * others append to a list, so its order is the order of calls. The appending ones rely on
 * WithLists, which has put an empty list wherever one was missing. Song, tension and player data
 * are read from _terms and _room, so Begin has to come before them.
 */
using CutInCardInfo = Vay.SkillCutInWidgetController.CutInCardInfo;
using Grade = Vay.Ingame.NoteControllerBase.Grade;

namespace Vay.Ingame;

public sealed partial class IngameReplayManager
{
    /// <summary>A hand was down when the last input was recorded.</summary>
    private bool prevPressing;

    public void RecordSongInfo()
    {
        _replayData.songInfoId = _terms.SongId;
        _replayData.vocalIndex = _terms.VocalIndex;
        _replayData.difficulty = (int)_terms.Difficulty;
        _replayData.is2DMode = _terms.Is2D;
        RecordPlayDateTime();
    }

    public void RecordPlayDateTime() => _replayData.playDateTime = ServerDateTime.AppNow.DateTime.Ticks;

    /// <summary>Records hands that do something, and the moment at which they have let go.</summary>
    public void RecordInput(IngameInputManager.IInputInfo inputInfo, float musicSecond)
    {
        // One more record follows the last press. Pressed at 1.00, held at 1.02, released at 1.04
        // and idle at 1.06 gives records for the first three moments only.
        if (IsInput(inputInfo))
        {
            var record = new ReplayDataManager.InputRecord { inputSecond = musicSecond };
            // The record is a struct and Add stores a copy, so it must be filled before it is
            // added.
            record.inputInfo.Import(inputInfo);
            _replayData.inputRecords!.Add(record);
        }

        // Must follow IsInput, which needs the state of the call before. A flick without Pressing
        // leaves this false, so no release is recorded after it.
        prevPressing = inputInfo.LeftStatus.Pressing || inputInfo.RightStatus.Pressing;
    }

    public void RecordNotesGrade(int noteId, Grade grade, bool isStart)
    {
        // Start and end of a note share one entry, which the first call for its id creates. A side
        // that is never judged stays Grade.None.
        var record = _replayData.GetNotesRecored(noteId);
        if (isStart)
        {
            record.startGrade = grade;
        }
        else
        {
            record.endGrade = grade;
        }
    }

    public void RecordMiddleGrade(int noteId, Grade grade) => _replayData.GetNotesRecored(noteId).AddMiddleGrade(grade);

    /// <summary>
    /// Takes the points of one judgement, not a running total, because GetFinalScore adds them up:
    /// 300 and 500 give 800.
    /// </summary>
    public void RecordScore(int score) => _replayData.scoreRecord!.Add(score);

    /// <summary>Records how well the players do whenever one does better.</summary>
    public void RecordTension(float musicSecond)
    {
        // Without an earlier record the loop below is skipped and the first call always writes
        // one.
        var last = _replayData.tensionRecord!.Count > 0 ? _replayData.tensionRecord[^1] : null;
        var rises = last == null;
        var places = Math.Min(_room.Places.Length, LiveRoom.MostPlayers);
        for (var place = 0; place < places && !rises; place++)
        {
            // Compares with the last written record, not the last call. After 0.80 was written, a
            // fall to 0.75 and a return to 0.80 write nothing; 0.81 does. A place with id 0 is not
            // compared.
            rises = _room.Places[place] != 0 && _room.SuccessRateAt(place) > last!.tension[place];
        }

        if (!rises)
        {
            return;
        }

        var record = new ReplayDataManager.TensionRecord { musicSecond = musicSecond };
        for (var place = 0; place < places; place++)
        {
            // One rise stores the rates of all these places, including those that fell, so each
            // record can be read without the ones before.
            record.tension[place] = _room.SuccessRateAt(place);
        }

        _replayData.tensionRecord.Add(record);
    }

    /// <summary>
    /// Copy builds a list of its own, so shuffling the caller's list afterwards leaves this one as
    /// it was.
    /// </summary>
    public void RecordMemberCardBeforeShuffle(List<(int CardId, int Level)> cards) => _replayData.memberCards = Copy(cards);

    public void RecordMemberCardAfterShuffle(List<(int CardId, int Level)> cards) => _replayData.memberCardsIngameUse = Copy(cards);

    public void RecordAllPlayerLeaderCards(List<(int CardId, int Level)> cards) => _replayData.allPlayerLeaderCards = Copy(cards);

    public void RecordFeverCutInData(List<CutInCardInfo> cards) => _replayData.feverCutInData =
    [
        .. cards.Select(card => new ReplayDataManager.CutInCardInfo
        {
            playerId = card.playerId,
            cardInfoId = card.cardInfoId,
            limitBreakLevel = card.limitBreakLevel,
            CardImageIndex = card.CardImageIndex,
        }),
    ];

    public void RecordPlayerInfo(long playerId, string playerName)
    {
        // The first call for a player wins; a later name or avatar is ignored. Someone who is not
        // in the room is stored without an avatar.
        if (!_replayData.playerInfoRecord!.Exists(player => player.playerId == playerId))
        {
            var avatar = _room.Find(playerId)?.AvatarInfo;
            _replayData.playerInfoRecord.Add(new() { playerId = playerId, playerName = playerName, avatarInfo = Copy(avatar) });
        }
    }

    public void RecordPBLivePlayerList()
    {
        foreach (var playerId in _room.Players.Keys)
        {
            // Repeated calls add only newcomers, and players who have left the room stay listed.
            if (!_replayData.PBLivePlayerList!.Exists(player => player.PlayerId == playerId))
            {
                _replayData.PBLivePlayerList.Add(new() { PlayerId = playerId });
            }
        }
    }

    public void RecordMVP(bool isShowMVP, int playerIndex) => (_replayData.isShowMVP, _replayData.MVPPlayerIndex) = (isShowMVP, playerIndex);

    public void RecordCostumeChangePlayer(int playerIndex) => _replayData.CostumeChangePlayerIndex = playerIndex;

    public void RecordUserAutoState(bool newState, float musicSecond) =>
        _replayData.userAutoRecord!.Add(new() { newState = newState, musicSecond = musicSecond });

    /// <summary>
    /// GetMyCostumeInfoIds reads the first five entries as the stage's places, so the order given
    /// here matters.
    /// </summary>
    public void RecordMyCostumeInfoIds(IEnumerable<(int HeroId, int CostumeId)> costumes) =>
        _replayData.myCostume!.AddRange(costumes.Select(costume => new ReplayDataManager.CostumeData { heroInfoId = costume.HeroId, costumeInfoId = costume.CostumeId }));

    public void RecordFeverCostumeInfoIds(int heroId, int costumeId) =>
        _replayData.feverCostume!.Add(new() { heroInfoId = heroId, costumeInfoId = costumeId });

    public void RecordGraphicLevel(int level) => _replayData.graphicLevel = level;

    private bool IsInput(IngameInputManager.IInputInfo inputInfo)
    {
        return prevPressing || IsActive(inputInfo.LeftStatus) || IsActive(inputInfo.RightStatus);

        static bool IsActive(IngameInputManager.IInputStatus hand) =>
            hand.OnPressed || hand.Pressing || hand.OnFlicked_NonBegan || hand.OnFlicked_Began;
    }

    private static List<ReplayDataManager.MemberCard> Copy(List<(int CardId, int Level)> cards) =>
        [.. cards.Select(card => new ReplayDataManager.MemberCard { id = card.CardId, level = card.Level })];

    /// <summary>
    /// The item ids go into a new list, so the record does not share one with the live avatar.
    /// </summary>
    private static ReplayDataManager.AvatarInfo? Copy(PBCommonAvatar.AvatarInfo? avatar) => avatar == null ? null : new()
    {
        SkinColor = (int)avatar.SkinColor,
        HairAvPartsColor = (int)avatar.HairAvPartsColor,
        FaceAvPartsColor = (int)avatar.FaceAvPartsColor,
        FaceAvPartsInfoId = avatar.FaceAvPartsInfoId,
        HairAvPartsInfoId = avatar.HairAvPartsInfoId,
        TopsAvPartsInfoId = avatar.TopsAvPartsInfoId,
        BottomsAvPartsInfoId = avatar.BottomsAvPartsInfoId,
        ItemAvPartsInfoIdList = [.. avatar.ItemAvPartsInfoIdList],
    };
}
