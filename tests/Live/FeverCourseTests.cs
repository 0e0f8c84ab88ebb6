using Vay.Ingame;

namespace Tempolane.Tests.Live;

public sealed class FeverCourseTests : LiveFixture
{
    /// <summary>A fever from second 10 to 20, which 70 % earn.</summary>
    /// <param name="moments">Music seconds, and how well the player has done by then.</param>
    [Theory]
    [InlineData("earned", "9:0.6 10:0.7 15:0.7 20:0.7 21:0.7", "None Started None Ended None")]
    [InlineData("missed", "9:0.6 10:0.69 15:0.69 20:0.69", "None StartedWithout None EndedWithout")]
    [InlineData("earned too late", "10:0.6 12:1 20:1", "StartedWithout None EndedWithout")]
    [InlineData("earned, then played badly", "5:1 10:0.1 20:0.1", "None Started Ended")]
    [InlineData("jumped over", "5:1 30:1 30:1 30:1", "None Started Ended None")]
    public void It_runs_its_course(string what, string moments, string steps)
    {
        Put("FeverConditionTable", """{"playerNum":1,"requiredNum":1,"threshold":0.7}""");
        var fever = new FeverCourse { Start = 10, End = 20 };
        var taken = moments.Split(' ').Select(moment => moment.Split(':').Select(number => float.Parse(number, System.Globalization.CultureInfo.InvariantCulture)).ToArray()).Select(moment =>
        {
            fever.UpdateClearsFeverCondition(null, moment[1]);
            return fever.Advance(moment[0]);
        });
        Assert.Equal((what, steps), (what, string.Join(' ', taken)));
    }
}
