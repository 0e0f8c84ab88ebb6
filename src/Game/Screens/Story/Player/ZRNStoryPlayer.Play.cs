/*
 * Steps through the script's commands until the last one, an End command, a skip or an abort. Play
 * needs a loaded episode, creates the token that stops the run and clears the run's state however
 * it ends. RunAsync returns a pending task for commands that hold the script; the others only
 * start their work. JumpTo, RunChoiceAsync and End steer by moving _commandIndex, which the loop
 * then increases by one, so they leave it on the command before the next one to run.
 */
using Tempolane.Engine;
using Vay.Initialize;
using Id = Vay.ZRNStoryCommandId;
using Param = Vay.ZRNStoryCommandParamId;

namespace Vay;

// The command loop and the commands that steer it.
public sealed partial class ZRNStoryPlayer
{
    /// <summary>
    /// Stands at -1 before the first command. At Commands.Count or above the loop ends.
    /// </summary>
    private int _commandIndex;

    private List<ZRNStoryCommandData> Commands => _storyData!.Commands;

    /// <summary>Plays the loaded episode. A skip or an abort ends it normally.</summary>
    /// <param name="fromLabel">Where it begins; none for its first line.</param>
    /// <exception cref="StoryScriptException">A command failed.</exception>
    public async Task Play(string? fromLabel = null)
    {
        // A second call during play returns at once and leaves the running episode alone.
        if (!IsLoaded || IsPlaying)
        {
            return;
        }

        DownloadCheck.MarkDone();
        _isSkipped = false;
        IsPlaying = true;
        Cast.Begin();
        _playingCompositeDisposable.Add(Pace.Begin());
        _logWindow.ClearLog();

        // A local copy, because Release sets _storyData to null and the error below still needs
        // the file name.
        var script = _storyData!;
        var token = (_playingCancellationTokenSource = new CancellationTokenSource()).Token;
        // Declared outside the try so that the catch can name the line. It is still null if the
        // jump to the first label fails, and the line is then 0.
        ZRNStoryCommandData? command = null;
        try
        {
            // The loop's first increase makes this 0. With a starting label at 5, JumpTo sets 5
            // and play begins at 6; with an unknown label no command runs.
            _commandIndex = -1;
            if (fromLabel != null)
            {
                JumpTo(fromLabel);
            }

            for (_commandIndex++; _commandIndex < script.Commands.Count; _commandIndex++)
            {
                // Many commands complete at once and never look at the token, so a skip has to be
                // noticed between them.
                token.ThrowIfCancellationRequested();
                command = script.Commands[_commandIndex];
                if (_commandIndex > _lastMessageIndex)
                {
                    _menu.RejectShow();
                    _menu.Hide();
                }

                await RunAsync(command, token);
            }
        }
        catch (OperationCanceledException) when (token.IsCancellationRequested)
        {
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            // Adds the file and line to the failure. A cancellation that does not come from this
            // run's token matches neither catch and reaches the caller as it is.
            throw new StoryScriptException(script.FileName, command?.Line ?? 0, failure.Message, failure);
        }
        finally
        {
            _playingCompositeDisposable.Clear();
            _playingCancellationTokenSource.Dispose();
            _playingCancellationTokenSource = null;
            Pace.End();
            // Cleared last, so a call to Play during the steps above still returns at its guard.
            IsPlaying = false;
        }
    }

    /// <summary>Runs a command. The task is complete at once unless the command waits.</summary>
    private Task RunAsync(ZRNStoryCommandData command, CancellationToken token)
    {
        // Commands that match no case complete at once, such as a Label, which only marks a place,
        // or a SubScene with a value other than 1.
        switch (command.commandId)
        {
            case Id.Hero:
                return RunHeroAsync(command, token);
            case Id.Message:
                return RunMessageAsync(command, token);
            case Id.Wait:
                return Pace.WaitForTimeAsync(command.param01, token);
            case Id.TapWait:
                return RunTapWaitAsync(command, token);
            case Id.MonologueOn or Id.MonologueOff:
                return FadeMonologueBackAsync(command, token);
            case Id.Choice:
                return RunChoiceAsync(token);
            case Id.Still:
                return RunStillAsync(command, token);
            case Id.Title:
                return RunTitleAsync(command, token);
            case Id.Transition:
                return RunTransitionAsync(command, token);
            case Id.SubScene when command.GetSubSceneCommand() == 1:
                return RegisterPlayerAsync(token);
            case Id.BGShow:
                Pictures.ShowBackground(command.GetBGShowCommandBGIndex());
                break;
            case Id.BGShake:
                Pictures.ShakeBackground(command.GetBGShakeCommandStrength(), token);
                break;
            case Id.SoundPlay:
                _sounds.Play(command);
                break;
            case Id.SoundStop when (Param)command.GetSoundStopCommandType() == Param.BGM:
                _sounds.StopMusic(command.GetSoundStopBGMCommandFadeMilliSec());
                break;
            case Id.Effect2D or Id.Effect2DKill or Id.Effect3D or Id.Effect3DKill:
                RunEffect(command);
                break;
            case Id.Monologue:
                RunMonologue(command, token);
                break;
            case Id.PostEffect:
                PostEffects.Change((ZRNStoryCommandPostEffectId)command.GetPostEffectCommand(), command.floatParams[0], command.param02 / 1000f, token);
                break;
            case Id.TapSetting:
                // The window and the pace get the same value and so agree on whether taps are
                // disabled.
                _messageWindow._tapDisabled = Pace._tapDisabled = command.GetTapSetCommand();
                break;
            case Id.LabelJump:
                JumpTo(command.GetLabelJumpCommandLabelName());
                break;
            case Id.End:
                _storyEndCommand = command.GetEndCommand();
                // Moves past the last command, so whatever follows End in the script is not run.
                // The end code stays readable after play.
                _commandIndex = Commands.Count;
                break;
        }

        return Task.CompletedTask;
    }

    /// <summary>Searches forward only; without the label the episode ends.</summary>
    private void JumpTo(string label)
    {
        // Starting after the current command means that a repeated label resolves to its next
        // occurrence: from 4, with labels at 2 and 9, it finds 9. On the last command the start
        // equals Count, which FindIndex accepts and answers with -1.
        var index = Commands.FindIndex(_commandIndex + 1, command => command.commandId == Id.Label && command.GetLabelCommandLabelName() == label);
        _commandIndex = index < 0 ? Commands.Count : index;
    }

    private async Task RunTapWaitAsync(ZRNStoryCommandData command, CancellationToken token)
    {
        // The text and the heroes have to come to rest first; only then does the wait for a tap
        // begin.
        await Wait.Until(() => _messageWindow.IsIdle() && Cast.IsIdle, token);
        await Pace.WaitForTapAsync(command.param01, token);
    }

    private async Task RunChoiceAsync(CancellationToken token)
    {
        // Choices that follow each other form one question. With choices at 10, 11 and 12 the
        // index ends on 12, so the loop goes on at 13 and does not ask again.
        for (var i = _commandIndex; i < Commands.Count && Commands[i].commandId == Id.Choice; i++)
        {
            _choice.AddChoice(Commands[i].GetChoiceCommandTextId(), Commands[i].GetChoiceCommandLabelName());
            _commandIndex = i;
        }

        var (textId, label) = await _choice.StartChoice(token);
        if (!string.IsNullOrEmpty(textId))
        {
            _logWindow.AddLog(new() { textId = textId, isChoice = true });
        }

        // A choice without a label goes on with the command after the group.
        if (!string.IsNullOrEmpty(label))
        {
            JumpTo(label);
        }

        // The tap that picked the choice must not also end the next wait.
        Pace.ForgetTap();
    }

    /// <summary>Asks a new player for a name and an avatar, and waits until that screen has closed.</summary>
    private async Task RegisterPlayerAsync(CancellationToken token)
    {
        var scenes = SceneSystem.Instance!;
        // The tap flag doubles as the signal that the screen has closed; the wait at the end of
        // this method looks for it.
        var entry = new ZRNPlayerRegistrationSceneEntryParam { CheckTOU = false, OnSceneCloseAction = () => Pace._isTapWaiting = true };
        // The token ends the waiting here, not the loading of the scene itself.
        var response = await scenes.LoadSubSceneAsync<ZRNPlayerRegistrationController>(SceneKeyDef.ZRNPlayerRegistration, entry, scenes.CurrentMainScene).WaitAsync(token);
        // Play turns this into a script error with the line of the command.
        var registration = response?.LoadedScene ?? throw new InvalidOperationException("the registration did not open");
        registration.OnPlayerNameDecide = () => OnNameDecidedAsync().Forget("Registering the player");
        await Wait.Until(() => Pace._isTapWaiting, token);

        async Task OnNameDecidedAsync()
        {
            // The avatar screen opens only when loading the registered player reports success.
            if (await ZRNInitializeSceneController.LoadRegisteredPlayerAsync(this))
            {
                registration.OpenAvatarEdit();
            }
        }
    }
}
