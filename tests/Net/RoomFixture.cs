using Tempolane.Engine;
using Vay;
using Vay.Ingame;

namespace Tempolane.Tests.Net;

/// <summary>What a player does to play with others.</summary>
public abstract class RoomFixture : PlayingFixture
{
    protected static TeamManager Team => TeamManager.I;

    /// <summary>A toast keeps its text when it has faded, so its opacity counts too.</summary>
    protected static void WaitForToast(string text) =>
        WaitFor(() => GlobalCanvasManager.Instance!.Object.GetInChildren<Toast>()! is var toast && toast.Get<AlphaGroup>()!.Alpha == 1 && Texts(toast.Object).Contains(text), text);

    protected static void OpenHome()
    {
        PlayerController.Player.DebugGameConfigUseCase.Model!.IngamePlayMode = ChartPlayer.PlayMode.APAuto;
        Open<ZRNHomeMenuController>("ZRNHomeMenu");
    }

    protected void OpenRoomScreen()
    {
        TapWhenReady("SubMenu/Community");
        TapWhenReady("ToIDRoomCreate");
    }

    protected void CreateRoom()
    {
        OpenRoomScreen();
        Tap("CreateButton");
        WaitFor(() => CanTap("TornValeInviteButton"), "the room's number");
    }
}
