/*
 * Gives names to the generic slots of ZRNStoryCommandData, so that code that runs a script need
 * not know slot numbers. The same slot means different things in different commands, and no getter
 * checks commandId: the caller must look at it first, and then at the type getter where a command
 * has sub-commands. Except for GetTapSetCommand, the getters return the slot unchanged. A wrong
 * pairing therefore gives a plausible number and no error, and a changed slot number here must
 * match the data that fills the commands.
 */
namespace Vay;

/// <summary>Names for the numbered parameters of each command.</summary>
public static class ZRNStoryCommandExtension
{
    /// <summary>
    /// Read this first: it tells which of the hero getters below apply. Type and hero id keep
    /// param01 and param02 throughout, and the sub-command's own values start at param03.
    /// </summary>
    public static int GetHeroCommandType(this ZRNStoryCommandData command) => command.param01;
    public static int GetHeroCommandHeroId(this ZRNStoryCommandData command) => command.param02;

    /// <summary>
    /// Show fills param03 to param07. For param03 = 7 this getter says costume 7, while
    /// GetHeroFaceCommandFaceNo would call the same 7 a face.
    /// </summary>
    public static int GetHeroShowCommandCostumeId(this ZRNStoryCommandData command) => command.param03;
    public static int GetHeroShowCommandPositionNo(this ZRNStoryCommandData command) => command.param04;
    public static int GetHeroShowCommandMotionNo(this ZRNStoryCommandData command) => command.param05;
    public static int GetHeroShowCommandFaceNo(this ZRNStoryCommandData command) => command.param06;
    public static int GetHeroShowCommandOption(this ZRNStoryCommandData command) => command.param07;

    /// <summary>
    /// The face is in param03 here but in param06 for Show, so the two getters cannot stand in for
    /// each other.
    /// </summary>
    public static int GetHeroFaceCommandFaceNo(this ZRNStoryCommandData command) => command.param03;
    /// <summary>
    /// Hands out the command's own list, not a copy; a caller that changes it changes the loaded
    /// script.
    /// </summary>
    public static List<int> GetHeroFaceCommandLipSync(this ZRNStoryCommandData command) => command.lipsync;

    /// <summary>
    /// The motion is in param03 here, in param05 for Show.
    /// </summary>
    public static int GetHeroPoseCommandMotionNo(this ZRNStoryCommandData command) => command.param03;
    /// <summary>
    /// Returned as a plain number, unlike GetTapSetCommand; the caller decides which values count
    /// as instant.
    /// </summary>
    public static int GetHeroPoseCommandIsInstant(this ZRNStoryCommandData command) => command.param04;

    public static int GetHeroHideCommandFadeMillsec(this ZRNStoryCommandData command) => command.param03;

    public static int GetHeroOrientaitonCommandOrientationNo(this ZRNStoryCommandData command) => command.param03;

    public static int GetHeroLookAtCommandTargetIndex(this ZRNStoryCommandData command) => command.param03;

    public static int GetHeroLoadCommandCostumeId(this ZRNStoryCommandData command) => command.param03;
    /// <summary>
    /// The option is in param04 here, in param07 for Show; the costume is in param03 for both.
    /// </summary>
    public static int GetHeroLoadCommandOption(this ZRNStoryCommandData command) => command.param04;

    public static int GetHeroUnloadCommandCostumeId(this ZRNStoryCommandData command) => command.param03;

    /// <summary>
    /// Reads the same slots as the Face getters, param03 and lipsync, so just the type in param01
    /// tells the two apart. Mouth uses param03 alone.
    /// </summary>
    public static int GetHeroEyeCommandFaceNo(this ZRNStoryCommandData command) => command.param03;
    public static List<int> GetHeroEyeCommandLipSync(this ZRNStoryCommandData command) => command.lipsync;

    public static int GetHeroMouthCommandFaceNo(this ZRNStoryCommandData command) => command.param03;

    public static int GetMessageCommandType(this ZRNStoryCommandData command) => command.param01;

    public static int GetMessageShowCommandHeroId(this ZRNStoryCommandData command) => command.param02;
    public static string GetMessageShowCommandNameTextId(this ZRNStoryCommandData command) => command.paramStr01;
    public static string GetMessageShowCommandMessageTextId(this ZRNStoryCommandData command) => command.paramStr02;
    /// <summary>
    /// A message carries its voice in paramStr03 and paramStr04, after the two text ids; a separate
    /// voice command has bank and cue in paramStr01 and paramStr02.
    /// </summary>
    public static string GetMessageShowCommandVoiceBankName(this ZRNStoryCommandData command) => command.paramStr03;
    public static string GetMessageShowCommandVoiceCueName(this ZRNStoryCommandData command) => command.paramStr04;

    /// <summary>
    /// Needed to tell the sounds apart: SE, BGM and voice all keep their bank in paramStr01 and
    /// their cue in paramStr02.
    /// </summary>
    public static int GetSoundPlayCommandType(this ZRNStoryCommandData command) => command.param01;

    public static string GetSoundPlaySECommandBankName(this ZRNStoryCommandData command) => command.paramStr01;
    public static string GetSoundPlaySECommandCueName(this ZRNStoryCommandData command) => command.paramStr02;

    public static string GetSoundPlayBGMCommandBankName(this ZRNStoryCommandData command) => command.paramStr01;
    public static string GetSoundPlayBGMCommandCueName(this ZRNStoryCommandData command) => command.paramStr02;

    public static string GetSoundPlayVoiceCommandBankName(this ZRNStoryCommandData command) => command.paramStr01;
    public static string GetSoundPlayVoiceCommandCueName(this ZRNStoryCommandData command) => command.paramStr02;

    public static int GetSoundStopCommandType(this ZRNStoryCommandData command) => command.param01;
    public static int GetSoundStopBGMCommandFadeMilliSec(this ZRNStoryCommandData command) => command.param02;

    public static int GetBGCommandType(this ZRNStoryCommandData command) => command.param01;
    public static int GetBGShowCommandBGIndex(this ZRNStoryCommandData command) => command.param02;
    /// <summary>
    /// Time comes before transition id here, in param03 and param04; the Transition command has the
    /// id first, in param01, and the time in param02.
    /// </summary>
    public static int GetBGShowCommandOutTimeMillSec(this ZRNStoryCommandData command) => command.param03;
    public static int GetBGShowCommandTransitionId(this ZRNStoryCommandData command) => command.param04;
    /// <summary>
    /// floatParams starts as an empty array, so this and the other float getters throw when the
    /// script supplied too few values.
    /// </summary>
    public static float GetBGShakeCommandStrength(this ZRNStoryCommandData command) => command.floatParams[0];

    public static int GetEffect2DCommandEffectIndex(this ZRNStoryCommandData command) => command.param01;
    public static int GetEffect2DCommandID(this ZRNStoryCommandData command) => command.param02;
    /// <summary>
    /// Needs three floats: x, y, scale.
    /// </summary>
    public static float GetEffect2DCommandEffectPositionX(this ZRNStoryCommandData command) => command.floatParams[0];
    public static float GetEffect2DCommandEffectPositionY(this ZRNStoryCommandData command) => command.floatParams[1];
    public static float GetEffect2DCommandEffectScale(this ZRNStoryCommandData command) => command.floatParams[2];

    public static int GetEffect2DKillCommandEffectIndex(this ZRNStoryCommandData command) => command.param01;
    public static int GetEffect2DKillCommandID(this ZRNStoryCommandData command) => command.param02;

    public static int GetEffect3DCommandEffectIndex(this ZRNStoryCommandData command) => command.param01;
    public static int GetEffect3DCommandHeroId(this ZRNStoryCommandData command) => command.param02;
    /// <summary>
    /// The hero id takes param02, which moves this ID to param03; the 2D command has it in param02.
    /// </summary>
    public static int GetEffect3DCommandID(this ZRNStoryCommandData command) => command.param03;
    public static float GetEffect3DCommandEffectPositionX(this ZRNStoryCommandData command) => command.floatParams[0];
    public static float GetEffect3DCommandEffectPositionY(this ZRNStoryCommandData command) => command.floatParams[1];
    public static float GetEffect3DCommandEffectPositionZ(this ZRNStoryCommandData command) => command.floatParams[2];
    /// <summary>
    /// The z value pushes the scale to index 3, so a 3D effect needs four floats, where a 2D effect
    /// has its scale at index 2.
    /// </summary>
    public static float GetEffect3DCommandEffectScale(this ZRNStoryCommandData command) => command.floatParams[3];

    public static int GetEffect3DKillCommandEffectIndex(this ZRNStoryCommandData command) => command.param01;
    /// <summary>
    /// No hero id here, so the ID is back in param02, unlike in the command that shows the effect.
    /// </summary>
    public static int GetEffect3DKillCommandID(this ZRNStoryCommandData command) => command.param02;

    public static int GetMonologueOnCommandDurationMillSec(this ZRNStoryCommandData command) => command.param01;
    public static int GetMonologueOnCommandColor(this ZRNStoryCommandData command) => command.param02;
    public static int GetMonologueOffCommandDurationMillSec(this ZRNStoryCommandData command) => command.param01;
    /// <summary>
    /// param01 is a type for this command but a duration for the On and Off commands above.
    /// </summary>
    public static int GetMonologueCommandType(this ZRNStoryCommandData command) => command.param01;
    public static string GetMonologueCommandTextId(this ZRNStoryCommandData command) => command.paramStr01;

    public static string GetChoiceCommandTextId(this ZRNStoryCommandData command) => command.paramStr01;
    /// <summary>
    /// The label is in paramStr02, because the choice's text takes paramStr01; Label and LabelJump
    /// keep theirs in paramStr01.
    /// </summary>
    public static string GetChoiceCommandLabelName(this ZRNStoryCommandData command) => command.paramStr02;

    public static string GetLabelCommandLabelName(this ZRNStoryCommandData command) => command.paramStr01;
    public static string GetLabelJumpCommandLabelName(this ZRNStoryCommandData command) => command.paramStr01;

    public static string GetTitleCommandTitleTextId(this ZRNStoryCommandData command) => command.paramStr01;

    public static int GetTransitionCommandTransitionId(this ZRNStoryCommandData command) => command.param01;
    public static int GetTransitionCommandDurationMillSec(this ZRNStoryCommandData command) => command.param02;

    public static int GetEndCommand(this ZRNStoryCommandData command) => command.param01;
    public static int GetSubSceneCommand(this ZRNStoryCommandData command) => command.param01;
    public static int GetPostEffectCommand(this ZRNStoryCommandData command) => command.param01;
    /// <summary>
    /// Only exactly 1 gives true; 0, 2 or -1 give false.
    /// </summary>
    public static bool GetTapSetCommand(this ZRNStoryCommandData command) => command.param01 == 1;
}
