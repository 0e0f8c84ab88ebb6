/*
 * Answers game API calls. ServeApiAsync finds the request type from the path, parses the body and,
 * inside Edit, lets Receive pick a fault and Respond produce the answer; the network response is
 * written only afterwards. Respond checks token and table version, repeats the stored answer for a
 * repeated request, and otherwise runs the handler and stores its answer for the player.
 */
using System.Security.Cryptography;
using Microsoft.AspNetCore.Http;
using PBAApiMasterData;
using Vay.Network;

namespace Tempolane.StandIn;

// The game API: one POST per call, with the checks that all endpoints share.
public sealed partial class StandInServer
{
    /// <summary>The last one to each player, by their ids.</summary>
    private readonly Dictionary<long, Answer> _answers = [];

    private async Task ServeApiAsync(HttpContext context, string path)
    {
        // The lookup ignores letter case, so "pbaapi/StoryRead" becomes "pbaapiStoryReadReq" and
        // finds PBAApiStoryReadReq.
        if (path.Split('/') is not [("pbapi" or "pbaapi") and var prefix, var name] || Routes.NewRequest($"{prefix}{name}Req") is not { } request)
        {
            LogError($"There is no endpoint /{path}");
            context.Response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }

        using var body = new MemoryStream();
        await context.Request.Body.CopyToAsync(body);
        Fault? fault = null;
        Answer? answer = null;
        var isKept = true;
        try
        {
            request.MergeFrom(body.ToArray());
            Edit(() =>
            {
                fault = Receive(request);
                // Silence and Cut skip the handler, so the request has no effect. The other faults
                // strike after it has been handled, and a client that repeats the request then
                // gets the stored answer.
                answer = fault is Fault.Silence or Fault.Cut ? null : Respond(request);
                isKept = Keep(answer);
            });
        }
        catch (Exception failure)
        {
            LogError($"/{path} failed: {failure}");
            context.Response.StatusCode = StatusCodes.Status500InternalServerError;
            return;
        }

        // When Keep returns false, the client gets status 500 in place of the answer, whichever
        // fault was chosen.
        switch (isKept ? fault : Fault.ReplaceResponse)
        {
            case null or Fault.HalveResponse:
                context.Response.ContentType = "application/protobuf";
                // The digest covers the whole response even when only half of it is sent, so it
                // does not match a halved body.
                context.Response.Headers[ContentDigest.HeaderName] = ContentDigest.Of(answer!.Response);
                await context.Response.Body.WriteAsync(answer.Response.AsMemory(0, answer.Response.Length / (fault == null ? 1 : 2)));
                break;
            case Fault.Silence or Fault.DelayResponse:
                // Holds the request open until the client gives up or the connection ends. That
                // cancellation is expected, so it is not thrown.
                await Task.Delay(Timeout.Infinite, context.RequestAborted).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
                break;
            case Fault.ReplaceResponse:
                context.Response.StatusCode = StatusCodes.Status500InternalServerError;
                break;
            default:
                context.Abort();
                break;
        }
    }

    private Answer Respond(IMessage request)
    {
        if (Routes.HeaderOf(request).MessageType != AReqHeader.Descriptor)
        {
            // Requests with another header type name no player. They are handled without a sender,
            // and their answers are not stored for a repeat.
            return new("", WithHeader(Replacement(request) ?? _routes.Handle(null, request)!, "").ToByteArray());
        }

        var header = (AReqHeader?)Routes.HeaderOf(request).Accessor.GetValue(request) ?? new AReqHeader();
        var player = Players.Find(header.MyPlayerId);
        // A player with an empty token is refused separately, because a header without a token
        // would otherwise match.
        if (player == null || player.Token == "" || player.Token != header.Token)
        {
            return new("", Refusal(request, CommonResponseCode.ErrNologin).ToByteArray());
        }

        // The request for the tables is exempt, or a client with an old version could never fetch
        // the new one.
        if (request is not PBAApiMasterDataReq && header.MasterVer != Tables.Version)
        {
            return new("", Refusal(request, CommonResponseCode.ErrMasterdata).ToByteArray());
        }

        // The comparison includes the request key. The key alone is not enough: a client that gave up keeps it for its next call.
        // Nor is the content: requests of two kinds can have the same.
        var hash = $"{request.Descriptor.Name} {Convert.ToBase64String(SHA256.HashData(request.ToByteArray()))}";
        // Returning here keeps a repeated request from spending or granting twice. Only the last
        // answer is held: after requests A and B, sending A again runs its handler again.
        if (_answers.TryGetValue(player.Id, out var last) && last.Request == hash)
        {
            return last;
        }

        // A replacement skips both the handler and the OnHandled notices, but is stored like any
        // other answer.
        if (Replacement(request) is not { } response)
        {
            response = _routes.Handle(player, request)!;
            Notify(group => group.OnHandled(player, request, response));
        }

        return _answers[player.Id] = new(hash, WithHeader(response, header.ReqKey).ToByteArray());
    }

    /// <summary>
    /// Uses the response type that belongs to the request, so the client can parse the refusal.
    /// Refusals are not stored, so the same request is checked afresh next time.
    /// </summary>
    private static IMessage Refusal(IMessage request, CommonResponseCode code, long maintenanceEnd = 0) => WithHeader(Routes.NewResponse(request), "", code, maintenanceEnd);

    /// <summary>Adds the header unless the handler has set its own.</summary>
    private static IMessage WithHeader(IMessage response, string requestKey, CommonResponseCode code = CommonResponseCode.Success, long maintenanceEnd = 0)
    {
        var field = Routes.HeaderOf(response);
        if (field.Accessor.GetValue(response) == null)
        {
            // Only ARespHeader is given the request key; the other header type gets just the code
            // and the maintenance end.
            field.Accessor.SetValue(response, field.MessageType == ARespHeader.Descriptor
                ? new ARespHeader { ComRespCode = code, MaintenanceEndDt = maintenanceEnd, ReqKey = requestKey }
                : new RespHeader { ComRespCode = code, MaintenanceEndDt = maintenanceEnd });
        }

        return response;
    }

    /// <param name="Request">Its kind and hash, as it may hold a replay. Empty before the login.</param>
    private sealed record Answer(string Request, byte[] Response)
    {
        /// <summary>Something has changed with it.</summary>
        public bool IsKept { get; set; }
    }
}
