using Tempolane.Engine;
namespace Vay;

public sealed partial class ZRNSongSelectSceneController
{
    /// <summary>"song" is the centred song; "detail=true" goes on to its preparation.</summary>
    [Sample("ZRNSongSelect")]
    private static async Task Sample(Preview preview)
    {
        var home = await preview.HomeAsync();
        var songId = Context.SelectedSongInfoId = preview.Get("song", 100200);
        CommonUIManager.Instance!.Communicate?.SetVisible(false);
        await home.OpenSongSelectAsync(ViewMode.Normal, null, null);
        if (preview.Get("detail", false))
        {
            await Scene.All.First(scene => scene.Key == SceneKeyDef.SongSelect).Find<ZRNSongSelectSceneController>()!.OnSongDecidedAsync(songId);
        }
    }
}
