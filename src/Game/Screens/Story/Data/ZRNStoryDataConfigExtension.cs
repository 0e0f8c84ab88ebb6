using System.Numerics;

namespace Vay;

/// <summary>Look-ups in the configuration of the stories.</summary>
public static class ZRNStoryDataConfigExtension
{
    /// <summary>A negative number mirrors the position. Throws when the number is not defined.</summary>
    public static float FindPosition(this ZRNStoryDataConfig config, int posNo) => FindMirrored(config.PositionDefines, posNo, "position");

    /// <summary>A negative number mirrors the angle. Throws when the number is not defined.</summary>
    public static float FindOrientation(this ZRNStoryDataConfig config, int orientationNo) => FindMirrored(config.OrientationDefines, orientationNo, "orientation");

    public static Vector2 GetLookAtTarget(this ZRNStoryDataConfig config, int index) => config.LookAtTargetDefines.ElementAtOrDefault(index);

    public static string? GetBGAssetKey(this ZRNStoryDataConfig config, int index) => config.BGAssetKeys.ElementAtOrDefault(index);

    public static string? GetEffectAssetKey(this ZRNStoryDataConfig config, int index) => config.EffectAssetKeys.ElementAtOrDefault(index);

    public static float GetHeroYOffset(this ZRNStoryDataConfig config, int heroId) => config.HeroYOffsets.TryGetValue(heroId, out var offset) ? offset : 0;

    public static float GetHeroScale(this ZRNStoryDataConfig config, int heroId) => config.HeroScales.TryGetValue(heroId, out var scale) ? scale : 1;

    private static float FindMirrored(List<ZRNStoryDataConfig.FloatParam> defines, int number, string what)
    {
        var define = defines.Find(entry => entry.id == Math.Abs(number)) ?? throw new KeyNotFoundException($"there is no {what} {number}");
        return number < 0 ? -define.value : define.value;
    }
}
