using Vay.Ingame;
using Grade = Vay.Ingame.NoteControllerBase.Grade;

namespace Vay;

public sealed partial class ReplayDataManager
{
    /// <summary>All that is needed to play a live again.</summary>
    public sealed partial class ReplayData
    {
        public int songInfoId;
        public int vocalIndex;
        public int difficulty;
        public bool is2DMode;

        /// <summary>Ticks of the app's wall clock.</summary>
        public long playDateTime;

        public List<InputRecord>? inputRecords;

        /// <summary>One a note, in the order in which they were first judged.</summary>
        public List<NotesGradeRecord>? notesGradeRecords;

        /// <summary>The deck, before and after it was shuffled for the live.</summary>
        public List<MemberCard>? memberCards;
        public List<MemberCard>? memberCardsIngameUse;
        public List<MemberCard>? allPlayerLeaderCards;
        public List<CutInCardInfo>? feverCutInData;
        public List<TensionRecord>? tensionRecord;
        public List<LivePlayer>? PBLivePlayerList;

        /// <summary>The points of each judgement.</summary>
        public List<int>? scoreRecord;

        public List<PlayerInfo>? playerInfoRecord;
        public bool isShowMVP;
        public int MVPPlayerIndex;
        public int graphicLevel;
        public List<UserAutoData>? userAutoRecord;
        public int CostumeChangePlayerIndex;
        public List<CostumeData>? myCostume;
        public List<CostumeData>? feverCostume;

        private const int StagePlaces = 5;

        private readonly Dictionary<int, NotesGradeRecord> _gradesById = [];

        /// <summary>The grades of a note; a new entry for one that has none yet.</summary>
        public NotesGradeRecord GetNotesRecored(int noteId)
        {
            notesGradeRecords ??= [];
            if (_gradesById.Count == 0 && notesGradeRecords.Count > 0)
            {
                notesGradeRecords.ForEach(known => _gradesById.TryAdd(known.id, known));
            }

            if (!_gradesById.TryGetValue(noteId, out var record))
            {
                _gradesById.Add(noteId, record = TakePrepared(noteId) ?? new NotesGradeRecord { id = noteId });
                notesGradeRecords.Add(record);
            }

            return record;
        }

        public int GetFinalScore() => scoreRecord?.Sum() ?? 0;

        /// <summary>Hero and costume of the stage's five places; zeros where the record has none.</summary>
        public (int HeroId, int CostumeId)[] GetMyCostumeInfoIds()
        {
            var costumes = new (int, int)[StagePlaces];
            for (var i = 0; i < Math.Min(StagePlaces, myCostume?.Count ?? 0); i++)
            {
                costumes[i] = (myCostume![i].heroInfoId, myCostume[i].costumeInfoId);
            }

            return costumes;
        }
    }

    /// <summary>What the hands did at a moment of the music.</summary>
    public partial struct InputRecord
    {
        public InputInfo inputInfo;
        public float inputSecond;
    }

    public partial struct InputInfo
    {
        public InputStatus Left;
        public InputStatus Right;

        public void Import(IngameInputManager.IInputInfo live)
        {
            Left.Import(live.LeftStatus);
            Right.Import(live.RightStatus);
        }

        public readonly void Export(IngameInputManager.InputInfo live)
        {
            Left.Export(live.Left);
            Right.Export(live.Right);
        }
    }

    public partial struct InputStatus
    {
        public bool OnPressed;
        public bool Pressing;
        public bool OnFlicked_NonBegan;
        public bool OnFlicked_Began;
        public float FlickAngle;

        internal void Import(IngameInputManager.IInputStatus live) =>
            (OnPressed, Pressing, OnFlicked_NonBegan, OnFlicked_Began, FlickAngle) =
            (live.OnPressed, live.Pressing, live.OnFlicked_NonBegan, live.OnFlicked_Began, live.FlickAngle);

        internal readonly void Export(IngameInputManager.InputStatus live) =>
            (live.OnPressed, live.Pressing, live.OnFlicked_NonBegan, live.OnFlicked_Began, live.FlickAngle) =
            (OnPressed, Pressing, OnFlicked_NonBegan, OnFlicked_Began, FlickAngle);
    }

    public partial struct MemberCard
    {
        public int id;
        public int level;
    }

    public sealed partial class NotesGradeRecord
    {
        public int id;
        public Grade startGrade = Grade.None;
        public Grade endGrade = Grade.None;

        /// <summary>None until the first one.</summary>
        public List<Grade>? middleGrade;

        private readonly List<Grade>? _room;

        public NotesGradeRecord()
        {
        }

        /// <summary>With room for grades, so that a live need not make any.</summary>
        internal NotesGradeRecord(int id, int middleGrades)
        {
            this.id = id;
            _room = middleGrades > 0 ? new List<Grade>(middleGrades) : null;
        }

        public void AddMiddleGrade(Grade grade) => (middleGrade ??= _room ?? []).Add(grade);

        /// <summary>Beyond the end the last one goes on.</summary>
        public Grade GetMiddleGrade(int index) => middleGrade is { Count: > 0 } grades ? grades[Math.Min(index, grades.Count - 1)] : Grade.Miss;
    }

    public sealed partial class CutInCardInfo
    {
        public long playerId;
        public int cardInfoId;
        public int limitBreakLevel;
        public int CardImageIndex;
    }

    /// <summary>How well the players did at a moment, by their places.</summary>
    public sealed partial class TensionRecord
    {
        public float musicSecond;
        public float[] tension = new float[5];
    }

    public sealed partial class AvatarInfo
    {
        public int SkinColor;
        public int HairAvPartsColor;
        public int FaceAvPartsColor;
        public int FaceAvPartsInfoId;
        public int HairAvPartsInfoId;
        public int TopsAvPartsInfoId;
        public int BottomsAvPartsInfoId;
        public List<int>? ItemAvPartsInfoIdList;
    }

    public sealed partial class PlayerInfo
    {
        public long playerId;
        public string? playerName;
        public AvatarInfo? avatarInfo;
    }

    /// <summary>The auto button was switched.</summary>
    public sealed partial class UserAutoData
    {
        public bool newState;
        public float musicSecond;
    }

    public sealed partial class LivePlayer
    {
        public long PlayerId;
    }

    public sealed partial class CostumeData
    {
        public int heroInfoId;
        public int costumeInfoId;
    }
}
