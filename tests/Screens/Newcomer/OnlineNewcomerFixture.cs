/*
 * Adds the steps that exist only with a server: the download, the first draw, raising a card and
 * meeting a hero. PlayFirstStartOnline weaves them into the steps of NewcomerFixture in the order
 * of the game. The smaller steps can also be called alone, so that tests can stop or fail the game
 * between them. ArriveAtHome of the base reaches MeetGreetings here, which clears the windows that
 * cover the home.
 */
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Screens;

/// <summary>The first start against a server, which adds the download and the tutorials of draw, cards and heroes.</summary>
public abstract class OnlineNewcomerFixture : NewcomerFixture
{
    protected void PlayFirstStartOnline()
    {
        Use("AcceptButton", "terms");
        WaitFor("Download");
        // The size depends on the sample content, so a change to that content may change this
        // text.
        Assert.Contains("5 MB", Text("SizeText"), StringComparison.Ordinal);
        Use("Download", "download");
        Until(() => IsShown("Percent") && Text("Percent") == "100.0 %", "the full bar");
        Shoot("progress");
        Register();
        PlayTutorialLive();
        DrawFirstCards();
        RaiseFirstCard();
        PlayFirstSong();
        MeetHeroes();
        ArriveAtHome();
        // Checked at the very end, because part of the content may still arrive in the background
        // while the tutorial is played.
        Assert.Equal(0, SampleContent.MissingBytes);
    }

    protected void StartFirstDraw()
    {
        ReadMessages(2, "home");
        Use("ToGacha", "gacha-button");
        ReadMessages(1, "gacha");
        Use("Row/Ten1", "draw");
    }

    protected void DrawFirstCards()
    {
        StartFirstDraw();
        // Kept apart from the start of the draw, so that a test can have the first attempt refused
        // and go on from here after a second one.
        KeepFirstCards();
        Use("BackButton", "back");
    }

    protected void KeepFirstCards()
    {
        WatchDraw();
        Use("Buttons/Close", "keep-question");
        Use("Slot1/Card");
        // Compares with the game's own text for the title, so the check does not depend on the
        // wording.
        Until(() => MasterManager.GetText("TXT_UI@CardPreview_Title") == Text("OutgameHeader/TitleText"), "the card's page");
        Back();
        Use("ResultClose");
        Use("Buttons/Ok");
        ReadMessages(1, "drawn");
    }

    protected void OpenFirstCard()
    {
        ReadMessages(2, "home");
        Use("ToMemberList");
        UseShown<ZRNCardListListCellUnit>("card");
        ReadMessages(3, "card-page");
        WaitFor("LevelUpButton");
    }

    protected void RaiseFirstCard()
    {
        OpenFirstCard();
        Shoot("level-up");
        HoldLevelUp();
        ReadMessages(2, "grown");
        ReadPages();
        ReadMessages(1, "card-done");
        // Two steps back, since the card's page was opened from the list of members.
        Use("BackButton");
        Use("BackButton");
    }

    protected void OpenFirstHero()
    {
        ReadMessages(1, "home");
        Use("ToHeroList");
        UseShown<ListScroller>("heroes");
    }

    private void MeetHeroes()
    {
        OpenFirstHero();
        Use("CloseButton", "medals");
        Use("CloseButton", "note-bonus");
        ReadMessages(4, "hero");
    }

    /// <summary>The login bonuses come first and the news last.</summary>
    protected override void MeetGreetings()
    {
        Use("NormalView/OkButton", "login-bonus");
        // Stops as soon as the news is up. Its CloseButton is also among the buttons the loop
        // presses, and is left for the next line.
        CloseWindowsUntil(() => IsShown("HighlightScreen"));
        Use("CloseButton", "news");
    }

    /// <summary>Reads whatever the game opens by itself, each with its own button.</summary>
    protected void CloseWindowsUntil(Func<bool> isDone)
    {
        string[] buttons = ["OkButton", "RankingOk", "RewardOk", "NextButton", "CloseButton", "Close"];
        WaitFor(() =>
        {
            Seconds(1);
            // The end is checked before a press, so a button of the awaited screen is not used up.
            // Of several buttons that take a tap the first in the list wins, and after a press the
            // answer is false, so the screen is looked at again.
            if (!isDone() && Array.Find(buttons, button => CanTap(button)) is { } button)
            {
                Use(button, "window");
                return false;
            }

            return isDone();
        }, "the last window");
    }

    /// <summary>From a paid or free draw to the gacha screen.</summary>
    protected void WatchDraw()
    {
        Until(() => IsShown("TapScreenMessage"), "the prompt to tap");
        for (var taps = 0; !IsShown("ResultRoot"); taps++)
        {
            Assert.True(taps < 1000, "The draw does not end");
            GoOn();
        }

        // Other windows may lie over the result, and its close button takes a tap once they are
        // gone.
        CloseWindowsUntil(() => CanTap("ResultClose"));
        Use("ResultClose", "cards");
    }

    private void ReadPages()
    {
        Use("NextButton", "pages");
        Use("CloseButton");
    }

    /// <summary>The list that a tutorial has led to begins with what it speaks of.</summary>
    private void UseShown<TList>(string picture)
        where TList : Component
    {
        SceneObject? target = null;
        // The condition also stores what it finds: the first focus target inside a TList. It holds
        // only once TouchDetector is no longer shown.
        Until(() => !IsShown("TouchDetector") && (target = FocusTargets.All().Find(one => one.GetInParents<TList>() != null)) != null, $"what to press for {picture}");
        Shoot(picture);
        if (UsesKeys)
        {
            // No Tab comes first, so this relies on the game having put the focus on the right
            // entry.
            Press(Key.Return);
        }
        else
        {
            Tap(target!);
        }
    }

    private void HoldLevelUp()
    {
        if (UsesKeys)
        {
            // Six seconds by either road, as the level rises while the button is held.
            HoldKey(Key.Return, 6);
        }
        else
        {
            LongPress("LevelUpButton", seconds: 6);
        }
    }
}
