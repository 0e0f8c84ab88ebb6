namespace Tempolane.Engine;

/// <summary>Toggles of which one is on. The rule holds while the group is switched on, also for toggles that are hidden.</summary>
public sealed class ToggleGroup : Component
{
    /// <summary>A touch on the toggle that is on switches it off.</summary>
    [FromScene(Optional = true)]
    public bool MayAllBeOff { get; set; }

    public Toggle? Chosen => Members.Find(toggle => toggle.IsOn);

    internal List<Toggle> Members { get; } = [];

    internal void TurnOthersOff(Toggle chosen)
    {
        // A listener may take toggles out of the group.
        for (var i = Members.Count - 1; i >= 0; i--)
        {
            if (i < Members.Count && Members[i] != chosen)
            {
                Members[i].TurnOff();
            }
        }
    }

    protected internal override void OnFirstFrame()
    {
        if (Chosen is { } chosen)
        {
            TurnOthersOff(chosen);
        }
        else if (!MayAllBeOff && Members.Count > 0)
        {
            Members[0].IsOn = true;
        }
    }
}
