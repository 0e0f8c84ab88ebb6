/*
 * Shows one story group as a banner and reports its id when clicked. Setup may run again for
 * another group, while Init binds the button and belongs to one call per instance, since a second
 * would make each click report twice. The click reads the record that was set last. A group is
 * open as soon as one of its stories is owned.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The banner of one group of stories.</summary>
public sealed partial class StoryListGroupCell : Component
{
    /// <summary>Offline, the groups below this id are open from the start.</summary>
    internal const int OfflineOpenGroups = 20000;

    [FromScene] private UIImage _bannerImage;
    [FromScene] private SceneObject _unselectableOverlay;
    [FromScene] private SceneObject _newObject;
    [FromScene] private UIButton _selectButton;
    [FromScene(Optional = true)] private UITextPro? _nameText;
    private readonly Subject<int> _onSelected = new();
    private readonly List<StoryModel> _storyModels = [];
    private StoryGroupMasterRecord? init_Record;

    /// <summary>The group's id, on every click.</summary>
    public Observable<int> OnSelected => _onSelected;

    public void Setup(StoryGroupMasterRecord? record)
    {
        // With null the earlier record and look stay; ZRNStoryListCall has hidden the cell by
        // then.
        if (record == null)
        {
            return;
        }

        init_Record = record;
        StoryModel.GetAllModelsByGroupId(record.StoryGroupId, _storyModels);
        var isOffline = DebugSettingsAsset.IsOffline;
        // Offline, group 19999 is open without an owned story, while 20000 needs one.
        var isReleased = _storyModels.Exists(story => story.Inventory.Owned) || (isOffline && record.StoryGroupId < OfflineOpenGroups);
        _bannerImage.LoadHidden(record.StoryGroupAsset);
        _nameText?.TextId = record.StoryGroupNameTextId;
        _unselectableOverlay.SetActive(!isReleased);
        _newObject.SetActive(!isOffline && _storyModels.Exists(story => story.Inventory.Owned && story.IsNoRead));
        _selectButton.Interactable = isReleased;
    }

    public void Init() => _selectButton.OnAcceptedClickAsObservable().Where(_ => init_Record != null).Subscribe(_ => _onSelected.OnNext(init_Record!.StoryGroupId)).AddTo(this);

    protected override void OnDestroy() => _onSelected.Dispose();
}
