namespace Tempolane.StandIn;

/// <summary>Two packages of filler for the content host, so that a newcomer's download can be seen and tested. The game uses nothing in them.</summary>
public static class SampleContent
{
    private const int Megabyte = 1 << 20;

    public static void PublishSampleContent(this StandInServer server)
    {
        Add(server, "Tutorial", 2 * Megabyte);
        Add(server, "boot", 3 * Megabyte);
    }

    private static void Add(StandInServer server, string label, int size)
    {
        var filler = new byte[size];
        new Random(size).NextBytes(filler);
        server.PublishPackage(label, label, [($"filler/{label}Filler.bin", filler)]);
    }
}
