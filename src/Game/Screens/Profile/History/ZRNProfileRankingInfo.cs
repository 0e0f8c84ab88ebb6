using System.Globalization;
using Tempolane.Engine;

namespace Vay;

/// <summary>Points and rank in a row of the ranking history.</summary>
public sealed class ZRNProfileRankingInfo : Component
{
    [FromScene] private RichText _pointText;
    [FromScene] private RichText _rankingText;

    public void Show(int point, string rank)
    {
        _pointText.Text = point.ToString("N0", CultureInfo.InvariantCulture);
        _rankingText.Text = rank;
    }
}
