/*
 * Exercises the card screens without a server: level ups, the zoom, filtering and sorting, the
 * comparing bar, the tutorial and the deck editor. The tests act through taps, holds or keys, then
 * compare CardModel, DeckDataModel or CardFilterModel with what the screen shows. Many set up a
 * state first, through the scene's query string or by writing to a model. Waits are part of the
 * checks, since holds and animations run on game time.
 */
using Tempolane.Engine;
using Vay;
using CantEditCard = Vay.ZRNCardDetailSceneController.CantEditCard;

namespace Tempolane.Tests.Screens;

public sealed class CardScreenTests : ScreenFixture
{
    private const int StarterCard = 1003;

    /// <summary>
    /// Fetched anew on each use, which matters after Restart, where the values have to come from
    /// the saved data.
    /// </summary>
    private static CardModel Card => CardModel.Get(StarterCard);

    [Fact]
    public void A_level_up_reached_from_the_home_raises_the_deck_and_survives_a_restart()
    {
        Open<ZRNHomeMenuController>("ZRNHomeMenu");
        TapText("Cards");
        // Power and items are noted before the level up, as the later checks compare against them.
        var (power, items) = (Vay.Utils.CardUtils.CalcDeckPower([StarterCard]), Card.LevelUpItem.count);
        Tap("Unit5");
        Assert.Equal(Card.CardName, Text("Sheet/CardName"));
        Tap("LevelUpButton");
        // A short tap does not raise the level; it brings up the hint that the button has to be
        // held.
        Assert.True(IsShown("HoldHint"));
        Assert.Equal(1, Card.cardLevel);

        LongPress("LevelUpButton", 0.95);
        Assert.False(IsShown("HoldHint"));
        Picture("CardLevelUp");
        // Going from level 1 to 4 takes 11 items in all.
        Assert.Equal((4, "4", items - 11), (Card.cardLevel, Text("LevelCount/Current"), Card.LevelUpItem.count));
        Assert.True(Vay.Utils.CardUtils.CalcDeckPower([StarterCard]) > power);
        Back();
        Until(() => !IsShown("Sheet"), "the detail to close");
        // The list below the detail must show the new level without being opened again.
        Assert.Equal("4", Text("Unit5/Level"));
        Back();
        Assert.False(IsShown("Unit5"));

        Restart();
        Open<ZRNHomeMenuController>("ZRNHomeMenu");
        Assert.Equal((4, items - 11), (Card.cardLevel, Card.LevelUpItem.count));
    }

    [Fact]
    public void Holding_stops_when_the_items_run_out_and_leaving_midway_keeps_the_levels()
    {
        Open<ZRNCardDetailSceneController>("ZRNCardDetail");
        // Seven items pay for levels 2 and 3. Level 4 would need 11 in total, so a hold of two
        // seconds still ends at 3.
        Card.LevelUpItem.count = 7;
        LongPress("LevelUpButton", 2);
        Assert.Equal(3, Card.cardLevel);

        // The animation is started directly and left after 0.3 seconds. How far it got is not
        // fixed; the level must have passed 3, and the saved data must hold the same one.
        Find<ZRNCardDetailAnimation>("Main").StartAnimation(ZRNCardDetailAnimation.AnimeType.LevelUp);
        Seconds(0.3);
        Back();
        Until(() => !IsShown("Sheet"), "the detail to close");
        Seconds(0.2);
        Assert.True(Card.cardLevel > 3);
        Assert.Equal(Card.cardLevel, ServerDataSave.Read<JsonCard>("Card").cardInfoList.Single(card => card.cardInfoId == StarterCard).cardLevel);
    }

    [Fact]
    public void A_look_at_another_window_ends_a_held_level_up()
    {
        Open<ZRNCardDetailSceneController>("ZRNCardDetail");
        // The button is pressed and not released, so losing the focus is what has to end the hold.
        Player.Down(UiRay.Locate("LevelUpButton")!.Value);
        Until(() => Card.cardLevel > 2, "two levels");
        var (level, items) = (Card.cardLevel, Card.LevelUpItem.count);
        Input.Add(new InputEvent(InputKind.FocusLost, GameTime.RealNow));
        // Three seconds are far more than further levels would take, so a hold that went on would
        // show in both numbers.
        Seconds(3);
        Assert.Equal((level, items), (Card.cardLevel, Card.LevelUpItem.count));
    }

    /// <summary>The lesson ends a hold after four levels. One that was too short is told so.</summary>
    [Theory]
    [InlineData(false, 3, 5)]
    [InlineData(true, 3, 5)]
    [InlineData(false, 0.1, 1)]
    [InlineData(true, 0.1, 1)]
    public void A_newcomer_may_hold_the_button_as_soon_as_the_message_asks_for_it(bool usesKeys, double seconds, int level)
    {
        Open<ZRNCardDetailSceneController>("ZRNCardDetail?lesson=true");
        for (var read = 0; read < 3; read++)
        {
            // Each message gets two seconds to finish, until its return icon is fully visible. The
            // first two are dismissed, while the third stays open, as it is the one that asks for
            // the hold.
            Seconds(2);
            Assert.Equal(1, Find<AlphaGroup>("ReturnIcon").Alpha);
            if (read < 2)
            {
                _ = usesKeys ? Player.Key(Key.Return) : Player.Tap(Canvas.ScreenSize / 2);
            }
        }

        _ = usesKeys ? Player.Hold(Key.Return, seconds) : Player.Press(FocusTargets.Box(Find("LevelUpButton").Rect).Center, seconds);
        // The hint belongs to the short hold: it is shown exactly when the level is still 1.
        Assert.Equal((level, level == 1), (Card.cardLevel, IsShown("HoldHint")));
        Seconds(1.2);
        Picture($"CardLesson-{level}-{(usesKeys ? "keys" : "mouse")}");
    }

    [Theory]
    [InlineData(CantEditCard.NONE, true, "CostFrame")]
    [InlineData(CantEditCard.IN_RELOTTABLE, false, "CostFrame")]
    [InlineData(CantEditCard.FROM_LETSPLAY, false, "LetsPlay")]
    [InlineData(CantEditCard.FROM_IDROOM, false, "IdRoom")]
    public void A_reason_forbids_growth_and_rooms_say_why(CantEditCard reason, bool canGrow, string label)
    {
        Open<ZRNCardDetailSceneController>($"ZRNCardDetail?reason={reason}");
        Assert.Equal(canGrow, Find<UIButton>("LevelUpButton").Interactable);
        // Comparing with a list of one name also proves that the other two labels are hidden.
        Assert.Equal([label], ((string[])["CostFrame", "LetsPlay", "IdRoom"]).Where(name => IsShown("LevelUpButton/" + name)));
    }

    [Fact]
    public void Offline_a_limit_break_takes_nothing_and_celebrates_nothing()
    {
        var detail = Open<ZRNCardDetailSceneController>("ZRNCardDetail?card=1001");
        var card = CardModel.Get(1001);
        (card.count, card.cardLevel) = (2, card.CardLevelMax);
        detail.UpdateViewState();
        Assert.True(Find<UIButton>("LimitBreakButton").IsDimmed);
        Tap("LimitBreakButton");
        Seconds(1);
        Picture("CardLimitBreakOffline");
        Seconds(2);
        Assert.Equal((0, false), (card.limitBreakLevel, IsShown("CardSide/Banner")));
        // Nothing may be left over from the attempt, neither a dialog nor the guard that blocks
        // input.
        Assert.False(TopDialog is CostumeGetDialog || GlobalCanvasManager.Instance!.InputGuard.IsActive);
    }

    [Fact]
    public void The_zoom_has_two_steps_and_the_back_key_closes_only_the_zoom()
    {
        Open<ZRNCardDetailSceneController>("ZRNCardDetail?card=1001");
        Tap("ZoomButton");
        Seconds(0.3);
        Picture("CardZoom");
        Tap("Whole");
        // Tapping the whole picture leads to the close-up, and going back from there must leave
        // the detail screen open.
        Assert.Equal((false, true), (IsShown("Whole"), IsShown("CloseUp")));
        Back();
        Assert.Equal((false, SceneKeyDef.CardDetail), (IsShown("CloseUp"), TopScene));
    }

    [Fact]
    public void The_filter_and_the_order_change_only_on_OK()
    {
        Open<ZRNCardListSceneController>("ZRNCardList");
        Tap("FilterButton");
        Tap("Stars5");
        TapText("Cancel");
        // The choice of five stars is dropped by Cancel, so the one row of cards is still there.
        Assert.Equal((1, false), (RowCount("Page/Cards"), CardFilterModel.Get().IsFiltered));

        Tap("FilterButton");
        Tap("Stars5");
        TapText("OK");
        Assert.Equal((0, true), (RowCount("Page/Cards"), IsShown("Page/Empty")));

        Tap("FilterButton");
        Tap("ResetButton");
        Tap("AllCards");
        // The reset button stays off although AllCards was tapped after the reset.
        Assert.False(Find<UIButton>("ResetButton").Interactable);
        TapText("OK");
        // Five cards fit in a row, and adding 4 rounds up: 10 cards give 14 / 5 = 2 rows, 11 give
        // 15 / 5 = 3.
        Assert.Equal((CardModel.GetAllCardIds().Count + 4) / 5, RowCount("Page/Cards"));

        Tap("SortButton");
        Tap("ByRarity");
        Tap("Descending");
        Picture("CardSort");
        TapText("OK");
        var first = Find<ZRNCardListListCellUnit>("Unit1", Row("Page/Cards", 0));
        Assert.Equal((2, true), (first.CardModel.StarNum, IsShown("SortButton/Up")));
        var missing = Find<ZRNCardListListCellUnit>("Unit2", Row("Page/Cards", 0));
        // A card with a count of 0 is in the list because AllCards is on, but it cannot be
        // pressed.
        Assert.Equal((0, false), (missing.CardModel.count, missing.Button.Interactable));
        Picture("CardListAll");
    }

    [Fact]
    public void Every_hero_can_be_filtered_for_however_many_there_are()
    {
        const int Heroes = 34;
        Open<ZRNCardListSceneController>("ZRNCardList");
        // The view order equals the id, so the button at place 10 stands for hero 10. The table is
        // replaced before the filter dialog opens.
        var rows = Enumerable.Range(1, Heroes).Select(id => $$"""{"heroInfoId":{{id}},"viewOrder":{{id}},"faceIconImageAssetName":"HeroFace_01"}""");
        MasterManager.OverwriteMasterWithJsonString("HeroInfoTable", 1, $$"""{"HeroInfoTable":[{{string.Join(',', rows)}}]}""");
        Tap("FilterButton");
        foreach (var place in new[] { 10, 11, Heroes })
        {
            // Places count from 1 and the list from 0. The last place shows that the final button
            // can still be reached.
            Tap(Find("Column/Heroes").GetAllInChildren<ZRNCardListHeroFilterButton>()[place - 1].Object);
        }

        Picture("CardFilterManyHeroes");
        Tap("AllCards");
        TapText("OK");
        Assert.Equal([10, 11, Heroes], CardFilterModel.Get().Heros);
    }

    [Fact]
    public void A_filter_is_set_by_keys_alone_and_the_focus_returns_to_its_button()
    {
        Open<ZRNHomeMenuController>("ZRNCardList?all=1");
        var cards = RowCount("Cards");
        PressByKeys("FilterButton");

        // Up from the main button to the colours, then on through everything else in the dialog.
        Press(Key.Up, Key.Up, Key.Up, Key.Return);
        PressByKeys("OkButton");
        Until(() => TopDialog == null, "the list");
        Assert.True(RowCount("Cards") < cards);
        // The focus is waited for, as it may return a little after the dialog has gone.
        Until(() => KeyboardFocus.Current?.Name == "FilterButton", "the focus");
    }

    [Theory]
    [InlineData("ZRNCardList", "ZRNCardDetail")]
    [InlineData("ZRNHeroList", "ZRNHeroInformation")]
    public void The_keyboard_alone_opens_an_entry(string list, string opened)
    {
        Open<ZRNHomePartedSceneBase>(list);
        Seconds(0.3);
        Press(Key.Right, Key.Right, Key.Return);
        Assert.Equal(opened, TopScene);
    }

    /// <summary>
    /// With a base of 400 the bar draws half a unit per point. For 600 the kept part is 400 / 2 =
    /// 200 and the change 200 / 2 = 100; for 100 they are 50 and 300 / 2 = 150. Equal values give
    /// 200 and no change.
    /// </summary>
    [Theory]
    [InlineData(600, 200, 100)]
    [InlineData(100, 50, 150)]
    [InlineData(400, 200, 0)]
    public void The_comparing_bar_shows_the_smaller_value_and_the_difference(int newValue, float kept, float change)
    {
        var gauge = Open<ZRNCardDetailParameterDifferentialGauge>("CardDifferenceGauge");
        gauge.SetBaseValue(400);
        gauge.SetGaugeValue(newValue);
        Seconds(0.1);
        // A hidden change part counts as width 0, whatever width it last had.
        Assert.Equal((kept, change), (Find<RectTransform>("Track/Kept").Width, IsShown("Track/Change") ? Find<RectTransform>("Track/Change").Width : 0));
    }

    [Fact]
    public void The_tutorial_gets_one_card_and_its_button()
    {
        var list = Open<ZRNCardListSceneController>("ZRNCardList?all=1");
        // The tutorial narrows the list to one card of more than three stars and hands that card's
        // button to its controller.
        list.StartTutorial();
        Seconds(0.1);
        var unit = Find<ZRNCardListListCellUnit>("Unit1");
        Assert.True(unit.CardModel.StarNum > 3);
        Assert.Equal((unit.Button, false), (list.TutorialController.CardButton, IsShown("Unit2")));
        Back();
        // The controller is asked after the screen was left: it must know of the return, and the
        // card area must still be alive.
        Assert.True(list.TutorialController.ReturnedHome && list.TutorialController.CardAreaRectTransform.IsAlive());
    }

    [Fact]
    public void The_song_select_opens_the_deck_editor_and_gets_the_screen_back()
    {
        Open<ZRNHomeMenuController>("ZRNHomeMenu");
        Tap("ToSongSelect");
        Seconds(0.5);

        // The wheel starts on the random song, whose deck cannot be edited.
        Tap("SongWheel/DownButton");
        Seconds(0.6);
        Tap("SelectButton");
        Seconds(0.4);
        Tap("Slot2");
        Until(() => CanTap("DecideButton"), "the editor");
        Back();
        // Being able to tap the slot again shows that the editor has given the screen back.
        Until(() => CanTap("Slot2"), "the song select");
    }

    [Fact]
    public void The_deck_editor_writes_the_deck_only_on_a_decision()
    {
        Open<ZRNDeckEditSceneController>("ZRNDeckEdit?slot=1");
        // A copy is needed, since the deck is compared with its earlier state both before and
        // after the decision.
        var deck = DeckDataModel.Get().GetDeckAsCopy();
        var unit = Find<ZRNDeckEditCardListCellUnit>("Unit1");
        // The chosen card must already be in the deck; otherwise IndexOf gives -1 and the last
        // line could not use it as a slot.
        var (chosen, oldSlot) = (unit.CardModel.id, Array.IndexOf(deck, unit.CardModel.id));
        Seconds(0.3);
        Tap("Unit1");
        Picture("DeckEdit");
        Assert.True(IsShown("Unit1/Chosen") && IsShown("Power/After"));
        Assert.False(IsShown("Unit2/New"));
        // Choosing a card changes the display alone; the stored deck must still be the old one.
        Assert.Equal(deck, DeckDataModel.Get().GetDeck());

        // The look at the detail comes between choice and decision, so the choice has to survive
        // it.
        LongPress("Unit1");
        Assert.Equal(SceneKeyDef.CardDetail, TopScene);
        Back();
        Until(() => TopScene == SceneKeyDef.DeckEdit, "the editor");

        // A bank loads in real time, while the editor's patience counts game time.
        var bank = CardModel.Get(chosen).CurrentCardImageVoice.MemberVoiceId;
        SoundManager.Instance!.LoadBank(bank);
        Until(() => SoundManager.Instance.IsBankLoaded(bank), "the voices");
        Tap("DecideButton");
        Until(() => SoundManager.Instance!.IsCuePlaying("V_Member_Selection"), "the new member's voice");
        Until(() => TopScene == SceneKeyDef.HomeMenu, "the editor to close");
        // The two cards change places. With a deck of A, B, C and C chosen for slot 1, the result
        // is A, C, B: slot 1 holds C, and C's old slot holds B.
        Assert.Equal((chosen, deck[1]), (DeckDataModel.Get().GetDeck()[1], DeckDataModel.Get().GetDeck()[oldSlot]));
    }
}
