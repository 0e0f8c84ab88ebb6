/*
 * Checks whom HomeVisitors puts on the square without asking a server: followed players, people
 * from RandomAvatarMaster or the tutorial's figures. The avatars must be placed first, because
 * HomeVisitors fills the list it is given; the tests then read ids and names back from it. The
 * first avatar is the player's own, hence Skip(1).
 */
using System.Globalization;
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class HomeVisitorsTests : SquareFixture
{
    [Fact]
    public void More_follows_than_places_fill_the_square_without_anybody_twice()
    {
        // Six follows, 71 to 76, compete for the three places that four avatars leave beside the
        // player's own.
        Follow(Enumerable.Range(71, 6));
        var avatars = PlaceMany(4);
        new HomeVisitors(avatars).AddOfflineAvatars();
        Assert.False(avatars[ZRNHomeMenuController.SelfAvatarIndex].IsUsing);
        var visitors = avatars.Skip(1).Select(avatar => avatar.PlayerId).ToList();
        Assert.Distinct(visitors);
        Assert.All(visitors, id => Assert.InRange(id, 71, 76));
    }

    /// <summary>The stand-in server's players are the townspeople, and can be followed there.</summary>
    [Fact]
    public void Townspeople_who_are_followed_come_once()
    {
        var people = MasterManager.RandomAvatarMaster.Records.Keys.ToList();
        // These four are both followed and in the master, so either source could supply them.
        Follow(people.Take(4));
        var avatars = PlaceMany(ZRNHomeMenuController.MaxAvatarNum);
        new HomeVisitors(avatars).AddOfflineAvatars();
        Assert.Distinct(avatars.Skip(1).Select(avatar => avatar.PlayerId));
        Assert.All(avatars.Skip(1), avatar => Assert.Contains((int)avatar.PlayerId, people));
    }

    [Fact]
    public void Where_too_few_people_live_places_stay_empty()
    {
        // Each record holds only an id, 1 to 3, and the list goes under the master's own list name
        // to replace its content.
        var people = string.Join(',', Enumerable.Range(1, 3).Select(id => $$"""{"randomAvatarId":{{id}}}"""));
        MasterManager.OverwriteMasterWithJsonString("RandomAvatarInfoTable", 1, $$"""{"{{MasterManager.RandomAvatarMaster.ListName}}":[{{people}}]}""");
        var avatars = PlaceMany(ZRNHomeMenuController.MaxAvatarNum);
        new HomeVisitors(avatars).AddOfflineAvatars();
        Assert.Equal(2, avatars.Count(avatar => avatar.IsUsing));
    }

    [Fact]
    public void The_tutorial_s_figures_have_names_of_their_own_and_no_profile()
    {
        var avatars = PlaceMany(ZRNHomeMenuController.MaxAvatarNum);
        new HomeVisitors(avatars).AddDummyAvatars();
        var figures = avatars.Skip(1).ToList();
        Assert.Distinct(figures.Select(figure => figure.PlayerName));
        // The figures share DummyPlayerId, so only their names tell them apart.
        Assert.All(figures, figure => Assert.Equal((true, true, ZRNHomeMenuController.DummyPlayerId), (figure.IsUsing, figure.PlayerName.Length > 0, figure.PlayerId)));
    }

    private static void Follow(IEnumerable<int> ids) => ServerDataSave.UpdateJson(new JsonFollowProfile
    {
        profileInfoList = [.. ids.Select(id => new JsonProfileInfo { playerId = id.ToString(CultureInfo.InvariantCulture), playerName = "P" })],
    }, "FollowProfileList");

    /// <summary>
    /// Sets the avatars in a row at half height: a count of 4 gives x = 0, 0.1, 0.2 and 0.3.
    /// </summary>
    private static List<ZRNHomeMenuAvatar> PlaceMany(int count) => Place(Enumerable.Range(0, count).Select(i => (i / 10f, 0.5f)));
}
