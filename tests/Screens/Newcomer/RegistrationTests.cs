using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class RegistrationTests : ScreenFixture
{
    [Fact]
    public void Names_are_trimmed_and_cut_between_characters_and_storage_is_judged_by_its_margins()
    {
        (string Typed, string Name)[] names = [("  Mira ", "Mira"), (" \t", ""), ("abcdefghijkl", "abcdefghij"), ("abcdefghi🎵", "abcdefghi"), ("abcdefghi j", "abcdefghi"), ("abcdefghie\u0301", "abcdefghi")];
        Assert.All(names, name => Assert.Equal(name.Name, ZRNPlayerRegistrationController.CleanName(name.Typed, 10)));

        (long Free, StrageStatus Status)[] disks = [(800, StrageStatus.Safe), (799, StrageStatus.Notice), (101, StrageStatus.Notice), (99, StrageStatus.Out)];
        Assert.All(disks, disk => Assert.Equal(disk.Status, DownloadSize.StatusOf(300L << 20, disk.Free << 20)));
    }

    [Fact]
    public void The_birthday_follows_the_month_and_is_stored_only_when_confirmed()
    {
        Open<ZRNPlayerRegistrationController>("ZRNPlayerRegistration?step=birthday");
        Tap("BirthdayDayDropdown");
        Picture("birthday");
        TapText("31");
        Tap("BirthdayMonthDropdown");
        TapText("2");
        Tap("BirthdayDecideButton");
        Assert.Contains("2/29", Text("BirthdayConfirmationText"), StringComparison.Ordinal);
        Back();
        Assert.Equal("", PlayerInfoModel.Get().Profile.Avatar.BirthDay);

        Tap("BirthdayDecideButton");
        Tap("BirthdayConfirmationDecideButton");
        Assert.Equal(SceneKeyDef.HomeMenu, TopScene);
        Restart();
        Assert.Equal("02/29", PlayerInfoModel.Get().Profile.Avatar.BirthDay);
    }
}
