/*
 * Runs a real GameHost with an offscreen window and checks its answers to window events, F11, the
 * end of the session and quitting. Run gives each test its own thread, data folder and host.
 * Happen queues an SDL event and runs one frame, after which the effect must show.
 */
using System.Runtime.ExceptionServices;
using SDL;
using Tempolane.Engine;
using Xunit;
using static SDL.SDL3;

namespace Tempolane.Tests.Platform;

public unsafe class GameHostTests
{
    [Fact]
    public void A_minimised_game_is_silent_and_undrawn_until_it_is_restored() => Run(_ =>
    {
        var sound = AudioSystem.Current.Device;
        Happen(new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED });
        Assert.Equal((true, true), (sound.IsPaused, FrameDrawing.IsSuspended));
        Happen(new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_WINDOW_RESTORED });
        Assert.Equal((false, false), (sound.IsPaused, FrameDrawing.IsSuspended));
    });

    [Fact]
    public void The_next_start_knows_whether_the_game_filled_the_screen() => Run(host =>
    {
        foreach (var isFull in (bool[])[true, false])
        {
            Happen(new SDL_Event { key = new SDL_KeyboardEvent { type = SDL_EventType.SDL_EVENT_KEY_DOWN, key = SDL_Keycode.SDLK_F11, down = true } });
            // The mark is a file that the first press creates and the second removes. Flushing
            // makes sure this has reached the disk before the check.
            DataFolder.Flush();
            Assert.Equal((isFull, isFull), (host.Window.IsFullScreen, File.Exists(GameHost.FullScreenMark)));
        }
    });

    [Fact]
    public void The_end_of_the_session_saves_what_open_screens_hold() => Run(host =>
    {
        var settings = Path.Combine(DataFolder.Path, "settings");
        host.Leaving = () => DataFolder.Save(settings, () => "changed"u8.ToArray());
        // No frame or flush follows, so the save must be complete when this call returns.
        SessionEnd.Report();
        Assert.True(File.Exists(settings));
    });

    [Fact]
    public void A_closed_window_waits_for_its_scenes_but_not_for_ever() => Run(host =>
    {
        var steps = new List<string>();
        host.Settling = () => Wait.Until(() =>
        {
            steps.Add("settled");
            return true;
        });
        host.Leaving = () =>
        {
            steps.Add("left");
            // This task never completes. That Run returns at all shows that the host stops waiting
            // at some point.
            return new TaskCompletionSource().Task;
        };
        host.Quit();
        host.Run();
        Assert.Equal(["settled", "left"], steps);
    });

    private static void Happen(SDL_Event change)
    {
        // SDL copies the event into its queue, so a pointer to the parameter is enough.
        SDL_PushEvent(&change);
        Loop.Current.RunFrame(1 / 60.0);
    }

    /// <summary>A window of its own belongs to a thread of its own.</summary>
    private static void Run(Action<GameHost> body)
    {
        var data = Directory.CreateTempSubdirectory("tempolane-");
        ExceptionDispatchInfo? failure = null;
        var thread = new Thread(() =>
        {
            try
            {
                FreshGame.Start();
                DataFolder.Path = data.FullName;
                using var host = new GameHost(new LaunchOptions { Offscreen = true });
                body(host);
            }
            catch (Exception exception)
            {
                // Unhandled on this thread, the exception would end the whole test process. The
                // caller throws it again after the join, with its stack trace.
                failure = ExceptionDispatchInfo.Capture(exception);
            }
            finally
            {
                FreshGame.Start();
            }
        });
        thread.Start();
        thread.Join();
        data.Delete(recursive: true);
        failure?.Throw();
    }
}
