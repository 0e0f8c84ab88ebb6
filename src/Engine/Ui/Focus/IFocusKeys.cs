namespace Tempolane.Engine;

/// <summary>
/// Lets a component on the focused object, or above it, take a key before it moves the focus or presses the control:
/// a slider takes left and right, a song wheel up and down.
/// </summary>
public interface IFocusKeys
{
    /// <summary>
    /// The object can be focused although it is no control, or none that can be pressed. Where no control lies ahead of it,
    /// the arrows that it leaves over lead on as Tab does, so that the focus always gets away again.
    /// </summary>
    bool IsFocusable => false;

    /// <summary>What is seen of the object, where it reaches further: the ring surrounds it, and the arrows go by it.</summary>
    SceneObject? Figure => null;

    /// <summary>Called for arrows, Page Up, Page Down and Enter. Returns true when the key was handled.</summary>
    bool OnFocusKey(Key key);
}
