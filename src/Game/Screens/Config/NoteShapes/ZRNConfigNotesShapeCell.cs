/*
 * Shows one note look and reports its id when its button is clicked. Setup may run again with
 * another view model as pages turn, while the click handler is attached once and reads the id that
 * the cell holds at that moment.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>One look of the notes to choose.</summary>
public sealed class ZRNConfigNotesShapeCell : Component
{
    [FromScene] private UIButton _button;
    [FromScene] private Image _noteImage;
    [FromScene] private SceneObject _selectCursor;
    private readonly Subject<int> _onSelected = new();
    private bool _initialized;

    public Observable<int> OnSelected => _onSelected;

    public int NotePattarnId { get; private set; }

    public void Setup(ViewModel viewModel)
    {
        NotePattarnId = viewModel.NotePatternId;
        _noteImage.Sprite = viewModel.TapNoteUI;
        _selectCursor.SetActive(viewModel.IsSelect);
        // The list sets its cells up on every redraw; without this flag each redraw would add a
        // handler, and one click would report the id several times.
        if (!_initialized)
        {
            _initialized = true;
            _button.OnAcceptedClickAsObservable().Subscribe(_ => _onSelected.OnNext(NotePattarnId)).AddTo(this);
        }
    }

    protected override void OnDestroy() => _onSelected.Dispose();

    public sealed record ViewModel(int NotePatternId, Sprite? TapNoteUI)
    {
        public bool IsSelect { get; set; }
    }
}
