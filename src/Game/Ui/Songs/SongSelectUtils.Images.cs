/*
 * Loads hero pictures into song cells and switches each image's object with them. The two costume
 * methods differ in the asset name they pick and in the isClear flag, and both go through
 * ApplyCostumeImage; the icon and face methods look up the hero record themselves. An image that
 * is null or no longer alive is left alone.
 */
using Tempolane.Engine;

namespace Vay.SongSelect;

/// <summary>Pictures of the heroes in song cells. Without a hero the image hides.</summary>
public static partial class Utils
{
    public static void ApplyHeroImage(UIImage? heroImage, int heroInfoId, int costumeId) =>
        ApplyCostumeImage(heroImage, heroInfoId, costumeId, costume => costume.CostumeImageAsset, isClear: true);

    public static void ApplyHeroParallelogramImage(UIImage? heroImage, int heroInfoId, int costumeId) =>
        ApplyCostumeImage(heroImage, heroInfoId, costumeId, costume => costume.ParallelogramImageAsset, isClear: false);

    public static void ApplyHeroIconImage(UIImage? heroImage, int heroInfoId)
    {
        if (heroImage.IsAlive())
        {
            var hero = MasterManager.HeroInfoMaster.Records.GetValueOrDefault(heroInfoId);
            // An id of 0 or less hides the image whatever the lookup gave. LoadImage still runs
            // after that, with null when no record was found.
            heroImage.Object.SetActive(heroInfoId > 0 && hero != null);
            heroImage.LoadImage(hero?.ImageAssetName);
        }
    }

    /// <summary>Appears only when the face has come.</summary>
    public static void ApplyHeroFaceImage(UIImage? heroImage, int heroInfoId)
    {
        if (!heroImage.IsAlive())
        {
            return;
        }

        if (heroInfoId < 1 || !MasterManager.HeroInfoMaster.Records.TryGetValue(heroInfoId, out var hero))
        {
            // A face that is still loading would show the image again.
            heroImage.CancelAndReleaseImage();
            heroImage.Object.SetActive(false);
            return;
        }

        heroImage.LoadImage(hero.FaceIconImageAssetName, () => heroImage.Object.SetActive(true));
    }

    private static void ApplyCostumeImage(UIImage? heroImage, int heroInfoId, int costumeId, Func<CostumeModel, string> picture, bool isClear)
    {
        if (heroImage.IsAlive())
        {
            var costume = CostumeModel.Get(heroInfoId, costumeId);
            // Costume id 0 hides the image for any hero; another id also needs a costume that is
            // not empty.
            var isShown = costumeId != 0 && !costume.IsEmpty;
            heroImage.Object.SetActive(isShown);
            // A hidden image starts no load, so the picture function is not asked for the asset of
            // an empty costume.
            if (isShown)
            {
                heroImage.LoadImage(picture(costume), null, isClear);
            }
        }
    }
}
