/*
 * Reflection over the request's endpoint attribute and the two protobuf descriptors yields the
 * path, the number and the field accessors, which are then kept for later calls. GameHttp.Send
 * gets the call through Of and sets the header before sending; each attempt then reads the
 * response's header, and its result only if the common code is a success.
 */
using System.Globalization;
using System.Reflection;
using Google.Protobuf;
using Google.Protobuf.Reflection;
using PBCommon;

namespace Vay.Network;

/// <summary>Where a request goes and how its answer is read; made once for each kind of answer.</summary>
internal sealed class ApiCall<TResponse> where TResponse : IMessage<TResponse>, new()
{
    private const string LoggedInPackage = "PBAApi";
    private const string OpenPackage = "PBApi";
    private const int HeaderField = 1;
    private const int ResultField = 2;
    private const int Success = 1;

    /// <summary>
    /// A static field of a generic class exists once per TResponse. Later requests reuse the first
    /// one's endpoint and header accessor, so a response type must belong to a single request type.
    /// </summary>
    private static ApiCall<TResponse>? _made;

    private readonly IFieldAccessor _requestHeader;
    private readonly IFieldAccessor _responseHeader;
    private readonly IFieldAccessor? _result;

    private ApiCall(IApiRequest<TResponse> request)
    {
        var endpoint = request.GetType().GetCustomAttribute<EndpointAttribute>()
            ?? throw new ArgumentException($"{request.Descriptor.FullName} has no endpoint");
        var response = new TResponse().Descriptor;
        var package = response.File.Package;
        NeedsLogin = package.StartsWith(LoggedInPackage, StringComparison.Ordinal);
        var name = package[(NeedsLogin ? LoggedInPackage : OpenPackage).Length..];
        // Package "PBAApiShop" gives "/pbaapi/shop", "PBApiShop" gives "/pbapi/shop". A package
        // with nothing after its prefix fails at name[0].
        Path = $"/{(NeedsLogin ? "pbaapi" : "pbapi")}/{char.ToLowerInvariant(name[0])}{name[1..]}";
        Number = endpoint.Number;
        _requestHeader = request.Descriptor.FindFieldByNumber(HeaderField).Accessor;
        _responseHeader = response.FindFieldByNumber(HeaderField).Accessor;
        _result = endpoint.JudgesResult ? response.FindFieldByNumber(ResultField).Accessor : null;
    }

    public string Path { get; }

    public string Number { get; }

    public bool NeedsLogin { get; }

    public static ApiCall<TResponse> Of(IApiRequest<TResponse> request) => _made ??= new(request);

    public void SetHeader(IMessage request, IMessage header) => _requestHeader.SetValue(request, header);

    /// <summary>
    /// An unset header is null and throws too. GameHttp.Try then keeps the request key, so a repeat
    /// carries the same one.
    /// </summary>
    public (CommonResponseCode Code, long MaintenanceEnd) ReadHeader(TResponse response) =>
        _responseHeader.GetValue(response) switch
        {
            ARespHeader header => (header.ComRespCode, header.MaintenanceEndDt),
            RespHeader header => (header.ComRespCode, header.MaintenanceEndDt),
            _ => throw new InvalidDataException($"The answer of {Path} has no header"),
        };

    /// <summary>
    /// Without a judged result this gives Success, so the common code alone decides. Convert also
    /// takes a boxed enum.
    /// </summary>
    public int ReadResult(TResponse response) => _result == null ? Success : Convert.ToInt32(_result.GetValue(response), CultureInfo.InvariantCulture);
}
