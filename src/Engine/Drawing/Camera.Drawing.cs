using System.Numerics;

namespace Tempolane.Engine;

public sealed partial class Camera
{
    /// <summary>What the camera draws into at this moment: for the hooks that run while it draws.</summary>
    public RenderTarget? Drawn { get; private set; }

    private (RenderTarget? Target, int Width, int Height, int Frame) _finished;

    /// <summary>Draws now, whether the camera is switched on or not. Each frame does this by itself for those that are.</summary>
    public void Draw()
    {
        if (GraphicsDevice.Current is not { } device)
        {
            return;
        }

        var shown = Target ?? device.Screen;
        _post?.Blend();
        DrawWithEffects(device, shown);
        _post?.Apply(device, this, shown);
    }

    /// <summary>For a still camera: whether its picture is as it was left. If not, it counts as drawn in this frame.</summary>
    /// <param name="changedInFrame">When its canvases last changed.</param>
    internal bool KeepsPicture(int changedInFrame)
    {
        if (!IsStill || Target == null)
        {
            return false;
        }

        var isSame = (_finished.Target, _finished.Width, _finished.Height) == (Target, Target.Width, Target.Height);
        if (isSame && _finished.Frame - changedInFrame >= Canvas.RestingFrames)
        {
            return true;
        }

        _finished = (Target, Target.Width, Target.Height, GameTime.Frame);
        return false;
    }

    private void DrawWithEffects(GraphicsDevice device, RenderTarget shown)
    {
        var samples = Target == null ? Math.Min(Samples, device.MostSamples) : 0;
        var (width, height) = (Scaled(shown.Width), Scaled(shown.Height));
        if (samples == 0 && CountActive() == 0 && width == shown.Width && height == shown.Height)
        {
            Draw(device, shown, Clear, Background);
            shown.Finish();
            return;
        }

        // A picture of its own, laid over what is there unless it covers everything.
        var covers = Clear == CameraClear.Color;
        var drawn = device.Rent(width, height, depth: true, samples);
        Draw(device, drawn, CameraClear.Color, covers ? Background : Color.Clear);
        if (covers && IsDepthNeeded())
        {
            device.CopyDepth(drawn, shown);
        }

        var left = CountActive();
        foreach (var effect in Effects)
        {
            if (!effect.IsActive)
            {
                continue;
            }

            // The last effect may draw straight into the destination.
            if (--left == 0 && covers)
            {
                effect.Apply(device, drawn, shown);
                device.Return(drawn);
                return;
            }

            var next = device.Rent(width, height, depth: false);
            effect.Apply(device, drawn, next);
            device.Return(drawn);
            drawn = next;
        }

        device.Lay(drawn, shown, covers);
        device.Return(drawn);

        int CountActive()
        {
            var count = 0;
            foreach (var effect in Effects)
            {
                count += effect.IsActive ? 1 : 0;
            }

            return count;
        }

        int Scaled(int size) => Math.Max(1, (int)MathF.Round(size * Math.Clamp(Resolution, 0.01f, 1)));
    }

    private void Draw(GraphicsDevice device, RenderTarget target, CameraClear clear, Color background)
    {
        var pass = device.BeginPass();
        var (list, painter) = pass;
        list.Begin(this);
        Renderer.CollectAll(list);
        painter.Prepare(list);
        Drawn = target;
        target.Bind(device);
        if (clear != CameraClear.Nothing)
        {
            target.Clear(background, color: clear == CameraClear.Color);
        }

        var frame = Describe(target);
        var isMirrored = IsMirrored();
        Begin();
        Run(BeforeOpaque);
        painter.DrawSolid(list);
        Run(BeforeTransparent);
        painter.DrawTransparent(list);
        Run(AfterEverything);
        device.State.FlipFront(false);
        Drawn = null;
        device.EndPass(pass);

        void Run(List<Action<Camera>> hooks)
        {
            if (hooks.Count > 0)
            {
                foreach (var hook in hooks)
                {
                    try
                    {
                        hook(this);
                    }
                    catch (Exception failure)
                    {
                        Log.Once(LogLevel.Error, $"{this}: a hook of its pass failed: {failure}");
                    }
                }

                // A hook may have drawn elsewhere.
                Begin();
            }
        }

        void Begin()
        {
            target.Bind(device);
            painter.SetFrame(in frame);
            device.State.FlipFront(isMirrored);
        }
    }

    /// <summary>Whether the view shows a mirror image: then triangles run the other way round.</summary>
    private bool IsMirrored()
    {
        var view = View;
        var (x, y, z) = (new Vector3(view.M11, view.M12, view.M13), new Vector3(view.M21, view.M22, view.M23), new Vector3(view.M31, view.M32, view.M33));
        return Vector3.Dot(Vector3.Cross(x, y), z) > 0;
    }

    private FrameBlock Describe(RenderTarget target)
    {
        var frame = new FrameBlock
        {
            ViewProjection = ViewProjection,
            View = View,
            Camera = new Vector4(Transform.Position, IsOrthographic ? 0 : 1),
            Time = new Vector4((float)(GameTime.Now % 3600), GameTime.Delta, Surroundings.Beat, 0),
            Screen = new Vector4(target.Width, target.Height, 1f / target.Width, 1f / target.Height),
        };
        Surroundings.Describe(ref frame);
        return frame;
    }
}
