using Tempolane.Engine;
using Vay.BeatSync;

namespace Vay.Ingame;

/// <summary>The song's jacket, or the one that an entry names, over a coloured grid.</summary>
public sealed class ScreenJacketHandler(Renderer? screen, Material? screenJacketMT) : ScreenContentHandlerBase(screen)
{
    private static readonly int _nameId_Tex_Jacket = ShaderProperty.Id("_Tex_Jacket");
    private static readonly int _nameId_GridColor = ShaderProperty.Id("_GridColor");

    private readonly Material? _screenJacketMT = screenJacketMT;

    /// <summary>A name without a texture is still loading, or failed.</summary>
    private readonly Dictionary<string, Texture?> _loadedJacketDic = [];
    private Color _gl_JacketGridColor = Color.Black;
    private Texture? _lowJacketImage;

    /// <summary>Starts the loads; the task ends when each has arrived or failed.</summary>
    public Task Initialize(string baseJacketName, Color gridColor, IReadOnlyList<JacketData> jacketDataList)
    {
        _gl_JacketGridColor = gridColor;
        _screenJacketMT?.SetColor(_nameId_GridColor, gridColor);
        return Task.WhenAll([LoadJacketImage(true, baseJacketName), .. jacketDataList.Select(data => LoadJacketImage(false, data.jacketName))]);
    }

    public async Task LoadJacketImage(bool isBase, string name)
    {
        if (ScreenMeshRenderer == null || name.Length == 0 || (!isBase && !_loadedJacketDic.TryAdd(name, null)))
        {
            return;
        }

        var texture = await Assets.Load<Texture>(name, ScreenMeshRenderer);
        FrameDrawing.Prepare(texture);
        if (!isBase)
        {
            _loadedJacketDic[name] = texture;
            return;
        }

        // A jacket that is ordered below other content gets no parameters, and would come up blank.
        _lowJacketImage = texture;
        if (_screenJacketMT?.GetTexture(_nameId_Tex_Jacket) == null)
        {
            _screenJacketMT?.SetTexture(_nameId_Tex_Jacket, texture);
        }
    }

    public Texture? GetLoadedTexture(string name) => _loadedJacketDic.GetValueOrDefault(name);

    public void SetMaterialParam(JacketData? jacketData)
    {
        if (IsActive)
        {
            _screenJacketMT?.SetTexture(_nameId_Tex_Jacket, GetLoadedTexture(jacketData?.jacketName ?? "") ?? _lowJacketImage);
            _screenJacketMT?.SetColor(_nameId_GridColor, jacketData?.gridColor ?? _gl_JacketGridColor);
            Show(_screenJacketMT);
        }
    }

    public override void Activate()
    {
        base.Activate();
        Show(_screenJacketMT);
    }

    public override void Deactivate()
    {
        base.Deactivate();
        Show(null);
    }
}
