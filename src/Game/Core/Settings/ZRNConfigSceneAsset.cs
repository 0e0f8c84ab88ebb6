/*
 * Supplies the values that a player's settings start from and the limits they move in, filled as
 * scene data. Each private field has a property that returns it unchanged, and the initial values
 * written here are what a new, unfilled object holds. Readers reach the asset through the static
 * Instance, which is null until something assigns it and again after a reset, so they must allow
 * for null. Apart from the index in GetStoryTextSpeed nothing is checked or clamped: whoever edits
 * the data keeps defaults, limits and lists in agreement.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Defaults and ranges of the player's settings.</summary>
[SceneData]
public sealed partial class ZRNConfigSceneAsset
{
    /// <summary>
    /// Starts at 3, and the class holds no list or limit to check it against; the code that uses
    /// the index must know its range.
    /// </summary>
    [FromScene(Optional = true)] private int _liveModeDefaultIndex = 3;
    [FromScene(Optional = true)] private int _blackModeDefaultIndex;
    /// <summary>
    /// Starts empty while the default index above starts at 0. No method here clamps an index into
    /// this list, so a reader has to compare it with Count first.
    /// </summary>
    [FromScene(Optional = true)] private List<float> _blackModeAlphaList = [];
    /// <summary>
    /// Nothing enforces min ≤ default ≤ max. The initial values keep that order, 50 ≤ 100 ≤ 200,
    /// and changed data must keep it too; the lane dot sizes below follow the same pattern.
    /// </summary>
    [FromScene(Optional = true)] private int _noteSizeDefaultValue = 100;
    [FromScene(Optional = true)] private int _noteSizeMin = 50;
    [FromScene(Optional = true)] private int _noteSizeMax = 200;
    [FromScene(Optional = true)] private int _laneDotSizeDefaultValue = 100;
    [FromScene(Optional = true)] private int _laneDotSizeMin = 50;
    [FromScene(Optional = true)] private int _laneDotSizeMax = 200;
    [FromScene(Optional = true)] private int _noteShapeDefaultPattern;
    /// <summary>
    /// One number only, without the separate minimum that the sizes have; the default beside it
    /// starts at 0.
    /// </summary>
    [FromScene(Optional = true)] private int _timingAdjustRange = 50;
    [FromScene(Optional = true)] private int _timingAdjustDefault;
    /// <summary>
    /// Turns adjustment units into seconds: at the initial 0.016, the 50 units of the initial range
    /// make 50 × 0.016 = 0.8 s.
    /// </summary>
    [FromScene(Optional = true)] private float _secPerAdjustUnit = 0.016f;
    [FromScene(Optional = true)] private int _judgementSETypeDefault = 1;
    [FromScene(Optional = true)] private bool _melodySEDefault = true;
    [FromScene(Optional = true)] private bool _cutInDefault = true;
    [FromScene(Optional = true)] private bool _ingameHeroVoiceDefault = true;
    /// <summary>
    /// This switch and the next three have no initial value and so start off, unlike the three
    /// above. They are defaults as well: their properties add the word Default to the name.
    /// </summary>
    [FromScene(Optional = true)] private bool _borderLine;
    [FromScene(Optional = true)] private bool _railPosition;
    [FromScene(Optional = true)] private bool _notRingEffect;
    [FromScene(Optional = true)] private bool _judgmentText;
    /// <summary>
    /// The only volume limits in the class, with no separate pair for live and system sound. All
    /// seven volume defaults below start at 100, the initial upper limit, so lowering that limit
    /// means lowering them too.
    /// </summary>
    [FromScene(Optional = true)] private int _soundVolRangeMin;
    [FromScene(Optional = true)] private int _soundVolRangeMax = 100;
    [FromScene(Optional = true)] private int _liveSoundVolBGMDefault = 100;
    [FromScene(Optional = true)] private int _liveSoundVolSEDefault = 100;
    [FromScene(Optional = true)] private int _liveSoundVolVoiceDefault = 100;
    [FromScene(Optional = true)] private int _systemSoundVolBGMDefault = 100;
    [FromScene(Optional = true)] private int _systemSoundVolSEDefault = 100;
    [FromScene(Optional = true)] private int _systemSoundVolVoiceDefaultt = 100;
    [FromScene(Optional = true)] private int _systemSoundVolSysVoiceDefault = 100;
    [FromScene(Optional = true)] private bool _vibrationDefault = true;
    [FromScene(Optional = true)] private int _graphicLevelDefault = 5;
    [FromScene(Optional = true)] private bool _liveTogetherInfoDefault;
    [FromScene(Optional = true)] private bool _fixDisplayDefault = true;
    [FromScene(Optional = true)] private bool _streamerModeDefault;
    [FromScene(Optional = true)] private bool _infoSettingReplyDefault;
    [FromScene(Optional = true)] private bool _infoSettingRoomMemberInDefault;
    [FromScene(Optional = true)] private bool _infoSettingAdminDefault;
    [FromScene(Optional = true)] private bool _infoSettingMidnightDefault;
    [FromScene(Optional = true)] private int _infoSettingFpsDefault;
    [FromScene(Optional = true)] private bool _infoSettingNameLabelDefault;
    [FromScene(Optional = true)] private int _storyTextSpeedDefault;
    /// <summary>
    /// Must hold at least one entry before GetStoryTextSpeed is called: with none, the upper bound
    /// becomes -1 and Math.Clamp throws. With three entries, index 7 reads entry 2 and index -1
    /// reads entry 0.
    /// </summary>
    [FromScene(Optional = true)] private List<float> _storyTextSpeedList = [];
    [FromScene(Optional = true)] private bool _storyAutoModeDefault;
    [FromScene(Optional = true)] private bool _changeFanArtTipsDefault;

    /// <summary>The asset in use; published at the start.</summary>
    public static ZRNConfigSceneAsset? Instance { get; set; }

    /// <summary>
    /// Runs before the first use of the type, so the reset is registered before an Instance can be
    /// set. The reset only drops the reference; the asset has to be assigned again afterwards.
    /// </summary>
    static ZRNConfigSceneAsset() => Statics.OnReset(() => Instance = null);

    /// <summary>
    /// From here on each property reads its field anew at every access and has no setter.
    /// </summary>
    public int LiveModeDefaultIndex => _liveModeDefaultIndex;
    public int BlackModeDefaultIndex => _blackModeDefaultIndex;
    /// <summary>
    /// Hands out the list itself behind a read-only interface, not a copy, so a later change to the
    /// list shows through.
    /// </summary>
    public IReadOnlyList<float> BlackModeAlphaList => _blackModeAlphaList;
    public int NoteSizeDefaultValue => _noteSizeDefaultValue;
    public int NoteSizeMin => _noteSizeMin;
    public int NoteSizeMax => _noteSizeMax;
    /// <summary>
    /// The name leaves out the "Size" that its field and the two limits below carry.
    /// </summary>
    public int LaneDotDefaultValue => _laneDotSizeDefaultValue;
    public int LaneDotSizeMin => _laneDotSizeMin;
    public int LaneDotSizeMax => _laneDotSizeMax;
    public int NoteShapeDefaultPattern => _noteShapeDefaultPattern;
    public int TimingAdjustRange => _timingAdjustRange;
    public int TimingAdjustDefault => _timingAdjustDefault;
    public float SecPerAdjustUnit => _secPerAdjustUnit;
    public int JudgementSETypeDefault => _judgementSETypeDefault;
    public bool MelodySEDefault => _melodySEDefault;
    public bool CutInDefault => _cutInDefault;
    public bool IngameHeroVoiceDefault => _ingameHeroVoiceDefault;
    public bool BorderLineDefault => _borderLine;
    public bool RailPositionDefault => _railPosition;
    public bool NotRingEffectDefault => _notRingEffect;
    public bool JudgmentTextDefault => _judgmentText;
    public int SoundVolRangeMin => _soundVolRangeMin;
    public int SoundVolRangeMax => _soundVolRangeMax;
    public int LiveSoundVolBGMDefault => _liveSoundVolBGMDefault;
    public int LiveSoundVolSEDefault => _liveSoundVolSEDefault;
    public int LiveSoundVolVoiceDefault => _liveSoundVolVoiceDefault;
    public int SystemSoundVolBGMDefault => _systemSoundVolBGMDefault;
    public int SystemSoundVolSEDefault => _systemSoundVolSEDefault;
    public int SystemSoundVolVoiceDefault => _systemSoundVolVoiceDefaultt;
    public int SystemSoundVolSysVoiceDefault => _systemSoundVolSysVoiceDefault;
    public bool VibrationDefault => _vibrationDefault;
    public int GraphicLevelDefault => _graphicLevelDefault;
    public bool LiveTogetherInfoDefault => _liveTogetherInfoDefault;
    public bool FixDisplayDefault => _fixDisplayDefault;
    public bool StreamerModeDefault => _streamerModeDefault;
    public bool InfoSettingReplyDefault => _infoSettingReplyDefault;
    public bool InfoSettingRoomMemberInDefault => _infoSettingRoomMemberInDefault;
    public bool InfoSettingAdminDefault => _infoSettingAdminDefault;
    public bool InfoSettingMidnightDefault => _infoSettingMidnightDefault;
    public int InfoSettingFpsDefault => _infoSettingFpsDefault;
    /// <summary>
    /// Begins with a small letter, unlike its neighbours, and callers must spell it so.
    /// </summary>
    public bool infoSettingNameLabelDefault => _infoSettingNameLabelDefault;
    public int StoryTextSpeedDefault => _storyTextSpeedDefault;
    public IReadOnlyList<float> StoryTextSpeedList => _storyTextSpeedList;
    public bool StoryAutoModeDefault => _storyAutoModeDefault;
    public bool ChangeFanArtTipsDefault => _changeFanArtTipsDefault;

    /// <summary>Seconds per character; an index outside the list gives its nearest entry.</summary>
    public float GetStoryTextSpeed(int index) => _storyTextSpeedList[Math.Clamp(index, 0, _storyTextSpeedList.Count - 1)];
}
