using Microsoft.AspNetCore.Http;
using PBAApiMasterData;
using Vay.Network;

namespace Tempolane.StandIn;

// The game API: one POST per call, with the checks that all endpoints share.
public sealed partial class StandInServer
{
    private async Task ServeApiAsync(HttpContext context, string path)
    {
        if (path.Split('/') is not [("pbapi" or "pbaapi") and var prefix, var name] || Routes.NewRequest($"{prefix}{name}Req") is not { } request)
        {
            LogError($"There is no endpoint /{path}");
            context.Response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }

        using var body = new MemoryStream();
        await context.Request.Body.CopyToAsync(body);
        Fault? fault;
        byte[]? response;
        try
        {
            request.MergeFrom(body.ToArray());
            lock (_gate)
            {
                fault = Receive(request);
                response = fault is Fault.Silence or Fault.Cut ? null : Respond(request).ToByteArray();
            }
        }
        catch (Exception failure)
        {
            LogError($"/{path} failed: {failure}");
            context.Response.StatusCode = StatusCodes.Status500InternalServerError;
            return;
        }

        switch (fault)
        {
            case null or Fault.HalveResponse:
                context.Response.ContentType = "application/protobuf";
                context.Response.Headers[ContentDigest.HeaderName] = ContentDigest.Of(response!);
                await context.Response.Body.WriteAsync(response.AsMemory(0, fault == null ? response!.Length : response!.Length / 2));
                break;
            case Fault.Silence or Fault.DelayResponse:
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

    private IMessage Respond(IMessage request)
    {
        if (Routes.HeaderOf(request).MessageType != AReqHeader.Descriptor)
        {
            return WithHeader(Replacement(request) ?? _routes.Handle(null, request)!, "");
        }

        var header = (AReqHeader?)Routes.HeaderOf(request).Accessor.GetValue(request) ?? new AReqHeader();
        var player = Players.Find(header.MyPlayerId);
        if (player == null || player.Token == "" || player.Token != header.Token)
        {
            return Refusal(request, CommonResponseCode.ErrNologin);
        }

        if (request is not PBAApiMasterDataReq && header.MasterVer != Tables.Version)
        {
            return Refusal(request, CommonResponseCode.ErrMasterdata);
        }

        // The comparison includes the request key. The key alone is not enough: a client that gave up keeps it for its next call.
        var last = player.State<LastCall>();
        if (request.Equals(last.Request))
        {
            return last.Response!;
        }

        var received = request.Descriptor.Parser.ParseFrom(request.ToByteArray());
        if (Replacement(request) is not { } response)
        {
            response = _routes.Handle(player, request)!;
            Notify(group => group.OnHandled(player, request, response));
        }

        // A copy, because a response may share messages with the player's state.
        (last.Request, last.Response) = (received, response.Descriptor.Parser.ParseFrom(WithHeader(response, header.ReqKey).ToByteArray()));
        return last.Response;
    }

    private static IMessage Refusal(IMessage request, CommonResponseCode code, long maintenanceEnd = 0) => WithHeader(Routes.NewResponse(request), "", code, maintenanceEnd);

    /// <summary>Adds the header unless the handler has set its own.</summary>
    private static IMessage WithHeader(IMessage response, string requestKey, CommonResponseCode code = CommonResponseCode.Success, long maintenanceEnd = 0)
    {
        var field = Routes.HeaderOf(response);
        if (field.Accessor.GetValue(response) == null)
        {
            field.Accessor.SetValue(response, field.MessageType == ARespHeader.Descriptor
                ? new ARespHeader { ComRespCode = code, MaintenanceEndDt = maintenanceEnd, ReqKey = requestKey }
                : new RespHeader { ComRespCode = code, MaintenanceEndDt = maintenanceEnd });
        }

        return response;
    }

    private sealed class LastCall
    {
        public IMessage? Request { get; set; }

        public IMessage? Response { get; set; }
    }
}
