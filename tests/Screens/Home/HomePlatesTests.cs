/*
 * Checks how HomePlates shares out the name plates above the avatars of a square: the player's own
 * stays, while the visitors' take turns where there is room. The layout passed to Place sets the
 * positions, the taken area and the one-second turn. The tests play time on and read through
 * Plates which plaques are showing.
 */
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class HomePlatesTests : SquareFixture
{
    private const int Self = ZRNHomeMenuController.SelfAvatarIndex;

    private readonly List<ZRNHomeMenuAvatar> _avatars;

    public HomePlatesTests() => _avatars = Place(
        [(0.5f, 0.3f), (0.2f, 0.6f), (0.4f, 0.6f), (0.6f, 0.6f), (0.8f, 0.6f), (0, 0.8f)],
        $"<{nameof(HomePlates)} _avatars='Slots/*' _takenPlaces='Taken' _seconds='1'/><Taken anchor='0.8 0.5' size='200'/>");

    /// <summary>The third visitor's place is empty, the fourth's plate would lie under a control and the fifth's half outside the window.</summary>
    [Fact]
    public void Plates_take_turns_but_for_those_that_have_no_room_and_one_who_leaves_makes_way_at_once()
    {
        foreach (var i in (int[])[Self, 1, 2, 4, 5])
        {
            _avatars[i].ShowImmediately();
        }

        var seen = new List<int>();
        for (var look = 0; look < 40; look++)
        {
            Seconds(0.1);
            var plates = Plates();
            Assert.Equal((Self, true), (plates[0], plates.Count <= 2));
            // Just changes are noted; on the empty list LastOrDefault gives 0, which is the own
            // avatar's index and never a visitor's.
            if (plates.Count == 2 && plates[1] != seen.LastOrDefault())
            {
                seen.Add(plates[1]);
            }
        }

        Assert.Equal([1, 2, 1, 2], seen.Take(4));

        var (shown, other) = Plates()[1] == 1 ? (1, 2) : (2, 1);
        _avatars[shown].HideImmediately();
        // Much less than a turn of one second, so the other plate must come at once and not when
        // the turn is over.
        Seconds(0.05);
        Assert.Equal([Self, other], Plates());
        _avatars[other].HideImmediately();
        Seconds(0.05);
        Assert.Equal([Self], Plates());
    }

    [Fact]
    public void A_plate_stands_for_its_visitor_also_behind_somebody_else()
    {
        foreach (var i in (int[])[1, 2])
        {
            _avatars[i].ShowImmediately();
        }

        var pressed = 0;
        var (visitor, other) = (_avatars[1].Transform, _avatars[2].Transform);
        var figure = visitor.FindBelow("Touch")!.Object.Get<UIButton>()!;
        figure.Clicked.Add(() => pressed++);
        ((RectTransform)other).AnchorMin = ((RectTransform)other).AnchorMax = new(0.2f, 0.62f);
        // The other avatar now stands almost on the same spot and catches the press meant for the
        // figure. The plate has to be out as well before it can be tapped in the figure's place.
        Until(() => !UiRay.Reaches(figure.Rect) && visitor.FindBelow("Plaque")!.Object.ActiveSelf, "the plate of who stands behind");
        Tap("Avatar1/PlateTouch");
        Assert.Equal(1, pressed);
    }

    /// <summary>
    /// The indices come in ascending order, so the own plate is first whenever it shows.
    /// </summary>
    private List<int> Plates() => [.. Enumerable.Range(0, _avatars.Count).Where(i => _avatars[i].Transform.FindBelow("Plaque")!.Object.ActiveSelf && _avatars[i].Object.IsActive)];
}
