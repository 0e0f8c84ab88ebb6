using System.Xml.Linq;
using Tempolane.Engine;
using Tempolane.Songs.Charts;
using Tempolane.Songs.Score;
using Vay;
using Vay.ChartBuilder;

namespace Tempolane.Songs.Shows;

/// <summary>Compiles assets/shows/NAME.show into the timelines, stage data and lanes of the song's 3D live.</summary>
public static class ShowCommands
{
    /// <summary>Seen from the side, notes need more room between them than on a lane that comes towards the player.</summary>
    private const double LaneSpeed = 3;

    /// <summary>The lane is farther from its camera than in a 2D live.</summary>
    private const float NoteScale = 0.29f;

    /// <summary>How bright a film stays for players who dim the stage as far as it goes.</summary>
    private const float FilmLuminance = 0.4f;

    private static string Folder => Folders.Assets("shows");

    public static void Compile(string[] names)
    {
        Assets.AddFolder(AssetFolder.Find());
        var output = Directory.CreateDirectory(Path.Combine(Folder, "compiled")).FullName;
        foreach (var name in names.Length > 0 ? names : [.. Directory.GetFiles(Folder, "*.show").Select(path => Path.GetFileNameWithoutExtension(path))])
        {
            var show = Read(name);
            ChartFiles.Lanes.Write(Path.Combine(output, $"Song_{name}_StageLanes.lanes"), Lanes(show));
            Write(show);
            foreach (var version in ScoreReader.VersionsOf(name))
            {
                Write(Read(version.Name));
            }
        }

        void Write(ShowText show)
        {
            var camera = new CameraWriter(show);
            foreach (var (file, text) in ShowCommands.Write(show, camera))
            {
                File.WriteAllText(Path.Combine(output, file), text);
            }

            foreach (var fault in camera.Faults())
            {
                Console.WriteLine(fault);
            }

            Console.WriteLine(camera.Count());
        }
    }

    /// <summary>All versions of a song share its show.</summary>
    internal static ShowText Read(string song)
    {
        var score = ScoreReader.Read(Path.Combine(Folders.Songs, song + ".song"));
        return Read(score, Path.Combine(Folder, (score.VersionOf ?? song) + ".show"));
    }

    internal static ShowText Read(SongScore score, string path) => new(Path.Combine(Folder, "stage.txt"), path, score);

    /// <summary>Another version of a song brings what depends on who sings; the live takes all else from the song.</summary>
    internal static List<(string File, string Text)> Write(ShowText show, CameraWriter camera)
    {
        var (lights, props, score) = (new LightWriter(show), new PropWriter(show), show.Score);
        var song = score.VersionOf ?? score.Name;
        List<(string Kind, XElement Content)> assets = [("Motion", new DanceWriter(show).Write()), ("Items", props.Items())];

        // Whoever leads moves like hero 1 did, so the camera has to look elsewhere only when nobody does.
        if (score.VersionOf == null || !show.HasSinger)
        {
            assets.Add(("Camera", camera.Write()));
        }

        // The light goes with whoever leads.
        if (score.VersionOf == null || show.Lead > 0)
        {
            assets.Add(("Lighting", lights.Lighting()));
        }

        if (score.VersionOf == null)
        {
            assets.AddRange(
            [
                ("Rig", lights.Rig()), ("Materials", lights.Materials()),
                ("PenLights", props.PenLights()), ("Gimmicks", props.Gimmicks()), ("Objects", props.Activations()),
            ]);
        }

        return [.. assets.Select(asset => ($"Song_{song}_{asset.Kind}{score.Name[song.Length..]}.xml", $"<!-- Compiled from {song}.show. -->\n{asset.Content}\n".ReplaceLineEndings("\n")))];
    }

    /// <summary>The lane keeps its direction and winds about it, one bend a bar.</summary>
    private static CameraDataAsset Lanes(ShowText show)
    {
        var chart = ChartText.Read(Path.Combine(Folders.Assets("charts"), show.Score.Name + ".chart"), show.Score);
        var text = new ChartText { Fever = chart.Fever, LaneSpeed = LaneSpeed };
        text.Fades.AddRange(chart.Fades);
        var (heading, side) = (0.0, 1);
        foreach (var section in show.Sections)
        {
            var moves = new LaneMove[(int)section.Music.Beats / show.Score.BeatsPerBar];
            var barLength = show.Score.BeatsPerBar / section.BeatsPerSecond * LaneSpeed;
            for (var bar = 0; bar < moves.Length; bar++, side = -side)
            {
                // An arc that leaves the straight line at a small angle strays from it by a quarter of its length times that angle.
                var goal = section == show.Sections[^1] && bar == moves.Length - 1 ? 0 : side * double.RadiansToDegrees(4 * section.Lines.Numbers("lane")[0] / barLength);
                (moves[bar], heading) = (new LaneMove(goal - heading, 0), goal);
            }

            text.Lanes.Add((section.Music.Name, moves));
        }

        return new ChartCompiler(show.Score, text).Lanes(stage =>
        {
            (stage.laneSetting.overwritesNoteMarkerScale, stage.laneSetting.noteMarkerScale) = (true, NoteScale);
            stage.screenCharaCameraSettings.AddRange(show.ScreenCues("lead").Select(cue => new BuilderScreenCharaCameraSettingData { startTime = (float)cue.Start, endTime = (float)cue.End }));
            if (show.Film != null)
            {
                stage.movieModelList.Add(new LiveScreenMovieModel { MoviePath = show.Film, Duration = (float)show.Length, Luminance = FilmLuminance });
            }
        });
    }
}
