/*
 * Presses each of the home's buttons with a server present and proves that it leads somewhere and
 * that Escape leads back. The list of buttons is shared with the offline test of the home, and the
 * local check of being at home decides both when a button has worked and when the way back is
 * complete.
 */
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class HomeRoundTripTests : OnlineScreenFixture
{
    internal static string[] Buttons => ["ToHeroList", "ToMemberList", "ToGacha", "ToStory", "ToShop", "ToSongSelect", "AutoPlay", "SubMenu/Missions", "SubMenu/Presents",
        "SubMenu/News", "SubMenu/Timeline", DebugSettingsAsset.IsOffline ? "SubMenu/PlayLog" : "SubMenu/Community", "EventBannerButton", "Avatar0/Touch", "BuyCoins", "BuyBoost"];

    [Fact]
    public void Every_button_leads_away_and_Escape_leads_back()
    {
        var home = Open<ZRNHomeMenuController>(SceneKeyDef.HomeMenu);
        foreach (var button in Buttons)
        {
            Tap(button);
            Seconds(0.5);
            Assert.False(IsAtHome(), $"{button} opened nothing");
            // Eight presses are the limit for one button. Each turns a how-to page, closes the
            // last one or goes back, and the loop ends as soon as the home is usable.
            for (var press = 0; press < 8 && !IsAtHome(); press++)
            {
                // The event's first visit shows how-to pages, which must be read to the end.
                if (TopDialog is IntroductionDialog pages && CanTap("NextButton", pages.Object))
                {
                    Tap("NextButton", pages.Object);
                }

                if (TopDialog is IntroductionDialog last && CanTap("CloseButton", last.Object))
                {
                    Tap("CloseButton", last.Object);
                }
                else
                {
                    Back();
                }

                Seconds(0.5);
            }

            Assert.True(IsAtHome(), $"No way back from {button}");
            // Being on top is not enough: the menu's state and header must have returned too.
            Assert.Equal((ZRNGrandMenuEnum.Home, true, false), (home.MenuState, CanTap("LevelDetailButton"), IsShown("OutgameHeader/BackButton")));
        }

        static bool IsAtHome() => TopDialog == null && TopScene == SceneKeyDef.HomeMenu && CanTap("ToSongSelect") && CanTap("SubMenu/News");
    }
}
