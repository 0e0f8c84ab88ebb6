using System.Globalization;

namespace Tempolane.StandIn;

internal static class Program
{
    private const ushort DefaultPort = 8470;

    private static async Task<int> Main(string[] arguments)
    {
        var port = DefaultPort;
        if (arguments.Length > 0 && !(arguments is ["--port", var text] && ushort.TryParse(text, CultureInfo.InvariantCulture, out port)))
        {
            Console.Error.WriteLine($"--port N   listen on this port of 127.0.0.1; {DefaultPort} by default, 0 for any free port");
            return 2;
        }

        try
        {
            using var server = StandInServer.Start(port);
            server.ErrorLogged += Console.Error.WriteLine;
            Console.WriteLine($"listening on {server.Address}");
            await server.WaitForShutdownAsync();
            return 0;
        }
        catch (IOException failure)
        {
            Console.Error.WriteLine(failure.Message);
            return 1;
        }
    }
}
