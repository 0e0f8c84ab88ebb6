/*
 * Fills three hero slots with models and sets their pose, face, costume and voice. The OnSelect
 * methods take a slot and a list index, act on that slot and then hide their menu. Parallel arrays
 * hold the state of each slot, and TakeModel refreshes all references to the model together. A new
 * hero goes through ClearSlot, the loading of its voice bank and MakeModel, while a new costume
 * goes to MakeModel alone and so keeps hero, bank and pose.
 */
using System.Globalization;
using System.Numerics;
using Tempolane.Engine;

namespace Vay;

public sealed partial class PhotoARObjectManager
{
    private const int SlotCount = 3;
    private const string voice_bank = "V_CV_{0}_AR";

    private static readonly string[] _poses = ["Idle", "pose_1", "pose_2", "pose_3"];
    /// <summary>
    /// Labels in the order of _poses, so index 1 plays pose_1 and reads ポーズ2.
    /// </summary>
    private static readonly string[] _posesNames = ["ポーズ1", "ポーズ2", "ポーズ3", "ポーズ4"];
    private static readonly string[] _faces = ["Normal", "Smile", "Damage"];
    private static readonly string[] _voices = ["vo_hero_{0}_home_start01", "vo_hero_{0}_home_start02", "vo_hero_{0}_home_start03"];

    private readonly SceneObject?[] _spawnedChara = new SceneObject?[SlotCount];
    private readonly Animator?[] _spawnedCharaAnim = new Animator?[SlotCount];
    private readonly facialBehavaiourForBS?[] _facialBehavaiour = new facialBehavaiourForBS?[SlotCount];
    private readonly LookAtIK?[] _lookAtIK = new LookAtIK?[SlotCount];
    private readonly VayLipSync?[] _lipSync = new VayLipSync?[SlotCount];

    /// <summary>Indices into the hero sets; -1 for none.</summary>
    private readonly int[] charaSelectIndex = [-1, -1, -1];

    /// <summary>
    /// Indices into _poses; kept through a costume change, back to 0 when the slot is cleared.
    /// </summary>
    private readonly int[] poseIndex = new int[SlotCount];

    /// <summary>Each slot counts as one user of its hero's bank.</summary>
    private readonly string?[] _voiceBank = new string?[SlotCount];

    /// <summary>The voices of models without lip sync.</summary>
    private readonly SoundManager.PlaybackContext?[] _playbackContext = new SoundManager.PlaybackContext?[SlotCount];

    [FromScene] private List<CharaSet> _charaSet = [];
    /// <summary>
    /// Read with the same hero index as _charaSet, so both lists must keep the same order.
    /// </summary>
    [FromScene] private List<string> _charaCode = [];

    /// <summary>The default look of each hero.</summary>
    private List<SceneTemplate?> _charaObjects = [];

    private static SoundManager? Sounds => SoundManager.Instance.Alive();

    /// <summary>Index 0 empties the slot.</summary>
    public void OnSelectChara(int slot, int index)
    {
        if (!IsSlot(slot))
        {
            return;
        }

        // Entry 0 means removal, so entry 1 is hero 0.
        if (index > 0)
        {
            SpawnChara(index - 1, slot, _root?.CharaSlot[slot]);
        }
        else
        {
            ClearSlot(slot);
        }

        _charaMenu.Object.SetActive(false);
    }

    /// <summary>
    /// A bad slot or index changes nothing, but a hero without a template leaves the slot empty.
    /// </summary>
    public void SpawnChara(int index, int slot, Transform? parent)
    {
        if (!IsSlot(slot) || index < 0 || index >= _charaObjects.Count)
        {
            return;
        }

        // This must come before the new bank is noted, because clearing unloads whichever bank
        // _voiceBank holds.
        ClearSlot(slot);
        if (_charaObjects[index] is { } template)
        {
            // The name comes from the default look, so a root named abc gives V_CV_abc_AR whatever
            // costume follows.
            var bank = voice_bank.Replace("{0}", template.Root.Name, StringComparison.Ordinal);
            (charaSelectIndex[slot], _voiceBank[slot]) = (index, bank);
            Sounds?.LoadBank(bank);
            MakeModel(template, slot, parent);
        }
    }

    public void OnSelectCharaCostume(int slot, int index)
    {
        if (IsSlot(slot))
        {
            SpawnCharaCostume(index, slot, _root?.CharaSlot[slot]);
            _costumeMenu.Object.SetActive(false);
        }
    }

    public void SpawnCharaCostume(int index, int slot, Transform? parent)
    {
        // An index outside the list or a null costume keeps the present model.
        if (IsFilled(slot) && _charaSet[charaSelectIndex[slot]]._charaObjects.ElementAtOrDefault(index) is { } template)
        {
            MakeModel(template, slot, parent);
            // The new model brings its own animator, which has to be told the slot's pose again.
            _spawnedCharaAnim[slot]?.Play(_poses[poseIndex[slot]]);
        }
    }

    public void OnSelectPose(int slot, int index)
    {
        if (AnimatorOf(slot) is { } animator)
        {
            // Remembered so that SpawnCharaCostume can replay it.
            poseIndex[slot] = index;
            animator.Play(_poses[index]);
            _poseMenu.Object.SetActive(false);
        }
    }

    public void OnSelectFacial(int slot, int index)
    {
        if (AnimatorOf(slot) != null)
        {
            // Same order as _faces; an index past the end leaves the face alone but still closes
            // the menu.
            Action<int>[] faces = [SetNormalFace, SetSmileFace, SetDamageFace];
            faces.ElementAtOrDefault(index)?.Invoke(slot);
            _facialMenu.Object.SetActive(false);
        }
    }

    public void SetNormalFace(int slot) => SetFace(slot, smile: 0, isHurt: false);

    public void SetSmileFace(int slot) => SetFace(slot, smile: 1, isHurt: false);

    public void SetDamageFace(int slot) => SetFace(slot, smile: 0, isHurt: true);

    public void OnSelectVoice(int slot, int index)
    {
        if (AnimatorOf(slot) == null)
        {
            return;
        }

        // The old playback has to stop first, since its context is about to be overwritten and
        // could not be reached afterwards.
        StopVoice(slot);
        // Index 1 with the code 12 gives vo_hero_12_home_start02.
        var cue = string.Format(CultureInfo.InvariantCulture, _voices[index], _charaCode[charaSelectIndex[slot]]);
        // A voice on the model's player is stopped later through that player, so only the other
        // branch needs to keep a context.
        if (_lipSync[slot]?.Player is { } player)
        {
            Sounds?.PlayByCueId(cue, player);
        }
        else
        {
            _playbackContext[slot] = Sounds?.PlayByCueId(cue);
        }

        _voiceMenu.Object.SetActive(false);
    }

    /// <summary>
    /// Gives back the bank of each filled slot, so that the loads and unloads balance.
    /// </summary>
    protected override void OnDestroy()
    {
        for (var slot = 0; slot < SlotCount; slot++)
        {
            ReleaseVoice(slot);
        }
    }

    private static bool IsSlot(int slot) => slot is >= 0 and < SlotCount;

    private bool IsFilled(int slot) => IsSlot(slot) && _spawnedChara[slot] != null;

    /// <summary>
    /// Null for a slot out of range, an empty slot or a model without an animator; the pose, face
    /// and voice handlers then do nothing and leave their menu open.
    /// </summary>
    private Animator? AnimatorOf(int slot) => IsSlot(slot) ? _spawnedCharaAnim[slot] : null;

    private void MakeModel(SceneTemplate template, int slot, Transform? parent)
    {
        // Matters for a costume change; for a new hero ClearSlot has already emptied the slot.
        _spawnedChara[slot]?.DestroyNow();
        var model = template.Instantiate(parent);
        (model.Transform.LocalPosition, model.Transform.LocalRotation, model.Transform.LocalScale) = (default, Quaternion.Identity, Vector3.One);
        TakeModel(slot, model);
        // The solver is new with each model, so it takes its weight from the slot's toggle here.
        if (_lookAtIK[slot] is { } solver)
        {
            (solver.Target, solver.Weight) = (Camera.Main?.Transform, _charaLookAtToggle[slot].IsOn ? 1 : 0);
        }
    }

    /// <summary>
    /// A null model empties all five entries, so none still points into a destroyed model.
    /// </summary>
    private void TakeModel(int slot, SceneObject? model)
    {
        _spawnedChara[slot] = model;
        _spawnedCharaAnim[slot] = model?.Get<Animator>();
        _facialBehavaiour[slot] = model?.Get<facialBehavaiourForBS>();
        _lookAtIK[slot] = model?.Get<LookAtIK>();
        _lipSync[slot] = model?.Get<VayLipSync>();
    }

    private void ClearSlot(int slot)
    {
        // The voice goes first, because StopVoice finds the player through _lipSync, which
        // TakeModel then empties.
        ReleaseVoice(slot);
        _spawnedChara[slot]?.DestroyNow();
        TakeModel(slot, null);
        (charaSelectIndex[slot], poseIndex[slot]) = (-1, 0);
    }

    private void StopVoice(int slot)
    {
        _playbackContext[slot]?.Stop();
        _playbackContext[slot] = null;
        // During OnDestroy the model may already be gone while its entry is still set, hence the
        // check with Alive.
        _lipSync[slot].Alive()?.Player?.Latest?.Stop();
    }

    private void ReleaseVoice(int slot)
    {
        StopVoice(slot);
        // Clearing the entry after the unload keeps a second call from giving the same bank back
        // twice.
        if (_voiceBank[slot] is { } bank)
        {
            Sounds?.UnloadBank(bank);
            _voiceBank[slot] = null;
        }
    }

    private void SetFace(int slot, float smile, bool isHurt)
    {
        if (!IsSlot(slot) || _facialBehavaiour[slot] is not { } driver)
        {
            return;
        }

        driver.setFacial?.LocalPosition = default;
        // The smile is passed as the height of this control, 1 for the smile and 0 for the other
        // faces.
        driver.sayCheese?.LocalPosition = new Vector3(0, smile, 0);

        // The driver has no control for a hurt face, so the animator shows it, and nobody blinks.
        driver.Enabled = !isHurt;
        driver.Get<CharaFacialController>()?.SetFacialPair(isHurt ? CharaFacialController.FacialType.FT_damage01 : default);
    }

    private void ResetLook(int slot)
    {
        if (IsFilled(slot))
        {
            // The pose comes before the costume, which replays poseIndex on the new model and so
            // starts it in Idle. Pose and face are also reset on the present model, which stays if
            // costume 0 has no template.
            OnSelectPose(slot, 0);
            OnSelectFacial(slot, 0);
            OnSelectCharaCostume(slot, 0);
            _charaLookAtToggle[slot].IsOn = false;
        }
    }

    /// <summary>The costumes of one hero; the first is the default look.</summary>
    [SceneData]
    public sealed class CharaSet
    {
        public List<SceneTemplate?> _charaObjects = [];
    }
}
