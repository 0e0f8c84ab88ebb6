namespace Vay.Ingame;

public partial class NoteControllerBase
{
    /// <summary>Grades a hit by its distance from the right moment. A distance on a border belongs to the worse grade.</summary>
    /// <returns>False for a moment at which nothing counts.</returns>
    protected bool CheckGrade(float musicSecond, float justSecond, out Grade grade)
    {
        var border = MyChartPlayer.CurrentNoteBorder;
        var distance = Math.Abs(musicSecond - justSecond);
        grade = distance < border.Perfect ? Grade.Perfect
            : distance < border.Great ? Grade.Great
            : distance < border.Good ? Grade.Good
            : distance < MissBorder ? Grade.Miss
            : Grade.None;
        return grade != Grade.None;
    }

    /// <summary>Like <see cref="CheckGrade"/>, but a note that is caught long after its head is held without fault.</summary>
    protected Grade CheckHoldGrade(float musicSecond, float justSecond) =>
        CheckGrade(musicSecond, justSecond, out var grade) ? grade : Grade.Perfect;
}
