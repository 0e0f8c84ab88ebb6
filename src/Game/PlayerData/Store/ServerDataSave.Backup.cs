using Tempolane.Engine;

namespace Vay;

public static partial class ServerDataSave
{
    /// <summary>Copies the store's files into a new numbered folder beside it.</summary>
    public static async Task BackUpAsync()
    {
        await WaitForWrites();
        if (!Directory.Exists(FolderPath))
        {
            return;
        }

        var copy = Enumerable.Range(1, int.MaxValue).Select(number => $"{FolderPath}.backup{number}").First(path => !Directory.Exists(path));
        Directory.CreateDirectory(copy);
        foreach (var file in Directory.GetFiles(FolderPath, "*.json"))
        {
            File.Copy(file, Path.Combine(copy, Path.GetFileName(file)));
        }
    }
}
