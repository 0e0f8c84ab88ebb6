using Google.Protobuf;
using PBAApiEventRankingPastList;
using PBAApiFollowList;
using PBAApiFollowProfileAll;
using PBAApiPlayerAssets;
using PBAApiPlayerParam;
using PBAApiPlayLog;
using PBAApiPlayLogSongAll;
using PBAApiProfile;
using PBAApiScoreRankingHighScore;
using PBAApiSongConfigAllGet;
using Tempolane.Engine;
using Vay.Network;

namespace Vay;

/// <summary>Fills the documents from a server, so that who played with one can play on without it.</summary>
public static partial class ServerDataSave
{
    /// <summary>
    /// The name of the offline player whom a copy would replace: one who began here without the server, or another account's.
    /// Empty when there is none. Servers number their players alike, so the number alone does not tell.
    /// </summary>
    public static string NameOfReplacedPlayer()
    {
        var (present, next) = (GetDocument("PlayerLogin"), GetDocument("PlayerLogin_temp"));
        var device = present.Text("deviceId");
        var isSame = present.Long("playerId") == next.Long("playerId") && (device.Length == 0 || device == next.Text("deviceId"));
        return isSame ? "" : GetDocument("UserProfile").Text("profileInfo.playerName");
    }

    /// <summary>
    /// Fetches everything before it writes anything: a call that fails ends the download, and all documents stay as they were. Only
    /// the friends' likes come later, one friend at a time, and no failure among them spoils the copy. A failed write is an <see cref="IOException"/>.
    /// The files of another offline player are kept in a folder beside the new ones.
    /// </summary>
    /// <param name="progress">Hears how many friends have been asked about, and how many there are.</param>
    /// <param name="token">Ends the questions about friends, which a window that closes need not wait for.</param>
    public static async Task DownloadServerData(Action<int, int>? progress = null, CancellationToken token = default)
    {
        var login = GetJson("PlayerLogin_temp");
        var self = PlayerController.PlayerId;

        var param = await Fetch(new PBAApiPlayerParamReq());
        var assets = await Fetch(Assets(ReqPlayerAssetsType.All));
        var scores = await Fetch(Assets(ReqPlayerAssetsType.SongHighScore));
        var avatar = await Fetch(Assets(ReqPlayerAssetsType.Avatar));
        var tutorials = await Fetch(Assets(ReqPlayerAssetsType.Tutorial));
        var playLog = await Fetch(new PBAApiPlayLogReq { PlayerId = self });
        var songLogs = await Fetch(new PBAApiPlayLogSongAllReq { PlayerId = self });
        var events = await Fetch(new PBAApiEventRankingPastListReq { TargetPlayerId = self });
        var follows = await Fetch(new PBAApiFollowListReq());
        var profiles = await Fetch(new PBAApiFollowProfileAllReq());
        var profile = await Fetch(new PBAApiProfileReq { PlayerId = self });
        var rankings = await Fetch(new PBAApiScoreRankingHighScoreReq());
        var configs = await Fetch(new PBAApiSongConfigAllGetReq());
        var songs = await Fetch(Assets(ReqPlayerAssetsType.Song));
        if (NameOfReplacedPlayer().Length > 0)
        {
            await BackUpAsync();
        }

        // Everything from here to the next wait is one act.
        var likes = new FriendLikes(follows.FollowInfoList, profiles.ProfileInfoList);
        WriteJson(login, "PlayerLogin");
        WriteJson(param, "PlayerParam");
        WriteJson(assets, "PlayerAsset");
        WriteJson(scores, "PlayerAssetScore");
        WriteJson(avatar, "PlayerAssetAvatar");
        WriteJson(tutorials, "PlayerAssetTutorial");
        WriteJson(playLog, "PlayLog");
        WriteJson(songLogs, "PlayLogSong");
        WriteJson(events, "EventPast");
        WriteJson(follows, "FollowList");
        WriteJson(profiles, "FollowProfileList");
        WriteJson(profile, "UserProfile");
        WriteJson(rankings, "ScoreRanking");
        WriteJson(configs, "SongConfig");
        UpdateSongFavo([.. songs.PlayerSongInfo?.FavoriteSongInfoIdList ?? []]);
        UpdateJson(likes.Document, "FollowFavo");
        UpdateStory(new JsonStory
        {
            storyDataList = (assets.PlayerStoryInfo?.StoryInfoList ?? []).Select(story => new JsonStory.StoryData { id = story.StoryInfoId, isNoRead = story.IsNoRead }).ToList(),
        });
        WriteCards(assets.PlayerCardInfo?.CardInfoList ?? []);

        // What was earned offline in an earlier copy must not count on: the better of two levels would win.
        UpdateJson(new JsonExpUpdate { AddPlayerExp = 0, AddPlayerLevel = 0, PlayerExp = param.PlayerExp, PlayerLevel = param.PlayerLevel }, "ExpUpdate");
        UpdateLastServerDataSave();
        await WaitForWrites();
        await likes.AskAsync(progress, token);
        UpdateJson(likes.Document, "FollowFavo");
        await WaitForWrites();
    }

    /// <summary>Gives the player everything there is, for trying out. Restart the game when the task has ended.</summary>
    public static async Task CompleteData()
    {
        foreach (var name in (string[])["Card", "EventPast", "PlayerAsset", "Story"])
        {
            if (Tempolane.Engine.Assets.FindFile($"OfflineSaveDataComplete_{name}.json") is { } path)
            {
                WriteJson(File.ReadAllText(path), name);
            }
            else
            {
                Log.Error($"OfflineSaveDataComplete_{name}.json is missing");
            }
        }

        await WaitForWrites();
    }

    private static async Task WaitForWrites()
    {
        await DataFolder.WhenIdle();
        if (DataFolder.HasUnsaved)
        {
            throw new IOException("The data could not be saved");
        }
    }

    private static PBAApiPlayerAssetsReq Assets(ReqPlayerAssetsType type) => new() { ReqPlayerAssetsTypeList = { type } };

    private static async Task<T> Fetch<T>(IApiRequest<T> request)
        where T : class, IMessage<T>, new()
    {
        var result = await GameHttp.I.Send(request);
        return result.Succeeded
            ? result.Resp
            : throw new HttpException(result.Code, $"{typeof(T).Name} did not arrive: {result.Code}, {result.ResponseCode}");
    }
}
