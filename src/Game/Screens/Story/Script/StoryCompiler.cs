/*
 * Drives the compilation of one script and holds the commands for flow and sound. Compile makes a
 * new compiler, feeds it the trimmed lines in order and adds the file and line to a mistake.
 * CompileLine tries the text forms first, then takes the verb and offers it to one group of
 * commands after another; a group that returns false must leave the words of the line alone. The
 * groups append through Add and Prepare. The order of lines matters, since window, font and
 * started effects carry over to later lines, and jumps are checked only when all labels are known.
 */
using Id = Vay.ZRNStoryCommandId;
using Param = Vay.ZRNStoryCommandParamId;

namespace Vay;

/// <summary>
/// Turns a readable script (see docs/story.md) into commands, preparations and a text table.
/// What has to be loaded beforehand follows from what the script uses.
/// </summary>
public sealed partial class StoryCompiler
{
    private readonly StoryWords _words;
    private readonly ZRNStoryDataConfig _config;
    /// <summary>
    /// Starts at 1 for the first line and counts empty lines too, so it fits what an editor shows.
    /// Commands and text ids are made from it.
    /// </summary>
    private int _lineNumber;

    private StoryCompiler(string fileName, StoryWords words, ZRNStoryDataConfig config)
    {
        Script = new ZRNStoryData { FileName = fileName };
        _words = words;
        _config = config;
    }

    public ZRNStoryData Script { get; }

    public ZRNStoryTextData Texts { get; } = new();

    /// <exception cref="StoryScriptException">The first mistake, with its line.</exception>
    public static StoryCompiler Compile(string fileName, IEnumerable<string> lines, StoryWords words, ZRNStoryDataConfig config)
    {
        var compiler = new StoryCompiler(fileName, words, config);
        foreach (var line in lines)
        {
            compiler._lineNumber++;
            try
            {
                compiler.CompileLine(line.Trim());
            }
            catch (FormatException mistake)
            {
                // The FormatException is not handed on as the cause, so the new exception prints
                // as its message alone. Exceptions of other types pass through without a line
                // number.
                throw new StoryScriptException(fileName, compiler._lineNumber, mistake.Message);
            }
        }

        compiler.CheckJumps();
        return compiler;
    }

    private void CompileLine(string text)
    {
        // The length has to be tested first, as the next two tests read the first character.
        if (text.Length == 0 || text[0] == '#' || TryCompileText(text))
        {
            return;
        }

        var line = new StoryLine(text);
        var verb = line.Word("a command");
        // The chain stops at the first group that knows the verb, so a verb in two groups would
        // only reach the earlier one.
        if (!TryCompileFlow(verb, line) && !TryCompileHero(verb, line) && !TryCompilePicture(verb, line) && !TryCompileSound(verb, line))
        {
            throw new FormatException($"there is no command \"{verb}\"");
        }

        // A command takes just the words it needs, and the rest is a mistake: "shake 2 3" fails at
        // "3".
        line.End();
    }

    private bool TryCompileFlow(string verb, StoryLine line)
    {
        switch (verb)
        {
            case "wait":
                Add(Id.Wait, line.Milliseconds(1));
                break;
            case "tap":
                // The constant is in milliseconds and Milliseconds expects seconds, hence the
                // division.
                Add(Id.TapWait, line.Milliseconds(ZRNStoryPlayer.AutoPlayWaitTime / 1000f));
                break;
            case "taps":
                // The value is 1 for "off" and 0 for "on".
                Add(Id.TapSetting, line.Either("off", "on") ? 1 : 0);
                break;
            case "label" or "goto":
                Add(verb == "label" ? Id.Label : Id.LabelJump).paramStr01 = line.Word("the label");
                break;
            case "window" when line.Take("hide"):
                Add(Id.Message, (int)Param.WindowHide);
                break;
            case "window":
                // The colours of a design only apply with the next font, so the present font is chosen again.
                Add(Id.Message, (int)Param.WindowDesign, _window = line.Integer());
                Add(Id.Message, (int)Param.Font, _font);
                break;
            case "font":
                // The assignment keeps the number for the next window command and for speech notes
                // that give only a window.
                Add(Id.Message, (int)Param.Font, _font = line.Integer());
                break;
            case "register":
                Add(Id.SubScene, 1);
                break;
            case "end":
                Add(Id.End, line.Take("unread") ? ZRNStoryPlayer.EndCodePlainHome : 0);
                break;
            default:
                return false;
        }

        return true;
    }

    private bool TryCompileSound(string verb, StoryLine line)
    {
        switch (verb)
        {
            case "music" when line.Take("stop"):
                Add(Id.SoundStop, (int)Param.BGM, line.Milliseconds(1));
                break;
            case "music":
                var bank = line.Word("the bank");
                // The end is tested after the bank has been taken: "music theme" plays the cue
                // "theme" of that bank, "music theme intro" the cue "intro".
                AddSound(Param.BGM, ZRNStoryPrepareCommandId.BGMBankLoad, bank, line.IsAtEnd ? bank : line.Word("the cue"));
                break;
            case "sound":
                AddSound(Param.SE, ZRNStoryPrepareCommandId.SEBankLoad, line.Word("the bank"), line.Word("the cue"));
                break;
            case "voice":
                // The hero's word is taken before the voice's, because arguments are evaluated
                // from left to right.
                AddSound(Param.Voice, ZRNStoryPrepareCommandId.VoiceBankLoad, VoiceBankOf(Hero(line).Id), line.Name(_words.Voices, "voice"));
                break;
            default:
                return false;
        }

        return true;
    }

    private static string VoiceBankOf(int heroId) => MasterManager.HeroInfoMaster.Records.GetValueOrDefault(heroId, HeroInfoMasterRecord.Empty).VoiceBank;

    /// <summary>
    /// Playing a sound always asks for its bank as well, so a script need not name what it loads.
    /// </summary>
    private void AddSound(Param kind, ZRNStoryPrepareCommandId preparation, string bank, string cue)
    {
        Prepare(new() { commandId = preparation, paramStr01 = bank });
        var command = Add(Id.SoundPlay, (int)kind);
        (command.paramStr01, command.paramStr02) = (bank, cue);
    }

    /// <summary>
    /// The command is in the list before it is returned, and callers then fill in its strings and
    /// floats. This works because it is a reference type.
    /// </summary>
    private ZRNStoryCommandData Add(Id id, int param01 = 0, int param02 = 0, int param03 = 0, int param04 = 0)
    {
        var command = new ZRNStoryCommandData { commandId = id, param01 = param01, param02 = param02, param03 = param03, param04 = param04, Line = _lineNumber };
        Script.Commands.Add(command);
        return command;
    }

    /// <summary>
    /// Keeps the order of first use. A repeat is recognised by the equality of the preparation
    /// type, so whatever sets two loads apart has to count in that equality.
    /// </summary>
    private void Prepare(ZRNStoryPrepareCommandData preparation)
    {
        if (!Script.PrepareCommands.Contains(preparation))
        {
            Script.PrepareCommands.Add(preparation);
        }
    }

    /// <summary>The player would silently end the episode at a label that it cannot find.</summary>
    private void CheckJumps()
    {
        // Going from the last command upwards, the set holds just the labels below the current
        // one. A "goto a" that stands under "label a" is therefore a mistake, although the label
        // exists.
        var labelsBelow = new HashSet<string>();
        foreach (var command in Enumerable.Reverse(Script.Commands))
        {
            if (command.commandId == Id.Label)
            {
                labelsBelow.Add(command.GetLabelCommandLabelName());
            }

            var target = command.commandId switch
            {
                Id.LabelJump => command.GetLabelJumpCommandLabelName(),
                Id.Choice => command.GetChoiceCommandLabelName(),
                _ => "",
            };
            // An empty target means that the command does not jump, as with a choice that has no
            // label.
            if (target.Length > 0 && !labelsBelow.Contains(target))
            {
                throw new StoryScriptException(Script.FileName, command.Line, $"there is no label \"{target}\" below this line");
            }
        }
    }
}
