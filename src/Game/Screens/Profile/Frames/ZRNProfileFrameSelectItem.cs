/*
 * Shows one frame as a selectable item and reports clicks as its frame ID. Setup fills the item
 * and can be called again to reuse it.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The player's name plate in one of the owned frames.</summary>
public sealed class ZRNProfileFrameSelectItem : Component
{
    [FromScene] private ZRNAvatarFrame _frame;
    [FromScene] private UIButton _button;
    [FromScene] private SceneObject _selectedCursor;

    public int FrameId { get; private set; }

    /// <summary>
    /// Reads FrameId at each click, so a subscription stays right after another Setup.
    /// </summary>
    public Observable<int> OnClickedAsObservable() => _button.OnAcceptedClickAsObservable().Select(_ => FrameId);

    public void Setup(long playerId, string playerName, int favoValue, int frameId)
    {
        FrameId = frameId;
        // Frame ID 0 marks an unused item, which is hidden and not drawn.
        Object.SetActive(frameId != 0);
        if (frameId != 0)
        {
            _frame.SetCanvasOverride(false);
            _frame.SetPlayerData(playerId, playerName, favoValue, frameId, null, showIconIfSelf: false);
        }
    }

    public void SetSelected(bool isSelected) => _selectedCursor.SetActive(isSelected);
}
