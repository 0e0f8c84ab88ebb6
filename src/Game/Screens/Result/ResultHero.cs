using Tempolane.Engine;
using FacialType = Vay.CharaFacialController.FacialType;

namespace Vay;

/// <summary>The hero who waits for the player after a song, and cheers or consoles. It stands there early and reacts when the rank is known.</summary>
public sealed class ResultHero : Component
{
    private const float PauseSeconds = 0.5f;

    /// <summary>For each mood how the hero takes the news, once, and what follows by turns.</summary>
    private static readonly (FacialType Face, int Motion)[][] Reactions =
    [
        [(FacialType.FT_09, Sad), (FacialType.FT_12, Think), (FacialType.FT_09, Nod)],
        [(FacialType.FT_smile01, Nod), (FacialType.FT_11, Fist), (FacialType.FT_smile01, Wave), (FacialType.FT_unique03, Stretch)],
        [(FacialType.FT_smile02, Cheer), (FacialType.FT_06, Fist), (FacialType.FT_smile01, Wave), (FacialType.FT_smile02, Nod)],
        [(FacialType.FT_unique01, Cheer), (FacialType.FT_smile02, Twirl), (FacialType.FT_06, Fist), (FacialType.FT_smile02, Wave)],
        [(FacialType.FT_unique04, Surprise), (FacialType.FT_unique01, Twirl), (FacialType.FT_smile02, Cheer), (FacialType.FT_unique01, Fist), (FacialType.FT_smile02, Bow)],
    ];

    private const int Wave = 1;
    private const int Cheer = 2;
    private const int Bow = 3;
    private const int Nod = 4;
    private const int Think = 5;
    private const int Surprise = 6;
    private const int Sad = 8;
    private const int Fist = 9;
    private const int Twirl = 10;
    private const int Stretch = 13;

    [FromScene] private Character3DModel _view;
    private ResultMood? _mood;
    private int _step;
    private float _wait;

    /// <summary>0 before anybody was asked for.</summary>
    public int HeroId { get; private set; }

    public void Show(int heroId, int costumeId)
    {
        if (heroId != 0 && heroId != HeroId)
        {
            HeroId = heroId;
            _view.Setup(heroId, costumeId);
            LoadAsync().Forget("The hero at the result");
        }
    }

    public void React(ResultMood mood) => _mood ??= mood;

    /// <summary>Says a line with moving lips; false when somebody else is meant, or the hero has not come yet.</summary>
    public bool TrySay(int heroId, string cueId)
    {
        if (heroId != HeroId || !_view.IsLoaded)
        {
            return false;
        }

        _view.PlayVoice(cueId);
        return true;
    }

    protected override void OnUpdate()
    {
        if (_mood is not { } mood || !_view.IsLoaded || _view.IsPlayingMotion)
        {
            return;
        }

        _wait -= GameTime.Delta;
        if (_wait <= 0)
        {
            var turns = Reactions[(int)mood];
            var (face, motion) = turns[_step == 0 ? 0 : 1 + ((_step - 1) % (turns.Length - 1))];
            _step++;
            _view.CharacterFaicialController?.SetFacialPair(face);
            _view.PlayReaction(motion);
            _wait = PauseSeconds;
        }
    }

    private async Task LoadAsync() => _view.blinkAct = await _view.LoadAsync() && this.IsAlive();
}
