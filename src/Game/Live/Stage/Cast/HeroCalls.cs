using System.Diagnostics.CodeAnalysis;
using Tempolane.Engine;
using CharacterSortData = Vay.BeatSync.BackgroundPlayer.CharacterSortData;

namespace Vay.BeatSync;

/// <summary>Lets the heroes of a live speak, each in the own voice.</summary>
/// <param name="owner">The voices end with it.</param>
/// <param name="performers">Who stands on the places of the song's stage; asked once.</param>
[SuppressMessage("Design", "CA1001", Justification = "The owner releases the player of the voices.")]
internal sealed class HeroCalls(Component owner, Func<int[]> performers)
{
    private AudioPlayer? _caller;
    private int[]? _performers;

    /// <summary>Decodes what the chart lets heroes say, so that nothing has to be done for it during the song.</summary>
    public void Prefetch(IEnumerable<PlayVoiceData> voices)
    {
        owner.Own(_caller = new AudioPlayer(AudioSystem.Current));
        foreach (var cues in voices.SelectMany(voice => voice.defaultCueIdList.Concat(voice.thresholds.SelectMany(threshold => threshold.cueIdList))
            .Select(cue => (Cue: cue, Bank: VoiceBankOf(HeroAt(voice.charaIndexes))))).Distinct().GroupBy(voice => voice.Bank, voice => voice.Cue))
        {
            SoundManager.Instance.Alive()?.PrefetchAsync(cues.Key, [.. cues]).Forget("Decoding the heroes' calls");
        }
    }

    /// <summary>The first of the heroes speaks, and the mouths of the others follow that voice. Without a stage it is only heard.</summary>
    /// <param name="heroes">None where there is no stage for them.</param>
    public void Play(List<CharacterSortData>? heroes, string cueId, IReadOnlyList<int> charaIndexes, bool mute)
    {
        if (heroes == null)
        {
            if (!mute)
            {
                Call(cueId, HeroAt(charaIndexes));
            }

            return;
        }

        VayLipsShape? speaker = null;
        foreach (var character in heroes)
        {
            if (character is not { IsShown: true, controller: { } hero } || !charaIndexes.Contains(character.charaIndex))
            {
                continue;
            }

            if (hero.CurrentLipsShape is not { } lips)
            {
                hero.PlayVoiceWithLipSync(cueId, BankWith(cueId, character.heroInfoId), mute);
            }
            else if (speaker == null)
            {
                hero.PlayVoiceWithLipSync(cueId, BankWith(cueId, character.heroInfoId), mute);
                (speaker = lips).BindToSelf();
            }
            else
            {
                speaker.AddToBindingTarget(lips);
            }

            mute = true;
        }
    }

    private static string VoiceBankOf(int heroId) => MasterManager.HeroInfoMaster.Records.GetValueOrDefault(heroId)?.IngameVoiceBank ?? "";

    /// <summary>Cues that all heroes have sound in the hero's own voice; others are found by their name alone.</summary>
    private static string? BankWith(string cueId, int heroId) =>
        VoiceBankOf(heroId) is var bank && SoundManager.Instance.Alive()?.ContainsCueId(cueId, bank) == true ? bank : null;

    /// <summary>The hero on the first of these places of the song's stage, whether it is shown or not.</summary>
    private int HeroAt(IReadOnlyList<int> charaIndexes)
    {
        _performers ??= performers();
        return charaIndexes.Count > 0 && charaIndexes[0] < _performers.Length ? _performers[charaIndexes[0]] : 0;
    }

    private void Call(string cueId, int heroId)
    {
        if (_caller == null || SoundManager.Instance.Alive() is not { } sounds)
        {
            return;
        }

        _ = BankWith(cueId, heroId) is { } bank ? sounds.Play(cueId, bank, _caller) : sounds.PlayByCueId(cueId, _caller);
    }
}
