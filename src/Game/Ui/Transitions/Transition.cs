using System.Collections;
using Tempolane.Engine;

namespace Vay;

/// <summary>Covers the screen before a change and uncovers it afterwards.</summary>
public abstract class Transition : Component
{
    /// <summary>A timed step is running.</summary>
    public bool IsDoing { get; protected set; }

    /// <summary>Steps that cover the screen.</summary>
    public abstract IEnumerator Out();

    /// <summary>Steps that uncover it.</summary>
    public abstract IEnumerator In();

    /// <summary>Stops at once and clears the cover.</summary>
    public abstract void Abort();
}
