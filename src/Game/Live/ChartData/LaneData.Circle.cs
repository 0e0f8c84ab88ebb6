namespace Vay;

/// <summary>A helix: an arc that may rise as it turns.</summary>
public partial class LaneData
{
    private const float FullTurn = 360;

    /// <summary>The angle in degrees when it is fixed and the radius follows, else the radius.</summary>
    public float CircleParams_RadiusOrAngle
    {
        get => _floatParam1;
        set => _floatParam1 = value;
    }

    public float CircleParams_HeightPerLap
    {
        get => _floatParam2;
        set => _floatParam2 = value;
    }

    public bool CircleParams_FixesAngle
    {
        get => _boolParam0;
        set => _boolParam0 = value;
    }

    public float CalculateCircleAngle() =>
        CalculateCircleAngle(CircleParams_RadiusOrAngle, Length, CircleParams_HeightPerLap);

    public float CalculateCircleRadius() =>
        CalculateCircleRadius(CircleParams_RadiusOrAngle, Length, CircleParams_HeightPerLap);

    /// <summary>The degrees that an arc of this length turns.</summary>
    public static float CalculateCircleAngle(float radius, float length, float heightPerLap)
    {
        if (radius == 0 && heightPerLap == 0)
        {
            return 0;
        }

        var around = 2 * MathF.PI * radius;
        return length * FullTurn / MathF.Sqrt(around * around + heightPerLap * heightPerLap);
    }

    /// <summary>The radius with which an arc of this length turns by the angle.</summary>
    public static float CalculateCircleRadius(float angle, float length, float heightPerLap)
    {
        if (angle == 0)
        {
            return 0;
        }

        var lap = length * FullTurn / angle;
        var flat = lap * lap - heightPerLap * heightPerLap;
        return flat <= 0 ? 0 : MathF.Sqrt(flat) / (2 * MathF.PI);
    }
}
