/*
 * Lets the player change how automatic lives are shown and heard. InitButtons copies the saved
 * values into four segmented controls, which alone hold the choices until Decide writes them to
 * the model, saves it and closes.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Frame rate, note sounds, phrases and likes of automatic lives. They are saved only on OK.</summary>
public sealed class AutoLiveDetailDialog : BaseDialog
{
    [FromScene] private ZRNConfigSegmentedControl _fpsButton;
    [FromScene] private ZRNConfigSegmentedControl _noteSeButton;
    [FromScene] private ZRNConfigSegmentedControl _commentButton;
    [FromScene] private ZRNConfigSegmentedControl _favoButton;
    [FromScene] private UIButton _decideButton;

    protected override void InitButtons()
    {
        base.InitButtons();
        var saved = AutoLiveDetailModel.Get();
        Show(_fpsButton, (int)saved.AutoLiveFPS);
        Show(_noteSeButton, saved.NoteSe ? 1 : 0);
        Show(_commentButton, saved.Comment ? 1 : 0);
        Show(_favoButton, saved.Favo ? 1 : 0);
        _decideButton.OnAcceptedClickAsObservable().Subscribe(_ => Decide()).AddTo(this);
    }

    private static void Show(ZRNConfigSegmentedControl control, int index)
    {
        // Initialize comes before the selection, which is set without notifying, as showing a
        // saved value is not a choice of the player.
        control.Initialize();
        control.SetSelectWithoutNotify(index);
    }

    private void Decide()
    {
        var saved = AutoLiveDetailModel.Get();
        // The segment's index is cast straight to the enum, so the segments must stand in the
        // order of its values.
        saved.AutoLiveFPS = (AutoLiveDetailEntity.AutoLiveFPS)_fpsButton.currentIndex;
        (saved.NoteSe, saved.Comment, saved.Favo) = (_noteSeButton.currentIndex != 0, _commentButton.currentIndex != 0, _favoButton.currentIndex != 0);
        AutoLiveDetailModel.SaveLocalData();
        Close();
    }
}
