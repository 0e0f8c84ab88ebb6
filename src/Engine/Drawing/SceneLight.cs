/*
 * Holds which lights are switched on and copies the values of the newest one into the shared
 * Surroundings. OnEnable and OnDisable change the static list and then call Show, which reads its
 * last entry. The setters of Sun and Intensity reach Show through ShowChange.
 */
namespace Tempolane.Engine;

/// <summary>Sets light and fog while it is switched on. The sun shines along the object's +Z.</summary>
public sealed class SceneLight : Component
{
    /// <summary>
    /// In the order of switching on. With A and then B on, B counts; when B goes off, A takes over
    /// again.
    /// </summary>
    private static readonly List<SceneLight> Shining = [];

    [FromScene(Optional = true)]
    public Color Sun
    {
        get;
        set
        {
            field = value;
            ShowChange();
        }
    } = Surroundings.PlainSun;

    /// <summary>Multiplies the sun's colour.</summary>
    [FromScene(Optional = true)]
    public float Intensity
    {
        get;
        set
        {
            field = value;
            ShowChange();
        }
    } = 1;

    [FromScene(Optional = true)] public Color Sky { get; set; } = Surroundings.PlainSky;

    [FromScene(Optional = true)] public Color Ground { get; set; } = Surroundings.PlainGround;

    [FromScene(Optional = true)] public Color Fog { get; set; } = Color.Clear;

    [FromScene(Optional = true)] public float FogStart { get; set; } = 20;

    [FromScene(Optional = true)] public float FogEnd { get; set; } = 200;

    protected override void OnEnable()
    {
        Shining.Add(this);
        Show();
    }

    protected override void OnDisable()
    {
        // The light must leave the list before Show, or it would be chosen again while it is going
        // off.
        Shining.Remove(this);
        Show();
    }

    private void ShowChange()
    {
        // A light that is off only stores the value; OnEnable shows it later.
        if (Shining.Contains(this))
        {
            Show();
        }
    }

    /// <summary>The light that was switched on last counts; without any the surroundings are plain again.</summary>
    private static void Show()
    {
        var light = Shining.LastOrDefault();
        if (light == null)
        {
            Surroundings.Reset();
            return;
        }

        (Surroundings.SunDirection, Surroundings.SunColor, Surroundings.SkyColor, Surroundings.GroundColor) = (-light.Transform.Forward, light.Sun * new Color(light.Intensity, light.Intensity, light.Intensity), light.Sky, light.Ground);
        (Surroundings.FogColor, Surroundings.FogStart, Surroundings.FogEnd) = (light.Fog, light.FogStart, light.FogEnd);
    }
}
