namespace Tempolane.Engine;

/// <summary>How a surface mixes with what lies behind it.</summary>
public enum BlendMode { Opaque, Alpha, Additive, Multiply }

/// <summary>Which side of a triangle is not drawn.</summary>
public enum CullMode { Back, Front, None }
