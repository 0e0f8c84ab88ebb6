namespace Tempolane.Engine;

/// <summary>A data class that has work to do once its fields were read from a file, or copied.</summary>
public interface IAfterDeserialize
{
    void OnAfterDeserialize();
}
