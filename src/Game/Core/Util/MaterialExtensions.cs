/*
 * Keeps a material's number and its shader keywords in step with one enum value. The overload
 * without an id looks the id up by name and calls the other, which sets the number and then goes
 * through the enum's values.
 */
using System.Globalization;
using Tempolane.Engine;

namespace Vay;

public static class MaterialExtensions
{
    /// <summary>Sets a number and switches on the one keyword of its value: "_MODE_ADD" for Add of "_Mode".</summary>
    public static void SetEnumPropertyWithKeyword<T>(this Material material, string name, T value) where T : struct, Enum =>
        material.SetEnumPropertyWithKeyword(value, ShaderProperty.Id(name), name);

    public static string KeywordOf<T>(string prefix, T value) where T : struct, Enum => $"{prefix}_{value}".ToUpperInvariant();

    /// <summary>
    /// The id and the name must mean the same property: the id sets the number, the name only forms
    /// keywords.
    /// </summary>
    public static void SetEnumPropertyWithKeyword<T>(this Material material, T value, int id, string name) where T : struct, Enum
    {
        // Throws for a value beyond the int range, before the material is touched.
        var number = Convert.ToInt32(value, CultureInfo.InvariantCulture);
        material.SetInt(id, number);
        foreach (var other in Enum.GetValues<T>())
        {
            var keyword = KeywordOf(name, other);
            if (Convert.ToInt32(other, CultureInfo.InvariantCulture) == number)
            {
                material.EnableKeyword(keyword);
            }
            else
            {
                // Clears the keyword of an earlier value. A number that no enum member has
                // switches all of them off.
                material.DisableKeyword(keyword);
            }
        }
    }
}
