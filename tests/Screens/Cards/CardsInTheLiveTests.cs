/*
 * Plays songs through the game's screens and checks that what was done to a card or costume shows
 * in the live, either in the models on the stage or in the score. The abstract fixture holds the
 * shared path, whose steps go in order: OpenCostumeTab, then ChooseCostume, then SeeTheDance,
 * which starts the song and looks at the dancers. The offline tests use that path as it is. The
 * online ones connect a session before the start and dispose of it at the end.
 */
using System.Numerics;
using PBCommonObject;
using Tempolane.Engine;
using Tempolane.Tests.Net;
using Vay;
using Vay.Ingame;

namespace Tempolane.Tests.Screens;

/// <summary>What a card's growth changes in a played song.</summary>
public static class CardsInTheLiveTests
{
    public abstract class Fixture : RoomFixture
    {
        protected void OpenCostumeTab(int song)
        {
            PlayerController.Player.DebugGameConfigUseCase.Model!.IngamePlayMode = ChartPlayer.PlayMode.APAuto;
            Open<ZRNSongSelectSceneController>($"ZRNSongSelect?song={song}");
            TapWhenReady("SelectButton");
            TapWhenReady("CostumeTab");
        }

        protected void ChooseCostume(int portrait, int costumeId)
        {
            Tap($"Portrait{portrait}");
            // Costume ids count from 1 and rows from 0, so costume 2 is tapped in row 1.
            Tap("TapArea", Row("Costumes", costumeId - 1));
        }

        protected void SeeTheDance(string picture, params string[] models)
        {
            Picture(picture + "Chosen");
            Tap("ToLiveOrPrimeButton");
            StartSong();
            Seconds(12);
            Picture(picture);
            // Hidden characters are left out, and the order counts: the expected names are
            // compared place by place, so the model chosen for portrait 1 must come first.
            var dancers = ((IngameNormalStageController)MainScene!).Stage!.CharacterList.Where(hero => hero.IsShown).Select(hero => hero.modelObj!).ToList();
            Assert.Equal(models.Select(model => "HeroModel_" + model), dancers.Select(dancer => dancer.Name));
            // Pose copies the bone rotations of the first dancer into a new list, so the later
            // reading can differ from this one. Equal lists would mean that the dancer stands
            // still.
            var pose = Pose();
            Seconds(0.3);
            Assert.NotEqual(pose, Pose());

            List<Quaternion> Pose() => dancers[0].GetAllInChildren<Transform>().ConvertAll(bone => bone.LocalRotation);
        }
    }

    public sealed class Offline : Fixture
    {
        [Fact]
        public void A_song_brings_its_own_costumes_which_can_be_changed_for_owned_ones()
        {
            OpenCostumeTab(100500);
            // This costume is not owned, yet 06_2 is expected on the stage below, so it can only
            // have come with the song.
            Assert.False(CostumeModel.Get(6, 2).Inventory.Owned);
            ChooseCostume(portrait: 2, costumeId: 1);

            // What the song lends can be put on again.
            Assert.False(Row("Costumes", 1).Find("None")!.IsActive);
            SeeTheDance("OfflineCostumes", "06_2", "10_1", "01_2", "02_2", "08_2");
        }

        [Fact]
        public void A_level_up_raises_the_score_of_the_same_performance()
        {
            var before = ScoreOfTheFirstNotes();
            Restart();
            // The card is taken from the deck's first slot, so that its new level can count in the
            // second performance.
            Open<ZRNCardDetailSceneController>($"ZRNCardDetail?card={DeckDataModel.Get().GetDeck()[0]}");
            LongPress("LevelUpButton", 3);
            Restart();
            var after = ScoreOfTheFirstNotes();
            Assert.True(after > before, $"{after} is no more than {before}");
        }

        private long ScoreOfTheFirstNotes()
        {
            OpenHome();
            Context.Is2DMode = true;
            ChooseSong();
            TapWhenReady("ToLiveOrPrimeButton");
            StartSong();
            var score = Scene.All.SelectMany(scene => scene.Roots).SelectMany(root => root.GetAllInChildren<ChartPlayer>()).First().ScoreManager;
            // Both performances wait for the same number of successes before the score is read,
            // which makes the two numbers comparable.
            Until(() => score.Count_Success >= 5, "five notes");
            return score.Score;
        }
    }

    public sealed class Online : Fixture
    {
        private const int CardId = 1001;

        private readonly OnlineSession _online = new();

        [Fact]
        public void The_costume_of_a_limit_break_is_chosen_in_the_song_select_and_worn_on_the_stage()
        {
            var detail = Open<ZRNCardDetailSceneController>($"ZRNCardDetail?card={CardId}");
            _online.Player.Grant(ComIdType.Card, CardId, 2);
            _online.Player.Cards[CardId].CardLevel = 30;
            // The grant and the level change only the session's record. The client's model is
            // given that record here, and the open screen is then refreshed, before the button for
            // the limit break is waited for.
            CardModel.Get(CardId).SetServerData(_online.Player.Cards[CardId], setId: false, isFromGacha: false);
            detail.UpdateViewState();
            TapWhenReady("LimitBreakButton");
            TapText("Yes");
            Until(() => TopDialog is CostumeGetDialog, "the costume");

            Restart();
            OpenCostumeTab(100100);
            ChooseCostume(portrait: 1, costumeId: 2);
            SeeTheDance("EarnedCostume", "01_2", "05_1", "04_1", "03_1", "06_1");
        }

        public override void Dispose()
        {
            // The base is torn down first, so the session is still there while that happens.
            base.Dispose();
            _online.Dispose();
        }

        protected override void BeforeStart() => _online.Connect();
    }
}
