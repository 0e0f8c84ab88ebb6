using Tempolane.Engine;
using Vay;

namespace Tempolane.Benchmarks;

/// <summary>Frames a second at 1280 x 720 while the card list scrolls through 1,000 cards.</summary>
internal sealed class CardListSpeed : IFigure
{
    private const int Cards = 1000;
    private const int Frames = 300;

    public IEnumerable<(string Name, double Value)> Measure()
    {
        using var game = new GameSession();
        game.Open("ZRNCardList?all=1");
        var list = Scene.All.First(scene => scene.Key == SceneKeyDef.CardList).Find<ListScroller>()!;

        // The table has fewer cards, so they repeat.
        var known = CardModel.GetAllCardIds();
        var cardIds = Enumerable.Range(0, Cards).Select(i => known[i % known.Count]).ToList();
        var row = Assets.Get<SceneTemplate>("CardListRow")!.Root.Get<ZRNCardListListCell>()!;
        list.Bind([.. cardIds.Chunk(row.UnitPerListCell)], row, (ZRNCardListListCell cell, int[] ids) => cell.Setup(ids, 0));
        yield return ("card_list_fps", game.FrameRate(Frames, frame => list.ScrollPosition = frame * 26));
    }
}
