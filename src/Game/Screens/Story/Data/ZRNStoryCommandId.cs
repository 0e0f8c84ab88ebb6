namespace Vay;

/// <summary>What a command of a story script does.</summary>
public enum ZRNStoryCommandId
{
    Invalid,
    BGShow,
    BGShake,
    Hero,
    Message,
    Wait,
    TapWait,
    SoundPlay,
    SoundStop,
    Effect2D,
    Emoticon,
    MonologueOn,
    MonologueOff,
    ChoiceStart,
    Choice,
    Label,
    LabelJump,
    Still,
    Title,
    End,
    Transition,
    Monologue,
    Effect3D,
    Effect2DKill,
    Effect3DKill,
    SubScene,
    PostEffect,
    TapSetting,
}

/// <summary>What is loaded before the first command.</summary>
public enum ZRNStoryPrepareCommandId
{
    Invalid,
    HeroLoad,
    BGLoad,
    Effect2DLoad,
    VoiceBankLoad,
    Effect3DLoad,
    BGMBankLoad,
    SEBankLoad,
}

/// <summary>Sub-commands and option values. 13 and 14 are unused.</summary>
public enum ZRNStoryCommandParamId
{
    Invalid,
    Show,
    Strength,
    Face,
    Pose,
    Hide,
    Orientation,
    LookAt,
    WindowHide,
    WindowNewPage,
    SE,
    BGM,
    Voice,
    On = 15,
    Off,
    Load,
    Unload,
    White,
    Black,
    Eye,
    Mouth,
    Item,
    WindowDesign,
    Font,
}

/// <summary>The steps of the transitions inside a story. A set-up step captures the screen for the step that follows.</summary>
public enum ZRNStoryCommandTransitionId
{
    Invalid,
    WhiteOut,
    WhiteIn,
    BlackOut,
    BlackIn,
    CrossFadeSetup,
    CrossFade,
    WipeSetup,
    WipeUp,
    WipeDown,
    WipeLeft,
    WipeRight,
}

/// <summary>The post effects that a script can name.</summary>
public enum ZRNStoryCommandPostEffectId
{
    Invalid,
    Vignette,
    Grain,
    DepthOfField,
    AutoExposure,
    MotionBlur,
    ChromaticAberration,
    Bloom,
}
