/*
 * Checks that screens let go of their pictures when they close, and that the card list loads them
 * without holding up the main thread. Both need a cache without earlier pictures, so ForgetAssets
 * runs before the fixture starts and after it ends. For the second check, the card folder is
 * replaced by text files that name the real pictures, and PatientReader reads these only once
 * another frame has begun.
 */
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Screens;

/// <summary>Loaded assets outlive a test, and earlier ones may hold card pictures: here every one is read anew.</summary>
public sealed class CardPictureTests : ScreenFixture
{
    /// <summary>
    /// Its counters run on for as long as the class is loaded; a second test using it would have to
    /// compare differences.
    /// </summary>
    private static readonly PatientReader Reader = new();

    public override void Dispose()
    {
        base.Dispose();
        ForgetAssets();
    }

    [Theory]
    [InlineData("ZRNCardList?all=1", "CardSmall_")]
    [InlineData("ZRNCardDetail?card=1003", "Card_")]
    [InlineData("ZRNDeckEdit", "CardSmall_")]
    [InlineData("ZRNGacha?gacha=1", "CardSmall_")]
    [InlineData("ZRNHeroList", "HeroStanding_")]
    [InlineData("ZRNHeroInformation?hero=3", "HeroBack_")]
    public void A_screen_releases_its_pictures_when_it_closes(string screen, string kind)
    {
        Open<Gpf.SceneBase>(screen);
        Seconds(1);
        // The names are noted while the screen is open, because afterwards no image is left to
        // ask.
        var pictures = Shown(kind);
        Assert.NotEmpty(pictures);
        Assert.All(pictures, name => Assert.NotNull(Assets.Get(typeof(Sprite), name)));
        Back();
        Seconds(1);
        // Get must find a name while the screen shows it and give null after closing, which is how
        // the release is seen.
        Assert.All(pictures, name => Assert.Null(Assets.Get(typeof(Sprite), name)));
    }

    [Fact]
    public void The_card_list_neither_decodes_a_picture_on_the_main_thread_nor_waits_for_one()
    {
        // The home is opened before the folders are exchanged, so its own pictures still come from
        // the regular files.
        var home = Open<ZRNHomeMenuController>("ZRNHomeMenu");
        CardFilterModel.Get().HideState = CardFilterModel.CardHideState.Show;
        var images = Path.Combine(AssetFolder.Find(), "images", "cards");
        var folder = Directory.CreateDirectory(Path.Combine(Folder, "cards")).FullName;
        foreach (var path in Directory.EnumerateFiles(images))
        {
            // The file keeps the picture's name, and so its key, but has the patient ending and
            // holds the path of the real picture as its text.
            File.WriteAllText(Path.Combine(folder, Path.GetFileNameWithoutExtension(path) + PatientReader.Ending), path);
        }

        Assets.Register(Reader);
        // The real folder goes first, so that the card keys lead to the new files alone.
        Assets.RemoveFolder(images);
        Assets.AddFolder(folder);

        // Not by the fixture's own steps, which wait for every file.
        home.OpenCardList();
        var list = Scene.All.Select(scene => scene.Find<ZRNCardListSceneController>()).First(found => found != null)!;
        SpinWait.SpinUntil(
            () =>
            {
                Loop.Current.RunFrame(1.0 / 60);
                // The list pattern demands at least one card, since All would be true for an empty
                // list.
                return list.Object.GetAllInChildren<ZRNCardImageView>() is [_, ..] cards && cards.All(card => card.IsLoaded);
            },
            TimeSpan.FromSeconds(60));
        Assert.NotEmpty(Shown("CardSmall_"));
        // There must be at least one read for each distinct picture shown, and none that saw no
        // new frame.
        Assert.Equal((true, 0), (Reader.Reads >= Shown("CardSmall_").Count, Reader.FramesHeldUp));
    }

    protected override void BeforeStart() => ForgetAssets();

    private static void ForgetAssets()
    {
        // Reset empties the assets, so the game's files have to be added again before anything can
        // load.
        Assets.Reset();
        GameFiles.Add();
    }

    /// <summary>
    /// An image without a sprite counts as an empty name and drops out, and a picture shown several
    /// times is listed once.
    /// </summary>
    private static List<string> Shown(string kind) => [.. Scene.All.SelectMany(scene => scene.Roots).SelectMany(root => root.GetAllInChildren<UIImage>())
        .Select(image => image.Sprite?.Name ?? "").Where(name => name.StartsWith(kind, StringComparison.Ordinal)).Distinct()];

    /// <summary>Reads the picture that a file names, but only after another frame: one that waits for the picture never ends.</summary>
    private sealed class PatientReader : IAssetReader
    {
        public const string Ending = ".patient";
        private readonly SpriteReader _pictures = new();
        /// <summary>
        /// Both counters are changed with Interlocked, as reads may run on several threads at once.
        /// </summary>
        private int _reads;
        private int _framesHeldUp;

        public Type Kind => typeof(Sprite);

        public IReadOnlyList<string> Endings { get; } = [Ending];

        public int Reads => _reads;

        public int FramesHeldUp => _framesHeldUp;

        public object Read(string path)
        {
            var frame = GameTime.Frame;
            Interlocked.Increment(ref _reads);
            // A read on the main thread, or one that it waits for, keeps the frame from advancing.
            // After ten seconds it is counted as held up and goes on, so the test fails on a
            // number instead of hanging.
            if (!SpinWait.SpinUntil(() => GameTime.Frame > frame, TimeSpan.FromSeconds(10)))
            {
                Interlocked.Increment(ref _framesHeldUp);
            }

            return _pictures.Read(File.ReadAllText(path));
        }

        public object Finish(string key, object read) => _pictures.Finish(key, read);
    }
}
