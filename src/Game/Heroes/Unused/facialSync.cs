namespace Vay;

/// <summary>Copies the vowels that lip sync sets on the face to its other parts.</summary>
public sealed class facialSync : FaceParts
{
    private int idA;
    private int idI;
    private int idU;
    private int idE;
    private int idO;

    public void _SyncFace(int shape, float weight) => SetOnPartsBesideFace(shape, weight);

    protected override int UpdateOrder => 10;

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        (idA, idI, idU, idE, idO) = (Find('A'), Find('I'), Find('U'), Find('E'), Find('O'));

        int Find(char vowel) => face?.FindShape($"blend.fc_voice_{vowel}") is { } shape && shape < BSCount ? shape : -1;
    }

    // After the lip sync of the same frame.
    protected override void OnLateUpdate()
    {
        foreach (var shape in (ReadOnlySpan<int>)[idA, idI, idU, idE, idO])
        {
            _SyncFace(shape, face?.GetWeight(shape) ?? 0);
        }
    }
}
