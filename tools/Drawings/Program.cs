using Tempolane.Engine;

// Compiles the drawings of an asset folder for a release: Drawings ASSETS PACK
if (args is not [var assets, var pack])
{
    Console.Error.WriteLine("Drawings ASSETS PACK");
    return 2;
}

CompiledDrawings.Write(pack, Directory.EnumerateFiles(assets, "*.svg", SearchOption.AllDirectories));
return 0;
