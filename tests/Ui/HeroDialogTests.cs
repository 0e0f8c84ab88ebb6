/*
 * Opens the dialogs about heroes, stories, voices, friends and membership one at a time and uses
 * them as a player would. ScreenFixture brings up the dialog named in the address, with parameters
 * such as the hero or the sort order behind a question mark, and the tests read texts and marks or
 * wait for the answer. Web and server replies are either local or absent.
 */
using Vay;

namespace Tempolane.Tests.Ui;

public sealed class HeroDialogTests : ScreenFixture
{
    [Fact]
    public void A_web_picture_that_does_not_load_stays_hidden()
    {
        using var server = new Net.LocalServer();
        // Every request is answered with 404 and a single byte, so the dialog has to cope with a
        // refused download.
        server.OnPost = (_, _) => Task.FromResult<Net.Reply?>(new Net.Reply(404, [1]));
        var dialog = Open<ImageViewDialog>("ImageViewDialog");
        Finish(dialog.SetupImageUrlAsync(server.HttpAddress + "gone.png"));
        Assert.False(Find<UIImage>("Picture", dialog.Object).Enabled);
        Assert.True(IsShown("Missing"));
        Back();
        Assert.Null(TopDialog);
    }

    [Fact]
    public void A_profile_shows_description_credits_and_the_hero_s_cards()
    {
        var profile = Open<HeroInfoDialog>("HeroInfoDialog?hero=1");
        Assert.Equal(MasterManager.GetText("TXT_GEN@HeroIntroduction_01"), Text("InfoTxt"));
        string[] credits = ["VoiceObject", "DesignObject", "ThemeObject"];
        Assert.All(credits, credit => Assert.True(IsShown(credit)));
        // Compared as a sequence, so the order of the cards counts as well as their names.
        Assert.Equal(["Ten Thousand Lanterns", "Matchbox Rehearsal", "First Spark"], profile.Object.GetAllInChildren<HeroConnectionCell>().Select(card => Text("NameTxt", card.Object)));

        // Somebody without credits has no empty rows.
        profile.Object.GetInChildren<HeroInformationCell>()!.Setup(0, "");
        Assert.All(credits, credit => Assert.False(IsShown(credit)));
    }

    [Fact]
    public void Offline_the_first_episode_is_granted_once_and_back_leads_through_the_groups()
    {
        var dialog = Open<StoryListDialog>("StoryListDialog");
        Tap("StoryGroupCell");
        var cells = dialog.Object.GetAllInChildren<StoryListEpisodeCell>();
        Back();
        Tap("StoryGroupCell");
        // Compares the cells themselves: returning to the group must show the same objects again
        // and not build new ones, and the references in cells stay usable further down.
        Assert.Equal(cells, dialog.Object.GetAllInChildren<StoryListEpisodeCell>());

        var story = StoryModel.GetAll().Values.First(story => story.Name == Text("Name", cells[0].Object));
        // Sets the cell up a second time, although the story was already granted when the list was
        // shown. Single fails on two matches, so a repeated grant would be noticed.
        cells[0].Setup(story, Vay.HomeMenu.EntryParam.RebuildScene.Invalid, isFirstStory: false);
        Assert.Single(ServerDataSave.Read<JsonStory>("Story").storyDataList, stored => stored.id == story.Id);
        Assert.Equal(MasterManager.GetText("TXT_UI@HeroPreview_Desc03"), Text("UnreadText", cells[0].Object));

        var decided = new List<int>();
        cells[0].OnDecideStory = decided.Add;
        Tap("ReadButton", cells[0].Object);
        TapText("Cancel");
        Tap("ReadButton", cells[0].Object);
        TapText("TXT_UI@General_YesButton");
        // The cancelled question reports nothing, so only the confirmed one is in the list.
        Assert.Equal([story.Id], decided);
        // The first press leads from the episodes to the groups, the second closes the dialog.
        Back();
        Back();
        Assert.Null(TopDialog);
    }

    [Fact]
    public void A_row_of_the_voice_list_plays_its_line()
    {
        var dialog = Open<VoiceDialog>("VoiceDialog");
        var voice = MainScene!.Object.GetAllInChildren<CharacterVoice>().Last();
        // A line can only be played once the voice has loaded, so the row must not be tapped
        // earlier.
        Until(() => voice.IsLoaded, "the voice");
        Tap("ResultTab", dialog.Object);
        TapText("Live cleared 1");
        Assert.NotNull(voice.CurrentVoice);
    }

    [Fact]
    public void The_sort_dialog_starts_on_the_current_order_and_keeps_the_choice()
    {
        var dialog = Open<FriendSortDialog>("FriendSortDialog?order=FavoriteMore");
        Assert.True(IsShown("FavoriteMore/Mark"));
        Tap("AlphabeticalDesc");
        // Choosing moves the mark away from the old order at once, and the dialog keeps the new
        // one in SelectedSortType.
        Assert.Equal((ZRNFriendPlayerList.SortType.AlphabeticalDesc, false), (dialog.SelectedSortType, IsShown("FavoriteMore/Mark")));
    }

    /// <summary>
    /// A membership that still runs offers to extend and answers Option1; one that has ended offers
    /// to join and answers Option2.
    /// </summary>
    [Theory]
    [InlineData(false, "ExtendButton", ButtonKind.Option1)]
    [InlineData(true, "RegisPrimeButton", ButtonKind.Option2)]
    public void The_membership_notice_offers_to_extend_or_to_join(bool hasEnded, string button, ButtonKind kind)
    {
        var dialog = Open<PrimeNoticeDialog>($"PrimeNoticeDialog?ended={hasEnded}");
        var answer = dialog.AwaitSelectedAsync(CancellationToken.None);
        Tap(button);
        Assert.Equal(kind, Finish(answer));
    }
}
