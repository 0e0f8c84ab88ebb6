using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>
/// The keys of a live, by where they lie and not by what they write: on every keyboard the fingers rest in the same places.
/// Each one that plays notes is a finger of its own, so that a hand can use several in turn.
/// </summary>
[SceneData]
public sealed class LiveKeys
{
    public List<Key> Left = [Key.S, Key.D, Key.F, Key.Left];
    public List<Key> Right = [Key.J, Key.K, Key.L, Key.Right];

    /// <summary>These press and flick at once.</summary>
    public List<Key> LeftFlick = [Key.W, Key.E, Key.R];
    public List<Key> RightFlick = [Key.U, Key.I, Key.O];

    /// <summary>Lets the song play itself, or stops that. It lies apart, as a slip of a finger would cost the score.</summary>
    public Key Auto = Key.Tab;
}
