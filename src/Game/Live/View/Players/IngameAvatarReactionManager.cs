/*
 * Runs an avatar's moods as a small state machine. SetTension, DoSkillAction and SetFeverState
 * leave a request in the state, and OnUpdate turns it into an animation. Begin has to load the
 * tension phases first; without them OnUpdate does nothing. Fever outranks the rest: skills are
 * ignored during it, and a phase reached meanwhile is remembered and shown afterwards.
 */
using Tempolane.Engine;
using Vay.Ingame;
using Vay.ZRNAvatar;

namespace Vay;

/// <summary>Lets an avatar live through the song: the better its player does the happier it gets; skills and fever are celebrated.</summary>
public sealed partial class IngameAvatarReactionManager : Component
{
    [FromScene(Optional = true)] private ZRNAvatarController? _controller;

    private State _state;
    private int _tensionPhase = 1;
    private int _tensionPhaseMax;
    /// <summary>
    /// Key into the tension table; 0 means that Begin has not run.
    /// </summary>
    private int _playerNum;
    private AvatarReactionTensionMasterRecord? _currentTensionRecord;
    private IngameUIAvatarWidget? _uiWidget;
    private AnimationType _feverAction;
    private AnimationType _skillAction;

    /// <summary>
    /// The values that end in Required are requests waiting for OnUpdate; the others tell what was
    /// started last.
    /// </summary>
    public enum State
    {
        Normal,
        SkillReactionRequired,
        SkillReaction,
        FeverReactionRequired,
        FeverReaction,
        NormalRequired,
    }

    private bool IsInFever => _state is State.FeverReactionRequired or State.FeverReaction;

    private IReadOnlyDictionary<int, AvatarReactionTensionMasterRecord>? Phases => MasterManager.AvatarReactionTensionMaster.Records.GetValueOrDefault(_playerNum);

    /// <summary>Excitement only grows; one call can pass several phases.</summary>
    public void SetTension(float tension)
    {
        // At phase 1, with thresholds of 30 and 60 for phases 2 and 3, a tension of 70 enters both
        // in one call. Just the last one is animated, because OnUpdate reads the record
        // afterwards. Before Begin has found records the maximum is 0, so the loop never reaches
        // Phases.
        for (var phase = _tensionPhase + 1; phase <= _tensionPhaseMax; phase++)
        {
            if (Phases!.TryGetValue(phase, out var record) && tension >= record.Threshold)
            {
                EnterPhase(phase);
            }
        }
    }

    public void DoSkillAction()
    {
        // A skill during fever is dropped, not put off until later.
        if (!IsInFever)
        {
            _state = State.SkillReactionRequired;
        }
    }

    public void SetFeverState(bool isFeverCostumePlayer)
    {
        if (isFeverCostumePlayer)
        {
            _state = State.FeverReactionRequired;
            _uiWidget.Alive()?.SetFeverEffectState(true);
        }
        else if (IsInFever)
        {
            // Set here as well as in EnterPhase, which returns early when the phase has no record;
            // the fever animation would otherwise go on.
            _state = State.NormalRequired;
            EnterPhase(_tensionPhase);
            _uiWidget.Alive()?.SetFeverEffectState(false);
        }
    }

    /// <summary>Begins anew after the display was hidden.</summary>
    public void RestartReaction()
    {
        if (IsInFever)
        {
            _state = State.FeverReactionRequired;
        }
        else
        {
            // From 0, the next SetTension checks the phases from the first one again and asks for
            // their animation anew.
            _tensionPhase = 0;
        }

        _controller.Alive()?.StartAnim(AnimationType.Normal, isKeep: false);
    }

    /// <param name="isAlone">Who plays alone is made happy by other hits than those who play together.</param>
    public void Begin(bool isAlone)
    {
        // Players together share one table, that of the largest room, however many have come.
        _playerNum = isAlone ? 1 : LiveRoom.MostPlayers;
        if (Phases is not { Count: > 0 } phases)
        {
            return;
        }

        // The count serves as the highest phase number, so phases have to be numbered from 1
        // without gaps for the last to be reached.
        _tensionPhaseMax = phases.Count;
        _feverAction = IngameSettingsAsset.UseAsset!.AvatarFeverReaction;
        _skillAction = IngameSettingsAsset.UseAsset.AvatarSkillReaction;
        _uiWidget = Get<IngameUIAvatarWidget>();
        EnterPhase(1);
    }

    protected override void OnFirstFrame()
    {
        // Covers an avatar that nobody has begun by its first frame; an earlier Begin keeps its
        // choice.
        if (_playerNum == 0)
        {
            Begin(isAlone: false);
        }
    }

    protected override void OnUpdate()
    {
        if (_tensionPhaseMax < 1 || !_controller.IsAlive())
        {
            return;
        }

        switch (_state)
        {
            case State.SkillReactionRequired:
                _controller.StartAnim(_skillAction, isKeep: false);
                _state = State.SkillReaction;
                break;
            // While the skill animation plays no case matches, so it is left alone. Once it is
            // over, the normal one starts with the next update.
            case State.SkillReaction when !_controller.IsAnimationPlaying(_skillAction):
                _state = State.NormalRequired;
                break;
            case State.FeverReactionRequired:
                _controller.StartAnim(_feverAction, isKeep: true);
                _state = State.FeverReaction;
                break;
            case State.NormalRequired:
                _controller.StartAnim(_currentTensionRecord?.AnimationType ?? AnimationType.Normal, isKeep: true);
                _state = State.Normal;
                break;
        }
    }

    private void EnterPhase(int phase)
    {
        _tensionPhase = phase;
        if (Phases?.GetValueOrDefault(phase) is not { } record)
        {
            return;
        }

        // Kept even during fever, so that the mood after it is the one reached by then.
        _currentTensionRecord = record;
        if (!IsInFever)
        {
            _state = State.NormalRequired;
        }

        if (phase >= 2)
        {
            _uiWidget.Alive()?.SetStandbyEffectState(true);
        }
    }
}
