/*
 * Stores the settings and keeps them usable after each load. The base constructor and Reset call
 * Init, which copies the defaults from the settings asset; Migrate then runs on loaded values and
 * clamps the numbers to limits from the same asset or to fixed ranges. Because Migrate replaces
 * the inherited one, another version number does not bring the defaults back. A new numeric
 * setting therefore needs a default in Init and, if it has a range, a clamp in Migrate.
 */
namespace Vay;

/// <summary>The player's settings. They survive every change of the format.</summary>
public sealed class ConfigDataEntity : PlayerDataEntity
{
    public int liveMode;
    public int blackMode;
    public int noteSize;
    public int laneDotSize;
    public int noteShapePattern;
    public int noteShapePatternOld;
    public int timingAdjustment;
    public JudgementSEType judgementSEType;
    public bool melodySE;
    public bool cutIn;
    public bool ingameHeroVoice;
    public int liveSoundVolBGM;
    public int liveSoundVolSE;
    public int liveSoundVolVoice;
    public int systemSoundVolBGM;
    public int systemSoundVolSE;
    public int systemSoundVolVoice;
    public int systemSoundVolSysVoice;
    public bool vibration;
    public int graphicLevel;
    public bool borderLine;
    public bool railPosition;
    public bool notRingEffect;
    public bool judgmentText;
    public bool liveTogetherInfo;
    public bool fixDisplay;
    public bool streamerMode;
    public bool infoSettingReply;
    public bool infoSettingRoomMemberIn;
    public bool infoSettingAdmin;
    public bool infoSettingMidnight;
    public int infoSettingFps;
    public int storyTextSpeed;
    public bool storyAutoMode;
    public bool infoSettingNameLabel;
    public bool changeFanArtTips;

    public override int LatestVersion => 0;

    /// <summary>Takes the defaults of the settings asset. Without one only the presentation of the live is set.</summary>
    public override void Init()
    {
        // In a new object the remaining fields then stay 0 or false; on a later Reset they keep
        // the values they had.
        if (ZRNConfigSceneAsset.Instance is not { } defaults)
        {
            liveMode = 2;
            return;
        }

        liveMode = defaults.LiveModeDefaultIndex;
        blackMode = defaults.BlackModeDefaultIndex;
        noteSize = defaults.NoteSizeDefaultValue;
        laneDotSize = defaults.LaneDotDefaultValue;
        noteShapePattern = defaults.NoteShapeDefaultPattern;
        // Both pattern fields start from the same default, so they agree until one of them is
        // changed.
        noteShapePatternOld = defaults.NoteShapeDefaultPattern;
        timingAdjustment = defaults.TimingAdjustDefault;
        // The cast goes by number, so the order of the enum's members matters: 0 is None, 1 is
        // Casual, 2 is Classic.
        judgementSEType = (JudgementSEType)defaults.JudgementSETypeDefault;
        melodySE = defaults.MelodySEDefault;
        cutIn = defaults.CutInDefault;
        ingameHeroVoice = defaults.IngameHeroVoiceDefault;
        liveSoundVolBGM = defaults.LiveSoundVolBGMDefault;
        liveSoundVolSE = defaults.LiveSoundVolSEDefault;
        liveSoundVolVoice = defaults.LiveSoundVolVoiceDefault;
        systemSoundVolBGM = defaults.SystemSoundVolBGMDefault;
        systemSoundVolSE = defaults.SystemSoundVolSEDefault;
        systemSoundVolVoice = defaults.SystemSoundVolVoiceDefault;
        systemSoundVolSysVoice = defaults.SystemSoundVolSysVoiceDefault;
        vibration = defaults.VibrationDefault;

        // A graphics card gets the effects; software rendering keeps the full resolution and goes without them.
        graphicLevel = Tempolane.Engine.GraphicsDevice.Current switch { null => 0, { IsSoftware: true } => 1, _ => 3 };
        borderLine = defaults.BorderLineDefault;
        railPosition = defaults.RailPositionDefault;
        notRingEffect = defaults.NotRingEffectDefault;
        judgmentText = defaults.JudgmentTextDefault;
        liveTogetherInfo = defaults.LiveTogetherInfoDefault;
        fixDisplay = defaults.FixDisplayDefault;
        streamerMode = defaults.StreamerModeDefault;
        infoSettingReply = defaults.InfoSettingReplyDefault;
        infoSettingRoomMemberIn = defaults.InfoSettingRoomMemberInDefault;
        infoSettingAdmin = defaults.InfoSettingAdminDefault;
        infoSettingMidnight = defaults.InfoSettingMidnightDefault;
        infoSettingFps = defaults.InfoSettingFpsDefault;
        storyTextSpeed = defaults.StoryTextSpeedDefault;
        storyAutoMode = defaults.StoryAutoModeDefault;
        infoSettingNameLabel = defaults.infoSettingNameLabelDefault;
        changeFanArtTips = defaults.ChangeFanArtTipsDefault;
    }

    /// <summary>Keeps every setting, brought into the range of its control.</summary>
    public override void Migrate()
    {
        // Stamps the version without calling the base method, which would run Init on a difference
        // and wipe the settings.
        version = LatestVersion;
        // Without the asset there are no limits to go by, and the loaded values stay untouched.
        if (ZRNConfigSceneAsset.Instance is { } limits)
        {
            // The range is symmetric around 0: with a TimingAdjustRange of 10, a saved -14 becomes
            // -10 and a 7 stays.
            timingAdjustment = Math.Clamp(timingAdjustment, -limits.TimingAdjustRange, limits.TimingAdjustRange);
            // Math.Clamp throws when the minimum exceeds the maximum, so the asset must keep each
            // pair of limits in order.
            noteSize = Math.Clamp(noteSize, limits.NoteSizeMin, limits.NoteSizeMax);
            laneDotSize = Math.Clamp(laneDotSize, limits.LaneDotSizeMin, limits.LaneDotSizeMax);
            // Four modes, 0 to 3; the 2 that Init falls back to lies within them.
            liveMode = Math.Clamp(liveMode, 0, 3);
            // Allows 0 to 4, wider than the 0, 1 or 3 that Init picks by the graphics device.
            graphicLevel = Math.Clamp(graphicLevel, 0, 4);
            infoSettingFps = Math.Clamp(infoSettingFps, 0, 1);
            // An index into the list of alphas: with five entries a saved 9 becomes 4. For an
            // empty list Count - 1 is -1, an upper limit below the lower one; Math.Max lifts it to
            // 0 so that the clamp does not throw.
            blackMode = Math.Clamp(blackMode, 0, Math.Max(0, limits.BlackModeAlphaList.Count - 1));
            // An index as well, held within the list of speeds in the same way.
            storyTextSpeed = Math.Clamp(storyTextSpeed, 0, Math.Max(0, limits.StoryTextSpeedList.Count - 1));
            (liveSoundVolBGM, liveSoundVolSE, liveSoundVolVoice) = (Volume(liveSoundVolBGM), Volume(liveSoundVolSE), Volume(liveSoundVolVoice));
            (systemSoundVolBGM, systemSoundVolSE) = (Volume(systemSoundVolBGM), Volume(systemSoundVolSE));
            (systemSoundVolVoice, systemSoundVolSysVoice) = (Volume(systemSoundVolVoice), Volume(systemSoundVolSysVoice));

            // One range serves all seven volumes, those of the live and those of the system.
            int Volume(int value) => Math.Clamp(value, limits.SoundVolRangeMin, limits.SoundVolRangeMax);
        }
    }

    /// <summary>The sounds that answer a touch.</summary>
    public enum JudgementSEType { None, Casual, Classic }
}
