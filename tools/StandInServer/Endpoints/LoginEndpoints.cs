using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using PBAApiMasterData;
using PBApiAccessPoint;
using PBApiLogin;
using Tempolane.Engine;

namespace Tempolane.StandIn;

/// <summary>The first three calls of every start: addresses, login and the table update.</summary>
public sealed class LoginEndpoints : EndpointGroup
{
    public PBApiAccessPointResp AccessPoint(PBApiAccessPointReq request) =>
        new() { ApResult = AccessPointResult.Success, WebViewUrl = Server.Address + "web/", AssetBundleUrl = Server.ContentAddress };

    public PBApiLoginResp Login(PBApiLoginReq request)
    {
        var player = request.PlayerId == 0 ? Players.Create() : Players.Find(request.PlayerId);
        if (request.PlayerId == 0)
        {
            player!.DeviceId = NewSecret();
        }
        else if (player == null || player.IsMadeUp || player.DeviceId != request.DeviceId)
        {
            // Mostly an account of an earlier run of this server. "Old" makes the game forget it and start as a new player.
            return new() { LoginResult = player?.FormerDeviceIds.Contains(request.DeviceId) == true ? LoginResult.ErrDevice : LoginResult.ErrDeviceOld };
        }

        player.Token = NewSecret();
        CountLogin(player);
        Server.Players.GiveDefaults(player);
        Server.Notify(group => group.OnLogin(player));
        return new()
        {
            LoginResult = LoginResult.Success,
            PlayerId = player.Id,
            InquireId = player.Id.ToString("0000-0000-0000-0000", CultureInfo.InvariantCulture),
            DeviceId = player.DeviceId,
            Token = player.Token,
            PlayerName = player.Name,
            FriendCode = player.FriendCode,
            ServerNowDt = Now,
        };
    }

    /// <summary>Sends the tables whose version differs from the game's.</summary>
    public PBAApiMasterDataResp MasterData(PBAApiMasterDataReq request)
    {
        var held = request.MasterTableVerList.ToLookup(table => table.TableName, table => table.TableVer);
        var changed = Tables.OfTheGame.Values.Where(master => Tables.VersionOf(master.TableEAName) != held[master.TableEAName].FirstOrDefault());
        return new()
        {
            MasterVer = Tables.Version,
            MasterTableDataList =
            {
                changed.Select(master => new MasterTableData
                {
                    TableName = master.TableEAName,
                    TableVer = Tables.VersionOf(master.TableEAName),
                    TableBytes = ByteString.CopyFrom(Gzip.Pack(Encoding.UTF8.GetBytes(Tables.ToJson(master)))),
                }),
            },
        };
    }

    /// <summary>The number of the calendar day in the game's time zone.</summary>
    public static long DayOf(long unixSeconds) => (unixSeconds + ServerDateTime.AppTimeOffsetSeconds) / TimeSpan.SecondsPerDay;

    internal static string NewSecret() => RandomNumberGenerator.GetHexString(32, lowercase: true);

    /// <summary>Counts a day once, also one that begins in the open game.</summary>
    internal void CountLogin(ServerPlayer player)
    {
        var days = DayOf(Now) - DayOf(player.LastLoginAt);
        player.LastLoginAt = Now;
        if (days > 0)
        {
            var logins = player.Logins;
            logins.TotalLoginCount++;
            logins.SerialLoginCount = days == 1 ? logins.SerialLoginCount + 1 : 1;
            logins.MaxSerialLoginCount = Math.Max(logins.MaxSerialLoginCount, logins.SerialLoginCount);
        }
    }
}
