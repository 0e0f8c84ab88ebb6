namespace Tempolane.Figures;

/// <summary>A brow: how far it is raised, how far its inner end is lowered, how much it arches.</summary>
internal sealed record Brow(float Raise = 0, float Frown = 0, float Arch = 5);

/// <summary>An eye by its lids.</summary>
/// <param name="Upper">The height of the upper lid over the corners.</param>
/// <param name="Lower">The depth of the lower lid; the eye is closed when both add up to 0.</param>
/// <param name="Slant">How far the upper lid sinks towards the nose; negative looks sad.</param>
/// <param name="Squeeze">Shut tight, as an arrow that points to the nose.</param>
internal sealed record Eye(float Upper = 23, float Lower = 21, float Slant = 0, bool Squeeze = false);

/// <summary>A mouth: half its width, how far the corners rise, how far it opens up and down, how far one corner is higher.</summary>
internal sealed record Mouth(float Width = 14, float Smile = 7, float Up = 0, float Down = 0, float Skew = 0);

/// <summary>A whole face. The parts that it leaves out are at rest.</summary>
internal sealed record Look(Brow? LeftBrow = null, Brow? RightBrow = null, Eye? LeftEye = null, Eye? RightEye = null, Mouth? Mouth = null);
