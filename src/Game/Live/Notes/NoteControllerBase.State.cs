namespace Vay.Ingame;

public partial class NoteControllerBase
{
    /// <summary>How far a note is.</summary>
    public enum State
    {
        None,
        Initialize,

        /// <summary>Waits for its judgement window.</summary>
        Inactive,

        /// <summary>Hears the hands, or plays itself.</summary>
        Active,

        /// <summary>Judged; its object still has something to show.</summary>
        WaitAnim,
        Finish,
    }
}
