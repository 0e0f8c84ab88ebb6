using Tempolane.Engine;

namespace Vay;

public static partial class ServerDataSave
{
    /// <summary>Copies the store's files into a new numbered folder beside it, which is whole and on the disk when this ends.</summary>
    public static async Task BackUpAsync()
    {
        await WaitForWrites();
        if (!Directory.Exists(FolderPath))
        {
            return;
        }

        var copy = Enumerable.Range(1, int.MaxValue).Select(number => $"{FolderPath}.backup{number}").First(path => !Directory.Exists(path));
        await Task.Run(() =>
        {
            var part = copy + ".part";
            Directory.CreateDirectory(part);
            foreach (var file in Directory.GetFiles(FolderPath, "*.json"))
            {
                File.Copy(file, Path.Combine(part, Path.GetFileName(file)), overwrite: true);
            }

            DataFolder.PutFolderInPlace(part, copy);
        });
    }
}
