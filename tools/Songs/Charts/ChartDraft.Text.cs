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
        while (word.Length > 1 && Enumerable.Range(0, word.Length / 2).All(i => word[2 * i + 1] == '.' || (word[2 * i] == '-' && word[2 * i + 1] == '-')))
        {
            // A hold that ends between two signs needs both.
            if (Enumerable.Range(0, word.Length / 2).Any(i => word[2 * i] == '-' && word[2 * i + 1] == '.'))
            {
                break;
            }

            word = string.Concat(Enumerable.Range(0, word.Length / 2).Select(i => word[2 * i]));
        }

        return SkillTaps.Aggregate(word, (text, tap) => text.Replace(tap.Value.ToString(), tap.Key + "!", StringComparison.Ordinal));
    }
}
