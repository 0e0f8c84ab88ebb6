/*
 * Pairs a toggle with a hero id that the filter dialog hands over at run time, as these buttons
 * are copies of one template.
 */
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Lets cards that show one hero through.</summary>
public sealed class ZRNCardListHeroFilterButton : CardFilterToggle<ZRNCardListHeroFilterButton.Param>
{
    [FromScene] private UIImage _image;

    private int _id;

    public HeroModel Model => HeroModel.Get(_id);

    public Observable<Param> OnValueChangedAsObservable() => Changes;

    /// <summary>
    /// Has to be called before the first frame, which picks the face by this id and does not run
    /// again for a later one.
    /// </summary>
    public void SetId(int heroInfoId) => _id = heroInfoId;

    public void SetIsOn(bool isOn) => _toggle.IsOn = isOn;

    protected override void OnToggled(bool isOn) => Changes.OnNext(new Param(_id, isOn));

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        _image.LoadImage(MasterManager.HeroInfoMaster.Records.GetValueOrDefault(_id)?.FaceIconImageAssetName);
    }

    public readonly record struct Param(int id, bool isOn);
}
