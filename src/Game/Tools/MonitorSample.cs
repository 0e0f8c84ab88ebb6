/*
 * Builds a preview page of labelled tiles, each showing a RenderTarget that a camera draws into.
 * The sample method picks the page: ShowGraphics sets up one small screen with its own camera per
 * graphic, jacket and video, while ShowStage prepares the stage and its two screen controllers.
 * The effects page needs the stage first, then adds one camera per post profile that looks at it.
 * OnLateUpdate drives whatever is set up from one clock, _second, which ShowStage can move to a
 * chosen place in the song.
 */
using System.Numerics;
using Tempolane.Engine;
using Vay.BeatSync;
using Vay.Ingame;

namespace Vay;

/// <summary>Shows every monitor graphic, video and post effect side by side, and the stage's templates together, all moving to a beat of its own.</summary>
public sealed class MonitorSample : Component
{
    private const float BeatsPerSecond = 2;
    /// <summary>
    /// LabelRoom only heightens the grid cell, not the picture: a 358 x 132 monitor gets a 358 x
    /// 160 cell, a 452 x 228 effect a 452 x 256 one.
    /// </summary>
    private static readonly Vector2 MonitorTile = new(358, 132), EffectTile = new(452, 228), LabelRoom = new(0, 28);

    [FromScene] private GridLayout _grid;
    [FromScene] private SceneObject _tile;
    [FromScene] private SceneObject _wipes;
    [FromScene] private SceneObject _stage;
    [FromScene] private Camera _eye;
    [FromScene] private Camera _heroCamera;
    [FromScene] private Material _jacketMaterial;
    [FromScene] private Material _videoMaterial;
    [FromScene] private GraphicData[] _looks = [];
    [FromScene] private string[] _videos = [];
    [FromScene] private NamedProfile[] _effects = [];

    /// <summary>
    /// Both controllers stay null until ShowStage has initialized them, so OnLateUpdate skips them
    /// while it still awaits, and on the graphics page.
    /// </summary>
    private ScreenContentsController? _monitor;
    private SideScreenController? _sides;
    private float _second;

    public enum Page { Graphics, Effects, Stage }

    [Sample("MonitorSample")]
    private static async Task Sample(Preview preview)
    {
        var sample = await preview.TemplateAsync<MonitorSample>();
        var page = preview.Choice("page", Page.Graphics);
        // All three are read whatever the page, because Preview rejects a name that no sample has
        // asked for; the graphics page accepts them without using them.
        var (song, second, showsHero) = (preview.Get("song", 100100), preview.Get("second", 36f), preview.Get("hero", false));
        await (page == Page.Graphics ? sample.ShowGraphics() : sample.ShowStage(song, second, showsHero));
        if (page == Page.Effects)
        {
            sample.ShowEffects();
        }
    }

    protected override void OnLateUpdate()
    {
        _second += GameTime.Delta;
        // Two beats go to a second, so a _second of 36 gives beat 72.
        Surroundings.Beat = _second * BeatsPerSecond;
        _monitor?.UpdateByBeatSync(_second);
        _sides?.UpdateByBeatSync(_second);
    }

    private async Task ShowGraphics()
    {
        foreach (var look in _looks)
        {
            var screen = AddMonitor($"Graphic {look.graphicType}");
            var handler = new ScreenGraphicsHandler(screen, [new((int)look.graphicType, 0, "MT_MonitorGraphic" + look.graphicType)]);
            // The handler has to finish loading before it is activated and given the values of the
            // look.
            await handler.Initialize();
            handler.Activate();
            handler.SetMaterialParam(look);
        }

        var jacket = new ScreenJacketHandler(AddMonitor("Jacket"), new Material(_jacketMaterial));
        await jacket.Initialize("Jacket_100500", Color.Parse("#A87CFF"), []);
        jacket.Activate();
        foreach (var video in _videos)
        {
            var screen = AddMonitor($"Video {video}");
            // The player draws into the "_Texture" property of its screen's material, so each
            // video needs a Material of its own; with a shared one they would all write to the
            // same place.
            screen.SharedMaterial = new Material(_videoMaterial);
            var player = screen.Object.Add<VideoPlayer>();
            (player.Url, player.IsLooping, player.RenderMode, player.TargetMaterialProperty) = (video, true, VideoRenderMode.MaterialOverride, "_Texture");
            player.Play();
        }

        _wipes.Transform.SetParent(_grid.Transform, keepWorldPlace: false);
        _wipes.SetActive(true);
        _grid.Cell = MonitorTile + LabelRoom;
        (_grid.Columns, _grid.Gap) = (5, new Vector2(16, 48));
    }

    private async Task ShowStage(int song, float second, bool showsHero)
    {
        _stage.SetActive(true);
        _stage.GetInChildren<StageFogSet>()!.Initialize();
        var (monitor, sides) = (_stage.GetInChildren<ScreenContentsController>()!, _stage.GetInChildren<SideScreenController>()!);
        // A song may have several vocal records; the first one supplies both the vocal index and
        // the side screens' data.
        var record = MasterManager.SongVocalStageMaster.Records[song].Values.First();
        await monitor.Initialize(song, record.VocalIndex, _heroCamera, null);
        // A missing asset leaves the side screens with an empty list. The fields are set only
        // after this, together with the start time, so the first update already runs at the
        // requested second.
        sides.Initialize((await Assets.Load<StageMonitorDataAsset>(record.MonitorDataAsset, this))?.sideDataList ?? []);
        (_monitor, _sides, _second) = (monitor, sides, second);
        if (showsHero)
        {
            monitor.ActivateCharaCamera();
        }
    }

    /// <summary>
    /// Runs after ShowStage, whose stage the copied cameras look at. The copies are taken before
    /// _eye is switched off, and Last throws if no camera below the stage has a PostVolume, so
    /// _effects should not be empty.
    /// </summary>
    private void ShowEffects()
    {
        foreach (var effect in _effects)
        {
            var camera = _eye.Copy(_stage.Transform);
            camera.Target = AddTile(effect.name, EffectTile);
            camera.Object.Add<PostVolume>().SharedProfile = effect.profile;
        }

        // The floor mirrors the view of the first camera, which therefore needs the tiles' proportions.
        (_eye.Enabled, _eye.Target) = (false, _stage.GetAllInChildren<Camera>().Last(camera => camera.Get<PostVolume>() != null).Target);
        _grid.Cell = EffectTile + LabelRoom;
    }

    /// <summary>A screen with a camera of its own, far from the others.</summary>
    private ShapeRenderer AddMonitor(string label)
    {
        var screen = new SceneObject(label, Transform);
        // Each new screen raises the child count, so neighbours stand 100 units apart and stay out
        // of each other's pictures.
        screen.Transform.LocalPosition = new Vector3(Transform.Children.Count * 100, 0, 0);
        var eye = new SceneObject("Eye", screen.Transform);
        eye.Transform.LocalPosition = -Vector3.UnitZ;
        var camera = eye.Add<Camera>();
        (camera.IsOrthographic, camera.OrthographicSize, camera.Target) = (true, 0.5f, AddTile(label, MonitorTile));
        // The plane is 358 / 132, about 2.71, wide and 1 high: the same proportions as the picture
        // its eye draws into.
        var plane = screen.Add<ShapeRenderer>();
        (plane.Shape, plane.Size) = (ShapeKind.Plane, new Vector3(MonitorTile.X / MonitorTile.Y, 1, 0));
        return plane;
    }

    /// <summary>
    /// Returns the picture for the caller to set as a camera's target; until then nothing draws
    /// into the tile. The copy is switched on explicitly, so _tile itself can stay inactive as a
    /// pattern.
    /// </summary>
    private RenderTarget AddTile(string label, Vector2 size)
    {
        var picture = new RenderTarget(label, (int)size.X, (int)size.Y);
        Own(picture);
        var tile = _tile.Copy(_grid.Transform);
        tile.SetActive(true);
        tile.GetInChildren<RawImage>()!.Texture = picture;
        tile.GetInChildren<RichText>()!.Text = label;
        return picture;
    }

    /// <summary>
    /// Pairs a post profile with the name that ShowEffects prints under or over its tile.
    /// </summary>
    [SceneData]
    public sealed class NamedProfile
    {
        public string name = "";
        public PostProfile profile = new();
    }
}
