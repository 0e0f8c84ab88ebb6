/*
 * Plays an evening without a server in two runs. FirstEvening plays songs, raises a card, changes
 * the deck, reads a story and edits profile and settings; then LookAround collects the texts of
 * the screens concerned, and they are written to SeenFile. NextStart collects them again after a
 * restart and compares them with that file. FirstEvening must therefore run first, and LookAround
 * must visit the screens in the same order in both runs.
 */
using Tempolane.Tests.Screens;
using Vay;

namespace Tempolane.Tests.Evenings;

/// <summary>The scripts of the evening without a server.</summary>
public sealed class OfflineEvening : NewcomerFixture
{
    private const string Motto = "See you on stage";
    private static readonly string[] Songs = ["First Lantern", "Tidepool Radio"];

    /// <summary>Both runs have the same temporary folder.</summary>
    private static string SeenFile => Path.Combine(Path.GetTempPath(), "seen");

    /// <summary>
    /// Joined into one string, so that decks compare by content and order and fit on one line of
    /// SeenFile.
    /// </summary>
    private static string Deck => string.Join(' ', DeckDataModel.Get().GetDeck());

    public void FirstEvening()
    {
        Album = "evening-offline";
        Seconds(0.5);
        Shoot("splash");
        PlayFirstStartOffline();
        TurnWheelTo(Songs[0]);
        Use("SelectButton");
        PlayLive(is3D: false);
        RaiseCard();
        TurnWheelTo(Songs[1]);
        Use("SelectButton");
        // The deck is changed before the live, because starting the live is what saves it.
        var deck = ChangeDeck();
        PlayLive(is3D: true);
        ReadStory();
        EditProfile();
        ChangeSetting();

        var seen = LookAround();
        // Matches a whole entry, namely the one that LookAround adds from Deck. Without it, both
        // runs could agree on a deck that was never changed.
        Assert.Contains(deck, seen);
        File.WriteAllLines(SeenFile, seen);
    }

    public void NextStart()
    {
        Album = "evening-offline-again";
        WaitFor("ToStory");
        // Compares entry by entry in order, so a lost value shows up as the line of its screen.
        Assert.Equal(File.ReadAllLines(SeenFile), LookAround());
    }

    private void RaiseCard()
    {
        Use("ToMemberList");
        Use("Unit5", "cards");
        WaitFor("LevelUpButton");
        LongPress("LevelUpButton");
        Shoot("level-up");
        Assert.NotEqual("1", Text("LevelCount/Current"));
        ReturnHome();
    }

    /// <summary>A changed deck is saved when a live starts with it.</summary>
    private string ChangeDeck()
    {
        var before = Deck;
        Use("Slot2");
        Use("Unit2");
        Use("DecideButton", "deck-editor");
        WaitFor("Slot2");
        Assert.NotEqual(before, Deck);
        return Deck;
    }

    private void ReadStory()
    {
        Use("ToStory");
        Use("RightBanner", "stories");
        Use("ReadButton", "episodes");
        TapText("TXT_UI@General_YesButton");
        // Reads on to the first message that has text, so that the picture shows a line of the
        // story and not an empty box.
        ReadStoryUntil(() => IsShown("Message") && Text("Message") != "");
        Seconds(2);
        Shoot("story");
        // The end of the story is recognised by its scene giving way to another.
        ReadStoryUntil(() => MainScene is not ZRNStoryPlaySceneController);
        WaitFor("ReadButton");
        Assert.Equal("Read", Text("UnreadText"));
        ReturnHome();
    }

    private void EditProfile()
    {
        Use("Avatar0/Touch");
        Use("EditButton");
        Type("MessageInputField", Motto);
        Use("EditDecideButton", "profile-edit");
        TapText("Close");
        Assert.Equal(Motto, Text("Comment"));
        ReturnHome();
    }

    private void ChangeSetting()
    {
        Use("ConfigButton");
        Use("Timing/MinusButton");
        // One press leads to -1 only from 0, so this relies on a setting nobody has touched yet.
        Assert.Equal("-1", Text("Timing/ValueText"));
        ReturnHome();
    }

    /// <summary>Visits every screen that shows something of this evening, and returns what the player reads there.</summary>
    private List<string> LookAround()
    {
        List<string> seen = [];
        Note("home", "StatusRoot");
        foreach (var song in Songs)
        {
            TurnWheelTo(song);
            Note("record", "Records");
            Use("SelectButton");
            Note("deck", "DeckPowerText");
            seen.Add(Deck);
            ReturnHome();
        }

        Use("ToMemberList");
        Note("cards", "Page/Cards");
        ReturnHome();
        Use("ToStory");
        Use("RightBanner");
        Note("episodes", "LeftEpisode");
        ReturnHome();
        Use("Avatar0/Touch");
        Note("profile", "Card");
        ReturnHome();
        Use("ConfigButton");
        Note("settings", "Timing");
        return seen;

        // Waits for the part to be shown, takes a picture and adds one line. Texts "A" and "B",
        // line break, "C" on the settings become "settings: A | B C"; a break left in would turn
        // into two entries when the file is read back.
        void Note(string screen, string path)
        {
            Until(() => IsShown(path), screen);
            Shoot("kept-" + screen);
            seen.Add($"{screen}: {string.Join(" | ", Texts(Find(path))).ReplaceLineEndings(" ")}");
        }
    }
}
