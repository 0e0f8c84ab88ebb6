using Tempolane.Engine;

namespace Vay;

/// <summary>Shows numbers on labels without making a text of them: scores and counters change all the time.</summary>
public static class TextLabelExtensions
{
    // Twenty digits, their separators and a sign.
    private const int Longest = 32;

    public static void SetText(this RichText label, int number) => Show(label, Size(number), number < 0, null);

    public static void SetText(this RichText label, uint number) => Show(label, number, false, null);

    public static void SetText(this RichText label, long number) => Show(label, Size(number), number < 0, null);

    public static void SetText(this RichText label, ulong number) => Show(label, number, false, null);

    /// <summary>With a separator between groups of three digits.</summary>
    public static void SetTextWithSeparator(this RichText label, int number, char separator) => Show(label, Size(number), number < 0, separator);

    public static void SetTextWithSeparator(this RichText label, uint number, char separator) => Show(label, number, false, separator);

    public static void SetTextWithSeparator(this RichText label, long number, char separator) => Show(label, Size(number), number < 0, separator);

    public static void SetTextWithSeparator(this RichText label, ulong number, char separator) => Show(label, number, false, separator);

    // The smallest number has no positive twin of its own type.
    private static ulong Size(long number) => number < 0 ? 0UL - (ulong)number : (ulong)number;

    private static void Show(RichText label, ulong size, bool isNegative, char? separator)
    {
        Span<char> text = stackalloc char[Longest];
        var at = Longest;
        var digits = 0;
        do
        {
            if (separator is { } mark && digits > 0 && digits % 3 == 0)
            {
                text[--at] = mark;
            }

            text[--at] = (char)('0' + size % 10);
            size /= 10;
            digits++;
        }
        while (size > 0);

        if (isNegative)
        {
            text[--at] = '-';
        }

        label.SetDynamic(text[at..]);
    }
}
