/*
 * Gives each graphic type the table that copies its record into a material. SetupShaderNameIds
 * must run before the first Write: until then the tables have no rows and Write does nothing. Of
 * then picks the table for a type, and the caller passes it the record that GraphicData.GetGraphic
 * returns for the same type. The nested classes list their rows in SetupNameId, under property
 * names that can differ from the field names.
 */
using static Vay.BeatSync.GraphicData;

namespace Vay.Ingame;

/// <summary>The parameter tables of the fourteen families of monitor graphics.</summary>
public sealed partial class GraphicParams
{
    public readonly MT_1 mt1param = new();
    public readonly MT_2 mt2param = new();
    public readonly MT_3 mt3param = new();
    public readonly MT_4 mt4param = new();
    public readonly MT_5 mt5param = new();
    public readonly MT_5_2 mt5_2param = new();
    public readonly MT_6 mt6param = new();
    public readonly MT_6_2 mt6_2param = new();
    public readonly MT_7 mt7param = new();
    public readonly MT_7_2 mt7_2param = new();
    public readonly MT_8 mt8param = new();
    public readonly MT_9 mt9param = new();
    public readonly MT_10 mt10param = new();
    public readonly MT_10_2 mt10_2param = new();

    public void SetupShaderNameIds()
    {
        // A table left out of this array stays empty, so a new family needs an entry here as well
        // as in Of. Running this again rebuilds the rows, because Table clears them first.
        MaterialParamBase[] all = [mt1param, mt2param, mt3param, mt4param, mt5param, mt5_2param, mt6param, mt6_2param, mt7param, mt7_2param, mt8param, mt9param, mt10param, mt10_2param];
        Array.ForEach(all, static set => set.SetupNameId());
    }

    /// <summary>None for a value that is no family.</summary>
    public MaterialParamBase? Of(GraphicType type) => type switch
    {
        GraphicType._1 => mt1param,
        GraphicType._2 => mt2param,
        GraphicType._3 or GraphicType._3_2 => mt3param,
        GraphicType._4 => mt4param,
        GraphicType._5_Scroll => mt5param,
        GraphicType._5_Scroll_OneTex => mt5_2param,
        GraphicType._6_Renban_OneTex => mt6param,
        GraphicType._6_Renban_MultiTex => mt6_2param,
        GraphicType._7_Rotator => mt7param,
        GraphicType._7_Rotator_MultiTex => mt7_2param,
        GraphicType._8_Spawn => mt8param,
        GraphicType._9_FerrisWheel => mt9param,
        GraphicType._10_Generic => mt10param,
        GraphicType._10_Generic_MultiTex => mt10_2param,
        _ => null,
    };

    public sealed class MT_1 : MaterialParamBase
    {
        /// <summary>
        /// Textures go to _01, _02 and _03, but colours to _C01 and so on. The layer prefix cannot
        /// form those names, so the colour rows hang on the record itself.
        /// </summary>
        public override void SetupNameId() => Table<GraphicData_1>()
            .Layers([d => d._01, d => d._02, d => d._03], layer => layer.Texture("", l => l._texture))
            .Color("_C01", d => d._01._color).Color("_C02", d => d._02._color).Color("_C03", d => d._03._color)
            .Color("_BGColor", d => d._BGColor).Float("_Intensity", d => d._Intensity);
    }

    public sealed class MT_2 : MaterialParamBase
    {
        public override void SetupNameId() => Table<GraphicData_2>()
            .Texture("_Texture_1", d => d._Texture1).Texture("_Texture_2", d => d._Texture2).Texture("_Texture_BG", d => d._Texture_BG)
            .Color("_TexColor_1", d => d._TexColor1).Color("_TexColor_2", d => d._TexColor2)
            .Float("_Scale", d => d._Scale).Float("_Speed", d => d._Speed).Float("_Delay", d => d._Delay)
            .Color("_TexBGColor", d => d._TexBGColor).Color("_BGColor", d => d._BGColor).Float("_Intensity", d => d._Intensity);
    }

    public sealed class MT_3 : MaterialParamBase
    {
        /// <summary>
        /// Serves _3 and _3_2 alike: both types share the record mat3 and this table.
        /// </summary>
        public override void SetupNameId() => Table<GraphicData_3>()
            .Layers([d => d._01, d => d._02, d => d._03], layer => layer.Texture("", l => l._texture))
            .Texture("_Grid", d => d._Grid).Texture("_BG", d => d._BG)
            .Color("_C01", d => d._01._color).Color("_C02", d => d._02._color).Color("_C03", d => d._03._color)
            .Color("_GridColor", d => d._GridColor).Color("_BGColor", d => d._BGColor).Float("_Intensity", d => d._Intensity);
    }

    public sealed class MT_4 : MaterialParamBase
    {
        /// <summary>
        /// Stands in for the slots that a short _TexColorSet lacks, so that they overwrite what an
        /// earlier record left in the material. One object is enough, because the rows only read
        /// it.
        /// </summary>
        private static readonly GraphicData_4.ParamSet EmptySlot = new();

        public override void SetupNameId()
        {
            var table = Table<GraphicData_4>()
                .Texture("_Tex0105", d => d._Tex_0105).Texture("_Tex0610", d => d._Tex_0610)
                .Texture("_Tex_Front", d => d._Tex_Front).Texture("_Texture_BG", d => d._Texture_BG)
                .Color("_BackColor", d => d._BackColor).Color("_BGColor", d => d._BGColor).Float("_Intensity", d => d._Intensity);
            // Each pass of foreach has its own index, which the rows capture and use at every
            // Write. With the shared variable of a for loop they would all see its final value.
            foreach (var index in Enumerable.Range(0, GraphicData_4.SlotCount))
            {
                var number = $"{index + 1:D2}";
                // The length is checked at each Write: with three entries, index 2 reads the
                // third, and index 3, number 04, reads EmptySlot. The number ends the names, hence
                // the empty prefix. The condition on the delay leaves _Delay_01 unwritten.
                table.Part("", d => index < d._TexColorSet.Length ? d._TexColorSet[index] : EmptySlot)
                    .Color("_Color_" + number, s => s._Color).Float("_Offset_X_" + number, s => s._Offset_X).Float("_Offset_Y_" + number, s => s._Offset_Y)
                    .When(_ => index > 0).Float("_Delay_" + number, s => s._Delay);
            }
        }
    }
}
