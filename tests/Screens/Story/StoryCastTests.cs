/*
 * Checks how StoryCast assigns heroes to the model places of the real story scene and how its
 * commands load, show, hide and unload them. The constructor plays a one-line script just to get
 * that scene, then builds a separate cast over its places. Run wraps an action and a hero in the
 * command data that the cast reads.
 */
using Tempolane.Engine;
using Vay;
using Param = Vay.ZRNStoryCommandParamId;

namespace Tempolane.Tests.Screens;

public sealed class StoryCastTests : StoryFixture
{
    private const int Costume = 1;

    private readonly List<ZRNStoryModel> _places;
    private readonly StoryCast _cast;

    public StoryCastTests()
    {
        // The scene has to be open first, since the places are taken from its objects.
        Play("> a");
        _places = MainScene!.Object.GetAllInChildren<ZRNStoryModel>();
        _cast = new StoryCast(_places);
        _cast.SetUp(Assets.Get<ZRNStoryDataConfig>(ZRNStoryPlayer.ConfigKey)!);
    }

    [Fact]
    public void Heroes_take_the_free_places_in_turn_and_one_too_many_stays_away()
    {
        // Five heroes ask for four places, so hero 5 gets none and Find returns null for it.
        Finish(Task.WhenAll(Enumerable.Range(1, 5).Select(hero => _cast.LoadAsync(hero, Costume, optionEnabled: false, CancellationToken.None))));
        Assert.Equal([1, 2, 3, 4], _places.Select(static place => place.ModelId));
        Assert.Equal((_places[2], null, null), (_cast.Find(3, Costume), _cast.Find(5, Costume), _cast.Find(3, Costume + 1)));

        Run(Param.Show, 3);
        Run(Param.Unload, 3);
        // Hero 3 was shown and keeps its place despite the unload, while hero 2 gives up the
        // second one. Hero 1 is loaded already and takes no other, so hero 5 moves into the gap:
        // 1, 5, 3, 4.
        Run(Param.Unload, 2);
        Run(Param.Load, 1);
        Run(Param.Load, 5);
        Settle();
        Assert.Equal([1, 5, 3, 4], _places.Select(static place => place.ModelId));
        _cast.Release();
        Assert.All(_places, static place => Assert.True(place.IsEmpty));
    }

    [Fact]
    public void A_hero_is_waited_for_and_enters_once()
    {
        Run(Param.Load, 1);
        var entrance = Run(Param.Show, 1);
        Assert.False(entrance.IsCompleted);
        Finish(entrance);
        Assert.Equal((true, _places[0]), (_places[0].IsShowing, _cast.FindShowing(1)));
        Assert.Equal("hero 1 is on the stage already", Run(Param.Show, 1).Exception?.InnerException?.Message);

        Run(Param.Hide, 1);
        Assert.Null(_cast.FindShowing(1));
        // Hero 2 was never loaded, and commands for it end at once without an error instead of
        // waiting.
        Assert.True(Run(Param.Show, 2).IsCompletedSuccessfully);
        Assert.True(Run(Param.Face, 2).IsCompletedSuccessfully);
    }

    /// <summary>
    /// Hiding passes 0 in place of the costume.
    /// </summary>
    private Task Run(Param action, int heroId) => _cast.RunAsync(new ZRNStoryCommandData { param01 = (int)action, param02 = heroId, param03 = action == Param.Hide ? 0 : Costume }, CancellationToken.None);
}
