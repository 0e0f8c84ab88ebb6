namespace Tempolane.Pictures.Places;

/// <summary>Where songs are played in the plane: one place a song. A file of <c>assets/places</c> gives each its colours and its weather.</summary>
internal static class Places
{
    public static IEnumerable<(string Name, Canvas Picture)> All() =>
        new[]
        {
            FirstLanternPlace.Art, TidepoolPlace.Art, PaperCometPlace.Art, ClockworkPlace.Art, KoiPondPlace.Art, RainStationPlace.Art,
            SugarRocketPlace.Art, NoodleStreetPlace.Art, MountainHallPlace.Art, CanCanPlace.Art, WinterVillagePlace.Art, RagtimeStreetPlace.Art,
        }.SelectMany(static place => place.Draw());
}
