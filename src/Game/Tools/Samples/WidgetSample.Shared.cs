/*
 * Fills the shared menu widgets with fixed example values and switches between the pages of the
 * sample. StartMe fills the rewards, players, settings and kit once, while Show changes the page,
 * called by the page control or by Sample. The Basics page is different: ShowBasicsAsync sets it
 * up anew on each visit. The header and the communication view belong to CommonUIManager and not
 * to this screen, so OnBeforeUnload has to take them away again.
 */
using PBCommonObject;
using PBCommonProfile;
using Tempolane.Engine;

namespace Vay;

// The pages with the widgets that the menu screens share, and with the kit.
public sealed partial class WidgetSample
{
    [FromScene] private ZRNConfigSegmentedControl _pages;
    [FromScene] private ActiveSwitcher _switcher;
    [FromScene] private RewardItemsView _tiles;
    [FromScene] private RewardItem _row;
    [FromScene] private StackableItemsView _stacks;
    [FromScene] private BarGauge _progress;
    [FromScene] private ZRNAvatarFrame _ownFrame;
    [FromScene] private ZRNAvatarFrame _otherFrame;
    [FromScene] private List<ZRNProfileLabelItem> _labels = [];
    [FromScene] private ZRNConfigSegmentedControl _speed;
    [FromScene] private ZRNConfigSlider _volume;
    [FromScene] private ZRNConfigValueChangeButton _offset;
    [FromScene] private ZRNConfigOnOffButton _vibration;
    [FromScene] private UIButton _reset;
    [FromScene] private ZRNOutgameGlobalMenuController _menu;
    [FromScene] private ZRNFreePostRootParam _freeChat;
    [FromScene] private MultipleText _echo;
    [FromScene] private Transform _icons;
    [FromScene] private SceneObject _iconCell;
    [FromScene] private ZRNOutgameChangeNotice _notice;
    [FromScene] private ZRNTemplateMessageCommunicateController _phrases;

    /// <summary>
    /// The values serve as indices for both the page control and the switcher, so their order must
    /// match the order of the pages in the scene.
    /// </summary>
    private enum Page
    {
        Shared,
        Kit,
        Basics,
    }

    public override void OnBeforeUnload()
    {
        // The manager may be gone already when the screen unloads, hence the null checks here,
        // unlike in the rest of the class.
        CommonUIManager.Instance?.RemoveOutgameHeader();
        CommonUIManager.Instance?.RemoveCommunication();
        base.OnBeforeUnload();
    }

    protected override void StartMe()
    {
        base.StartMe();
        // Show relies on Communicate being there, so this comes before the page control is given
        // Show as its handler.
        CommonUIManager.Instance!.CreateCommunication(_freeChat);
        ZRNConfigUiUtil.InitializeSegmentedControl(_pages, 0, (int index) => Show((Page)index));
        ShowRewards();
        ShowPlayers();
        ShowSettings();
        ShowKit();
        _menu.Open();
        Uncover();
    }

    /// <summary>"header" names the screen whose header is shown, such as ZRNGacha.</summary>
    [Sample("Widgets")]
    private static async Task Sample(Preview preview)
    {
        var sample = await preview.MainAsync<WidgetSample>();
        // Show is called directly, so the choice in the preview's arguments replaces the first
        // page that StartMe set.
        sample.Show(preview.Choice("page", Page.Shared));
        var header = CommonUIManager.Instance!.CreateOutgameHeader();
        var key = preview.Get("header", SceneKeyDef.HomeMenu);
        header.UpdateViewSetting(key);
        header.SetGachaTicketInfo(true, 3, "Item_30010", "TXT_GEN@Name_Item_30010");
        // The page control is visible only under the home menu's header, which is also the
        // default. A header chosen for another screen hides it.
        sample._pages.Object.SetActive(key == SceneKeyDef.HomeMenu);
    }

    private void Show(Page page)
    {
        // The control's own handler is Show, so a notifying call would lead straight back here.
        // Setting it is still needed, because Sample changes the page without touching the
        // control.
        _pages.SetSelectWithoutNotify((int)page);
        _switcher.SwitchActive((int)page);
        CommonUIManager.Instance!.Communicate!.SetVisible(page == Page.Shared);
        _echo.SetTextId("TXT_UI@General_Complete");
        if (page == Page.Basics)
        {
            // Not awaited, so the page switches at once and the widgets follow some frames later.
            ShowBasicsAsync().Forget("Showing the widgets");
        }
    }

    private void ShowRewards()
    {
        _tiles.GetItem(0).Setup(new RewardModel(ComIdType.MoneyFree, 0, 1500), isNewLine: true);
        _tiles.GetItem(1).Setup(new RewardModel(ComIdType.Item, 3003, 2), isNewLine: true);
        _tiles.GetItem(2).Setup(new RewardModel(ComIdType.ProfLabel, 3, 1), isNewLine: true);
        _row.Setup(new RewardModel(ComIdType.Item, 1010, 300), isNewLine: false);
        var stack = _stacks.GetItem(0);
        stack.SetIconImageAssset("Item_1110");
        stack.SetAmount(240);
        stack.CallItemDialogInit("TXT_GEN@Name_Item_1110");
        // The bar and the figures are set apart from each other and have to agree by hand: 700 of
        // 1000 is 0.7.
        _progress.SetRate(0.7f);
        _progress.SetValue(700, 1000);
    }

    private void ShowPlayers()
    {
        var player = PlayerInfoModel.Get();
        _ownFrame.SetPlayerData(player.PlayerId, player.Name, 1280, 15004, [], showIconIfSelf: true);
        ProfileLabelSettingInfo[] labels = [new() { SettingNo = 1, ProfileLabelInfoId = 1 }, new() { SettingNo = 2, ProfileLabelInfoId = 3 }];
        // One more than the player's own id makes this frame belong to somebody else, while the
        // frame above shows the player. This one also carries two labels, where the own frame has
        // none.
        _otherFrame.SetPlayerData(player.PlayerId + 1, "<b>Juniper</b>", 96, 15002, labels, showIconIfSelf: true);
        _otherFrame.SetParticipateStatus(true);
        _otherFrame.Flashing(1, canvas: false);
        // Keeps the first label of each colour. The items then go round these: with four colours,
        // the fifth item shows the first label again. At least one label must exist, as the index
        // is taken modulo their number.
        var ranks = ProfileLabelModel.GetAll().Values.DistinctBy(label => label.Color).ToList();
        foreach (var (index, label) in _labels.Index())
        {
            label.Setup(ranks[index % ranks.Count]);
        }
    }

    private void ShowSettings()
    {
        _speed.Initialize();
        _volume.Initialize();
        _vibration.Initialize();
        _offset.Initialize(0, -50, 50);
        ZRNConfigUiUtil.InitializeCommonDialogButton(_reset, Object, AppConst.Text.TitleConfirm, "Reset these settings?", ResetSettings);
        // The start values come from the same method as the reset, so the two cannot drift apart.
        // It runs after the controls have been initialized.
        ResetSettings();
    }

    private void ResetSettings()
    {
        // The segment, slider and switch are set without notifying their listeners; the offset
        // goes through its ordinary SetValue.
        _speed.SetSelectWithoutNotify(1);
        _volume.SetSliderValueWithoutNotify(70);
        _offset.SetValue(0);
        _vibration.SetIsOnWithoutNotify(true);
    }

    private void ShowKit()
    {
        const string Prefix = "Icon";
        // The cells follow from the sprite keys, so a new sprite with this prefix appears without
        // a change here. Ordinal comparison keeps the order the same under every culture.
        foreach (var key in Assets.Keys<Sprite>().Where(key => key.StartsWith(Prefix, StringComparison.Ordinal)).Order(StringComparer.Ordinal))
        {
            var cell = _iconCell.Copy(_icons);
            // A copy may take over the inactive state of the template cell, so it is switched on
            // explicitly.
            cell.SetActive(true);
            cell.GetInChildren<UIImage>(includeInactive: true)!.LoadImage(key);
            // The label is the key without its prefix: IconStar becomes Star.
            cell.GetInChildren<RichText>(includeInactive: true)!.Text = key[Prefix.Length..];
        }

        _notice.Init();
        _notice.SetLabel("TXT_UI@RoomInvite_NoticeTypeLabel_IDRoom");
        _phrases.Setup();
        // Runs when a phrase is picked: its id leads to a text id, that to the text, which is
        // shown as a toast.
        _phrases.OnSelectMessage = id => Toast.Show(MasterManager.GetText(MasterManager.ChatPhraseInfoMaster.GetChatPhraseTextId(id)));
    }
}
