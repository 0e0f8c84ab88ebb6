/*
 * Turns the signs of a draft, PerBeat of them for a beat, into chart words. WriteSection lays them
 * out in lines for the written chart, while NotesOf reads the same words into notes, so that Thin
 * checks what would be written. Both rely on Word for the shortening.
 */
using System.Text;
using Tempolane.Songs.Score;

namespace Tempolane.Songs.Charts;

/// <summary>How a draft is written down.</summary>
public sealed partial class ChartDraft
{
    private void WriteSection(StringBuilder text, Section section, char[] signs)
    {
        const int barsInLine = 4;
        for (var beat = 0; beat < section.Beats; beat++)
        {
            // With four beats to a bar, beats 0 and 16 open a named line, and beat 4 gets a bar
            // mark.
            if (beat % (score.BeatsPerBar * barsInLine) == 0)
            {
                text.Append(beat > 0 ? "\n" : "").Append($"  {section.Name,-9}");
            }
            else if (beat % score.BeatsPerBar == 0)
            {
                text.Append(" |");
            }

            text.Append(' ').Append(Word(signs.AsSpan((int)(section.StartBeat + beat) * PerBeat, PerBeat)));
        }

        text.AppendLine();
    }

    private ChartNotes NotesOf(Style style, char[] signs)
    {
        var notes = new ChartNotes(style.Difficulty, score.BeatsPerBar);
        foreach (var section in score.Sections)
        {
            notes.Add(section, string.Join(' ', Enumerable.Range(0, (int)section.Beats).Select(beat => Word(signs.AsSpan((int)(section.StartBeat + beat) * PerBeat, PerBeat)))));
        }

        return notes;
    }

    /// <summary>The shortest word that says the same.</summary>
    private static string Word(ReadOnlySpan<char> signs)
    {
        var word = signs.ToString();
        // Halves or thirds the word while only rests, or only holds, are lost: "x.....x....."
        // becomes "x..x..", then "xx".
        while (Enumerable.Range(2, 2).FirstOrDefault(parts => word.Length % parts == 0 && word.Chunk(parts).All(SaysOneThing)) is > 0 and var parts)
        {
            word = string.Concat(word.Chunk(parts).Select(signs => signs[0]));
        }

        // Comes last, since "s" grows to "x!" and two characters would upset the division.
        return SkillTaps.Aggregate(word, (text, tap) => text.Replace(tap.Value.ToString(), tap.Key + "!", StringComparison.Ordinal));
    }

    /// <summary>A hold that ends between two signs needs both.</summary>
    private static bool SaysOneThing(char[] signs) => signs[1..].All(sign => sign == (signs[0] == '-' ? '-' : '.'));
}
