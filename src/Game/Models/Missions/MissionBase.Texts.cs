/*
 * Puts a mission's task into words. GetDesc takes the description from the master data and fills
 * its placeholders with the count to reach and the task's values. What a value means depends on
 * the task, so the TaskValue texts turn the same kind of number into a name, a difficulty, a rank
 * or plain digits.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using PBCommonMission;

namespace Vay;

/// <summary>What a mission asks for, in words.</summary>
public abstract partial class MissionBase<TModel>
{
    private const int MostPlaceholders = 4;
    private const string Placeholder = @"\{[0-9]\}";

    public string TaskValue1Text => MissionSubjects.Of(Record.MissionTask) switch
    {
        MissionSubject.Color => AttributeColorModel.Get((int)TaskValue1).AttributeColorName,
        MissionSubject.Song => SongModel.Get((int)TaskValue1).Title,
        MissionSubject.Difficulty => GetTaskValueDifficulty(TaskValue1),
        MissionSubject.Hero => HeroModel.Get((int)TaskValue1).HeroShortName,
        _ => Digits(TaskValue1),
    };

    /// <summary>
    /// The position of the rank differs by task: usually it is the second value, but
    /// LiveScoreRankDifficulty has the difficulty here and the rank third.
    /// </summary>
    public string TaskValue2Text => Record.MissionTask switch
    {
        MissionTask.LiveScoreRank or MissionTask.LiveScoreRankDifficultyAllSong => GetTaskValueRank(TaskValue2),
        MissionTask.LiveMaxComboCountDifficulty or MissionTask.LiveScoreRankDifficulty
            or MissionTask.LiveFullComboCountSongDifficulty or MissionTask.LiveAllPerfectCountSongDifficulty
            => GetTaskValueDifficulty(TaskValue2),
        _ => Digits(TaskValue2),
    };

    public string TaskValue3Text => Record.MissionTask == MissionTask.LiveScoreRankDifficulty ? GetTaskValueRank(TaskValue3) : Digits(TaskValue3);

    /// <summary>The description. Its last placeholder stands for the count to reach, those before it for the values of the task.</summary>
    public string GetDesc()
    {
        var text = MasterManager.GetText(DescTextId, this);
        // The highest digit counts as the last, wherever it stands in the sentence. In "{1} times
        // {0}" the count replaces {1} and the first value {0}; a lone {0} is the count. Without
        // placeholders this is -1 and the text stays as it is.
        var last = Regex.Matches(text, Placeholder).Select(DigitOf).DefaultIfEmpty(-1).Max();
        return last is < 0 or >= MostPlaceholders
            ? text
            : Regex.Replace(text, Placeholder, match => DigitOf(match) == last ? Digits(ClearCount) : ValueText(DigitOf(match)));
    }

    /// <summary>Empty for a number that is no difficulty.</summary>
    public string GetTaskValueDifficulty(long value) => value switch
    {
        0 => MasterManager.GetText("TXT_UI@Difficulty_Easy", this),
        1 => MasterManager.GetText("TXT_UI@Difficulty_Normal", this),
        2 => MasterManager.GetText("TXT_UI@Difficulty_Hard", this),
        3 or 4 => MasterManager.GetText("TXT_UI@Difficulty_VeryHard", this),
        _ => "",
    };

    /// <summary>Empty for a number that is no rank.</summary>
    public string GetTaskValueRank(long value) => value is >= 1 and <= 5 ? MasterManager.GetText($"TXT_UI@General_Rank{"DCBAS"[(int)value - 1]}", this) : "";

    /// <summary>
    /// Relies on the pattern's single digit right after the brace: "{2}" gives 2.
    /// </summary>
    private static int DigitOf(Match placeholder) => placeholder.ValueSpan[1] - '0';

    private static string Digits(long value) => value.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// GetDesc asks only for indexes below the last, which is at most 3, so the default case means
    /// 2.
    /// </summary>
    private string ValueText(int index) => index switch
    {
        0 => TaskValue1Text,
        1 => TaskValue2Text,
        _ => TaskValue3Text,
    };
}
