using Tempolane.Engine;

namespace Vay;

/// <summary>A panel that opens inside the home.</summary>
/// <param name="Mark">Shown on its button while <paramref name="HasNews"/> holds.</param>
internal sealed record HomePanel(Component Screen, Action<bool> Close, SceneObject Mark, Func<bool> HasNews)
{
    public bool IsOpen => Screen.Object.ActiveSelf;

    /// <summary>False when it is not open.</summary>
    public bool TryClose()
    {
        var isOpen = IsOpen;
        if (isOpen)
        {
            Close(true);
        }

        return isOpen;
    }

    public void UpdateMark() => Mark.SetActive(HasNews());
}
