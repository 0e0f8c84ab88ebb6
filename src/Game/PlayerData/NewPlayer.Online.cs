using PBAApiPlayerNameReg;
using PBAApiTutorialClear;
using R3;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

public static partial class NewPlayer
{
    static NewPlayer() => Statics.OnReset(() => (OnlineName, IsAutomatic) = (null, false));

    /// <summary>The name to register in place of a random one.</summary>
    internal static string? OnlineName { get; set; }

    /// <summary>The same through a server. A name that the account already has is kept; the deck is filled when the cards have loaded.</summary>
    private static async Task<bool> PrepareOnlineAsync()
    {
        var http = GameHttp.I;
        if (PlayerController.PlayerName == "")
        {
            if (await http.Send(new PBAApiPlayerNameRegReq { PlayerName = OnlineName ?? PickName() }) is not { Succeeded: true } named)
            {
                return false;
            }

            PlayerController.PlayerName = named.Resp.RegPlayerName;
        }

        if (!(await http.Send(new PBAApiTutorialClearReq { TutorialIdList = { Enum.GetValues<TutorialID>().Select(id => (int)id) } })).Succeeded)
        {
            return false;
        }

        SavedAccountInfoModel.Get().acceptFlag = true;
        var player = PlayerController.Player;
        return await player.PlayerDataAccessorUseCase.SaveLocalPlayerData(player.SavedAccountInfoUseCase).LastAsync();
    }
}
