using Vay;

namespace Tempolane.Tests.Models;

/// <summary>What the song select lets through, and what it draws.</summary>
public sealed class SongListTests : ModelsFixture
{
    public SongListTests()
    {
        Put("SongInfoTable", """{"songInfoId":1,"attributeColorId":2},{"songInfoId":2,"attributeColorId":2},{"songInfoId":3,"attributeColorId":2}""");
        Put("SongStageTable", """{"songInfoId":1,"heroInfoId1":1}""");
        Put("SongSoundTable", """{"songInfoId":1,"vocalIndex":100,"cueSheet":"A"},{"songInfoId":2,"vocalIndex":100,"cueSheet":"A"},{"songInfoId":3,"vocalIndex":100,"cueSheet":"A"}""");
        Put("SongChart2DTable", """{"songInfoId":1,"difficulty":"Easy","chartDataAsset":"Song_100100_Easy"},{"songInfoId":3,"difficulty":"Easy","chartDataAsset":"Song_100100_Easy"}""");
        ModelCacheManager.Instance.ClearCacheAll();
    }

    [Theory]
    [InlineData("", "", true)]
    [InlineData("2 3", "", true)]
    [InlineData("3", "", false)]
    [InlineData("", "1 2", true)]
    [InlineData("", "2", false)]
    [InlineData("3", "1", false)]
    public void One_of_the_colours_and_one_of_the_heroes_are_enough(string colors, string heroes, bool isShown)
    {
        var filter = new SongFilterModel();
        filter.AttributeColorFilter.AddRange(Ids(colors));
        filter.HeroFilter.AddRange(Ids(heroes));
        Assert.Equal(isShown, new SongListFilter(filter, null, null).CalcFilterResult(1));

        static IEnumerable<int> Ids(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse);
    }

    [Fact]
    public void A_surprise_is_a_song_that_the_player_has_and_that_can_be_played()
    {
        SongVocalModel.Get(1, 100).Inventory.Own();
        SongVocalModel.Get(2, 100).Inventory.Own();
        Assert.All(Enumerable.Range(0, 20), _ => Assert.Equal(1, SongAvailability.DrawOwnedSong(is2DMode: true)));
    }
}
