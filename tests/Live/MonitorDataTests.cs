/*
 * Checks the records that describe the monitors' pictures and the code that carries them into
 * materials. GraphicParams picks a table for a graphic's family, and the table writes the record's
 * numbers to the material's shader properties. SLAMaterialController settles competing writes to
 * one property, and CopyHelper duplicates entries. Other tests compare the songs' stored lists
 * with freshly computed ones and check the limits of a flare's colour points. Tables prepares the
 * shader name ids before a table is used.
 */
using System.Numerics;
using Tempolane.Engine;
using Tempolane.Tests.Models;
using Vay;
using Vay.BeatSync;
using Vay.Ingame;
using Vay.SLAEditor;
using static Vay.BeatSync.GraphicData;

namespace Tempolane.Tests.Live;

/// <summary>The monitors' records, and how they reach materials.</summary>
public sealed class MonitorDataTests : ModelsFixture
{
    /// <summary>
    /// None is left out because it has neither a table nor a material to test.
    /// </summary>
    public static TheoryData<GraphicType> Families => [.. Enum.GetValues<GraphicType>().Where(type => type != GraphicType.None)];

    [Theory]
    [MemberData(nameof(Families))]
    public void A_family_s_table_fills_every_number_that_its_shader_reads(GraphicType type)
    {
        // Numbers that do not come from the record are excused here, and the next list excuses
        // those of single families. An excused number may still be written without failing the
        // test.
        string[] notFromData = ["_Aspect", "_Radius", "_Frame", "_ManualTime", "_SongColor"];
        string[] unused = type switch
        {
            GraphicType._1 => ["_GridColor"],
            GraphicType._4 => ["_Delay_01"],
            GraphicType._8_Spawn or GraphicType._9_FerrisWheel => ["_AnimationType"],
            GraphicType._10_Generic_MultiTex => ["_01_Param03", "_02_Param03", "_03_Param03", "_04_Param03"],
            _ => [],
        };
        var data = new GraphicData { graphicType = type };
        GraphicData_Base.GenericSet[] generic =
            [data.mat9._01_Generic, data.mat10._01, data.mat10._02, data.mat10._03, data.mat10._04, data.mat10_2._01, data.mat10_2._02, data.mat10_2._03, data.mat10_2._04];
        // What a generic layer writes depends on its function, so all layers get the same one and
        // the check below has a fixed set of numbers to expect.
        Array.ForEach(generic, layer => layer._Function = _Function.LoopScaling);
        // The test works on a copy, so its marks do not end up in the shared asset.
        var material = new Material(Assets.Get<Material>("MT_MonitorGraphic" + type)!);
        var numbers = material.Shader.Properties.Where(id => !material.Shader.IsTexture(id)).ToList();
        // -77 is a mark: a number that still has it after Write was not filled by the table.
        // Textures were filtered out because they cannot hold it.
        numbers.ForEach(id => material.SetFloat(id, -77));

        var table = Tables().Of(type)!;
        table.Write(material, data.GetGraphic(type)!);

        Assert.Empty(numbers.Where(id => material.GetFloat(id) == -77).Select(ShaderProperty.Name).Except([.. notFromData, .. unused]));
        // The first Write has already run, so this measures a repeated one, which must allocate
        // nothing.
        Garbage.AssertNone(() => table.Write(material, data.GetGraphic(type)!));
    }

    [Fact]
    public void A_generic_layer_writes_what_its_function_needs_and_leaves_the_rest()
    {
        var (data, material, table) = (new GraphicData_10 { _AspectRatioCorrection = true }, new Material("Unlit"), Tables().mt10param);
        (data._02._Function, data._02._BlendMode, data._02._RowColumn, data._02._FrameNo) = (_Function.LoopScaling, _Blend.Add, new Vector2(4, 2), 3);
        table.Write(material, data);
        // The second write changes the function alone, which shows what is left from the first
        // one.
        data._02._Function = _Function.Rotator;
        table.Write(material, data);

        // Columns, rows and frame number come from the LoopScaling write and survive the change to
        // Rotator.
        Assert.Equal(new Vector4(4, 2, 3, 1), material.GetVector("_02_Param01"));
        // The record still holds zero while the material gets 0.5, 0.5: the write supplies the
        // rotator's centre itself and does not alter the record.
        Assert.Equal(Vector4.Zero, data._02_Param03);
        Assert.Equal(new Vector4(0.5f, 0.5f, 0, 0), material.GetVector("_02_Param03"));
        string[] names = ["_02_FUNCTION_ROTATOR", "_02_FUNCTION_LOOPSCALING", "_02_BLEND_ADD", "_02_BlendMode", "_01_BlendMode", "_AspectRatioCorrection"];
        // The flag of the former function must fall back to 0, or two functions would be switched
        // on at once.
        Assert.Equal([1, 0, 1, 1, 0, 2.71f], names.Select(material.GetFloat));
    }

    [Fact]
    public void A_copy_of_an_entry_owns_the_record_of_its_category_and_shares_textures()
    {
        var look = Assets.Get<GraphicData>("LookLanternSwing")!;
        var entry = new MainMonitorData { second = 12.5f, duration = 2.25f, category = ScreenContensCategory.Graphics, graphicData = look, videoData = new VideoData() };
        var copy = CopyHelper.DeepCopy(entry)!;

        Assert.Equal(14.75f, copy.EndSecond);
        // The entry's category is Graphics, so the copy drops the video record even though the
        // entry had one.
        Assert.Null(copy.videoData);
        Assert.NotSame(look.mat10._02._Swing, copy.graphicData!.mat10._02._Swing);
        Assert.Equal(look.mat10._02_Param03, copy.graphicData.mat10._02_Param03);
        Assert.Same(look.mat10._Main, copy.graphicData.mat10._Main);
    }

    [Fact]
    public void Every_song_lists_the_materials_that_its_entries_need_in_ascending_order()
    {
        foreach (var record in MasterManager.SongVocalStageMaster.Records.Values.SelectMany(song => song.Values))
        {
            var asset = Assets.Get<StageMonitorDataAsset>(record.MonitorDataAsset)!;
            // A new asset borrows the stored entries and computes its material list afresh. The
            // stored list must match it in names and order.
            var needed = new StageMonitorDataAsset { mainDataList = asset.mainDataList };
            needed.SetUseMaterialNames();
            Assert.Equal(needed.useMaterialNameSets.Select(set => set.materialName), asset.useMaterialNameSets.Select(set => set.materialName));
            Assert.All(needed.useMaterialNameSets, set => Assert.True(Assets.Exists<Material>(set.materialName), set.materialName));
            // Sorting by start time must change nothing. OrderBy is stable, so entries with the
            // same second keep their places and do not fail.
            Assert.Equal(asset.mainDataList!.OrderBy(entry => entry.second), asset.mainDataList);
            Assert.All(asset.mainDataList!.Select(entry => entry.videoData).OfType<VideoData>(), video => Assert.True(Assets.Exists<VideoClip>(video.filePath)));
        }
    }

    /// <summary>
    /// Priority 5 beats the later write of priority 3, so the intensity is 1. At equal priority the
    /// later colour wins. After Update just the colour remains, as its winner is lasting; the
    /// intensity's lasting write lost and goes too.
    /// </summary>
    [Fact]
    public void Material_writes_are_settled_by_priority_and_only_lasting_ones_stay()
    {
        var (controller, material, id) = (new SLAMaterialController(), new Material("Unlit"), ShaderProperty.Id("_Intensity"));
        controller.Add(material, id, 1f, priority: 5, isLeave: false);
        controller.Add(material, id, 2f, priority: 3, isLeave: true);
        controller.Add(material, ShaderProperty.Color, Color.Black, priority: 5, isLeave: false);
        controller.Add(material, ShaderProperty.Color, Color.Clear, priority: 5, isLeave: true);
        controller.Update();
        Assert.Equal((1f, Color.Clear), (material.GetFloat(id), material.Color));
        Assert.Equal(ShaderProperty.Color, Assert.Single(controller.Controls).id);

        controller.Remove(material);
        Assert.Empty(controller.Controls);
        // The property was used before, so adding and settling it again each frame must not
        // allocate.
        Garbage.AssertNone(() =>
        {
            controller.Add(material, id, 3f, 0, false);
            controller.Update();
        });
    }

    [Fact]
    public void A_flare_keeps_ten_points_whose_places_never_fall()
    {
        var flare = new Flare();
        // Twelve points go in, more than the ten that are kept. The 0.1 after 0.2 is out of order
        // and is raised to 0.2.
        flare.ColorPoints.Value.AddRange([new() { t = 0.2f }, new() { t = 0.1f }, .. Enumerable.Range(0, 10).Select(_ => new ColorPoint { t = 0.5f })]);
        var renderer = new FlareRenderer { Settings = flare };
        renderer.Init();
        renderer.SetProperties(new SceneObject("Eye").Add<Camera>());
        Assert.Equal((10, 10), (flare.ColorPoints.Value.Count, renderer.Material.GetInt("Count")));
        Assert.Equal([0.2f, 0.2f, 0.5f], flare.ColorPoints.Value.Take(3).Select(point => point.t));
    }

    private static GraphicParams Tables()
    {
        var tables = new GraphicParams();
        tables.SetupShaderNameIds();
        return tables;
    }
}
