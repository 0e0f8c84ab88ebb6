/*
 * Turns the weighted clips of a track into two palette indexes and a weight, and writes that
 * colour to a material set or a hero. The mixer scans its inputs, takes the first clip that yields
 * a fade and pairs it with the input after it. ColorIndexFade carries the result, and
 * ColorIndexWriter remembers the last one together with its hero, skips repeats and forwards the
 * colour to the MusicItemController.
 */
using Tempolane.Engine;
using Vay.BeatSync;
using Vay.SLAEditor;

namespace Vay.Timeline;

/// <summary>Colours a material set, or one hero's light or rim, from the directional-light palette.</summary>
public sealed class ColorIndexControlTrack : SLABaseTrack
{
    public int materialSetIndex = -1;

    /// <summary>Negative for the stage's materials.</summary>
    public int characterIndex = -1;

    public override Type Binds => typeof(ColorIndexController);

    public override TimelineBehaviour CreateMixer(TimelinePlayer player) => new ColorIndexControlMixerBehaviour(materialSetIndex, characterIndex);
}

public sealed class ColorIndexControlClip : BlendingClip
{
    public int ColorIndex = 1;

    public float Center => (float)(Start + Duration / 2);
}

/// <summary>While a clip's weight falls, its colour moves towards the next clip's.</summary>
public sealed class ColorIndexControlMixerBehaviour(int materialSetIndex, int characterIndex) : TimelineBehaviour
{
    private readonly ColorIndexWriter _writer = new(materialSetIndex, characterIndex);
    private ColorIndexController? _colorIndexController;
    private int lastPlayingIndex;

    protected override void OnProcess(TimelineNode node, object? bound)
    {
        if ((_colorIndexController ??= bound as ColorIndexController) is not { } controller || node.InputCount == 0)
        {
            return;
        }

        // Inputs weighted 0, 0.3, 0.7 and 0 give (1, 3), and the next search starts at input 1.
        var (first, end) = Mixing.Scan(node, ref lastPlayingIndex, WeightTest.NotAboutZero);
        var result = ColorIndexFade.None;
        // The first fade other than None ends the loop, so in a crossfade the earlier clip gives
        // the start colour and the weight.
        for (var i = first; i < end && result == ColorIndexFade.None; i++)
        {
            if (!BlendClipUtil.GetBehaviour<ColorIndexControlClip>(node, i, out var clip))
            {
                // Forgetting the last fade and hero makes the next real fade count as new, even if
                // it equals the last one.
                _writer.Clear(forgetCharacter: true);
                return;
            }

            // The last input is its own successor, and a clip followed by another kind of clip
            // pairs with itself, so its colour fades towards itself.
            var next = node.Input(Math.Min(i + 1, node.InputCount - 1)).Clip as ColorIndexControlClip ?? clip;
            result = ColorIndexFade.Of(clip.ColorIndex, next.ColorIndex, node.Input(i).Weight);
        }

        // In a gap after a clip this passes on None once, as indexes of -1 and weight 0; repeats
        // are then skipped.
        _writer.Write(controller, result, result.Weight);
    }
}

/// <summary>Two colour indexes and the weight of the first.</summary>
public readonly record struct ColorIndexFade(int Start, int End, float Weight)
{
    public static readonly ColorIndexFade None = new(-1, -1, 0);

    /// <summary>
    /// At about full weight there is no second colour: Of(2, 5, 1) gives (2, -1, 1), while Of(2, 5,
    /// 0.25) keeps both indexes. A negative start below full weight gives None.
    /// </summary>
    public static ColorIndexFade Of(int start, int next, float weight) => MathfUtils.Equal(weight, 1) ? new(start, -1, weight) : start >= 0 ? new(start, next, weight) : None;

    public bool IsAbout(ColorIndexFade other) => Start == other.Start && End == other.End && MathfUtils.Equal(Weight, other.Weight);
}

/// <summary>Writes a colour when it or its hero has changed, and passes it on to what the hero holds.</summary>
public sealed class ColorIndexWriter(int materialSetIndex, int characterIndex)
{
    private ColorIndexFade _previous = ColorIndexFade.None;
    private CharacterControllerBase? _prevCharacter;
    private MusicItemController? ItemController;

    public void Clear(bool forgetCharacter) => (_previous, _prevCharacter) = (ColorIndexFade.None, forgetCharacter ? null : _prevCharacter);

    /// <param name="fade">What is compared with the last write.</param>
    /// <param name="weight">The weight of the start colour.</param>
    public void Write(ColorIndexController controller, ColorIndexFade fade, float weight)
    {
        // A hero that has just appeared or been exchanged lacks the colour, so it is written even
        // if the fade is unchanged. Without a hero, the fade alone decides.
        if (characterIndex >= 0 && controller.GetControllerBase(characterIndex) is { } character && character != _prevCharacter)
        {
            _prevCharacter = character;
        }
        else if (fade.IsAbout(_previous))
        {
            return;
        }

        _previous = fade;
        var color = controller.SetClipValue(materialSetIndex, fade.Start, characterIndex, fade.End, weight);
        ItemController ??= controller.Get<MusicItemController>();
        if (controller.CheckDLight(materialSetIndex))
        {
            ItemController?.ChangeDLightColor(characterIndex, color);
        }
        else if (controller.CheckRimColor(materialSetIndex))
        {
            ItemController?.ChangeRimColor(characterIndex, color);
        }
    }
}
