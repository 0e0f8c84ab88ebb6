using System.Net;
using System.Text;
using Tempolane.Engine;

namespace Vay;

/// <summary>Turns a simple page (headings, paragraphs, lists, links, bold text) into a rich text. Whatever else a page holds is read as plain text.</summary>
public static class PageText
{
    public sealed record Link(string Text, string Address);

    public static (string Text, IReadOnlyList<Link> Links) Read(string html)
    {
        var text = new StringBuilder();
        var links = new List<Link>();
        string? address = null;
        var linkStart = 0;
        for (var at = 0; at < html.Length;)
        {
            var open = html.IndexOf('<', at);
            AppendPlain(text, open < 0 ? html[at..] : html[at..open]);
            if (open < 0)
            {
                break;
            }

            var close = html.IndexOf('>', open);
            if (close < 0)
            {
                break;
            }

            var tag = html[(open + 1)..close].Trim();
            at = close + 1;
            var name = tag.Split(' ', '\t', '\n', '/')[tag.StartsWith('/') ? 1 : 0].ToLowerInvariant();
            var isEnd = tag.StartsWith('/');
            switch (name)
            {
                case "script" or "style" or "head" when !isEnd:
                    var end = html.IndexOf("</" + name, at, StringComparison.OrdinalIgnoreCase);
                    at = end < 0 ? html.Length : end;
                    break;
                case "h1" or "h2" or "h3":
                    if (isEnd)
                    {
                        text.Append("</b></size>\n");
                        break;
                    }

                    Break(text, 2);
                    text.Append(name == "h1" ? "<size=130%><b>" : "<size=115%><b>");
                    break;
                case "p" or "div" or "ul" or "ol" or "section":
                    Break(text, 2);
                    break;
                case "br":
                    text.Append('\n');
                    break;
                case "li" when !isEnd:
                    Break(text, 1);
                    text.Append("•  ");
                    break;
                case "b" or "strong":
                    text.Append(isEnd ? "</b>" : "<b>");
                    break;
                case "a" when !isEnd:
                    address = Attribute(tag, "href");
                    linkStart = text.Length;
                    text.Append("<color=#FFB3A0>");
                    break;
                case "a" when address != null:
                    links.Add(new Link(text.ToString(linkStart, text.Length - linkStart).Replace("<color=#FFB3A0>", ""), address));
                    text.Append("</color>");
                    address = null;
                    break;
            }
        }

        return (text.ToString().Trim(), links);
    }

    private static void AppendPlain(StringBuilder text, string plain)
    {
        var words = string.Join(' ', WebUtility.HtmlDecode(plain).Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));
        if (words.Length == 0)
        {
            return;
        }

        if (text.Length > 0 && !char.IsWhiteSpace(text[^1]) && text[^1] != '>' && char.IsWhiteSpace(plain[0]))
        {
            text.Append(' ');
        }

        text.Append(RichText.Literal(words));
        if (char.IsWhiteSpace(plain[^1]))
        {
            text.Append(' ');
        }
    }

    private static void Break(StringBuilder text, int lines)
    {
        while (text.Length > 0 && text[^1] == ' ')
        {
            text.Length--;
        }

        var have = 0;
        while (have < text.Length && text[text.Length - 1 - have] == '\n')
        {
            have++;
        }

        if (text.Length > 0 && have < lines)
        {
            text.Append('\n', lines - have);
        }
    }

    private static string? Attribute(string tag, string name)
    {
        var at = tag.IndexOf(name + "=", StringComparison.OrdinalIgnoreCase);
        if (at < 0)
        {
            return null;
        }

        var value = tag[(at + name.Length + 1)..];
        return value.Length > 0 && value[0] is '"' or '\'' ? value[1..].Split(value[0])[0] : value.Split(' ')[0];
    }
}
