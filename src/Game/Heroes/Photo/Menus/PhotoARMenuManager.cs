/*
 * Switches between two sets of controls and keeps at most one of four panels open. OnFirstFrame
 * sets the starting state and connects the buttons; after that SetAfterSpawn swaps the sets. Panel
 * clicks go through Flip to ShowOnly, and the open panel is read from the scene objects
 * themselves, not from a field.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Shows the controls for before or after the placement, one panel at a time, and hides everything for a clear view.</summary>
public sealed class PhotoARMenuManager : Component
{
    [FromScene] private SceneObject _menuRoot;
    [FromScene] private UIButton _uiOnOffButton;
    [FromScene] private SceneObject _beforeSpawn;
    [FromScene] private SceneObject _AfterSpawn;
    [FromScene] private UIButton _charaButton;
    [FromScene] private UIButton _editButton;
    [FromScene] private UIButton _effectButton;
    [FromScene] private UIButton _filterButton;
    [FromScene] private SceneObject _charaMenuRoot;
    [FromScene] private SceneObject _editMenuRoot;
    [FromScene] private SceneObject _effectMenuRoot;
    [FromScene] private SceneObject _filterMenuRoot;

    /// <summary>Marks the button of the open panel; in the order of the buttons.</summary>
    [FromScene] private List<SceneObject> _openMarks = [];

    private (UIButton Button, SceneObject Panel)[] Panels =>
        [(_charaButton, _charaMenuRoot), (_editButton, _editMenuRoot), (_effectButton, _effectMenuRoot), (_filterButton, _filterMenuRoot)];

    /// <summary>
    /// OnFirstFrame puts the earlier controls back, so this call has to come after it.
    /// </summary>
    public void SetAfterSpawn()
    {
        _beforeSpawn.SetActive(false);
        _AfterSpawn.SetActive(true);
    }

    protected override void OnFirstFrame()
    {
        _beforeSpawn.SetActive(true);
        _AfterSpawn.SetActive(false);
        ShowOnly(null);
        // Only the root is switched, so a panel that was open is open again when the menu returns.
        _uiOnOffButton.OnAcceptedShortClickAsObservable().Subscribe(_ => _menuRoot.SetActive(!_menuRoot.ActiveSelf)).AddTo(this);
        foreach (var (button, panel) in Panels)
        {
            button.OnAcceptedClickAsObservable().Subscribe(_ => Flip(panel)).AddTo(this);
        }
    }

    private void Flip(SceneObject panel)
    {
        // A click on the open panel's button closes it.
        ShowOnly(panel.ActiveSelf ? null : panel);
        Get<PhotoARObjectManager>()?.CloseLists();
    }

    private void ShowOnly(SceneObject? shown)
    {
        // Zip ends with the shorter list, so a panel is switched only if it has a mark at its
        // position.
        foreach (var ((_, panel), mark) in Panels.Zip(_openMarks))
        {
            panel.SetActive(panel == shown);
            mark.SetActive(panel == shown);
        }
    }
}
