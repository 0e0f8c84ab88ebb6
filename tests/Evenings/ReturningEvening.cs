using Tempolane.Engine;
using Tempolane.Tests.Screens;
using Vay;
using Vay.Ingame;

namespace Tempolane.Tests.Evenings;

/// <summary>
/// An online evening on a line that loses responses, with a player who gives up each time. Wherever that leads to the start,
/// the game must go on from what the server knows; elsewhere it goes on without the answer.
/// </summary>
public sealed class ReturningEvening : OnlineEvening
{
    private int _timesGivenUp;

    private static bool IsFree => IsHomeIdle && TopDialog == null && TopScene == SceneKeyDef.HomeMenu && CanTap("ToStory") && CanTap("Missions") && !IsShown("HighlightScreen");

    public void WithNewStarts()
    {
        Reflex = GiveUp;
        Repeat(() =>
        {
            while (MainScene is not ZRNHomeMenuController || ZRNTutorialHomeController.CheckTutorial() != ZRNTutorialHomeController.NoStep)
            {
                TakeNextStep();
            }
        });
        var (coins, tickets) = (Coins, ItemModel.Get(30010).count);
        Repeat(() => AtHome(() => Coins == coins, DrawTen));
        Repeat(() => AtHome(() => ItemModel.Get(30010).count == tickets, BuyBundle));
        Repeat(() => AtHome(() => true, PlaySong));
        Repeat(() => AtHome(() => true, () => Claim("Missions")));
        Repeat(() => AtHome(() => true, () => Claim("Presents")));
        Repeat(() => AtHome(() => true, VisitEvent));
        Assert.True(_timesGivenUp > 20, $"Only {_timesGivenUp} responses were lost");
    }

    private void GiveUp()
    {
        if (NewDialogManager.I is not { AnyShowingEmergencyDialog: true } || TopDialog is not { } dialog || !CanTap("Close", dialog.Object)
            || Texts(dialog.Object) is var texts && !texts.Contains(MasterManager.GetText("TXT_ERR@Button_Retry")))
        {
            return;
        }

        _timesGivenUp++;
        TapInHaste("Close", dialog.Object).Seconds(1);

        // The tutorial goes on by itself. Otherwise players begin again what did not work.
        if (!texts.Contains(MasterManager.GetText("TXT_ERR@Button_Cancel")) || ZRNTutorialHomeController.CheckTutorial() == ZRNTutorialHomeController.NoStep)
        {
            throw new GivenUpException();
        }

        // Only a song whose deck did not come has to be chosen again.
        if (CanTap("SelectButton"))
        {
            TapInHaste("SelectButton");
        }
    }

    private static void Repeat(Action step)
    {
        while (true)
        {
            try
            {
                step();
                return;
            }
            catch (GivenUpException)
            {
            }
        }
    }

    private void AtHome(Func<bool> isDue, Action step)
    {
        CloseWindowsUntil(() =>
        {
            // From the screen on which a request was given up.
            if (TopDialog == null && CanTap("BackButton"))
            {
                Tap("BackButton");
            }

            return IsFree;
        });
        if (isDue())
        {
            step();
        }
    }

    private void TakeNextStep()
    {
        Settle();
        if (MainScene == null)
        {
            Seconds(0.5);
        }
        else if (TopDialog != null && TopScene == SceneKeyDef.ZRNPlayerRegistration)
        {
            ChooseAvatar();
        }
        else if (Array.Find(["AcceptButton", "Download", "NextButton", "SkipTutorial"], button => CanTap(button)) is { } button)
        {
            Tap(button);
        }
        else if (TopScene == SceneKeyDef.ZRNPlayerRegistration && CanTap("RandomButton"))
        {
            Tap("RandomButton");
            Tap("DecideButton");
        }
        else if (MainScene is ZRNStoryPlaySceneController)
        {
            GoOn();
        }
        else if (MainScene is ZRNHomeMenuController)
        {
            TakeHomeStep(ZRNTutorialHomeController.CheckTutorial());
        }
        else
        {
            Seconds(0.5);
        }
    }

    private void TakeHomeStep(int step)
    {
        switch (step)
        {
            case ZRNTutorialHomeController.GachaStep:
                DrawFirstCards();
                break;
            case ZRNTutorialHomeController.MemberStep:
                RaiseFirstCard();
                break;
            case ZRNTutorialHomeController.SongSelectStep:
                PlayFirstSong();
                Until(() => MainScene is ZRNHomeMenuController, "the home");
                break;
            case ZRNTutorialHomeController.HeroStep:
                // The medals are spent already when that response got lost, and their windows stay away.
                OpenFirstHero();
                var home = MainScene;
                WaitFor(() =>
                {
                    if (CanTap("CloseButton"))
                    {
                        Tap("CloseButton");
                    }
                    else
                    {
                        GoOn();
                    }

                    return MainScene != home && MainScene is ZRNHomeMenuController;
                }, "the end of the tutorial");
                break;
        }
    }

    /// <summary>There may be nothing left, when the claim was handled and its response lost.</summary>
    private void Claim(string panel)
    {
        Use(panel);
        Seconds(1);
        if (CanTap("AllButton"))
        {
            Tap("AllButton");
            Until(() => TopDialog != null, "the rewards");
        }

        ReturnHome();
    }

    private sealed class GivenUpException : Exception;
}
