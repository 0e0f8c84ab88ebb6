/*
 * Offers branches on a fixed set of buttons and reports the one that was clicked. AddChoice runs
 * once per option, before StartChoice; it fills the next free button and subscribes a handler that
 * writes the selection fields. StartChoice waits for that, then removes the handlers, hides the
 * buttons and resets the count, so the next round begins at the first button.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The buttons with which the reader picks a branch.</summary>
public sealed class ZRNStoryChoice : Component
{
    private readonly CompositeDisposable _compositeDisposable = [];

    [FromScene] private UIButton[] _buttons = [];
    [FromScene] private ZRNStoryTextManager _textManager;

    private int _numChoices;
    private bool _selected;
    private string _selectedLabel = "";
    private string _selectedTextId = "";

    /// <summary>Choices beyond the number of buttons are dropped.</summary>
    public void AddChoice(string textId, string label)
    {
        if (_numChoices == _buttons.Length)
        {
            return;
        }

        var button = _buttons[_numChoices++];
        button.SetActive(true);
        button.SetButtonText(_textManager.GetText(textId));
        button.OnAcceptedClickAsObservable(autoGuard: true)
            .Subscribe(_ => (_selected, _selectedLabel, _selectedTextId) = (true, label, textId))
            .AddTo(_compositeDisposable);
    }

    /// <summary>Waits for a button to be pressed.</summary>
    public async Task<(string TextId, string Label)> StartChoice(CancellationToken token)
    {
        (_selected, _selectedLabel, _selectedTextId) = (false, "", "");
        await Wait.Until(() => _selected, token);
        GlobalCanvasManager.Instance.Alive()?.InputGuard.Deactivate();
        // Clear disposes the click handlers but leaves the container usable for the next round,
        // which Dispose would not.
        _compositeDisposable.Clear();
        Array.ForEach(_buttons, button => button.SetActive(false));
        _numChoices = 0;
        return (_selectedTextId, _selectedLabel);
    }

    protected override void OnWake() => Own(_compositeDisposable);
}
