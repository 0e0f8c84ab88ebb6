/*
 * Turns the fixture on itself: it opens samples, provokes faults and checks that they come out as
 * exceptions or logged problems. The input tests use the same Tap, Type, Wheel and Drag as the
 * screen tests. Results appear only while frames run, so the bodies settle, mostly inside those
 * helpers, before they read them.
 */
using Tempolane.Engine;
using Vay;
using Xunit.Sdk;

namespace Tempolane.Tests;

/// <summary>Every screen test relies on the fixture to notice these faults.</summary>
public sealed class ScreenFixtureTests : ScreenFixture
{
    public static TheoryData<string> Samples => [.. SampleAttribute.Keys];

    [Theory]
    [MemberData(nameof(Samples))]
    public void Every_sample_opens_without_an_error_and_its_texts_can_be_read(string key)
    {
        Finish(new Preview(key).OpenAsync());
        Seconds(3);
        Assert.NotEmpty(ShownUi.Objects());
        var faults = Readability.Faults();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
        Assert.Empty(CoveredByInvitation());
    }

    [Fact]
    public void A_covered_or_missing_button_fails_and_the_failure_lists_what_is_shown()
    {
        Open<BaseDialog>("CommonDialog?title=Hello");
        // The button is found behind the dialog but never comes into reach, so Reach gives up
        // after 240 frames. The next line finds nothing at all; its message holds Hello because
        // Describe lists the texts on the screen.
        Assert.Contains("cannot be pressed", Assert.Throws<XunitException>(() => Tap("Home/ToSongSelect")).Message);
        Assert.Contains("\"Hello\"", Assert.Throws<XunitException>(() => Tap("Nowhere")).Message);
    }

    [Theory]
    [InlineData("NoSuchScene", "no scene, template or sample")]
    [InlineData("CommonDialog?titel=x", "only message, size, title")]
    [InlineData("CommonDialog?size=Vast", "one of")]
    public void A_preview_says_what_is_wrong_with_a_request(string request, string reason) =>
        Assert.Contains(reason, Assert.Throws<PreviewException>(() => Open<BaseDialog>(request)).Message);

    [Fact]
    public void Failed_tasks_unknown_ids_and_overflow_are_reported_but_text_that_ends_in_dots_is_not()
    {
        var label = Open<RichText>("KitButton");
        (label.Text, label.Wrap, label.Overflow) = (new string('W', 80), false, TextOverflow.Dots);
        // Settle ends with CheckTexts, which logs text faults; without it nobody would have looked
        // for an overflow.
        Settle();
        Assert.Empty(LoggedErrors.TakeProblems());

        label.Overflow = TextOverflow.Show;
        MasterManager.GetText("TXT_UI@" + "Nowhere");
        Task.FromException(new InvalidOperationException("in the background")).Forget();
        // An expected error that does not come is itself a problem, which makes the fourth entry
        // below.
        ExpectError("what never happens");
        Settle();
        var problems = string.Join('\n', LoggedErrors.TakeProblems());
        Assert.All(["overflows", "@Nowhere", "in the background", "what never happens"], part => Assert.Contains(part, problems));
    }

    [Fact]
    public void Typing_replaces_the_text_of_a_field()
    {
        var field = Open<TextField>("KitField");
        Type("KitField", "first");
        // Type selects all and deletes before it types; otherwise the field would hold
        // firstsecond.
        Type("KitField", "second");
        Press(Key.Return);
        Assert.Equal(("second", false), (field.Text, field.IsEditing));
    }

    [Fact]
    public void Rows_are_reached_by_wheel_by_drag_and_by_index()
    {
        var list = Open<ListScroller>("KitList");
        var template = Assets.Get<SceneTemplate>("SongCostumeCell", list)!.Root.Get<ZRNCostumeImageView>()!;
        var tapped = -1;
        list.Bind([.. Enumerable.Range(0, 500)], template, (ZRNCostumeImageView row, int i) =>
        {
            row.Setup(new() { CostumeId = i, HeroCostumeImageName = "Hero_01" }, originalHeroId: 1);
            row.OnSelectCostume = (_, _, costumeId) => tapped = costumeId;
        });

        Wheel("KitList", -3);
        var afterWheel = list.ScrollPosition;
        // y counts upwards, so this pulls the content up by 100 pixels and the position grows
        // further.
        Drag("KitList", 0, 100);
        Assert.True(afterWheel > 0 && list.ScrollPosition > afterWheel);

        Tap(Row("KitList", 321));
        Assert.Equal(321, tapped);
    }

    [Fact]
    public void A_request_that_the_fake_server_does_not_answer_ends_in_a_dialog()
    {
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        // The home opens before the switch, so its loading needs no prepared answers.
        var api = UseFakeServer();
        GameInstance.Instance!.SendAPI_BlockListAsync().Forget();
        Settle();
        Assert.NotEmpty(api.Asked);
        Assert.NotNull(TopDialog);
    }

    [Fact]
    public void A_restart_keeps_the_data_folder_and_forgets_static_state()
    {
        ServerDataSave.UpdateName("Kept");
        // This lives in static state alone, while the name is read back from the folder that both
        // starts share.
        VolatileContext.IsDeviceChange = true;
        Restart();
        Assert.Equal(("Kept", false), (PlayerController.PlayerName, VolatileContext.IsDeviceChange));
    }

    /// <summary>One may come over any screen that is open at home, but not over a dialog.</summary>
    private IEnumerable<string> CoveredByInvitation()
    {
        // Collected before the notice comes up, so that what it then covers is still in the list.
        var controls = ShownUi.Objects().Where(one => one.Get<Control>() is { CanAct: true } && FocusTargets.IsWithinReach(one)).ToList();
        if (CommonUIManager.Instance?.RoomInviteNotice is not { } notice || TopDialog != null)
        {
            return [];
        }

        notice.LetsPlayMemberJoin("Somebody");
        Seconds(0.5);
        var place = FocusTargets.Box((RectTransform)notice.Transform.FindBelow("BaseRoot")!);
        // A control counts as covered when its centre lies in the notice's box; an overlap at the
        // edge passes.
        return controls.Where(control => place.Contains(FocusTargets.Box(control.Rect).Center)).Select(control => control.Path);
    }
}
