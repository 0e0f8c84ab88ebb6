using System.Collections;
using Tempolane.Engine;

namespace Vay;

// Names and labels on the avatars' frames fade in turn, all frames together.
public sealed partial class ZRNHomeMenuController
{
    [FromScene] private float _cycle = 1;
    [FromScene] private float _wait = 2;

    private float _time;
    private float _previousAlpha = 1;

    /// <summary>1 while the opacity rises, -1 while it falls.</summary>
    private int _upDwenFlg;

    /// <summary>A peak was passed, so the next step holds.</summary>
    private bool _waitFlg;

    /// <summary>A hold is running.</summary>
    private bool _flashingFlg;

    /// <summary>True shows the names, false the labels.</summary>
    private bool _canvas;
    private Routine? _currentRoutine;

    private void UpdateFlashing()
    {
        var latest = Scenes.GetLatestSceneKey();
        if (_SceneKey != latest)
        {
            // Also when a screen opens, so that no half-faded names stay behind it.
            _SceneKey = latest;
            FlashingStop();
        }

        if (latest != SceneKeyDef.HomeMenu || MenuState != ZRNGrandMenuEnum.Home)
        {
            return;
        }

        if (PlayerController.Player.ConfigDataUseCase.Model is not { InfoSettingNameLabel: false })
        {
            FlashingStop();
        }
        else if (!_flashingFlg)
        {
            FlashingMove();
        }
    }

    private void FlashingMove()
    {
        if (_waitFlg)
        {
            _flashingFlg = true;
            ShowFlashing(1);
            _currentRoutine ??= StartRoutine(FlashingReMove());
            return;
        }

        _time = (_time + GameTime.Delta) % _cycle;
        var alpha = 0.5f * MathF.Cos(MathF.Tau * _time / _cycle) + 0.5f;
        var isFalling = _previousAlpha > alpha;
        _waitFlg = isFalling && _upDwenFlg > 0;
        _canvas ^= !isFalling && _upDwenFlg < 0;
        _upDwenFlg = isFalling ? -1 : 1;
        ShowFlashing(alpha);
    }

    private IEnumerator FlashingReMove()
    {
        for (var held = 0f; held < _wait; held += GameTime.Delta)
        {
            yield return null;
        }

        _waitFlg = _flashingFlg = false;
        _currentRoutine = null;
    }

    private void FlashingStop()
    {
        _avatars.ForEach(static avatar => avatar.FlashingStop());
        _flashingFlg = false;
        _canvas = true;
    }

    private void ShowFlashing(float alpha)
    {
        _previousAlpha = alpha;
        foreach (var avatar in _avatars)
        {
            avatar.FlashingAnim(alpha, _canvas);
        }
    }
}
