/*
 * Writes judgements as comma-separated lines to a file that is opened on construction. SongRun
 * passes each judgement to Write and disposes the writer at the end, which brings the buffered
 * lines to the disk.
 */
using System.Globalization;
using Vay.Ingame;
using NoteCategory = Vay.Ingame.IngameScoreManager.NoteCategory;

namespace Vay;

/// <summary>Writes every judgement of a song, one a line: note, kind, second, grade, combo, score.</summary>
internal sealed class GradeFile(string path) : IDisposable
{
    private readonly StreamWriter _writer = new(path) { NewLine = "\n" };

    public void Write(ChartPlayer.Judgement judged)
    {
        // One note can be judged more than once, so the suffix after its type tells the lines
        // apart.
        var part = judged.Category switch
        {
            NoteCategory.LongNoteAdditional or NoteCategory.RepeatedlyNoteJudgement => "End",
            NoteCategory.LongNoteQuadrupleBeat => "Beat",
            NoteCategory.RepeatedlyNoteByTap => "Tap",
            _ => "",
        };
        // The invariant culture keeps the point in 12.345; a decimal comma would split the field.
        _writer.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{judged.Note.id},{judged.Note.type}{part},{judged.Second:0.000},{judged.Grade},{judged.Combo},{judged.Score}"));
    }

    public void Dispose() => _writer.Dispose();
}
