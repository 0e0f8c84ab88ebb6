/*
 * Builds templates from XML texts and checks how references bind, which mistakes are faults, how
 * an include merges with its template, how copies wake and where attributes place a rectangle.
 * SceneText.Template stores each template under its key, so one that is included must be made
 * before the text that includes it. Root is the sleeping original, which the tests inspect
 * directly; Instantiate and Copy make the objects that wake.
 */
using System.Numerics;
using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Engine;

public class TemplateTests
{
    public TemplateTests() => Loop.Reset();

    [Fact]
    public void Unmentioned_references_bind_to_the_object_of_their_name()
    {
        // _held finds Held by its name, without the underscore and regardless of case. Nothing is
        // called Spare, and as that field is optional it stays null.
        var holder = SceneText.Template("<Root><LabelHolder/><Body><Held><Sticker text='yes'/></Held></Body></Root>").Root.Get<LabelHolder>()!;
        Assert.Equal("yes", holder.Held.Text);
        Assert.Null(holder.Spare);
    }

    /// <summary>
    /// The search by name does not enter an included template: with Row included, _held is still
    /// unset, though the path Row/Held reaches it. An object called Held without a Sticker does not
    /// count, and two that fit are a fault, too.
    /// </summary>
    [Theory]
    [InlineData("<LabelHolder/>", "Root: LabelHolder._held: is not set, and nothing below has its name")]
    [InlineData("<LabelHolder/><A><Held><Sticker/></Held></A><B><Held><Sticker/></Held></B>", "several objects are called \"held\": Root/A/Held, Root/B/Held")]
    [InlineData("<LabelHolder/><Held/>", "LabelHolder._held: is not set")]
    [InlineData("<LabelHolder/><Row template='Row'/>", "LabelHolder._held: is not set")]
    [InlineData("<LabelHolder _held='none'/>", "no fault")]
    [InlineData("<LabelHolder _held='Row/Held'/><Row template='Row'/>", "no fault")]
    [InlineData("<LabelHolder _held='@Row'/>", "has no Sticker")]
    [InlineData("<Row template='Rwo'/>", "there is no template called \"Rwo\"")]
    [InlineData("<Row template='Row' colour='1'/>", "Test.template.xml(1): Root/Row: colour: no such attribute")]
    [InlineData("<Lever pulled='Missing'/>", "Root: Lever.Pulled: no component here or above has a public method Missing")]
    [InlineData("<Held><Sticker/><Lever pulled='HearNumber'/></Held><LabelHolder/>", "LabelHolder.HearNumber wants a Int32; write HearNumber(value)")]
    [InlineData("<Row size='1 2 3'/>", "size: \"1 2 3\" is not 2 numbers")]
    [InlineData("<Row anchor='middle'/>", "is not an anchor such as")]
    public void A_reference_that_nothing_answers_is_a_fault(string inner, string expected)
    {
        // Row must exist before the cases that include it.
        SceneText.Template("<Row><Held><Sticker/></Held></Row>", "Row");
        // A text that loads gives "no fault", so the valid cases pass through the same check.
        Assert.Contains(expected, SceneText.Fault($"<Root>{inner}</Root>"));
    }

    [Fact]
    public void An_include_changes_what_is_inside_and_keeps_the_rest()
    {
        // exposes turns text into an attribute of the include and leads it to the object called
        // Sticker, not to the Sticker component in Label1.
        SceneText.Template("""
            <Button size="200 60" exposes="text=Sticker.Text">
              <Lever/>
              <Face>
                <Label1><Sticker text="old"/></Label1>
                <Object name="Sticker"><Sticker text="plain"/></Object>
              </Face>
            </Button>
            """, "Button");
        // Label1 is found by name inside Face and changed there. Badge matches nothing in the
        // template and becomes a new child. HearNumber is found on the LabelHolder above.
        var root = SceneText.Template("""
            <Root size="500">
              <LabelHolder _held="none"/>
              <Yes template="Button" text="Yes" pulled="HearNumber(4)" right="20" top="10">
                <Label1 active="false"><Sticker text="new"/></Label1>
                <Badge width="10"/>
              </Yes>
              <No template="Button"/>
            </Root>
            """).Root;
        var yes = root.Find("Yes")!;
        // Label1 is switched off here, so it is listed only with includeInactive.
        Assert.Equal(["new", "Yes"], yes.GetAllInChildren<Sticker>(includeInactive: true).Select(label => label.Text));
        // The second include shows that the changes of the first did not reach the template.
        Assert.Equal(["old", "plain"], root.Find("No")!.GetAllInChildren<Sticker>().Select(label => label.Text));
        Assert.False(yes.Find("Face/Label1")!.ActiveSelf);
        Assert.Equal(["Face", "Badge"], yes.Transform.Children.Select(child => child.Name));
        Assert.Equal(new Vector2(200, 60), yes.Rect.Size);
        // Root reaches 250 from its centre each way. The right edge lies 20 inside, at 230, and
        // half the width of 200 puts the centre at 130; upwards it is 250 - 10 - 30 = 210.
        Assert.Equal(new Vector3(250 - 20 - 100, 250 - 10 - 30, 0), yes.Rect.LocalPosition);
    }

    [Fact]
    public void Copies_wake_under_their_parent_with_references_of_their_own()
    {
        var template = SceneText.Template("""
            <Root>
              <LabelHolder _spare="Outside"/>
              <Held><Sticker text="a"/><Lever pulled="Hear" moved="HearValue; HearMood(wild)"/></Held>
              <Outside><Sticker/></Outside>
              <EveryKind _cues=""><_cue name="x" sticker="Held"/></EveryKind>
            </Root>
            """);
        var parent = new SceneObject("Parent").Transform;
        var first = template.Instantiate<LabelHolder>(parent);
        // Copies a live object rather than the template, and the copy must wake by itself.
        var second = first.Copy(parent);
        Assert.Equal(["wake"], second.Heard);
        Assert.Empty(template.Root.Get<LabelHolder>()!.Heard);
        // The copy's reference leads to the Held below the copy, not to the one of its source.
        Assert.Same(second.Object, second.Held.Object.Transform.Parent!.Object);
        // The same goes for a reference inside a data object.
        Assert.Same(second.Held, ((SceneField<Cue>)TypeRegistry.Of(typeof(EveryKind))!.Field("_cue")!).Get(second.Get<EveryKind>()!).Sticker);
        Assert.NotSame(first.Spare, second.Spare);
        first.Object.Find("Outside")!.Destroy();
        // A copy follows the present state of its source: what was destroyed there does not come
        // back from the template.
        Assert.Null(first.Copy(parent).Object.Find("Outside"));

        var lever = second.Held.Get<Lever>()!;
        lever.Pulled.Raise();
        lever.Moved.Raise(0.5f);
        // Moved calls both of its methods in the order of the file. Only the holder of the same
        // copy hears them.
        Assert.Equal(["wake", "nothing", "value 0.5", "mood Wild"], second.Heard);
        Assert.Equal(["wake"], first.Heard);
    }

    [Fact]
    public void Nothing_is_called_while_a_file_or_copy_fills_the_objects()
    {
        // Filling in 70 must not call HearValue; only the later change to 30 does. value stands
        // before max in the text and must still come out as 70.
        var holder = SceneText.Template("<Root><LabelHolder held='none'/><Volume><Slider value='70' max='100' changed='HearValue'/></Volume></Root>").Instantiate<LabelHolder>();
        Assert.Equal(["wake"], holder.Heard);
        var slider = holder.Object.GetInChildren<Slider>()!;
        Assert.Equal(70, slider.Value);
        slider.Value = 30;
        Assert.Equal(["wake", "value 30"], holder.Heard);
    }

    [Fact]
    public void A_switched_off_object_of_a_scene_serves_as_template()
    {
        var holder = SceneText.Template("<Root><LabelHolder _held='Row'/><Row active='false'><Sticker text='row'/></Row></Root>").Instantiate<LabelHolder>();
        var row = holder.Held.Copy(holder.Transform);
        Assert.Equal("row", row.Text);
        // The copy is switched off like its source until SetActive.
        Assert.False(row.Object.IsActive);
        row.Object.SetActive(true);
        Assert.True(row.Object.IsActive);
    }

    /// <summary>
    /// The numbers count from the lower left corner of a parent of 400 by 300. With top-left and
    /// position 10 -20, the upper edge lies at 300 - 20 = 280 and the lower one 50 below, at 230.
    /// With right 20 and width 100, the left edge is 400 - 20 - 100 = 280.
    /// </summary>
    [Theory]
    [InlineData("", 0, 0, 400, 300)]
    [InlineData("size='100 50'", 150, 125, 100, 50)]
    [InlineData("anchor='top-left' size='100 50' position='10 -20'", 10, 230, 100, 50)]
    [InlineData("anchor='top-right' pivot='center' size='100 50' position='0 0'", 350, 275, 100, 50)]
    [InlineData("top='0' height='80'", 0, 220, 400, 80)]
    [InlineData("right='20' width='100' top='10' bottom='10'", 280, 10, 100, 280)]
    [InlineData("margin='10 20'", 10, 20, 380, 260)]
    [InlineData("anchor='bottom-stretch' height='40'", 0, 0, 400, 40)]
    [InlineData("anchor='stretch' left='30'", 30, 0, 370, 300)]
    [InlineData("anchor='0 0 0.5 1'", 0, 0, 200, 300)]
    [InlineData("position='5 5'", 155, 105, 100, 100)]
    public void Attributes_place_a_rectangle(string attributes, float x, float y, float width, float height)
    {
        var rect = SceneText.Template($"<Root size='400 300' pivot='0 0'><Child {attributes}/></Root>").Root.Find("Child")!.Rect;
        // LocalPosition is where the pivot lies and Area starts at the lower left corner as seen
        // from there, so the sum is that corner for any pivot.
        var corner = rect.LocalPosition + new Vector3(rect.Area.X, rect.Area.Y, 0);
        Assert.Equal((x, y, width, height), (corner.X, corner.Y, rect.Width, rect.Height));
    }

    /// <summary>
    /// Without a pivot of its own, a rectangle takes it from the anchor: the edge it hangs on, or
    /// the middle where it stretches. bottom-stretch thus gives 0.5 across and 0 upwards.
    /// </summary>
    [Theory]
    [InlineData("stretch", 0.5f, 0.5f)]
    [InlineData("top-left", 0, 1)]
    [InlineData("bottom-stretch", 0.5f, 0)]
    public void A_rectangle_grows_from_where_it_hangs(string anchor, float x, float y) =>
        Assert.Equal(new Vector2(x, y), SceneText.Template($"<Root size='400 300'><Child anchor='{anchor}'/></Root>").Root.Find("Child")!.Rect.Pivot);
}
