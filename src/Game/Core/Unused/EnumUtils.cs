namespace Vay;

public static class EnumUtils
{
    public static List<TEnum> GetList<TEnum>() where TEnum : struct, Enum => [.. Enum.GetValues<TEnum>()];

    /// <summary>The same values as another type, such as int.</summary>
    public static List<T> GetList<TEnum, T>() where TEnum : struct, Enum => [.. Enum.GetValues<TEnum>().Select(value => (T)(object)value)];
}
