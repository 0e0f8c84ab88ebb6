/*
 * Sends a sample replay through ReplayDataManager and back, looks at the written stream with
 * .NET's own NRBF decoder, and feeds damaged or foreign bytes to the reader. Record builds the
 * sample for all three tests, and their expected values repeat its numbers, so both have to change
 * together. ReplayRecordWriter and ReplayRecordReader work on the plain stream, while the
 * manager's conversion from a ByteString expects it compressed.
 */
using System.Formats.Nrbf;
using Google.Protobuf;
using Tempolane.Engine;
using Vay;
using Grade = Vay.Ingame.NoteControllerBase.Grade;

namespace Tempolane.Tests.Live;

public sealed class ReplayRecordTests
{
    /// <summary>
    /// xUnit makes a new instance for each test, so each one begins with a fresh loop.
    /// </summary>
    public ReplayRecordTests() => Loop.Reset();

    [Fact]
    public void A_record_comes_back_as_it_was_sent()
    {
        var sent = Record();
        var manager = new SceneObject("Replay").Add<ReplayDataManager>();
        manager.SetReplayData(sent);
        var bytes = manager.GetSeriarizedReplayData()!;
        var read = manager.SetReplayData(bytes);
        manager.Object.DestroyNow();

        Assert.Equal((100100, 100, 3, true, 638_000_000_000_000_000L), (read.songInfoId, read.vocalIndex, read.difficulty, read.is2DMode, read.playDateTime));
        Assert.Equal(sent.scoreRecord, read.scoreRecord);
        Assert.Equal(sent.inputRecords, read.inputRecords);
        Assert.Equal(sent.memberCards, read.memberCards);
        // A list that was never set comes back as null, not as an empty one.
        Assert.Null(read.allPlayerLeaderCards);
        Assert.Equal([1, 2], read.notesGradeRecords!.Select(note => note.id));
        // Note 1 got a start grade alone. Its list of middle grades does not exist until
        // AddMiddleGrade is called, and that difference must survive the stream.
        Assert.Null(read.GetNotesRecored(1).middleGrade);
        Assert.Equal([Grade.Miss, Grade.Perfect], read.GetNotesRecored(2).middleGrade);
        Assert.Equal((Grade.Great, Grade.None), (read.GetNotesRecored(2).startGrade, read.GetNotesRecored(2).endGrade));
        Assert.Equal([0.5f, 0, 0, 0, 0.25f], read.tensionRecord![0].tension);
        Assert.Equal("Ren", read.playerInfoRecord![0].playerName);
        Assert.Equal([7, 8], read.playerInfoRecord[0].avatarInfo!.ItemAvPartsInfoIdList);
        // The record holds one costume, yet place 4 can be read: places without an entry give
        // zeros.
        Assert.Equal((0, 0), read.GetMyCostumeInfoIds()[4]);
        Assert.Equal((3, 301), read.GetMyCostumeInfoIds()[0]);
    }

    /// <summary>What others read: the names, types and order of the stream, through a reader that knows nothing of ours.</summary>
    [Fact]
    public void The_stream_names_its_types()
    {
        var root = NrbfDecoder.DecodeClassRecord(new MemoryStream(ReplayRecordWriter.Write(Record())));
        Assert.Equal("Vay.ReplayDataManager+ReplayData", root.TypeName.FullName);
        Assert.Equal(["songInfoId", "vocalIndex", "difficulty", "is2DMode", "playDateTime", "inputRecords"], root.MemberNames.Take(6));
        var inputs = root.GetClassRecord("inputRecords")!;
        // The name of the assembly follows the comma and is left out of the comparison.
        Assert.StartsWith("System.Collections.Generic.List`1[[Vay.ReplayDataManager+InputRecord, ", inputs.TypeName.FullName);
        // These are the private fields of .NET's List, which a binary formatter stream stores by
        // name.
        Assert.Equal(["_items", "_size", "_version"], inputs.MemberNames);
        var first = Items(inputs)[0];
        Assert.Null(first.GetClassRecord("inputInfo")!.GetSerializationRecord("inputList"));
        // An enum is stored as a class with the single field value__; the 2 is the Great that
        // Record gives to the second note.
        Assert.Equal(2, Items(root.GetClassRecord("notesGradeRecords")!)[1].GetClassRecord("startGrade")!.GetInt32("value__"));

        // A list's backing array can be longer than the list, so entries at or beyond _size may be
        // null.
        static ClassRecord[] Items(ClassRecord list) =>
            [.. ((SZArrayRecord<SerializationRecord>)list.GetArrayRecord("_items")!).GetArray().Cast<ClassRecord>()];
    }

    [Fact]
    public void What_is_no_record_is_refused()
    {
        var plain = ReplayRecordWriter.Write(Record());
        // This and the next case unpack without trouble; what is wrong is the stream inside, cut
        // in half or with all its bits turned over.
        Refuses(ReplayDataManager.Compress([.. plain.Take(plain.Length / 2)]));
        Refuses(ReplayDataManager.Compress([.. plain.Select(letter => (byte)~letter)]));
        Refuses([1, 2, 3, 4]);
        // These are 80 MiB of zeros, which shrink to very little when compressed, so the size
        // shows only while unpacking.
        Refuses(ReplayDataManager.Compress(new byte[80 << 20]));
        // Both names have the same length, so the stream stays well formed and only its root type
        // is another one. Latin1 turns each byte into one character and back, which keeps all
        // other bytes as they are.
        var other = System.Text.Encoding.Latin1.GetString(plain).Replace("ReplayDataManager+ReplayData", "ReplayDataManager+DeleteData");
        Refuses(ReplayDataManager.Compress(System.Text.Encoding.Latin1.GetBytes(other)));
        // One byte at a time is changed, on a new copy. A changed number may still read well, so
        // no exception is fine too, but any exception has to be InvalidDataException.
        for (var place = 0; place < plain.Length; place++)
        {
            var damaged = (byte[])plain.Clone();
            damaged[place] ^= 0x15;
            Assert.True(Xunit.Record.Exception(() => ReplayRecordReader.Read(damaged)) is null or InvalidDataException, $"Byte {place}");
        }

        Assert.Empty(ReplayDataManager.Decompress(ReplayDataManager.Compress([])));

        static void Refuses(byte[] bytes) =>
            Assert.Throws<InvalidDataException>(() => ReplayDataManager.ConvertByteStringToReplayData(ByteString.CopyFrom(bytes)));
    }

    /// <summary>
    /// Some things are left out on purpose of the comparison: the second input has no inputInfo,
    /// the second player is blank, and the leader cards are not set.
    /// </summary>
    private static ReplayDataManager.ReplayData Record()
    {
        var record = new ReplayDataManager.ReplayData
        {
            songInfoId = 100100,
            vocalIndex = 100,
            difficulty = 3,
            is2DMode = true,
            playDateTime = 638_000_000_000_000_000,
            scoreRecord = [.. Enumerable.Range(0, 1000)],
            inputRecords = [new() { inputSecond = 1.5f, inputInfo = new() { Left = new() { OnPressed = true, Pressing = true, FlickAngle = 90 } } }, new() { inputSecond = 2 }],
            memberCards = [new() { id = 1003, level = 1 }, new() { id = 1009, level = 2 }],
            tensionRecord = [new() { musicSecond = 3, tension = [0.5f, 0, 0, 0, 0.25f] }],
            playerInfoRecord = [new() { playerId = 5, playerName = "Ren", avatarInfo = new() { SkinColor = 2, ItemAvPartsInfoIdList = [7, 8] } }, new()],
            myCostume = [new() { heroInfoId = 3, costumeInfoId = 301 }],
        };
        // GetNotesRecored adds the note when it is first asked for, so the order of these calls is
        // the order of the ids in the record.
        record.GetNotesRecored(1).startGrade = Grade.Perfect;
        var hold = record.GetNotesRecored(2);
        hold.startGrade = Grade.Great;
        hold.AddMiddleGrade(Grade.Miss);
        hold.AddMiddleGrade(Grade.Perfect);
        return record;
    }
}
