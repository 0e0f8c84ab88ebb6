/*
 * Defines the data behind the rows of the gacha details and the order in which cards are listed.
 * GachaInfoDialog builds these objects from rates and costs, keeps them in one list and uses their
 * type to pick a prefab and a height. RarityCellData condenses rates and costs into tables, flags
 * and text ids, while CardCellData knows its own sort order and is also the base of the costume
 * preview's entries.
 */
using System.Globalization;
using PBCommonGacha;
using Tempolane.Engine;

namespace Vay;

// The data of the dialog's rows.
public sealed partial class GachaInfoDialog
{
    /// <summary>
    /// The values index the dialog's prefabs and heights, so the prefab array must follow this
    /// order.
    /// </summary>
    public enum CellType { Spacing, Banner, Information, Rarity, TabButton, CardSection, Card, Attention, MAX }

    [Flags]
    public enum RateFlag { None = 0, Single = 1, MultiRolls = 2, Guarantee = 4 }

    public enum RateTab { Normal, Guarantee }

    public class CellData(CellType type)
    {
        public readonly CellType type = type;
    }

    public sealed class BannerCellData() : CellData(CellType.Banner)
    {
        public string url = "";
    }

    public sealed class TextCellData(CellType type) : CellData(type)
    {
        public string text = "";
    }

    public sealed class TabButtonCellData() : CellData(CellType.TabButton)
    {
        public string normalTextId = "";
        public string guaranteeTextId = "";
    }

    public sealed class RarityCellData : CellData
    {
        public RateFlag rateFlag;
        /// <summary>
        /// Starts at 1, which remains when there are no costs.
        /// </summary>
        public int rollsMax = 1;
        public int guaranteeRolls;
        public Dictionary<int, string> normalRates = [];
        public Dictionary<int, string> guaranteeRates = [];

        public RarityCellData(IEnumerable<GachaRateInfo> rates, IEnumerable<GachaCostMasterRecord> costs) : base(CellType.Rarity)
        {
            foreach (var rate in rates)
            {
                foreach (var star in rate.StarRateInfoList)
                {
                    (rate.LotNumber == OrdinaryLot ? normalRates : guaranteeRates)[star.StarNum] = star.ViewRateStr;
                }
            }

            foreach (var cost in costs)
            {
                // Flags and maxima gather over all costs: one cost of 1 card, and one of 10 with
                // LotCount2 at 1, give all three flags, rollsMax 10 and guaranteeRolls 1.
                var rolls = GachaRules.CardCount(cost);
                rateFlag |= cost.LotCount2 >= 1 ? RateFlag.Guarantee : RateFlag.None;
                rateFlag |= rolls == 1 ? RateFlag.Single : rolls >= 2 ? RateFlag.MultiRolls : RateFlag.None;
                (rollsMax, guaranteeRolls) = (Math.Max(rollsMax, rolls), Math.Max(guaranteeRolls, cost.LotCount2));
            }
        }

        /// <summary>The numbers are part of the ids. Returns whether there is a guaranteed draw.</summary>
        public bool GetHeaderTextId(out string normalTextId, out string guaranteeTextId)
        {
            var hasGuarantee = rateFlag.HasFlag(RateFlag.Guarantee);
            // With rollsMax 10 and guaranteeRolls 1 this is 9, so the ids end in SingleAnd10Roll9
            // and 10Guarantee1; without a single draw the first ends in 10Roll9.
            var ordinary = hasGuarantee ? rollsMax - guaranteeRolls : rollsMax;
            normalTextId = !rateFlag.HasFlag(RateFlag.Single) ? $"TXT_UI@Gacha_GachaRatio_F1_{rollsMax}Roll{ordinary}"
                : rateFlag.HasFlag(RateFlag.MultiRolls) ? $"TXT_UI@Gacha_GachaRatio_F1_SingleAnd{rollsMax}Roll{ordinary}"
                : "TXT_UI@Gacha_GachaRatio_F1_Single";
            guaranteeTextId = hasGuarantee ? $"TXT_UI@Gacha_GachaRatio_F2_{rollsMax}Guarantee{guaranteeRolls}" : "";
            return hasGuarantee;
        }
    }

    /// <summary>
    /// CompareTo swaps the two sides for rarity and rate to sort them downwards, and keeps them in
    /// place for the id to sort it upwards: 5 stars come before 4, and at equal rates id 10 before
    /// 12.
    /// </summary>
    [System.Diagnostics.CodeAnalysis.SuppressMessage("Design", "CA1036", Justification = "Rows are only ever sorted.")]
    public class CardCellData(string viewRateStr) : CellData(CellType.Card), IComparable<CardCellData>
    {
        public readonly string viewRateStr = viewRateStr;
        /// <summary>
        /// Parsed for sorting, with a decimal point whatever the device's language; text that is no
        /// plain number, such as 3%, counts as 0.
        /// </summary>
        public readonly float viewRate = float.TryParse(viewRateStr, NumberStyles.Float, CultureInfo.InvariantCulture, out var rate) ? rate : 0;
        public int cardId;
        public int cardRarity;

        /// <summary>Higher rarity first, then the higher rate, then the lower id.</summary>
        public virtual int CompareTo(CardCellData? other) => other == null ? 1 : (other.cardRarity, other.viewRate, cardId).CompareTo((cardRarity, viewRate, other.cardId));
    }

    /// <summary>A row that is as high as its text needs.</summary>
    public abstract class VariableTextBaseCell : ListScrollerCellView
    {
        [FromScene] private UITextPro _textField;

        /// <summary>
        /// Read it after Setup, as it measures the text that is now in the field.
        /// </summary>
        public float TextHeight => _textField.RichText.PreferredHeight;

        public virtual void Setup(TextCellData data) => _textField.Text = data.text;
    }
}
