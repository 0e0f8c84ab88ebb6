/*
 * Opens the gacha's screens and dialogs for preview, with one method for each sample name. The
 * scenes start from the home scene that CardSamples.HomeAsync returns, and the dialogs come from
 * preview.DialogAsync. Options such as gacha, count or points are read with preview.Get, whose
 * second argument is the fallback. Costumes runs Screen first and lays its scene over the result,
 * while Details can fill in rates built by Rates.
 */
using System.Globalization;
using PBCommonGacha;
using Tempolane.Engine;

namespace Vay;

/// <summary>Previews of the gacha's screens.</summary>
internal static class GachaSamples
{
    [Sample("ZRNGacha")]
    private static async Task Screen(Preview preview)
    {
        var home = await CardSamples.HomeAsync(preview);
        home.OpenGacha(preview.Get("gacha", 1));
        await Wait.Frames(2);
    }

    [Sample("ZRNGachaCostume")]
    private static async Task Costumes(Preview preview)
    {
        await Screen(preview);
        await Wait.Seconds(1);
        await preview.OverHomeAsync<ZRNGachaCostumeSceneController>(new ZRNGachaCostumeSceneController.Param { GachaInfoId = preview.Get("gacha", 1) });
    }

    /// <summary>The last of <c>count</c> cards is <c>card</c>; the others have three stars. With <c>lit=1</c> the lantern is lit already. <c>level</c> is the graphic level.</summary>
    [Sample("ZRNGachaPerformance")]
    private static async Task Performance(Preview preview)
    {
        var home = await CardSamples.HomeAsync(preview);
        // Written to the config model before the scene is loaded. Without the option the current
        // level is written back, which changes nothing.
        ConfigDataModel.Get().GraphicLevel = preview.Get("level", ConfigDataModel.Get().GraphicLevel);
        // Needs at least one cost for gacha 1: CostsOf returns an empty list for an unknown gacha,
        // and the index would throw.
        var entry = new ZRNGachaPerformanceSceneController.Param { GachaId = 1, CostInfo = GachaRules.CostsOf(1)[0] };
        var common = CardModel.GetAllModels().Where(card => card.StarNum == 3).Select(card => card.id);
        // With the default count of 10, nine three-star cards come before the chosen one. A count
        // of 1 or less leaves the chosen card alone, and too few three-star cards make the draw
        // shorter.
        entry.Setup([.. common.Take(preview.Get("count", 10) - 1), preview.Get("card", 1007)], null);
        var performance = await preview.OverAsync<ZRNGachaPerformanceSceneController>(home, entry);
        if (preview.Get("lit", 0) > 0)
        {
            await performance.LightAsync();
        }
    }

    /// <summary>
    /// First throws unless gacha 1 has a cost of the type Money.
    /// </summary>
    [Sample("GachaPurchaseDialog")]
    private static async Task PurchaseDialog(Preview preview) =>
        (await preview.DialogAsync<ZRNGachaPurchaseDialog>()).Set(1, GachaRules.CostsOf(1).First(cost => cost.GachaCostType == GachaCostType.Money));

    [Sample("GachaExchangeDialog")]
    private static async Task Exchange(Preview preview) => (await preview.DialogAsync<GachaExchangeDialog>()).Set(MasterManager.GachaInfoMaster.Records[preview.Get("gacha", 1)]);

    [Sample("GachaExchangeConfirmDialog")]
    private static async Task Trade(Preview preview)
    {
        var dialog = await preview.DialogAsync<GachaExchangeConfirmDialog>();
        // Has to come before Set, which reads the balance once to fill the texts and enable the
        // button.
        GachaModel.SetHaveGachaPoint(1, preview.Get("points", 140));
        dialog.Set(MasterManager.GachaPointTradeMaster.Records[1].Values.First(), EventModel.GetCurrent());
    }

    [Sample("GachaInfoDialog")]
    private static async Task Details(Preview preview)
    {
        var dialog = await preview.DialogAsync<GachaInfoDialog>();
        var gacha = preview.Get("gacha", 1);
        if (DebugSettingsAsset.IsOffline)
        {
            // The percentages of each lot add up to 100: 4 + 16 + 80 in the first, and 4 + 96 in
            // the second, which has no three-star cards. They are put in before Setup so that the
            // dialog can find them.
            GachaModel.Get(gacha).SetSampleRates([Rates(GachaInfoDialog.OrdinaryLot, (5, 4), (4, 16), (3, 80)), Rates(GachaInfoDialog.OrdinaryLot + 1, (5, 4), (4, 96))]);
        }

        dialog.Setup(gacha);
    }

    /// <summary>Every card is as likely as the others of its rarity.</summary>
    private static GachaRateInfo Rates(int lot, params (int Stars, double Percent)[] rarities)
    {
        var rates = new GachaRateInfo { LotNumber = lot };
        foreach (var (stars, percent) in rarities)
        {
            var cards = CardModel.GetAllModels().Where(card => card.StarNum == stars).ToList();
            rates.StarRateInfoList.Add(new GachaStarRateInfo { StarNum = stars, ViewRateStr = Text(percent) });
            // Splits the rarity's share evenly: 80 percent over 40 cards gives "2.00" each.
            // Rounding can lose a little, as 4 percent over 3 cards gives "1.33" each, or 3.99
            // together. A rarity without cards adds no entries here.
            rates.CardRateInfoList.AddRange(cards.Select(card => new GachaCardRateInfo { StarNum = stars, CardInfoId = card.id, ViewRateStr = Text(percent / cards.Count) }));
        }

        return rates;

        // The invariant culture keeps the decimal point on machines whose language writes a comma.
        static string Text(double percent) => percent.ToString("0.00", CultureInfo.InvariantCulture);
    }
}
