/*
 * Checks what a ZRNCardImageView turns on and off around a card's picture: frame, heroes, stars,
 * bonus effects, arrows and the lamps for owned copies. The constructor builds one small card from
 * markup and keeps its view, and xUnit makes a new instance for each case, so no case sees
 * another's view. A test sets the view's fields first, then calls SetCard or SetGetCard, and
 * compares the names of the objects in view, joined in the order asked for, with one expected
 * string.
 */
using Tempolane.Engine;
using Tempolane.Tests.Engine;
using Tempolane.Tests.Models;
using Vay;
using Xunit;

namespace Tempolane.Tests.Ui;

/// <summary>What stands around a card's picture. Card 1001 and song 100100 share their colour and hero 1.</summary>
public sealed class CardViewTests : ModelsFixture
{
    private const string Card = """
        <Card size="100">
          <ZRNCardImageView _cardImage="Picture" _frameImage="Frame" _attributeColorIconImage="Attribute" _heroIconImage="Hero1" _heroIconImage2="Hero2" _stars="Stars/*" _cardLevelText="Level"
            _leaderFrame="Leader" _normalFrame="Normal" _SupportBonusEffRoot="Effects" _SupportBonusEffList="Effects/*" _SupportBonusArrRoot="Arrows" _SupportBonusArrList="Arrows/*" _getCardIViewList="Copies/*"/>
          <Picture><UIImage/></Picture><Frame><UIImage/></Frame><Attribute><UIImage/></Attribute><Hero1><UIImage/></Hero1><Hero2><UIImage/></Hero2>
          <Stars><S1><UIImage/></S1><S2><UIImage/></S2><S3><UIImage/></S3><S4><UIImage/></S4><S5><UIImage/></S5></Stars>
          <Level><RichText/><UITextPro/></Level><Leader/><Normal/>
          <Effects><EA/><E1/><E2/></Effects><Arrows><AA/><A1/><AE/></Arrows>
          <Copies><C1><ZRNGetCardIView/><On/><Off/></C1><C2><ZRNGetCardIView/><On/><Off/></C2></Copies>
        </Card>
        """;

    private readonly ZRNCardImageView _view;

    public CardViewTests()
    {
        // Both copies get their On and Off from the same two paths, which are resolved beneath
        // each copy's own object, so C1 and C2 can use equal names inside.
        var card = SceneText.Template(Card.Replace("<ZRNGetCardIView/>", "<ZRNGetCardIView _onObject=\"On\" _offObject=\"Off\"/>"), "TestCard");
        _view = card.Instantiate(new SceneObject("Ground", rect: true).Transform).Get<ZRNCardImageView>()!;
    }

    /// <summary>
    /// Song 100100 fits by colour and by hero, which lights EA with E1 and AA with A1. With
    /// arrowsOnly the two effects go and the arrows stay. Song 100200 fits in neither way.
    /// </summary>
    [Theory]
    [InlineData(100100, false, "EA E1 AA A1")]
    [InlineData(100100, true, "AA A1")]
    [InlineData(100200, false, "")]
    public void Bonuses_show_for_a_song_that_fits(int song, bool arrowsOnly, string shown)
    {
        (_view.songId, _view.bonusInfoDisplay, _view.dispArrowOnly) = (song, true, arrowsOnly);
        _view.SetCard(1001, isThumbnail: true, ZRNCardImageView.FrameState.Leader);
        Assert.Equal(shown, Shown("EA", "E1", "E2", "AA", "A1", "AE"));
        Assert.Equal("Leader Hero1 S5", Shown("Leader", "Normal", "Hero1", "Hero2", "S5"));

        // The view still holds the fitting song 100100, so it is the random song alone that has to
        // hide the bonuses.
        _view.UpdateViewState(isRandomSong: true, dispRandom: true);
        Assert.Equal("", Shown("EA", "E1", "E2", "AA", "A1", "AE"));
    }

    [Fact]
    public void The_second_hero_stands_first()
    {
        // The row is in place before the model is built. It gives the card hero 9 beside hero 1,
        // and the match with song 100900 then appears as E1 and A1, not as E2; EA and AA stay dark
        // because the colour does not fit.
        Put("CardMotifTable", """{"cardMotifId":1,"heroInfoId1":1,"heroInfoId2":9}""");
        (_view.songId, _view.bonusInfoDisplay) = (100900, true);
        _view.SetCard(new CardModel(1001), isThumbnail: true, ZRNCardImageView.FrameState.Normal);
        Assert.Equal("Normal Hero1 Hero2 E1 A1", Shown("Leader", "Normal", "Hero1", "Hero2", "EA", "E1", "E2", "AA", "A1"));
    }

    [Fact]
    public void Pictures_load_once_and_an_empty_place_shows_nothing()
    {
        _view.SetCard(1001, isThumbnail: true, ZRNCardImageView.FrameState.Normal);
        Assert.False(_view.IsLoaded);
        RunFrames.Until(() => _view.IsLoaded, "the pictures");

        // A refresh without a new card must not start loading again, so IsLoaded is still true
        // without another frame.
        _view.UpdateViewState(isRandomSong: false, dispRandom: false);
        Assert.True(_view.IsLoaded);
        // Card 0 is the empty place: it has nothing to wait for and counts as loaded at once.
        _view.SetCard(0, isThumbnail: true, ZRNCardImageView.FrameState.Normal);
        Assert.Equal((true, ""), (_view.IsLoaded, Shown("Normal", "S1", "Hero2", "Effects", "Arrows")));
    }

    [Fact]
    public void As_many_lamps_burn_as_there_are_copies()
    {
        CardModel.Get(1001).count = 1;
        _view.SetGetCard(1001);
        Assert.Equal("C1/On C2/Off", Shown("C1/On", "C1/Off", "C2/On", "C2/Off"));
        // Seven copies meet only two lamps; the surplus must neither fail nor turn a lamp off.
        CardModel.Get(1001).count = 7;
        _view.SetGetCard(1001);
        Assert.Equal("C1/On C2/On", Shown("C1/On", "C1/Off", "C2/On", "C2/Off"));
    }

    /// <summary>Which of these are in view.</summary>
    private string Shown(params string[] names) => string.Join(" ", names.Where(name => Find(name).IsActive));

    /// <summary>
    /// Takes a name, or a parent and a child such as C1/On, which is needed because On exists under
    /// both copies. The search includes inactive objects, since hidden ones are asked about too;
    /// any third part of a path would be ignored.
    /// </summary>
    private SceneObject Find(string path)
    {
        var names = path.Split('/');
        var first = _view.Object.GetAllInChildren<Transform>(includeInactive: true).First(at => at.Name == names[0]).Object;
        return names.Length == 1 ? first : first.Find(names[1])!;
    }
}
