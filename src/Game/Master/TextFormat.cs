using System.Globalization;

namespace Vay;

public static class TextFormat
{
    /// <summary>The text of an id with its placeholders filled.</summary>
    public static string Of(string textId, params object[] values) => string.Format(CultureInfo.InvariantCulture, MasterManager.GetText(textId), values);
}
