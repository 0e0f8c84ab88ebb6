using Tempolane.Songs.Score;

namespace Tempolane.Songs;

/// <summary>What tells one song from another within a few seconds. Two songs should differ in most of it.</summary>
/// <param name="Form">As the composer names it; all else is counted.</param>
/// <param name="Lead">The instrument that carries the tune for longest.</param>
public sealed record Traits(string Tempo, string Meter, Mode Mode, string Form, string Lead)
{
    public const int LeastDifferences = 3;

    public static Traits Of(SongScore score) => new(TempoClass(score), MeterClass(score), score.Key.Mode, score.Form, LeadOf(score));

    public int DifferencesTo(Traits other) =>
        new[] { Tempo != other.Tempo, Meter != other.Meter, Mode != other.Mode, Form != other.Form, Lead != other.Lead }.Count(differs => differs);

    public override string ToString() => $"{Tempo} a minute, {Meter}, {Mode.ToString().ToLowerInvariant()}, {Form}, {Lead}";

    /// <summary>A song that changes its tempo belongs where half of its time is slower and half is faster.</summary>
    private static string TempoClass(SongScore score)
    {
        var left = score.Tempo.Seconds(score.Beats) / 2;
        foreach (var section in score.Sections.OrderBy(section => score.Tempo.At(section.StartBeat)))
        {
            var tempo = score.Tempo.At(section.StartBeat);
            left -= section.Beats * 60 / tempo;
            if (left <= 0)
            {
                return tempo switch { < 100 => "below 100", <= 135 => "100 to 135", <= 165 => "135 to 165", _ => "above 165" };
            }
        }

        throw new FormatException($"{score.Name} has no sections");
    }

    /// <summary>Two and four beats in a bar march alike; beats of three parts rock or swing.</summary>
    private static string MeterClass(SongScore score)
    {
        var between = score.Sections.SelectMany(section => section.Notes.Values.SelectMany(notes => notes)).Select(note => note.Beat % 1).Where(part => part is > 1e-6 and < 1 - 1e-6).ToList();
        var inThree = between.Count(part => Math.Abs(part - 0.5) > 1e-6 && Math.Abs(part * 6 - Math.Round(part * 6)) < 1e-6) * 2 > between.Count;
        return score.BeatsPerBar % 3 == 0 ? "bars of three" : inThree ? "beats of three" : "even";
    }

    private static string LeadOf(SongScore score) =>
        score.Sections.Where(section => score.Leader(section) != null)
            .GroupBy(section => score.Lines[score.Leader(section)!].Patch, section => section.Notes[score.Leader(section)!].Sum(note => note.Length))
            .MaxBy(lead => lead.Sum())?.Key ?? "";
}
