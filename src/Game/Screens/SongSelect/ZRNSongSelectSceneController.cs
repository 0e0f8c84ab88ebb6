using PBCommonSong;

namespace Vay;

// Stub: only the members that other screens call.
/// <summary>The choice of a song.</summary>
public sealed partial class ZRNSongSelectSceneController : GrandMenuPlaceholder
{
    public enum ViewMode { Normal, IDRoomPrepare, IDRoomFinal, LetsPlayMember }

    public Action? OnPreToInGame { get; set; }

    public Task OpenAsync(ViewMode viewMode, OpenParam? param, SongConfigInfo? songConfigInfo)
    {
        Open(immediate: false);
        return Task.CompletedTask;
    }

    public sealed class OpenParam
    {
        public bool IsOmakase;
        public int SongInfoId;
        public int VocalIndex;
        public long TimeLimitDt;
        public bool IsScoreRanking;
        public ZRNCardDetailSceneController.CantEditCard IsCardEditNg;
    }
}
