namespace Vay.Ingame;

/// <summary>Loads the voices of the heroes on the player's cards, who speak during the song.</summary>
internal sealed class CardVoices
{
    private readonly HeldBanks _cardVoiceBanks = new();

    public void LoadCardCharaVoiceBank(IReadOnlyList<int> deck)
    {
        foreach (var card in deck)
        {
            var motif = CardModel.Get(card).Motif;
            foreach (var hero in (int[])[motif.HeroInfoId1, motif.HeroInfoId2, motif.HeroInfoId3, motif.HeroInfoId4, motif.HeroInfoId5])
            {
                _cardVoiceBanks.Load(hero == 0 ? "" : MasterManager.HeroInfoMaster.Records.GetValueOrDefault(hero)?.IngameVoiceBank ?? "");
            }
        }
    }

    public void Unload() => _cardVoiceBanks.Release();
}
