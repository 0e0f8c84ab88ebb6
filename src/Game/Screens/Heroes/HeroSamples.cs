/*
 * Opens the hero screens on their own for previews. The screen samples first bring up the home
 * screen and then open the screen over it, while the carousel is made from its template alone. The
 * hero, card and count come from the preview's settings, with the defaults given here.
 */
using R3;

namespace Vay;

/// <summary>Previews of the hero screens.</summary>
internal static class HeroSamples
{
    [Sample("ZRNHeroList")]
    private static async Task List(Preview preview) => (await CardSamples.HomeAsync(preview)).OpenHeroList();

    [Sample("ZRNHeroInformation")]
    private static async Task Information(Preview preview) =>
        (await preview.OverAsync<ZRNHeroInformationSceneController>(await CardSamples.HomeAsync(preview))).Setup(preview.Get("hero", 3), onSceneEnded: null, onPreGoToStorySceneAsync: null);

    [Sample("ZRNHeroCostume")]
    private static async Task Costume(Preview preview)
    {
        var screen = await preview.OverAsync<ZRNHeroCostumeSceneController>(await CardSamples.HomeAsync(preview));
        var card = CardModel.Get(preview.Get("card", 1001));
        // Unowned costumes count too, so that a card the player lacks can be previewed.
        var costume = card.GetFirstCostumes(needOwned: false) ?? CostumeModel.Empty;
        screen.Setup(costume.HeroInfoId, costume.CostumeInfoId, card.id);
    }

    /// <summary>Fills the carousel with a hero's costumes, repeated to make several pages.</summary>
    [Sample("HeroCostumeCarousel")]
    private static async Task Carousel(Preview preview)
    {
        var heroId = preview.Get("hero", 1);
        var costumeIds = CostumeModel.GetAll(heroId).Keys.ToList();
        var carousel = await preview.TemplateAsync<ZRNHeroCostumeListScroller>();
        // The hero needs at least one costume, as the index wraps at their number: three costumes
        // give 0, 1, 2, 0 and so on. Each copy of the default costume is marked, since marking
        // goes by id.
        carousel.SetData(heroId, [.. Enumerable.Range(0, preview.Get("count", 20)).Select(i => costumeIds[i % costumeIds.Count])], CostumeModel.DefaultCostumeId);
        // The carousel does not move its mark by itself, so the clicked id is fed back.
        carousel.Own(carousel.OnSelected.Subscribe(carousel.UpdateData));
    }
}
