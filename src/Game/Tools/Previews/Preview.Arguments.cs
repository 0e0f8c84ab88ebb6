using System.Globalization;

namespace Vay;

// What stands behind the key, as in "Result?score=1000&combo=FullCombo".
public sealed partial class Preview
{
    private readonly IReadOnlyDictionary<string, string> _arguments;
    private readonly SortedSet<string> _known = [];

    /// <summary>A number, text or bool that "?name=value" may override.</summary>
    public T Get<T>(string name, T sample) where T : IParsable<T> =>
        Read(name) is not { } text ? sample
        : T.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value
        : throw new PreviewException($"\"{text}\" is no valid value for {name}; the sample is {sample}");

    /// <summary>A member of an enum that "?name=value" may override.</summary>
    public T Choice<T>(string name, T sample) where T : struct, Enum =>
        Read(name) is not { } text ? sample
        : Enum.TryParse<T>(text, ignoreCase: true, out var value) ? value
        : throw new PreviewException($"{name} is one of {string.Join(", ", Enum.GetNames<T>())}, not \"{text}\"");

    private string? Read(string name)
    {
        _known.Add(name);
        return _arguments.GetValueOrDefault(name);
    }

    /// <summary>A misspelt name would otherwise show the sample and look like a success.</summary>
    private void RejectUnknownArguments()
    {
        if (_arguments.Keys.FirstOrDefault(name => !_known.Contains(name)) is { } unknown)
        {
            throw new PreviewException($"it takes no \"{unknown}\"" + (_known.Count > 0 ? $", only {string.Join(", ", _known)}" : ""));
        }
    }
}
