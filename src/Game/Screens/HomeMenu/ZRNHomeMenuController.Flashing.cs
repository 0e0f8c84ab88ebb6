using Tempolane.Engine;

namespace Vay;

// Names and labels on the avatars' frames fade in turn, all frames together, while nothing covers the home.
public sealed partial class ZRNHomeMenuController
{
    [FromScene] private float _cycle = 1;
    [FromScene] private float _wait = 2;

    private PlateFlashing Flashing => field ??= new PlateFlashing(_cycle, _wait);

    private void UpdateFlashing()
    {
        var latest = Scenes.GetLatestSceneKey();
        if (_SceneKey != latest)
        {
            // Also when a screen opens, so that no half-faded names stay behind it.
            _SceneKey = latest;
            FlashingStop();
        }

        if (latest != SceneKeyDef.HomeMenu || MenuState != ZRNGrandMenuEnum.Home)
        {
            return;
        }

        if (PlayerController.Player.ConfigDataUseCase.Model is not { InfoSettingNameLabel: false })
        {
            FlashingStop();
        }
        else if (Flashing.FlashingMove(GameTime.Now, GameTime.Delta))
        {
            _avatars.ForEach(avatar => avatar.FlashingAnim(Flashing.Alpha, Flashing.ShowsNames));
        }
    }

    private void FlashingStop()
    {
        _avatars.ForEach(static avatar => avatar.FlashingStop());
        Flashing.Stop();
    }
}
