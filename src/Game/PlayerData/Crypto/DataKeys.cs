using Tempolane.Engine;

namespace Vay.Crypto;

/// <summary>The keys of the player's files. They stand in the settings file "DataKeys.json".</summary>
public sealed class DataKeys
{
    private static DataKeys? _stored;

    public string playerFiles = "";
    public string masterCache = "";

    /// <summary>Without sound keys nothing is written, and old files stay as they are.</summary>
    public static DataKeys Current => _stored ?? Load();

    private static DataKeys Load()
    {
        var keys = new DataKeys();
        if (Assets.FindFile("DataKeys.json") is { } path)
        {
            PlainJson.Overwrite(keys, File.ReadAllText(path));
        }

        if (CryptoAes.IsKey(keys.playerFiles) && CryptoAes.IsKey(keys.masterCache))
        {
            _stored = keys;
        }
        else
        {
            Log.Once(LogLevel.Error, "DataKeys.json needs two keys of 16 letters each; nothing about the player is saved without them");
        }

        return keys;
    }
}
