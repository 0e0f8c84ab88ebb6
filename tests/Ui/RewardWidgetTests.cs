/*
 * Checks how rewards and items are merged, listed, explained and drawn, and that some texts agree
 * with the numbers in the master tables. Reward builds the objects handed to the merge and to the
 * dialogs. Screen tests open a dialog or the Widgets sample, fill it through its setup methods,
 * wait where a picture or a window needs time, and then read texts, sizes or visibility; the table
 * tests open nothing.
 */
using PBCommonObject;
using PBCommonProfile;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Ui;

public sealed class RewardWidgetTests : ScreenFixture
{
    private static CommonObject Reward(ComIdType type, int id, int count) => new() { ComIdType = type, ComId = id, ComCount = count };

    [Fact]
    public void Like_rewards_are_merged_but_songs_and_costumes_are_not_and_unknown_kinds_are_skipped()
    {
        CommonObject[] given =
        [
            Reward(ComIdType.Item, 5, 2), Reward(ComIdType.Card, 5, 1), Reward((ComIdType)99, 1, 1), Reward(ComIdType.Item, 5, 3), new(),
            Reward(ComIdType.Song, 100500, 1), Reward(ComIdType.Song, 100500, 2), Reward(ComIdType.HeroCostume, 1, 1), Reward(ComIdType.HeroCostume, 1, 1),
        ];
        // Type and id together decide what is alike: the two Items with id 5 become one of 2 + 3 =
        // 5 in the place of the first, while the Card with id 5 stays apart. Kind 99 and the empty
        // object drop out, and the songs and costumes come through unmerged.
        Assert.Equal([Reward(ComIdType.Item, 5, 5), given[1], .. given[5..]], ItemGetAllDialog.Merge(given));
        // The sum goes into another object; the caller's own keeps its count.
        Assert.Equal(2, given[0].ComCount);
    }

    [Fact]
    public void Each_row_of_a_list_explains_its_own_reward()
    {
        Open<ItemGetAllDialog>("ItemGetAllDialog");
        // The row is found by its data index and not by its place among the cells, and Single
        // fails unless exactly one cell has that index.
        var row = Find<ListScroller>("List", TopDialog!.Object).Object.GetAllInChildren<ItemGetItemCell>().Single(cell => cell.DataIndex == 1).Object;
        Assert.Equal("50", Text("Amount", row));
        LongPress("Info", within: row);
        Assert.Equal((ItemModel.Get(1010).ItemName, ItemModel.Get(1010).GetExplainText()), (Text("NameText"), Text("ExplainText")));
        Assert.Equal(2, NewDialogManager.I.ShowingDialogCount);
    }

    /// <summary>
    /// The expected texts hang on the kind alone: their keys are made from the picture's name and
    /// leave out the id.
    /// </summary>
    [Theory]
    [InlineData(ComIdType.HeroCostume, 1, "Reward_Costume")]
    [InlineData(ComIdType.AvatarSet, 10001, "Reward_Avatar")]
    [InlineData(ComIdType.BoostPoint, 0, "BoostBolt")]
    public void A_reward_with_a_picture_of_its_own_is_explained_by_its_kind(ComIdType type, int id, string picture)
    {
        Open<WidgetSample>("Widgets");
        NewDialogManager.I.OpenItemGetDialog()!.SetItem(Reward(type, id, 1), isNewLine: false);
        Until(() => TopDialog is ItemGetDialog, "the reward");
        Tap("Info", within: TopDialog!.Object);
        Assert.Equal((MasterManager.GetText($"TXT_UI@{picture}_Explain"), MasterManager.GetText($"TXT_UI@{picture}_Effect")), (Text("ExplainText"), Text("EffectText")));
    }

    [Fact]
    public void A_reward_window_is_as_high_as_its_rows_each_time_it_is_filled()
    {
        var dialog = Open<ItemGetAllDialog>("ItemGetAllDialog?count=1");
        var window = Find("Window", dialog.Object).Rect;
        var highest = 980f;
        var (one, two) = (HeightWith(1), HeightWith(2));
        // Rows add equal heights, so three measure two plus the step from one to two, and twenty
        // stop at 980. Going back to one row shows that the window shrinks again.
        Assert.Equal((two + two - one, highest, one), (HeightWith(3), HeightWith(20), HeightWith(1)));
        // HeightWith gives each reward a count equal to the number of rows, so 1 proves that the
        // last filling is on show.
        Assert.Equal("1", Text("List/Amount", dialog.Object));

        float HeightWith(int rewards)
        {
            dialog.Setup(MasterManager.ItemInfoMaster.Records.Keys.Take(rewards).Select(id => Reward(ComIdType.Item, id, rewards)));
            Settle();
            return window.Height;
        }
    }

    [Theory]
    [InlineData(1, 740, 740)]
    [InlineData(2, 300, 700)]
    [InlineData(20, 740, 740)]
    public void The_window_of_new_stories_has_room_for_one_large_one_or_for_the_rows(int stories, float lowest, float highest)
    {
        var dialog = Open<StoryGetDialog>($"StoryGetDialog?count={stories}");
        Settle();
        Picture($"new stories {stories}");
        Assert.InRange(Find("Window", dialog.Object).Rect.Height, lowest, highest);
    }

    [Fact]
    public void A_wider_timing_is_as_wide_as_its_text_says()
    {
        const int Usual = 1, Wider = 2;
        foreach (var (difficulty, windows) in MasterManager.NoteBorderMaster.Records[Wider])
        {
            var (usual, wider) = (MasterManager.NoteBorderMaster.Records[Usual][difficulty][false], windows[false]);
            Assert.Equal("30% more time for Perfect and Great, and some more for Good", MasterManager.GetText(wider.NoteBorderDescription));
            // The text promises 30%, so the ratio may stray 0.015 from 1.3. For Good it gives no
            // number, so that window just has to be larger.
            Assert.InRange(wider.Perfect / usual.Perfect, 1.285, 1.315);
            Assert.InRange(wider.Great / usual.Great, 1.285, 1.315);
            Assert.True(wider.Good > usual.Good);
        }
    }

    [Fact]
    public void What_a_level_takes_is_told_for_every_rarity()
    {
        var text = MasterManager.GetText("TXT_UI@Item_1010_Effect");
        Assert.All(MasterManager.CardLevelUpMaster.Records.Values, levels => Assert.Contains($"{levels[1].ItemCount}", text));
    }

    /// <summary>
    /// The order counts, not the words in the brackets. A value left over is ignored, and a closing
    /// bracket before an opening one makes no span.
    /// </summary>
    [Theory]
    [InlineData("A [x] and [y].", "A 1 and 2.")]
    [InlineData("Only [x]", "Only 1")]
    [InlineData("[x] first", "1 first")]
    [InlineData("] before [", "] before [")]
    public void Bracketed_spans_are_replaced_in_order(string text, string expected) => Assert.Equal(expected, ZRNCallItemDialog.FillBrackets(text, ["1", "2"]));

    [Fact]
    public void An_item_name_with_a_brace_is_shown_as_it_is()
    {
        Open<WidgetSample>("Widgets");
        Find<StackableItem>("Stack").CallItemDialogInit("Odd {name}");
        Tap("Stack/Info");
        Assert.Equal("Odd {name}", Text("NameText"));
    }

    [Fact]
    public void An_icon_reloads_only_for_another_picture_and_a_label_is_shown_as_its_badge()
    {
        Open<WidgetSample>("Widgets");
        var icon = Find<RewardItem>("Second").Icon;
        var picture = Find<UIImage>("Picture", icon.Object);
        // The icon shows this item already, so the picture stays on; the next item turns it off
        // until its own picture is there.
        icon.Setup(new RewardModel(ComIdType.Item, 3004, 1));
        Assert.True(picture.Enabled);
        icon.Setup(new RewardModel(ComIdType.Item, 1010, 1));
        Assert.False(picture.Enabled);
        Until(() => picture.Enabled, "the new picture");
        Assert.Equal("Item_1010", picture.Sprite!.Name);

        icon.Setup(new RewardModel(ComIdType.ProfLabel, 1, 1));
        Assert.Equal((false, ProfileLabelModel.Get(1).Text), (picture.Object.IsActive, Find<RichText>("Badge", icon.Object).PlainText));
        icon.SetEmpty(releaseLoadIcon: true);
        Assert.False(IsShown("Badge", icon.Object) || IsShown("Info", icon.Object));
    }

    [Fact]
    public void A_missing_picture_shows_a_neutral_one_and_the_dialog_lowers_the_guard()
    {
        Open<WidgetSample>("Widgets");
        // Raised by hand so that the dialog has a guard to lower, even though its picture cannot
        // be found.
        GlobalCanvasManager.Instance!.InputGuard.Activate();
        var dialog = NewDialogManager.I.OpenItemGetDialog()!;
        dialog.SetItem("NoSuchPicture", "Mystery", 1);
        Seconds(0.6);
        Assert.True(Find<Image>("Missing", dialog.Object).Enabled);
        Assert.False(GlobalCanvasManager.Instance.InputGuard.IsActive);
        Press(Key.Return);
        Assert.Null(TopDialog);
    }

    [Fact]
    public void Start_rewards_are_announced_once()
    {
        var dialog = Open<EventStartGetDialog>("EventStartGetDialog");
        dialog.Setup(EventModel.GetCurrent());
        Assert.Equal(2, dialog.Object.GetAllInChildren<ItemGetItemCell>().Count);
    }

    [Fact]
    public void A_note_bonus_is_named_in_percent_and_an_unknown_one_has_no_row()
    {
        Open<WidgetSample>("Widgets");
        var dialog = NewDialogManager.I.OpenNoteGetAllDialog()!;
        // 4711 is no known bonus and is passed over; the others keep the order given, 2 before 1.
        dialog.Setup([2, 4711, 1]);
        Seconds(0.5);
        Assert.Equal(["Hold notes: score +1.5%", "Tap notes: score +1%"], Texts(dialog.Object).Where(text => text.EndsWith('%')));
    }

    /// <summary>
    /// Labels with SettingNo 1 and 2 take part in the change, 3 does not, and label id 0 stands for
    /// none. Flashing with 0.5 then hides the name and gives the label that alpha; otherwise the
    /// name stays at 1 and the label at 0.
    /// </summary>
    [Theory]
    [InlineData(1, 3, true)]
    [InlineData(2, 3, true)]
    [InlineData(3, 3, false)]
    [InlineData(1, 0, false)]
    public void A_frame_alternates_only_when_it_has_a_label(int settingNo, int labelId, bool alternates)
    {
        Open<WidgetSample>("Widgets");
        var frame = Find<ZRNAvatarFrame>("OwnFrame");
        frame.SetPlayerName("<b>Ann</b>");
        Assert.Equal("<b>Ann</b>", Text("PlayerNameText", frame.Object));
        frame.SetParticipateStatus(false);
        Assert.Equal("You", Text("PlayerYouText", frame.Object));

        frame.SetLabel([new ProfileLabelSettingInfo { SettingNo = settingNo, ProfileLabelInfoId = labelId }]);
        frame.Flashing(0.5f, canvas: false);
        Assert.Equal(alternates ? [0, 0.5f] : [1, 0], ((string[])["NameArea", "LabelArea"]).Select(area => frame.Transform.FindBelow(area)!.Get<AlphaGroup>()!.Alpha));
    }
}
