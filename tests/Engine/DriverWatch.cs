using System.Runtime.InteropServices;

namespace Tempolane.Tests;

/// <summary>
/// Tells what the graphics driver of the tests' window is given to compile or to load. Changes to a part of a texture do not count:
/// characters of a text come that way, and the frames of a film.
/// </summary>
public static unsafe class DriverWatch
{
    private static delegate* unmanaged<uint, void> _linkProgram;
    private static delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void> _texImage;
    private static delegate* unmanaged<uint, int, uint, int, int, void> _texStorage;

    /// <summary>Hears of all such work while it is set.</summary>
    public static Action<string>? Noticed { get; set; }

    /// <summary>Puts itself before the driver's functions.</summary>
    internal static nint Watch(string name, nint function)
    {
        switch (name)
        {
            case "glLinkProgram":
                _linkProgram = (delegate* unmanaged<uint, void>)function;
                return (nint)(delegate* unmanaged<uint, void>)&LinkProgram;
            case "glTexImage2D":
                _texImage = (delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void>)function;
                return (nint)(delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void>)&TexImage;
            case "glTexStorage2D":
                _texStorage = (delegate* unmanaged<uint, int, uint, int, int, void>)function;
                return (nint)(delegate* unmanaged<uint, int, uint, int, int, void>)&TexStorage;
            default:
                return function;
        }
    }

    [UnmanagedCallersOnly]
    private static void LinkProgram(uint program)
    {
        Noticed?.Invoke("a program");
        _linkProgram(program);
    }

    [UnmanagedCallersOnly]
    private static void TexImage(uint target, int level, int kind, int width, int height, int border, uint format, uint type, void* pixels)
    {
        Noticed?.Invoke($"a texture of {width} x {height}");
        _texImage(target, level, kind, width, height, border, format, type, pixels);
    }

    [UnmanagedCallersOnly]
    private static void TexStorage(uint target, int levels, uint kind, int width, int height)
    {
        Noticed?.Invoke($"a texture of {width} x {height}");
        _texStorage(target, levels, kind, width, height);
    }
}
