/*
 * Supplies the default cue names for the kinds of note sound, one array per input type, with the
 * fallbacks of NoteSESelectorBase filling the gaps. Kinds with sounds for each hand define Left,
 * Right and Both and let Either reuse Left; kinds with one sound define only Either. Several kinds
 * derive from another selector and change only the type, so a cue edited in the parent changes
 * them too.
 */
namespace Vay.Ingame.SE;

// One class a kind of note sound; what they share stands in the class that they derive from.

public class TapSESelector : NoteSESelectorBase
{
    public override NoteSEType NoteSEType => NoteSEType.Tap;
    /// <summary>
    /// The base class makes Left fall back to Either, so a class that points Either at Left must
    /// also override Left; otherwise the two properties would call each other without end.
    /// </summary>
    public override string[] DefaultInputEitherCueIdList => DefaultInputLeftCueIdList;
    public override string[] DefaultInputLeftCueIdList { get; } = ["SE_Notes_TapHit_Left"];
    public override string[] DefaultInputRightCueIdList { get; } = ["SE_Notes_TapHit_Right"];
    /// <summary>
    /// One entry per array: Great and Good reuse it and Miss stays silent.
    /// </summary>
    public override string[] DefaultInputBothCueIdList { get; } = ["SE_Notes_TapHit_Both"];
}

public class FlickSESelector : NoteSESelectorBase
{
    public override NoteSEType NoteSEType => NoteSEType.Flick;
    public override string[] DefaultInputEitherCueIdList => DefaultInputLeftCueIdList;
    public override string[] DefaultInputLeftCueIdList { get; } = ["SE_Notes_FlickHit_Left"];
    public override string[] DefaultInputRightCueIdList { get; } = ["SE_Notes_FlickHit_Right"];
    public override string[] DefaultInputBothCueIdList { get; } = ["SE_Notes_FlickHit_Both"];
}

/// <summary>
/// Takes its cues from TapSESelector, so a hold begins with the sound of a tap.
/// </summary>
public class HoldStartSESelector : TapSESelector
{
    public override NoteSEType NoteSEType => NoteSEType.HoldStart;
}

public class HoldMiddleSESelector : NoteSESelectorBase
{
    public override NoteSEType NoteSEType => NoteSEType.HoldMiddle;
    /// <summary>
    /// Only Either is given, so Left, Right and Both return this same array.
    /// </summary>
    public override string[] DefaultInputEitherCueIdList { get; } = ["SE_Notes_HoldKeep_Node"];
}

public class HoldEndSESelector : NoteSESelectorBase
{
    public override NoteSEType NoteSEType => NoteSEType.HoldEnd;
    public override string[] DefaultInputEitherCueIdList => DefaultInputLeftCueIdList;
    public override string[] DefaultInputLeftCueIdList { get; } = ["SE_Notes_HoldEnd_Left"];
    public override string[] DefaultInputRightCueIdList { get; } = ["SE_Notes_HoldEnd_Right"];
    public override string[] DefaultInputBothCueIdList { get; } = ["SE_Notes_HoldEnd_Both"];
}

public class HoldKeepSESelector : NoteSESelectorBase
{
    public override NoteSEType NoteSEType => NoteSEType.HoldKeep;
    public override string[] DefaultInputEitherCueIdList => DefaultInputLeftCueIdList;
    public override string[] DefaultInputLeftCueIdList { get; } = ["SE_Notes_HoldKeep_Left"];
    public override string[] DefaultInputRightCueIdList { get; } = ["SE_Notes_HoldKeep_Right"];
    public override string[] DefaultInputBothCueIdList { get; } = ["SE_Notes_HoldKeep_Both"];
}

/// <summary>
/// Shares the tap cues but has its own type, so its records in the table can be changed apart from
/// those of HoldStart.
/// </summary>
public class HoldFlickStartSESelector : TapSESelector
{
    public override NoteSEType NoteSEType => NoteSEType.HoldFlickStart;
}

public class HoldFlickMiddleSESelector : HoldMiddleSESelector
{
    public override NoteSEType NoteSEType => NoteSEType.HoldFlickMiddle;
}

/// <summary>
/// Derives from the flick rather than from HoldEnd, because this note ends with a flick and should
/// sound like one.
/// </summary>
public class HoldFlickEndSESelector : FlickSESelector
{
    public override NoteSEType NoteSEType => NoteSEType.HoldFlickEnd;
}

public class HoldFlickKeepSESelector : HoldKeepSESelector
{
    public override NoteSEType NoteSEType => NoteSEType.HoldFlickKeep;
}

public class RepeatedlyByTapSESelector : NoteSESelectorBase
{
    public override NoteSEType NoteSEType => NoteSEType.RepeatedlyByTap;
    public override string[] DefaultInputEitherCueIdList { get; } = ["SE_Notes_RendaHit"];
}

public class RepeatedlyJudgementSESelector : NoteSESelectorBase
{
    public override NoteSEType NoteSEType => NoteSEType.RepeatedlyJudgement;
    /// <summary>
    /// The same cue for every hand, as only Either is overridden.
    /// </summary>
    public override string[] DefaultInputEitherCueIdList { get; } = ["SE_Notes_RendaFinish"];
}

public class SkillSESelector : NoteSESelectorBase
{
    public override NoteSEType NoteSEType => NoteSEType.Skill;
    public override string[] DefaultInputEitherCueIdList { get; } = ["SE_Notes_SkillHit"];
}

public class SecretSESelector : TapSESelector
{
    public override NoteSEType NoteSEType => NoteSEType.Secret;
}
