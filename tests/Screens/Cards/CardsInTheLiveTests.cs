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
    private const int Song = 100100;

    public abstract class Fixture : RoomFixture
    {
        protected void OpenCostumeTab()
        {
            PlayerController.Player.DebugGameConfigUseCase.Model!.IngamePlayMode = ChartPlayer.PlayMode.APAuto;
            Open<ZRNSongSelectSceneController>($"ZRNSongSelect?song={Song}");
            TapWhenReady("SelectButton");
            TapWhenReady("CostumeTab");
        }

        protected void ChooseSecondCostume()
        {
            Tap("Portrait1");
            Tap("TapArea", Row("Costumes", 1));
            Picture("CostumeChosen");
        }

        protected void SeeSecondCostumeDance(string picture)
        {
            Tap("ToLiveOrPrimeButton");
            StartSong();
            Seconds(12);
            Picture(picture);
            var stage = ((IngameNormalStageController)MainScene!).Stage!;
            var dancer = Assert.Single(stage.CharacterList, hero => hero.IsShown && hero.modelObj!.Name == "HeroModel_01_2").modelObj!;
            var pose = Pose();
            Seconds(0.3);
            Assert.NotEqual(pose, Pose());

            List<Quaternion> Pose() => dancer.GetAllInChildren<Transform>().ConvertAll(bone => bone.LocalRotation);
        }
    }

    public sealed class Offline : Fixture
    {
        [Fact]
        public void A_second_costume_is_owned_from_the_start_and_a_song_keeps_it_over_a_restart()
        {
            Open<ZRNHeroInformationSceneController>("ZRNHeroInformation?hero=1");
            Until(() => ZRNHeroInformationMedalView.Instance is { IsLoading: false, Hero3DModel.IsLoaded: true }, "the hero");
            Tap("PageSwitch");
            Tap("Costume2");
            Until(() => IsShown("Costume2/Worn"), "the costume");
            Picture("OfflineCostumeOnHeroPage");

            Restart();
            OpenCostumeTab();
            ChooseSecondCostume();
            SeeSecondCostumeDance("OfflineCostumeOnStage");

            Restart();
            OpenCostumeTab();
            SeeSecondCostumeDance("OfflineCostumeAfterRestart");
        }

        [Fact]
        public void A_level_up_raises_the_score_of_the_same_performance()
        {
            var before = ScoreOfTheFirstNotes();
            Restart();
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
            CardModel.Get(CardId).SetServerData(_online.Player.Cards[CardId], setId: false, isFromGacha: false);
            detail.UpdateViewState();
            TapWhenReady("LimitBreakButton");
            TapText("Yes");
            Until(() => TopDialog is CostumeGetDialog, "the costume");

            Restart();
            OpenCostumeTab();
            ChooseSecondCostume();
            SeeSecondCostumeDance("CostumeOnStage");
        }

        public override void Dispose()
        {
            base.Dispose();
            _online.Dispose();
        }

        protected override void BeforeStart() => _online.Connect();
    }
}
