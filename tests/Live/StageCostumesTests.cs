/*
 * Checks which costumes StageCostumes.ChooseFeverModels takes from the player named by
 * CostumeChangePlayerId. The constructor puts hero 7 in the second place through the song's
 * ChangeHeroIds, and the test then offers costumes for the first hero, the replaced second one and
 * a hero outside the song.
 */
using LSCommon;
using PBCommonHero;
using Tempolane.Tests.Models;
using Vay;
using Vay.BeatSync;
using Vay.Ingame;

namespace Tempolane.Tests.Live;

/// <summary>The song 100100, in which the hero 7 steps in for the one on the second place.</summary>
public sealed class StageCostumesTests : ModelsFixture
{
    private const int Song = 100100;
    private const int StandIn = 7;
    private readonly SongStageMasterRecord _stage;
    private readonly SongModel _song;

    public StageCostumesTests()
    {
        Object.Add<VolatileContext>();
        (_stage, _song) = (MasterManager.SongStageMaster.Records[Song], SongModel.Get(Song));
        _song.ChangeHeroIds[_stage.HeroInfoId2] = StandIn;
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void In_the_fever_another_player_lends_costumes_to_those_who_dance(bool isAnother)
    {
        var stranger = MasterManager.HeroInfoMaster.Records.Keys.First(hero => !_song.CostumeInfoIds.ContainsKey(hero));
        var context = VolatileContext.Instance;
        // One more than the own id makes it another player; with the own id, nothing may be lent.
        context.CostumeChangePlayerId = PlayerController.PlayerId + (isAnother ? 1 : 0);
        context.LivePlayers[context.CostumeChangePlayerId] = new LivePlayerData
        {
            pbLivePlayer = new PBLivePlayer
            {
                LiveCostumeInfoList = { new[] { _stage.HeroInfoId1, _stage.HeroInfoId2, stranger }.Select(hero => new LiveCostumeInfo { HeroInfoId = hero, CostumeInfoId = 2 }) },
            },
        };
        // Of three offers just the first counts: the second hero has been replaced by 7, and the
        // stranger does not dance in this song.
        Assert.Equal(isAnother ? [(_stage.HeroInfoId1, ModelOf(_stage.HeroInfoId1, 2))] : [], StageCostumes.ChooseFeverModels(Song, _song, context.Terms, context.Room, null));
    }

    private static string ModelOf(int hero, int costume) => MasterManager.CostumeInfoMaster.GetCostumeInfo(hero, costume)!.ModelDataAsset;
}
