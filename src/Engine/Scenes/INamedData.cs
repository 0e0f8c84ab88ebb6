namespace Tempolane.Engine;

/// <summary>Data that is called after its file when it says no other name.</summary>
public interface INamedData
{
    string Name { get; set; }
}

/// <summary>Data that nobody changes once it is read: copies of an object share it, also when it is written in place.</summary>
public interface ISharedData;
