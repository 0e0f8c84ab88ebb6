/*
 * Turns a text file into a list of banks with their sounds and parts, in the order of the lines.
 * The list is the only state Read keeps: a sound joins the last bank, and any other line becomes a
 * part of the last sound. So a bank must come first, then a sound, then its parts.
 */
using Tempolane.Songs.Score;

namespace Tempolane.Songs.Sounds;

/// <summary>Reads sounds.txt; its head explains the lines.</summary>
public static class RecipeReader
{
    public static List<SoundBankRecipe> Read(string path)
    {
        var banks = new List<SoundBankRecipe>();
        foreach (var line in File.ReadLines(path))
        {
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            // The count is tested first, because an empty line has no line[0].
            if (words.Length == 0 || line[0] == '#')
            {
                continue;
            }

            switch (words[0])
            {
                case "bank":
                    banks.Add(new SoundBankRecipe(words[1], words[2], []));
                    break;
                case "sound":
                    banks[^1].Sounds.Add(ReadHead(words, banks[^1].Category));
                    break;
                default:
                    banks[^1].Sounds[^1].Parts.Add(words);
                    break;
            }
        }

        return banks;
    }

    private static SoundRecipe ReadHead(string[] words, string category)
    {
        var sound = new SoundRecipe { Name = words[1], Category = category };
        for (var i = 2; i < words.Length; i++)
        {
            switch (words[i])
            {
                case "loop": sound.Loops = true; break;
                case "room": sound.Room = TextBlocks.Number(words[++i]); break;
                case "gain": sound.Gain = TextBlocks.Number(words[++i]); break;
                case "category": sound.Category = words[++i]; break;
                // The tuple is filled from left to right, so the word is taken before i moves on
                // to its value.
                default: sound.CueWords.Add((words[i], words[++i])); break;
            }
        }

        return sound;
    }
}
