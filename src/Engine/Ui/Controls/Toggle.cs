namespace Tempolane.Engine;

/// <summary>A switch. In a group only one is on: the others go off, and report it, before the new one reports.</summary>
public class Toggle : ValueControl<bool>, IPointerClick
{
    private bool _isOn;
    private bool _isInked;
    private Color _colorOff;
    private ToggleGroup? _group;

    [FromScene(Optional = true)]
    public bool IsOn
    {
        get => _isOn;
        set
        {
            if (IsLoading)
            {
                _isOn = value;
            }
            else
            {
                Set(value);
            }
        }
    }

    [FromScene(Optional = true)]
    public ToggleGroup? Group
    {
        get => _group;
        set
        {
            _group?.Members.Remove(this);
            _group = value;
            _group?.Members.Add(this);
        }
    }

    /// <summary>Shown while the toggle is on.</summary>
    [FromScene(Optional = true)]
    public SceneObject? ShownOn { get; set; }

    /// <summary>Shown while the toggle is off.</summary>
    [FromScene(Optional = true)]
    public SceneObject? ShownOff { get; set; }

    /// <summary>Drawn in <see cref="InkOn"/> while the toggle is on, such as a label that then stands on a bright plate.</summary>
    [FromScene(Optional = true)]
    public Graphic? Inked { get; set; }

    [FromScene(Optional = true)]
    public Color InkOn { get; set; }

    /// <summary>Raised by a press on a toggle that is on and stays on, as one of its group must.</summary>
    public ControlEvent PressedAgain { get; } = new();

    protected override bool Current => _isOn;

    private bool MustStayOn => _group is { IsActiveAndEnabled: true, MayAllBeOff: false };

    /// <summary>Changes display and value and nothing else, not even the group's other toggles.</summary>
    public override void SetSilently(bool value)
    {
        _isOn = value;
        Show();
    }

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (CanAct)
        {
            Press();
        }
    }

    protected override void OnWake()
    {
        base.OnWake();
        Show();
    }

    protected override void OnDestroy()
    {
        Group = null;
        PressedAgain.End();
        base.OnDestroy();
    }

    private void Press()
    {
        if (_isOn && MustStayOn)
        {
            PressedAgain.Raise();
        }
        else
        {
            Set(!_isOn);
        }
    }

    private void Set(bool value)
    {
        if (_isOn == value || (!value && MustStayOn))
        {
            return;
        }

        _isOn = value;
        if (value && _group is { IsActiveAndEnabled: true } group)
        {
            group.TurnOthersOff(this);
        }

        Show();
        Changed.Raise(value);
    }

    internal void TurnOff()
    {
        if (_isOn)
        {
            _isOn = false;
            Show();
            Changed.Raise(false);
        }
    }

    private void Show()
    {
        ShownOn.Alive()?.SetActive(_isOn);
        ShownOff.Alive()?.SetActive(!_isOn);
        if (_isInked != _isOn && Inked.Alive() is { } graphic)
        {
            _colorOff = _isOn ? graphic.Color : _colorOff;
            graphic.Color = _isOn ? InkOn : _colorOff;
            _isInked = _isOn;
        }
    }
}
