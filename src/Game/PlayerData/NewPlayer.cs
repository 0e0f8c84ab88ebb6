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
    private const string LocalPlayerId = "1";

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

    /// <summary>Offline nobody could open a song, so all are open, also those that are newer than the player's files.</summary>
    internal static void OpenSongs()
    {
        var assets = JsonNode.Parse(ServerDataSave.GetJson("PlayerAsset"))!;
        var songs = assets["playerSongInfo"] ??= new JsonObject { ["playerId"] = LocalPlayerId };
        if (songs["playerId"]?.ToString() != LocalPlayerId)
        {
            // A copy of what a server knows: there, what is not mentioned is locked.
            return;
        }

        var known = ServerDataSave.GetDocument("PlayerAsset").Items("playerSongInfo.songVocalInfoList").Select(vocal => (vocal.Int("songInfoId"), vocal.Int("vocalIndex"))).ToHashSet();
        var missing = MasterManager.SongSoundMaster.Records.Values.SelectMany(vocals => vocals.Values).Where(vocal => !known.Contains((vocal.SongInfoId, vocal.VocalIndex))).ToList();
        if (missing.Count > 0)
        {
            var list = songs["songVocalInfoList"] ??= new JsonArray();
            missing.ForEach(vocal => list.AsArray().Add(new JsonObject { ["songInfoId"] = vocal.SongInfoId, ["vocalIndex"] = vocal.VocalIndex, ["isOpen"] = true }));
            ServerDataSave.WriteJson(assets.ToJsonString(), "PlayerAsset");
        }
    }
}
