/*
 * Sends a player on a random walk through the game, in episodes. TryEverything lets Gather open
 * something that may bring the two together, then mixes presses that lead further together with
 * arbitrary ones, and calls GoHome, which fails the test if the home does not come back in time.
 * IsHomeFree joins the ends: Gather opens a room or a replay only from there, and GoHome stops
 * there.
 */
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Net;

// Two random players, each of whom brings the other into new situations.
public abstract partial class TwoPlayerFixture
{
    private const int Episodes = 15;
    private const int PressesOfAnEpisode = 15;
    private const int LongestWaitForInvitation = 20;

    /// <summary>In seconds of game time: a song with its matching and its result, and the preparation before it.</summary>
    private const int LongestWayHome = 600;

    /// <summary>Each leads the two further together.</summary>
    private static IEnumerable<string> TogetherControls =>
        ["JoinButton", "ToLiveOrPrimeButton", .. Team.IsSelfInIDRoom || Team.IsSelfInLetsPlayGroup ? (string[])["SelectButton", "OkButton", "LetsPlayFooter/DecideButton", "ToSongSelect"] : []];

    /// <summary>
    /// An idle home is not enough: three of its controls must answer too, so a home that shows but
    /// takes no tap does not count as reached.
    /// </summary>
    private static bool IsHomeFree => IsHomeIdle && TopDialog == null && TopScene == SceneKeyDef.HomeMenu && CanTap("ToSongSelect") && CanTap("SubMenu/Missions") && CanTap("ToStory");

    protected void TryEverything()
    {
        for (var episode = 1; episode <= Episodes; episode++)
        {
            Log.Info($"Episode {episode}");
            Gather();
            for (var press = 0; press < PressesOfAnEpisode; press++)
            {
                // Half the presses try for company. The order of the list is the priority, since
                // the first control that answers is taken. If none does, the turn goes to an
                // arbitrary press.
                if (Random.Next(2) == 0 && TogetherControls.FirstOrDefault(control => CanTap(control)) is { } together)
                {
                    Log.Info($"Tap {together}");
                    TapInHaste(together);
                }
                else
                {
                    PressAnything();
                }

                // One press in three is followed by the next without settling, to hit screens that
                // are still changing.
                if (Random.Next(3) > 0)
                {
                    Settle();
                }
            }

            GoHome();
        }
    }

    /// <summary>Chance alone would hardly ever bring the two together.</summary>
    private void Gather()
    {
        // A choice whose guard fails does nothing, and the episode then begins with the random
        // presses alone.
        switch (Random.Next(4))
        {
            case 0 when IsHomeFree:
                Log.Info("A private room");
                OpenRoomScreen();
                Tap("CreateButton");
                Settle();
                // From here on a missing control only ends the attempt early and fails nothing.
                if (CanTap("TornValeInviteButton"))
                {
                    Tap("TornValeInviteButton");
                    Seconds(1);
                    if (CanTap("CheckBox"))
                    {
                        Tap("CheckBox");
                        Tap("Buttons/InviteButton");
                    }
                }

                break;
            case 1 when CanTap("ToSongSelect"):
                Log.Info("A group");
                ChooseSong();
                Seconds(1);
                if (CanTap("ToLetsPlayButton"))
                {
                    Tap("ToLetsPlayButton");
                }

                break;
            case 2:
                WaitForInvitation();
                break;
            case 3 when IsHomeFree:
                Log.Info("A replay");
                foreach (var control in (string[])["SubMenu/Community", "ToReplayMenu", "PlayButton"])
                {
                    if (CanTap(control))
                    {
                        Tap(control);
                        Seconds(1);
                    }
                }

                break;
        }
    }

    private void WaitForInvitation()
    {
        // The loop's step does the waiting, half a second each time, so there are about 40 looks
        // at most.
        for (var end = GameTime.RealNow + LongestWaitForInvitation; GameTime.RealNow < end && !CanTap("JoinButton"); Seconds(0.5))
        {
        }
    }

    /// <summary>What belongs to a room or a group is left by its own button, a song by its end, a replay and a question by any answer.</summary>
    private void GoHome()
    {
        for (var end = GameTime.RealNow + LongestWayHome; !IsHomeFree; Seconds(0.5))
        {
            Assert.True(GameTime.RealNow < end, $"The home does not answer. On screen: {string.Join(" | ", Texts())}");
            string[] ways = ["LetsPlayFooter/LeaveButton", "ExitButton", "Buttons/Next", "Decide"];
            // Nothing is pressed during a song, but the loop's step still runs after continue, so
            // time moves on towards the limit.
            if (IsPlaying && !Context.IsReplayMode)
            {
                continue;
            }

            if (TopDialog == null && Array.Find(ways, way => CanTap(way)) is { } found)
            {
                Log.Info($"Leaving by {found}");
                Tap(found);
            }
            else if (Random.Next(5) == 0)
            {
                PressAnything();
            }
            else
            {
                // With a dialog open, Return and Escape each get two looks in five and
                // PressAnything the fifth, so a dialog that ignores one key may still end by
                // another.
                Press(TopDialog != null && Random.Next(2) == 0 ? Key.Return : Key.Escape);
            }
        }
    }
}
