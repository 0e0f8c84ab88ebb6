using Tempolane.Engine;

namespace Vay;

/// <summary>The profile block of a hero: portrait, description and credits. Credits that are empty are hidden.</summary>
public sealed class HeroInformationCell : ListScrollerCellView
{
    [FromScene] private UITextPro _infoTxt;
    [FromScene(Optional = true)] private SceneObject? _voiceObject;
    [FromScene] private UIText _voice;
    [FromScene] private SceneObject _designObjecgt;
    [FromScene] private UIText _design;
    [FromScene] private SceneObject _themeObject;
    [FromScene] private UIText _theme;
    [FromScene] private UIImage _heroImage;

    /// <param name="info">The text id of the description.</param>
    public void Setup(int heroId, string info)
    {
        var hero = HeroModel.Get(heroId);
        _infoTxt.TextId = info;
        ShowCredit(_voiceObject, _voice, hero.HeroCV);
        ShowCredit(_designObjecgt, _design, hero.DesignerName);
        ShowCredit(_themeObject, _theme, hero.ThemeName);
        _heroImage.LoadImage(hero.StandingImageAssetName + "_L");
    }

    private static void ShowCredit(SceneObject? row, UIText text, string textId)
    {
        row?.SetActive(textId.Length > 0);
        text.TextId = textId;
    }
}
