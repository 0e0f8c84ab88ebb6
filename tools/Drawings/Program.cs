using Tempolane.Engine;

// Compiles the drawings of an asset folder for a release, and one of them as the program's icon: Drawings ASSETS PACK DRAWING ICON
if (args is not [var assets, var pack, var drawing, var icon])
{
    Console.Error.WriteLine("Drawings ASSETS PACK DRAWING ICON");
    return 2;
}

WindowIcon.WriteFile(icon, drawing);
CompiledDrawings.Write(pack, Directory.EnumerateFiles(assets, "*.svg", SearchOption.AllDirectories));
return 0;
