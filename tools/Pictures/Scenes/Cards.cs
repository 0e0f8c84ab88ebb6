/*
 * Draws the pictures of every card whose motif belongs to a hero. All reads the table, groups its
 * rows by hero and yields a whole, a small and a cut-in picture per card, and a second whole and
 * small one from 4 stars on. Whole and Small set a Figure before a Backdrop, while CutIn paints
 * its own stripes. The card's id seeds all chance, so a card looks the same each time.
 */
using Tempolane.Engine;
using Tempolane.Pictures.Figures;

namespace Tempolane.Pictures.Scenes;

/// <summary>The pictures of all cards that the game has.</summary>
internal static class Cards
{
    /// <param name="table">The cards: a hero's first one shows them at their best.</param>
    public static IEnumerable<(string Name, Canvas Picture)> All(string table)
    {
        // Groups keep the order of the rows, and the place in the group picks pose and mood:
        // moving a row changes pictures. A hero without cards gets an empty group.
        var cards = CsvTable.Parse(File.ReadAllText(table)).Rows.ToLookup(card => Cell(card, "cardMotifId"));
        foreach (var hero in Hero.All)
        {
            foreach (var (i, card) in cards[hero.Id].Index())
            {
                var (id, stars) = (Cell(card, "cardInfoId"), Cell(card, "cardRarityId"));
                yield return ($"Card_{id}", Whole(hero, id, stars, i, false));
                yield return ($"CardSmall_{id}", Small(hero, id, stars, i, false));
                yield return ($"CardCutIn_{id}", CutIn(hero, id, i));
                if (stars < 4)
                {
                    continue;
                }

                yield return ($"Card_{id}_2", Whole(hero, id, stars, i, true));
                yield return ($"CardSmall_{id}_2", Small(hero, id, stars, i, true));
            }
        }

        // Text that isn't a whole number counts as 0, but a missing column throws.
        static int Cell(Dictionary<string, string> card, string column) => int.TryParse(card[column], out var number) ? number : 0;
    }

    /// <summary>
    /// Steps of 2 modulo 5 meet all five values before one returns: hero 3 gets 3, 0, 2, 4, 1.
    /// </summary>
    private static Mood MoodOf(Hero hero, int number) => (Mood)((hero.Id + number * 2) % 5);

    private static Canvas Whole(Hero hero, int id, int stars, int number, bool isGrown)
    {
        var canvas = new Canvas(720, 960);
        Backdrop.Draw(canvas, isGrown ? 6 : hero.Color, isGrown ? 5 : stars, id);
        Confetti(canvas, id, hero, stars * 7);
        var angle = number == 1 ? -7 : number == 2 ? 0 : 5;
        canvas.At(360, stars > 3 ? 360 : 400, stars > 3 ? 1.62 : 1.4, () => Figure.Draw(canvas, hero, isGrown ? Mood.Laugh : MoodOf(hero, number), isGrown ? Pose.Cheer : number == 0 ? Pose.Own : number == 1 ? Pose.Wave : Pose.Sing), angle);
        // The fade lies over the hero too, so it has to come last.
        canvas.Box(0, 700, 720, 260, 0, canvas.Fade(Tone.Night, Tone.Night, 90, 0, 0.75));
        return canvas;
    }

    private static Canvas Small(Hero hero, int id, int stars, int number, bool isGrown)
    {
        var canvas = new Canvas(256, 256);
        // Capped at 3 stars, a small picture never gets the white disc or the stronger rays.
        Backdrop.Draw(canvas, isGrown ? 6 : hero.Color, Math.Min(stars, 3), id);
        canvas.At(128, 146, 0.76, () => Figure.Draw(canvas, hero, isGrown ? Mood.Laugh : MoodOf(hero, number)));
        return canvas;
    }

    /// <summary>A slanted strip that flies across the stage.</summary>
    private static Canvas CutIn(Hero hero, int id, int number)
    {
        var canvas = new Canvas(960, 360);
        var tone = Backdrop.Tones[hero.Color];
        canvas.Inside("M 90 0 L 960 0 L 870 360 L 0 360 Z", () =>
        {
            canvas.Fill(canvas.Fade(tone.Mix(Tone.Night, 0.5), tone, 0));
            for (var i = 0; i < 9; i++)
            {
                canvas.Line($"M {i * 130 - 60} 360 L {i * 130 + 60} 0", tone.Light, 26 + i * 3, 0.18);
            }

            Confetti(canvas, id, hero, 14);
            canvas.At(620, 210, 1.55, () => Figure.Draw(canvas, hero, number == 2 ? Mood.Smile : Mood.Bold), -6);
        });
        // Outside the clip, which would otherwise cut into the white edges.
        canvas.Line("M 88 4 L 956 4 M 4 356 L 872 356", Tone.White, 8);
        return canvas;
    }

    /// <summary>Drawn before the hero: nothing lies on a face.</summary>
    private static void Confetti(Canvas canvas, int seed, Hero hero, int count)
    {
        // Times 7, so that the slips don't follow the same numbers as the dots of the backdrop,
        // which uses the id itself.
        var random = new Random(seed * 7);
        Tone[] tones = [hero.Accent, Tone.Gold, Tone.White, Backdrop.Tones[hero.Color].Light];
        for (var i = 0; i < count; i++)
        {
            // The action reads the loop's own i, so the colours are right only if At runs it
            // before it returns.
            canvas.At(random.NextDouble() * canvas.Width, random.NextDouble() * canvas.Height, 0.7 + random.NextDouble(), () => canvas.Box(-8, -4, 16, 8, 2, tones[i % 4]), random.Next(360), 0.9);
        }
    }
}
