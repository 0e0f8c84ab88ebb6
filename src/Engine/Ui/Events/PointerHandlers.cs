namespace Tempolane.Engine;

// Pointer event handlers for components. An event goes to the nearest object,
// from the touched one upwards, that has a handler for it; there it reaches every component that has one.

public interface IPointerPress { void OnPointerPress(PointerEvent pointer); }

/// <summary>Receives the release of what it (or another component of its object) was pressed for, wherever the pointer is by then.</summary>
public interface IPointerRelease { void OnPointerRelease(PointerEvent pointer); }

/// <summary>Receives a release over the object that was pressed, unless a drag began in between.</summary>
public interface IPointerClick { void OnPointerClick(PointerEvent pointer); }

public interface IPointerEnter { void OnPointerEnter(PointerEvent pointer); }

public interface IPointerLeave { void OnPointerLeave(PointerEvent pointer); }

public interface IDragBegin { void OnDragBegin(PointerEvent pointer); }

/// <summary>Without this one a component takes no drags.</summary>
public interface IDrag { void OnDrag(PointerEvent pointer); }

public interface IDragEnd { void OnDragEnd(PointerEvent pointer); }

/// <summary>Receives what was dropped on the object: <see cref="PointerEvent.Dragged"/>.</summary>
public interface IDrop { void OnDrop(PointerEvent pointer); }

public interface IScrollWheel { void OnScrollWheel(PointerEvent pointer); }

/// <summary>Receives keys and text while its object has the keyboard.</summary>
public interface IKeyboardInput
{
    /// <summary>Returns whether the event was used up.</summary>
    bool OnKeyboardInput(in InputEvent input);

    void OnKeyboardGained();

    void OnKeyboardLost();
}
