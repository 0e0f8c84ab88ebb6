/*
 * Shows the played song with its jacket, title, level and attribute, and lights the badge of its
 * difficulty. SetSongInfo fills in the song through ShowSong, maps the difficulty to a place in
 * the badge list, and lets ShowSides set up the note descriptions for the badges from
 * FirstWithSides on.
 */
using Tempolane.Engine;
using Vay.Ingame;
using Difficulty = Vay.Ingame.ChartPlayer.Difficulty;

namespace Vay;

/// <summary>The song that was played, and on which difficulty.</summary>
public sealed class ResultSongInfo : Component
{
    /// <summary>
    /// A place in the badge list, not a difficulty: badges 3 and 4 come with the note descriptions,
    /// 0 to 2 do not.
    /// </summary>
    private const int FirstWithSides = 3;

    [FromScene] private UIImage _jacketImage;
    [FromScene] private RichText _songTitleText;

    /// <summary>The level of the played chart, on its badge.</summary>
    [FromScene] private RichText _songLevelText;
    [FromScene] private List<SceneObject> _difficultyObjects;
    [FromScene] private SceneObject _veryHardDescription;
    [FromScene] private UIImage _normalIconImage;
    [FromScene] private SceneObject _veryHardPlusDescription;
    [FromScene] private SceneObject _scoreRankingVeryHardPlusDescription;
    [FromScene] private SceneObject _upDownObjectRoot;
    [FromScene] private UIImage _normalUpIconImage;
    [FromScene] private UIImage _normalDownIconImage;
    [FromScene] private UIImage _scoreRankingUpIconImage;
    [FromScene] private UIImage _scoreRankingDownIconImage;
    [FromScene] private NoteShapePatternDataAsset _notesShapeData;
    [FromScene] private UIImage _songAttribute;

    public void SetSongInfo(int songId, Difficulty difficulty)
    {
        ShowSong(songId, difficulty);
        // A difficulty and its Plus form share a badge, so VeryHardPlus lights place 3 just like
        // VeryHard. Normal and Hard use their enum value as the place, which ties the order of the
        // list to the enum. Anything else lights place 0.
        var badge = difficulty switch
        {
            Difficulty.VeryHard or Difficulty.VeryHardPlus => 3,
            Difficulty.Extra or Difficulty.ExtraPlus => 4,
            Difficulty.Normal or Difficulty.Hard => (int)difficulty,
            _ => 0,
        };
        foreach (var (place, badgeObject) in _difficultyObjects.Index())
        {
            badgeObject.SetActive(place == badge);
        }

        _upDownObjectRoot.SetActive(badge >= FirstWithSides);
        if (badge >= FirstWithSides)
        {
            ShowSides(difficulty.HasSides());
        }
    }

    private void ShowSong(int songId, Difficulty difficulty)
    {
        // For a song id that the master does not know, the jacket and title are cleared, so none
        // from before stays on screen.
        if (!MasterManager.SongInfoMaster.Records.TryGetValue(songId, out var song))
        {
            _jacketImage.Sprite = null;
            _songTitleText.Text = "";
            return;
        }

        _jacketImage.LoadImage(SongModel.Get(songId).JacketImageAsset);
        _songTitleText.Text = MasterManager.GetText(song.TitleTextId);
        _songLevelText.SetNumber(MasterManager.SongInfoMaster.GetSongLevel(songId, difficulty, VolatileContext.Instance.Is2DMode));
        var color = MasterManager.AttributeColorMaster.Records.GetValueOrDefault(song.AttributeColorId);
        // Without an attribute colour the icon object is hidden, so the null image passed next is
        // not seen.
        _songAttribute.Object.SetActive(color != null);
        _songAttribute.LoadImage(color?.IconImageAsset);
    }

    private void ShowSides(bool hasSides)
    {
        var isRanking = VolatileContext.Instance.IsScoreRankingMode;
        // With no chosen shape an empty set stands in, so the sprites below can be read without a
        // null check.
        var notes = _notesShapeData.Chosen?.NoteUISprites ?? new();
        _veryHardDescription.SetActive(!hasSides);
        _veryHardPlusDescription.SetActive(hasSides && !isRanking);
        _scoreRankingVeryHardPlusDescription.SetActive(hasSides && isRanking);
        _normalIconImage.Sprite = notes.NormalTapNoteSprite;
        // Only the pair of icons that belongs to the current mode gets the sprites.
        var (up, down) = isRanking ? (_scoreRankingUpIconImage, _scoreRankingDownIconImage) : (_normalUpIconImage, _normalDownIconImage);
        (up.Sprite, down.Sprite) = (notes.UpTapNoteSprite, notes.DownTapNoteSprite);
    }
}
