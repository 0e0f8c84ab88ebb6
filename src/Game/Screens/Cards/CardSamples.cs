/*
 * Opens the card screens over the home for previews. Each sample first awaits HomeAsync, which
 * hides the chat and, when asked, rewrites the card models, so the screen opened afterwards shows
 * the altered cards. Which card, song or slot to show comes from the preview's options, with a
 * default for each.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Previews of the card screens. With all=1 the player owns every card, at mixed levels.</summary>
internal static class CardSamples
{
    [Sample("ZRNCardList")]
    private static async Task List(Preview preview)
    {
        var home = await HomeAsync(preview);
        home.OpenCardList();
    }

    [Sample("ZRNCardDetail")]
    private static async Task Detail(Preview preview)
    {
        var home = await HomeAsync(preview);
        var detail = await preview.OverAsync<ZRNCardDetailSceneController>(home);
        var isLesson = preview.Get("lesson", false);
        if (isLesson)
        {
            // The navigator is created under the tutorial root and assigned before Setup is told
            // that this is a lesson.
            detail.TutorialController.Navigator = Assets.Get<SceneTemplate>("ZRNTutorialNavigator", detail)!.Instantiate<ZRNTutorialNavigator>(GlobalCanvasManager.Instance!.TutorialRoot);
        }

        detail.Setup(preview.Get("card", 1003), isLesson, preview.Choice("reason", ZRNCardDetailSceneController.CantEditCard.NONE));
    }

    [Sample("ZRNCardDetail_Simple")]
    private static async Task SimpleDetail(Preview preview) => (await preview.OverAsync<ZRNGachaCardDetailSceneController>(await HomeAsync(preview)))
        .Setup(preview.Get("card", 1001), tutorialActive: false, ZRNGachaCardDetailSceneController.CantEditCard.NONE);

    [Sample("ZRNDeckEdit")]
    private static async Task DeckEdit(Preview preview)
    {
        var home = await HomeAsync(preview);
        // The voice player sits on the home's object, not on the editor's, and one that is already
        // there is reused.
        var entry = new ZRNDeckEditSceneEntryParam { VoicePlayer = home.Object.GetOrAdd<ZRNDeckEditVoicePlayer>() };
        var editor = await preview.OverAsync<ZRNDeckEditSceneController>(home, entry);
        editor.Initialize(preview.Get("song", 100100), preview.Get("slot", 0), ZRNCardDetailSceneController.CantEditCard.NONE);
    }

    /// <summary>The home as its menu leaves it for another screen: without the chat.</summary>
    internal static async Task<ZRNHomeMenuController> HomeAsync(Preview preview)
    {
        var home = await preview.HomeAsync();
        CommonUIManager.Instance!.Communicate?.SetVisible(false);
        if (preview.Get("all", 0) != 0)
        {
            foreach (var (index, card) in CardModel.GetAllModels().Index())
            {
                // Spreads the cards over many states by index. The card at index 5 gets count 3,
                // limit break 5 or its own maximum if lower, a level 7 below the maximum, and luck
                // 1 + 15 % CardLuckMax. Luck therefore stays between 1 and CardLuckMax.
                card.count = 1 + index % 3;
                card.limitBreakLevel = Math.Min(index % 7, card.LimitBreakLevelMax);
                card.cardLevel = card.CardLevelMax - index % 4 * 7;
                card.luck = 1 + index * 3 % CardModel.CardLuckMax;
            }
        }

        return home;
    }
}
