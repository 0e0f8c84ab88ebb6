/*
 * Compiles the lines that carry a text into commands and records of the text table. TryCompileText
 * sees each line before the verbs do, tells the kinds apart by their first characters or by the
 * Speech pattern, and returns false if none fits, so that the line is read as a command. AddText
 * stores the text, and the commands refer to it by the id of the record. Speech can also take its
 * window and font from the latest settings in the script, held in _window and _font.
 */
using System.Text.RegularExpressions;
using Id = Vay.ZRNStoryCommandId;
using Param = Vay.ZRNStoryCommandParamId;

namespace Vay;

// Lines with a text: speech, narration, monologues, choices and titles.
public sealed partial class StoryCompiler
{
    private const string TitleVerb = "title ";
    /// <summary>
    /// A monologue of 20 characters holds for 1000 ms before its TapWait begins.
    /// </summary>
    private const int MonologueMillisecondsPerChar = 50;
    /// <summary>
    /// The integer division in ReadingTime drops the rest: 100 characters give 1 + 100 / 40 = 3, so
    /// 3000 ms, unless AutoPlayWaitTime is longer.
    /// </summary>
    private const int CharsReadPerSecond = 40;

    /// <summary>
    /// Window and font follow the order of the lines in the script, not the path that jumps take
    /// through it.
    /// </summary>
    private int _window;
    private int _font;

    /// <summary>
    /// The first form needs a colon, the second is plain narration. So "&gt; (font 2): Hi" gives
    /// the notes "font 2" and the text "Hi", while "&gt; Hi" has no notes. A speaker is one bare
    /// word for a hero or any name in quotes.
    /// </summary>
    [GeneratedRegex("""^(?:>|"(?<name>[^"]+)"|(?<hero>\w+))\s*(?:\((?<notes>[^)]*)\))?\s*:\s*(?<text>.*)$|^>\s*(?<text>.*)$""")]
    private static partial Regex Speech { get; }

    /// <summary>How long automatic play leaves a finished text on the screen. It counts whole seconds.</summary>
    private static int ReadingTime(string text) => Math.Max(ZRNStoryPlayer.AutoPlayWaitTime, (1 + text.Length / CharsReadPerSecond) * 1000);

    /// <summary>
    /// The line must not be empty, because its first character is read; CompileLine returns earlier
    /// for such lines.
    /// </summary>
    private bool TryCompileText(string line)
    {
        if (line.StartsWith(TitleVerb, StringComparison.Ordinal))
        {
            Add(Id.Title).paramStr01 = AddText(line[TitleVerb.Length..]).textId;
        }
        else if (line[0] == '*')
        {
            CompileChoice(line[1..].Split("->", 2, StringSplitOptions.TrimEntries));
        }
        else if (line[0] == '~')
        {
            CompileMonologue(AddText(line[1..]));
        }
        else if (Speech.Match(line) is { Success: true, Groups: var parts })
        {
            // Narration and quoted names have no actor. Groups that did not match have an empty
            // Value, so narration gets an empty name and missing notes give a line that is at its
            // end.
            var speaker = parts["hero"].Success ? Hero(new StoryLine(parts["hero"].Value)) : null;
            CompileSpeech(speaker, parts["name"].Value, new StoryLine(parts["notes"].Value), AddText(parts["text"].Value));
        }
        else
        {
            return false;
        }

        return true;
    }

    private void CompileChoice(string[] textAndLabel)
    {
        // Choices in a row share one ChoiceStart, as the last command is then a Choice already.
        // Any other command between them starts a new group; empty lines and lines with "#" add no
        // command and do not.
        if (Script.Commands.LastOrDefault()?.commandId != Id.Choice)
        {
            Add(Id.ChoiceStart);
        }

        // Without "->" the label is empty. The split stops at two parts, so a second "->" would
        // become part of the label.
        var choice = Add(Id.Choice);
        (choice.paramStr01, choice.paramStr02) = (AddText(textAndLabel[0]).textId, textAndLabel.ElementAtOrDefault(1) ?? "");
    }

    private void CompileMonologue(ZRNStoryTextDataRecord text)
    {
        Add(Id.Monologue, (int)Param.Show).paramStr01 = text.textId;

        // This wait takes the tap that completes the text, so that the same tap does not turn the page.
        Add(Id.Wait, text.jp.Length * MonologueMillisecondsPerChar);
        Add(Id.TapWait, ReadingTime(text.jp));
        Add(Id.Monologue, (int)Param.Hide);
    }

    private void CompileSpeech(Actor? speaker, string name, StoryLine notes, ZRNStoryTextDataRecord text)
    {
        Actor? addressee = null;
        var (voice, waits) = ("", true);
        // Each pass takes one note, in any order. A word that no branch takes makes End throw, so
        // the loop cannot hang on it. Notes about a hero are refused in narration and for quoted
        // names.
        while (!notes.IsAtEnd)
        {
            // Window and font are set as a pair: a note for one fills the other from the script's
            // present setting, unless a note gave it before. With _font 2, "window 5" gives window
            // 5 and font 2. A negative number counts as not given.
            if (notes.Take("window"))
            {
                (text.window, text.font) = (notes.Integer(), text.font < 0 ? _font : text.font);
            }
            else if (notes.Take("font"))
            {
                (text.font, text.window) = (notes.Integer(), text.window < 0 ? _window : text.window);
            }
            else if (notes.Take("nowait"))
            {
                waits = false;
            }
            else if (speaker != null && notes.Take("to"))
            {
                addressee = Hero(notes);
            }
            else if (speaker != null && notes.Take("voice"))
            {
                voice = notes.Name(_words.Voices, "voice");
            }
            else if (speaker != null && notes.Take(_words.Faces, out var face))
            {
                speaker.Face = face;
            }
            else if (speaker != null && notes.Take(_words.Poses, out var pose))
            {
                // A pose becomes a command at once, ahead of the message, whereas a face is only
                // kept on the actor here.
                AddHero(Param.Pose, speaker, pose);
            }
            else
            {
                notes.End();
            }
        }

        var message = Add(Id.Message, (int)Param.Show, speaker?.Id ?? 0);
        (message.paramStr01, message.paramStr02) = (name, text.textId);
        if (speaker != null)
        {
            // The name is empty for a hero, so the short name from the master data takes its
            // place. A hero without a record gets that of the Empty record.
            message.paramStr01 = MasterManager.HeroInfoMaster.Records.GetValueOrDefault(speaker.Id, HeroInfoMasterRecord.Empty).HeroShortName;
            if (voice.Length > 0)
            {
                (message.paramStr03, message.paramStr04) = (VoiceBankOf(speaker.Id), voice);
                Prepare(new() { commandId = ZRNStoryPrepareCommandId.VoiceBankLoad, paramStr01 = message.paramStr03 });
            }

            StageSpeech(speaker, addressee, text.jp);
        }

        if (!waits)
        {
            return;
        }

        Add(Id.TapWait, ReadingTime(text.jp));
        if (speaker is { Position: not null })
        {
            // A quick reader turns the page while the lips still move.
            AddHero(Param.Mouth, speaker, (int)speaker.Face);
        }
    }

    private ZRNStoryTextDataRecord AddText(string text)
    {
        if (string.IsNullOrWhiteSpace(text))
        {
            throw new FormatException("the text is missing");
        }

        // The id comes from the line number alone, so a script line may add only one text. Reading
        // times count the characters of the placeholder, not those of the player's name.
        var record = new ZRNStoryTextDataRecord { textId = $"Line{_lineNumber}", jp = text.Trim().Replace("{player}", ZRNStoryTextManager.PlayerNamePlaceholder, StringComparison.Ordinal) };
        Texts.Texts.Add(record);
        return record;
    }
}
