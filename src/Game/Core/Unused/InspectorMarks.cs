namespace Vay;

// Marks for the tools that show settings and data to their authors. The running game never reads them.

/// <summary>Names the fields that title the elements of a list.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class ArrayElementTitleAttribute(params string[] elementTitleVars) : Attribute
{
    public IReadOnlyList<string> VarNames { get; } = elementTitleVars;
}

[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class ElementTitleAttribute(string varName) : Attribute
{
    public string VarName { get; } = varName;
}

/// <summary>Titles the elements by the values of an enumeration.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class ElementToEnumTitleAttribute(string varName, Type enumType) : Attribute
{
    public string VarName { get; } = varName;

    public Type EnumType { get; } = enumType;
}

#pragma warning disable CS9113 // What these are given is for the reader of the code.

[AttributeUsage(AttributeTargets.All)]
public sealed class DrawEnumLabelAttribute(Type? enumType = null) : Attribute;

[AttributeUsage(AttributeTargets.All)]
public sealed class LabelAttribute(string label, int order = LabelAttribute.DefaultOrder) : Attribute
{
    public const int DefaultOrder = 1;
}

[AttributeUsage(AttributeTargets.All)]
public sealed class ReadOnlyAttribute : Attribute;
