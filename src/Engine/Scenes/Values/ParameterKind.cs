using System.Xml.Linq;

namespace Tempolane.Engine;

/// <summary>A parameter of a post effect: written like its value, which marks it as overridden.</summary>
internal sealed class ParameterKind<TParameter, T>(ValueKind<T> item) : ValueKind<TParameter> where TParameter : PostParameter<T>, new()
{
    internal override TParameter Read(FileReading at, string text) => new() { Value = item.Read(at, text)!, IsOverridden = true };

    internal override TParameter ReadElement(FileReading at, XElement element) => new() { Value = item.ReadElement(at, element)!, IsOverridden = true };

    internal override void FindNeeds(ParsedFile file, string text) => item.FindNeeds(file, text);

    internal override TParameter Copy(TParameter value) => new() { Value = item.Copy(value.Value), IsOverridden = value.IsOverridden };
}
