/*
 * Ties a toggle to a text colour and a panel. The toggle is the only state: TrunOn just sets it,
 * and Follow reacts to its values. The panel can be exchanged while the tab is in use.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>A tab of the live preparation. Its panel is shown exactly while it is on.</summary>
public sealed partial class ZRNSongSelectSongDetailTab : Component
{
    [FromScene] private Toggle _toggle;
    [FromScene] private SceneObject _viewObject;
    [FromScene] private TabType _tabType;
    [FromScene] private UITextPro _text;
    [FromScene] private Color _selectedTextColor;
    [FromScene] private Color _unSelectedTextColor;

    public enum TabType { DeckEdit, CostumeEdit }

    public Action<ZRNSongSelectSongDetailTab>? OnSelected { get; set; }

    public SceneObject ViewObject => _viewObject;

    public TabType Type => _tabType;

    public void TrunOn() => _toggle.IsOn = true;

    public void SetText(string textId) => _text.TextId = textId;

    public void SetViewObject(SceneObject view)
    {
        // Follow only knows the current panel, so a replaced one has to be hidden here or it would
        // stay on screen.
        if (view != _viewObject)
        {
            _viewObject.SetActive(false);
        }

        _viewObject = view;
        // The toggle does not change here, so Follow is not called and the new panel must take
        // over its state directly.
        view.SetActive(_toggle.IsOn);
    }

    protected override void OnWake() => _toggle.Values().Subscribe(Follow).AddTo(this);

    private void Follow(bool isOn)
    {
        _text.Color = isOn ? _selectedTextColor : _unSelectedTextColor;
        _viewObject.SetActive(isOn);
        // Only switching on is reported.
        if (isOn)
        {
            OnSelected?.Invoke(this);
        }
    }
}
