/*
 * Drives the registration screen through its name and birthday steps and checks what reaches the
 * player's data. The first test needs no screen and calls the rules for names and free storage
 * directly. The others open the screen, act by taps and keys through the inherited helpers, and
 * use Restart where a value must prove to be stored and not just held in memory.
 */
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class RegistrationTests : ScreenFixture
{
    [Fact]
    public void Names_are_trimmed_and_cut_between_characters_and_storage_is_judged_by_its_margins()
    {
        (string Typed, string Name)[] names = [("  Mira ", "Mira"), (" \t", ""), ("\u200B", ""), ("\u3164\u2060", ""), ("\u200Bé", "\u200Bé"), ("abcdefghijkl", "abcdefghij"), ("abcdefghi🎵", "abcdefghi"), ("abcdefghi j", "abcdefghi"), ("abcdefghie\u0301", "abcdefghi")];
        // Length is measured in UTF-16 units, but a character is not split: nine letters and the
        // emoji make 11 units, so the emoji goes whole, as does an e with its combining accent. A
        // cut that ends on a space is trimmed again.
        Assert.All(names, name => Assert.Equal(name.Name, ZRNPlayerRegistrationController.CleanName(name.Typed, 10)));

        (long Free, StrageStatus Status)[] disks = [(800, StrageStatus.Safe), (799, StrageStatus.Notice), (101, StrageStatus.Notice), (99, StrageStatus.Out)];
        // The shift by 20 turns mebibytes into bytes. For a download of 300, 800 free is still
        // Safe and 799 is not, so a margin of 500 has to remain.
        Assert.All(disks, disk => Assert.Equal(disk.Status, DownloadSize.StatusOf(300L << 20, disk.Free << 20)));
        Assert.Equal([1, 1, 2], new[] { 5L, 1L << 20, 2L << 20 }.Select(DownloadSize.Shown));
    }

    [Fact]
    public void A_name_that_is_far_too_long_is_cut_whether_typed_or_pasted_and_fits_the_home()
    {
        Open<ZRNPlayerRegistrationController>("ZRNPlayerRegistration");
        Type("InputField", new string('W', 500));
        Press(Key.Escape);
        Picture("name-too-long");
        Assert.Equal(new string('W', 12), Text("InputField/Label"));

        // Pressing OK ends the editing too.
        var before = TextField.ReadClipboard;
        TextField.ReadClipboard = () => "  <b>WWWWWWWW🎵" + new string('W', 1_000_000);
        Tap("InputField");
        Player.Key(Key.A, KeyModifiers.Control).Key(Key.V, KeyModifiers.Control);
        // The reader is static, so it is put back for whatever pastes next.
        TextField.ReadClipboard = before;
        Tap("DecideButton");
        // The blanks go before the cut. The tag and eight letters make 11 units, and the emoji
        // would make 13, past the limit of 12.
        Assert.Equal("<b>WWWWWWWW", PlayerController.PlayerName);
        Restart();
        Open<ZRNHomeMenuController>("ZRNHomeMenu");
        Picture("name-longest");
        Assert.Contains("<b>WWWWWWWW", Texts());
    }

    [Fact]
    public void The_ring_stands_around_what_enter_presses()
    {
        Open<ZRNPlayerRegistrationController>("ZRNPlayerRegistration");
        Tap("InputField");
        Press(Key.Tab);
        Assert.Equal(("RandomButton", true), (KeyboardFocus.Current?.Name, KeyboardFocus.IsVisible));
        Type("Mira");
        // Typing brings the focus back to the field, so Enter confirms the name instead of
        // pressing RandomButton.
        Assert.Equal("InputField", KeyboardFocus.Current?.Name);
        Press(Key.Return);
        Assert.Equal("Mira", PlayerController.PlayerName);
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
        // Day 31 does not exist in February and drops to 29, not 28, as no year is chosen here.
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
