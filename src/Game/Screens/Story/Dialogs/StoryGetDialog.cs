/*
 * Presents received stories in one of two layouts: a lone story fills the ready-made cell,
 * anything else gets a list with one copied cell per story. Set replaces the title and message,
 * and Setup fills the cells.
 */
using PBCommonObject;
using Tempolane.Engine;

namespace Vay;

/// <summary>Announces stories that the player has just received.</summary>
public sealed class StoryGetDialog : BaseDialog
{
    [FromScene] private UITextPro _messageText;
    [FromScene] private StoryGetCell _storyGetCellOnly;
    [FromScene] private SceneObject _storyListRoot;
    [FromScene] private Transform _storyListCellContent;
    [FromScene] private StoryGetCell _storyGetCellPrefab;

    /// <summary>An empty id keeps the template's text.</summary>
    public void Set(string titleId, string messageId)
    {
        if (!string.IsNullOrEmpty(titleId))
        {
            SetTitleTextById(titleId);
        }

        if (!string.IsNullOrEmpty(messageId))
        {
            _messageText.TextId = messageId;
        }
    }

    /// <summary>Rewards of other kinds are skipped.</summary>
    public void Setup(IReadOnlyList<CommonObject> items)
    {
        // True just for a list of exactly one item that is a story. A story together with one
        // other reward makes two items, so it appears as a list with one cell.
        var isSingle = items is [{ ComIdType: ComIdType.Story }];
        _storyGetCellOnly.Object.SetActive(isSingle);
        _storyListRoot.SetActive(!isSingle);
        foreach (var item in items.Where(item => item.ComIdType == ComIdType.Story))
        {
            (isSingle ? _storyGetCellOnly : _storyGetCellPrefab.Copy(_storyListCellContent)).Setup(item);
        }
    }
}

public sealed partial class NewDialogManager
{
    public StoryGetDialog? OpenStoryGetDialog(SceneObject? lifetimeParent = null) => LoadAndCreateDialog<StoryGetDialog>("StoryGetDialog", _parentOverlay, lifetimeParent);
}
