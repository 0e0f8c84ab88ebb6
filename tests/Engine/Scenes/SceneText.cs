using System.Text;
using Tempolane.Engine;

namespace Tempolane.Tests.Engine;

/// <summary>Makes templates and scenes from texts in place of files.</summary>
internal static class SceneText
{
    public static SceneTemplate Template(string xml, string key = "Test")
    {
        var template = new SceneTemplate(key, Parse(xml, key));
        Assets.Put(key, template);
        return template;
    }

    public static ParsedFile Parse(string xml, string key = "Test") => ParsedFile.Read(new MemoryStream(Encoding.UTF8.GetBytes(xml)), key + ".template.xml");

    /// <summary>What a person reads who wrote this.</summary>
    public static string Fault(string xml)
    {
        try
        {
            Template(xml);
            return "no fault";
        }
        catch (SceneFileException fault)
        {
            return fault.Message;
        }
    }
}
