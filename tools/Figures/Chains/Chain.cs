using System.Xml.Linq;

namespace Tempolane.Figures;

/// <summary>Builds the file of a facial chain, command by command. Times are milliseconds.</summary>
internal sealed class Chain(Hero hero, IReadOnlyList<Motion> reactions)
{
    // In the picture of a hero view, up and to the right of the head.
    private const int BubbleX = 297;
    private const int BubbleY = 300;

    private readonly XElement _rows = new("Records");
    private int _time;
    private int _motionEnd;

    public Chain At(int time)
    {
        _time = time;
        return this;
    }

    public Chain Face(string face) => Add("Face", ("facialType", "FT_" + face));

    /// <summary>The eyes and brows of a face; the mouth stays.</summary>
    public Chain Eyes(string face) => Add("Eye", ("facialType", "FT_" + face));

    /// <summary>The mouth of a face; the eyes stay.</summary>
    public Chain Mouth(string face) => Add("Mouth", ("facialType", "FT_" + face));

    public Chain Sound(string cue) => Add("SE", ("cueId", cue));

    public Chain Pose(string motion)
    {
        var (index, clip) = reactions.Index().Single(one => one.Item.Name == motion);
        _motionEnd = _time + (int)(clip.Length * 1000);
        return Add("Pose", ("motionNumber", index + 1));
    }

    public Chain Voice(string line) => Add("Voice", ("cueId", $"V_Hero_{hero.Id:00}_{line}"), ("lipSync", 1));

    /// <summary>A bubble with a line that all heroes share.</summary>
    public Chain Say(string line) => Add("YushaDialog", ("motionNumber", BubbleX), ("additiveIdleDuration", BubbleY), ("cueId", $"TXT_GEN@HeroSays_{line}"), ("commandDuration", 1400));

    public Chain SayOwn(string line) => Say($"{line}_{hero.Id:00}");

    public Chain Blush(int percent, int kind = 1) => Add("Cheek", ("cheekType", $"Cheek0{kind}"), ("cheekRate", percent));

    public Chain Look(int direction, int duration = 400) => Add("LookAt", ("lookAtDirection", direction), ("commandDuration", duration));

    public Chain Microphone(bool isShown) => Add("Item", ("additiveIdleDuration", isShown ? 1 : 0));

    public Chain Call(int heroId) => Add("OtherHero", ("additiveIdleDuration", heroId));

    /// <summary>Calls somebody who is no hero.</summary>
    /// <param name="reaction">Which of the guest's chains it plays.</param>
    public Chain CallGuest(int characterId, int reaction) => Add("OtherHero", ("additiveIdleDuration", characterId), ("cheekRate", reaction), ("lipSync", 1));

    /// <summary>Starts from clear cheeks, in case another chain was cancelled halfway.</summary>
    public Chain Begin() => Blush(0).Blush(0, 2);

    /// <summary>Returns to the plain face when the last motion ends.</summary>
    public XElement End()
    {
        At(Math.Max(_time, _motionEnd)).Face("default").Begin();
        return new XElement("CharacterFacialEntity", _rows);
    }

    private Chain Add(string command, params (string Name, object Value)[] values)
    {
        _rows.Add(new XElement("Row", new XAttribute("time", _time), new XAttribute("command", command), values.Select(value => new XAttribute(value.Name, value.Value)), new XAttribute("lipSyncPattern", 1)));
        return this;
    }
}
