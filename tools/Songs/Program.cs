using Tempolane.Songs;

try
{
    return Commands.Run(args);
}
catch (Exception fault) when (fault is FormatException or IOException)
{
    Console.Error.WriteLine(fault.Message);
    return 1;
}
