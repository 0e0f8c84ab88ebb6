/*
 * Shows a card's cut-in at a place on the screen and steps it through in, loop and out by the game
 * clock. PlayInAnimation fills the place, starts the first clip and queues the loop step; OnUpdate
 * plays each step when it is due and queues the out step after a loop. The list of steps is the
 * only link between the two, so several places can run side by side.
 */
using Tempolane.Engine;
using Vay.Ingame;

namespace Vay;

/// <summary>Runs cut-ins: the card slides in, stays, and slides out, and its hero says a line.</summary>
public class SkillCutInWidget : Component
{
    internal const string LeaderCue = "V_Skill_Leader";
    internal const string MemberCue = "V_Skill_Sub";

    [FromScene] protected SkillCutInDataSet _skillCardPosition;
    [FromScene(Optional = true)] protected SkillCutInDataSet[] _cardPositionSet = [];

    /// <summary>The next step of each running cut-in. Stepped in the update, because waiting tasks would allocate during the song.</summary>
    private readonly List<(SkillCutInDataSet Place, AnimationState State, double Time, bool IsFever)> _steps = new(8);
    private AudioPlayer? _voice;
    private bool _isFever;
    private int _cardPosIndex = -1;

    public enum AnimationState { In, Loop, Out }

    public void PlayInAnimation(SkillCutInWidgetController.CardDataSet? cardData, int cardPosIndex, bool isFever, bool playVoice)
    {
        (_isFever, _cardPosIndex) = (isFever, cardPosIndex);
        if (cardData == null || PlaceOf(_cardPosIndex, _isFever) is not { } place)
        {
            return;
        }

        place.skillText.TextId = cardData.skillNameTextId;
        place.cutInImage.Sprite = cardData.loadedImage;
        place.Object.SetActive(true);
        place.Play(AnimationState.In);
        if (playVoice && cardData.cueSheet.Length > 0)
        {
            // A fever cut-in uses the leader's cue whatever the card's own flag says.
            SoundManager.Instance.Alive()?.Play(isFever || cardData.isLeader ? LeaderCue : MemberCue, cardData.cueSheet, _voice!);
        }

        // The steps of an earlier cut-in at this place would cut the new one short.
        for (var i = _steps.Count - 1; i >= 0; i--)
        {
            if (_steps[i].Place == place)
            {
                _steps.RemoveAt(i);
            }
        }

        _steps.Add((place, AnimationState.Loop, GameTime.Now + place.InLength, isFever));
    }

    /// <summary>
    /// Only fever cut-ins look at the index. One outside the set gives null, and the cut-in is
    /// skipped.
    /// </summary>
    protected SkillCutInDataSet? PlaceOf(int index, bool isFever) => isFever ? _cardPositionSet.ElementAtOrDefault(index) : _skillCardPosition;

    protected override void OnWake() => Own(_voice = new AudioPlayer(AudioSystem.Current));

    protected override void OnUpdate()
    {
        // Walking backwards keeps the indexes valid: a step added below lands at or behind the
        // current index, so it waits for the next update.
        for (var i = _steps.Count - 1; i >= 0; i--)
        {
            var (place, state, time, isFever) = _steps[i];
            if (GameTime.Now < time)
            {
                continue;
            }

            place.Play(state);
            _steps.RemoveAt(i);
            if (state == AnimationState.Loop)
            {
                var settings = IngameSettingsAsset.UseAsset;
                // The stay counts from the due time, not from this frame. A loop due at 10.5 with
                // a duration of 2 ends at 12.5, even if the frame came at 10.52.
                _steps.Add((place, AnimationState.Out, time + ((isFever ? settings?.FeverSkillCutInDuration : settings?.SkillCutInDuration) ?? 0), isFever));
            }
        }
    }
}
