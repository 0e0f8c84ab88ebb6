/*
 * Keeps the current song id and redraws the panel whenever the song or its vocal changes.
 * SetSongId, SelectVocal and a press in the variation list all end in OnVocalSelected, which
 * updates the view and then the selected cell. The chosen vocal is not stored here but read from
 * the variation list. Favourite presses go from the button to the heart image, whose report is
 * passed on with the song id.
 */
using R3;
using Tempolane.Engine;
using static Vay.SongSelect.Utils;

namespace Vay;

/// <summary>The panel beside the wheel: the current song's jacket and makers, its chosen vocal and its favourite mark.</summary>
public sealed partial class ZRNSongSelectHeader : Component
{
    [FromScene] private ZRNSongSelectSongVariationIconList _variationIconList;
    [FromScene] private ZRNSongSelectAttributeImage _attribute;
    [FromScene] private ZRNSongSelectSelectedSongCell _selectedCell;
    [FromScene] private UIImage _jacketImage;
    [FromScene] private RichText _artistName;
    [FromScene] private RichText _vocalName;
    [FromScene] private RichText _choreographyName;
    [FromScene] private RichText _description;
    [FromScene] private SceneObject _credits;
    [FromScene] private SceneObject _randomHint;
    [FromScene] private SongRecordSummary _records;
    [FromScene] private ZRNSongSelectFavoriteImage _favoriteImage;
    [FromScene] private UIButton _favoriteButton;
    [FromScene] private string _defaultJacketKey;

    private Sprite? _defaultJacketImage;
    private int _songId;

    /// <summary>Gets the song id and whether it is a favourite now.</summary>
    public Action<int, bool>? OnFavoriteStatusChanged { get; set; }

    public int VocalIndex => _variationIconList.VocalIndex;

    public void SetSongId(int songId)
    {
        // The id must be stored first, since UpdateView reads it, and the list must be set up
        // before the redraw, since VocalIndex comes from it.
        _songId = songId;
        _variationIconList.Setup(songId);
        OnVocalSelected();
    }

    public void SelectVocal(int vocalIndex)
    {
        _variationIconList.Select(vocalIndex);
        OnVocalSelected();
    }

    public void UpdateView()
    {
        var isSong = _songId != RandomSongId;
        _favoriteButton.SetActive(isSong);
        _credits.SetActive(isSong);
        _records.Object.SetActive(isSong);
        _randomHint.SetActive(!isSong);
        // The random entry has no song record, so it returns before the lookups below; the credits
        // and records are hidden and keep their old contents.
        if (!isSong)
        {
            // Drops the jacket load of the previous song, which could otherwise finish late and
            // cover the default picture.
            _jacketImage.CancelAndReleaseImage();
            _jacketImage.Sprite = _defaultJacketImage ??= Assets.Get<Sprite>(_defaultJacketKey, this);
            _attribute.SetAttribute(0);
            return;
        }

        var song = SongModel.Get(_songId);
        _artistName.Text = song.Artist;
        _choreographyName.Text = song.Choreographer;
        _description.Text = song.Description;
        _vocalName.Text = SongVocalModel.Get(_songId, VocalIndex).VocalName;
        _attribute.SetAttribute(song.AttributeColorId);
        _jacketImage.LoadImage(song.JacketImageAsset, isClear: false);
        _records.Show(_songId);
        // The lock is checked for the chosen vocal, so switching vocals can enable or disable the
        // button within the same song.
        _favoriteButton.Interactable = !CheckIsLocked(_songId, VocalIndex);
        if (_favoriteButton.Interactable)
        {
            _favoriteImage.ApplyFavoriteActivityStatus(song.Favorite);
        }
        else
        {
            _favoriteImage.ApplyFavoriteLock(song.Favorite);
        }
    }

    protected override void OnWake()
    {
        // The button's own sound is off because the flip plays one, and only for a press it
        // accepts.
        _favoriteButton.OnAcceptedClickAsObservable(playSE: false).Subscribe(_ => _favoriteImage.FlipFavoriteActivityStatus()).AddTo(this);
        // The id is read when the report comes, so this one handler serves each later song.
        _favoriteImage.OnStatusChanged = isFavorite => OnFavoriteStatusChanged?.Invoke(_songId, isFavorite);
        _variationIconList.OnSelected = OnVocalSelected;
    }

    private void OnVocalSelected()
    {
        UpdateView();
        _selectedCell.SetSongId(_songId);
    }
}
