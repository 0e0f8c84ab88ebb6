using Tempolane.StandIn;
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class NewDeviceTests : OnlineScreenFixture
{
    protected override bool SkipsRegistration => false;

    [Fact]
    public void At_the_terms_a_code_brings_an_account_here_without_a_registration()
    {
        var other = AtTheTermsWithAnotherAccount();
        Tap("TakeoverButton");
        Tap("OkButton");
        Type("NameInput", "Wren");
        Type("CodeInput", Server.Group<AccountEndpoints>().NewCodeFor(other));
        Tap("TakeoverButton", TopDialog!.Object);
        ArriveAtHomeAs(other);
    }

    [Fact]
    public void At_the_terms_the_platform_brings_its_account_here_or_says_that_it_has_none()
    {
        OutsideServices.Current = new FakeServices();
        var other = AtTheTermsWithAnotherAccount();
        Tap("DataLinkButton");
        Tap("SignIn");
        Assert.Equal("There is no saved data.", Text("MessageText"));
        Tap("CloseButton", TopDialog!.Object);

        Server.Group<AccountEndpoints>().Links[FakeServices.SignInCode] = other;
        Tap("SignIn");
        Assert.Equal("Wren", Text("PlayerCell/NameText"));
        Picture("link at the terms");
        Tap("OkButton");
        ArriveAtHomeAs(other);
    }

    private static void ArriveAtHomeAs(ServerPlayer other)
    {
        Until(() => MainScene is ZRNHomeMenuController && CanTap("ToSongSelect"), "the home");
        Assert.Equal((other.Id, "Wren"), (PlayerController.PlayerId, PlayerController.PlayerName));
        Assert.DoesNotContain(DeckDataEntity.InvalidCardId, DeckDataModel.Get().GetDeck());
    }

    private ServerPlayer AtTheTermsWithAnotherAccount()
    {
        var other = Server.Players.Create();
        (other.Name, other.DeviceId) = ("Wren", "elsewhere");
        other.Tutorials.UnionWith(Enum.GetValues<TutorialID>().Select(id => (int)id));
        Until(() => CanTap("TakeoverButton"), "the terms");
        Settle();
        return other;
    }
}
