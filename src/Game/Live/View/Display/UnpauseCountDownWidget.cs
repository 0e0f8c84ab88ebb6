using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Counts down before a paused song goes on.</summary>
public sealed class UnpauseCountDownWidget : Component
{
    [FromScene] private RichText _unpauseCountDownText;
    [FromScene(Optional = true)] private Animator? _animator;
    private int _stateNameHash_play;
    private int _countDownNum = 3;

    public bool IsEnded { get; private set; }

    public void Setup()
    {
        if (_animator.IsAlive())
        {
            _animator.Speed = 1 / Math.Max(IngameSettingsAsset.UseAsset?.UnpauseCountDownDuration ?? 1, 0.01f);
            _stateNameHash_play = Animator.Hash("UnpauseCountDownBase");
        }

        Object.SetActive(false);
    }

    public void Play(int startCount)
    {
        IsEnded = false;
        _countDownNum = startCount;
        _unpauseCountDownText.Enabled = true;
        Object.SetActive(true);
        CountDown().Forget("The count-down of the resume");
    }

    private async Task CountDown()
    {
        for (var number = _countDownNum; number > 0; number--)
        {
            _unpauseCountDownText.SetNumber(number);
            if (_animator.IsAlive())
            {
                _animator.Play(_stateNameHash_play);

                // The state that was asked for shows from the next frame on.
                await Wait.Frame(DestroyToken);
                await Wait.Until(() => _animator.State().NormalizedTime >= 1, DestroyToken);
            }
        }

        Object.SetActive(false);
        IsEnded = true;
    }
}
