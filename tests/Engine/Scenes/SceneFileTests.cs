/*
 * Writes small files into a temporary folder, lets Assets and SceneLoader read them, and checks
 * what they give, what is shared, when it is released and how faults end. Write also registers the
 * folder, so a file can be loaded right after it. Loop and Assets are shared by all tests, so the
 * constructor resets both, and Dispose resets Assets before it deletes the folder. Asynchronous
 * loads finish only while frames run, which RunFrames.Until or RunFrame provides.
 */
using Tempolane.Engine;

namespace Tempolane.Tests.Engine;

/// <summary>Scenes, templates and data as they come from files of a folder.</summary>
public sealed class SceneFileTests : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory();

    public SceneFileTests()
    {
        Loop.Reset();
        Assets.Reset();
    }

    public void Dispose()
    {
        Assets.Reset();
        _folder.Delete(recursive: true);
    }

    [Fact]
    public void A_scene_comes_asleep_with_all_that_it_names_and_lets_go_of_it_at_the_end()
    {
        // Both holders name the same object, which lies inside an included template and, for the
        // second one, under another root.
        Write("Shop.scene.xml", "<Scene><Screen><LabelHolder held='Row/Held'/><Row template='ShopRow'/></Screen><Other><LabelHolder held='Row/Held'/></Other></Scene>");
        Write("ShopRow.template.xml", "<Row><Held><Sticker text='row'/></Held></Row>");
        Scene? scene = null;
        Load().Forget();
        // The load has begun, but its scene comes only with a later frame.
        Assert.Null(scene);
        RunFrames.Until(() => scene != null, "the scene");
        Assert.NotNull(scene);
        Assert.Equal(["Screen", "Other"], scene.Roots.Select(root => root.Name));
        var (first, second) = (scene.Roots[0].Get<LabelHolder>()!, scene.Roots[1].Get<LabelHolder>()!);
        // Loading binds the references without waking anything; that is left to Start.
        Assert.Empty(first.Heard);
        Assert.Same(first.Held, second.Held);
        scene.Start();
        Assert.Equal(["wake"], second.Heard);

        var template = Assets.Get(typeof(SceneTemplate), "ShopRow");
        // The scene alone keeps the template: it outlives this release but not the one after
        // Unload. This form of Get shows what is loaded, so it ends up null although the file is
        // still there.
        Assets.ReleaseUnused();
        Assert.Same(template, Assets.Get(typeof(SceneTemplate), "ShopRow"));
        scene.Unload();
        Assets.ReleaseUnused();
        Assert.Null(Assets.Get(typeof(SceneTemplate), "ShopRow"));

        async Task Load() => scene = await SceneLoader.LoadAsync("Shop");
    }

    [Fact]
    public void A_released_template_takes_its_material_and_that_its_texture_along()
    {
        Write("Cloth.svg", "<svg xmlns='http://www.w3.org/2000/svg' width='8' height='8'><rect width='8' height='8'/></svg>");
        Write("Dress.material.xml", "<Material Shader='Unlit' _MainTex='Cloth'/>");
        Write("Doll.template.xml", "<Doll><MeshRenderer sharedMaterial='Dress'/></Doll>");
        // The handle keeps the template, the template its material and the material its texture.
        // Once the handle is released, a single ReleaseUnused must free the whole chain.
        var doll = Assets.Load<SceneTemplate>("Doll");
        Assert.NotNull(doll.WaitForCompletion());
        var cloth = (Texture)Assets.Get(typeof(Texture), "Cloth")!;
        Assets.ReleaseUnused();
        Assert.False(cloth.IsDisposed);

        doll.Release();
        Assets.ReleaseUnused();
        Assert.True(cloth.IsDisposed);
    }

    /// <summary>
    /// The first pair includes each other; in the second, one way is a reference with @. Neither
    /// load may wait for the other forever.
    /// </summary>
    [Theory]
    [InlineData("<A><B template='EndlessB'/></A>", "<B><A template='EndlessA'/></B>")]
    [InlineData("<A><LabelHolder held='@EndlessB'/></A>", "<B><Sticker/><A template='EndlessA'/></B>")]
    public void Templates_that_need_each_other_end_as_a_fault(string a, string b)
    {
        Write("EndlessA.template.xml", a);
        Write("EndlessB.template.xml", b);
        var loading = Assets.Load<SceneTemplate>("EndlessA");
        RunFrames.Until(() => loading.IsDone, "the scene");
        Assert.True(loading.IsError);
    }

    [Fact]
    public void A_faulty_scene_gives_none_and_the_game_goes_on()
    {
        // Torn is not well-formed, Odd lacks the object that LabelHolder needs, and Nowhere has no
        // file. Each gives null instead of an exception.
        Write("Torn.scene.xml", "<Scene><Screen>");
        Write("Odd.scene.xml", "<Scene><Screen><LabelHolder/></Screen></Scene>");
        Assert.Null(SceneLoader.Load("Torn"));
        Assert.Null(SceneLoader.Load("Odd"));
        Assert.Null(SceneLoader.Load("Nowhere"));
    }

    [Fact]
    public void Data_files_give_their_class_and_are_shared()
    {
        Write("Bell.xml", "<LoudCue name='bell' volume='0.5'/>");
        Write("Ringer.template.xml", "<Ringer><EveryKind cue='Bell'/></Ringer>");
        var bell = Assets.Get<Cue>("Bell")!;
        Assert.Equal("bell at 0.5", bell.ToString());
        // The file is read once and fits its own class as well as the base class; a type that it
        // is not gives null.
        Assert.Same(bell, Assets.Get<LoudCue>("Bell"));
        Assert.Null(Assets.Get<SceneTemplate>("Bell"));
        Assert.NotSame(bell, SceneCopy.DeepCopy(bell));
        var ringer = Assets.Get<SceneTemplate>("Ringer")!.Instantiate<EveryKind>();
        // A copy of the template still points to the shared cue, whereas DeepCopy of the cue
        // itself makes a new one.
        Assert.Same(bell, ((SceneField<Cue>)TypeRegistry.Of(typeof(EveryKind))!.Field("cue")!).Get(ringer));
    }

    [Fact]
    public void Files_that_name_each_other_in_a_row_are_read_together_and_come_in_one_frame()
    {
        Write("First.template.xml", "<First><Held template='Second'/></First>");
        Write("Second.template.xml", "<Second><Held template='Third'/></Second>");
        Write("Third.template.xml", "<Third><Held template='Fourth'/></Third>");
        Write("Fourth.template.xml", "<Fourth/>");
        var load = Assets.Load<SceneTemplate>("First");
        Assert.False(load.IsDone);
        // Waits for all four files, including those that only another file names, so that a single
        // frame can complete the load.
        Assets.FinishReading();
        Loop.Current.RunFrame();
        // Each include goes by the name that the including file gives it, so the fourth template
        // lies three Held deep.
        Assert.NotNull(load.Result?.Root.Transform.Find("Held/Held/Held"));
    }

    /// <summary>
    /// Registers the folder after the file has been written, and again for each further file.
    /// </summary>
    private void Write(string name, string text)
    {
        File.WriteAllText(Path.Combine(_folder.FullName, name), text);
        Assets.AddFolder(_folder.FullName);
    }
}
