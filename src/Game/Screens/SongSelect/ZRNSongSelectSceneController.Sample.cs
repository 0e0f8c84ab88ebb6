/*
 * Previews the screen by opening it from the sample home and, with "detail", awaiting the same
 * OnSongDecidedAsync that a choice on the wheel starts.
 */
using Tempolane.Engine;
namespace Vay;

public sealed partial class ZRNSongSelectSceneController
{
    /// <summary>"song" is the centred song; "detail=true" goes on to its preparation.</summary>
    [Sample("ZRNSongSelect")]
    private static async Task Sample(Preview preview)
    {
        var home = await CardSamples.HomeAsync(preview);
        // Stored before the screen opens, because OpenAsync takes its first song from the context.
        var songId = Context.SelectedSongInfoId = preview.Get("song", 100200);
        if (preview.Get("all", 0) != 0)
        {
            // With fewer than five cards TakeLast gives all there are.
            DeckDataModel.Get().SetDeck([.. CardModel.GetAllModels().TakeLast(5).Select(card => card.id)]);
        }

        await home.OpenSongSelectAsync(ViewMode.Normal, null, null);
        if (preview.Get("detail", false))
        {
            await Scene.All.First(scene => scene.Key == SceneKeyDef.SongSelect).Find<ZRNSongSelectSceneController>()!.OnSongDecidedAsync(songId);
        }
    }
}
