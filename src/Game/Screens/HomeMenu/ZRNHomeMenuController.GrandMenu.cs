using PBCommonSong;

namespace Vay;

// Stub: what the global menu, the header and the chat panel ask of the home; it opens nothing yet.
public sealed partial class ZRNHomeMenuController
{
    public ZRNGrandMenuEnum MenuState { get; set; }

    public bool SceneBackEventIgnored { get; set; }

    public void OpenHeroList() { }

    public void OpenCardList() { }

    public void OpenGacha(int gachaId) { }

    public void OpenStory() { }

    public Task OpenSongSelectAsync(ZRNSongSelectSceneController.ViewMode viewMode, ZRNSongSelectSceneController.OpenParam? openParam, SongConfigInfo? songConfigInfo) => Task.CompletedTask;

    public void EventBannerLocalRefresh() { }

    /// <summary>Lets a player's avatar on the home stage play one of the four acts.</summary>
    public void PlayAvatarAct(long playerId, int actId) { }
}
