namespace Tempolane.Engine;

/// <summary>Marks components of a user interface: an object that has one gets a rectangle also where its parent has none.</summary>
public interface INeedsRect;
