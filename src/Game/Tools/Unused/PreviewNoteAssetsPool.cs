/*
 * Declares an empty sealed class, with no state or behaviour.
 */
namespace Vay.ChartBuilder;

public sealed class PreviewNoteAssetsPool;
