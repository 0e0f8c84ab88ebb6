/*
 * Plays through the song list, the preparation of a live and the choice of the difficulty, and
 * checks that version, costume, deck, practice, stage and difficulty stay as the player set them.
 * OpenSongs enters the list at a given song, and Start goes on from the preparation screen to the
 * choice of the difficulty without deciding it. Results are read both from the screen and from the
 * models behind it, mainly VolatileContext, SongModel and ConfigDataModel.
 */
using Tempolane.Engine;
using Vay;
using Xunit;
using Difficulty = Vay.Ingame.ChartPlayer.Difficulty;

namespace Tempolane.Tests.Screens;

/// <summary>What the player has chosen for a live stays chosen, whatever they do before and after it.</summary>
public sealed class LiveChoiceTests : ScreenFixture
{
    private const int SongWithTwoVersions = 100200;
    private const int SongThatLendsCostumes = 100500;

    [Fact]
    public void A_chosen_version_outlasts_order_filter_settings_other_songs_and_a_restart()
    {
        OpenSongs(SongWithTwoVersions);
        var original = Text("VocalName");
        Tap("VocalButton");
        var chosen = Text("VocalName");
        Assert.NotEqual(original, chosen);
        // The visits run one after another on the same list, so each has to end on the song it
        // began with: Down is followed by Up, and the restart opens the song again.
        foreach (var (what, visit) in new (string, Action)[]
        {
            ("order", () => Confirm("SortButton")),
            ("filter", () => Confirm("FilterButton")),
            ("settings", VisitSettings),
            ("other songs", () => Press(Key.Down, Key.Up)),
            ("restart", () =>
            {
                Restart();
                OpenSongs(SongWithTwoVersions);
            }),
        })
        {
            visit();
            Seconds(0.5);
            // The name of the visit stands on both sides only so that a failure tells which one
            // lost the version.
            Assert.Equal((what, chosen), (what, Text("VocalName")));
        }

        Tap("SelectButton");
        Start();
        Assert.Equal((SongWithTwoVersions, 101), (VolatileContext.Instance.SelectedSongInfoId, VolatileContext.Instance.SelectedVocalIndex));

        void Confirm(string button)
        {
            Tap(button);
            Tap("OkButton");
        }
    }

    [Fact]
    public void The_first_costume_is_worn_again_where_the_song_lends_another()
    {
        OpenSongs(SongThatLendsCostumes);
        // Looks for a hero to whom the song lends a costume other than 1, as choosing the first
        // costume would change nothing for the others. Without such a hero the index is -1 and the
        // next line throws.
        var place = Array.FindIndex(SongAvailability.HeroesOf(SongThatLendsCostumes), hero => Worn(hero) != 1);
        var hero = SongAvailability.HeroesOf(SongThatLendsCostumes)[place];
        Tap("SelectButton");
        Tap("CostumeTab");
        // Portraits count from 1 and the array from 0, so the hero at place 2 is tapped as
        // Portrait3.
        Tap($"Portrait{place + 1}");
        Tap(Row("Costumes", 0));
        Assert.Equal(1, Worn(hero));

        // Also when the player looks at the list once more, and has played nothing before the restart.
        Back();
        Tap("SelectButton");
        Assert.Equal(1, Worn(hero));
        Restart();
        OpenSongs(SongThatLendsCostumes);
        Tap("SelectButton");
        Assert.Equal(1, Worn(hero));

        static int Worn(int hero) => SongModel.Get(SongThatLendsCostumes).CostumeInfoIds[hero];
    }

    [Fact]
    public void A_song_that_is_drawn_keeps_its_costumes_and_its_deck()
    {
        var hero = SongModel.Get(SongThatLendsCostumes).CostumeInfoIds.First(worn => worn.Value != 1).Key;
        SongModel.Get(SongThatLendsCostumes).CostumeInfoIds[hero] = 1;
        ServerDataSave.UpdateDeck(SongThatLendsCostumes);
        var saved = DeckDataModel.Get().GetDeckAsCopy();
        Restart();
        // With LiveMode 3 and every other song marked TWO, the draw can only end at the song that
        // lends costumes, which makes its result predictable.
        foreach (var song in MasterManager.SongInfoMaster.Records.Values.Where(song => song.SongInfoId != SongThatLendsCostumes))
        {
            song.Edit(nameof(song.isTwoDimensionsMode), MVModes.TWO);
        }

        ConfigDataModel.Get().LiveMode = 3;
        OpenSongs(0);
        Tap("SelectButton");
        // The same cards in reverse order become the current deck. Since the last assertion
        // compares the order too, it fails if starting the drawn song writes this deck over the
        // song's own.
        DeckDataModel.Get().SetDeck([.. saved.Reverse()]);
        Start();
        Assert.Equal((SongThatLendsCostumes, 1), (VolatileContext.Instance.SelectedSongInfoId, SongModel.Get(SongThatLendsCostumes).CostumeInfoIds[hero]));
        Assert.Equal(saved, Finish(SongRequests.GetSongConfigAsync(SongThatLendsCostumes, null, CancellationToken.None))!.DeckPositionInfoList.Select(card => card.CardInfoId));
    }

    [Fact]
    public void Practice_and_difficulty_are_kept_by_who_turns_back_before_the_end()
    {
        OpenSongs(SongWithTwoVersions);
        Tap("PracticeToggle");
        Picture("song practice");
        Tap("SelectButton");
        Start();
        Tap("Hard");
        Tap("Decide");
        Until(() => MainScene is Vay.Ingame.IngameControllerBase { State: Vay.Ingame.IngameControllerBase.PlayState.Playing }, "the song");
        Back();
        Tap("RetiredButton");
        Tap("RetireQuestion/DecideButton");
        Until(() => CanTap("SelectButton"), "the songs");
        Assert.True(Find<Toggle>("PracticeToggle").IsOn);
        // Neither the toggle nor Hard is tapped this second time, so both values must come from
        // the live that was given up.
        Tap("SelectButton");
        Start();
        Assert.Equal((Difficulty.Hard, true), (VolatileContext.Instance.SelectedDifficulty, VolatileContext.Instance.isSoloMode));
    }

    [Fact]
    public void The_mark_of_the_stage_changes_it_and_tells_where_Extra_is()
    {
        ConfigDataModel.Get().LiveMode = 3;
        OpenSongs(SongWithTwoVersions);
        Tap("SelectButton");
        Seconds(0.4);
        Assert.True(IsShown("ThreeDOnly") && IsShown("StageHint"));
        Tap("SwitchButton");
        Assert.Equal((true, false, 0), (IsShown("SwitchButton/Either/TwoDOnly"), IsShown("StageHint"), ConfigDataModel.Get().LiveMode));
        Start();
        Assert.True(VolatileContext.Instance.Is2DMode && CanTap("Extra"));
    }

    [Fact]
    public void A_held_button_fills_until_it_asks_for_the_stage()
    {
        OpenSongs(SongWithTwoVersions);
        Tap("SelectButton");
        Seconds(0.4);
        // The bar's right anchor is its fill, from 0 to 1. It is noted at the end of every frame
        // while the button is held, because after the press only the emptied bar could be seen.
        var (bar, filled) = (Find("ToLiveOrPrimeButton/Hold/Bar").Rect, new List<float>());
        using (Loop.Current.On(FrameStep.EndOfFrame, () => filled.Add(bar.AnchorMax.X)))
        {
            LongPress("ToLiveOrPrimeButton", 1.1);
        }

        Assert.InRange(filled.Max(), 0.9f, 1);
        Assert.Equal((0, true), (filled[^1], TopDialog != null));
    }

    [Fact]
    public void A_song_that_was_played_is_no_longer_new_however_it_was_chosen()
    {
        // The result is opened directly, without passing through the song list, so the mark must
        // go because of the result and not because of a choice in the list.
        Assert.True(SongModel.Get(SongWithTwoVersions).IsNew());
        Open<ResultScoreView>(FormattableString.Invariant($"Result?song={SongWithTwoVersions}"));
        Assert.False(SongModel.Get(SongWithTwoVersions).IsNew());
    }

    private static void OpenSongs(int songId)
    {
        Open<ZRNSongSelectSceneController>(FormattableString.Invariant($"ZRNSongSelect?song={songId}"));
        Seconds(0.3);
    }

    /// <summary>
    /// Needs the preparation screen of a song, as SelectButton opens it. Callers still have to tap
    /// a difficulty and Decide if the song is to begin.
    /// </summary>
    private void Start()
    {
        Seconds(0.4);
        Tap("ToLiveOrPrimeButton");
        Until(() => CanTap("Decide"), "the choice of the difficulty");
    }

    private void VisitSettings()
    {
        Tap("ConfigButton");
        Until(() => TopScene == SceneKeyDef.Config, "the settings");
        Back();
        Until(() => TopScene != SceneKeyDef.Config, "the songs");
    }
}
