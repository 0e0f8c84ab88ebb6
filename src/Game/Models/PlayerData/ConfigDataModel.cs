/*
 * Keeps the player's settings as properties, with an entity beside them as the form that is
 * stored. Loading copies the entity into the properties through four Translate methods, one for
 * each group of settings, and OnSerializingEntity copies all of them back. The SetDefault methods
 * use the same Translate methods with a fresh entity, so one group can be put back without
 * touching the others. None of these copies saves anything; SaveLocalData has to be called for
 * that.
 */
namespace Vay;

/// <summary>The player's settings, in the tabs of the settings screen.</summary>
public sealed class ConfigDataModel : PlayerDataModel<ConfigDataEntity>
{
    /// <summary>
    /// One entity for the life of the model: values are copied in and out, and the object is not
    /// swapped. Between two copies it may lag behind the properties.
    /// </summary>
    public override ConfigDataEntity Entity { get; } = new();

    /// <summary>How the live is presented; below 2 it is played in the plane.</summary>
    public int LiveMode { get; set; } = 2;
    /// <summary>
    /// Settings without an initial value, like this one, start at 0 or false and stay there until
    /// an entity is copied in.
    /// </summary>
    public int BlackMode { get; set; }
    /// <summary>In percent, like the size of the dots.</summary>
    public int NoteSize { get; set; } = 100;
    public int LaneDotSize { get; set; } = 100;
    public int NoteShapePattern { get; set; }
    /// <summary>What to fall back to when the chosen look is not there.</summary>
    public int NoteShapePatternOld { get; set; }
    /// <summary>In steps of the settings asset.</summary>
    public int TimingAdjustment { get; set; }
    public ConfigDataEntity.JudgementSEType JudgementSEType { get; set; }
    public bool MelodySE { get; set; }
    public bool CutIn { get; set; }
    public bool IngameHeroVoice { get; set; }
    public int GraphicLevel { get; set; }
    public bool BorderLine { get; set; }
    public bool RailPosition { get; set; }
    public bool NotRingEffect { get; set; }
    public bool JudgmentText { get; set; }

    public int LiveSoundVolBGM { get; set; }
    public int LiveSoundVolSE { get; set; }
    public int LiveSoundVolVoice { get; set; }
    public int SystemSoundVolBGM { get; set; }
    public int SystemSoundVolSE { get; set; }
    public int SystemSoundVolVoice { get; set; }
    public int SystemSoundVolSysVoice { get; set; }
    public bool Vibration { get; set; }

    public bool LiveTogetherInfo { get; set; }
    public bool FixDisplay { get; set; }
    public bool StreamerMode { get; set; }
    public bool InfoSettingReply { get; set; }
    public bool InfoSettingRoomMemberIn { get; set; }
    public bool InfoSettingAdmin { get; set; }
    public bool InfoSettingMidnight { get; set; }
    /// <summary>Index into the frame rates of the game.</summary>
    public int InfoSettingFps { get; set; }
    public bool InfoSettingNameLabel { get; set; }
    public bool ChangeFanArtTips { get; set; }

    public int StoryTextSpeed { get; set; }
    public bool StoryAutoMode { get; set; }

    /// <summary>
    /// Hands out the model that the use case holds, not a copy, so a change is seen wherever the
    /// settings are read. The use case must have its Model by then, since the null warning is only
    /// silenced here.
    /// </summary>
    public static ConfigDataModel Get() => PlayerController.Player.ConfigDataUseCase.Model!;

    /// <summary>
    /// Gives nothing back, so a caller cannot tell from here when the settings are written or
    /// whether that worked.
    /// </summary>
    public static void SaveLocalData() => SaveInBackground(PlayerController.Player.ConfigDataUseCase);

    /// <summary>
    /// The defaults here and in the next four methods are those that a new ConfigDataEntity
    /// carries, which need not match the initial values of the properties above. Only the
    /// properties change; Entity keeps the old values until OnSerializingEntity runs.
    /// </summary>
    public void SetDefaultLive() => TranslateLiveFrom(new ConfigDataEntity());

    public void SetDefaultSoundAndVibration() => TranslateSoundAndVibrationFrom(new ConfigDataEntity());

    public void SetDefaultSystem() => TranslateSystemFrom(new ConfigDataEntity());

    public void SetDefaultStory() => TranslateStoryFrom(new ConfigDataEntity());

    public void SetDefaultAll() => TranslateFrom(new ConfigDataEntity());

    /// <summary>
    /// Covers the live group only. A setting added to this group needs a line here and one in
    /// OnSerializingEntity: without the first its stored value is ignored on loading, without the
    /// second a change never reaches the entity.
    /// </summary>
    public void TranslateLiveFrom(ConfigDataEntity entity)
    {
        LiveMode = entity.liveMode;
        BlackMode = entity.blackMode;
        NoteSize = entity.noteSize;
        LaneDotSize = entity.laneDotSize;
        NoteShapePattern = entity.noteShapePattern;
        NoteShapePatternOld = entity.noteShapePatternOld;
        TimingAdjustment = entity.timingAdjustment;
        JudgementSEType = entity.judgementSEType;
        MelodySE = entity.melodySE;
        CutIn = entity.cutIn;
        IngameHeroVoice = entity.ingameHeroVoice;
        GraphicLevel = entity.graphicLevel;
        BorderLine = entity.borderLine;
        RailPosition = entity.railPosition;
        NotRingEffect = entity.notRingEffect;
        JudgmentText = entity.judgmentText;
    }

    /// <summary>
    /// Volumes of lives and of the rest of the game are separate values but go back to their
    /// defaults together, along with vibration.
    /// </summary>
    public void TranslateSoundAndVibrationFrom(ConfigDataEntity entity)
    {
        LiveSoundVolBGM = entity.liveSoundVolBGM;
        LiveSoundVolSE = entity.liveSoundVolSE;
        LiveSoundVolVoice = entity.liveSoundVolVoice;
        SystemSoundVolBGM = entity.systemSoundVolBGM;
        SystemSoundVolSE = entity.systemSoundVolSE;
        SystemSoundVolVoice = entity.systemSoundVolVoice;
        SystemSoundVolSysVoice = entity.systemSoundVolSysVoice;
        Vibration = entity.vibration;
    }

    /// <summary>
    /// InfoSettingFps is copied as the bare index, without a check that it fits the list of frame
    /// rates.
    /// </summary>
    public void TranslateSystemFrom(ConfigDataEntity entity)
    {
        LiveTogetherInfo = entity.liveTogetherInfo;
        FixDisplay = entity.fixDisplay;
        StreamerMode = entity.streamerMode;
        InfoSettingReply = entity.infoSettingReply;
        InfoSettingRoomMemberIn = entity.infoSettingRoomMemberIn;
        InfoSettingAdmin = entity.infoSettingAdmin;
        InfoSettingMidnight = entity.infoSettingMidnight;
        InfoSettingFps = entity.infoSettingFps;
        InfoSettingNameLabel = entity.infoSettingNameLabel;
        ChangeFanArtTips = entity.changeFanArtTips;
    }

    public void TranslateStoryFrom(ConfigDataEntity entity)
    {
        StoryTextSpeed = entity.storyTextSpeed;
        StoryAutoMode = entity.storyAutoMode;
    }

    /// <summary>
    /// Overwrites every property, so changes not yet written to the entity are lost.
    /// </summary>
    public override void OnDesirializedEntity() => TranslateFrom(Entity);

    public override void OnSerializingEntity()
    {
        // The reverse of the four Translate methods in one go, in the same order of groups, which
        // makes it easy to compare them line by line. All groups are written even if only one was
        // changed.
        Entity.liveMode = LiveMode;
        Entity.blackMode = BlackMode;
        Entity.noteSize = NoteSize;
        Entity.laneDotSize = LaneDotSize;
        Entity.noteShapePattern = NoteShapePattern;
        Entity.noteShapePatternOld = NoteShapePatternOld;
        Entity.timingAdjustment = TimingAdjustment;
        Entity.judgementSEType = JudgementSEType;
        Entity.melodySE = MelodySE;
        Entity.cutIn = CutIn;
        Entity.ingameHeroVoice = IngameHeroVoice;
        Entity.graphicLevel = GraphicLevel;
        Entity.borderLine = BorderLine;
        Entity.railPosition = RailPosition;
        Entity.notRingEffect = NotRingEffect;
        Entity.judgmentText = JudgmentText;
        Entity.liveSoundVolBGM = LiveSoundVolBGM;
        Entity.liveSoundVolSE = LiveSoundVolSE;
        Entity.liveSoundVolVoice = LiveSoundVolVoice;
        Entity.systemSoundVolBGM = SystemSoundVolBGM;
        Entity.systemSoundVolSE = SystemSoundVolSE;
        Entity.systemSoundVolVoice = SystemSoundVolVoice;
        Entity.systemSoundVolSysVoice = SystemSoundVolSysVoice;
        Entity.vibration = Vibration;
        Entity.liveTogetherInfo = LiveTogetherInfo;
        Entity.fixDisplay = FixDisplay;
        Entity.streamerMode = StreamerMode;
        Entity.infoSettingReply = InfoSettingReply;
        Entity.infoSettingRoomMemberIn = InfoSettingRoomMemberIn;
        Entity.infoSettingAdmin = InfoSettingAdmin;
        Entity.infoSettingMidnight = InfoSettingMidnight;
        Entity.infoSettingFps = InfoSettingFps;
        Entity.infoSettingNameLabel = InfoSettingNameLabel;
        Entity.changeFanArtTips = ChangeFanArtTips;
        Entity.storyTextSpeed = StoryTextSpeed;
        Entity.storyAutoMode = StoryAutoMode;
    }

    /// <summary>Back to what holds before anything was loaded.</summary>
    public override void Reset()
    {
        // Takes the initial values of the properties, not the defaults of the entity: LiveMode
        // becomes 2, NoteSize and LaneDotSize 100, and BlackMode 0.
        var fresh = new ConfigDataModel();
        // Needed before the copy below: it puts the initial property values of the fresh model
        // into its entity. Without it the entity's own defaults would be taken, as in
        // SetDefaultAll.
        fresh.OnSerializingEntity();
        TranslateFrom(fresh.Entity);
    }

    private void TranslateFrom(ConfigDataEntity entity)
    {
        // The four groups do not overlap and together cover all settings, so their order does not
        // matter. A new group has to be called here too, or loading, SetDefaultAll and Reset would
        // pass it by.
        TranslateLiveFrom(entity);
        TranslateSoundAndVibrationFrom(entity);
        TranslateSystemFrom(entity);
        TranslateStoryFrom(entity);
    }
}
