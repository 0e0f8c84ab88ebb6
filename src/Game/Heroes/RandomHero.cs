using ExcelAsset;

namespace Vay;

internal static class RandomHero
{
    /// <summary>Shows a random hero who has lines for the scene, in the default costume.</summary>
    public static Task<bool> LoadRandomAsync(this Character3DModel view, HeroVoicePattern.SceneType sceneType)
    {
        var costume = HeroModel.GetRandomDefaultCostumeAllHeroes(sceneType, out var hero);
        view.Object.SetActive(true);
        view.Setup(hero, costume, useMusicItem: false, [sceneType]);
        return view.LoadAsync();
    }
}
