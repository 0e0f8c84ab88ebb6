using Vay;

namespace Tempolane.Tests;

/// <summary>The content that the stand-in server publishes for tests of the download.</summary>
public static class SampleContent
{
    public static long MissingBytes => ResourceManager.Content.SizeToDownload(["boot", "Tutorial"]);
}
