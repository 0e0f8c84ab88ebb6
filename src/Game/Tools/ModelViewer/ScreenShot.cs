/*
 * Ties three text fields to the screenshot settings. Initialize makes sure the text file exists
 * before reading it into the path field, then hooks up the edits: a finished path goes to the
 * file, a finished width or height to its property. The size starts at the canvas's screen size
 * and is not stored.
 */
using System.Globalization;
using Tempolane.Engine;

namespace Vay;

/// <summary>The viewer's settings for screenshots: a folder, which is remembered, and a size. Capturing is left to "--capture".</summary>
public sealed class ScreenShot
{
    public const string PathSavePath = "/Graphics/CHA";
    public const string SaveTextName = "/pathSaveText.txt";

    public IReadOnlyList<Camera> Cameras { get; private set; } = [];

    public int Width { get; private set; }

    public int Height { get; private set; }

    private static string FilePath => DataFolder.Path + PathSavePath + SaveTextName;

    public static void SavePathText(string text)
    {
        // Without the file, which Initialize creates, the text is dropped.
        if (File.Exists(FilePath))
        {
            DataFolder.Write(FilePath, text).Forget("Saving the screenshot folder");
        }
    }

    public void Initialize(List<Camera> cameras, TextField path, TextField width, TextField height)
    {
        Directory.CreateDirectory(DataFolder.Path + PathSavePath);
        if (!File.Exists(FilePath))
        {
            File.WriteAllText(FilePath, "");
        }

        path.Text = File.ReadAllText(FilePath);
        path.Ended.Add(SavePathText);
        (Cameras, Width, Height) = (cameras, (int)Canvas.ScreenSize.X, (int)Canvas.ScreenSize.Y);
        width.Ended.Add(text => Width = Parse(text) ?? Width);
        height.Ended.Add(text => Height = Parse(text) ?? Height);
    }

    public void CaptureScreen(bool isAlpha) { }

    /// <summary>
    /// Null makes the callers keep the size they have: "abc" or an empty text leaves a Width of
    /// 1920 at 1920.
    /// </summary>
    private static int? Parse(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : null;
}
