/*
 * Checks how skinned glTF models are read, drawn and moved, and in what order sprites at the same
 * place cover each other. Reed builds a small model as glTF text with its data embedded, and two
 * tests write that text to a temporary file for ModelReader: one takes it through Read, Finish and
 * Create, the other damages it and expects Read to throw. The drawing tests run inside
 * Offscreen.Run, change the scene, run a frame and then judge single pixels, so a change has to be
 * followed by RunFrame before it is judged.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;
using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Drawing;

public class ModelTests
{
    [Fact]
    public void Bones_bend_a_figure_and_named_shapes_widen_it() => Offscreen.Run((_, device) =>
    {
        var path = Path.Combine(Path.GetTempPath(), $"tempolane-{Guid.NewGuid():N}.gltf");
        File.WriteAllText(path, Reed());
        var reader = new ModelReader();
        using var model = (Model)reader.Finish("Reed", reader.Read(path));
        // The file goes before the first frame, so drawing and animation have to live on what Read
        // and Finish took from it.
        File.Delete(path);

        var camera = new SceneObject("Camera").Add<Camera>();
        (camera.IsOrthographic, camera.OrthographicSize, camera.Background) = (true, 2, Color.Black);
        camera.Transform.LocalPosition = new Vector3(0, 1, -5);
        var figure = model.Create();
        // The band has one side, which faces +Z: it is seen from there and not from behind.
        Loop.Current.RunFrame();
        Assert.False(IsLit(0, 1.8f));
        camera.Transform.LocalPosition = new Vector3(0, 1, 5);
        camera.Transform.LocalAngles = new Vector3(0, 180, 0);
        Loop.Current.RunFrame();
        // (0, 1.8) lies in the upright upper half and (0.9, 1.2) beside it, as the band reaches
        // 0.2 to either side.
        Assert.True(IsLit(0, 1.8f) && !IsLit(0.9f, 1.2f));

        // The upper half folds to the right.
        figure.Transform.FindBelow("Tip")!.LocalAngles = new Vector3(0, 0, -90);
        Loop.Current.RunFrame();
        device.Save("bones");
        // Tip sits at height 1, so the fold carries the band's top from (0, 2) to (1, 1). The
        // upper half now lies along y = 1 from x = 0 to 1.
        Assert.True(!IsLit(0, 1.8f) && IsLit(0.9f, 1));

        var mesh = figure.GetInChildren<SkinnedMesh>()!;
        Assert.False(IsLit(0.6f, 0.1f));
        // The shape moves the corners outwards by 0.8, so a weight of 100 widens the half width
        // from 0.2 to 1, which takes in x = 0.6.
        mesh.SetWeight(mesh.FindShape("Wide"), 100);
        Loop.Current.RunFrame();
        Assert.True(IsLit(0.6f, 0.1f));

        // The model's own movement bends both.
        var animator = figure.Add<Animator>();
        animator.Controller = AnimatorController.Of(model.Clips);
        animator.Play("Bow", normalizedTime: 0.5f);
        Loop.Current.RunFrame();
        // Halfway through the two seconds the turn is 45 of 90 degrees; the left-handed space
        // reverses it to -45, which reads back as 315. The shape's weight runs from 0 to 1 in the
        // file, and 0.5 there is 50 here. Both replace the values set by hand above.
        Assert.Equal((315, 50), (MathF.Round(figure.Transform.FindBelow("Tip")!.LocalAngles.Z), mesh.GetWeight(0)));

        bool IsLit(float x, float y)
        {
            using var pixels = device.Pixels();
            var at = camera.ToPixels(new Vector3(x, y, 0));
            // ToPixels counts rows from the bottom, the bitmap from the top. The background is
            // black, so red above 60 can only come from the band.
            return pixels.GetPixel((int)at.X, pixels.Height - 1 - (int)at.Y).Red > 60;
        }
    });

    /// <summary>
    /// In turn: Root and Tip become each other's children, a circle; corners name bone 1 while the
    /// skin has one joint; index 7 points past seven corners; 8000 items run past the end of the
    /// data; the shape names accessor 99 of ten.
    /// </summary>
    [Theory]
    [InlineData("\"name\": \"Tip\",", "\"name\": \"Tip\", \"children\": [0],")]
    [InlineData("\"joints\": [0, 1], \"inverseBindMatrices\": 6", "\"joints\": [0]")]
    [InlineData("\"count\": 8", "\"count\": 7")]
    [InlineData("\"count\": 8", "\"count\": 8000")]
    [InlineData("\"POSITION\": 2", "\"POSITION\": 99")]
    public void A_model_that_points_beyond_its_own_data_is_refused(string sound, string damaged)
    {
        var path = Path.Combine(Path.GetTempPath(), $"tempolane-{Guid.NewGuid():N}.gltf");
        // Replace changes all matches, so a new count reaches all five accessors of eight items.
        // If Reed's wording changes, nothing is replaced, the model stays sound and the test
        // fails.
        File.WriteAllText(path, Reed().Replace(sound, damaged, StringComparison.Ordinal));
        // The exception is caught here so that the file is deleted before the outcome is judged.
        var failure = Record.Exception(() => new ModelReader().Read(path));
        File.Delete(path);
        Assert.NotNull(failure);
    }

    [Fact]
    public void Equal_sprites_keep_the_order_of_the_tree() => Offscreen.Run((_, device) =>
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        (camera.IsOrthographic, camera.OrthographicSize) = (true, 1);
        camera.Transform.LocalPosition = new Vector3(0, 0, -5);
        var root = new SceneObject("Figure").Transform;
        root.LocalAngles = new Vector3(0, 0, 30);
        var back = Add("Back", "#FF0000");
        var front = Add("Front", "#00FF00");
        FrameDrawing.Prepare(root.Object);
        // Both sprites lie at the same place with the same SortingOrder, so Front, the later
        // sibling, covers Back.
        Assert.Equal(new SKColor(0, 255, 0), Middle());

        // Switched off and on, or made first: only the place in the tree counts.
        front.Object.SetActive(false);
        front.Object.SetActive(true);
        back.Object.SetActive(false);
        back.Object.SetActive(true);
        Assert.Equal(new SKColor(0, 255, 0), Middle());
        // As the first sibling, Front is drawn under Back. A higher SortingOrder then outweighs
        // the tree and brings it up again.
        front.Transform.SetAsFirstSibling();
        Assert.Equal(new SKColor(255, 0, 0), Middle());
        front.SortingOrder = 1;
        Assert.Equal(new SKColor(0, 255, 0), Middle());

        SpriteRenderer Add(string name, string color)
        {
            var renderer = new SceneObject(name, root).Add<SpriteRenderer>();
            renderer.Sprite = new Sprite(name, Texture.FromColor(name, Color.Parse(color)));
            renderer.PixelsPerUnit = 1;
            return renderer;
        }

        SKColor Middle()
        {
            Loop.Current.RunFrame();
            using var pixels = device.Pixels();
            return pixels.GetPixel(Offscreen.Width / 2, Offscreen.Height / 2);
        }
    });

    /// <summary>A band of two units' height whose upper half follows the bone "Tip".</summary>
    private static string Reed()
    {
        var data = new MemoryStream();
        var views = new List<string>();
        var accessors = new List<string>();
        float[] heights = [0, 1, 1, 2];
        // Corners 0 to 3 form the lower half and 4 to 7 the upper. Height 1 occurs twice because
        // the halves follow different bones and share no corners there.
        var corners = heights.SelectMany(y => new[] { new Vector3(-0.2f, y, 0), new Vector3(0.2f, y, 0) }).ToArray();
        // The order of the Add calls fixes the accessor numbers: wide is 2 and binds is 6, and the
        // refusal test searches the text for just these.
        var positions = Add("VEC3", 5126, corners, ", \"min\": [-0.2, 0, 0], \"max\": [0.2, 2, 0]");
        var normals = Add("VEC3", 5126, corners.Select(_ => Vector3.UnitZ).ToArray());
        var wide = Add("VEC3", 5126, corners.Select(corner => new Vector3(MathF.Sign(corner.X) * 0.8f, 0, 0)).ToArray(), ", \"min\": [-0.8, 0, 0], \"max\": [0.8, 0, 0]");
        var bones = Add("VEC4", 5123, corners.SelectMany((_, i) => new ushort[] { (ushort)(i < 4 ? 0 : 1), 0, 0, 0 }).ToArray(), "", 4);
        var weights = Add("VEC4", 5126, corners.Select(_ => Vector4.UnitX).ToArray());
        ushort[] quads = [0, 1, 3, 0, 3, 2, 4, 5, 7, 4, 7, 6];
        var indices = Add("SCALAR", 5123, quads);
        // An inverse bind matrix takes a corner into its bone's space, so Tip, at height 1, needs
        // a shift of -1. Matrix4x4 keeps the translation in its last four floats, where glTF's
        // column order expects it, so nothing is transposed.
        var binds = Add("MAT4", 5126, new[] { Matrix4x4.Identity, Matrix4x4.CreateTranslation(0, -1, 0) });
        var times = Add("SCALAR", 5126, new[] { 0f, 2 }, ", \"min\": [0], \"max\": [2]");
        var turns = Add("VEC4", 5126, new[] { Quaternion.Identity, Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.PI / 2) });
        var widths = Add("SCALAR", 5126, new[] { 0f, 1 });
        return $$"""
            { "asset": { "version": "2.0" }, "scene": 0, "scenes": [ { "nodes": [0, 2] } ],
              "nodes": [
                { "name": "Root", "children": [1] }, { "name": "Tip", "translation": [0, 1, 0] },
                { "name": "Reed", "mesh": 0, "skin": 0 } ],
              "skins": [ { "joints": [0, 1], "inverseBindMatrices": {{binds}} } ],
              "animations": [ { "name": "Bow", "samplers": [ { "input": {{times}}, "output": {{turns}} }, { "input": {{times}}, "output": {{widths}} } ], "channels": [
                { "sampler": 0, "target": { "node": 1, "path": "rotation" } }, { "sampler": 1, "target": { "node": 2, "path": "weights" } } ] } ],
              "meshes": [ { "extras": { "targetNames": ["Wide"] }, "primitives": [ {
                "attributes": { "POSITION": {{positions}}, "NORMAL": {{normals}}, "JOINTS_0": {{bones}}, "WEIGHTS_0": {{weights}} },
                "indices": {{indices}}, "targets": [ { "POSITION": {{wide}} } ] } ] } ],
              "accessors": [ {{string.Join(", ", accessors)}} ],
              "bufferViews": [ {{string.Join(", ", views)}} ],
              "buffers": [ { "byteLength": {{data.Length}}, "uri": "data:application/octet-stream;base64,{{Convert.ToBase64String(data.ToArray())}}" } ] }
            """;

        // Appends an array to the shared data and returns the number of its new accessor. The
        // component has to fit T: 5126 goes with floats, 5123 with ushorts. An item spread over
        // several values needs perItem: 32 ushorts of bones at 4 each count as 8.
        int Add<T>(string type, int component, T[] values, string more = "", int perItem = 1) where T : unmanaged
        {
            var bytes = MemoryMarshal.AsBytes(values.AsSpan());
            views.Add($"{{ \"buffer\": 0, \"byteOffset\": {data.Length}, \"byteLength\": {bytes.Length} }}");
            accessors.Add($"{{ \"bufferView\": {views.Count - 1}, \"componentType\": {component}, \"count\": {values.Length / perItem}, \"type\": \"{type}\"{more} }}");
            data.Write(bytes);
            // Rounds the length up to a multiple of four, as 10 to 12, so that the next block
            // starts aligned. SetLength does not move the position forward, so that is done by
            // hand; otherwise the next block would begin before its stated offset.
            data.SetLength((data.Length + 3) / 4 * 4);
            data.Position = data.Length;
            return accessors.Count - 1;
        }
    }
}
