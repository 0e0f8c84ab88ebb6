/*
 * Presents what a medal use brought and opens the hero's story, profile and voice dialogs.
 * OnFinishedUseMedal sets the order: reward items, the mark for new stories, note bonuses, the
 * hero's reaction, and finally the report to the scene controller and the start of the idle
 * actions. Each dialog in that row is awaited before the next opens. The hero id, the loading
 * state and the idle flag are shared with the code that runs the figure.
 */
using PBCommonObject;
using Tempolane.Engine;
using SceneType = ExcelAsset.HeroVoicePattern.SceneType;

namespace Vay;

// What a medal use brought, and the hero's stories, profile and voices.
public sealed partial class ZRNHeroInformationMedalView
{
    public const int TutorialStoryID = GameInstance.TutorialStoryId;

    private const string ItemDialogTitleId = "TXT_UI@HeroMedal_GetItem_Header01";
    private const string ItemDialogMessageId = "TXT_UI@HeroMedal_GetItem_Message01";
    private const string StoryGetDialogTitleId = "TXT_UI@HeroMedal_GetStory_Header01";
    private const string StoryGetDialogMessageId = "TXT_UI@HeroMedal_GetStory_Message01";
    private const string StoryRewardTitleId = "TXT_UI@Story_Reward01";
    private const string StoryRewardMessageId = "TXT_UI@Mission_ConfirmText";

    [FromScene] private UIButton _storyButton;
    [FromScene] private SceneObject _storyNoticeObject;
    [FromScene] private StoryListDialog _storyListDialogPrefab;
    [FromScene] private UIButton _heroInfoButton;
    [FromScene] private HeroInfoDialog _heroInfoDialogPrefab;
    [FromScene] private UIButton _voiceButton;
    [FromScene] private SceneObject _voiceNoticeObject;
    [FromScene] private VoiceDialog _voiceDialogPrefab;

    public void OpenStoryListDialog(int storyInfoId) => NewDialogManager.I.OpenDialogOverlay(_storyListDialogPrefab, Object)
        .Setup(_heroInfoId, storyInfoId, HomeMenu.EntryParam.RebuildScene.FromHeroInformationStoryList, _onPreGoToStorySceneAsync);

    /// <summary>Shows a delivered reward, once.</summary>
    public void GetStoryReward(int storyInfoId)
    {
        // A story id of 0, or a story with no delivered reward waiting, opens nothing. The dialog
        // isn't awaited, so the caller goes on at once.
        if (storyInfoId != 0 && StoryModel.Get(storyInfoId).DeliveredReward.Get() is { } reward)
        {
            ItemGetOnlyDialogOpen(reward.ToCommonObject(), StoryRewardTitleId, StoryRewardMessageId).Forget("Showing the reward of a story");
        }
    }

    public void OpenHeroInfoDialog() => NewDialogManager.I.OpenDialogOverlay(_heroInfoDialogPrefab, Object).Setup(_heroInfoId);

    public void OpenVoiceDialog() => NewDialogManager.I.OpenDialogOverlay(_voiceDialogPrefab, Object).Setup(_hero3DModel);

    private void NewStoryCheck(int heroId)
    {
        // With hero id 0 or offline, the mark and the story button stay as they are; this is not a
        // way to switch them off.
        if (heroId != 0 && !DebugSettingsAsset.IsOffline)
        {
            // One owned, unread story is enough for the mark, but the tutorial story doesn't
            // count.
            _storyNoticeObject.SetActive(HeroModel.Get(heroId).GetStories().Exists(story => story.Inventory.Owned && story.IsNoRead && story.Id != TutorialStoryID));
            _storyButton.Interactable = true;
        }
    }

    /// <summary>
    /// Null lists mean that no medal was used. Dialogs and reaction are then left out, but the
    /// controller is still told and the idle actions still start.
    /// </summary>
    private async Task OnFinishedUseMedal(List<CommonObject>? rewardItems, List<int>? noteBonusIds)
    {
        GuardedScenes.LowerGuard();
        await OpenRewardItems(rewardItems ?? []);
        // Runs after the reward dialogs, so the mark appears once a story just won has been
        // presented.
        NewStoryCheck(_heroInfoId);
        var hasBonus = noteBonusIds is { Count: > 0 };
        if (hasBonus)
        {
            await OpenRewardNote(noteBonusIds!);
        }

        if (hasBonus || rewardItems is { Count: > 0 })
        {
            // The end of a load sets the idle flag to true and resets the reaction state, so the
            // reaction has to wait until that is over.
            await Wait.While(() => IsLoading, DestroyToken);
            // Marks the coming reaction as no idle action; otherwise a tap could break it off.
            _isWaitAnimation = false;
            _hero3DModel.PlayReaction(hasBonus ? SceneType.HeroMedal : SceneType.HeroMedal2);
        }

        _sceneController.FinishMedalUse = true;
        // Left running without an await, as its loop lasts as long as the view.
        WaitAndStartHeroWaitAction().Forget("A hero's idle actions");
    }

    private async Task OpenRewardItems(List<CommonObject> rewards)
    {
        // Costumes and stories have their own dialogs. Two items, a story and a costume thus open
        // three dialogs: one for both items, one for the story, one for the costume.
        var items = rewards.FindAll(reward => reward.ComIdType is not (ComIdType.HeroCostume or ComIdType.Story));
        if (items.Count == 1)
        {
            await ItemGetOnlyDialogOpen(items[0], ItemDialogTitleId, ItemDialogMessageId);
        }
        else if (items.Count > 1)
        {
            await this.ShowAsync(NewDialogManager.I.OpenItemGetAllDialog(Object), dialog =>
            {
                dialog.SetTitleTextById(ItemDialogTitleId);
                dialog.SetMessageById(ItemDialogMessageId);
                dialog.Setup(items);
            });
        }

        if (rewards.FindAll(reward => reward.ComIdType == ComIdType.Story) is { Count: > 0 } stories)
        {
            await this.ShowAsync(NewDialogManager.I.OpenStoryGetDialog(Object), dialog =>
            {
                dialog.Set(StoryGetDialogTitleId, StoryGetDialogMessageId);
                dialog.Setup(stories);
            });
        }

        foreach (var costume in rewards.Where(reward => reward.ComIdType == ComIdType.HeroCostume))
        {
            await this.ShowAsync(NewDialogManager.I.OpenCostumeGetDialog(Object), dialog => dialog.Setup(costume));
            // Marked and saved inside the loop, so a costume already presented keeps its mark if
            // the view closes before the next dialog is done.
            heroCostumeData.newCostume = true;
            if (DebugSettingsAsset.IsOffline)
            {
                _noticeObject.SetActive(true);
            }

            HeroCostumeDataModel.SaveLocalData();
        }
    }

    private Task ItemGetOnlyDialogOpen(CommonObject reward, string titleTextId, string messageTextId) => this.ShowAsync(NewDialogManager.I.OpenItemGetDialog(Object), dialog =>
    {
        dialog.SetTitleTextById(titleTextId);
        dialog.SetMessageById(messageTextId);
        dialog.SetItem(reward, isNewLine: true);
    });

    private Task OpenRewardNote(List<int> noteIds)
    {
        // Needs at least one id, as the single case reads the first entry; OnFinishedUseMedal
        // checks for that.
        if (noteIds.Count > 1)
        {
            return this.ShowAsync(NewDialogManager.I.OpenNoteGetAllDialog(Object), dialog => dialog.Setup(noteIds));
        }

        // An id that can't be described opens no dialog, and the finished task lets the caller
        // carry on.
        return NoteGetListController.Describe(noteIds[0]) is var (icon, name)
            ? this.ShowAsync(NewDialogManager.I.OpenNoteGetDialog(Object), dialog => dialog.SetItem(icon, name))
            : Task.CompletedTask;
    }

    private Task OpenRewardDetalDialog(HeroMedalStepMasterRecord step)
    {
        // A reward comes first; the note bonus is described when the step has no reward, and then
        // counts as 1. A step with neither ends in a finished task and no dialog.
        var reward = step.RewardComIdType != 0 ? RewardModel.Create(step.RewardComIdType, step.RewardComId, step.RewardComCount) : null;
        if ((reward != null ? (reward.IconImageAsset, reward.Name) : NoteGetListController.Describe(step.NoteBonusInfoId)) is not var (icon, name))
        {
            return Task.CompletedTask;
        }

        return this.ShowAsync(NewDialogManager.I.OpenItemGetDialog(Object), dialog =>
        {
            dialog.SetTitleTextById("TXT_GEN@TXT_DialogTitle_Detail");
            dialog.SetMessageById("");
            dialog.SetItem(icon, name, reward?.Count ?? 1);
        });
    }
}
