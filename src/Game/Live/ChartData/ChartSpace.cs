using System.Numerics;
using Vay.Ingame;

namespace Vay;

/// <summary>Where the positions of a chart count from: the stage's character container.</summary>
internal static class ChartSpace
{
    public static Vector3 Origin => IngameSettingsAsset.UseAsset?.CharacterContainerPosition ?? default;
}
