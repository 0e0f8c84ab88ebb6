using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>The voice of a hero view: loads the hero's banks and plays their cues, with moving lips while a model is loaded.</summary>
public sealed class CharacterVoice : Component
{
    private readonly Subject<bool> _loaded = new();
    private readonly List<string> _loadedBankName = [];
    [FromScene(Optional = true)] private bool _loadedWhenSetup = true;
    private bool _useFacial;

    /// <summary>Counts the unloads, so that a load that was overtaken by one stops.</summary>
    private int _generation;

    public HeroModel? HeroModel { get; set; }

    public CharacterControllerBase? CharacterController { get; set; }

    /// <summary>The voice that plays without lip sync.</summary>
    public SoundManager.PlaybackContext? CurrentVoice { get; set; }

    public bool IsLoaded { get; set; }

    public Observable<bool> Loaded => _loaded;

    public bool IsPlayingVoice => CurrentVoice is { IsPlaying: true };

    private static SoundManager? Sounds => SoundManager.Instance.Alive();

    public void Setup(int heroInfoId, bool useFacial) => Setup(HeroModel.Get(heroInfoId), useFacial);

    /// <param name="heroModel">Whose banks are used.</param>
    /// <param name="useFacial">Also uses the bank of tap reactions.</param>
    public void Setup(HeroModel heroModel, bool useFacial)
    {
        (HeroModel, _useFacial) = (heroModel, useFacial);
        if (_loadedWhenSetup)
        {
            Load().Forget("Loading a hero's voice");
        }
    }

    public async Task Load(CancellationToken token = default)
    {
        Unload();
        var generation = _generation;
        foreach (var bank in Banks())
        {
            _loadedBankName.Add(bank);
            Sounds?.LoadBank(bank, isStreamingType: true);
            while (Sounds?.IsBankLoading() == true)
            {
                await Wait.Frame(CancellationToken.None);
            }

            if (token.IsCancellationRequested || generation != _generation)
            {
                return;
            }
        }

        IsLoaded = true;
        _loaded.OnNext(true);
    }

    /// <summary>Plays on the mouth shapes of a pattern, from 1.</summary>
    public void PlayVoice(string cueId, int lipSyncPattern)
    {
        if (BankOf(cueId) is not { } bank)
        {
            return;
        }

        CharacterController.Alive()?.PlayVoiceWithLipSync(cueId, bank, mute: false, lipSyncPattern);
        PlayWithoutModel(cueId, bank);
    }

    public void PlayVoice(string cueId)
    {
        if (BankOf(cueId) is not { } bank)
        {
            return;
        }

        CharacterController.Alive()?.PlayVoiceWithLipSync(cueId, bank, mute: false);
        CharacterController.Alive()?.CurrentLipsShape?.BindToSelf();
        PlayWithoutModel(cueId, bank);
    }

    /// <summary>Releases every bank that was asked for, also those of a cancelled load.</summary>
    public void Unload()
    {
        _generation++;
        IsLoaded = false;
        CurrentVoice?.Stop();
        _loadedBankName.ForEach(bank => Sounds?.UnloadBank(bank));
        _loadedBankName.Clear();
    }

    protected override void OnDestroy()
    {
        Unload();
        _loaded.OnCompleted();
    }

    private List<string> Banks() => new List<string> { HeroModel?.VoiceBank ?? "", _useFacial ? HeroModel?.TapReactionVoiceBank ?? "" : "" }.FindAll(bank => bank.Length > 0);

    private string? BankOf(string cueId) => string.IsNullOrEmpty(cueId) ? null : Banks().Find(bank => Sounds?.ContainsCueId(cueId, bank) == true);

    private void PlayWithoutModel(string cueId, string bank) => CurrentVoice = CharacterController.IsAlive() ? null : Sounds?.Play(cueId, bank);
}
