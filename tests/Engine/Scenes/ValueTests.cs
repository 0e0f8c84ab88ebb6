/*
 * Checks how the text of attributes and elements in a scene template becomes the field values of a
 * component, and what is reported when it cannot. The first two theories send markup through Make
 * and compare one field, read by name through the indexer of EveryKind. The third wraps a faulty
 * component in a root of its own and looks for part of the message from SceneText.Fault.
 */
using Tempolane.Engine;
using Xunit;

namespace Tempolane.Tests.Engine;

public class ValueTests
{
    /// <summary>
    /// xUnit builds a new instance for each case, so this reset runs before every one of them.
    /// </summary>
    public ValueTests() => Loop.Reset();

    /// <summary>
    /// Lists and objects are compared as text joined with "|", so order counts: 'Label2, Label1'
    /// must come back as written, not in tree order. A field is also found without its leading
    /// underscore, as 'rate' shows.
    /// </summary>
    [Theory]
    [InlineData("_flag='true'", "_flag", true)]
    [InlineData("", "_count", 7)]
    [InlineData("_count='-3'", "_count", -3)]
    [InlineData("_rate='0.25'", "_rate", 0.25f)]
    [InlineData("rate='0.25'", "_rate", 0.25f)]
    [InlineData("", "_label", "")]
    [InlineData("_label='a, b'", "_label", "a, b")]
    [InlineData("_mood='wild'", "_mood", Mood.Wild)]
    [InlineData("_tint='#FF880080'", "_tint", "FF880080")]
    [InlineData("_limit='5'", "_limit", 5)]
    [InlineData("", "_limit", null)]
    [InlineData("_curve='0:0 1:4'", "_curve", 2f)]
    [InlineData("_steps='1, 2.5'", "_steps", "1|2.5")]
    [InlineData("_names='one, two'", "_names", "one|two")]
    [InlineData("_thing='Inner'", "_thing", "Root/Inner")]
    [InlineData("_thing='Deep/Label1'", "_thing", "Root/Inner/Deep/Label1")]
    [InlineData("_thing='.'", "_thing", "Root")]
    [InlineData("_labels='Deep/*'", "_labels", "Root/Inner/Deep/Label1|Root/Inner/Deep/Label2")]
    [InlineData("_labels='Label2, Label1'", "_labels", "Root/Inner/Deep/Label2|Root/Inner/Deep/Label1")]
    public void Attributes_fill_private_fields(string attributes, string field, object? expected) =>
        Assert.Equal(expected, Make($"<EveryKind {attributes}/>")[field]);

    /// <summary>
    /// An entry with an element of its own keeps its comma, so "a, b" stays one name here, while
    /// the attribute 'one, two' above splits into two. A LoudCue without a volume reads as 1.
    /// </summary>
    [Theory]
    [InlineData("<_steps>3, 4</_steps>", "_steps", "3|4")]
    [InlineData("<_names><Name>a, b</Name><Name>c</Name></_names>", "_names", "a, b|c")]
    [InlineData("<_prices small='3' large='8'/>", "_prices", "small=3|large=8")]
    [InlineData("<_cue Name='bell' Streams='true'/>", "_cue", "bell streamed")]
    [InlineData("<_cue name='bell' sticker='Label2'/>", "_cue", "bell for Root/Inner/Deep/Label2")]
    [InlineData("<_cue><LoudCue name='horn' volume='0.5'/></_cue>", "_cue", "horn at 0.5")]
    [InlineData("<_cues><Cue name='a'/><LoudCue name='b'/><Third name='c'/></_cues>", "_cues", "a|b at 1|c")]
    public void Elements_fill_lists_and_records(string elements, string field, object? expected) =>
        Assert.Equal(expected, Make($"<EveryKind>{elements}</EveryKind>")[field]);

    [Theory]
    [InlineData("<EveryKind _flag='yes'/>", "Test.template.xml(2): Root: EveryKind._flag: \"yes\" is not true or false")]
    [InlineData("<EveryKind _count='1.5'/>", "EveryKind._count: \"1.5\" is not a whole number")]
    [InlineData("<EveryKind _mood='sad'/>", "\"sad\" is not one of Calm, Wild")]
    [InlineData("<EveryKind _colour='#FFF'/>", "EveryKind._colour: no such field; there are _flag, _count")]
    [InlineData("<EveryKind _tnit='#FFF'/>", "EveryKind._tnit: no such field; did you mean _tint?")]
    [InlineData("<EvryKind _tint='#FFF'/>", "no such attribute, and EvryKind is no component; did you mean EveryKind?")]
    [InlineData("<EveryKind><Text/></EveryKind>", "no such field. An object of the name EveryKind is written <Object name=\"EveryKind\">")]
    [InlineData("<EveryKind _thing='Nobody'/>", "EveryKind._thing: nothing is called \"Nobody\"")]
    [InlineData("<EveryKind><_cues><Cue nme='a'/></_cues></EveryKind>", "Cue.nme: no such field; did you mean Name?")]
    [InlineData("<EveryKind _count='a' _rate='b'/>", "\"b\" is not a number")]
    public void Faults_name_file_line_object_and_field(string component, string part) =>
        Assert.Contains(part, SceneText.Fault($"<Root>\n{component}</Root>"));

    private static EveryKind Make(string component) => SceneText.Template($"""
        <Root>
          {component}
          <Inner>
            <Deep>
              <Label1><Sticker/></Label1>
              <Nothing/>
              <Label2><Sticker/></Label2>
            </Deep>
          </Inner>
        </Root>
        """).Root.Get<EveryKind>()!;
}
