/*
 * Shows one song through a view model that holds only ids, names and texts. ViewModel.Of turns a
 * master record, or null for the random song, into these values, and UpdateView hands each to its
 * own setter. Missing data travels as empty values: an empty icon name hides the icon, and a
 * missing hero id becomes 0, which hides that member's slot.
 */
using Tempolane.Engine;
using static Vay.SongSelect.Utils;
using Difficulty = Vay.Ingame.ChartPlayer.Difficulty;
using ViewMode = Vay.ZRNSongSelectSceneController.ViewMode;

namespace Vay;

/// <summary>The song that is being prepared: its colour, jacket, title, level and members.</summary>
public sealed partial class ZRNSongSelectSongDetailSongInfo : Component
{
    /// <summary>
    /// Serves as a marker: SetAttributeIcon compares with it and shows the sprite from the scene
    /// instead of loading an asset by this name.
    /// </summary>
    private const string RandomSongAttributeIconAsettName = "TEX_DeckEdit_AttributeWater";

    [FromScene] private ZRNSongSelectAttributeImage _bg;
    [FromScene] private UIImage _attributeIcon;
    [FromScene] private UIImage _jacket;
    [FromScene] private UITextPro _songName;
    [FromScene] private RichText _songLevel;
    [FromScene] private List<ZRNSongSelectSongInfoCharacter> _heroImages;
    [FromScene] private Sprite _attributeRandomSprite;

    public void UpdateView(ViewModel viewModel)
    {
        SetBG(viewModel.BGColorID);
        SetAttributeIcon(viewModel.AttributeIconName);
        SetSongName(viewModel.SongTitleTextId);
        SetLevel(viewModel.Level);
        SetHeroIcons(viewModel.HeroInfoIds);
        _jacket.LoadImage(viewModel.JacketName);
    }

    public void SetBG(int attributeId) => _bg.SetAttribute(attributeId);

    public void SetAttributeIcon(string assetName)
    {
        // An earlier load may still be running; without cancelling it, its image could arrive late
        // and replace the new one.
        _attributeIcon.CancelAndReleaseImage();
        // The name is empty when the song's attribute has no master record.
        _attributeIcon.Object.SetActive(assetName.Length > 0);
        if (assetName == RandomSongAttributeIconAsettName)
        {
            _attributeIcon.Sprite = _attributeRandomSprite;
        }
        else if (assetName.Length > 0)
        {
            _attributeIcon.LoadImage(assetName);
        }
    }

    public void SetSongName(string textId) => _songName.TextId = textId;

    public void SetLevel(string level) => _songLevel.Text = level;

    public void SetHeroIcons(IReadOnlyList<int> heroIds)
    {
        // Goes through the slots, not the ids: with 3 ids and 5 slots the last two receive 0 and
        // are hidden, so no member of the previous song stays visible. Ids beyond the last slot
        // are ignored.
        foreach (var (i, slot) in _heroImages.Index())
        {
            slot.SetCharacterId(heroIds.ElementAtOrDefault(i));
        }
    }

    /// <summary>
    /// For a real song the level is that of the Easy difficulty, whatever is selected elsewhere.
    /// The random song has a dash for its level and no heroes, which empties all slots.
    /// </summary>
    public sealed record ViewModel(int BGColorID, string AttributeIconName, string SongTitleTextId, string Level, int[] HeroInfoIds, string JacketName)
    {
        /// <param name="song">None for the random song.</param>
        public static ViewModel Of(SongInfoMasterRecord? song) => song == null
            ? new(0, RandomSongAttributeIconAsettName, "TXT_UI@SongSelect_Random", "-", [], SongModel.SurpriseJacket)
            : new(
                song.AttributeColorId, MasterManager.AttributeColorMaster.Records.GetValueOrDefault(song.AttributeColorId)?.IconImageAsset ?? "", song.TitleTextId,
                CountText.Of(SongAvailability.LevelOf(song.SongInfoId, Difficulty.Easy)), SongAvailability.HeroesOf(song.SongInfoId), SongModel.Get(song.SongInfoId).JacketImageAsset);
    }
}

/// <summary>One member's icon; an empty place is hidden.</summary>
public sealed partial class ZRNSongSelectSongInfoCharacter : Component
{
    [FromScene] private UIImage _iconImage;

    public void SetCharacterId(int heroId)
    {
        // The slot is switched on again for a real id, since an earlier song may have hidden it.
        Object.SetActive(heroId != 0);
        ApplyHeroIconImage(_iconImage, heroId);
    }
}
