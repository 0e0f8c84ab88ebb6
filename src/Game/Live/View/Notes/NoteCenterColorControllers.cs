/*
 * Switches a note's centre objects on and off to match the fever and, in one of the two
 * controllers, the hand. A note's setup calls Init and then SetInputType, and UpdateAsset follows
 * while the note is shown. Both controllers remember the last fever state, so the objects are
 * touched again only when it changes.
 */
using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Shows the middle of a note in the colours of the hand that it asks for, and of the fever.</summary>
public abstract class NoteCenterColorControllerBase : Component
{
    public abstract void Init();

    public abstract void SetInputType(InputType inputType);

    public abstract void UpdateAsset(bool inFever);
}

/// <summary>The same for every hand.</summary>
public sealed class NoteCenterColorController : NoteCenterColorControllerBase
{
    [FromScene(Optional = true)] private SceneObject? _centerObject;
    [FromScene(Optional = true)] private SceneObject? _feverObject;

    private bool _inFever;

    /// <summary>
    /// Bypasses the comparison in SetFeverState, so a note that is used again gets its normal look
    /// whatever state it was left in.
    /// </summary>
    public override void Init() => ActivateGlows(inFever: false);

    public override void SetInputType(InputType inputType)
    {
    }

    public override void UpdateAsset(bool inFever) => SetFeverState(inFever);

    public void SetFeverState(bool inFever)
    {
        if (inFever != _inFever)
        {
            ActivateGlows(inFever);
        }
    }

    public void ActivateGlows(bool inFever)
    {
        _inFever = inFever;
        // Either object may be absent, and then that state simply shows nothing here.
        _centerObject?.SetActive(!inFever);
        _feverObject?.SetActive(inFever);
    }
}

/// <summary>A look for each hand. The play mode with an upper and a lower hand has looks of its own.</summary>
public sealed class TapNoteCenterColorController : NoteCenterColorControllerBase
{
    [FromScene] private SceneObject[] _centerObjects = [];
    [FromScene] private SceneObject[] _feverObjects = [];
    [FromScene] private SceneObject[] _debagCenterObjects = [];
    [FromScene] private SceneObject[] _debagFeverObjects = [];

    private InputType _inputType;
    private bool _inFever;

    /// <summary>The play mode of the last note that was set up.</summary>
    public ChartPlayer.PlayMode MyChartPlayer { get; private set; }

    public override void Init()
    {
        _inFever = false;
        SetInputType(InputType.Either);
    }

    public override void SetInputType(InputType inputType)
    {
        // Kept because a later change of fever has to pick the look again without being told the
        // hand.
        _inputType = inputType;
        // The mode is read anew at each setup; without a player or model the previous value stays.
        MyChartPlayer = PlayerController.Player?.DebugGameConfigUseCase.Model?.IngamePlayMode ?? MyChartPlayer;
        ActivateGlows(_inputType, _inFever);
    }

    public override void UpdateAsset(bool inFever) => SetFeverState(inFever);

    public void SetFeverState(bool inFever)
    {
        if (inFever != _inFever)
        {
            _inFever = inFever;
            ActivateGlows(_inputType, inFever);
        }
    }

    public void ActivateGlows(InputType inputType, bool inFever)
    {
        // The pattern covers both hands, so this is true only in the UpDown mode and only for Left
        // or Right. Other input types keep the ordinary looks even there.
        var upDown = MyChartPlayer == ChartPlayer.PlayMode.UpDown && inputType is InputType.Left or InputType.Right;
        Show(_centerObjects, upDown || inFever ? -1 : (int)inputType);
        Show(_feverObjects, upDown || !inFever ? -1 : (int)inputType);
        // At most one of the four arrays shows something; the others get -1, which matches no
        // index. These two arrays are indexed one lower than the ordinary ones, so an input type
        // with value 2 picks entry 1.
        Show(_debagCenterObjects, upDown && !inFever ? (int)inputType - 1 : -1);
        Show(_debagFeverObjects, upDown && inFever ? (int)inputType - 1 : -1);
    }

    private static void Show(SceneObject[] looks, int shown)
    {
        for (var i = 0; i < looks.Length; i++)
        {
            // Every entry is set, so the look shown before goes off in the same pass. An index
            // beyond the array hides them all instead of failing.
            looks[i].SetActive(i == shown);
        }
    }
}
