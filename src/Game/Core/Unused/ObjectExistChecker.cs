/*
 * Writes one log entry on its first frame and changes nothing in the scene.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Tells the log where a rectangle stands when it first appears.</summary>
public sealed class ObjectExistChecker : Component
{
    protected override void OnFirstFrame()
    {
        // The report reads Rect, so an object without one is passed over silently.
        if (!Object.HasRect)
        {
            return;
        }

        var area = Rect.Area;
        // The area's Y is printed as the bottom edge; a missing parent leaves its name blank.
        Log.Info($"Object Exist.\nName:{Name}\nParent:{Transform.Parent?.Name}\nPosition:x{Transform.Position.X} y{Transform.Position.Y}\n"
            + $"Rect:offsetMin{Rect.OffsetMin} offsetMax{Rect.OffsetMax}\nRect:Left{area.X} Top{area.Top} Right{area.Right} Bottom{area.Y}");
    }
}
