/*
 * Ties seven sliders and the vibration switch to the configuration and lets the player hear each
 * volume. A music slider writes and applies its value on every change, the others on release, and
 * each release saves. SetVolume then plays the test cue through PlaySound, which keeps one sound
 * at a time in _currentSound. While the live song plays, OnUpdate mutes the screens' own music,
 * and OnDisable stops the one and unmutes the other.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Seven volumes, which are applied and saved at once.</summary>
public sealed class ZRNConfigSoundView : ZRNConfigViewBase
{
    [FromScene] private ZRNConfigSlider _liveBGM;
    [FromScene] private ZRNConfigSlider _liveSE;
    [FromScene] private ZRNConfigSlider _liveVoice;
    [FromScene] private ZRNConfigSlider _systemBGM;
    [FromScene] private ZRNConfigSlider _systemSE;
    [FromScene] private ZRNConfigSlider _systemVoice;
    [FromScene] private ZRNConfigSlider _systemSystemVoice;
    [FromScene] private ZRNConfigSegmentedControl _vibration;

    /// <summary>One entry for each <see cref="VolumeType"/>, like the test sounds.</summary>
    [FromScene] private List<CategoryNames> _categoryNameBySlider;
    [FromScene] private List<TestingCueNames> _cueNameBySlider;
    /// <summary>
    /// The last test sound started; null if none was, or if the last cue was empty.
    /// </summary>
    private SoundManager.PlaybackContext? _currentSound;
    private bool _isScreenMuted;

    /// <summary>
    /// The numbers index both lists above, and their order also pairs the values with the sliders
    /// below.
    /// </summary>
    public enum VolumeType { LiveBGM, LiveSE, LiveVoice, SystemBGM, SystemSE, SystemVoice, SystemSysVoice }

    public IReadOnlyList<TestingCueNames> CueNameBySlider => _cueNameBySlider;

    /// <summary>The song that the volume of the live's music is set by.</summary>
    private bool IsSongPlaying => _currentSound is { IsPlayEnd: false } sound && sound.CueSheetName == _cueNameBySlider[(int)VolumeType.LiveBGM].Bank;

    /// <summary>
    /// Zip pairs by position, so the sliders must stand in the order of VolumeType. A swapped pair
    /// would change the wrong volume without an error.
    /// </summary>
    private IEnumerable<(VolumeType Type, ZRNConfigSlider Slider)> Sliders =>
        Enum.GetValues<VolumeType>().Zip([_liveBGM, _liveSE, _liveVoice, _systemBGM, _systemSE, _systemVoice, _systemSystemVoice]);

    public static int GetConfigValue(VolumeType type) => type switch
    {
        VolumeType.LiveBGM => Config.LiveSoundVolBGM,
        VolumeType.LiveSE => Config.LiveSoundVolSE,
        VolumeType.LiveVoice => Config.LiveSoundVolVoice,
        VolumeType.SystemBGM => Config.SystemSoundVolBGM,
        VolumeType.SystemSE => Config.SystemSoundVolSE,
        VolumeType.SystemVoice => Config.SystemSoundVolVoice,
        VolumeType.SystemSysVoice => Config.SystemSoundVolSysVoice,
        _ => 0,
    };

    public void Initialize()
    {
        foreach (var (type, slider) in Sliders)
        {
            slider.InitializeSlider();
            slider.SetSliderMinValue(Limits.SoundVolRangeMin);
            slider.SetSliderMaxValue(Limits.SoundVolRangeMax);
            // Set after the range, and before the subscriptions and without notice, so that
            // opening the screen neither plays nor writes anything.
            slider.SetSliderValueWithoutNotify(GetConfigValue(type));
            slider.OnValueChangedAsObservable().Subscribe(value => OnSliderValueChanged(type, value)).AddTo(this);
            slider.OnPointerUpAsObservable().Subscribe(value => OnSliderPointerUp(type, value)).AddTo(this);
        }

        Bind(_vibration, () => Config.Vibration, isOn =>
        {
            // Needs its own save, since only the sliders save on release.
            Config.Vibration = isOn;
            ConfigDataModel.SaveLocalData();
        });
        InitializeReset("TXT_UI@Setting_Tab_Sound", () =>
        {
            // The defaults come first, as the redraw reads them; the save then stores them.
            Config.SetDefaultSoundAndVibration();
            ReflectConfigData();
            ConfigDataModel.SaveLocalData();
        });
    }

    public override void ReflectConfigData()
    {
        base.ReflectConfigData();
        foreach (var (type, slider) in Sliders)
        {
            slider.SetSliderValueWithoutNotify(GetConfigValue(type));
        }

        // The sliders were moved silently, so SetVolume did not run; the game instance is told of
        // the new values here instead.
        GameInstance.Instance.Alive()?.SetConfigForSound();
    }

    /// <summary>Music follows the slider; the other volumes wait for the release, which plays their test sound.</summary>
    public void OnSliderValueChanged(VolumeType type, int value)
    {
        if (IsMusic(type))
        {
            SetConfigValue(type, value);
            SetVolume(type, value);
        }
    }

    public void OnSliderPointerUp(VolumeType type, int value)
    {
        // Music already has its value from the drag, so its release only saves.
        if (!IsMusic(type))
        {
            SetConfigValue(type, value);
            SetVolume(type, value);
        }

        ConfigDataModel.SaveLocalData();
    }

    /// <summary>
    /// Applies the value to each sound category of this volume, then plays the cue, so that the cue
    /// is heard at the new volume.
    /// </summary>
    public void SetVolume(VolumeType type, int value)
    {
        _categoryNameBySlider[(int)type].categories.ForEach(category => SoundManager.Instance.Alive()?.SetCategoryVolume(category, PlayerVolumes.Of(value)));
        // A drag calls this for each step. The live song goes on through them if it already plays;
        // other cues start again.
        if (type != VolumeType.LiveBGM || !IsSongPlaying)
        {
            PlaySound(_cueNameBySlider[(int)type].cue);
        }
    }

    /// <summary>Plays a test sound in place of the one before, which an empty one only ends.</summary>
    public void PlaySound(string cue)
    {
        _currentSound?.Stop();
        // "Bank/Cue" gives two parts and plays. An empty cue gives one part, so nothing plays and
        // the field becomes null; so does a text with two slashes.
        _currentSound = cue.Split('/') is [var bank, var name] ? SoundManager.Instance.Alive()?.Play(name, bank) : null;
    }

    /// <summary>
    /// Asked on each update, because a song that ends by itself raises no call here.
    /// </summary>
    protected override void OnUpdate() => MuteScreens(IsSongPlaying);

    protected override void OnDisable()
    {
        // Stops the song before unmuting, so that the two are not heard together once the tab is
        // left.
        PlaySound("");
        MuteScreens(false);
    }

    private void MuteScreens(bool isMuted)
    {
        // Passes on changes only, so the repeated calls from OnUpdate do not reach BgmManager
        // while nothing changes.
        if (_isScreenMuted != isMuted)
        {
            _isScreenMuted = isMuted;
            BgmManager.Instance.Alive()?.SetMuted(isMuted);
        }
    }

    private static bool IsMusic(VolumeType type) => type is VolumeType.LiveBGM or VolumeType.SystemBGM;

    /// <summary>
    /// The discard only lets a switch expression stand as a statement. The last arm takes
    /// SystemSysVoice and also any undefined value, whereas GetConfigValue answers 0 for those.
    /// </summary>
    private static void SetConfigValue(VolumeType type, int value) => _ = type switch
    {
        VolumeType.LiveBGM => Config.LiveSoundVolBGM = value,
        VolumeType.LiveSE => Config.LiveSoundVolSE = value,
        VolumeType.LiveVoice => Config.LiveSoundVolVoice = value,
        VolumeType.SystemBGM => Config.SystemSoundVolBGM = value,
        VolumeType.SystemSE => Config.SystemSoundVolSE = value,
        VolumeType.SystemVoice => Config.SystemSoundVolVoice = value,
        _ => Config.SystemSoundVolSysVoice = value,
    };

    [SceneData]
    public sealed class CategoryNames
    {
        public List<string> categories = [];
    }

    [SceneData]
    public sealed class TestingCueNames
    {
        /// <summary>"Bank/Cue"; empty for no test sound.</summary>
        public string cue = "";
        public bool streaming;

        /// <summary>
        /// The part before the slash, or the whole text if there is none; an empty cue gives an
        /// empty bank.
        /// </summary>
        internal string Bank => cue.Split('/')[0];
    }
}
