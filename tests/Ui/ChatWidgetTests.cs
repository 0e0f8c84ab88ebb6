/*
 * Uses the chat widgets the way a player does: stamps, emotions, typed messages, the log, the
 * phrase picker and the comments that run over the screen. Apart from the cooldown, which is plain
 * arithmetic on times, each test opens a sample scene through ScreenFixture, taps objects by name
 * and then reads the texts, the visibility or what a callback received. Callbacks and log entries
 * are set up before the taps that depend on them.
 */
using PBCommonChat;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Ui;

public sealed class ChatWidgetTests : ScreenFixture
{
    [Theory]
    [InlineData(5, 5, false)]
    [InlineData(5, 5.1, true)]
    [InlineData(0, 0, false)]
    public void A_second_send_waits_for_the_cooldown_which_a_refused_one_does_not_prolong(int cooldown, double later, bool isAccepted)
    {
        var sends = new ChatCooldown();
        // With cooldown 5 and later 5.1 the tries come at 100, 102.55 and 105.1. The third passes
        // because 5.1 seconds have gone by since the accepted one; had the refused try restarted
        // the wait, only 2.55 would have. Exactly 5 seconds is still too early, and with cooldown
        // 0 a second try at the same instant is refused as well.
        Assert.Equal([true, false, isAccepted], ((double[])[0, later / 2, later]).Select(second => sends.TryPass(100 + second, cooldown)));
    }

    [Fact]
    public void One_list_is_open_at_a_time_and_the_back_key_is_given_back_after_a_send()
    {
        Open<WidgetSample>("Widgets");
        // Stands for the screen beneath the widgets. An open list takes the back key before it, so
        // Count rises only when no list is open.
        var screen = new BackCounter();
        PlatformEvent.PushBackKeyHandler(screen);
        PlatformEvent.PushBackKeyHandler(screen);

        // Without a server nobody would hear a phrase.
        Tap("StampButton");
        Assert.DoesNotContain("Hello!", Texts());
        // Both switches are needed for the phrase to go out. Offline is restored straight after
        // the tap, so the rest runs without a server again.
        DebugSettingsAsset.AllowsOnline = true;
        DebugSettingsAsset.UseAsset.ChangeOffline(false);
        Tap("StampButton");
        DebugSettingsAsset.UseAsset.ChangeOffline(true);
        Assert.Contains("Hello!", Texts());
        Tap("EmotionButton");
        Assert.False(IsShown("FixedPhraseListObject"));
        Tap("AvtAnimButton2");
        // The accepted act has already closed its list, so this press goes through to the screen
        // and Count becomes 1.
        Back();
        Assert.Equal((false, 1), (IsShown("EmotionListObject"), screen.Count));

        // The second act is refused, so its list stays open.
        Tap("EmotionButton");
        Tap("AvtAnimButton1");
        // This press is used up by closing the list that stayed open, which is why Count does not
        // move.
        Back();
        Assert.Equal((false, 1), (IsShown("EmotionListObject"), screen.Count));

        // It was pushed twice, but one goodbye is enough.
        PlatformEvent.RemoveBackKeyHandler(screen);
        Back();
        Assert.Equal(1, screen.Count);
    }

    /// <summary>
    /// The limit is 30 UTF-16 units. Forty letters are cut to 30. Twenty-nine letters and an emoji
    /// make 31 units, because the emoji takes two; a cut at 30 would leave half of it, so it goes
    /// completely and 29 remain.
    /// </summary>
    [Theory]
    [InlineData(40, "", 30, false)]
    [InlineData(29, "😀", 29, true)]
    public void Typed_text_is_cut_but_never_inside_a_character_and_sent_by_button_or_key(int letters, string end, int kept, bool usesKey)
    {
        Open<WidgetSample>("Widgets");
        string? sent = null;
        CommonUIManager.Instance!.Communicate!.OnSendCommentMessage = text => sent = text;
        Tap("ChatButton");
        // Nothing has been typed yet, and an empty message cannot be sent.
        Assert.False(CanTap("SendMessageButton"));
        Type("InputField", new string('i', letters) + end);
        if (usesKey)
        {
            Press(Key.Return);
        }
        else
        {
            Tap("SendMessageButton");
        }

        Assert.Equal(new string('i', kept), sent);
        // The callback gets the text even offline; the player is told about the missing network in
        // addition.
        Assert.Contains(MasterManager.GetText("TXT_ERR@Network_Offline"), Texts());
    }

    [Fact]
    public void The_log_shows_what_others_wrote_as_plain_text_and_drops_its_oldest_entry()
    {
        Open<WidgetSample>("Widgets");
        var chat = CommonUIManager.Instance!.Communicate!;
        chat.addChatLog(new ChatObject { ChatMsgType = ChatMsgType.Text, ChatMsg = "first" }, "Ann");
        chat.addChatLine();
        // Tags written by others must not take effect: the noparse pair is removed so that it
        // cannot end the log's own protection, the size tag and the name's b tag stay readable as
        // typed, and {0} is not taken for a placeholder.
        chat.addChatLog(new ChatObject { ChatMsgType = ChatMsgType.Text, ChatMsg = "<noparse><size=90>big</noparse> {0}" }, "<b>Bo");
        chat.addChatLine();
        chat.addChatLog(new ChatObject { ChatMsgType = ChatMsgType.Phrase, ChatMsgId = 7 }, "Cy");
        // Removes the entry "first" together with the line after it. All of this happens before
        // the chat is opened, so the log must also keep what arrives while it is hidden.
        chat.removeChatLogFirst(removeLine: true);
        Tap("ChatButton");
        Picture("ChatLog");
        Assert.Equal(["<b>Bo: <size=90>big {0}", "Cy: Hello!"], Texts(Find("History")));
        Assert.False(IsShown("EmptySign"));
    }

    [Fact]
    public void The_phrase_picker_reports_a_choice_and_closes_on_a_tap_beside_it()
    {
        Open<WidgetSample>("Widgets?page=Kit");
        var chosen = new List<int>();
        Find<ZRNTemplateMessageCommunicateController>("Phrases").OnSelectMessage = chosen.Add;
        Tap("ShowListButton");
        TapText("Nice one!");
        Tap("ShowListButton");
        // Coming right after the first choice, this one is not reported and the list stays open,
        // so only phrase 3 is in the result.
        TapText("Once more?");
        Assert.True(IsShown("ListRoot"));
        Tap("Outside");
        Assert.False(IsShown("ListRoot"));
        Assert.Equal([3], chosen);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(7)]
    [InlineData(20)]
    public void Every_phrase_can_be_chosen_however_many_there_are(int count)
    {
        Open<WidgetSample>("Widgets?page=Kit");
        // The text numbers repeat after ten, so 20 rows need no more than ten texts: id 9 uses
        // number 10 and id 10 uses number 1.
        var rows = Enumerable.Range(1, count).Select(id => $$"""{"chatPhraseInfoId":{{id}},"chatUseType":"Live","sortNum":{{id}},"phraseTextId":"TXT_GEN@ChatPhrase_{{1 + id % 10}}"}""");
        MasterManager.OverwriteMasterWithJsonString("ChatPhraseInfoTable", 1, $$"""{"ChatPhraseInfoTable":[{{string.Join(',', rows)}}]}""");
        var chosen = 0;
        var picker = Find<ZRNTemplateMessageCommunicateController>("Phrases");
        picker.OnSelectMessage = id => chosen = id;
        // Has to follow the overwrite, because the picker was first filled when the scene opened,
        // from the earlier rows.
        picker.Setup();
        Settle();
        Tap("ShowListButton");
        Seconds(0.3);
        Picture($"Phrases{count}");
        // The last row is the first to fall out of reach when the list grows. Ids and sort numbers
        // both run from 1, so its id equals count.
        Tap(Find("ListRoot").GetAllInChildren<ZRNTemplateMessageListItem>()[^1].Object);
        Assert.Equal(count, chosen);
    }

    [Fact]
    public void Comments_run_at_once_then_in_cycles_on_pooled_lines_until_they_are_switched_off()
    {
        var comments = Open<UICommentSystem>("CommentSystem?comment=One");
        List<UICommentBody> Lines() => comments.Object.GetAllInChildren<UICommentBody>();
        // One comment may run on several lines at once, hence Distinct. Ordinal order puts the
        // sign < before letters, so "<b>Two" comes ahead of "One" whatever the culture.
        string[] Running() => [.. Lines().Where(line => line.CurrentState == UICommentBody.State.Run).Select(line => line.Get<RichText>()!.PlainText).Distinct().Order(StringComparer.Ordinal)];
        Tap("PostButton");
        // Nothing has been typed so far: the first comment is the One given in the scene's
        // address.
        Tap("ExecuteButton");
        Type("InputField", "<b>Two");
        Tap("ExecuteButton");
        Assert.Equal(["<b>Two", "One"], Running());

        Until(() => Running().Length == 0, "the end of a cycle");
        // Counted while no comment runs. An equal number in the next cycle shows that lines were
        // taken from the pool and not added.
        var pooled = Lines().Count;
        Until(() => Running().Length == 2, "the next cycle");
        Assert.Equal(pooled, Lines().Count);
        Tap("DisableComment");
        Seconds(8);
        Assert.Empty(Lines());
    }

    private sealed class BackCounter : PlatformEvent.IBackKeyHandler
    {
        public int Count { get; private set; }

        public void OnPressBackKey() => Count++;
    }
}
