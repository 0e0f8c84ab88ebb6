using Tempolane.Songs;

try
{
    return Commands.Run(args);
}
catch (Exception fault) when (First(fault) is FormatException or IOException)
{
    Console.Error.WriteLine(First(fault).Message);
    return 1;
}

// Sounds are made side by side, and a slip that all of them meet is told once.
static Exception First(Exception fault) => fault is AggregateException { InnerExceptions: [var first, ..] } ? first : fault;
