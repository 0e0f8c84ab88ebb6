/*
 * Checks that HomeAvatarOrder puts higher avatars further back and breaks ties the same way after
 * any of the moves. The constructor sorts at once; a later move counts after SortAvatars.
 */
using System.Numerics;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class HomeAvatarOrderTests : SquareFixture
{
    [Fact]
    public void Who_stands_lower_is_drawn_over_the_others_and_equals_keep_one_order()
    {
        var avatars = Place([(0.2f, 0.5f), (0.4f, 0.3f), (0.6f, 0.5f), (0.8f, 0.7f)]);
        var order = new HomeAvatarOrder(avatars);
        // The heights are 0.5, 0.3, 0.5 and 0.7, so 3 is at the back, 1 in front, and the equals 0
        // and 2 go by index.
        Assert.Equal([3, 0, 2, 1], FromBackToFront());

        avatars[0].Rect.AnchoredPosition = new Vector2(0, -Canvas.ScreenSize.Y);
        order.SortAvatars();
        Assert.Equal([3, 2, 1, 0], FromBackToFront());

        // The last order had 2 before 0; a sort that merely kept equals as they were would now
        // give 3, 2, 0, 1.
        avatars[0].Rect.AnchoredPosition = Vector2.Zero;
        order.SortAvatars();
        Assert.Equal([3, 0, 2, 1], FromBackToFront());

        // Both the plates, which follow the objects, and the bodies, which have canvases of their own.
        int[] FromBackToFront()
        {
            int[] plates = [.. Enumerable.Range(0, avatars.Count).OrderBy(i => avatars[i].Transform.SiblingIndex)];
            Assert.Equal(plates, Enumerable.Range(0, avatars.Count).OrderBy(i => avatars[i].Transform.FindBelow("Body")!.Object.Get<Canvas>()!.Order));
            return plates;
        }
    }
}
