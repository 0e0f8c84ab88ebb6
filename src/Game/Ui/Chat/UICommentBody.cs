/*
 * Moves a text to the left frame by frame and tells through CurrentState how far it has come. Run
 * only stores the message and the start; the next update measures the text, and later updates move
 * it until it reaches Goal. Another Run starts the same body over.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>One comment that runs from right to left; a longer one runs faster.</summary>
public sealed class UICommentBody : Component
{
    private const float DefaultSpeed = 500;
    private const float SpeedPerWidth = 0.25f;

    [FromScene] private UIText _body;
    private float _speed;
    private float _canvasWidth;
    private float _moveLength;
    private Vector3 currentPos;

    public enum State
    {
        Idle,
        Initialize,
        Run,
        Goal,
    }

    public State CurrentState { get; private set; }

    public void Run(string message, float canvasWidth, float yPos)
    {
        CurrentState = State.Initialize;
        _canvasWidth = canvasWidth;
        _body.Rich = false;
        _body.Text = message;
        Transform.LocalPosition = currentPos = new Vector3(0, yPos, 0);
    }

    protected override void OnUpdate()
    {
        if (CurrentState == State.Initialize)
        {
            // The way is the canvas plus the text's own width: 300 on a canvas of 1000 gives 1300,
            // at 500 + 300 * 0.25 = 575 a second.
            _moveLength = _body.PreferredWidth + _canvasWidth;
            _speed = DefaultSpeed + _body.PreferredWidth * SpeedPerWidth;
            CurrentState = State.Run;
        }
        else if (CurrentState == State.Run)
        {
            currentPos.X -= _speed * GameTime.Delta;
            Transform.LocalPosition = currentPos;
            if (currentPos.X < -_moveLength)
            {
                CurrentState = State.Goal;
            }
        }
    }
}
