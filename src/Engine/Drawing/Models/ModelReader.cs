/*
 * Loads a glTF model in two steps: Read turns the file into nodes, material looks and clips, and
 * Finish makes the materials, textures and the Model from them. The result of Read travels as an
 * untyped tuple, so Read, Needs and Finish must agree on its shape. Collect sets the order of the
 * nodes, and a node's index in it stands for that node in parents, bones and clips. Positions,
 * turns, bind poses and triangles are all mirrored to match each other. As the library's
 * validation is skipped, the methods here test numbers and indices themselves and throw
 * InvalidDataException.
 */
using System.Numerics;
using SharpGLTF.Schema2;
using SharpGLTF.Validation;
using SkiaSharp;

namespace Tempolane.Engine;

/// <summary>Reads glTF files. Their space is right-handed, so the X axis is mirrored.</summary>
internal sealed class ModelReader : IAssetReader
{
    /// <summary>
    /// Mirroring twice changes nothing, so this matrix is its own inverse, and Mirror * m * Mirror
    /// expresses m in the mirrored space.
    /// </summary>
    private static readonly Matrix4x4 Mirror = Matrix4x4.CreateScale(-1, 1, 1);

    /// <summary>
    /// What Read keeps of a material until Finish makes the real one. The picture is null if there
    /// is no texture or it can't be decoded.
    /// </summary>
    private sealed record MaterialLook(string Name, Color Color, SKImage? Picture, bool IsTransparent);

    public Type Kind => typeof(Model);

    public IReadOnlyList<string> Endings { get; } = [".glb", ".gltf"];

    public object Read(string path)
    {
        // The library's checks of the content double the time of a run's first model. What could harm us is checked below.
        var file = ModelRoot.Load(path, ValidationMode.Skip);
        var order = new List<Node>();
        foreach (var node in (file.DefaultScene ?? file.LogicalScenes[0]).VisualChildren)
        {
            Collect(node, order);
        }

        // Meshes come before nodes because ReadNode checks their bone weights. Each is read once,
        // so nodes that name the same mesh share one object.
        var meshes = file.LogicalMeshes.ToDictionary(mesh => mesh.LogicalIndex, mesh => ReadMesh(mesh));
        var nodes = order.Select(node => ReadNode(node, order, meshes)).ToList();
        return (nodes, file.LogicalMaterials.Select(material => ReadMaterial(material)).ToList(), ModelClips.Read(file, order, nodes));
    }

    /// <summary>
    /// Names every material of the model, because Finish looks for a material file under each of
    /// these names.
    /// </summary>
    public IEnumerable<(Type Type, string Key)> Needs(object read) =>
        (((List<ModelNode>, List<MaterialLook> Looks, List<AnimationClip>))read).Looks.Select(look => (typeof(Material), look.Name));

    public object Finish(string key, object read)
    {
        var (nodes, looks, clips) = ((List<ModelNode>, List<MaterialLook>, List<AnimationClip>))read;
        var uses = new AssetUses();
        var materials = looks.Select(look =>
        {
            // A material file of the same name overrides the model's own material.
            if (Engine.Assets.Exists<Material>(look.Name) && uses.Get<Material>(look.Name) is { } own)
            {
                return own;
            }

            var material = new Material(look.IsTransparent ? "Unlit" : "Lit", look.Name) { Color = look.Color };
            if (look.Picture != null)
            {
                material.MainTexture = new Texture(look.Name, look.Picture);
            }

            return material;
        }).ToList();
        // This stands one past the file's own materials, at the index that ReadNode gives to parts
        // without a material: with three materials in the file, index 3.
        materials.Add(new Material("Lit"));
        var model = new Model(key, nodes, materials) { Clips = clips };
        SharedData.Add(model, uses);
        return model;
    }

    /// <summary>
    /// Goes depth first and adds a node before its children. Model.CreateSleeping depends on this,
    /// as it looks up the parent's object while it creates the child. The check ends what would be
    /// endless recursion in a cycle, and it also refuses a node that is reached twice.
    /// </summary>
    private static void Collect(Node node, List<Node> order)
    {
        Require(!order.Contains(node), "a node is its own ancestor");
        order.Add(node);
        foreach (var child in node.VisualChildren)
        {
            Collect(child, order);
        }
    }

    /// <summary>Overwritten data shows as numbers that are none, and one of them would spread through every bone and spring.</summary>
    internal static void RequireFinite(float number) => Require(float.IsFinite(number), "it holds a number that is not finite");

    private static void Require(bool isSound, string fault)
    {
        if (!isSound)
        {
            throw new InvalidDataException(fault);
        }
    }

    private static ModelNode ReadNode(Node node, List<Node> order, Dictionary<int, Mesh> meshes)
    {
        var place = node.LocalTransform.GetDecomposed();
        // One index for each primitive, in the order in which ReadMesh adds the parts. A primitive
        // without a material gets the count of materials, where Finish puts a plain one.
        var materials = node.Mesh?.Primitives.Select(part => part.Material?.LogicalIndex ?? node.LogicalParent.LogicalMaterials.Count).ToArray() ?? [];
        // A joint outside the collected scene becomes -1 here and is refused below. The bind poses
        // are mirrored on both sides so that they fit the mirrored vertices and nodes.
        var skin = node.Skin == null ? null : new ModelSkin(
            [.. node.Skin.Joints.Select(joint => order.IndexOf(joint))],
            [.. node.Skin.InverseBindMatrices.Select(matrix => Mirror * matrix * Mirror)]);
        // A skin without a mesh is not checked, since Model adds a renderer only to nodes with a
        // mesh.
        if (skin != null && node.Mesh != null)
        {
            Require(skin.InverseBinds.Length == skin.Nodes.Length && !skin.Nodes.Contains(-1), "a skin lacks a bone or a bind pose");
            // The determinant draws on all elements of the matrix, so a single NaN makes it NaN.
            Array.ForEach(skin.InverseBinds, bind => RequireFinite(bind.GetDeterminant()));
            foreach (var weights in meshes[node.Mesh.LogicalIndex].Weights ?? [])
            {
                RequireFinite(weights.Weights.LengthSquared());
                // Bone numbers are indices into the skin's nodes: with 20 bones, 0 to 19 pass,
                // while -1 and 20 fail. A NaN fails too, as its comparisons are false. All four
                // are tested, even those whose weight is zero.
                Require(Vector4.GreaterThanOrEqualAll(weights.Bones, Vector4.Zero) && Vector4.LessThanAll(weights.Bones, new Vector4(skin.Nodes.Length)), "a vertex names a bone that its skin lacks");
            }
        }

        // The scale stays as it is, because scaling along the axes gives the same result before
        // and after mirroring. A parent of -1 marks a node at the top of the scene.
        return new ModelNode(
            node.Name ?? $"Node{node.LogicalIndex}",
            node.VisualParent == null ? -1 : order.IndexOf(node.VisualParent),
            Flip(place.Translation),
            Flip(place.Rotation),
            place.Scale,
            node.Mesh == null ? null : meshes[node.Mesh.LogicalIndex],
            materials,
            skin);
    }

    /// <summary>
    /// Joins all primitives into one list of vertices and one of indices, and keeps for each
    /// primitive the range of its indices as a part. Weights and shape offsets are parallel to the
    /// vertices, so every primitive must add to them in step.
    /// </summary>
    private static Mesh ReadMesh(SharpGLTF.Schema2.Mesh mesh)
    {
        var vertices = new List<MeshVertex>();
        var weights = new List<BoneWeights>();
        var indices = new List<int>();
        var parts = new List<Range>();
        var names = mesh.Extras?["targetNames"]?.AsArray().Select(name => name?.ToString() ?? "").ToList() ?? [];
        // The primitive with the most targets sets the number of shapes. Shapes beyond the listed
        // names are called by their index: with two names and three targets, the last is "Shape2".
        var shapes = Enumerable.Range(0, mesh.Primitives.Max(part => part.MorphTargetsCount))
            .Select(index => (Name: index < names.Count ? names[index] : $"Shape{index}", Moves: new List<Vector3>(), Normals: new List<Vector3>()))
            .ToList();
        foreach (var primitive in mesh.Primitives)
        {
            // A primitive counts its vertices from 0, so its indices are moved up by the number of
            // vertices already in the list.
            var first = vertices.Count;
            var positions = primitive.GetVertexAccessor("POSITION").AsVector3Array();
            var normals = primitive.GetVertexAccessor("NORMAL")?.AsVector3Array();
            var uvs = primitive.GetVertexAccessor("TEXCOORD_0")?.AsVector2Array();
            var colors = primitive.GetVertexAccessor("COLOR_0")?.AsColorArray();
            var bones = primitive.GetVertexAccessor("JOINTS_0")?.AsVector4Array();
            var pulls = primitive.GetVertexAccessor("WEIGHTS_0")?.AsVector4Array();
            for (var i = 0; i < positions.Count; i++)
            {
                var uv = uvs?[i] ?? default;
                var color = colors?[i] is { } tint ? MeshVertex.Pack(new Color(tint)) : uint.MaxValue;
                // glTF measures v from the top of the picture and the engine from the bottom, so
                // 0.25 becomes 0.75. A vertex without a normal points up.
                vertices.Add(new MeshVertex(Flip(positions[i]), Flip(normals?[i] ?? Vector3.UnitY), new Vector2(uv.X, 1 - uv.Y), color));
                // The colour is tested as it was read, because the packed bytes could no longer
                // show a NaN.
                RequireFinite(vertices[^1].Position.LengthSquared() + vertices[^1].Normal.LengthSquared() + uv.LengthSquared() + (colors?[i].LengthSquared() ?? 0));
                if (bones != null && pulls != null)
                {
                    weights.Add(new BoneWeights(bones[i], pulls[i]));
                }
            }

            for (var shape = 0; shape < shapes.Count; shape++)
            {
                // A primitive with fewer targets than the mesh has shapes still adds zero offsets,
                // or the offsets of later primitives would land on the wrong vertices.
                var target = shape < primitive.MorphTargetsCount ? primitive.GetMorphTargetAccessors(shape) : null;
                Append(shapes[shape].Moves, target?.GetValueOrDefault("POSITION"), positions.Count);
                Append(shapes[shape].Normals, target?.GetValueOrDefault("NORMAL"), positions.Count);
            }

            var start = indices.Count;
            foreach (var (a, b, c) in primitive.GetTriangleIndices())
            {
                // As an unsigned number a negative index becomes huge, so one comparison covers
                // both ends: with 4 vertices, 3 passes, while 4 and -1 fail. The limit is the
                // primitive's own count, as first is not yet added.
                Require(Math.Max((uint)a, Math.Max((uint)b, (uint)c)) < positions.Count, "a triangle names a vertex that its mesh lacks");

                // Mirroring reverses the winding, so two corners change places to keep the front outside.
                indices.AddRange([first + a, first + c, first + b]);
            }

            parts.Add(start..indices.Count);
        }

        // Weights are kept only if every vertex has them. If a primitive of 100 vertices has
        // weights and one of 50 has none, 100 differs from 150 and the mesh gets null.
        return new Mesh(mesh.Name ?? "Mesh", [.. vertices], [.. indices], parts)
        {
            Weights = weights.Count == vertices.Count ? [.. weights] : null,
            Shapes = [.. shapes.Select(shape => new BlendShape(shape.Name, [.. shape.Moves], [.. shape.Normals]))],
        };

        static void Append(List<Vector3> moves, Accessor? accessor, int count)
        {
            if (accessor == null)
            {
                moves.AddRange(new Vector3[count]);
                return;
            }

            Require(accessor.Count == count, "a shape has another number of vertices than its mesh");
            foreach (var move in accessor.AsVector3Array())
            {
                RequireFinite(move.LengthSquared());
                moves.Add(Flip(move));
            }
        }
    }

    private static MaterialLook ReadMaterial(SharpGLTF.Schema2.Material material)
    {
        var channel = material.FindChannel("BaseColor");
        // Without a base colour the material is white, which leaves the texture's colours
        // unchanged.
        var color = channel?.Color ?? Vector4.One;
        SKImage? picture = null;
        if (channel?.Texture?.PrimaryImage is { } image)
        {
            using var encoded = SKImage.FromEncodedData(image.Content.Content.ToArray());
            // Decodes the pixels now, so that the picture no longer needs the encoded image, which
            // is disposed at the end of this block.
            picture = encoded?.ToRasterImage(ensurePixelData: true);
        }

        return new MaterialLook(material.Name ?? "", new Color(color), picture, material.Alpha == AlphaMode.BLEND);
    }

    /// <summary>
    /// Mirroring X keeps turns about the X axis and reverses those about Y and Z: 90 degrees about
    /// Y become -90.
    /// </summary>
    internal static Quaternion Flip(Quaternion turn) => new(turn.X, -turn.Y, -turn.Z, turn.W);

    internal static Vector3 Flip(Vector3 vector) => vector with { X = -vector.X };
}
