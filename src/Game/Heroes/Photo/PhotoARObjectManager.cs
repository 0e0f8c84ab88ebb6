/*
 * Connects the buttons, toggles and gestures of the photo mode to the placed room. The first frame
 * fills the menus, closes them and subscribes the controls, but their handlers act only once
 * SetRoot has supplied a room, because OnClick and OnChange filter on _root. A select button opens
 * a menu for one hero slot, and the menu reports the choice to an OnSelect method. The control
 * toggles decide which transformers are attached, and rotation, pinch and pan then go to those.
 * The stage has its own menu and at most one spawned object.
 */
using System.Numerics;
using R3;
using Tempolane.Engine;

namespace Vay;

/// <summary>Owns the stage and the heroes in the room, and wires the menus and controls that arrange them.</summary>
public sealed partial class PhotoARObjectManager : Component
{
    /// <summary>
    /// The transformers whose control toggle is on. OnPan walks this list, while rotation and pinch
    /// reach the transformers directly through the gesture events.
    /// </summary>
    private readonly List<PhotoARObjectTransformer> _attached = [];

    [FromScene] private List<SceneTemplate?> _stageObjects = [];
    [FromScene] private PhotoARObjectMenuBase _stageMenu;
    [FromScene] private PhotoARObjectMenuChara _charaMenu;
    [FromScene] private PhotoARObjectMenuCostume _costumeMenu;
    [FromScene] private PhotoARObjectMenuPose _poseMenu;
    [FromScene] private PhotoARObjectMenuPose _facialMenu;
    [FromScene] private PhotoARObjectMenuPose _voiceMenu;
    [FromScene] private SceneObject _menuRoot;
    [FromScene] private GestureKit _gestures;
    [FromScene] private UIButton _stageSelectButton;
    [FromScene] private UIButton _backgroundButton;
    [FromScene] private UIButton _worldTransResetButton;
    [FromScene] private Toggle _worldControlToggle;
    [FromScene] private Toggle _moveYToggle;
    [FromScene] private List<UIButton> _charaSelectButton = [];
    [FromScene] private List<UIButton> _poseSelectButton = [];
    [FromScene] private List<UIButton> _costumeSelectButton = [];
    [FromScene] private List<UIButton> _facialSelectButton = [];
    [FromScene] private List<UIButton> _voiceButton = [];
    [FromScene] private List<UIButton> _charaTransResetButton = [];
    [FromScene] private List<UIButton> _editResetButton = [];
    [FromScene] private List<Toggle> _charaControlToggle = [];
    [FromScene] private List<Toggle> _charaLookAtToggle = [];

    private PhotoARRootObject? _root;
    /// <summary>
    /// Still refers to the destroyed object after the stage is removed, so it is read through
    /// Alive().
    /// </summary>
    private SceneObject? _spawnedStage;

    public void SetRoot(PhotoARRootObject root)
    {
        _root = root;
        _menuRoot.SetActive(true);
    }

    /// <summary>Hides the menus of the hero slots.</summary>
    public void AllMenuOff()
    {
        foreach (var menu in (PhotoARObjectMenuBase[])[_charaMenu, _costumeMenu, _poseMenu, _facialMenu, _voiceMenu])
        {
            menu.Object.SetActive(false);
        }
    }

    public void CloseLists()
    {
        AllMenuOff();
        _stageMenu.Object.SetActive(false);
    }

    /// <summary>Index 0 removes the stage.</summary>
    public void OnSelectStage(int index)
    {
        if (index == 0)
        {
            _spawnedStage.Alive()?.DestroyNow();
        }
        else
        {
            // Entry 0 of the menu stands for no stage, which shifts the others by one: entry 3
            // spawns _stageObjects[2].
            SpawnStage(index - 1, _root?.StageSlot);
        }

        _stageMenu.Object.SetActive(false);
    }

    public void SpawnStage(int index, Transform? parent)
    {
        // An index outside the list leaves the present stage standing. A null entry inside it
        // destroys the stage and spawns none.
        if (index >= 0 && index < _stageObjects.Count)
        {
            _spawnedStage.Alive()?.DestroyNow();
            _spawnedStage = _stageObjects[index]?.Instantiate(parent);
        }
    }

    protected override void OnFirstFrame()
    {
        _stageMenu.InitMenu(_stageObjects, OnSelectStage);
        // Has to come before the hero menu is filled from this list. Each set is represented by
        // its first object.
        _charaObjects = _charaSet.ConvertAll(set => set._charaObjects.FirstOrDefault());
        _charaMenu.InitMenu(_charaObjects, OnSelectChara);
        _poseMenu.InitMenu([.. _posesNames.Select(name => MasterManager.GetFixedText(name))], OnSelectPose);
        _facialMenu.InitMenu(_faces, OnSelectFacial);
        _voiceMenu.InitMenu(["Voice1", "Voice2", "Voice3"], OnSelectVoice);
        CloseLists();
        // SetRoot may already have run before this frame, so the menu root must not simply be
        // hidden.
        _menuRoot.SetActive(_root != null);

        OnClick(_stageSelectButton, _ => _stageMenu.Object.SetActive(!_stageMenu.Object.ActiveSelf));
        OnClick(_backgroundButton, _ => _spawnedStage.Alive()?.SetActive(!_spawnedStage!.ActiveSelf));
        OnClick(_worldTransResetButton, root => root.WorldTransformer.ResetTransform());
        OnChange(_worldControlToggle, (root, isOn) => SetAttached(root.WorldTransformer, isOn));
        for (var slot = 0; slot < SlotCount; slot++)
        {
            SubscribeSlot(slot);
        }
    }

    /// <summary>
    /// Takes the slot as a parameter so that its lambdas keep their own number. Written inside the
    /// for loop, they would share the loop variable and read SlotCount once it ends. The control
    /// lists need at least SlotCount entries, or the indexing throws.
    /// </summary>
    private void SubscribeSlot(int slot)
    {
        OnClick(_charaSelectButton[slot], _ => ToggleMenu(_charaMenu, slot));
        OnClick(_costumeSelectButton[slot], _ => ToggleCostumeMenu(slot));
        OnClick(_poseSelectButton[slot], _ => ToggleMenu(_poseMenu, slot));
        OnClick(_facialSelectButton[slot], _ => ToggleMenu(_facialMenu, slot));
        OnClick(_voiceButton[slot], _ => ToggleMenu(_voiceMenu, slot));
        OnClick(_charaTransResetButton[slot], root => root.CharaTransformer[slot].ResetTransform());
        OnClick(_editResetButton[slot], _ => ResetLook(slot));
        OnChange(_charaControlToggle[slot], (root, isOn) => SetAttached(root.CharaTransformer[slot], isOn));
        OnChange(_charaLookAtToggle[slot], (_, isOn) => _lookAtIK[slot]?.Weight = isOn ? 1 : 0);
    }

    private void OnClick(UIButton button, Action<PhotoARRootObject> action) =>
        button.OnAcceptedClickAsObservable().Where(_ => _root != null).Subscribe(_ => action(_root!)).AddTo(this);

    /// <summary>
    /// A value that arrives before there is a room is dropped, not kept for later.
    /// </summary>
    private void OnChange(Toggle toggle, Action<PhotoARRootObject, bool> action) =>
        toggle.Values().Where(_ => _root != null).Subscribe(isOn => action(_root!, isOn)).AddTo(this);

    private void ToggleMenu(PhotoARObjectMenuChara menu, int slot)
    {
        // Read before AllMenuOff, which hides this menu too; read afterwards, it would be false
        // and a click could never close the menu.
        var wasShown = menu.Object.ActiveSelf;
        AllMenuOff();
        menu.SetSlot(slot);
        menu.Object.SetActive(!wasShown);
    }

    private void ToggleCostumeMenu(int slot)
    {
        // A negative index points to no hero set, so there are no costumes to list and the click
        // only closes the menus.
        if (charaSelectIndex[slot] < 0)
        {
            AllMenuOff();
            return;
        }

        // The entries depend on the hero now chosen for the slot, so the old ones are cleared and
        // the menu is filled anew.
        _costumeMenu.ClearMenu();
        _costumeMenu.InitMenu(_charaSet[charaSelectIndex[slot]]._charaObjects, OnSelectCharaCostume);
        ToggleMenu(_costumeMenu, slot);
    }

    private void SetAttached(PhotoARObjectTransformer transformer, bool isAttached)
    {
        // Detaching first makes repeated calls harmless: switching on twice still leaves one list
        // entry and one handler per event, so a gesture is not applied twice. Removing something
        // absent does nothing.
        _attached.Remove(transformer);
        _gestures.Rotation -= transformer.Rotate;
        _gestures.Pinch -= transformer.Scale;
        if (isAttached)
        {
            _attached.Add(transformer);
            _gestures.Rotation += transformer.Rotate;
            _gestures.Pinch += transformer.Scale;
        }

        // Pan has one handler for the whole list. Detaching one of two transformers keeps it, and
        // detaching the last removes it.
        _gestures.Pan -= OnPan;
        if (_attached.Count > 0)
        {
            _gestures.Pan += OnPan;
        }
    }

    private void OnPan(Vector2 pan)
    {
        foreach (var transformer in _attached)
        {
            if (_moveYToggle.IsOn)
            {
                transformer.MoveY(pan);
            }
            else
            {
                transformer.Move(pan);
            }
        }
    }
}
