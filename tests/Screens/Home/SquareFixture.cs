using System.Globalization;
using Tempolane.Engine;
using Tempolane.Tests.Engine;
using Vay;

namespace Tempolane.Tests.Screens;

/// <summary>Avatars on an empty square.</summary>
public abstract class SquareFixture : ScreenFixture
{
    /// <param name="places">Where each stands, in fractions of the window from its lower left corner.</param>
    /// <param name="more">Written into the object that holds the slots.</param>
    protected static List<ZRNHomeMenuAvatar> Place(IEnumerable<(float X, float Y)> places, string more = "")
    {
        var slots = places.Select((place, i) => string.Create(CultureInfo.InvariantCulture, $"<Avatar{i} template='HomeAvatar' anchor='{place.X} {place.Y}' pivot='center' scale='0.8'/>"));
        var square = SceneText.Template($"<Square><Canvas/>{more}<Slots>{string.Concat(slots)}</Slots></Square>", "Square").Instantiate();
        var avatars = square.GetAllInChildren<ZRNHomeMenuAvatar>(includeInactive: true);
        foreach (var (index, avatar) in avatars.Index())
        {
            avatar.Init(-1);
            avatar.SetAvatarIndex(index, isOutlineOn: true, isForUI: false);
        }

        return avatars;
    }
}
