/*
 * Keeps one replaceable static slot for each kind of made-up data: cards, results, home and gacha.
 * A slot is null until somebody sets UseAsset, so readers must expect null, and a reset of the
 * statics empties it again.
 */
using Tempolane.Engine;

namespace Vay.Sandbox.Ingame;

// Made-up answers for trying screens without a server. Whoever sets up a trial publishes them.

[SceneData]
public sealed class DummyCardDataAsset
{
    public static DummyCardDataAsset? UseAsset { get; set; }

    /// <summary>
    /// A static constructor runs before the first access to UseAsset, so the reset is registered
    /// before a value can be set.
    /// </summary>
    static DummyCardDataAsset() => Statics.OnReset(() => UseAsset = null);
}

[SceneData]
public sealed class DummyResultDataAsset
{
    public static DummyResultDataAsset? UseAsset { get; set; }

    static DummyResultDataAsset() => Statics.OnReset(() => UseAsset = null);
}

[SceneData]
public sealed class DummyHomeDataAsset
{
    public static DummyHomeDataAsset? UseAsset { get; set; }

    static DummyHomeDataAsset() => Statics.OnReset(() => UseAsset = null);
}

[SceneData]
public sealed class DummyGachaDataAsset
{
    public static DummyGachaDataAsset? UseAsset { get; set; }

    static DummyGachaDataAsset() => Statics.OnReset(() => UseAsset = null);
}
