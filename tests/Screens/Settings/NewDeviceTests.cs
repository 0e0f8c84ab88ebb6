using Tempolane.StandIn;
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class NewDeviceTests : OnlineScreenFixture
{
    protected override bool SkipsRegistration => false;

    [Fact]
    public void At_the_terms_a_code_brings_an_account_here_without_a_registration()
    {
        var other = Server.Players.Create();
        (other.Name, other.DeviceId) = ("Wren", "elsewhere");
        other.Tutorials.UnionWith(Enum.GetValues<TutorialID>().Select(id => (int)id));
        Until(() => CanTap("TakeoverButton"), "the terms");
        Settle();
        Tap("TakeoverButton");
        Tap("OkButton");
        Type("NameInput", "Wren");
        Type("CodeInput", Server.Group<AccountEndpoints>().NewCodeFor(other));
        Tap("TakeoverButton", TopDialog!.Object);
        Until(() => MainScene is ZRNHomeMenuController && CanTap("ToSongSelect"), "the home");
        Assert.Equal((other.Id, "Wren"), (PlayerController.PlayerId, PlayerController.PlayerName));
        Assert.DoesNotContain(DeckDataEntity.InvalidCardId, DeckDataModel.Get().GetDeck());
    }
}
