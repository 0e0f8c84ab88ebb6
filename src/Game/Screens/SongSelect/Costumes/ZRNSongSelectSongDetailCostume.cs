/*
 * Shows the song's heroes as portraits and records the costume chosen for each in the song's
 * model. SetSongId has to run first, because the callbacks work on the song id and hero ids it
 * stores. Selecting a portrait reloads the costume list and moves the balloon pointer. A choice in
 * that list returns through OnCostumeSelected, which updates the model and redraws that one
 * portrait.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>The song's members in the costumes they will wear, and the costumes of the one who is selected.</summary>
public sealed partial class ZRNSongSelectSongDetailCostume : Component
{
    [FromScene] private List<ZRNSongSelectSongDetailCharacter> _heroImages;
    [FromScene] private ZRNSongSelectSongDetailCostumeCostumeList _costumeList;
    [FromScene] private ZRNSongSelectSongDetailCostumeBalloonPoint _balloonPoint;

    private int _songId;
    private int[] _heroIds = [];

    private SongModel Song => SongModel.Get(_songId);

    public void SetSongId(int songId)
    {
        (_songId, _heroIds) = (songId, SongAvailability.HeroesOf(songId));
        _costumeList.OnSelectCostume = OnCostumeSelected;
        if (_heroIds.Length == 0)
        {
            return;
        }

        foreach (var (portrait, heroId) in _heroImages.Zip(_heroIds))
        {
            portrait.OnSelected = OnHeroSelected;
            portrait.OnHeroChanged = OnHeroChanged;
            // Hero id 0 is an empty place: it gets costume 0, on which the portrait hides itself.
            portrait.SetCharacterId(heroId, heroId == 0 ? 0 : Song.CostumeInfoIds.GetValueOrDefault(heroId), isHerocange: false);
        }

        _balloonPoint.Setup(_heroIds.Count(id => id != 0));
        _costumeList.Setup(_heroIds.FirstOrDefault(id => id != 0), songId, changeHeroId: 0);
    }

    public void OnHeroChanged(int before, int after) => Song.ChangeHeroIds[before] = after;

    private void OnHeroSelected(int heroId)
    {
        _costumeList.Setup(heroId, _songId, Song.ChangeHeroIds.GetValueOrDefault(heroId));
        // Pointers count filled places, so with ids [0, 12, 15] hero 15 has index 1.
        // OnCostumeSelected counts empty places too, because it indexes the portraits.
        _balloonPoint.ChangeBalloon(_heroIds.Where(id => id != 0).ToList().IndexOf(heroId));
    }

    private void OnCostumeSelected(int heroId, int shownHeroId, int costumeId)
    {
        var place = Array.IndexOf(_heroIds, heroId);
        var isReplaced = Song.PerformerFor(heroId) != heroId;
        // A replaced hero's costume is kept apart, still under the id of the hero who owns the
        // place.
        var costumes = isReplaced ? Song.ChangeHeroCostumeIds : Song.CostumeInfoIds;
        if (place < 0 || place >= _heroImages.Count || costumes.GetValueOrDefault(heroId) == costumeId)
        {
            return;
        }

        costumes[heroId] = costumeId;
        if (!isReplaced)
        {
            Song.KeepCostume(heroId);
        }

        _heroImages[place].SetCharacterId(shownHeroId, costumeId, isReplaced);
        ZRNMissionCountUp.SendHeroCostumeChange(shownHeroId, costumeId);
    }
}
