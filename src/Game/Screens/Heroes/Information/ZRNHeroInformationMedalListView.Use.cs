/*
 * Spends a hero's medals with one request and then plays the result as a count-up. UpdateMedalUse
 * guards the start, UseAsync sends the request and puts the reply into the models, and
 * CountUpAsync moves _currentMedalUse up to _finishMedalUse medal by medal. The outcome then goes
 * out through OnFinishedUseMedal. _use stands for the running use, and CancelCountUp ends it.
 * Holding the speed-up button changes the pace fields, which the loop reads afresh on every tick.
 */
using PBAApiHeroMedalUse;
using PBCommonObject;
using R3;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

// Spends all medals in one request, then counts them up on screen.
public sealed partial class ZRNHeroInformationMedalListView
{
    /// <summary>Faster ticks stay silent, or their sounds would pile up.</summary>
    private const double ShortestSoundGap = 0.04;

    private readonly Subject<(List<CommonObject>? Rewards, List<int>? NoteBonusIds)> _onFinishedUseMedal = new();

    [FromScene] private UIButton _medalUseSpeedUpButton;
    [FromScene(Optional = true)] private int _speedUpSpan = 2500;
    [FromScene(Optional = true)] private float _countUpSpeed1 = 0.05f;
    [FromScene(Optional = true)] private float _countUpSpeed2 = 0.01f;
    [FromScene(Optional = true)] private int _consumeAmount3 = 10;
    [FromScene(Optional = true)] private int _consumeAmount4 = 20;
    [FromScene(Optional = true)] private int _consumeAmount5 = 50;
    [FromScene(Optional = true)] private int _consumeAmount6 = 100;

    /// <summary>
    /// Counts the repeats of the present hold of the button; letting go sets it back to 0.
    /// </summary>
    private int currentConsumeMedalSpeed;
    private float _countUpTimespan;
    private int _medalConsumeAmount = 1;
    private int _finishMedalUse;
    private CancellationTokenSource? _use;

    /// <summary>Both lists are null when no medal was used.</summary>
    public Observable<(List<CommonObject>? Rewards, List<int>? NoteBonusIds)> OnFinishedUseMedal => _onFinishedUseMedal;

    public void ResetCurrentConsumeMedalSpeed() => (currentConsumeMedalSpeed, _countUpTimespan, _medalConsumeAmount) = (0, _countUpSpeed1, 1);

    /// <summary>Ends a running medal use without a report. What the server has paid stays paid.</summary>
    public void CancelCountUp()
    {
        var use = _use;
        // Cleared before Cancel, because the cancelled run may continue at once; its finally block
        // then finds that _use is not its own and leaves the shared state alone.
        _use = null;
        use?.Cancel();
        _medalUseSpeedUpButton.SetActive(false);
    }

    public async Task UpdateMedalUse()
    {
        if (_use != null)
        {
            return;
        }

        // Nothing to spend, or the last step already reached: listeners still get a report, so
        // whatever waits for the end of the use can go on. Open must have set the counts before
        // this is called.
        if (DebugSettingsAsset.IsOffline || _currentMedalHave <= 0 || _model.GetCurrentMedalStep(_currentMedalUse) >= _stepNum)
        {
            _onFinishedUseMedal.OnNext((null, null));
            return;
        }

        // Linked to DestroyToken, so the count-up ends with the view as well as through
        // CancelCountUp.
        using var use = _use = CancellationTokenSource.CreateLinkedTokenSource(DestroyToken);
        (List<CommonObject>?, List<int>?) outcome;
        _medalUseSpeedUpButton.SetActive(true);
        ZRNHeroInformationSceneController.SetHeaderUsable(false);
        try
        {
            outcome = await UseAsync(_model, use.Token);
        }
        finally
        {
            // After a cancel and a new Open, _use may already belong to a later run, whose button,
            // pace and header must not be reset by this one.
            if (_use == use)
            {
                _use = null;
                _medalUseSpeedUpButton.Alive()?.SetActive(false);
                ResetCurrentConsumeMedalSpeed();
                ZRNHeroInformationSceneController.SetHeaderUsable(true);
            }
        }

        // A cancelled run throws out of the try block and doesn't get here, which is why
        // cancelling makes no report.
        _onFinishedUseMedal.OnNext(outcome);
    }

    private void BindSpeedUpButton()
    {
        ResetCurrentConsumeMedalSpeed();
        _medalUseSpeedUpButton.OnAcceptedPressAsObservable(playSE: false).Subscribe(press => press.WhenLetGo(ResetCurrentConsumeMedalSpeed)).AddTo(this);
        _medalUseSpeedUpButton.OnAcceptedRepeatAsObservable(_speedUpSpan).Subscribe(_ =>
        {
            _countUpTimespan = _countUpSpeed2;
            // With the default values, the first repeat only shortens the wait and still takes 1
            // medal per tick; the next ones take 10, 20 and 50, and from the fifth on it is 100.
            _medalConsumeAmount = ++currentConsumeMedalSpeed switch { 1 => 1, 2 => _consumeAmount3, 3 => _consumeAmount4, 4 => _consumeAmount5, _ => _consumeAmount6 };
        }).AddTo(this);
    }

    private async Task<(List<CommonObject>?, List<int>?)> UseAsync(HeroModel hero, CancellationToken token)
    {
        // Sent without the run's token: the server may already have spent the medals, so the reply
        // has to be awaited and applied even if the screen has moved on.
        var result = await GameHttp.I.Send(new PBAApiHeroMedalUseReq { HeroInfoId = hero.Id }, cancellationToken: CancellationToken.None);
        if (result is not { Succeeded: true, Resp: { HeroMedalUseResult: HeroMedalUseResult.Success } response })
        {
            token.ThrowIfCancellationRequested();
            return (null, null);
        }

        // Has to be read before the reply is written into the hero, as it is the starting point of
        // the count-up and of the range of new steps.
        var usedBefore = hero.UsedMedalCount;
        hero.TranslateFromServerData(response);
        if (response.ItemInfo is { } medals)
        {
            ItemModel.Get(medals.ItemInfoId).count = medals.ItemCount;
        }

        RewardModel.ReceiveAll(response.RewardCOList);
        // The models are up to date by now, so a cancel from here on costs nothing but the
        // display.
        token.ThrowIfCancellationRequested();
        (_currentMedalUse, _finishMedalUse) = (usedBefore, response.HeroMedalItemCount);
        GuardedScenes.LowerGuard();
        // Covers the steps newly reached: going from step 3 to step 5 gives 4 to 5. If no step was
        // reached, the first lies above the last and the list stays empty.
        var (firstStep, lastStep) = (hero.GetCurrentMedalStep(usedBefore) + 1, hero.GetCurrentMedalStep());
        var noteBonusIds = hero.MedalStepMaster!.Where(step => step.Key >= firstStep && step.Key <= lastStep).Select(step => step.Value.NoteBonusInfoId).Where(id => id != 0).ToList();
        await CountUpAsync(token);
        return ([.. response.RewardCOList], noteBonusIds);
    }

    private async Task CountUpAsync(CancellationToken token)
    {
        var (step, surplus) = (_model.GetCurrentMedalStep(_currentMedalUse), _model.GetSurplusMedalCount(_currentMedalUse));
        var (nextPage, nextSoundAt) = (false, 0.0);
        while (_currentMedalUse < _finishMedalUse)
        {
            // The second condition cuts the last batch short, so a pace of 100 can't run past the
            // final count.
            for (var taken = 0; taken < _medalConsumeAmount && _currentMedalUse < _finishMedalUse; taken++)
            {
                // The turn waits until another medal is taken, so the finished page stays up while
                // its last effect plays, and remains if no medal follows.
                if (nextPage)
                {
                    await Wait.While(() => _shownCells > 0 && _medalCells[_shownCells - 1].IsPlayingEffect, token);
                    TurnTo(step / MedalCountByPage, playEffect: true);
                    nextPage = false;
                }

                (_currentMedalHave, _currentMedalUse, surplus) = (_currentMedalHave - 1, _currentMedalUse + 1, surplus + 1);
                // With 29 over and 30 needed, the next medal raises the step and leaves a surplus
                // of 0. After the last step there is no next record, and the surplus just grows.
                if (_model.MedalStepMaster!.GetValueOrDefault(step + 1) is { } next && surplus >= next.NeedItemCount)
                {
                    (step, surplus) = (step + 1, surplus - next.NeedItemCount);
                    // Page size 10 makes step 10 turn to page 1, which starts with step 11; the
                    // last step of all does not turn the page.
                    nextPage = step % MedalCountByPage == 0 && step != _stepNum;
                }
            }

            foreach (var cell in _medalCells.Take(_shownCells))
            {
                cell.UpdateView(step, surplus, playEffect: true);
            }

            if (GameTime.Now >= nextSoundAt)
            {
                nextSoundAt = GameTime.Now + ShortestSoundGap;
                SoundManager.Instance.Alive()?.PlayByCueId("SE_System_HeroMedal");
            }

            // The cells were updated just above, so this refreshes the medal count and bonuses
            // without dealing the page again.
            UpdateView(updatePage: false, playEffect: true);
            await Wait.Seconds(_countUpTimespan, token);
        }
    }
}
