using System.Reflection;

namespace Tempolane.Tests;

public static class TableEdit
{
    /// <summary>Changes a table's record, which the game can only read. The next start of the game loads the tables anew.</summary>
    public static void Edit(this object record, string property, object? value) => record.GetType().GetProperty(property)!.SetValue(record, value);

    /// <summary>Another record like this one, which can be edited while tests that follow still get the original.</summary>
    public static T Duplicate<T>(this T record) where T : class =>
        (T)typeof(object).GetMethod(nameof(MemberwiseClone), BindingFlags.Instance | BindingFlags.NonPublic)!.Invoke(record, null)!;
}
