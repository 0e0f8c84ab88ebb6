/*
 * Checks that a good moment, set as a flag on VolatileContext, leads to a single review request,
 * and to none for an offline player.
 */
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class ReviewRequestTests : ScreenFixture
{
    [Theory]
    [InlineData(false, "", 0)]
    [InlineData(false, nameof(VolatileContext.Context.IsGetMaxRareFromGacha), 1)]
    [InlineData(false, nameof(VolatileContext.Context.IsGetSRank), 1)]
    [InlineData(false, nameof(VolatileContext.Context.IsFullCombo), 1)]
    [InlineData(true, nameof(VolatileContext.Context.IsFullCombo), 0)]
    public void Any_good_moment_of_an_online_player_leads_to_one_request(bool isOffline, string moment, int requests)
    {
        var services = new FakeServices();
        OutsideServices.Current = services;
        if (!isOffline)
        {
            UseFakeServer();
        }

        // The second turn sets the flag again, and the total must stay the same.
        for (var turn = 0; turn < 2; turn++)
        {
            // Where the name matches no property, GetProperty returns null and no flag is set.
            typeof(VolatileContext.Context).GetProperty(moment)?.SetValue(VolatileContext.Instance, true);
            ReviewRequest.CheckStoreReviewManager();
            Settle();
            Assert.Equal(requests, services.ReviewRequests);
        }
    }
}
