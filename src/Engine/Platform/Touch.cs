using System.Numerics;

namespace Tempolane.Engine;

public enum TouchPhase { Began, Moved, Stationary, Ended, Cancelled }

/// <summary>A finger on the screen in one frame; finger 0 is the mouse with its button down. Pixels from the lower left corner.</summary>
public readonly record struct Touch(int Finger, TouchPhase Phase, Vector2 Position, double Time);
