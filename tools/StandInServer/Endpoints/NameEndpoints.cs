/*
 * Registers and changes a player's name and sets the profile message, each after a chain of checks
 * in which the first failure decides the result. The first name goes through Register and later
 * ones through Change, which may cost money. The Renaming state holds the time of the next free
 * change; CheckChange and Change judge it with the same IsFree, so the announced cost and the
 * charged one follow one rule.
 */
using System.Globalization;
using PBAApiPlayerNameChange;
using PBAApiPlayerNameChangeCheck;
using PBAApiPlayerNameReg;
using PBAApiPlayerSelfMessageReg;

namespace Tempolane.StandIn;

/// <summary>A player's name and the message on their profile.</summary>
public sealed class NameEndpoints : EndpointGroup
{
    /// <summary>
    /// In seconds, to match Now: a setting of 24 hours gives 86400.
    /// </summary>
    private long Period => 3600L * Tables.Int("PLAYER_NAME_CHANGE_HOUR");

    /// <summary>
    /// Works only while the name is empty. The response carries the name in force, so a refused
    /// request returns the old one.
    /// </summary>
    public PBAApiPlayerNameRegResp Register(ServerPlayer player, PBAApiPlayerNameRegReq request)
    {
        var result = player.Name != "" ? PlayerNameRegResult.ErrReged
            : string.IsNullOrWhiteSpace(request.PlayerName) ? PlayerNameRegResult.ErrEmpty
            : IsTooLong(request.PlayerName, "PLAYER_NAME_MAX") ? PlayerNameRegResult.ErrCharLenOver
            : PlayerNameRegResult.Success;
        if (result == PlayerNameRegResult.Success)
        {
            player.Name = request.PlayerName;
        }

        return new() { PlayerNameRegResult = result, RegPlayerName = player.Name };
    }

    /// <summary>
    /// Tells only whether money would be needed; the new name is checked by Change.
    /// </summary>
    public PBAApiPlayerNameChangeCheckResp CheckChange(ServerPlayer player, PBAApiPlayerNameChangeCheckReq request) =>
        new() { PlayerNameChangeCheckResult = PlayerNameChangeCheckResult.Success, CostRequired = !IsFree(player.State<Renaming>()) };

    /// <summary>One change per period is free; further ones cost bought money.</summary>
    public PBAApiPlayerNameChangeResp Change(ServerPlayer player, PBAApiPlayerNameChangeReq request)
    {
        var renaming = player.State<Renaming>();
        var isFree = IsFree(renaming);
        // The payment must stay last, because TrySpendMoney takes the money as it is tested.
        // Placed earlier, it would charge for a name that is then refused. A free change never
        // reaches it, and a paid one needs the player's consent in IsUseMoney.
        var result = player.Name == "" ? PlayerNameChangeResult.ErrNoreg
            : string.IsNullOrWhiteSpace(request.PlayerName) ? PlayerNameChangeResult.ErrEmpty
            : IsTooLong(request.PlayerName, "PLAYER_NAME_MAX") ? PlayerNameChangeResult.ErrCharLenOver
            : !isFree && !request.IsUseMoney ? PlayerNameChangeResult.ErrDtSpan
            : !isFree && !player.TrySpendMoney(Tables.Int("PLAYER_NAME_CHANGE_MONEY"), storeMoneyOnly: true) ? PlayerNameChangeResult.ErrMoneyShort
            : PlayerNameChangeResult.Success;
        if (result == PlayerNameChangeResult.Success)
        {
            player.Name = request.PlayerName;
            // A paid change restarts the waiting time too. FreeAt is still 0 before the first
            // change, which makes that one free.
            renaming.FreeAt = Now + Period;
        }

        return new()
        {
            PlayerNameChangeResult = result,
            ChangePlayerName = player.Name,
            NameChangeEnableDt = renaming.FreeAt,
            MoneyFree = player.MoneyFree,
            MoneyStore = player.MoneyStore,
        };
    }

    public PBAApiPlayerSelfMessageRegResp SetSelfMessage(ServerPlayer player, PBAApiPlayerSelfMessageRegReq request)
    {
        // Unlike a name, a message of spaces alone is accepted; only an empty one is refused.
        var result = request.SelfMessage == "" ? PlayerSelfMessageRegResult.ErrEmpty
            : IsTooLong(request.SelfMessage, "PLAYER_SELF_MESSAGE_MAX") ? PlayerSelfMessageRegResult.ErrCharLenOver
            : PlayerSelfMessageRegResult.Success;
        if (result == PlayerSelfMessageRegResult.Success)
        {
            player.SelfMessage = request.SelfMessage;
        }

        return new() { PlayerSelfMessageRegResult = result };
    }

    /// <summary>Nobody waits for longer than a period, also after the clock was ahead.</summary>
    private bool IsFree(Renaming renaming) => Now >= renaming.FreeAt || renaming.FreeAt > Now + Period;

    /// <summary>
    /// Counts what a reader sees as one character, so a letter with a combining accent is 1,
    /// although its string length is 2.
    /// </summary>
    private bool IsTooLong(string text, string limitId) => new StringInfo(text).LengthInTextElements > Tables.Int(limitId);

    [Kept("renaming")]
    private sealed class Renaming
    {
        public long FreeAt { get; set; }
    }
}
