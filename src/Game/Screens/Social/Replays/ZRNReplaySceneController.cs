/*
 * Loads one of two replay lists, chosen by the segmented control, and starts the replay that the
 * player picks. StartMe wires the list and the control and begins the first load; SetupAsync runs
 * again on each change of segment. A pick fetches the recorded bytes, and Play checks and decodes
 * them before it leaves for the live scene. VolatileContext carries the picked index and the terms
 * across that scene change, and SetupAsync uses it to restore the list on the way back.
 */
using Google.Protobuf;
using PBAApiReplayDataGet;
using PBAApiReplayList;
using PBAApiScoreRankingReplayDataGet;
using PBAApiScoreRankingReplayList;
using PBCommonReplay;
using PBCommonScoreRanking;
using Tempolane.Engine;
using Vay.Ingame;

namespace Vay;

/// <summary>Lists the player's own replays and those of score rankings, and starts them.</summary>
public sealed class ZRNReplaySceneController : SocialChildScene
{
    /// <summary>
    /// Passed to SendAsync as a handled code, so Play has to show the notice for it. It is compared
    /// with the results of both data requests.
    /// </summary>
    private const int NotFound = 2;

    [FromScene] private ZRNConfigSegmentedControl _toggles;
    [FromScene] private ZRNReplayList _replayList;

    private ReplayType _replayType;

    /// <summary>
    /// The values double as segment indexes and are cast both ways: 0 is Normal, 1 is ScoreRanking.
    /// Their order has to match the segments of the control.
    /// </summary>
    public enum ReplayType { Normal, ScoreRanking }

    protected override void StartMe()
    {
        base.StartMe();
        _replayList.Init();
        _replayList.OnRequestReplay = (index, info) => OnRequestReplayAsync(index, info).Forget("Starting a replay");
        _replayList.OnRequestScoreRankingReplay = (index, info) => OnRequestScoreRankingReplayAsync(index, info).Forget("Starting a replay");
        ZRNConfigUiUtil.InitializeSegmentedControl(_toggles, 0, (int index) =>
        {
            _replayType = (ReplayType)index;
            SetupAsync().Forget("Loading the replays");
        });

        SetupAsync().Forget("Loading the replays");
    }

    /// <summary>
    /// Reloads the current kind of list. A failed request closes the scene, while a list that is
    /// merely empty is still bound and shows the empty sign.
    /// </summary>
    private async Task SetupAsync()
    {
        var context = VolatileContext.Instance;
        // Read and then cleared at once, so that a later change of segment is not taken for
        // another return from a replay.
        var isReturning = context.IsReplayMode;
        context.IsReplayMode = false;
        if (isReturning && context.IsScoreRankingMode)
        {
            context.IsScoreRankingMode = false;
            _replayType = ReplayType.ScoreRanking;
            // Notifying would run the control's callback and start a second SetupAsync beside this
            // one.
            _toggles.SetSelectWithoutNotify((int)_replayType);
        }

        // Done before the request, so rows of the other kind are not left on screen during the
        // wait.
        _replayList.SetNothing();
        if (_replayType == ReplayType.Normal && await GetReplayListAsync() is { } own)
        {
            _replayList.SetDatas(own);
        }
        else if (_replayType == ReplayType.ScoreRanking && await GetScoreRankingReplayListAsync() is { } ranked)
        {
            _replayList.SetDatas(ranked);
        }
        else
        {
            CloseScene();
            return;
        }

        // Jumping needs the rows, so it comes after SetDatas. The index is a position in the
        // filtered list, as Play stored it.
        if (isReturning)
        {
            _replayList.JumpToDataIndex(context.SelectReplayIndex);
        }

        // From here on the back key is accepted; OnPressBackKey ignores it in other states.
        _sceneState = SceneState.Opened;
    }

    /// <summary>
    /// Null only when the request failed. The filter runs before binding, so row indexes count just
    /// the replays that are shown.
    /// </summary>
    private async Task<IReadOnlyList<ReplayInfo>?> GetReplayListAsync() =>
        (await SocialApi.SendAsync(this, _inputGuard, new PBAApiReplayListReq { ReplayDataVer = ReplayDataManager.ReplayDataVersion }))?.ReplayInfoList.Where(static replay => HasSong(replay.SongInfoId)).ToList();

    private async Task<IReadOnlyList<ScoreRankingReplayData>?> GetScoreRankingReplayListAsync() =>
        (await SocialApi.SendAsync(this, _inputGuard, new PBAApiScoreRankingReplayListReq()))?.ScoreRankingReplayDataList.Where(static replay => HasSong(replay.SongInfoId)).ToList();

    /// <summary>A song that the tables no longer have cannot be played again.</summary>
    private static bool HasSong(int songId) => MasterManager.SongInfoMaster.Records.ContainsKey(songId);

    private async Task OnRequestReplayAsync(int dataIndex, ReplayInfo info)
    {
        var request = new PBAApiReplayDataGetReq { ReplayDataVer = ReplayDataManager.ReplayDataVersion, RoomId = info.RoomId };
        if (await SocialApi.SendAsync(this, _inputGuard, request, NotFound) is { } response)
        {
            Play((int)response.ReplayDataGetResult, response.ReplayData, dataIndex, info.SongInfoId, info.VocalIndex, info.Difficulty);
        }
    }

    private async Task OnRequestScoreRankingReplayAsync(int dataIndex, ScoreRankingReplayData info)
    {
        var request = new PBAApiScoreRankingReplayDataGetReq { ScoreRankingReplayId = info.ScoreRankingReplayId };
        if (await SocialApi.SendAsync(this, _inputGuard, request, NotFound) is { } response)
        {
            Play((int)response.ScoreRankingReplayDataGetResult, response.ReplayData, dataIndex, info.SongInfoId, info.VocalIndex, info.Difficulty);
        }
    }

    /// <summary>
    /// Takes the result as a plain number because the two requests have different result enums.
    /// Both are measured against ReplayDataGetResult.Success.
    /// </summary>
    private void Play(int result, ByteString bytes, int dataIndex, int songId, int vocalIndex, int difficulty)
    {
        if (result == NotFound)
        {
            SocialApi.ShowNotice("TXT_UI@Replay_Error_NotFound");
        }

        // Also ends the NotFound case after its notice. Other refusals stop here without a message
        // from this method.
        if (result != (int)ReplayDataGetResult.Success)
        {
            return;
        }

        // The difficulty arrives as a bare number, so it is checked against the enum before the
        // cast value goes into LiveTerms.
        var isPlayable = MasterManager.SongInfoMaster.Records.ContainsKey(songId) && Enum.IsDefined((ChartPlayer.Difficulty)difficulty);
        // The order matters: the bytes are not decoded when the song or difficulty is unknown.
        // Both kinds of failure show the same notice.
        if (!isPlayable || Decode(bytes) is not { } record)
        {
            SocialApi.ShowNotice("TXT_UI@Replay_Error_Damaged");
            return;
        }

        var context = VolatileContext.Instance;
        context.SelectReplayIndex = dataIndex;
        context.Terms = new LiveTerms
        {
            SongId = songId,
            VocalIndex = vocalIndex,
            Difficulty = (ChartPlayer.Difficulty)difficulty,
            Is2D = record.is2DMode,
            IsReplay = true,
            IsRanking = _replayType == ReplayType.ScoreRanking,
        };
        // Closing makes the back key do nothing. The guard is raised without a using scope, so it
        // stays up when this method ends.
        _sceneState = SceneState.Closing;
        _inputGuard.Activate();
        GameInstance.Instance!.GotoReplayLiveScene(record);
    }

    /// <summary>
    /// Turns unreadable data into null, which Play reports. Exceptions other than these two kinds
    /// pass through to the caller.
    /// </summary>
    private static ReplayDataManager.ReplayData? Decode(ByteString bytes)
    {
        try
        {
            return ReplayDataManager.Instance!.SetReplayData(bytes);
        }
        catch (Exception failure) when (failure is InvalidDataException or IOException)
        {
            Log.Warning($"A replay was refused: {failure.Message}");
            return null;
        }
    }
}
