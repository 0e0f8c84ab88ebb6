/*
 * Opens dialogs and list cells on their own for a preview, each under the name in its Sample
 * attribute. The methods get the screen, dialog or template from Preview, then fill it with values
 * read by name, each with a default.
 */
namespace Vay;

internal static class InformationDialogSamples
{
    [Sample("IntroductionDialog")]
    private static async Task HowTo(Preview preview) =>
        TutorialHelper.ShowHowToDialog((await preview.HomeAsync()).Object, preview.Get("tutorial", (int)TutorialID.AutoLive), canCloseReachedLastPage: true);

    [Sample("ImageViewDialog")]
    private static async Task Picture(Preview preview) => (await preview.DialogAsync<ImageViewDialog>()).SetupImage(preview.Get("picture", "FestivalNight"));

    [Sample("TutorialPageDialog")]
    private static async Task TutorialPage(Preview preview)
    {
        // The preview counts pages from 1 and the code from 0, so page 1 becomes 0. The same
        // number picks the dialog's design and the page it shows.
        var page = preview.Get("page", 1) - 1;
        var home = await preview.HomeAsync();
        (await NewDialogManager.I.OpenTutorialDialog((TutorialDialogDesign)page, home.Object, home.DestroyToken))?.Setup(page);
    }

    [Sample("HeroInfoDialog")]
    private static async Task Hero(Preview preview) => (await preview.DialogAsync<HeroInfoDialog>()).Setup(preview.Get("hero", 1));

    [Sample("FriendSortDialog")]
    private static async Task Sort(Preview preview) => (await preview.DialogAsync<FriendSortDialog>()).Setup(preview.Choice("order", ZRNFriendPlayerList.SortType.FavoriteMore));

    [Sample("PrimeNoticeDialog")]
    private static async Task Prime(Preview preview)
    {
        var dialog = await preview.DialogAsync<PrimeNoticeDialog>();
        if (preview.Get("ended", false))
        {
            dialog.AlreadyEndPrimeTime();
        }
    }

    [Sample("StoryListDialog")]
    private static async Task Stories(Preview preview)
    {
        var dialog = await preview.DialogAsync<StoryListDialog>();
        // The hero with the most story groups is the default, which gives the list as much to show
        // as possible. At least one hero must exist, or the lookup gives null.
        var hero = HeroModel.GetAllModels().MaxBy(hero => hero.GetStoryGroups().Count)!;
        dialog.Setup(preview.Get("hero", hero.Id), preview.Get("story", 0), HomeMenu.EntryParam.RebuildScene.Invalid, null);
    }

    /// <summary>
    /// A cell is no dialog, so it is made from its template.
    /// </summary>
    [Sample("HeroConnectionCell")]
    private static async Task Connection(Preview preview) =>
        (await preview.TemplateAsync<HeroConnectionCell>()).Setup(HeroFriendModel.Get(preview.Get("hero", 1), preview.Get("card", 1001)));

    [Sample("HeroConnectionIndex")]
    private static async Task ConnectionHeading(Preview preview) => (await preview.TemplateAsync<HeroConnectionIndex>()).Setup(HeroModel.Get(preview.Get("hero", 1)).HeroShortName);
}
