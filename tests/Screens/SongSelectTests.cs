/*
 * Drives the song select scene with simulated keys, taps, drags and wheel turns, and checks what
 * it then shows, stores and hands on to the live. Most tests start with OpenOn, act, let time pass
 * with Seconds or Until, and compare the screen with models and master tables. What was started is
 * read from VolatileContext after the scene has changed. Several tests edit settings, master
 * records or inventory before the step that is to react to them. The theories on stage choice and
 * boost cost call the logic directly, without a screen.
 */
using System.Text;
using Tempolane.Engine;
using Tempolane.Tests.Live;
using Vay;
using Vay.Ingame;
using Xunit;
using Step = Vay.LiveModeChoice.Step;

namespace Tempolane.Tests.Screens;

public sealed class SongSelectTests : ScreenFixture
{
    /// <summary>Stands for a file that ends after its first page.</summary>
    private const string CutMusic = "cut";

    private string Centred => Text("SelectedSong/SongName");

    [Fact]
    public void Three_presses_within_one_frame_turn_three_rows_and_Right_leads_to_the_songs_information()
    {
        OpenOn(100100);
        var first = Centred;
        Press(Key.Up, Key.Up, Key.Up);
        Assert.NotEqual(first, Centred);
        // All six events are queued before Settle. The key is up again at the end of the queue, so
        // the wheel has to count the presses themselves: looking at the final state would turn no
        // row, and merging them would turn one instead of three.
        for (var i = 0; i < 3; i++)
        {
            Input.Add(new InputEvent(InputKind.KeyDown, GameTime.RealNow) { Key = Key.Down });
            Input.Add(new InputEvent(InputKind.KeyUp, GameTime.RealNow) { Key = Key.Down });
        }

        Settle();
        Assert.Equal(first, Centred);
        Press(Key.Right);
        Assert.Equal("SongInfoButton", KeyboardFocus.Current?.Name);
        Press(Key.Return);
        Assert.Contains(first, Texts(TopDialog!.Object));
    }

    [Fact]
    public void The_settings_give_the_preparation_its_title_back()
    {
        Open<ZRNSongSelectSceneController>("ZRNSongSelect?song=100500&detail=true");
        var title = Text("TitleText");
        Tap("ConfigButton");
        Until(() => TopScene == SceneKeyDef.Config, "the settings");
        Back();
        Until(() => TopScene != SceneKeyDef.Config, "the preparation");
        // The second value guards the first: if the preparation carried the list's own title from
        // the start, equal titles before and after the settings would prove nothing.
        Assert.Equal((title, true), (Text("TitleText"), title != MasterManager.GetText("TXT_UI@SongSelect_Title")));
    }

    /// <summary>
    /// The list is entered through the home menu, because OpenOn names a song in the scene address
    /// and would hide whether the remembered one was used.
    /// </summary>
    [Fact]
    public void After_a_restart_the_list_opens_on_the_song_played_last()
    {
        SongDataModel.Get().RememberPlayed(100500, ChartPlayer.Difficulty.Hard);
        SongDataModel.SaveLocalData();
        Restart();
        Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        Tap("ToSongSelect");
        Until(() => CanTap("SelectButton"), "the songs");
        Assert.Equal(SongModel.Get(100500).Title, Centred);
    }

    [Fact]
    public void A_held_key_turns_the_wheel_at_a_pace_that_can_be_followed()
    {
        OpenOn(100100);
        var (turned, start) = (0, GameTime.RealNow);
        Find<WheelScroller>("SongWheel").SelectionChanged.Add(_ => turned++);
        // The first event is a fresh press and the other 29 are repeats, 1/30 of a second apart,
        // so the key is held for about one second. A row for every event would give about 30 a
        // second, far above the accepted 5 to 12.
        for (var i = 0; i < 30; i++)
        {
            Input.Add(new InputEvent(InputKind.KeyDown, GameTime.RealNow) { Key = Key.Down, IsRepeat = i > 0 });
            Seconds(1 / 30.0);
        }

        Assert.InRange(turned / (GameTime.RealNow - start), 5, 12);
    }

    [Fact]
    public void The_wheel_turns_by_key_mouse_wheel_and_drag_and_Enter_starts_the_centred_song()
    {
        var songs = OpenOn(100100).ShownSongs;
        // The random entry, id 0, heads the list and 100100 follows it, so the first Up reaches
        // the random entry and the second wraps round to the last song.
        Press(Key.Up, Key.Up);
        Seconds(0.5);
        Assert.Equal((SongModel.Get(songs[^1]).Title, true), (Centred, BgmManager.Instance!.IsPlayingPreview()));
        Wheel("SongWheel", 1);
        Seconds(0.5);
        Assert.Equal(SongModel.Get(songs[^2]).Title, Centred);
        Drag("FrameButton", 0, -60);
        Seconds(2);
        Assert.NotEqual(SongModel.Get(songs[^2]).Title, Centred);
        Press(Key.Down);
        Seconds(0.5);
        var title = Centred;

        Press(Key.Return);
        Seconds(0.5);
        Press(Key.Return);
        Until(() => TopScene == SceneKeyDef.Matching, "the choice of the difficulty");
        Assert.Equal((title, false), (SongModel.Get(VolatileContext.Instance.SelectedSongInfoId).Title, VolatileContext.Instance.Is2DMode));
    }

    [Fact]
    public void After_a_live_Enter_all_the_way_starts_the_same_song_at_the_same_difficulty()
    {
        ConfigDataModel.Get().LiveMode = 1;
        OpenOn(100200);
        Tap("PracticeToggle");
        EnterUntilTheDifficulty();
        Tap("Hard");
        EnterTheSong();
        Until(() => CanTap("Next"), "the result");
        Seconds(3);
        Press(Key.Return);
        Until(() => CanTap("SelectButton"), "the song select");
        Seconds(0.5);
        EnterUntilTheDifficulty();

        // Going back there leads to the songs as well.
        Press(Key.Escape);
        Until(() => CanTap("SelectButton"), "the song select");
        Seconds(0.5);
        EnterUntilTheDifficulty();
        EnterTheSong();
        // Hard was tapped in the first round only. The rounds after the result and after Escape
        // just press Enter, so the difficulty has to come from what was remembered.
        Assert.Equal((100200, ChartPlayer.Difficulty.Hard), (VolatileContext.Instance.SelectedSongInfoId, VolatileContext.Instance.SelectedDifficulty));

        // Expects the list to be showing, since the first Enter opens the preparation and the
        // second leaves it for the difficulty.
        void EnterUntilTheDifficulty()
        {
            Press(Key.Return);
            Seconds(0.5);
            Press(Key.Return);
            Until(() => CanTap("Decide"), "the choice of the difficulty");
            Seconds(1);
        }

        void EnterTheSong()
        {
            Press(Key.Return);
            Until(() => MainScene is IngameControllerBase { State: IngameControllerBase.PlayState.Playing }, "the song");
        }
    }

    [Fact]
    public void An_empty_filter_result_is_told_and_undone_and_favourites_lead_the_order()
    {
        var screen = OpenOn(100500);
        var songs = screen.ShownSongs.ToList();
        Tap("FilterButton");
        Tap("Conditions/Favorite");
        Picture("song filter");
        Tap("OkButton");
        Seconds(0.3);
        Assert.Equal([0], screen.ShownSongs);
        Picture("song filter empty");
        Tap("ClearFilterButton");

        Press(Key.Up);
        Seconds(0.5);
        Tap("FavoriteButton");
        Tap("FavoriteButton");
        Assert.Equal([songs[^1]], ServerDataSave.Read<JsonSongFavo>("SongFavo").favoriteSongInfoIdList);
        Tap("SortButton");
        Tap("DescendingButton");
        Picture("song sort");
        Tap("OkButton");
        Seconds(0.3);
        // Descending turns the whole order round, favourites included, while the random entry
        // stays on top. With songs [0, a, b, c] and c as favourite, ascending means c, a, b, so
        // the expected list is [0, b, a, c]. AsEnumerable selects the LINQ Reverse, since List's
        // own works in place and returns nothing.
        Assert.Equal([0, .. songs[1..^1].AsEnumerable().Reverse(), songs[^1]], screen.ShownSongs);
        Assert.Equal((true, false), (IsShown("DownBtm"), IsShown("UpBtm")));
    }

    [Fact]
    public void An_order_by_level_shows_that_level_in_every_row_and_stays_on_the_chosen_song()
    {
        var screen = OpenOn(100500);
        Tap("SortButton");
        Tap("SongLevel/VeryHard");
        Tap("OkButton");
        Seconds(0.3);
        Picture("song order by level");
        // Skip(1) leaves out the random entry, which stays first. Songs of equal level may stand
        // in any sequence, because only the levels are compared with their sorted selves.
        var levels = screen.ShownSongs.Skip(1).Select(id => SongAvailability.LevelOf(id, ChartPlayer.Difficulty.VeryHard)).ToList();
        Assert.Equal(levels.Order(), levels);
        Assert.Equal((SongModel.Get(100500).Title, true), (Centred, Text("SortLabel") == "VERY HARD Level"));
        Assert.Equal(("Very Hard", CountText.Of(SongAvailability.LevelOf(100500, ChartPlayer.Difficulty.VeryHard))), (Find<RichText>("SelectedSong/LevelCaption").PlainText, Text("SelectedSong/SongLevel")));
    }

    /// <summary>
    /// OK applies the filter and the clear button lifts it. Restart comes before the model is read,
    /// so lifting it on the screen alone is not enough to pass.
    /// </summary>
    [Fact]
    public void A_filter_that_was_lifted_does_not_come_back_with_the_next_start()
    {
        OpenOn(100500);
        Tap("FilterButton");
        Tap("Conditions/Favorite");
        Tap("OkButton");
        Seconds(0.3);
        Tap("ClearFilterButton");
        Restart();
        Assert.False(SongFilterModel.Get().isFiltered);
    }

    /// <summary>
    /// The right arrow moves the way Up does on the wheel. Before 100100 stands the random entry,
    /// so the step passes over it and wraps to the last song, and the wheel behind the dialog must
    /// follow.
    /// </summary>
    [Fact]
    public void The_information_follows_its_arrows_and_skips_the_random_entry()
    {
        var last = SongModel.Get(OpenOn(100100).ShownSongs[^1]).Title;
        Tap("SongInfoButton");
        Tap("ArrowButtonR");
        Seconds(0.3);
        Picture("song information");
        Assert.Equal((last, last), (Text("Content/SongName"), Centred));
    }

    [Fact]
    public void Dragging_swaps_two_cards_and_the_deck_of_last_time_comes_back_by_its_option_and_by_going_back()
    {
        OpenOn(100100);
        Tap("SelectButton");
        Seconds(0.4);
        var before = DeckDataModel.Get().GetDeckAsCopy();
        Drag("Slot1", "Slot3");
        Tap("LastTime");
        Assert.Equal(before, DeckDataModel.Get().GetDeck());
        Drag("Slot1", "Slot3");
        // Dropping slot 1 on slot 3 exchanges the two and leaves the card between them in place:
        // [a, b, c, d, e] becomes [c, b, a, d, e].
        Assert.Equal([before[2], before[1], before[0], before[3], before[4]], DeckDataModel.Get().GetDeck());
        Picture("song deck");
        Tap("CostumeTab");
        Tap("Portrait3");
        Seconds(0.3);
        Picture("song costumes");
        Back();
        Seconds(0.4);
        Assert.Equal(before, DeckDataModel.Get().GetDeck());
        Assert.True(CanTap("SelectButton"));
    }

    [Fact]
    public void The_random_entry_hides_the_power_asks_for_the_stage_and_starts_a_drawn_song_as_practice()
    {
        OpenOn(0);

        // The home has ended the tutorial.
        VolatileContext.Instance.Terms = LiveTermsTests.Leftovers with { IsTutorial = false, IsFirstChosenLive = false };
        ConfigDataModel.Get().LiveMode = SongAvailability.AskEveryTime;
        Tap("PracticeToggle");
        Tap("SelectButton");
        Seconds(0.4);
        Assert.Equal(MasterManager.GetText("TXT_UI@LivePrepare_UnknownPower"), Text("DeckPowerText"));
        Assert.True(IsShown("Slot5/Unknown"));

        // The button has promised practice, whatever becomes of the toggle behind it.
        Find<Toggle>("PracticeToggle").IsOn = false;
        Tap("ToLiveOrPrimeButton");
        Picture("song random");
        TapText("TXT_UI@SongSelect_mode_Button02");
        Until(() => TopScene == SceneKeyDef.Matching, "the choice of the difficulty");
        var terms = VolatileContext.Instance.Terms;
        Assert.InRange(terms.SongId, 100100, int.MaxValue);
        // Song and difficulty are taken from the result, as the test cannot know them beforehand.
        // The other fields are compared with fresh terms, so a value that survives from Leftovers
        // fails the test.
        Assert.Equal(new LiveTerms { SongId = terms.SongId, Difficulty = terms.Difficulty, Is2D = true, IsSolo = true, IsRandomSong = true }, terms);
    }

    [Theory]
    [InlineData("")]
    [InlineData("NoSuchChart")]
    public void A_song_without_a_chart_is_refused_and_locks_nothing(string name)
    {
        OpenOn(100100);
        Tap("SelectButton");
        Seconds(0.4);
        // The charts of all difficulties are edited, as none has been chosen yet, and only after
        // the preparation has opened, so that the refusal has to come from the start button.
        foreach (var chart in MasterManager.SongChartMaster.Records[100100].Values)
        {
            chart.Edit(nameof(chart.ChartDataAsset), name);
        }

        Tap("ToLiveOrPrimeButton");
        Assert.Contains(MasterManager.GetText("TXT_UI@SongSelect_CannotStart"), Texts());
        TapText("OK");
        Seconds(0.3);
        Assert.True(CanTap("ToLiveOrPrimeButton") && CanTap("BackButton"));
    }

    /// <summary>
    /// The cases go one step deeper each time: no bank file, a bank that is not valid XML, a bank
    /// whose music file is absent, a music file that holds plain text, and one that breaks off
    /// after 100 bytes. The refusal must look the same in all five.
    /// </summary>
    [Theory]
    [InlineData(null, null)]
    [InlineData("<Bank", null)]
    [InlineData("""<Bank><Cue name="Song_100100" file="Broken.ogg"/></Bank>""", null)]
    [InlineData("""<Bank><Cue name="Song_100100" file="Broken.ogg"/></Bank>""", "no sound")]
    [InlineData("""<Bank><Cue name="Song_100100" file="Broken.ogg"/></Bank>""", CutMusic)]
    public void A_song_whose_music_is_missing_or_damaged_is_refused_and_another_one_starts(string? bank, string? music)
    {
        var files = Directory.CreateTempSubdirectory("tempolane-");
        try
        {
            foreach (var (name, content) in new[] { ("Broken.bank.xml", bank), ("Broken.ogg", music) }.Where(file => file.Item2 != null))
            {
                File.WriteAllBytes(Path.Combine(files.FullName, name), content == CutMusic ? File.ReadAllBytes(Assets.FindFile("Song_100100.ogg")!)[..100] : Encoding.UTF8.GetBytes(content!));
            }

            Assets.AddFolder(files.FullName);
            OpenOn(100100);
            // The name has to match the bank file written above, without its extension.
            typeof(SongSoundMasterRecord).GetProperty(nameof(SongSoundMasterRecord.CueSheet))!
                .SetValue(MasterManager.SongSoundMaster.GetRecord(100100, SongSoundMaster.DefaultVocalIndex), "Broken");
            Press(Key.Return);
            Seconds(0.5);
            Press(Key.Return);
            Until(() => TopDialog != null, "the message");
            Seconds(0.3);
            Picture("song without sound");
            Assert.Contains(MasterManager.GetText("TXT_UI@SongSelect_CannotStart"), Texts());
            Press(Key.Return);
            Seconds(0.3);
            Back();
            Seconds(0.5);
            Press(Key.Down, Key.Return);
            Seconds(0.5);
            Press(Key.Return);
            Until(() => TopScene == SceneKeyDef.Matching, "the choice of the difficulty");
            Assert.NotEqual(100100, VolatileContext.Instance.SelectedSongInfoId);
        }
        finally
        {
            // Assets outlives this test, so the folder is taken out again even after a failure,
            // and before its files are deleted.
            Assets.RemoveFolder(files.FullName);
            files.Delete(recursive: true);
        }
    }

    [Theory]
    [InlineData(MVModes.THREE, 1, "TXT_UI@SongSelect_mode_Desc02", "TXT_UI@SongSelect_mode_Button01")]
    [InlineData(MVModes.TWO, 3, "TXT_UI@SongSelect_mode_Desc03", "TXT_UI@SongSelect_mode_Button02")]
    public void A_song_with_only_the_other_stage_asks_before_it_starts(MVModes modes, int liveMode, string question, string answer)
    {
        OpenOn(100100);
        MasterManager.SongInfoMaster.Records[100100].Edit(nameof(SongInfoMasterRecord.isTwoDimensionsMode), modes);
        ConfigDataModel.Get().LiveMode = liveMode;
        Tap("SelectButton");
        Seconds(0.4);
        Assert.Equal(modes == MVModes.THREE, IsShown("CostumeTab"));
        Tap("ToLiveOrPrimeButton");
        Assert.Contains(MasterManager.GetText(question), Texts());
        Picture("song only " + modes);
        // Closing the question must not count as an answer: the next tap has to ask again, or
        // TapText would find nothing to press.
        Back();
        Tap("ToLiveOrPrimeButton");
        TapText(answer);
        Until(() => TopScene == SceneKeyDef.Matching, "the choice of the difficulty");
        Assert.Equal(modes == MVModes.TWO, VolatileContext.Instance.Is2DMode);
    }

    [Fact]
    public void A_chosen_costume_shows_on_the_portrait_is_saved_and_is_worn_on_the_stage()
    {
        OpenOn(100100);
        var hero = SongAvailability.HeroesOf(100100)[1];
        // Single also fails the test if the hero has no costume with id 2, or several.
        var costume = CostumeModel.GetAll(hero).Values.Single(one => one.CostumeInfoId == 2);
        costume.Inventory.Own();
        Tap("SelectButton");
        Seconds(0.4);
        Tap("CostumeTab");
        Tap("Portrait2");
        Tap(Row("Costumes", 1));
        Picture("song costume chosen");
        Assert.Equal(costume.CostumeImageAsset, Find<UIImage>("Portrait2/Figure/MainImage").Sprite!.Name);

        Tap("ToLiveOrPrimeButton");
        Until(() => TopScene == SceneKeyDef.Matching, "the choice of the difficulty");
        var saved = ServerDataSave.Read<JsonSongConfig>("SongConfig").songConfigInfoList.Single(entry => entry.songInfoId == 100100);
        Assert.Equal([(hero, 2)], saved.liveCostumeInfoList.Where(worn => worn.costumeInfoId != 1).Select(worn => (worn.heroInfoId, worn.costumeInfoId)));
        // The query is lazy: Until evaluates it anew at each check and so finds a model that is
        // loaded only later. A ToList here would freeze the names as they are now.
        var figures = Scene.All.SelectMany(scene => scene.Roots).SelectMany(root => root.GetAllInChildren<Transform>(includeInactive: true)).Select(part => part.Name);
        Until(() => figures.Contains(costume.ModelDataAsset), "the hero, who loads behind the choice");
    }

    [Fact]
    public void A_costume_that_only_the_song_lends_can_be_taken_off_and_put_on_again()
    {
        OpenOn(100500);
        // The map is read again after the taps below, so it must be the one that the model itself
        // changes, not a copy.
        var worn = SongModel.Get(100500).CostumeInfoIds;
        // Finds a hero whose outfit for this song is not in the player's inventory, which makes it
        // one the song lends. Without such a hero FindIndex gives -1 and the next line throws.
        var place = SongAvailability.HeroesOf(100500).ToList().FindIndex(hero => !CostumeModel.Get(hero, worn[hero]).Inventory.Owned);
        var hero = SongAvailability.HeroesOf(100500)[place];
        var lent = worn[hero];
        Tap("SelectButton");
        Seconds(0.4);
        Tap("CostumeTab");
        Tap($"Portrait{place + 1}");
        Tap(Row("Costumes", 0));
        Assert.NotEqual(lent, worn[hero]);
        Tap(Row("Costumes", 1));
        Assert.Equal(lent, worn[hero]);
    }

    [Fact]
    public void Every_costume_of_a_long_row_can_be_chosen_wherever_the_row_was_scrolled()
    {
        OpenOn(100100);
        var hero = SongAvailability.HeroesOf(100100)[0];
        var records = (IDictionary<int, CostumeInfoMasterRecord>)MasterManager.CostumeInfoMaster.Records[hero];
        // Ids 3 to 20 become copies of record 2 with ViewOrder equal to the id, so that, together
        // with 1 and 2, costume n sits in row n - 1.
        for (var id = 3; id <= 20; id++)
        {
            records[id] = records[2].Duplicate();
            records[id].Edit("CostumeInfoId", id);
            records[id].Edit("ViewOrder", id);
            CostumeModel.Get(hero, id).Inventory.Own();
        }

        var worn = SongModel.Get(100100).CostumeInfoIds;
        worn[hero] = 15;
        Tap("SelectButton");
        Seconds(0.4);
        Tap("CostumeTab");
        Tap("Portrait1");
        Assert.Equal(15, worn[hero]);
        // The order jumps from the first row to the last and back near the start, so the taps meet
        // the row scrolled to different places.
        foreach (var id in new[] { 1, 20, 4 })
        {
            Tap(Row("Costumes", id - 1));
            Assert.Equal(id, worn[hero]);
        }
    }

    /// <summary>
    /// A null for modes is the random song, whose stages are unknown until it is drawn. The setting
    /// yields to the song: 3 leads to a free choice when both stages exist, but to a confirmation
    /// when there is only 2D.
    /// </summary>
    [Theory]
    [InlineData(MVModes.THREEORTWO, 1, false, Step.Play2D)]
    [InlineData(MVModes.THREEORTWO, 3, true, Step.AskEither)]
    [InlineData(null, 2, false, Step.AskForRandomSong)]
    [InlineData(MVModes.THREE, 0, false, Step.ConfirmOnly3D)]
    [InlineData(MVModes.THREE, 2, true, Step.Play3D)]
    [InlineData(MVModes.TWO, 3, false, Step.ConfirmOnly2D)]
    public void The_stage_follows_song_and_setting(MVModes? modes, int liveMode, bool isLongPress, Step expected) =>
        Assert.Equal(expected, LiveModeChoice.Decide(modes, liveMode, isLongPress));

    /// <summary>
    /// Ten points are needed. Held 3 leaves 7, which takes 2 items of 5 points. Held 0 with 1 item
    /// leaves 5 points, or 100 in money: free 60 goes first, then 40 of the paid 100, leaving 60.
    /// With only 30 paid the rest is -10, so a negative amount tells the shortage. Held 9 leaves 1
    /// point, which still costs a whole item, 3 becoming 2.
    /// </summary>
    [Theory]
    [InlineData(3, 2, 100, 100, 0, 100, 100)]
    [InlineData(0, 1, 60, 100, 0, 0, 60)]
    [InlineData(0, 1, 60, 30, 0, 0, -10)]
    [InlineData(9, 3, 0, 0, 2, 0, 0)]
    public void Ten_boost_points_are_covered_by_whole_items_then_free_then_paid_money(int held, int items, int free, int paid, int itemsLeft, int freeLeft, int paidLeft) =>
        Assert.Equal(new BoostCover(itemsLeft, freeLeft, paidLeft), new BoostCover(items, free, paid).After(10, held, pointsPerItem: 5, moneyPerPoint: 20));

    /// <summary>
    /// Opens the list; the preparation would need detail=true in the address. Song 0 is the random
    /// entry. Invariant keeps the id free of the machine's number format.
    /// </summary>
    private ZRNSongSelectSceneController OpenOn(int songId)
    {
        var screen = Open<ZRNSongSelectSceneController>(FormattableString.Invariant($"ZRNSongSelect?song={songId}"));
        Seconds(0.3);
        return screen;
    }
}
