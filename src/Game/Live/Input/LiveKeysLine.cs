using Tempolane.Engine;

namespace Vay.Ingame;

/// <summary>Tells on its text which keys play notes, as the live's settings have them.</summary>
public sealed class LiveKeysLine : Component
{
    protected override void OnEnable()
    {
        var keys = IngameSettingsAsset.UseAsset?.Keys ?? new LiveKeys();
        Get<RichText>()!.Text = TextFormat.Of("TXT_UI@Matching_Keys", Names(keys.Left), Names(keys.Right), Names(keys.LeftFlick), Names(keys.RightFlick));
    }

    private static string Names(List<Key> keys) => string.Join(' ', keys.Where(static key => key is not (Key.Left or Key.Right)).Select(KeyPlaces.Label));
}
