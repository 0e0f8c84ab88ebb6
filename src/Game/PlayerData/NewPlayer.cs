using System.Text.Json.Nodes;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>
/// Lets somebody who has just arrived play at once: with a name, a deck, every song that the game ships with, and no
/// tutorial in the way. Tables and player files have to be loaded.
/// </summary>
public static partial class NewPlayer
{
    private const int FirstFrameItem = 15004;

    /// <summary>For tests and benchmarks that start the whole game and want its home.</summary>
    internal static bool IsAutomatic { get; set; }

    /// <summary>Previews, songs from the command line, tests and benchmarks; never a player's own start.</summary>
    internal static bool SkipsRegistration => IsAutomatic || GameInstance.InsteadOfHome != null;

    /// <summary>Does nothing for a player who is no longer new. True when everything could be saved.</summary>
    public static async Task<bool> PrepareAsync()
    {
        if (!PlayerController.IsFirstProgress())
        {
            return true;
        }

        if (!DebugSettingsAsset.IsOffline)
        {
            return await PrepareOnlineAsync();
        }

        var name = PickName();
        PlayerController.PlayerName = name;
        ServerDataSave.UpdateName(name);
        ServerDataSave.UpdateProfile(name, JsonProfileInfo.DefaultSelfMessage, [], FirstFrameItem);
        ServerDataSave.UpdateTutorial(Enum.GetValues<TutorialID>().Select(id => (int)id));
        OpenSongs();

        var cards = ServerDataSave.GetDocument("Card").Items("cardInfoList").Select(card => card.Int("cardInfoId")).Take(DeckDataEntity.DeckSize);
        foreach (var (place, id) in cards.Index())
        {
            DeckDataModel.Get().GetDeck()[place] = id;
        }

        SavedAccountInfoModel.Get().offlineAcceptFlag = true;
        var player = PlayerController.Player;
        return await player.PlayerDataAccessorUseCase.SaveLocalPlayerData(player.DeckDataUseCase, player.SavedAccountInfoUseCase).LastAsync();
    }

    /// <param name="present">Not picked again, so that each press shows another name.</param>
    internal static string PickName(string present = "")
    {
        string[] names = [.. MasterManager.RandomNameMaster.Records.Select(record => MasterManager.GetText(record.RandomNameTextId)).Where(name => name != present)];
        return names.Length == 0 ? "" : names[Chance.Shared.Next(names.Length)];
    }

    private static void OpenSongs()
    {
        var songs = MasterManager.SongSoundMaster.Records.Values.SelectMany(vocals => vocals.Values)
            .Select(vocal => new JsonObject { ["songInfoId"] = vocal.SongInfoId, ["vocalIndex"] = vocal.VocalIndex, ["isOpen"] = true });
        var assets = JsonNode.Parse(ServerDataSave.GetJson("PlayerAsset"))!;
        assets["playerSongInfo"] = new JsonObject { ["playerId"] = "1", ["songVocalInfoList"] = new JsonArray([.. songs]) };
        ServerDataSave.WriteJson(assets.ToJsonString(), "PlayerAsset");
    }
}
