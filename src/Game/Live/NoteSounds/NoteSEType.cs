namespace Vay.Ingame;

/// <summary>The kinds of sound that notes make.</summary>
public enum NoteSEType
{
    Tap,
    Flick,
    HoldStart,
    HoldMiddle,
    HoldEnd,
    HoldKeep,
    HoldFlickStart,
    HoldFlickMiddle,
    HoldFlickEnd,
    HoldFlickKeep,
    RepeatedlyByTap,
    RepeatedlyJudgement,
    Skill,
    Secret,
}

/// <summary>When a note sounds.</summary>
public enum NoteSEPlayMethod
{
    /// <summary>With its judgement, which waits for the note's own second when the hit came early.</summary>
    Casual,

    /// <summary>At the moment of the hit.</summary>
    Classic,

    /// <summary>Always at its own second; misses make all notes fade.</summary>
    AutoJust,
}
