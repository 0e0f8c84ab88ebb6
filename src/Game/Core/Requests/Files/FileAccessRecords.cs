/*
 * Base types for file requests: a path in, a failure state out.
 */
namespace Gpf.FileAccess;

public class FileAccessParamBase
{
    /// <summary>The plain file.</summary>
    public string FilePath { get; set; } = "";
}

public abstract class FileAccessResponseBase
{
    internal abstract void Fail();
}
