using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

public sealed partial class IngameSettingsAsset
{
    /// <summary>Whether the song has costumes of its own for trying out a fever.</summary>
    public bool CheckCharaCostumeSetting(int songId) => Array.Exists(_charaCostumeSettings, setting => setting.songInfoId == songId);

    /// <summary>What the heroes of a song change into at the fever.</summary>
    public List<(int HeroId, string ModelAssetName)> GetCostumeNames(int songId) => Names(songId, setting => setting.charaAdressableKeys);

    /// <summary>What they wear before.</summary>
    public List<(int HeroId, string ModelAssetName)> GetNormalCharaNames(int songId) => Names(songId, setting => setting.myCharaAdressableKeys);

    private List<(int, string)> Names(int songId, Func<CharaCostumeSetting, CharaCostumeSetting.HeroCosSetting[]> which) =>
        [.. _charaCostumeSettings.Where(setting => setting.songInfoId == songId).SelectMany(which).Select(hero => (hero.heroInfoId, hero.modelAssetName))];

    /// <summary>Where the light of heroes comes from.</summary>
    [SceneData]
    public sealed class DefaultCharacterValue
    {
        public Vector3 DLightSource = new(5, 5, -5);
        public Vector3 RImLightSource = new(5, 5, 0);
    }

    [SceneData]
    public sealed class CharaCostumeSetting
    {
        public int songInfoId;
        public HeroCosSetting[] myCharaAdressableKeys = [];
        public HeroCosSetting[] charaAdressableKeys = [];

        [SceneData]
        public sealed class HeroCosSetting
        {
            public int heroInfoId;
            public string modelAssetName = "";
        }
    }
}
