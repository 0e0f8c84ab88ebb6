using System.Globalization;
using Tempolane.Engine;

namespace Vay;

/// <summary>Fills the places of texts, such as {0}. A slip in a text shows on the screen and in the log, and stops nothing.</summary>
public static class TextFormat
{
    /// <summary>The text of an id with its places filled.</summary>
    public static string Of(string textId, params object?[] values) => Fill(MasterManager.GetText(textId), values);

    /// <summary>A text whose braces do not fit, or that has a place for which there is no value, stays as it is written.</summary>
    public static string Fill(string text, params object?[] values)
    {
        try
        {
            return string.Format(CultureInfo.InvariantCulture, text, values);
        }
        catch (FormatException)
        {
            Log.Once(LogLevel.Error, $"The places of the text \"{text}\" cannot be filled: it has a stray brace, or more than the {values.Length} places that it can have");
            return text;
        }
    }
}
