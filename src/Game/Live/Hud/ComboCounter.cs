using Tempolane.Engine;

namespace Vay;

/// <summary>Shows the combo as a number that pops when it grows.</summary>
public sealed partial class ComboCounter : Component
{
    public void Init()
    {
    }

    /// <summary>Hides itself at 0, and during the fever unless it is the fever's counter.</summary>
    public void SetCount(int count, bool inFever)
    {
    }
}
