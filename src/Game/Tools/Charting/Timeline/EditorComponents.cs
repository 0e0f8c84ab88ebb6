/*
 * Gives scene objects component types to be told apart by. Preview notes split into point and
 * range notes, with long notes as a narrower kind of range, so a lookup by a base type also finds
 * the kinds derived from it.
 */
using Tempolane.Engine;

namespace Vay.ChartBuilder;

// Components that mark the objects of an editor's scene. They have no data and no behaviour.

public sealed class ChartBuilderController : Component;

public sealed class ChartBuilderPreviewPlayer : Component;

public sealed class Palette : Component;

public abstract class PreviewNoteAssetBase : Component;

public abstract class PreviewPointNoteAssetBase : PreviewNoteAssetBase;

public abstract class PreviewRangeNoteAssetBase : PreviewNoteAssetBase;

public abstract class PreviewLongNoteAssetBase : PreviewRangeNoteAssetBase;

public class PreviewTapNoteAsset : PreviewPointNoteAssetBase;

public class PreviewFlickNoteAsset : PreviewPointNoteAssetBase;

public sealed class PreviewAdlibTapNoteAsset : PreviewTapNoteAsset;

public sealed class PreviewSkillTapNoteAsset : PreviewTapNoteAsset;

public sealed class PreviewSkillFlickNoteAsset : PreviewFlickNoteAsset;

public sealed class PreviewHoldNoteAsset : PreviewLongNoteAssetBase;

public sealed class PreviewHoldFlickNoteAsset : PreviewLongNoteAssetBase;

/// <summary>
/// Derives from the range base directly, so a lookup for long notes does not find it.
/// </summary>
public sealed class PreviewRepeatedlyNoteAsset : PreviewRangeNoteAssetBase;

public sealed class PreviewScratchNoteAsset : PreviewRangeNoteAssetBase;

/// <summary>
/// Stands outside PreviewNoteAssetBase, so a lookup for notes does not return their end marks.
/// </summary>
public class PreviewRangeNoteEndAssetBase : Component;

public sealed class PreviewHoldFlickEndNoteAsset : PreviewRangeNoteEndAssetBase;
