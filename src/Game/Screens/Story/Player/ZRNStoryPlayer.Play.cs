using Tempolane.Engine;
using Vay.Initialize;
using Id = Vay.ZRNStoryCommandId;
using Param = Vay.ZRNStoryCommandParamId;

namespace Vay;

// The command loop and the commands that steer it.
public sealed partial class ZRNStoryPlayer
{
    private int _commandIndex;

    private List<ZRNStoryCommandData> Commands => _storyData!.Commands;

    /// <summary>Plays the loaded episode. A skip or an abort ends it normally.</summary>
    /// <param name="fromLabel">Where it begins; none for its first line.</param>
    /// <exception cref="StoryScriptException">A command failed.</exception>
    public async Task Play(string? fromLabel = null)
    {
        if (!IsLoaded || IsPlaying)
        {
            return;
        }

        DownloadCheck.MarkDone();
        _isTapWaiting = _isTimeWaiting = _isSkipped = _isTransition = _touchDetected = false;
        IsPlaying = true;
        _showingHeroModels.Clear();
        _playingCompositeDisposable.Add(ZRNStoryMessageBroker.OnTap(() => _touchDetected = !_tapDisabled));
        _logWindow.ClearLog();

        var script = _storyData!;
        var token = (_playingCancellationTokenSource = new CancellationTokenSource()).Token;
        ZRNStoryCommandData? command = null;
        try
        {
            _commandIndex = -1;
            if (fromLabel != null)
            {
                JumpTo(fromLabel);
            }

            for (_commandIndex++; _commandIndex < script.Commands.Count; _commandIndex++)
            {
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
            throw new StoryScriptException(script.FileName, command?.Line ?? 0, failure.Message, failure);
        }
        finally
        {
            _playingCompositeDisposable.Clear();
            _playingCancellationTokenSource.Dispose();
            _playingCancellationTokenSource = null;
            _timeWaitDisposable.Disposable = _autoPlayWaitDisposable.Disposable = null;
            _isTapWaiting = _isTimeWaiting = IsPlaying = false;
        }
    }

    /// <summary>Runs a command. The task is complete at once unless the command waits.</summary>
    private Task RunAsync(ZRNStoryCommandData command, CancellationToken token)
    {
        switch (command.commandId)
        {
            case Id.Hero:
                return RunHeroAsync(command, token);
            case Id.Message:
                return RunMessageAsync(command, token);
            case Id.Wait:
                return WaitForTimeAsync(command.param01, token);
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
                _bgImage.Sprite = Prepared(_bgSprites, command.GetBGShowCommandBGIndex(), "background")?.Result;
                break;
            case Id.BGShake:
                ShakeBackground(command.GetBGShakeCommandStrength(), token);
                break;
            case Id.SoundPlay:
                PlaySound(command);
                break;
            case Id.SoundStop when (Param)command.GetSoundStopCommandType() == Param.BGM:
                Bgm?.SetEnvelopeReleaseTime(command.GetSoundStopBGMCommandFadeMilliSec());
                Bgm?.StopBgm(unloadBank: false);
                break;
            case Id.Effect2D or Id.Effect2DKill or Id.Effect3D or Id.Effect3DKill:
                RunEffect(command);
                break;
            case Id.Monologue:
                RunMonologue(command, token);
                break;
            case Id.PostEffect:
                RunPostEffect(command, token);
                break;
            case Id.TapSetting:
                _messageWindow._tapDisabled = _tapDisabled = command.GetTapSetCommand();
                break;
            case Id.LabelJump:
                JumpTo(command.GetLabelJumpCommandLabelName());
                break;
            case Id.End:
                _storyEndCommand = command.GetEndCommand();
                _commandIndex = Commands.Count;
                break;
        }

        return Task.CompletedTask;
    }

    /// <summary>Searches forward only; without the label the episode ends.</summary>
    private void JumpTo(string label)
    {
        var index = Commands.FindIndex(_commandIndex + 1, command => command.commandId == Id.Label && command.GetLabelCommandLabelName() == label);
        _commandIndex = index < 0 ? Commands.Count : index;
    }

    private async Task RunTapWaitAsync(ZRNStoryCommandData command, CancellationToken token)
    {
        await Wait.Until(() => _messageWindow.IsIdle() && _models.TrueForAll(static model => model.IsIdle), token);
        await WaitForTapAsync(command.param01, token);
    }

    private async Task RunChoiceAsync(CancellationToken token)
    {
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

        if (!string.IsNullOrEmpty(label))
        {
            JumpTo(label);
        }

        _touchDetected = false;
    }

    private void PlaySound(ZRNStoryCommandData command)
    {
        switch ((Param)command.GetSoundPlayCommandType())
        {
            case Param.SE:
                Sound?.Play(command.GetSoundPlaySECommandCueName(), command.GetSoundPlaySECommandBankName());
                break;
            case Param.BGM:
                Bgm?.PlayBgm(command.GetSoundPlayBGMCommandCueName(), command.GetSoundPlayBGMCommandBankName());
                break;
            case Param.Voice:
                PlayVoice(command.GetSoundPlayVoiceCommandBankName(), command.GetSoundPlayVoiceCommandCueName());
                break;
        }
    }

    /// <summary>Asks a new player for a name and an avatar, and waits until that screen has closed.</summary>
    private async Task RegisterPlayerAsync(CancellationToken token)
    {
        var scenes = SceneSystem.Instance!;
        var entry = new ZRNPlayerRegistrationSceneEntryParam { CheckTOU = false, OnSceneCloseAction = () => _isTapWaiting = true };
        var response = await scenes.LoadSubSceneAsync<ZRNPlayerRegistrationController>(SceneKeyDef.ZRNPlayerRegistration, entry, scenes.CurrentMainScene).WaitAsync(token);
        var registration = response?.LoadedScene ?? throw new InvalidOperationException("the registration did not open");
        registration.OnPlayerNameDecide = () => OnNameDecidedAsync().Forget("Registering the player");
        await Wait.Until(() => _isTapWaiting, token);

        async Task OnNameDecidedAsync()
        {
            if (await ZRNInitializeSceneController.LoadRegisteredPlayerAsync(this))
            {
                registration.OpenAvatarEdit();
            }
        }
    }
}
