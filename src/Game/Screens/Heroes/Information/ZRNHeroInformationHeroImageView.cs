/*
 * Shows a hero's large standing picture and hides it again on a click. Initialize comes first, as
 * it hides the view and binds the button; Open then leaves everything as it was when the master
 * data has no hero of that id.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>A hero's standing picture over the whole window.</summary>
public sealed class ZRNHeroInformationHeroImageView : Component
{
    [FromScene] private UIImage _heroImage;
    [FromScene] private UIButton _button;

    public void Initialize()
    {
        Object.SetActive(false);
        _button.OnAcceptedClickAsObservable().Subscribe(_ => Object.SetActive(false)).AddTo(this);
    }

    public void Open(int heroInfoId)
    {
        if (MasterManager.HeroInfoMaster.Records.TryGetValue(heroInfoId, out var hero))
        {
            Object.SetActive(true);
            _heroImage.LoadHidden(hero.StandingImageAssetName + "_L");
        }
    }

    [Sample("HeroPictureView")]
    private static async Task Sample(Preview preview)
    {
        var view = await preview.TemplateAsync<ZRNHeroInformationHeroImageView>();
        view.Initialize();
        view.Open(preview.Get("hero", 1));
    }
}
