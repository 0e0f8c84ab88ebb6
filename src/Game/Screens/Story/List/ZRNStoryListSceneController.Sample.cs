/*
 * Brings up the story list for a preview, either from the home or through the kind of entry
 * parameter that StoryListEpisodeCell builds for the return from the player.
 */
namespace Vay;

public sealed partial class ZRNStoryListSceneController
{
    /// <summary><c>story</c> opens the list as after that episode.</summary>
    [Sample("ZRNStoryList")]
    private static async Task Sample(Preview preview)
    {
        var storyInfoId = preview.Get("story", 0);
        if (storyInfoId == 0)
        {
            var home = await preview.HomeAsync();
            CommonUIManager.Instance!.Communicate?.SetVisible(false);
            home.OpenStory();
            return;
        }

        // StoryInfoId is the key that Rebuild reads.
        var entry = new HomeMenu.EntryParam { FromScene = HomeMenu.EntryParam.RebuildScene.FromStoryList, Param = { ["StoryInfoId"] = storyInfoId } };
        await preview.MainAsync<ZRNHomeMenuController>(entry, SceneKeyDef.HomeMenu);
        await preview.HomeAsync();
    }
}
