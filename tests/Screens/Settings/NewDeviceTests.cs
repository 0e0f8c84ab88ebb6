/*
 * Covers a device without a registered player: the game stops at the terms, where an account can
 * be brought by code or platform sign-in, or a new one begun. AtTheTermsWithAnotherAccount creates
 * the account on the server and waits for the terms, and ArriveAtHomeAs checks that the game ends
 * up as that player. One test instead makes the server forget the player between restarts.
 */
using PBApiDeviceChange;
using Tempolane.StandIn;
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class NewDeviceTests : OnlineScreenFixture
{
    /// <summary>
    /// The fixture would otherwise register a player, and the terms would not appear.
    /// </summary>
    protected override bool SkipsRegistration => false;

    [Fact]
    public void At_the_terms_a_code_brings_an_account_here_without_a_registration()
    {
        var other = AtTheTermsWithAnotherAccount();
        Assert.False(IsShown("DataLinkButton"), "The desktop has nothing to sign in to");
        var code = Server.Group<AccountEndpoints>().NewCodeFor(other);

        // The account has moved when the answer gets lost, so the code must bring it here also after a new start.
        Server.Fail<PBApiDeviceChangeReq>(Fault.LoseResponse);
        EnterCode();
        TapText("TXT_ERR@Button_Title");
        Until(() => CanTap("TakeoverButton"), "the terms");
        Settle();
        EnterCode();
        ArriveAtHomeAs(other);

        void EnterCode()
        {
            Tap("TakeoverButton");
            Tap("OkButton");
            Type("NameInput", "Wren");
            Type("CodeInput", code);
            // The terms have a button of the same name behind the dialog, so the search is limited
            // to the dialog.
            Tap("TakeoverButton", TopDialog!.Object);
        }
    }

    [Fact]
    public void A_player_whom_the_server_has_forgotten_is_told_before_a_new_one_begins()
    {
        Until(() => CanTap("AcceptButton"), "the terms");
        Tap("AcceptButton");
        // Both are kept in variables because Account stands for a different player once the terms
        // are accepted again, and the id is needed to bring the first one back.
        var (first, key) = (Account, Account.DeviceId);
        first.DeviceId = "another";
        ReadOfTheOldPlayer();
        Picture("forgotten-player");
        Tap("Close");
        Until(() => CanTap("AcceptButton"), "the terms");
        Tap("AcceptButton");

        // The first one comes back, who has no name yet.
        (first.DeviceId, Account.DeviceId) = (key, "another");
        ReadOfTheOldPlayer();

        void ReadOfTheOldPlayer()
        {
            Restart();
            Until(() => TopDialog != null, "the word about the old player");
            Assert.Contains(MasterManager.GetText("TXT_SYS@Login_ErrDeviceOld"), Texts(TopDialog!.Object));
        }
    }

    [Fact]
    public void At_the_terms_the_platform_brings_its_account_here_or_says_that_it_has_none()
    {
        Until(() => CanTap("TakeoverButton"), "the terms");
        OutsideServices.Current = new FakeServices();
        // The terms were built while there was no sign-in. Going through the start again lets them
        // pick up the new services.
        GameInstance.GotoInitializeScene(isCacheClear: false);
        Until(() => IsShown("DataLinkButton"), "the terms with a way to sign in");
        var other = AtTheTermsWithAnotherAccount();
        Tap("DataLinkButton");
        Tap("SignIn");
        // The other account exists but is not linked yet, so signing in finds nothing. Linking it
        // below makes the same button succeed.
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
        // The deck must have arrived with the account: no place may hold the invalid card.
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
