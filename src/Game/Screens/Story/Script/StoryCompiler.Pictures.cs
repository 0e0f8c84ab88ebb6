/*
 * Compiles the script commands for backgrounds, transitions, stills, screen effects and particle
 * effects. TryCompilePicture chooses a branch by the verb that CompileLine has already taken, and
 * its false means that the verb belongs elsewhere. Each branch takes its words from the line in a
 * fixed order, so the order of these calls is the grammar of the command. Commands that show a
 * background or an effect also record what has to be loaded. Starting an effect leaves an entry in
 * _effectKills, without which a later stop does not compile.
 */
using Id = Vay.ZRNStoryCommandId;
using Param = Vay.ZRNStoryCommandParamId;
using Step = Vay.ZRNStoryCommandTransitionId;

namespace Vay;

// Backgrounds, stills, transitions and effects.
public sealed partial class StoryCompiler
{
    private const float UsualFadeSeconds = 0.8f;

    private static readonly Dictionary<string, Step> Wipes = new()
    {
        ["up"] = Step.WipeUp,
        ["down"] = Step.WipeDown,
        ["left"] = Step.WipeLeft,
        ["right"] = Step.WipeRight,
    };

    private static readonly Dictionary<string, ZRNStoryCommandPostEffectId> PostEffects = new()
    {
        ["vignette"] = ZRNStoryCommandPostEffectId.Vignette,
        ["grain"] = ZRNStoryCommandPostEffectId.Grain,
        ["exposure"] = ZRNStoryCommandPostEffectId.AutoExposure,
        ["blur"] = ZRNStoryCommandPostEffectId.MotionBlur,
        ["fringe"] = ZRNStoryCommandPostEffectId.ChromaticAberration,
        ["bloom"] = ZRNStoryCommandPostEffectId.Bloom,
    };

    /// <summary>
    /// Tells which command ends a started effect. Effects with and without a hero share the key, so
    /// a later start with the same index and id replaces the entry.
    /// </summary>
    private readonly Dictionary<(int Index, int Id), Id> _effectKills = [];

    private bool TryCompilePicture(string verb, StoryLine line)
    {
        switch (verb)
        {
            case "background":
                Background(line);
                break;
            case "crossfade":
                ChangeBackground(Step.CrossFadeSetup, Step.CrossFade, line);
                break;
            case "wipe":
                ChangeBackground(Step.WipeSetup, line.Name(Wipes, "direction"), line);
                break;
            case "fade":
                // The direction is taken before the colour, as tuple elements are evaluated from
                // left to right: "fade out white 2" gives WhiteOut with 2000 ms, "fade in black"
                // gives BlackIn with the usual 800 ms.
                var (covers, isWhite) = (line.Either("out", "in"), line.Either("white", "black"));
                var step = isWhite ? covers ? Step.WhiteOut : Step.WhiteIn : covers ? Step.BlackOut : Step.BlackIn;
                Add(Id.Transition, (int)step, line.Milliseconds(UsualFadeSeconds));
                break;
            case "shake":
                Add(Id.BGShake).floatParams = [line.Number()];
                break;
            // The guarded case has to stand before the plain one. Take removes the word only if it
            // is "off", so a colour is still there for the next case.
            case "monologue" when line.Take("off"):
                Add(Id.MonologueOff, line.Milliseconds(UsualFadeSeconds));
                break;
            case "monologue":
                var color = line.Either("white", "black") ? Param.White : Param.Black;
                Add(Id.MonologueOn, line.Milliseconds(UsualFadeSeconds), (int)color);
                break;
            case "still" when line.Take("hide"):
                Add(Id.Still, (int)Param.Hide);
                break;
            case "still":
                var key = line.Word("the picture");
                // Both whole numbers are needed before Place looks for "at": "still key 1 2 at 10
                // 20" gives param02 1, param03 2 and the floats 10 and 20.
                var still = Add(Id.Still, (int)Param.Show, line.Integer(), line.Integer());
                (still.paramStr01, still.floatParams) = (key, Place(line, 2));
                break;
            case "effect":
                Effect(line);
                break;
            case "stop":
                StopEffect(line);
                break;
            case "emoticon":
                Add(Id.Emoticon);
                break;
            case "post":
                var (effect, value) = (line.Name(PostEffects, "post effect"), line.Number());
                Add(Id.PostEffect, (int)effect, line.Milliseconds(0)).floatParams = [value];
                break;
            default:
                return false;
        }

        return true;
    }

    /// <summary>
    /// Without "at" the place is all zeros. With it, exactly as many numbers as axes must follow,
    /// or Number throws; the spread runs the query at once, so they are taken here, in order.
    /// </summary>
    private static float[] Place(StoryLine line, int axes) => line.Take("at") ? [.. Enumerable.Range(0, axes).Select(_ => line.Number())] : new float[axes];

    private static int EffectId(StoryLine line) => line.Take("id") ? line.Integer() : 0;

    private void Background(StoryLine line)
    {
        var index = line.IndexIn(_config.BGAssetKeys, "background");
        Prepare(new() { commandId = ZRNStoryPrepareCommandId.BGLoad, param01 = index });
        Add(Id.BGShow, param02: index);
    }

    /// <summary>
    /// The background changes between the two transition commands, and that order has to stay. For
    /// a wipe the direction is read while the arguments are evaluated, so the script writes it
    /// before the background: "wipe left", then the name, then perhaps the seconds.
    /// </summary>
    private void ChangeBackground(Step capture, Step change, StoryLine line)
    {
        Add(Id.Transition, (int)capture);
        Background(line);
        Add(Id.Transition, (int)change, line.Milliseconds(UsualFadeSeconds));
    }

    private void Effect(StoryLine line)
    {
        var index = line.IndexIn(_config.EffectAssetKeys, "effect");
        var hero = line.Take("on") ? Hero(line) : null;
        // The options have a fixed order: "on", "at", "scale", "id". One written too early is left
        // over and makes End throw. The scale is the last float, so "at 1 2" without a hero or a
        // scale gives 1, 2, 1.
        float[] placeAndScale = [.. Place(line, hero == null ? 2 : 3), line.Take("scale") ? line.Number() : 1];
        var id = EffectId(line);
        Prepare(new() { commandId = hero == null ? ZRNStoryPrepareCommandId.Effect2DLoad : ZRNStoryPrepareCommandId.Effect3DLoad, param01 = index });
        (hero == null ? Add(Id.Effect2D, index, id) : Add(Id.Effect3D, index, hero.Id, id)).floatParams = placeAndScale;
        _effectKills[(index, id)] = hero == null ? Id.Effect2DKill : Id.Effect3DKill;
    }

    private void StopEffect(StoryLine line)
    {
        var (index, id) = (line.IndexIn(_config.EffectAssetKeys, "effect"), EffectId(line));
        // Entries are made as the lines compile, so the start has to stand above the stop, with
        // the same id; a missing id counts as 0 in both.
        Add(_effectKills.TryGetValue((index, id), out var kill) ? kill : throw new FormatException("this effect has not been started"), index, id);
    }
}
