using System.Reflection;
using Google.Protobuf.Reflection;
using Vay.Network;

namespace Tempolane.StandIn;

/// <summary>Finds the endpoint groups and their handlers, and knows which request belongs to a path.</summary>
internal sealed class Routes
{
    /// <summary>Every request of the four protocols, with or without a handler.</summary>
    private static readonly Type[] RequestTypes =
        [.. typeof(IApiRequest<>).Assembly.GetTypes().Where(type => type.IsAssignableTo(typeof(IMessage)) && type.Name.EndsWith("Req", StringComparison.Ordinal))];

    private static readonly ILookup<string, Type> ByName = RequestTypes.ToLookup(type => type.Name, StringComparer.OrdinalIgnoreCase);

    private readonly Dictionary<Type, (EndpointGroup Group, MethodInfo Method)> _handlers = [];

    public Routes(StandInServer server)
    {
        Groups = [.. typeof(Routes).Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(EndpointGroup)) && !type.IsAbstract)
            .OrderBy(type => type.Name, StringComparer.Ordinal)
            .Select(type => (EndpointGroup)Activator.CreateInstance(type)!)];
        foreach (var group in Groups)
        {
            group.Server = server;
            foreach (var method in group.GetType().GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly))
            {
                if (method.GetParameters() is [.., var last] && RequestTypes.Contains(last.ParameterType)
                    && !_handlers.TryAdd(last.ParameterType, (group, method)))
                {
                    throw new InvalidOperationException($"{_handlers[last.ParameterType].Group.GetType().Name} and {group.GetType().Name} both handle {last.ParameterType.Name}");
                }
            }
        }
    }

    public List<EndpointGroup> Groups { get; }

    /// <summary>An empty request of this class name, in any letter case; null if there is none.</summary>
    public static IMessage? NewRequest(string name) => ByName[name].FirstOrDefault() is { } type ? (IMessage)Activator.CreateInstance(type)! : null;

    public static bool IsApiRequest(IMessage request) => Attribute.IsDefined(request.GetType(), typeof(EndpointAttribute));

    /// <summary>An empty response to a game API request.</summary>
    public static IMessage NewResponse(IMessage request)
    {
        var pair = request.GetType().GetInterfaces().Single(type => type.IsGenericType && type.GetGenericTypeDefinition() == typeof(IApiRequest<>));
        return (IMessage)Activator.CreateInstance(pair.GenericTypeArguments[0])!;
    }

    /// <summary>All messages of all protocols keep their header in field 1.</summary>
    public static FieldDescriptor HeaderOf(IMessage message) => message.Descriptor.FindFieldByNumber(1);

    /// <summary>Runs the request's handler. The sender is a player or a connection. Null for a report, which has no response.</summary>
    public IMessage? Handle(object? sender, IMessage request)
    {
        if (!_handlers.TryGetValue(request.GetType(), out var handler))
        {
            throw new NotSupportedException($"No endpoint group handles {request.Descriptor.Name}");
        }

        object?[] arguments = handler.Method.GetParameters().Length == 1 ? [request] : [sender, request];
        return (IMessage?)handler.Method.Invoke(handler.Group, BindingFlags.DoNotWrapExceptions, null, arguments, null);
    }
}
