/*
 * Silences one volume setting after another and checks that exactly the matching sound category
 * falls to zero once the settings are applied.
 */
using Tempolane.Engine;
using Tempolane.Tests.Models;
using Vay;

namespace Tempolane.Tests.Core;

public sealed class PlayerVolumesTests : ModelsFixture
{
    [Fact]
    public void Each_volume_setting_silences_its_own_sounds()
    {
        Object.Add<SoundManager>();
        // Pairs each category with the setting that must govern it, so a swapped assignment shows
        // up as the wrong name.
        var config = ConfigDataModel.Get();
        (string Category, Action<int> Set)[] settings =
        [
            ("MUSIC_LIVE", value => config.LiveSoundVolBGM = value),
            ("SE_NOTES", value => config.LiveSoundVolSE = value),
            ("V_CHARA_LIVE", value => config.LiveSoundVolVoice = value),
            ("BGM", value => config.SystemSoundVolBGM = value),
            ("SE_SYS", value => config.SystemSoundVolSE = value),
            ("V_CHARA_SYS", value => config.SystemSoundVolVoice = value),
            ("V_Menu_", value => config.SystemSoundVolSysVoice = value),
        ];
        foreach (var silenced in settings)
        {
            // Brings back the setting silenced in the previous round, which would otherwise stay
            // at 0 and add a second category to the result.
            Array.ForEach(settings, setting => setting.Set(100));
            silenced.Set(0);
            PlayerVolumes.Apply();
            Assert.Equal([silenced.Category], settings.Select(setting => setting.Category).Where(category => AudioSystem.Current.Category(category).Volume == 0));
        }
    }
}
