/*
 * Turns short texts into plain values such as numbers, vectors, colours and enumerations.
 * SimpleKinds.Of finds a type's kind in one table through a cache per type, and that kind only
 * calls its parse function. Number does the work for numeric types, and Floats for vectors, angles
 * and areas; No builds the exception for a text that does not fit. EnumKind and NullableKind stay
 * outside the table, as each is generic over the type it reads.
 */
using System.Globalization;
using System.Numerics;

namespace Tempolane.Engine;

/// <summary>A type whose values are short texts.</summary>
internal sealed class SimpleKind<T>(Func<string, T> parse, T? whenUnset = default) : ValueKind<T>
{
    /// <summary>
    /// In the table only the string entry passes a value; the others fall back to the default of
    /// their type.
    /// </summary>
    internal override T? WhenUnset => whenUnset;

    internal override T? Read(FileReading at, string text) => parse(text);
}

/// <summary>The texts of the simple types. Numbers are written with a point, parts of a vector with spaces between them.</summary>
internal static class SimpleKinds
{
    /// <summary>
    /// Each key must be the T of its SimpleKind, because Cache casts the entry to
    /// ValueKind&lt;T&gt;. Area checks for four parts itself, since Floats also lets a single
    /// number through.
    /// </summary>
    private static readonly Dictionary<Type, ValueKind> All = new()
    {
        [typeof(bool)] = new SimpleKind<bool>(text => text switch { "true" => true, "false" => false, _ => throw No(text, "true or false") }),
        [typeof(string)] = new SimpleKind<string>(text => text, ""),
        [typeof(float)] = new SimpleKind<float>(Float),
        [typeof(double)] = new SimpleKind<double>(text => Number<double>(text)),
        [typeof(sbyte)] = new SimpleKind<sbyte>(Number<sbyte>),
        [typeof(byte)] = new SimpleKind<byte>(Number<byte>),
        [typeof(short)] = new SimpleKind<short>(Number<short>),
        [typeof(ushort)] = new SimpleKind<ushort>(Number<ushort>),
        [typeof(int)] = new SimpleKind<int>(Number<int>),
        [typeof(uint)] = new SimpleKind<uint>(Number<uint>),
        [typeof(long)] = new SimpleKind<long>(Number<long>),
        [typeof(ulong)] = new SimpleKind<ulong>(Number<ulong>),
        [typeof(Vector2)] = new SimpleKind<Vector2>(text => Floats(text, 2) is var v && v.Length == 1 ? new Vector2(v[0]) : new Vector2(v[0], v[1])),
        [typeof(Vector3)] = new SimpleKind<Vector3>(ToVector3),
        [typeof(Vector4)] = new SimpleKind<Vector4>(text => Floats(text, 4) is var v && v.Length == 1 ? new Vector4(v[0]) : new Vector4(v[0], v[1], v[2], v[3])),
        [typeof(Quaternion)] = new SimpleKind<Quaternion>(text => Angles.ToRotation(ToAngles(text))),
        [typeof(Area)] = new SimpleKind<Area>(text => Floats(text, 4) is { Length: 4 } v ? new Area(v[0], v[1], v[2], v[3]) : throw No(text, "x, y, width and height")),
        [typeof(Color)] = new SimpleKind<Color>(text => Color.TryParse(text, out var color) ? color : throw No(text, "a colour such as #FF8800 or #FF880080")),
        [typeof(Curve)] = new SimpleKind<Curve>(Curve.Parse),
        [typeof(Gradient)] = new SimpleKind<Gradient>(Gradient.Parse),
        [typeof(TimeSpan)] = new SimpleKind<TimeSpan>(text => TimeSpan.FromSeconds(Number<double>(text))),
    };

    public static ValueKind<T> Of<T>() => Cache<T>.Kind;

    public static float Float(string text) => Number<float>(text);

    /// <summary>As many numbers as wanted, or a single one that stands for all.</summary>
    public static float[] Floats(string text, int count)
    {
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        // With a count of 3, "1 2 3" gives three numbers and "5" an array of one, which the caller
        // has to spread. Two parts, or none, throw.
        return parts.Length == count || parts.Length == 1 ? Array.ConvertAll(parts, Float) : throw No(text, $"{count} numbers with spaces between them");
    }

    /// <summary>
    /// "2" becomes (2, 2, 2), while ToAngles would put it in Z alone.
    /// </summary>
    public static Vector3 ToVector3(string text) => Floats(text, 3) is var v && v.Length == 1 ? new Vector3(v[0]) : new Vector3(v[0], v[1], v[2]);

    /// <summary>A single number turns about Z, as everything flat does.</summary>
    public static Vector3 ToAngles(string text) => Floats(text, 3) is var v && v.Length == 1 ? new Vector3(0, 0, v[0]) : new Vector3(v[0], v[1], v[2]);

    /// <summary>
    /// Only builds the exception, so that callers can write "throw No(...)" inside an expression.
    /// </summary>
    public static FormatException No(string text, string wanted) => new($"\"{text}\" is not {wanted}");

    /// <summary>
    /// The invariant culture keeps the point as decimal sign on every machine. The float style also
    /// lets whole-number types take "1e3", but "1.5" fails for them. One divided by two picks the
    /// message: it is 0 for int, hence "a whole number", and 0.5 for float, hence "a number".
    /// </summary>
    private static T Number<T>(string text) where T : struct, INumberBase<T> =>
        T.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : throw No(text, T.IsInteger(T.One / (T.One + T.One)) ? "a whole number" : "a number");

    private static class Cache<T>
    {
        /// <summary>
        /// The lookup and cast run once per type. A type missing from the table fails here, as a
        /// TypeInitializationException.
        /// </summary>
        public static readonly ValueKind<T> Kind = (ValueKind<T>)All[typeof(T)];
    }
}

internal sealed class EnumKind<T> : ValueKind<T> where T : struct, Enum
{
    public static readonly EnumKind<T> Only = new();

    /// <summary>
    /// Lists are split at commas before this runs, so "|" is what joins names inside a list: "A|B,
    /// C" is two items, and the first reaches the parser as "A,B".
    /// </summary>
    internal override T Read(FileReading at, string text) =>
        EnumText.TryParse<T>(text.Replace('|', ','), out var value, ignoreCase: true) ? value : throw SimpleKinds.No(text, "one of " + string.Join(", ", Enum.GetNames<T>()));
}

internal sealed class NullableKind<T>(ValueKind<T> inner) : ValueKind<T?> where T : struct
{
    internal override T? Read(FileReading at, string text) => text == "none" ? null : inner.Read(at, text);
}
