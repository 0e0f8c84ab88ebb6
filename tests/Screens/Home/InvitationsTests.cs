/*
 * Checks that Accept moves names from Pending to Shown without repeats, and that Exists and Remove
 * cover both lists.
 */
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class InvitationsTests
{
    [Fact]
    public void Invitations_are_shown_once_with_the_newest_last_and_a_withdrawn_one_is_gone_from_both_lists()
    {
        var invitations = new Invitations<string>();
        invitations.Pending.AddRange(["Ada", "Ben"]);
        invitations.Accept();
        invitations.Pending.AddRange(["Ada", "Cleo"]);
        Assert.All(["Ben", "Cleo"], name => Assert.True(invitations.Exists(name.Equals)));

        // Ada is shown since the first Accept and pending again, so one call has to clear both.
        invitations.Remove("Ada".Equals);
        Assert.False(invitations.Exists("Ada".Equals));
        invitations.Accept();
        invitations.Accept();
        Assert.Equal(["Ben", "Cleo"], invitations.Shown);
    }
}
