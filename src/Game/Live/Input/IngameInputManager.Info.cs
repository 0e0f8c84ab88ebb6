using System.Numerics;
using Tempolane.Engine;

namespace Vay.Ingame;

public sealed partial class IngameInputManager
{
    /// <summary>What one hand does at a moment.</summary>
    public interface IInputStatus
    {
        /// <summary>It was put down now.</summary>
        bool OnPressed { get; }

        bool Pressing { get; }
        bool OnReleased { get; }

        /// <summary>It flicked, by the threshold for flicks out of a longer touch.</summary>
        bool OnFlicked_NonBegan { get; }

        /// <summary>It flicked, by the threshold for flicks that begin with their press.</summary>
        bool OnFlicked_Began { get; }

        /// <summary>Degrees counter-clockwise from the right.</summary>
        float FlickAngle { get; }
    }

    /// <summary>What both hands do at a moment.</summary>
    public interface IInputInfo
    {
        /// <summary>The last finger that moved, −1 for none.</summary>
        int FingerId { get; }

        IInputStatus LeftStatus { get; }
        IInputStatus RightStatus { get; }
    }

    public sealed class InputStatus : IInputStatus
    {
        public bool OnPressed { get; set; }
        public bool Pressing { get; set; }
        public bool OnReleased { get; set; }
        public bool OnFlicked_NonBegan { get; set; }
        public bool OnFlicked_Began { get; set; }
        public float FlickAngle { get; set; }

        public void Reset()
        {
            OnPressed = Pressing = OnReleased = OnFlicked_NonBegan = OnFlicked_Began = false;
            FlickAngle = 0;
        }
    }

    public sealed class InputInfo : IInputInfo
    {
        /// <summary>How the present note splits the screen between the hands.</summary>
        public InputType _type;

        public InputStatus Left { get; } = new();
        public InputStatus Right { get; } = new();
        public int FingerId { get; set; } = -1;
        public IInputStatus LeftStatus => Left;
        public IInputStatus RightStatus => Right;

        public void Reset()
        {
            Left.Reset();
            Right.Reset();
            FingerId = -1;
        }

        /// <summary>The hand that a place on the screen belongs to: the halves lie side by side for notes of both hands, else the left hand has the upper one.</summary>
        public InputStatus GetInputStatus(Vector2 position)
        {
            var screen = Canvas.ScreenSize;
            return _type == InputType.Both || PlaysSideBySide
                ? position.X / screen.X < 0.5f ? Left : Right
                : position.Y / screen.Y < 0.5f ? Right : Left;
        }

        private static bool PlaysSideBySide =>
            PlayerController.Player?.DebugGameConfigUseCase.Model is { IngamePlayMode: ChartPlayer.PlayMode.UpDown };
    }
}
