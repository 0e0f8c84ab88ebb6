/*
 * Registers two readers for the same file ending, which differ in the prefix of their keys and in
 * the part of the compiled result that they return. Read only fetches the lines, and Finish
 * compiles them with the words and the configuration that Needs names. Each reader compiles for
 * itself, so both assets of a script cost two compilations.
 */
using Tempolane.Engine;

namespace Vay;

/// <summary>Reads <c>ID.story</c>. The one file gives two assets: the script and its text table.</summary>
public static class StoryFiles
{
    public const string Ending = ".story";

    private static readonly Reader<ZRNStoryData> Scripts = new(ZRNStoryPlayer.StoryDataNamePrefix, compiled => compiled.Script);
    private static readonly Reader<ZRNStoryTextData> Texts = new(ZRNStoryPlayer.StoryTextDataNamePrefix, compiled => compiled.Texts);

    /// <summary>To be called before the assets are indexed.</summary>
    public static void Register()
    {
        Assets.Register(Scripts);
        Assets.Register(Texts);
    }

    private sealed class Reader<T>(string prefix, Func<StoryCompiler, T> pick) : IAssetReader where T : class
    {
        public Type Kind => typeof(T);

        public IReadOnlyList<string> Endings { get; } = [Ending];

        public string KeyOf(string name) => prefix + name;

        /// <summary>
        /// The tuple travels as an object, and Finish casts it back, so both places must keep the
        /// same element types.
        /// </summary>
        public object Read(string path) => (Path.GetFileName(path), File.ReadAllLines(path));

        public IEnumerable<(Type Type, string Key)> Needs(object read) => [(typeof(StoryWords), StoryWords.Key), (typeof(ZRNStoryDataConfig), ZRNStoryPlayer.ConfigKey)];

        public object Finish(string key, object read)
        {
            var (fileName, lines) = ((string, string[]))read;
            // Both handles last until the method returns, so they are held while Compile reads the
            // words and the configuration.
            using var words = Assets.Load<StoryWords>(StoryWords.Key);
            using var config = Assets.Load<ZRNStoryDataConfig>(ZRNStoryPlayer.ConfigKey);
            return pick(StoryCompiler.Compile(fileName, lines, Assets.Get<StoryWords>(words.Key)!, Assets.Get<ZRNStoryDataConfig>(config.Key)!));
        }
    }
}
