namespace Vay;

/// <summary>A MIDI file kept with a chart. So far it can only be named.</summary>
public partial class MidiFile
{
}
