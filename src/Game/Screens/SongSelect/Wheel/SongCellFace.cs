/*
 * Draws everything a cell shows about a song id, for the small wheel cells and the large centre
 * cell alike. Show rewrites each element, because a cell is used for one song after another and
 * must keep nothing of the last. It treats the random entry apart from the songs, and remembers
 * the id so that UpdateNew can later refresh the new mark alone.
 */
using Tempolane.Engine;
using static Vay.SongSelect.Utils;

namespace Vay;

/// <summary>What the wheel's cells and the selected-song cell both show of a song.</summary>
public sealed partial class SongCellFace : Component
{
    [FromScene] private ZRNSongSelectScrollCellBg _bg;
    [FromScene] private UIImage _attributeIcon;
    [FromScene] private UIImage _heroIcon;
    /// <summary>
    /// Optional parts exist only in some layouts, so they are reached through null checks.
    /// </summary>
    [FromScene(Optional = true)] private UIImage? _cover;
    [FromScene(Optional = true)] private SceneObject? _coverFrame;
    [FromScene] private RichText _songName;
    [FromScene] private RichText _levelCaption;
    [FromScene] private RichText _songLevel;
    [FromScene(Optional = true)] private SceneObject? _songDetails;
    [FromScene] private ZRNClearStatusViews _clearStatuses;
    [FromScene] private SceneObject _new;
    [FromScene] private SongDimensionMarks _dimensions;
    [FromScene] private SceneObject _eventBounusIcon;
    [FromScene] private SceneObject _scoreRankingIcon;
    [FromScene] private SceneObject _scoreBonusIcon;
    [FromScene] private UIImage _scoreBonusHeroIcon;

    /// <summary>
    /// The id from the last Show, for UpdateNew.
    /// </summary>
    private int _songId;

    /// <summary>Hides the image until the colour's icon has loaded.</summary>
    public static void ShowAttribute(UIImage image, int attributeColorId)
    {
        var icon = MasterManager.AttributeColorMaster.Records.GetValueOrDefault(attributeColorId)?.IconImageAsset;
        // Cancelled before hiding, so that an icon still loading for the previous song does not
        // turn the image on again. An unknown colour, such as the 0 passed for no song, finds no
        // icon and leaves it hidden.
        image.CancelAndReleaseImage();
        image.Object.SetActive(false);
        if (!string.IsNullOrEmpty(icon))
        {
            image.LoadImage(icon, () => image.Object.SetActive(true));
        }
    }

    public void Show(int songId, string randomNameId, EventModel? currentEvent, ScoreRankingEventModel? ranking)
    {
        _songId = songId;
        var song = MasterManager.SongInfoMaster.Records.GetValueOrDefault(songId);
        var heroes = SongAvailability.HeroesOf(songId);
        _bg.SetBg(ZRNSongSelectScrollCellBg.TypeOf(song));
        ShowAttribute(_attributeIcon, song?.AttributeColorId ?? 0);
        var order = SongFilterModel.Get();
        var column = SongListOrder.ColumnOf(order);
        // The caption names the difficulty that the list is sorted by. In the default order, or
        // without a song record, it is the general word for the level.
        _levelCaption.Text = song == null || order.SortDiff == SongSelectSortTypeDifficulty.Default ? MasterManager.GetText("TXT_UI@Difficulty_Level") : column.ColoredName;
        if (songId == RandomSongId)
        {
            _songName.Text = MasterManager.GetText(randomNameId);
            _songLevel.Text = MasterManager.GetText("TXT_GEN@UI_SongSelect_RandomSongLevel");
            _heroIcon.Object.SetActive(true);
            _heroIcon.LoadImage("TEX_HeroIcon_S_Dummy");
            // The random entry has no cover, so the one of the cell's last song is let go.
            _cover?.CancelAndReleaseImage();
        }
        else
        {
            _songName.Text = song == null ? "" : MasterManager.GetText(song.TitleTextId);
            // The level belongs to the difficulty of the sort column, so caption and number agree.
            // An id without a record gets an empty name and a 0.
            _songLevel.SetCount(song == null ? 0 : SongAvailability.LevelOf(songId, column.Plain));
            ApplyHeroFaceImage(_heroIcon, heroes.FirstOrDefault());
            _cover?.LoadImage(song == null ? "" : SongModel.Get(songId).SmallJacketImageAsset);
        }

        _coverFrame?.SetActive(song != null);
        _songDetails?.SetActive(song != null);

        // Songs without heroes show no clear marks. The status is filled in only when the marks
        // are visible, which the next check reads back.
        _clearStatuses.Object.SetActive(song != null && heroes.Length > 0);
        if (_clearStatuses.Object.ActiveSelf)
        {
            _clearStatuses.SetClearStatus(songId);
        }

        _dimensions.Object.SetActive(song != null);
        // The fallback for a missing song is not seen, as the marks were just hidden.
        _dimensions.Show(song?.isTwoDimensionsMode ?? MVModes.THREEORTWO);
        UpdateNew();
        _eventBounusIcon.SetActive(EventBounusSong(currentEvent, songId, alltime: false));
        _scoreRankingIcon.SetActive(song != null && ScoreRankingEventSong(ranking, songId, alltime: false) && !IsInLiveTutorial());
        _scoreBonusIcon.SetActive(ranking?.IsScoreBonusSong(songId) == true);
        if (_scoreBonusIcon.ActiveSelf)
        {
            // Ranking can't be null here: the icon is active only if IsScoreBonusSong returned
            // true on it.
            ApplyHeroFaceImage(_scoreBonusHeroIcon, ranking!.TargetHeroInfoId);
        }
    }

    /// <summary>
    /// The random entry is ruled out first, so no SongModel is fetched for it.
    /// </summary>
    public void UpdateNew() => _new.SetActive(_songId != RandomSongId && SongModel.Get(_songId).IsNew());
}
