using Tempolane.Engine;

namespace Vay;

public sealed partial class ZRNStoryPlaySceneController
{
    /// <summary><c>story</c> is the episode; <c>taps</c> taps that often, twice a second, to reach a later line.</summary>
    [Sample("ZRNStoryPlay")]
    private static async Task Sample(Preview preview)
    {
        var taps = preview.Get("taps", 0);
        var scene = await preview.MainAsync<ZRNStoryPlaySceneController>(new ZRNStoryPlaySceneEntryParam { StoryInfoId = preview.Get("story", 101) });
        await Wait.Until(() => !scene.IsAlive() || scene._storyPlayer.IsPlaying);
        for (; taps > 0; taps--)
        {
            await Wait.Seconds(0.5);
            ZRNStoryMessageBroker.Tap();
        }
    }
}
