namespace Tempolane.Engine;

/// <summary>The states that an animator can be in, and what leads from one to the next.</summary>
[SceneData]
public sealed class AnimatorController : ISharedData
{
    private AnimatorLayer[]? _all;

    /// <summary>Values that the animator starts with. Those that are missing start at 0.</summary>
    public List<AnimatorParameter> Parameters { get; set; } = [];

    /// <summary>The states of the base layer; the first is the one it starts in.</summary>
    public List<AnimatorState> States { get; set; } = [];

    /// <summary>Transitions of the base layer that apply in every state.</summary>
    public List<AnimatorTransition> FromAny { get; set; } = [];

    /// <summary>Layers over the base layer.</summary>
    public List<AnimatorLayer> Layers { get; set; } = [];

    internal AnimatorLayer[] AllLayers => _all ??= States.Count == 0 && Layers.Count > 0
        ? [.. Layers]
        : [new AnimatorLayer { Name = "Base Layer", States = States, FromAny = FromAny }, .. Layers];

    /// <summary>A controller whose states are clips, named after them.</summary>
    public static AnimatorController Of(IEnumerable<AnimationClip> clips) =>
        new() { States = [.. clips.Select(clip => new AnimatorState { Name = clip.Name, Clip = clip })] };
}

[SceneData]
public sealed class AnimatorParameter
{
    public string Name { get; set; } = "";

    public float Value { get; set; }
}

/// <summary>States of their own that lie over those below.</summary>
[SceneData]
public sealed class AnimatorLayer
{
    public string Name { get; set; } = "";

    public float Weight { get; set; } = 1;

    /// <summary>Adds its movement to that of the layers below instead of replacing it.</summary>
    public bool Additive { get; set; }

    /// <summary>What a state moved returns to its rest value when the next state does not move it: for expressions.</summary>
    public bool ResetsToRest { get; set; }

    public List<AnimatorState> States { get; set; } = [];

    public List<AnimatorTransition> FromAny { get; set; } = [];
}

[SceneData]
public sealed class AnimatorState
{
    public string Name { get; set; } = "";

    public AnimationClip? Clip { get; set; }

    public float Speed { get; set; } = 1;

    /// <summary>A parameter that the speed is multiplied with; empty for none.</summary>
    public string SpeedParameter { get; set; } = "";

    /// <summary>
    /// The callback for the end of this state. The animator calls it itself when no event of the clip did,
    /// so that a forgotten event never leaves a screen blocked.
    /// </summary>
    public string EndMethod { get; set; } = "";

    public List<AnimatorTransition> Transitions { get; set; } = [];

    internal float Length => Clip?.Duration ?? 0;

    internal bool Loops => Clip is { Loop: true, Duration: > 0 };
}

/// <summary>A transition to another state.</summary>
[SceneData]
public sealed class AnimatorTransition
{
    private AnimatorCondition[]? _conditions;

    public string To { get; set; } = "";

    /// <summary>What must hold: a trigger or bool by its name, "!Name", "Count>2"; several joined by "&amp;". Empty: at the end of the state.</summary>
    public string When { get; set; } = "";

    /// <summary>Waits for the end of the state as well.</summary>
    public bool AtEnd { get; set; }

    /// <summary>Duration of the cross-fade in seconds.</summary>
    public float Fade { get; set; }

    internal bool NeedsEnd => AtEnd || When.Length == 0;

    internal AnimatorCondition[] Conditions => _conditions ??=
        [.. When.Split('&', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Select(AnimatorCondition.Parse)];
}
