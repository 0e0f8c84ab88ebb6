/*
 * Lists a player's presents, opens them and reports how many are waiting. The presents live in the
 * player's PresentBox state, which other groups may also fill, and an opened present stays there
 * with its IsOpen flag set. Open checks each requested present, marks it and grants its reward to
 * the player. OnHandled writes the waiting count into an assets update, using the same filter as
 * List so that the number agrees with the list.
 */
using PBAApiPlayerAssetsUpdate;
using PBAApiPresentBoxList;
using PBAApiPresentBoxOpen;
using PBCommonLogbo;
using PBCommonObject;
using PBCommonPresentBox;
using Vay;

namespace Tempolane.StandIn;

/// <summary>The present box. A new player finds three welcome presents in it.</summary>
public sealed class PresentEndpoints : EndpointGroup
{
    public PBAApiPresentBoxListResp List(ServerPlayer player, PBAApiPresentBoxListReq request)
    {
        // Opened presents are listed whether or not they have expired, while the unopened ones
        // come from Waiting, which is given the current time.
        var box = player.State<PresentBox>();
        var bonuses = Server.Group<LoginBonusEndpoints>();
        return new()
        {
            PresentBoxInfoList = { (request.IsOpen ? box.Presents.Where(present => present.IsOpen) : box.Waiting(Now)).Where(IsKnown) },
            LogboReservePBInfoList = { bonuses.Reservations(player) },
            PrimeLogboReward = bonuses.PrimeBonus(player),
        };
    }

    public PBAApiPresentBoxOpenResp Open(ServerPlayer player, PBAApiPresentBoxOpenReq request)
    {
        var response = new PBAApiPresentBoxOpenResp();
        foreach (var id in request.PresentSeqList)
        {
            // Looked up anew for each id, so a repeated id finds the present already open: 5, 5
            // gives Success and then ErrOpened, with one grant.
            var present = player.State<PresentBox>().Presents.Find(known => known.PresentSeq == id);
            var result = present switch
            {
                null => PresentBoxOpenResult.ErrNoPresent,
                { IsOpen: true } => PresentBoxOpenResult.ErrOpened,
                _ => PresentBox.HasExpired(present, Now) ? PresentBoxOpenResult.ErrRecvlimit : PresentBoxOpenResult.Success,
            };
            // There is one result per requested id, in the order of the request. Failures are
            // included here, whereas RewardCOList gets only what was granted.
            response.PresentBoxOpenResultList.Add(result);
            if (present != null && result == PresentBoxOpenResult.Success)
            {
                var reward = present.ComObj;
                (present.IsOpen, present.RecvDt) = (true, Now);
                // A prime ticket is granted as prime days with the same id and count; the response
                // still shows it as the ticket that lay in the box.
                player.Grant(reward.ComIdType == ComIdType.PrimeTicket ? ComIdType.PrimeDay : reward.ComIdType, reward.ComId, reward.ComCount);
                response.RewardCOList.Add(reward);
            }
        }

        (response.BoostPoint, response.BoostPointRecoveryDt) = (player.BoostPoints, player.BoostRecoveryAt);
        (response.PrimeEndDt, response.PrimeNextLogboDt) = (player.PrimeEndAt, LoginBonusEndpoints.NextDay(Now));
        return response;
    }

    protected internal override void OnPlayerCreated(ServerPlayer player)
    {
        var box = player.State<PresentBox>();
        box.Add(PresentBox.Reward(ComIdType.PrimeTicket, 0, 7), "A week of prime, on the house", Now);
        box.Add(PresentBox.Reward(ComIdType.BoostPoint, 0, 5), "A boost for your first night", Now, days: 30);
        box.Add(PresentBox.Reward(ComIdType.MoneyFree, 0, 500), "Welcome to the festival", Now);
    }

    // After the other groups have sent this update's presents.
    protected internal override void OnHandled(ServerPlayer player, Google.Protobuf.IMessage request, Google.Protobuf.IMessage response) =>
        (response as PBAApiPlayerAssetsUpdateResp)?.PresentBoxCount = player.State<PresentBox>().Waiting(Now).Count(IsKnown);

    /// <summary>What the tables no longer have waits until they have it again.</summary>
    private bool IsKnown(PresentBoxInfo present) => Tables.Has(present.ComObj.ComIdType, present.ComObj.ComId, present.ComObj.ComCount);
}
