/*
 * Damages one of five saved files with random bytes and expects the next start to reach the home
 * with a notice, the story open and the player's name intact. The first restart still skips the
 * registration; only then does _isOwnStart turn SkipsRegistration off, so that the second start
 * has to recognise the player by itself.
 */
using Tempolane.Engine;
using Tempolane.Tests.PlayerData;
using Vay;

namespace Tempolane.Tests.Screens;

/// <summary>A player's own start, which may lead to the registration, after one of the files that tell a known player was damaged.</summary>
public sealed class KnownPlayerTests : ScreenFixture
{
    private bool _isOwnStart;

    protected override bool SkipsRegistration => !_isOwnStart;

    [Theory]
    [InlineData("SavedAccountInfo")]
    [InlineData("PlayerLogin")]
    [InlineData("UserProfile")]
    [InlineData("PlayerAsset")]
    [InlineData("PlayerAssetTutorial")]
    public void The_start_leads_home_without_terms_story_or_tutorial(string file)
    {
        ServerDataSave.UpdateHighScore(100100, new JsonSongDifficultyPlayLogList { difficulty = 2, highScore = 4000, highScoreRankId = 3 }, 0, 100);
        Restart();
        // Writes still pending would otherwise replace the damaged file with a good one.
        DataFolder.Flush();
        FileDamage.Apply(FileDamage.SavedFiles(Folder).Single(path => Path.GetFileNameWithoutExtension(path) == file), Damage.RandomBytes);
        ExpectError("is damaged and was kept");
        _isOwnStart = true;
        Restart();
        Until(() => MainScene is ZRNHomeMenuController && TopDialog != null, "the notice at the home");
        Settle();
        TapText("TXT_SYS@Save_DamagedButton");
        Assert.True(CanTap("ToStory"));
        Assert.NotEmpty(PlayerController.PlayerName);
    }
}
