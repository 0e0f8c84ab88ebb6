/*
 * Writes looks, each a set of textures and numbers, into the one material of the side screens.
 * Initialize resets the schedule, looks up the shader ids, prepares the scheduled looks on copies
 * and starts loading the default look. UpdateByBeatSync then writes each entry as it falls due,
 * and a seek goes back to the default and lets the next update replay the schedule. Every write
 * ends in ST_101 or ST_102, which hold the ids for the two kinds of look.
 */
using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay.Ingame;

/// <summary>Fills the screens beside the main monitor: first with a default look, then with the looks of the song's schedule.</summary>
public sealed class SideScreenController : Component, IMusicFollower
{
    private const string DefaultAssetName = "DefaultSideMonitorSettingsAsset";

    /// <summary>Our shader draws both kinds of look; this property says which.</summary>
    private static readonly int ShowsSheet = ShaderProperty.Id("_ShowsSheet");
    internal static readonly int Ground = ShaderProperty.Id("_Ground");

    [FromScene(Optional = true)] private Material? _sideScreenMaterial;
    [FromScene(Optional = true)] private SideGraphicData.StageType _stageType = SideGraphicData.StageType._101;

    private readonly GraphicParams _graphicParams = new();
    private IReadOnlyList<SideMonitorData>? _sideDataList;
    /// <summary>
    /// Index of the next entry to apply; those before it have been dealt with.
    /// </summary>
    private int _currentIndex;
    private DefaultSideMonitorSettingAsset? _defaultSideMonitorData;
    /// <summary>
    /// Keeps a default look that finishes loading late from covering a scheduled one.
    /// </summary>
    private bool _hasScheduledLook;

    public SideGraphicData.StageType StageType => _stageType;

    public void Initialize(IReadOnlyList<SideMonitorData> sideDataList)
    {
        (_sideDataList, _currentIndex, _hasScheduledLook) = (sideDataList, 0, false);
        // The ids must be there before PrepareLooks or the loaded defaults write through them.
        _graphicParams.SetupShaderNameIds();
        _sideScreenMaterial?.Reserve(StageSchedule.Capacity);
        PrepareLooks(sideDataList);
        LoadDefaults().Forget("The side screens' default look");
    }

    /// <summary>Dyes the landscape, and the ground behind the sprite sheets, in the song's colour.</summary>
    public void SetGround(Color color) => _sideScreenMaterial?.SetColor(Ground, color);

    public void UpdateByBeatSync(float musicSecond)
    {
        // Entries must be in ascending order of second, because _currentIndex counts the applied
        // ones. Several can be due at once and are written in turn, so the last one stands: with
        // entries at 0, 10 and 20, a first update at 12 writes two and leaves the index at 2. With
        // a null list the comparison is false and the loop is skipped.
        for (var i = _currentIndex; i < _sideDataList?.Count; i++)
        {
            if (_sideDataList[i].second <= musicSecond)
            {
                SetMaterialParam(_sideDataList[i].graphicData);
                _currentIndex++;
            }
        }
    }

    public void SetupDefaultSideMonitor()
    {
        // Does nothing until the defaults are loaded.
        if (_defaultSideMonitorData is { } defaults)
        {
            Write(_sideScreenMaterial, _stageType, defaults.default101, defaults.default102);
        }
    }

    public void SetMaterialParam(SideGraphicData? data)
    {
        if (data != null)
        {
            // A look of type None writes nothing, so it does not count and the default may still
            // come.
            _hasScheduledLook |= data.stageType != SideGraphicData.StageType.None;
            Write(_sideScreenMaterial, data.stageType, data.stage101, data.stage102);
        }
    }

    public void ChangeMaterialParams(Texture? mountain, Texture? cloud, Texture? star, Texture? bg, float intensity) =>
        _graphicParams.mt101param.Write(_sideScreenMaterial, mountain, cloud, star, bg, intensity);

    public void ChangeMaterialParams(Texture? spriteSheet, float column, float row, float speed, float intensity) =>
        _graphicParams.mt102param.Write(_sideScreenMaterial, spriteSheet, column, row, speed, intensity);

    /// <summary>The next update applies every look that is due again.</summary>
    void IMusicFollower.Seek(float second)
    {
        // Looks are not undone one by one. The default is put back first, so it stands if the
        // target lies before the first entry; otherwise the next update writes over it.
        _currentIndex = 0;
        SetupDefaultSideMonitor();
    }

    /// <summary>
    /// Types other than these two leave the material with its present look.
    /// </summary>
    private void Write(Material? material, SideGraphicData.StageType type, SideGraphicData.Stage101 land, SideGraphicData.Stage102 sheet)
    {
        if (type == SideGraphicData.StageType._101)
        {
            _graphicParams.mt101param.Write(material, land._Mountain, land._Cloud, land._Star, land._BG, land._Intensity);
        }
        else if (type == SideGraphicData.StageType._102)
        {
            _graphicParams.mt102param.Write(material, sheet);
        }
    }

    private void PrepareLooks(IReadOnlyList<SideMonitorData> entries)
    {
        foreach (var look in entries.Select(entry => entry.graphicData).OfType<SideGraphicData>())
        {
            // Each look is written to a copy, so the material on the screens does not change.
            // Entries without graphic data have been filtered out.
            var trial = _sideScreenMaterial != null ? new Material(_sideScreenMaterial) : null;
            Write(trial, look.stageType, look.stage101, look.stage102);
            FrameDrawing.Prepare(trial);
            PenLightVideoPlayerController.PrepareFever(trial);
        }
    }

    private async Task LoadDefaults()
    {
        var key = IngameSettingsAsset.UseAsset?.SideMonitorDefaultName ?? DefaultAssetName;
        // The wait ends with an exception once DestroyToken is cancelled, so the lines below do
        // not run then.
        _defaultSideMonitorData = await Assets.Load<DefaultSideMonitorSettingAsset>(key, this).Task.WaitAsync(DestroyToken);
        if (!_hasScheduledLook)
        {
            SetupDefaultSideMonitor();
        }
    }

    public sealed class GraphicParams
    {
        public readonly ST_101 mt101param = new();
        public readonly ST_102 mt102param = new();

        public void SetupShaderNameIds()
        {
            mt101param.SetupNameId();
            mt102param.SetupNameId();
        }

        public class MaterialParamBase
        {
            public virtual void SetupNameId() { }
        }

        public sealed class ST_101 : MaterialParamBase
        {
            private int propId_Mountain, propId_Cloud, propId_Star, propId_BG, propId_Intensity;

            /// <summary>
            /// The strings must match the shader's property names letter for letter, "_Moutain"
            /// included.
            /// </summary>
            public override void SetupNameId() => (propId_Mountain, propId_Cloud, propId_Star, propId_BG, propId_Intensity) =
                (ShaderProperty.Id("_Moutain"), ShaderProperty.Id("_Cloud"), ShaderProperty.Id("_Star"), ShaderProperty.Id("_BG"), ShaderProperty.Id("_Intensity"));

            public void Write(Material? material, Texture? mountain, Texture? cloud, Texture? star, Texture? bg, float intensity)
            {
                material?.SetTexture(propId_Mountain, mountain);
                material?.SetTexture(propId_Cloud, cloud);
                material?.SetTexture(propId_Star, star);
                material?.SetTexture(propId_BG, bg);
                material?.SetFloat(propId_Intensity, intensity);
                // Both kinds of look share one material, so each write also sets this switch;
                // without it the shader would go on drawing the other kind.
                material?.SetInt(ShowsSheet, 0);
            }
        }

        public sealed class ST_102 : MaterialParamBase
        {
            private int propId_SpriteSheet, propId_Column, propId_Row, propId_speed, propId_Intensity;

            public override void SetupNameId() => (propId_SpriteSheet, propId_Column, propId_Row, propId_speed, propId_Intensity) =
                (ShaderProperty.Id("_SpriteSheet"), ShaderProperty.Id("_Column"), ShaderProperty.Id("_Row"), ShaderProperty.Id("_speed"), ShaderProperty.Id("_Intensity"));

            public void Write(Material? material, SideGraphicData.Stage102 sheet) => Write(material, sheet._SpriteSheet, sheet._Column, sheet._Row, sheet._speed, sheet._Intensity);

            public void Write(Material? material, Texture? spriteSheet, float column, float row, float speed, float intensity)
            {
                material?.SetTexture(propId_SpriteSheet, spriteSheet);
                material?.SetFloat(propId_Column, column);
                material?.SetFloat(propId_Row, row);
                material?.SetFloat(propId_speed, speed);
                // The same shader property as in ST_101, so a sheet's intensity replaces the
                // landscape's.
                material?.SetFloat(propId_Intensity, intensity);
                material?.SetInt(ShowsSheet, 1);
            }
        }
    }
}
