/*
 * Holds made-up decks, players, cards and scores for a trial, filled in from scene data. A trial
 * puts an instance into UseAsset, and readers take the data from there until the asset is
 * destroyed or the statics are reset.
 */
using Tempolane.Engine;

namespace Vay.Sandbox.Ingame;

/// <summary>Made-up decks and players of a live.</summary>
[SceneData]
public sealed class DummyCardDataAsset : DummyDataAsset
{
    [FromScene(Optional = true)] private DeckPositionInfo[] _dummySelectDeckPositionInfo = [];
    [FromScene(Optional = true)] private DummyPlayerInfo[] _dummyPlayerInfor = [];

    /// <summary>
    /// Runs before UseAsset can first be touched, so an asset that was registered is dropped on
    /// every reset.
    /// </summary>
    static DummyCardDataAsset() => Statics.OnReset(() => UseAsset = null);

    /// <summary>
    /// Checks on each read: after Destroy it gives null, although the field still holds the asset.
    /// </summary>
    public static DummyCardDataAsset? UseAsset { get => field is { IsDestroyed: false } ? field : null; set; }

    public DeckPositionInfo[] DummySelectDeckPositionInfo => _dummySelectDeckPositionInfo;
    public DummyPlayerInfo[] DummyPlayerInfor => _dummyPlayerInfor;

    [SceneData]
    public sealed class DummyPlayerInfo
    {
        public long PlayerId;
        public string PlayerName = "";
        public List<DummyCardInfo> cardInfo = [];
        public DummySongScoreInfo songScoreInfo = new();
    }

    /// <summary>
    /// Groups the scores of one song, with the difficulty named in each entry of the list.
    /// </summary>
    [SceneData]
    public sealed class DummySongScoreInfo
    {
        public int SongInfoId;
        public List<DummyHighScoreInfo> HighScoreList = [];
    }

    [SceneData]
    public sealed class DummyHighScoreInfo
    {
        public int difficulty;
        public int score;
    }

    [SceneData]
    public sealed class DummyCardInfo
    {
        public int CardPosition;
        public int CardId;
        public int CardLevel;
    }

    [SceneData]
    public sealed class DeckPositionInfo
    {
        public int DeckPosition;
        public int CardInfoId;
    }
}
