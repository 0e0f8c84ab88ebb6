/*
 * Shows messages, monologues and titles and writes messages and monologues to the log. Messages
 * and monologues are started without waiting for them to finish; the next message first waits
 * until the window is idle, which keeps them in order. The monologue cover and the title hold the
 * script until they are done, then forget taps made meanwhile.
 */
using Tempolane.Engine;
using Param = Vay.ZRNStoryCommandParamId;

namespace Vay;

// Messages, monologues and titles.
public sealed partial class ZRNStoryPlayer
{
    private const string FledglingShownName = "かけだしゆうしゃ";
    /// <summary>
    /// Used as both the font number and the window design number.
    /// </summary>
    private const int FledglingLook = 1;

    private async Task RunMessageAsync(ZRNStoryCommandData command, CancellationToken token)
    {
        var type = (Param)command.GetMessageCommandType();
        // Other types leave before the wait, so they do not hold the script.
        if (type is not (Param.Show or Param.WindowHide or Param.WindowDesign or Param.Font))
        {
            return;
        }

        // A skip stops the window's fade halfway, and the window never gets idle then: the wait must end with the skip.
        await Wait.Unless(_messageWindow.IsIdle, token);
        switch (type)
        {
            case Param.Show:
                ShowMessage(command, token);
                break;
            case Param.WindowHide:
                // Not awaited: the next message command waits for the window instead.
                _messageWindow.Close(token).Forget();
                break;
            case Param.WindowDesign:
                // Becomes the default for later messages, while ShowMessage sets a design with
                // setDefault false for its own line.
                _messageWindow.SetNextWindowDesign(command.param02, setDefault: true);
                break;
            case Param.Font:
                _messageWindow.SetNextFont(command.param02, setDefault: true);
                break;
        }
    }

    private void ShowMessage(ZRNStoryCommandData command, CancellationToken token)
    {
        var (textId, nameTextId) = (command.GetMessageShowCommandMessageTextId(), command.GetMessageShowCommandNameTextId());
        var (font, window) = (_textManager.GetFont(textId), _textManager.GetWindow(textId));
        var name = MasterManager.GetText(nameTextId);
        // Compares the texts as shown and not their IDs, so a different ID with the same text also
        // matches.
        var isFledglingFullName = name == MasterManager.GetText("TXT_GEN@CharaFullName_Yusha");
        if (isFledglingFullName || name == MasterManager.GetText("TXT_GEN@CharaShortName_Yusha"))
        {
            // Replaces whatever font and window the text itself asks for.
            font = window = FledglingLook;
        }

        // -1 means that the text names no design of its own, and the default stays in force.
        if (window != -1)
        {
            _messageWindow.SetNextWindowDesign(window, setDefault: false);
        }

        if (font != -1)
        {
            _messageWindow.SetNextFont(font, setDefault: false);
        }

        // The design counts as volatile as soon as either the window or the font was set for this
        // line. The script goes on while the text appears.
        _messageWindow.Show(textId, isFledglingFullName ? MasterManager.GetFixedText(FledglingShownName) : name, isVolatileDesign: window != -1 || font != -1, token).Forget();
        // A missing or empty bank name means a line without a voice.
        if (command.GetMessageShowCommandVoiceBankName() is { Length: > 0 } bank)
        {
            PlayVoice(bank, command.GetMessageShowCommandVoiceCueName());
        }

        _logWindow.AddLog(new() { heroId = command.GetMessageShowCommandHeroId(), talkerNameTextId = nameTextId, textId = textId });
    }

    private async Task FadeMonologueBackAsync(ZRNStoryCommandData command, CancellationToken token)
    {
        var covers = command.commandId == ZRNStoryCommandId.MonologueOn;
        // The colour is set only when the cover comes, so it leaves in the colour it came with.
        // Anything but White gives black.
        if (covers)
        {
            var isWhite = (Param)command.GetMonologueOnCommandColor() == Param.White;
            _monologueBack.Color = isWhite ? Color.White : Color.Black;
            _monologue.SetOnWhite(isWhite);
        }

        // On and Off carry their own durations, in milliseconds: 500 becomes 0.5 seconds.
        _monologueBack.Duration = (covers ? command.GetMonologueOnCommandDurationMillSec() : command.GetMonologueOffCommandDurationMillSec()) / 1000f;

        // Not through the transition manager: it would take this cover away at the next transition.
        var fade = StartRoutine(covers ? _monologueBack.Out() : _monologueBack.In());
        await Wait.Unless(() => fade.IsDone, token);
        Pace.ForgetTap();
    }

    private void RunMonologue(ZRNStoryCommandData command, CancellationToken token)
    {
        switch ((Param)command.GetMonologueCommandType())
        {
            case Param.Show:
                // Runs on while the script continues; the token ends it on a skip or an abort.
                _monologue.Show(command.GetMonologueCommandTextId(), token).Forget();
                _logWindow.AddLog(new() { textId = command.GetMonologueCommandTextId(), isMonologue = true });
                break;
            case Param.Hide:
                _monologue.Close(token).Forget();
                break;
        }
    }

    private async Task RunTitleAsync(ZRNStoryCommandData command, CancellationToken token)
    {
        await _title.Show(command.GetTitleCommandTitleTextId(), token);
        // The title stays until a tap, or in automatic play for AutoPlayWaitTime, which is 2000
        // milliseconds.
        await Pace.WaitForTapAsync(AutoPlayWaitTime, token);
        await _title.Close(token);
        // Forgotten after closing, so a tap made while the title fades does not end the next wait.
        Pace.ForgetTap();
    }
}
