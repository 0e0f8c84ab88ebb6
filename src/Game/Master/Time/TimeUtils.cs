using System.Globalization;

namespace Vay;

/// <summary>Reads and writes dates the way the game's tables and screens have them.</summary>
public static partial class TimeUtils
{
    /// <summary>The forms that a date in a table can take, the usual one first.</summary>
    public static readonly string[] DateTimeFormats =
    [
        "yyyy-MM-dd HH:mm:ss",
        "yyyy-MM-dd HH:mm",
        "yyyy-MM-dd",
        "yyyy-MM-dd'T'HH:mm:ss.fffffffzzz",
        "yyyy-MM-dd'T'HH:mm:ss.ffffzzz",
        "yyyy-MM-dd'T'HH:mm:ss.fffzzz",
        "yyyy-MM-dd'T'HH:mm:ss.ffzzz",
        "yyyy-MM-dd'T'HH:mm:ss.fzzz",
        "yyyy-MM-dd'T'HH:mm:sszzz",
        "yyyy-MM-dd'T'HH:mm:ss'Z'",
        "yyyy-MM-dd'T'HH:mm:ss.ffffff'Z'",
        "yyyy-MM-dd'T'HH:mm:ss.fffffzzz",
        "yyyy-MM-dd'T'HH:mm:ss.ffffffzzz",
    ];

    /// <summary>Takes the clock time as it is written and gives it the offset, whatever the text says about one. Other texts give the smallest date.</summary>
    public static DateTimeOffset ParseToDateTime(string text, double offsetHours)
    {
        var offset = TimeSpan.FromHours(offsetHours);
        return DateTimeOffset.TryParseExact(text, DateTimeFormats, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var written)
            && written.DateTime - DateTime.MinValue >= offset
            ? new DateTimeOffset(written.DateTime, offset)
            : DateTimeOffset.MinValue;
    }

    /// <summary>The smallest date stands for none.</summary>
    public static bool IsValid(DateTimeOffset dateTime) => dateTime != DateTimeOffset.MinValue;
}
