/*
 * Supplies previews of the reward and item dialogs, one method per dialog, each named by its
 * Sample attribute. A method awaits its dialog from the Preview and then fills it through the
 * dialog's own setup calls, so it ends once the dialog is filled and doesn't wait for it to close.
 * Values read with preview.Get carry a name and a default, while the rest are fixed or come from
 * the master data.
 */
using PBCommonObject;

namespace Vay;

internal static class RewardDialogSamples
{
    private static CommonObject Reward(ComIdType type, int id, int count) => new() { ComIdType = type, ComId = id, ComCount = count };

    [Sample("ItemGetDialog")]
    private static async Task One(Preview preview) =>
        (await preview.DialogAsync<ItemGetDialog>()).SetItem(Reward(ComIdType.Item, preview.Get("item", 30010), preview.Get("count", 3)), isNewLine: true);

    /// <summary>
    /// Item 1010 stands in the list twice, with 20 and 30, so the dialog is also seen with a
    /// repeated item. Take cuts from the end: a count of 2 leaves the free money and the first
    /// item, and a count above 7 still gives seven.
    /// </summary>
    [Sample("ItemGetAllDialog")]
    private static async Task Several(Preview preview) => (await preview.DialogAsync<ItemGetAllDialog>()).Setup(new List<CommonObject>
    {
        Reward(ComIdType.MoneyFree, 0, 300), Reward(ComIdType.Item, 1010, 20), Reward(ComIdType.Card, 1001, 1), Reward(ComIdType.Item, 1010, 30),
        Reward(ComIdType.Song, 100500, 1), Reward(ComIdType.ProfLabel, 3, 1), Reward(ComIdType.HeroCostume, 1, 1),
    }.Take(preview.Get("count", 7)));

    [Sample("ItemUseDialog")]
    private static async Task Use(Preview preview)
    {
        var dialog = await preview.DialogAsync<ItemUseDialog>();
        var item = ItemModel.Get(3003);
        // The 2 in the message below is the difference between this 12 and 10, so change the three
        // together.
        dialog.Setup(12, 10, item);
        dialog.SetMessageText($"Use 2 of {item.ItemName}?");
    }

    [Sample("ItemExplainDialog")]
    private static async Task Explain(Preview preview)
    {
        var dialog = await preview.DialogAsync<ItemExplainDialog>();
        var item = ItemModel.Get(preview.Get("item", 3003));
        dialog.SetIconImage(item.ImageAsset);
        dialog.SetName(item.ItemName);
        dialog.SetExplain(item.GetExplainText());
        dialog.SetEffectById($"TXT_UI@{item.ImageAsset}_Effect");
    }

    [Sample("CostumeGetDialog")]
    private static async Task Costume(Preview preview) => (await preview.DialogAsync<CostumeGetDialog>()).Setup(CostumeModel.GetDefault(preview.Get("hero", 1)));

    [Sample("EventStartGetDialog")]
    private static async Task EventStart(Preview preview)
    {
        var dialog = await preview.DialogAsync<EventStartGetDialog>();
        var model = EventModel.GetCurrent();
        // Setup takes only the model, so the rewards have to be in it beforehand.
        model.DeliveredStartRewards.Value = [new RewardModel(ComIdType.MoneyFree, 0, 300), new RewardModel(ComIdType.Item, 30010, 1)];
        dialog.Setup(model);
    }

    [Sample("NoteGetDialog")]
    private static async Task Note(Preview preview)
    {
        // A bonus that Describe doesn't know becomes an empty pair here instead of an exception.
        var (icon, name) = NoteGetListController.Describe(preview.Get("bonus", 2)).GetValueOrDefault();
        (await preview.DialogAsync<NoteGetDialog>()).SetItem(icon, name);
    }

    [Sample("NoteGetAllDialog")]
    private static async Task Notes(Preview preview) => (await preview.DialogAsync<NoteGetAllDialog>()).Setup(MasterManager.NoteBonusInfoMaster.Records.Keys);

    [Sample("StoryGetDialog")]
    private static async Task Stories(Preview preview) => (await preview.DialogAsync<StoryGetDialog>())
        .Setup([.. MasterManager.StoryInfoMaster.Records.Keys.Take(preview.Get("count", 1)).Select(id => Reward(ComIdType.Story, id, 1))]);
}
