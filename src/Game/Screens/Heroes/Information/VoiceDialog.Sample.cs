/*
 * Previews the voice dialog on a hero model, which is set up first because the dialog takes its
 * voice and its lines from the model.
 */
using Tempolane.Engine;

namespace Vay;

public sealed partial class VoiceDialog
{
    [Sample("VoiceDialog")]
    private static async Task Sample(Preview preview)
    {
        var home = await preview.HomeAsync();
        var model = Assets.Get<SceneTemplate>("HeroView", home)!.Instantiate<Character3DModel>(home.Transform);
        model.Setup(preview.Get("hero", 1), CostumeModel.DefaultCostumeId, facialSceneTypes: [ExcelAsset.HeroVoicePattern.SceneType.TapReaction]);
        (await preview.DialogAsync<VoiceDialog>()).Setup(model);
    }
}
