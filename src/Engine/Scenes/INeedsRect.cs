namespace Tempolane.Engine;

/// <summary>Marks components of a user interface: an object that has one, or that holds one further down, gets a rectangle.</summary>
public interface INeedsRect;
