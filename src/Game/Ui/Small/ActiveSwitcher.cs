using Tempolane.Engine;

namespace Vay;

/// <summary>Shows one of several groups of objects.</summary>
public sealed class ActiveSwitcher : Component
{
    [FromScene] private Swithed[] _switchedGroups = [];

    public IReadOnlyList<Swithed> SwitchedGroups => _switchedGroups;

    /// <summary>An object that also stands in other groups stays active.</summary>
    public void SwitchActive(int index)
    {
        var chosen = _switchedGroups[index].Objects;
        foreach (var other in _switchedGroups.SelectMany(group => group.Objects).Except(chosen))
        {
            other.SetActive(false);
        }

        foreach (var shown in chosen)
        {
            shown.SetActive(true);
        }
    }

    public void SetActive(bool value) => Object.SetActive(value);

    [SceneData]
    public sealed class Swithed
    {
        [FromScene] public SceneObject[] Objects = [];
    }
}
