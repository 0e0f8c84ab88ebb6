namespace Tempolane.Engine;

/// <summary>Something with an opacity: a group, an image, a text. Clips and tweens fade it.</summary>
public interface IFaded
{
    float Alpha { get; set; }
}

/// <summary>Something with a colour of its own that clips and tweens may change.</summary>
public interface ITinted
{
    Color Color { get; set; }
}
