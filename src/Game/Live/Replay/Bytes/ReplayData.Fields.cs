/*
 * Names the fields of the replay's records for the stream, with one Store per type that serves
 * describing, writing and reading alike. ReplayRecordWriter runs Store with a ReplayShape when it
 * first meets a class, then with itself to put out the values, so both passes must see the same
 * fields in the same order. ReplayRecordReader runs it on a new record and looks the fields up by
 * name. The names come from nameof, so renaming a field here also renames it in the stream. Copy
 * goes through writer and reader in turn.
 */
namespace Vay;

// The fields of each record in the order of the stream.
public sealed partial class ReplayDataManager
{
    public sealed partial class ReplayData : IReplayRecord
    {
        /// <summary>
        /// Gives Vay.ReplayDataManager+ReplayData, with the plus sign that .NET puts between an
        /// outer and a nested type. The reader compares the root's name with this and refuses a
        /// stream whose root is called otherwise.
        /// </summary>
        static string IReplayRecord.StreamName => ReplayTypes.Manager + nameof(ReplayData);

        void IReplayRecord.Store(IReplayFields fields)
        {
            // Keep this list free of conditions on values. The shape is written once per class,
            // from the first object, and later objects refer back to it, so an object that left
            // out a field would shift the values after it.
            fields.Field(nameof(songInfoId), ref songInfoId);
            fields.Field(nameof(vocalIndex), ref vocalIndex);
            fields.Field(nameof(difficulty), ref difficulty);
            fields.Field(nameof(is2DMode), ref is2DMode);
            fields.Field(nameof(playDateTime), ref playDateTime);
            // A list goes out as a reference and its content follows after this record. A null
            // list comes back as null, and so does one that the stream lacks.
            fields.List(nameof(inputRecords), ref inputRecords);
            fields.List(nameof(notesGradeRecords), ref notesGradeRecords);
            fields.List(nameof(memberCards), ref memberCards);
            fields.List(nameof(memberCardsIngameUse), ref memberCardsIngameUse);
            fields.List(nameof(allPlayerLeaderCards), ref allPlayerLeaderCards);
            fields.List(nameof(feverCutInData), ref feverCutInData);
            fields.List(nameof(tensionRecord), ref tensionRecord);
            fields.List(nameof(PBLivePlayerList), ref PBLivePlayerList);
            fields.List(nameof(scoreRecord), ref scoreRecord);
            fields.List(nameof(playerInfoRecord), ref playerInfoRecord);
            fields.Field(nameof(isShowMVP), ref isShowMVP);
            fields.Field(nameof(MVPPlayerIndex), ref MVPPlayerIndex);
            fields.Field(nameof(graphicLevel), ref graphicLevel);
            fields.List(nameof(userAutoRecord), ref userAutoRecord);
            fields.Field(nameof(CostumeChangePlayerIndex), ref CostumeChangePlayerIndex);
            fields.List(nameof(myCostume), ref myCostume);
            fields.List(nameof(feverCostume), ref feverCostume);
        }

        /// <summary>A record of its own with the same content.</summary>
        public ReplayData Copy() => ReplayRecordReader.Read(ReplayRecordWriter.Write(this));
    }

    public partial struct InputRecord : IReplayRecord
    {
        static string IReplayRecord.StreamName => ReplayTypes.Manager + nameof(InputRecord);

        void IReplayRecord.Store(IReplayFields fields)
        {
            // A struct stands in place among its neighbours, so an input record contains its
            // InputInfo, and that contains both InputStatus values, without any reference between
            // them.
            fields.Struct(nameof(inputInfo), ref inputInfo);
            fields.Field(nameof(inputSecond), ref inputSecond);
        }
    }

    public partial struct InputInfo : IReplayRecord
    {
        static string IReplayRecord.StreamName => ReplayTypes.Manager + nameof(InputInfo);

        void IReplayRecord.Store(IReplayFields fields)
        {
            fields.Struct(nameof(Left), ref Left);
            fields.Struct(nameof(Right), ref Right);
            // Holds the place of a dictionary whose content isn't recorded: the shape names it
            // with its type, the writer puts a null there and the reader passes over it.
            fields.Nothing("inputList", ReplayTypes.LiveInputs);
        }
    }

    public partial struct InputStatus : IReplayRecord
    {
        static string IReplayRecord.StreamName => ReplayTypes.Manager + nameof(InputStatus);

        void IReplayRecord.Store(IReplayFields fields)
        {
            fields.Field(nameof(OnPressed), ref OnPressed);
            fields.Field(nameof(Pressing), ref Pressing);
            fields.Field(nameof(OnFlicked_NonBegan), ref OnFlicked_NonBegan);
            fields.Field(nameof(OnFlicked_Began), ref OnFlicked_Began);
            fields.Field(nameof(FlickAngle), ref FlickAngle);
        }
    }

    public partial struct MemberCard : IReplayRecord
    {
        static string IReplayRecord.StreamName => ReplayTypes.Manager + nameof(MemberCard);

        void IReplayRecord.Store(IReplayFields fields)
        {
            fields.Field(nameof(id), ref id);
            fields.Field(nameof(level), ref level);
        }
    }

    public sealed partial class NotesGradeRecord : IReplayRecord
    {
        static string IReplayRecord.StreamName => ReplayTypes.Manager + nameof(NotesGradeRecord);

        void IReplayRecord.Store(IReplayFields fields)
        {
            fields.Field(nameof(id), ref id);
            // A grade is written as a small class with a single number in it, not as a plain
            // integer. Reading fails on a number that Grade doesn't define.
            fields.Field(nameof(startGrade), ref startGrade);
            fields.Field(nameof(endGrade), ref endGrade);
            fields.List(nameof(middleGrade), ref middleGrade);
        }
    }

    public sealed partial class CutInCardInfo : IReplayRecord
    {
        static string IReplayRecord.StreamName => ReplayTypes.Manager + nameof(CutInCardInfo);

        void IReplayRecord.Store(IReplayFields fields)
        {
            fields.Field(nameof(playerId), ref playerId);
            fields.Field(nameof(cardInfoId), ref cardInfoId);
            fields.Field(nameof(limitBreakLevel), ref limitBreakLevel);
            fields.Field(nameof(CardImageIndex), ref CardImageIndex);
        }
    }

    public sealed partial class TensionRecord : IReplayRecord
    {
        static string IReplayRecord.StreamName => ReplayTypes.Manager + nameof(TensionRecord);

        void IReplayRecord.Store(IReplayFields fields)
        {
            fields.Field(nameof(musicSecond), ref musicSecond);
            // Reading fills the array that the new record already has, as far as both reach. With
            // 4 places and 2 numbers in the stream, the last 2 places keep their defaults.
            fields.Field(nameof(tension), ref tension);
        }
    }

    public sealed partial class AvatarInfo : IReplayRecord
    {
        static string IReplayRecord.StreamName => ReplayTypes.Manager + nameof(AvatarInfo);

        void IReplayRecord.Store(IReplayFields fields)
        {
            fields.Field(nameof(SkinColor), ref SkinColor);
            fields.Field(nameof(HairAvPartsColor), ref HairAvPartsColor);
            fields.Field(nameof(FaceAvPartsColor), ref FaceAvPartsColor);
            fields.Field(nameof(FaceAvPartsInfoId), ref FaceAvPartsInfoId);
            fields.Field(nameof(HairAvPartsInfoId), ref HairAvPartsInfoId);
            fields.Field(nameof(TopsAvPartsInfoId), ref TopsAvPartsInfoId);
            fields.Field(nameof(BottomsAvPartsInfoId), ref BottomsAvPartsInfoId);
            fields.List(nameof(ItemAvPartsInfoIdList), ref ItemAvPartsInfoIdList);
        }
    }

    public sealed partial class PlayerInfo : IReplayRecord
    {
        static string IReplayRecord.StreamName => ReplayTypes.Manager + nameof(PlayerInfo);

        void IReplayRecord.Store(IReplayFields fields)
        {
            fields.Field(nameof(playerId), ref playerId);
            // Reading passes the text through PlayerTexts.CutName, and so does Copy, since it
            // reads what it has written.
            fields.Field(nameof(playerName), ref playerName);
            // Written as a reference, or as null when there is no avatar. A missing or null avatar
            // reads as null.
            fields.Object(nameof(avatarInfo), ref avatarInfo);
        }
    }

    public sealed partial class UserAutoData : IReplayRecord
    {
        static string IReplayRecord.StreamName => ReplayTypes.Manager + nameof(UserAutoData);

        void IReplayRecord.Store(IReplayFields fields)
        {
            fields.Field(nameof(newState), ref newState);
            fields.Field(nameof(musicSecond), ref musicSecond);
        }
    }

    public sealed partial class LivePlayer : IReplayRecord
    {
        static string IReplayRecord.StreamName => ReplayTypes.Manager + nameof(LivePlayer);

        void IReplayRecord.Store(IReplayFields fields) => fields.Field(nameof(PlayerId), ref PlayerId);
    }

    public sealed partial class CostumeData : IReplayRecord
    {
        static string IReplayRecord.StreamName => ReplayTypes.Manager + nameof(CostumeData);

        void IReplayRecord.Store(IReplayFields fields)
        {
            fields.Field(nameof(heroInfoId), ref heroInfoId);
            fields.Field(nameof(costumeInfoId), ref costumeInfoId);
        }
    }
}
