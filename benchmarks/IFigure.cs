namespace Tempolane.Benchmarks;

/// <summary>Something that is measured. Its names stay the same for good, so that figures can be compared over time.</summary>
internal interface IFigure
{
    IEnumerable<(string Name, double Value)> Measure();
}
