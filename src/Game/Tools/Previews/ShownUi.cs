using Tempolane.Engine;

namespace Vay;

/// <summary>Reads what the user interface shows, for previews and tests.</summary>
public static class ShownUi
{
    private const float Invisible = 0.01f;

    /// <summary>Every object that is switched on and not faded out, those of the topmost canvas first.</summary>
    public static List<SceneObject> Objects() => [.. Canvas.TopmostFirst().SelectMany(canvas => Below(canvas.Object)).Distinct()];

    /// <summary>The object and what lies below it, as far as it is shown.</summary>
    public static IEnumerable<SceneObject> Below(SceneObject root) => root.IsAlive() && root.IsActive
        ? root.GetAllInChildren<RectTransform>().Select(rect => rect.Object).Where(one => one.IsAlive() && !IsFadedOut(one))
        : [];

    public static IEnumerable<RichText> Texts(IEnumerable<SceneObject> objects) =>
        objects.Select(one => one.Get<RichText>()).OfType<RichText>().Where(text => text.IsActiveAndEnabled && text.Alpha > Invisible && text.CharacterCount > 0);

    /// <summary>One line for each shown text that runs over its box or is still an id.</summary>
    public static IEnumerable<string> TextFaults()
    {
        foreach (var text in Texts(Objects()))
        {
            if (text.IsOverflowing && !Scrolls(text.Object))
            {
                yield return FormattableString.Invariant(
                    $"The text \"{text.PlainText}\" overflows {text.Object.Path}: the box is {text.Rect.Width:0} x {text.Rect.Height:0}, it needs {text.PreferredWidth:0} in one line or a height of {text.PreferredHeight:0}");
            }
            else if (text.Text.StartsWith("TXT_", StringComparison.Ordinal))
            {
                yield return $"{text.Object.Path} shows the id \"{text.Text}\" in place of a text";
            }
        }
    }

    private static bool Scrolls(SceneObject text) =>
        text.GetInParents<TextField>() != null || text.GetInParents<UIAutoScrollText>() != null || text.GetInParents<TextScroller>() != null;

    private static bool IsFadedOut(SceneObject one)
    {
        for (var at = one.Transform; at != null; at = at.Parent)
        {
            if (at.Object.Get<AlphaGroup>() is { } group && (group.Alpha <= Invisible || group.IgnoreParents))
            {
                return group.Alpha <= Invisible;
            }
        }

        return false;
    }
}
