using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Loads the voices of the heroes on the player's cards, who speak during the song.</summary>
internal sealed class CardVoices
{
    private readonly HashSet<string> _cardVoiceBanks = [];

    public void LoadCardCharaVoiceBank(IReadOnlyList<int> deck)
    {
        foreach (var card in deck)
        {
            var motif = CardModel.Get(card).Motif;
            foreach (var hero in (int[])[motif.HeroInfoId1, motif.HeroInfoId2, motif.HeroInfoId3, motif.HeroInfoId4, motif.HeroInfoId5])
            {
                var bank = hero == 0 ? "" : MasterManager.HeroInfoMaster.Records.GetValueOrDefault(hero)?.IngameVoiceBank ?? "";
                if (bank.Length > 0 && _cardVoiceBanks.Add(bank))
                {
                    SoundManager.Instance.Alive()?.LoadBank(bank);
                }
            }
        }
    }

    public void Unload()
    {
        foreach (var bank in _cardVoiceBanks)
        {
            SoundManager.Instance.Alive()?.UnloadBank(bank);
        }

        _cardVoiceBanks.Clear();
    }
}
