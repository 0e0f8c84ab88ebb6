using R3;
using Tempolane.Engine;
using static Vay.HomeMenu.EntryParam;

namespace Vay;

/// <summary>One episode in a list of stories, and the way from such a list into the story player.</summary>
public sealed partial class StoryListEpisodeCell : ListScrollerCellView
{
    private const float FadeSeconds = 0.5f;

    [FromScene] private UITextPro _numberText;
    [FromScene] private UITextPro _titleText;
    [FromScene] private UITextPro _unreadText;
    [FromScene] private UIButton _readButton;
    [FromScene] private SceneObject _unselectableOverlay;
    [FromScene] private UITextPro _releaseConditionText;
    [FromScene] private SceneObject _newObject;
    private StoryModel? model_init;
    private bool _isBound;

    /// <summary>Gets the story's id when the player has confirmed that they want to read it.</summary>
    public Action<int>? OnDecideStory { get; set; }

    /// <summary>Fades to white, then opens the story player, unless the game goes elsewhere meanwhile.</summary>
    public static void OpenStoryScene(int storyInfoId, RebuildScene rebuildScene)
    {
        GlobalCanvasManager.Instance!.InputGuard.Activate();
        TransitionManager.FadeOut(FadeSeconds, Color.White)
            .Subscribe(_ => OpenStoryScene(StoryModel.Get(storyInfoId), rebuildScene))
            .AddTo(SceneSystem.Instance!.CurrentMainScene!.LeaveToken);
    }

    /// <param name="rebuildScene">The screen that the home reopens after the episode.</param>
    public static void OpenStoryScene(StoryModel model, RebuildScene rebuildScene)
    {
        var param = new ZRNStoryPlaySceneEntryParam
        {
            StoryInfoId = model.Id,
            ReturnParam = new HomeMenu.EntryParam { FromScene = rebuildScene, Param = { ["HeroInfoId"] = model.Hero.Id, ["StoryInfoId"] = model.Id } },
        };
        GlobalCanvasManager.Instance!.InputGuard.Activate();
        SceneSystem.Instance!.ChangeMainSceneAsync<Gpf.SceneBase>(SceneKeyDef.StoryPlay, param).Forget("Opening a story");
    }

    public void Setup(StoryModel model, RebuildScene rebuildScene, bool isFirstStory)
    {
        model_init = model;
        var isOffline = DebugSettingsAsset.IsOffline;
        if (isOffline && model is { Inventory.Owned: false, EpisodeNumber: 1, GroupId: <= StoryListGroupCell.OfflineOpenGroups })
        {
            Grant(model);
        }

        var isOwned = model.Inventory.Owned;
        _numberText.Text = EpisodeLabel(model);
        _titleText.Text = model.Name;
        _unreadText.TextId = model.IsNoRead ? "TXT_UI@HeroPreview_Desc03" : "TXT_UI@HeroPreview_Desc02";
        _unselectableOverlay.SetActive(!isOwned);
        _releaseConditionText.Text = "";
        _newObject.SetActive(!isOffline && isOwned && model.IsNoRead);
        _readButton.Interactable = isOwned;
    }

    /// <summary>Binds the button; a recycled row may be initialised again.</summary>
    public void Init()
    {
        if (!_isBound)
        {
            _isBound = true;
            _readButton.OnAcceptedClickAsObservable().Where(_ => model_init != null).Subscribe(_ => ConfirmAsync(model_init!).Forget("Choosing a story")).AddTo(this);
        }
    }

    internal static string EpisodeLabel(StoryModel story) => TextFormat.Of("TXT_UI@Event_StoryView_Desc01", story.EpisodeNumber);

    private static void Grant(StoryModel model)
    {
        var stored = ServerDataSave.Read<JsonStory>("Story");
        stored.storyDataList.Add(new JsonStory.StoryData { id = model.Id, isNoRead = true });
        ServerDataSave.UpdateStory(stored);
        model.Inventory.Own();
    }

    private async Task ConfirmAsync(StoryModel story)
    {
        var dialog = NewDialogManager.I.OpenCommonDialog(CommonDialogSize.VerySmall, this).SetButton2(
            MasterManager.GetText(AppConst.Text.TitleConfirm),
            TextFormat.Of("TXT_UI@StoryPlayConfirmDIalog_Message", story.Name),
            MasterManager.GetText("TXT_UI@General_CancelButton"), MasterManager.GetText("TXT_UI@General_YesButton"));
        if (!story.IsNoRead)
        {
            // Whoever reads by Enter presses it once too often at the end of a story, and that must not begin it again.
            dialog.FocusClose();
        }

        if (await dialog.AwaitSelectedAsync(DestroyToken) == ButtonKind.Ok)
        {
            OnDecideStory?.Invoke(story.Id);
        }
    }
}
