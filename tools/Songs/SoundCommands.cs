/*
 * Renders the recipes of sounds.txt into Ogg files and lists them bank by bank, then does the same
 * for the spoken lines of the heroes. Both halves use the patches that Make reads once. Within a
 * bank the sounds come first and the list second, since the entry of a sound needs its finished
 * length.
 */
using System.Xml.Linq;
using Tempolane.Songs.Charts;
using Tempolane.Songs.Output;
using Tempolane.Songs.Sounds;
using Tempolane.Songs.Synth;

namespace Tempolane.Songs;

/// <summary>Makes the short sounds of sounds.txt and lists them in their banks.</summary>
public static class SoundCommands
{
    private const float Quality = 0.45f;
    private const float VoiceQuality = 0.5f;

    public static void Make()
    {
        var folder = Folders.Assets("sounds");
        var patches = PatchReader.Read(Path.Combine(Folders.Songs, "patches.txt"));
        foreach (var bank in RecipeReader.Read(Path.Combine(folder, "sounds.txt")))
        {
            // The files are written as a side effect of this query, so ToList is what makes it run
            // to its end before the bank is listed. AsOrdered keeps the cues in the order of the
            // recipes, although they are rendered in parallel and share the patches.
            var cues = bank.Sounds.AsParallel().AsOrdered().Select(recipe =>
            {
                var sound = new SoundMaker(patches).Make(recipe);
                OggFile.Write(Path.Combine(folder, bank.Name, recipe.Name + ".ogg"), recipe.Loops ? LoopFile.Of(sound) : sound, recipe.Name, Quality);
                return Cue(recipe, sound.Seconds);
            }).ToList();
            BankFiles.Write(folder, bank.Name, streamed: false, cues);
            Console.WriteLine($"{bank.Name}: {bank.Sounds.Count} sounds");
        }

        MakeVoices(folder, HeroVoices.Read(Path.Combine(folder, "voices.txt"), patches));
    }

    /// <summary>
    /// Parallel.ForEach returns only when the lines of a hero are all written, so the bank is
    /// listed after its files exist.
    /// </summary>
    private static void MakeVoices(string folder, HeroVoices voices)
    {
        foreach (var hero in voices.Heroes)
        {
            // The file names differ even where the cues of all heroes are called alike.
            Parallel.ForEach(voices.LinesOf(hero), line =>
                OggFile.Write(Path.Combine(folder, hero.Bank, FileOf(hero, line) + ".ogg"), voices.Speak(hero, line), line.Cue, VoiceQuality, mono: true));
            BankFiles.Write(folder, hero.Bank, streamed: true, voices.LinesOf(hero).Select(line =>
            {
                // Over a song, voices add up with hits that sound at the same moment.
                const double volumeInSong = 0.6;
                // The test needs the bare cue: CueOf puts the bank's name, such as V_Hero_01,
                // before the cue of a line that answers a scene, and neither prefix would match.
                var isInSong = line.Cue.StartsWith("V_Skill", StringComparison.Ordinal) || line.Cue.StartsWith(ChartText.CallCue, StringComparison.Ordinal);
                return BankFiles.Cue(line.CueOf(hero), isInSong ? "V_CHARA_LIVE" : "V_CHARA_SYS", isInSong ? volumeInSong : 1, file: FileOf(hero, line));
            }));
        }

        Console.WriteLine($"voices: {voices.Heroes.Count} heroes with {voices.Lines.Count} lines");
    }

    /// <summary>
    /// Writing and listing both take the name from here, so an entry in the bank points to the file
    /// that was made.
    /// </summary>
    private static string FileOf(HeroVoices.Hero hero, HeroVoices.Line line) => $"{hero.Bank}_{line.Cue}";

    private static XElement Cue(SoundRecipe recipe, double seconds)
    {
        // The loudest sounds lie a little above the rest, so the usual volume leaves them room.
        const double usual = -2;
        // The cap at 1 takes hold from a gain of 2 on, where gain and usual add up to 0 decibels;
        // a higher gain makes the cue no louder.
        var volume = Math.Round(Math.Min(Sound.FromDecibels(recipe.Gain + usual), 1), 3);
        var cue = BankFiles.Cue(recipe.Name, recipe.Category, volume, recipe.Loops);
        if (recipe.Loops)
        {
            // The mark gets the length of the sound as SoundMaker made it, not one measured on the
            // result of LoopFile.Of.
            LoopFile.Mark(cue, seconds);
        }

        foreach (var (name, value) in recipe.CueWords)
        {
            // XElement refuses a second attribute of the same name, so a cue word that repeats one
            // already set makes this throw.
            cue.Add(new XAttribute(name, value));
        }

        return cue;
    }
}
