namespace Vay.Ingame;

public partial class NoteControllerBase
{
    /// <summary>How well a note was hit.</summary>
    public enum Grade
    {
        None = -1,
        Miss,
        Good,
        Great,
        Perfect,
    }
}
