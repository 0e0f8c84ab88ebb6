/*
 * Builds a glTF model in memory and saves it as a binary file, either a skinned figure or a set of
 * motions. The constructor turns a skeleton into nodes, and both static methods start from it with
 * a writer of their own. WriteFigure binds the skin before it adds the meshes, then gives the face
 * its blend shapes. WriteMotions adds animations to a bare skeleton without a mesh. Vertex data
 * passes through Store and View, which pack it into buffers.
 */
using System.Runtime.InteropServices;
using System.Text.Json.Nodes;
using SharpGLTF.Memory;
using SharpGLTF.Schema2;

namespace Tempolane.Figures;

/// <summary>Writes figures and motions as glTF files.</summary>
internal sealed class GltfWriter
{
    private readonly ModelRoot _file = ModelRoot.CreateModel();
    /// <summary>
    /// Finds a bone's node by name for its children, the skin and the animation channels.
    /// </summary>
    private readonly Dictionary<string, Node> _nodes = [];
    private readonly Skeleton _skeleton;

    private GltfWriter(Skeleton skeleton)
    {
        _skeleton = skeleton;
        _file.DefaultScene = _file.UseScene(0);
        // Parents must come before their children in Bones, or the lookup of the parent's node
        // throws.
        foreach (var bone in skeleton.Bones)
        {
            var node = _nodes[bone.Name] = bone.Parent == null ? _file.DefaultScene.CreateNode(bone.Name) : _nodes[bone.Parent].CreateNode(bone.Name);
            // Bone places are absolute but nodes are relative to their parent, so the parent's
            // place is subtracted: a bone 1.2 metres up under one at 1.0 gets 0.2. A root keeps
            // its own place.
            node.LocalMatrix = Matrix4x4.CreateTranslation(ToMetres(bone.At) - (bone.Parent == null ? default : ToMetres(skeleton[bone.Parent].At)));
        }
    }

    public static void WriteFigure(string path, HeroFigure figure)
    {
        var writer = new GltfWriter(figure.Skeleton);
        var skin = writer._file.CreateSkin();
        // Bones are unturned at rest, so the inverse bind matrix is just the negated translation.
        // The joints follow the order of Bones, on which the indices from Weigh rely.
        skin.BindJoints([.. figure.Skeleton.Bones.Select(bone => (writer._nodes[bone.Name], Matrix4x4.CreateTranslation(-ToMetres(bone.At))))]);
        writer.AddMesh("Body", figure.Body, figure.BodyMaterial, skin);
        writer.AddShapes(writer.AddMesh("Face", figure.Face, figure.FaceMaterial, skin), figure.Shapes);
        writer._file.SaveGLB(path);
    }

    public static void WriteMotions(string path, List<Motion> motions)
    {
        var writer = new GltfWriter(new Skeleton());
        foreach (var motion in motions)
        {
            var animation = writer._file.CreateAnimation(motion.Name);
            animation.Extras = new JsonObject { ["loop"] = motion.Loops };
            // Each pose is solved once and shared by all channels. The times must be distinct, or
            // ToDictionary throws, and must include 0, because frames[0] below looks up the time 0
            // and not a position.
            var frames = motion.SampleTimes().ToDictionary(time => time, time => PoseSolver.Solve(motion.At(time)));
            // Only the hips are moved; the other bones just turn, so they keep their lengths.
            animation.CreateTranslationChannel(writer._nodes[Skeleton.Hips], frames.ToDictionary(frame => frame.Key, frame => ToMetres(frame.Value.Hips)));
            foreach (var bone in frames[0].Turns.Keys)
            {
                // glTF requires rotations of unit length. Later frames must have a turn for each
                // bone found at time 0.
                animation.CreateRotationChannel(writer._nodes[bone], frames.ToDictionary(frame => frame.Key, frame => Quaternion.Normalize(frame.Value.Turns[bone])));
            }
        }

        writer._file.SaveGLB(path);
    }

    private MeshPrimitive AddMesh(string name, Sculpt sculpt, string material, Skin skin)
    {
        var node = _file.DefaultScene.CreateNode(name);
        var mesh = _file.CreateMesh(name);
        var part = mesh.CreatePrimitive();
        var vertices = sculpt.Vertices;
        part.Material = _file.CreateMaterial(material);
        part.SetVertexAccessor("POSITION", Store(vertices.Select(vertex => ToMetres(vertex.Position)), DimensionType.VEC3));
        part.SetVertexAccessor("NORMAL", Store(vertices.Select(vertex => vertex.Normal), DimensionType.VEC3));
        part.SetVertexAccessor("TEXCOORD_0", Store(vertices.Select(vertex => vertex.Uv), DimensionType.VEC2));
        part.SetVertexAccessor("COLOR_0", Store(vertices.Select(vertex => Vector4.Clamp(vertex.Color, Vector4.Zero, Vector4.One)), DimensionType.VEC4));
        part.SetVertexAccessor("JOINTS_0", Store(vertices.Select(vertex => Weigh(vertex.Pull).Joints), DimensionType.VEC4, EncodingType.UNSIGNED_BYTE));
        part.SetVertexAccessor("WEIGHTS_0", Store(vertices.Select(vertex => Weigh(vertex.Pull).Weights), DimensionType.VEC4));
        var indices = _file.CreateAccessor();
        // Indices are stored in 16 bits, with the highest value reserved by glTF, so they must
        // stay below 65,535.
        indices.SetIndexData(View([.. sculpt.Indices.Select(index => (ushort)index)], BufferMode.ELEMENT_ARRAY_BUFFER), 0, sculpt.Indices.Count, IndexEncodingType.UNSIGNED_SHORT);
        part.IndexAccessor = indices;
        (node.Mesh, node.Skin) = (mesh, skin);
        return part;
    }

    private void AddShapes(MeshPrimitive part, IReadOnlyList<(string Name, Vector3[] Moves)> shapes)
    {
        foreach (var (i, shape) in shapes.Index())
        {
            // Moves are offsets from the resting face, so they are only scaled. Each shape needs
            // one for every vertex of the part, in the same order.
            part.SetMorphTargetAccessors(i, new Dictionary<string, Accessor> { ["POSITION"] = Store(shape.Moves.Select(move => move / UnitsPerMetre), DimensionType.VEC3) });
        }

        // Morph targets have no names of their own in glTF; readers take them from targetNames,
        // which must match the order of the targets.
        part.LogicalParent.Extras = new JsonObject { ["targetNames"] = new JsonArray([.. shapes.Select(shape => JsonValue.Create(shape.Name))]) };
    }

    /// <summary>The joints are four bytes in one number.</summary>
    private (int Joints, Vector4 Weights) Weigh(Pull pull)
    {
        var (first, second) = (_skeleton.Bones.IndexOf(_skeleton[pull.First]), _skeleton.Bones.IndexOf(_skeleton[pull.Second]));
        // A share below 0.01 or above 0.99 goes wholly to the nearer bone. Otherwise the second
        // index moves up one byte: joints 3 and 5 with share 0.25 give 3 + 5 * 256 = 1283, read as
        // the bytes 3, 5, 0, 0, with weights 0.75 and 0.25. An index must therefore fit in one
        // byte.
        return pull.Share is < 0.01f or > 0.99f
            ? (pull.Share < 0.5f ? first : second, Vector4.UnitX)
            : (first | second << 8, new Vector4(1 - pull.Share, pull.Share, 0, 0));
    }

    /// <summary>
    /// The size of T must equal that of one element as described by dimensions and encoding; the
    /// joints pass an int for four bytes.
    /// </summary>
    private Accessor Store<T>(IEnumerable<T> values, DimensionType dimensions, EncodingType encoding = EncodingType.FLOAT) where T : unmanaged
    {
        T[] all = [.. values];
        var accessor = _file.CreateAccessor();
        accessor.SetVertexData(View(all, BufferMode.ARRAY_BUFFER), 0, all.Length, new AttributeFormat(dimensions, encoding, false));
        return accessor;
    }

    /// <summary>
    /// Copies the values as raw bytes into a view of their own, tightly packed from offset 0.
    /// </summary>
    private BufferView View<T>(T[] values, BufferMode mode) where T : unmanaged => _file.UseBufferView(MemoryMarshal.AsBytes(values.AsSpan()).ToArray(), 0, null, 0, mode);
}
