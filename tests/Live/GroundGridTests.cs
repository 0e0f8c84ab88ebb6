/*
 * Compares GroundGrid with a plain search through 60 random points, asking at 500 places whether
 * any point lies within 1.3 on the ground, with height ignored.
 */
using System.Numerics;
using Vay.Ingame;
using Xunit;

namespace Tempolane.Tests.Live;

public class GroundGridTests
{
    [Fact]
    public void It_finds_what_a_walk_through_all_points_finds()
    {
        var random = new Random(5);
        Vector3 Pick() => new(random.NextSingle() * 20 - 10, random.NextSingle() * 9, random.NextSingle() * 20 - 10);
        var points = Enumerable.Range(0, 60).Select(_ => Pick()).ToList();
        var grid = new GroundGrid(points, 1.3f);
        var found = 0;
        for (var i = 0; i < 500; i++)
        {
            var place = Pick();
            var isNear = points.Exists(point => new Vector2(point.X - place.X, point.Z - place.Z).Length() < 1.3f);
            Assert.Equal(isNear, grid.IsAnyNear(place));
            found += isNear ? 1 : 0;
        }

        // Both answers have to come up at least 50 times, or agreement would prove little.
        Assert.InRange(found, 50, 450);
    }
}
