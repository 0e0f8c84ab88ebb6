/*
 * Joins a room once for each button of the home, presses it, and ends the room by the host's
 * leaving or by a cut of the own connection. Each round has to finish on a usable home, where the
 * next begins.
 */
using Tempolane.Tests.Screens;
using Vay;

namespace Tempolane.Tests.Net;

/// <summary>Whatever a member has open as the private room ends, the home answers afterwards.</summary>
public sealed class RoomCrossingTests : OnlineRoomFixture
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_end_of_a_room_finds_any_screen_open(bool isHostGone)
    {
        OpenHome();
        PlayerInfoModel.Get().ShowedEventId = EventModel.GetCurrent().Id;
        foreach (var open in HomeRoundTripTests.Buttons.Prepend("ExitButton"))
        {
            using var host = JoinRoom();
            WaitFor(() => CanTap("ExitButton"), "the home in the room");
            // A button that is out of reach in a room is skipped, but the room still ends.
            if (CanTap(open))
            {
                Tap(open);
                Seconds(0.5);
            }

            (isHostGone ? host.Dispose : (Action)OwnConnection.Cut)();
            WaitFor(() => !Team.IsSelfInIDRoom, "the end of the room");
            ReturnHome();
            WaitFor(() => Team.TeamType == TeamType.Free && CanTap("ToGacha") && !IsShown("ExitButton"), $"the home after {open}");
        }
    }
}
