/*
 * Makes one random move per call. Prompts about leaving the game are answered first, through Press
 * and Tap, which settle. Any other move is raw input on Player, so the next one may cross what it
 * started. _pressed lasts as long as the fixture and steers later choices.
 */
using System.Numerics;
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests;

// A player who tries everything. TEST_SEED chooses another one.
public abstract partial class ScreenFixture
{
    /// <summary>
    /// Escape stands here twice, so it has two chances in eight.
    /// </summary>
    private static readonly Key[] RandomKeys = [Key.Left, Key.Right, Key.Up, Key.Down, Key.Tab, Key.Return, Key.Escape, Key.Escape];
    private readonly Dictionary<string, int> _pressed = [];

    protected Random Random { get; init; } = new(TestOrder.Seed);

    /// <summary>Presses whatever is within reach, and waits for nothing.</summary>
    protected void PressAnything()
    {
        if (TopDialog != null && Texts().Contains(MasterManager.GetText("TXT_UI@Home_QuitApplication")))
        {
            Press(Key.Escape);
            return;
        }

        if (CanTap("AppCloseWindow/Stay"))
        {
            Tap("AppCloseWindow/Stay");
            return;
        }

        var targets = FocusTargets.All().Where(target => FocusTargets.TouchPoint(target) != null).ToList();
        if (targets.Count == 0 || Random.Next(6) == 0)
        {
            var key = RandomKeys[Random.Next(RandomKeys.Length)];
            Log.Info($"Key {key}");
            Player.Key(key);
            return;
        }

        // What was pressed least comes first, so that the player gets far.
        var chosen = targets.MinBy(target => _pressed.GetValueOrDefault(target.Path) + Random.NextDouble() * 3)!;
        // The random part stays below 3, so a target pressed three times more than another in
        // reach cannot be chosen: 0 + 2.9 still comes before 3 + 0.
        _pressed[chosen.Path] = _pressed.GetValueOrDefault(chosen.Path) + 1;
        Log.Info($"Tap {chosen.Path}");
        Player.Tap(FocusTargets.TouchPoint(chosen) ?? Vector2.Zero);
        if (EventSystem.Keyboard != null)
        {
            Player.Type(((string[])["Wren", "<b>{0}</b>", " ", "12345", string.Concat(Enumerable.Repeat("é😀", 90))])[Random.Next(5)]).Key(Key.Return);
        }
    }
}
