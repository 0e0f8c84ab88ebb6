namespace Tempolane.Engine;

/// <summary>Reads the same files as <see cref="SpriteReader"/>, for surfaces in space.</summary>
internal sealed class TextureReader : IAssetReader
{
    private readonly SpriteReader _pictures = new();

    public Type Kind => typeof(Texture);

    public IReadOnlyList<string> Endings => _pictures.Endings;

    public object Read(string path) => _pictures.Read(path);

    public object Finish(string key, object read) => ((SpriteReader.Picture)read).ToTexture(key);
}
