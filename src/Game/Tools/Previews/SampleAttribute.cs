using System.Reflection;

namespace Vay;

/// <summary>
/// Marks the method that opens a screen, dialog or template with sample data, for "--scene KEY" and for tests:
/// <c>[Sample("Shop")] private static Task Sample(Preview preview)</c>. It stands beside the screen's own code.
/// </summary>
/// <param name="key">Usually the key of the scene or template; any other name gives a further state of a screen.</param>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class SampleAttribute(string key) : Attribute
{
    // Found by reflection, which only previews and tests pay for.
    private static readonly Lazy<Dictionary<string, MethodInfo>> Methods = new(() => typeof(SampleAttribute).Assembly.GetTypes()
        .SelectMany(type => type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
        .Where(method => method.GetParameters() is [var only] && only.ParameterType == typeof(Preview))
        .SelectMany(method => method.GetCustomAttributes<SampleAttribute>().Select(sample => (sample.Key, method)))
        .ToDictionary());

    public static IEnumerable<string> Keys => Methods.Value.Keys;

    public string Key { get; } = key;

    internal static Func<Preview, Task>? Find(string key) => Methods.Value.GetValueOrDefault(key)?.CreateDelegate<Func<Preview, Task>>();
}
