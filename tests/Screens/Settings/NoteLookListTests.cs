/*
 * Publishes a table of eleven note looks and pages through them in the settings.
 */
using Tempolane.Engine;
using Vay;

namespace Tempolane.Tests.Screens;

public sealed class NoteLookListTests : OnlineScreenFixture
{
    [Fact]
    public void Looks_are_paged_and_one_that_is_gone_gives_way_to_the_one_before()
    {
        // No row has id 99, so opening the settings must fall back to the older choice, 6, on the
        // second page.
        var config = ConfigDataModel.Get();
        (config.NoteShapePattern, config.NoteShapePatternOld) = (99, 6);
        Open<ZRNConfigSceneController>("ZRNConfig");
        Assert.Equal((6, "2/3"), (config.NoteShapePattern, Text("PageValue")));
        Tap("PageArrowR");
        Assert.Equal(("3/3", false, false), (Text("PageValue"), IsShown("PageArrowR"), IsShown("Cell2")));
        Tap("Cell1");
        // Cell1 of the last page is id 10, whose array number is 10 % 3 = 1, hence NoteTap1.
        Assert.Equal(("NoteTap1", "NoteTap1"), (Find<Image>("TapNoteShapeImage").Sprite?.Name, Find<Image>("NoteAfterScaleImage").Sprite?.Name));
        Back();
        Assert.Equal((10, 6), (config.NoteShapePattern, config.NoteShapePatternOld));
    }

    protected override void BeforeStart()
    {
        var rows = Enumerable.Range(0, 11).Select(id => $"{id},{id % 3},{id},true,2020-01-01 00:00:00,3000-01-01 00:00:00,TXT_GEN@NotePattern_0,NotePattern_0");
        Server.Tables.Publish("NotePatternTable", string.Join('\n', rows.Prepend("notePatternID,noteArrayNumber,sortOrder,defaultFlag,startDt,endDt,nameTextId,iconImageAsset")));
        base.BeforeStart();
    }
}
