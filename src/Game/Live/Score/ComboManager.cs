/*
 * Keeps the combo of a live: OnJudged lengthens the run, breaks it or leaves it alone, and the
 * display follows at once. Init has to come first, because the bonus id it looks up decides the
 * effect level of each later hit. Both counters get the same number and both effect lists the same
 * index, so they stay in step. The scene parts are optional; without them the counting still
 * works.
 */
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Counts the hits in a row, and lights the counter by them.</summary>
public sealed partial class ComboManager : Component
{
    [FromScene(Optional = true)] private ComboEffectBase? _comboEffectFull;
    [FromScene(Optional = true)] private List<ComboCounterEffectController> _comboCounterEffect = [];
    [FromScene(Optional = true)] private List<ComboCounterEffectController> _comboCounterImpact = [];
    [FromScene(Optional = true)] private ComboCounter? _comboCounter;
    [FromScene(Optional = true)] private ComboCounter? _comboCounterFever;
    [FromScene(Optional = true)] private SceneObject? _comboCounterEffectPos;

    /// <summary>Notes that have added to the combo.</summary>
    private readonly HashSet<int> noteIDList = new(4096);

    /// <summary>
    /// Together with the combo count it picks the ComboBonusMaster record that holds the effect
    /// level.
    /// </summary>
    private int _comboBonusId;

    public int CurrentComboCount { get; private set; }

    /// <summary>How lively the counter is by now.</summary>
    public int CurrentEffectLevel { get; private set; }

    public int BestComboCount { get; private set; }

    /// <summary>Hits that were part of a run of at least two.</summary>
    public int TotalComboSuccessCount { get; private set; }

    /// <summary>The combo broke at some time of this live.</summary>
    public bool HasCanceledCombo { get; private set; }

    public void Init(int ingameConfigId)
    {
        _comboBonusId = MasterManager.IngameConfigMaster.GetRecord(ingameConfigId).ComboBonusId;
        CurrentComboCount = BestComboCount = 0;
        HasCanceledCombo = false;
        noteIDList.Clear();
        if (_comboCounterEffectPos is { } place)
        {
            _comboCounterEffect.ForEach(effect => effect.Initialize(place));
            _comboCounterImpact.ForEach(effect => effect.Initialize(place));
        }

        InitForComboEffect();
        InitForComboCounter();
    }

    /// <param name="isUserAuto">The auto button hit the note: that breaks the combo.</param>
    public void OnJudged(bool isUserAuto, NoteControllerBase.Grade Grade, bool inFever, ISkillAbilityEffects skillAbilityEffects, NoteData noteDate)
    {
        // Tested before the grade, so even a Perfect breaks the combo here, and NoBreakCombo does
        // not prevent it.
        if (isUserAuto)
        {
            CancelCombo();
        }
        else if (Grade != NoteControllerBase.Grade.Miss)
        {
            // Add returns false for an id that is already known. A Point note judged as hit twice
            // therefore adds one to the combo, while a note of another kind hit three times adds
            // three. Ids stay known after the combo breaks.
            var isFirst = noteIDList.Add(noteDate.id);
            if (isFirst || noteDate.Played != NoteData.Play.Point)
            {
                IncrementCombo(inFever);
            }
        }
        else if (!skillAbilityEffects.NoBreakCombo)
        {
            // With NoBreakCombo a miss passes by: the count neither grows nor falls.
            CancelCombo();
        }
    }

    /// <summary>Puts everything out at the end of the live.</summary>
    public void Deactivate()
    {
        // Only the display changes; the counts stay readable after the live.
        CancelComboForComboEffect();
        CancelComboForComboCounter();
    }

    public void InitForComboEffect() => _comboEffectFull.Alive()?.Init();

    public void InitForComboCounter()
    {
        _comboCounter.Alive()?.Init();
        _comboCounterFever.Alive()?.Init();
    }

    /// <summary>
    /// No effect has the index −1, so each one is put out.
    /// </summary>
    public void CancelComboForComboEffect() => ShowEffects(-1);

    public void CancelComboForComboCounter() => ShowCount(0, inFever: false);

    private void IncrementCombo(bool inFever)
    {
        CurrentComboCount++;
        BestComboCount = Math.Max(BestComboCount, CurrentComboCount);
        // The first hit of a run is counted only when the second arrives, which then adds both.
        // Runs of 1, 3 and 2 hits give 0 + 3 + 2 = 5.
        TotalComboSuccessCount += CurrentComboCount switch { 1 => 0, 2 => 2, _ => 1 };
        // Needs the count that was just raised, as the level belongs to the combo including this
        // hit.
        CurrentEffectLevel = MasterManager.ComboBonusMaster.GetRecord(_comboBonusId, CurrentComboCount).EffectLevel;
        // Levels start at 1 and list indexes at 0: level 1 lights the first effect, level 0 gives
        // −1 and lights none. A level beyond the end of a list lights none of it either.
        ShowEffects(CurrentEffectLevel - 1);
        // The debug switch blanks only the shown number; CurrentComboCount goes on as usual.
        ShowCount(IngameDebugManager.Instance is { IsComboNotePos: true } ? 0 : CurrentComboCount, inFever);
    }

    private void CancelCombo()
    {
        // Set even when the count is 0, so missing the very first note also marks the combo as
        // broken.
        HasCanceledCombo = true;
        if (CurrentComboCount > 0)
        {
            Deactivate();
        }

        CurrentComboCount = 0;
    }

    private void ShowCount(int count, bool inFever)
    {
        _comboCounter.Alive()?.SetCount(count, inFever);
        _comboCounterFever.Alive()?.SetCount(count, inFever);
    }

    private void ShowEffects(int activeIndex)
    {
        SetActivateEffect(_comboCounterEffect, activeIndex);
        SetActivateEffect(_comboCounterImpact, activeIndex);
    }

    /// <summary>Lights one effect and puts the others out; −1 for all.</summary>
    private static void SetActivateEffect(List<ComboCounterEffectController> effects, int activeIndex)
    {
        // Runs at each hit, so the lit effect gets Activate again even when the level has not
        // changed.
        for (var i = 0; i < effects.Count; i++)
        {
            if (i == activeIndex)
            {
                effects[i].Activate();
            }
            else
            {
                effects[i].Deactivate();
            }
        }
    }

    /// <summary>The combo effects around an avatar.</summary>
    public sealed class AvatarEffect
    {
        public List<ComboCounterEffectController> _loop = [];
        public List<ComboCounterEffectController> _impact = [];

        /// <summary>
        /// The lists must be filled before this call; an effect added later would not be
        /// initialized with the avatar's object.
        /// </summary>
        public void Init(SceneObject obj)
        {
            _loop.ForEach(effect => effect.Initialize(obj));
            _impact.ForEach(effect => effect.Initialize(obj));
        }

        /// <summary>
        /// The index means the same as for the counter: effect level minus one, or −1 to put all
        /// out.
        /// </summary>
        public void SetActivateEffect(int activeIndex)
        {
            ComboManager.SetActivateEffect(_loop, activeIndex);
            ComboManager.SetActivateEffect(_impact, activeIndex);
        }
    }
}
