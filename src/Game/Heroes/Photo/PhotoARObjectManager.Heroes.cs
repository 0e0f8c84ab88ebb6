using System.Globalization;
using System.Numerics;
using Tempolane.Engine;

namespace Vay;

public sealed partial class PhotoARObjectManager
{
    private const int SlotCount = 3;
    private const string voice_bank = "V_CV_{0}_AR";

    private static readonly string[] _poses = ["Idle", "pose_1", "pose_2", "pose_3"];
    private static readonly string[] _posesNames = ["ポーズ1", "ポーズ2", "ポーズ3", "ポーズ4"];
    private static readonly string[] _faces = ["Normal", "Smile", "Damage"];
    private static readonly string[] _voices = ["vo_hero_{0}_home_start01", "vo_hero_{0}_home_start02", "vo_hero_{0}_home_start03"];

    private readonly Slot[] _slots = [new(), new(), new()];

    [FromScene] private List<CharaSet> _charaSet = [];
    [FromScene] private List<string> _charaCode = [];

    private static SoundManager? Sounds => SoundManager.Instance.Alive();

    /// <summary>Index 0 empties the slot.</summary>
    public void OnSelectChara(int slot, int index)
    {
        if (slot is < 0 or >= SlotCount)
        {
            return;
        }

        if (index > 0)
        {
            SpawnChara(index - 1, slot, _root?.CharaSlot[slot]);
        }
        else
        {
            _slots[slot].Clear();
        }

        _charaMenu.Object.SetActive(false);
    }

    public void SpawnChara(int index, int slot, Transform? parent)
    {
        if (slot is < 0 or >= SlotCount || index < 0 || index >= _charaSet.Count)
        {
            return;
        }

        var state = _slots[slot];
        state.Clear();
        if (_charaSet[index].First is { } template)
        {
            // Each slot counts as one user of its hero's bank.
            (state.Hero, state.Bank) = (index, voice_bank.Replace("{0}", template.Root.Name, StringComparison.Ordinal));
            Sounds?.LoadBank(state.Bank);
            MakeModel(template, slot, parent);
        }
    }

    public void OnSelectCharaCostume(int slot, int index)
    {
        if (slot is >= 0 and < SlotCount)
        {
            SpawnCharaCostume(index, slot, _root?.CharaSlot[slot]);
            _costumeMenu.Object.SetActive(false);
        }
    }

    public void SpawnCharaCostume(int index, int slot, Transform? parent)
    {
        if (Filled(slot) is { } state && _charaSet[state.Hero]._charaObjects.ElementAtOrDefault(index) is { } template)
        {
            MakeModel(template, slot, parent).Get<Animator>()?.Play(_poses[state.Pose]);
        }
    }

    public void OnSelectPose(int slot, int index)
    {
        if (Filled(slot)?.Model?.Get<Animator>() is { } animator)
        {
            _slots[slot].Pose = index;
            animator.Play(_poses[index]);
            _poseMenu.Object.SetActive(false);
        }
    }

    public void OnSelectFacial(int slot, int index)
    {
        if (Filled(slot) != null)
        {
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
        if (Filled(slot) is not { } state)
        {
            return;
        }

        state.StopVoice();
        var cue = string.Format(CultureInfo.InvariantCulture, _voices[index], _charaCode[state.Hero]);
        if (state.Model?.Get<VayLipSync>()?.Player is { } player)
        {
            Sounds?.PlayByCueId(cue, player);
        }
        else
        {
            state.Voice = Sounds?.PlayByCueId(cue);
        }

        _voiceMenu.Object.SetActive(false);
    }

    protected override void OnDestroy() => Array.ForEach(_slots, slot => slot.ReleaseVoice());

    private Slot? Filled(int slot) => slot is >= 0 and < SlotCount && _slots[slot].Model != null ? _slots[slot] : null;

    private SceneObject MakeModel(SceneTemplate template, int slot, Transform? parent)
    {
        _slots[slot].Model?.DestroyNow();
        var model = _slots[slot].Model = template.Instantiate(parent);
        (model.Transform.LocalPosition, model.Transform.LocalRotation, model.Transform.LocalScale) = (default, Quaternion.Identity, Vector3.One);
        if (model.Get<LookAtIK>() is { } solver)
        {
            (solver.Target, solver.Weight) = (Camera.Main?.Transform, _charaLookAtToggle[slot].IsOn ? 1 : 0);
        }

        return model;
    }

    private void SetFace(int slot, float smile, bool isHurt)
    {
        if (Filled(slot)?.Model?.Get<facialBehavaiourForBS>() is not { } driver)
        {
            return;
        }

        driver.setFacial?.LocalPosition = default;
        driver.sayCheese?.LocalPosition = new Vector3(0, smile, 0);

        // The driver has no control for a hurt face, so the animator shows it.
        driver.Get<CharaFacialController>()?.SetFacialPair(isHurt ? CharaFacialController.FacialType.FT_damage01 : default);
    }

    private void ResetLook(int slot)
    {
        if (Filled(slot) != null)
        {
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

        internal SceneTemplate? First => _charaObjects.FirstOrDefault();
    }

    private sealed class Slot
    {
        /// <summary>Index into the hero sets; -1 for none.</summary>
        public int Hero { get; set; } = -1;

        public int Pose { get; set; }
        public SceneObject? Model { get; set; }
        public string? Bank { get; set; }

        /// <summary>The voice of a model without lip sync.</summary>
        public SoundManager.PlaybackContext? Voice { get; set; }

        public void StopVoice()
        {
            Voice?.Stop();
            Model.Alive()?.Get<VayLipSync>()?.Player?.Latest?.Stop();
            Voice = null;
        }

        public void ReleaseVoice()
        {
            StopVoice();
            if (Bank != null)
            {
                Sounds?.UnloadBank(Bank);
                Bank = null;
            }
        }

        public void Clear()
        {
            ReleaseVoice();
            Model?.DestroyNow();
            (Hero, Pose, Model) = (-1, 0, null);
        }
    }
}
