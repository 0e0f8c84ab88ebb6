/*
 * Plays small scripts, and the shipped stories, in the real story scene and checks what a player
 * notices: typing, taps, choices, the log, the menu, skipping, pauses and the way home. Scripts
 * are written in one string with semicolons between the lines; Play compiles them and returns once
 * the story runs or the home is there. Read waits until a line is typed out and ready for a tap,
 * TapStory turns the page, and WaitForHome waits for the end. IsRead then tells whether the
 * episode counted as read.
 */
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class StoryPlayTests : StoryFixture
{
    /// <summary>
    /// Tests that act in the middle of typing need this length; a short line could be complete
    /// before the tap arrives.
    /// </summary>
    private const string LongLine = "This line is long enough to be still typing itself out a good while after it has begun, whatever the setting.";

    private static bool IsRead => !StoryModel.Get(TestStory).IsNoRead;

    [Theory]
    [InlineData(null)]
    [InlineData(Key.Return)]
    [InlineData(Key.Space)]
    public void The_tap_that_completes_a_line_does_not_turn_the_page(Key? key)
    {
        Play($"> {LongLine};> Two");
        Until(() => Message.Text.Length > 0 && Message.VisibleCharacters > 0, "the typing");
        // The upper limit makes sure that the tap comes early in the line, so completing it is
        // really the tap's work.
        Assert.InRange(Message.VisibleCharacters, 1, 10);

        // The first tap only shows the rest of the line; the second one turns the page.
        GoOn();
        Assert.Equal((LongLine, LongLine.Length), (Message.Text, Message.VisibleCharacters));
        GoOn();
        Read("Two");
        // Seeing the last line isn't enough: the episode counts as read after the tap that ends
        // it.
        Assert.False(IsRead);
        GoOn();
        WaitForHome();
        Assert.True(IsRead);

        void GoOn()
        {
            if (key is { } pressed)
            {
                Press(pressed);
            }
            else
            {
                Tap("TapArea");
            }
        }
    }

    [Fact]
    public void A_choice_jumps_to_its_label_and_the_log_lists_it_with_the_name_as_plain_text()
    {
        // The name looks like markup, and both the message and the log must show it literally.
        PlayerController.PlayerName = "<b>Bo";
        Play("Juno: Hi {player};* Stay;* Go -> gone;> Stayed;label gone;> Gone;> Last");
        Read("Hi <b>Bo");
        TapStory();
        // Down moves from the first choice to the second, and Return takes it.
        Press(Key.Down, Key.Return);
        Read("Gone");

        Tap("MenuButton");
        Tap("LogButton");
        Assert.True(Story.IsPaused);
        // The log has the chosen answer, but neither the other one nor the line that was jumped
        // over.
        Assert.Equal(["Juno", "Hi <b>Bo", "Go", "Gone"], Texts(Find("Lines")));
        // Space would turn the page in the story but must not reach it through the open log.
        Press(Key.Space);
        Back();
        Assert.Equal((false, "Gone"), (Story.IsPaused, Message.Text));

        Tap("MenuButton");
        Press(Key.Return);
        Read("Last");
    }

    [Theory]
    [InlineData("show Pip left")]
    [InlineData("fade out black 1")]
    [InlineData("> One")]
    public void A_restart_in_a_fade_ends_the_story(string next)
    {
        Play($"fade in black 2;{next};> Two");
        // Falls inside the two-second fade, while the story is still busy with its first command.
        Seconds(0.2);
        GameInstance.GotoInitializeScene(isCacheClear: false);
        Until(() => MainScene is not ZRNStoryPlaySceneController, "the restart");
        WaitForHome();
        Assert.False(IsRead);
    }

    [Fact]
    public void A_jump_leads_on_to_the_next_label_of_its_name()
    {
        // The label occurs twice, and a jump searches onwards from where it stands. A search from
        // the start would lead the second jump back to Two and never reach Three.
        Play("> One;goto on;> Skipped;label on;> Two;goto on;> Skipped;label on;> Three");
        foreach (var line in (string[])["One", "Two", "Three"])
        {
            Read(line);
            TapStory();
        }
    }

    [Fact]
    public void The_menu_works_by_keys_alone()
    {
        // Index 3 is the line Three. Its automatic wait is raised to 60 seconds so that it can't
        // end the episode while the menu is tried.
        Play("> One;> Two;> Three", script => script.Commands[3].param01 = 60_000);
        Read("One");
        PressByKeys("MenuButton");
        PressByKeys("LogButton");
        Assert.Equal((true, "One"), (Story.IsPaused, Text("Lines")));
        Picture("story-log");
        Press(Key.Return);
        Assert.False(Story.IsPaused);

        PressByKeys("Auto");
        Read("Two");
        // The focus is still on the Auto button, so Return switches automatic play off instead of
        // turning the page.
        Press(Key.Return);
        Assert.False(ConfigDataModel.Get().StoryAutoMode);

        PressByKeys("SkipButton");
        // Escape answers the skip question with no, and the story goes on unpaused.
        Press(Key.Escape);
        Assert.Equal((true, false), (Story.IsPlaying, Story.IsPaused));
        PressByKeys("SkipButton");
        Picture("story-skip");
        Press(Key.Return);
        WaitForHome();
        Assert.True(IsRead);
    }

    [Fact]
    public void A_line_is_laid_out_once_however_long_it_types()
    {
        Play($"> One;> {LongLine}");
        Read("One");
        // The count starts before the tap, so it takes in everything from the change of line to
        // the end of its typing.
        var before = Message.LayoutPasses;
        TapStory();
        Picture("story-typing");
        Assert.InRange(Message.VisibleCharacters, 2, LongLine.Length - 1);
        Read(LongLine);
        Picture("story-typed");
        // Two passes for a line of more than a hundred characters: laying it out again for each
        // typed character would go far beyond that.
        Assert.Equal(2, Message.LayoutPasses - before);
    }

    [Fact]
    public void Automatic_play_counts_whole_seconds_and_stands_still_behind_the_log()
    {
        // Index 1 is the line One. Of its 3900 ms only three whole seconds count.
        Play("> One;> Two;> Three", script => script.Commands[1].param01 = 3900);
        Read("One");
        Tap("MenuButton");
        Tap("Auto");
        Assert.True(ConfigDataModel.Get().StoryAutoMode);
        Tap("LogButton");
        // Longer than the whole wait, so the page would turn if time ran on behind the log.
        Seconds(5);
        Part<ZRNStoryLogWindow>().Hide();
        Seconds(2);
        Assert.Equal("One", Message.Text);
        // With the 2 seconds before, this makes 2.8 since the log closed; the time before it
        // opened supplies the rest of the three.
        Seconds(0.8);
        Assert.Equal("Two", Message.Text);

        // The same button switches automatic play off again, and Two stays.
        Tap("Auto");
        Seconds(5);
        Assert.Equal("Two", Message.Text);
    }

    [Fact]
    public void A_timed_wait_stands_still_behind_the_log()
    {
        Play("> One;wait 3;> Two");
        Read("One");
        TapStory();
        Seconds(0.5);
        Tap("MenuButton");
        Tap("LogButton");
        Seconds(5);
        Part<ZRNStoryLogWindow>().Hide();
        Seconds(1);
        // About 0.5 seconds before the log and 1 after it have counted, short of 3. The five
        // behind the log must not be added.
        Assert.NotEqual("Two", Message.Text);
        Read("Two");
    }

    [Theory]
    [InlineData("> a", 0.2)]
    [InlineData("> a", 2)]
    [InlineData("> (nowait): a;> b;> c", 0.2)]
    [InlineData("wait 60;> a", 0.2)]
    [InlineData("title T;> a", 0.2)]
    [InlineData("title T;> a", 2)]
    [InlineData("* Yes;> a", 0.2)]
    [InlineData("monologue black 60;> a", 0.2)]
    [InlineData("taps off;~ m;> a", 0.2)]
    public void A_skip_ends_every_kind_of_wait_and_counts_as_read(string script, double seconds)
    {
        Play(script);
        // The two lengths catch the same script in different states, for example a line still
        // being typed or one already waiting for a tap.
        Seconds(seconds);
        Story.Skip();
        Seconds(0.6);
        // Checked after a fixed 0.6 seconds, so a wait that ran to its own end, such as the one of
        // 60 seconds, would fail here.
        Assert.False(MainScene.Alive()?.Get<ZRNStoryPlayer>() is { IsPlaying: true });
        WaitForHome();
        Assert.True(IsRead);
    }

    [Theory]
    [InlineData("white", false)]
    [InlineData("black", true)]
    public void A_monologue_is_dark_on_white_and_light_on_black(string color, bool isLight)
    {
        Play($"monologue {color} 0.1;~ m;> a");
        Until(() => Texts().Contains("m"), "the monologue");
        // The red part of the text colour is enough to tell light from dark.
        Assert.Equal(isLight, Find<ZRNStoryMonologue>("Monologue").Get<RichText>()!.Color.R > 0.5f);
    }

    [Fact]
    public void The_tap_that_completes_a_monologue_does_not_turn_it_away()
    {
        Play($"monologue black 0.1;~ {LongLine};> a");
        var monologue = Part<ZRNStoryMonologue>();
        // The text is set as a whole before it has finished appearing, so this says only that the
        // monologue has begun; IsIdle tells when it is complete.
        Until(() => Shown() == LongLine, "the monologue");
        Seconds(1);
        Assert.False(monologue.IsIdle());
        TapStory();
        Seconds(1);
        // The tap completed the monologue and left it standing. The next one removes it and leads
        // to the line.
        Assert.Equal((true, LongLine), (monologue.IsIdle(), Shown()));
        TapStory();
        Read("a");
        Assert.Equal("", Shown());

        string Shown() => monologue.Get<RichText>()!.Text;
    }

    [Fact]
    public void Escape_asks_before_skipping_and_a_transition_refuses_a_skip()
    {
        Play("fade in black 1;> a");
        // This skip comes during the fade and is refused, which is why the line can still be read
        // afterwards.
        Story.Skip();
        Read("a");
        Back();
        TapText("TXT_UI@General_CancelButton");
        Assert.Equal((true, false), (Story.IsPlaying, Story.IsPaused));
        Back();
        TapText("TXT_UI@Story_Button01");
        WaitForHome();
    }

    [Fact]
    public void A_left_over_tap_ends_a_wait_unless_taps_are_off()
    {
        Play("> (nowait): One;> (nowait): Two;wait 60;> Three;taps off;wait 2;> Four");
        // Neither of the first two lines waits, so this tap is left for the long wait and ends it;
        // otherwise Three would come after a minute.
        TapStory();
        Read("Three");
        TapStory();
        // The first tap turns the page of Three. This one comes after taps were switched off and
        // must not shorten the wait of 2 seconds, so Three is still there after 1.5.
        TapStory();
        Seconds(1.5);
        Assert.Equal("Three", Message.Text);
        Read("Four");
    }

    [Fact]
    public void A_design_for_one_line_gives_way_to_the_default_with_its_colours()
    {
        Play("> One;\"TXT_GEN@CharaFullName_Yusha\": Two;> Three");
        Read("One");
        var usual = Look();
        TapStory();
        Read("Two");
        Assert.Equal(("StoryWindow_1", "Fledgling Hero"), (Look().Window, Text("Talker")));
        Assert.NotEqual(usual.Color, Look().Color);
        TapStory();
        Read("Three");
        // Window, colour and font are compared together, so nothing of the special design may
        // remain on the next line.
        Assert.Equal(usual, Look());

        static (string Window, Color Color, string Font) Look() => (Find<Image>("MessageWindow/Ground").Sprite!.Name, Message.Color, Message.Font);
    }

    [Theory]
    [InlineData("> a;end unread;> b", false)]
    [InlineData("> a;goto last;> b;label last", true)]
    [InlineData("> a;* The last command", true)]
    public void The_end_code_decides_whether_the_episode_is_read(string script, bool isRead)
    {
        Play(script);
        Read("a");
        TapStory();
        // Only the script that ends in a choice shows one; there the episode ends with the answer,
        // in the others with the tap.
        if (IsShown("Choice1"))
        {
            Tap("Choice1");
        }

        WaitForHome();
        Assert.Equal(isRead, IsRead);
    }

    [Fact]
    public void A_faulty_file_names_its_line_in_the_log_and_leads_home()
    {
        var folder = Directory.CreateDirectory(Path.Combine(Folder, "stories")).FullName;
        File.WriteAllText(Path.Combine(folder, "77002.story"), "> Fine\nshow Juno upstairs\n");
        Assets.AddFolder(folder);
        using var log = new LogRecorder(LogLevel.Error);
        // Announced before playing, because the compiler's error is expected here and is no
        // failure of the test.
        ExpectError("77002");
        // The story never starts, and Play returns because it also accepts the home.
        Play(77002);
        Assets.RemoveFolder(folder);
        WaitForHome();
        // The position in the second line is unknown, and the log has to name both the file and
        // that line.
        Assert.Contains(log.Lines, line => line.Contains("77002.story, line 2: there is no position", StringComparison.Ordinal));
    }

    [Fact]
    public void A_command_that_fails_names_its_line_and_leaves_the_episode_unread()
    {
        ExpectError("test.story, line 2: the background 0 was not prepared");
        // The script stays valid, but the background it shows is no longer prepared, so the
        // command fails while the story runs and not when it is compiled.
        Play("> a;background StoryStreet", script => script.PrepareCommands.Clear());
        Read("a");
        TapStory();
        WaitForHome();
        Assert.False(IsRead);
    }

    [Fact]
    public void Missing_banks_and_pictures_and_a_bad_text_speed_do_not_hold_the_episode()
    {
        // A value outside the usual settings; the line must be typed out nevertheless.
        ConfigDataModel.Get().StoryTextSpeed = 99;
        Play("music Nothing;sound NothingElse Cue;still NoPicture 10 10;sound SE_Story SE_Story_Bell;> a");
        Read("a");
        Assert.True(SoundManager.Instance!.IsBankLoaded("SE_Story"));
        TapStory();
        WaitForHome();
        // The bank that did exist was loaded for the episode and has to be unloaded when it ends.
        Assert.False(SoundManager.Instance.IsBankLoaded("SE_Story"));
    }

    [Fact]
    public void The_settings_pause_the_story_and_apply_when_they_close()
    {
        ConfigDataModel.Get().StoryAutoMode = true;
        Play($"> a;> {LongLine};> c");
        Read("a");
        Tap("MenuButton");
        Tap("ConfigButton");
        Assert.Equal(SceneKeyDef.Config, TopScene);
        Tap("ScrollSpeed2");
        Press(Key.Space);
        // Automatic play is on and would have left the line by now, and Space was pressed as well;
        // the open settings must hold back both.
        Seconds(4);
        Assert.Equal(("a", true), (Message.Text, Story.IsPaused));

        Back();
        Assert.Equal((null, false), (TopDialog, Story.IsPaused));
        // The speed chosen in the settings has to reach the text of the running story, not just
        // the saved configuration.
        Assert.Equal(Assets.Get<ZRNStoryConfigAsset>("StoryConfig")!.DurationAt(2), Message.Get<ZRNStoryText>()!.DurationPerChar);
        Read(LongLine);
        Tap("Auto");
        Tap("MenuButton");
        Press(Key.Return);
        Read("c");
    }

    [Fact]
    public void Settings_that_close_behind_a_hidden_menu_still_apply()
    {
        Play("> a;> b");
        Read("a");
        ConfigDataModel.Get().StoryAutoMode = true;
        // Sends the message of closed settings without opening them or the menu. The story must
        // take up automatic play from it, as nothing else turns the page to b.
        Messages.Publish(new Gpf.SceneUnloadedMessage(SceneKeyDef.Config, typeof(Gpf.SceneBase), null, SceneKeyDef.StoryPlay));
        Read("b");
    }

    [Theory]
    [InlineData(101)]
    [InlineData(201)]
    [InlineData(301)]
    [InlineData(10101)]
    [InlineData(20101)]
    [InlineData(99999)]
    public void A_shipped_story_plays_to_its_end(int storyId)
    {
        Play(storyId);
        // Return answers choices and turns pages until the player stops. The loop has no limit of
        // its own, so a story that hangs keeps the test running.
        while (MainScene.Alive()?.Get<ZRNStoryPlayer>() is { IsPlaying: true })
        {
            if (CanTap("Choice1"))
            {
                Press(Key.Return);
            }

            Player.Key(Key.Return);
            Seconds(0.1);
        }

        WaitForHome();
        Assert.False(StoryModel.Get(storyId).IsNoRead);
    }
}
