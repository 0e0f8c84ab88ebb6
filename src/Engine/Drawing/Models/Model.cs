using System.Numerics;

namespace Tempolane.Engine;

/// <summary>One object of a model's tree, in its resting pose.</summary>
public sealed record ModelNode(string Name, int Parent, Vector3 Position, Quaternion Rotation, Vector3 Scale, Mesh? Mesh, int[] MaterialIndices, ModelSkin? Skin);

/// <summary>The bones of a mesh and their bind poses.</summary>
public sealed record ModelSkin(int[] Nodes, Matrix4x4[] InverseBinds);

/// <summary>A figure or thing from a model file: a tree of named nodes with meshes, bones and materials.</summary>
public sealed class Model(string name, IReadOnlyList<ModelNode> nodes, IReadOnlyList<Material> materials) : IDisposable
{
    public string Name { get; } = name;

    /// <summary>Parents stand before their children.</summary>
    public IReadOnlyList<ModelNode> Nodes { get; } = nodes;

    public IReadOnlyList<Material> Materials { get; } = materials;

    /// <summary>The movements that came with the model, for an animator on its root.</summary>
    public IReadOnlyList<AnimationClip> Clips { get; init; } = [];

    /// <summary>Builds the tree below a parent. Clips find the nodes by their names.</summary>
    public SceneObject Create(Transform? parent = null)
    {
        var root = CreateSleeping();
        if (parent != null)
        {
            root.Transform.SetParent(parent, keepWorldPlace: false);
        }

        root.Awaken();
        return root;
    }

    /// <summary>The clip of this name, or none.</summary>
    public AnimationClip? Clip(string name) => Clips.FirstOrDefault(clip => clip.Name == name);

    /// <summary>Builds the tree without waking it, for templates.</summary>
    internal SceneObject CreateSleeping()
    {
        var root = SceneObject.Create(Name, rect: false);
        var objects = new SceneObject[Nodes.Count];
        for (var i = 0; i < objects.Length; i++)
        {
            var node = Nodes[i];
            var sceneObject = objects[i] = SceneObject.Create(node.Name, rect: false);
            var transform = sceneObject.Transform;
            transform.SetParent(node.Parent < 0 ? root.Transform : objects[node.Parent].Transform, keepWorldPlace: false);
            (transform.LocalPosition, transform.LocalRotation, transform.LocalScale) = (node.Position, node.Rotation, node.Scale);
        }

        for (var i = 0; i < objects.Length; i++)
        {
            if (Nodes[i].Mesh is { } mesh)
            {
                AddRenderer(objects[i], Nodes[i], mesh, objects);
            }
        }

        return root;
    }

    public void Dispose()
    {
        foreach (var node in Nodes)
        {
            node.Mesh?.Dispose();
        }
    }

    private void AddRenderer(SceneObject sceneObject, ModelNode node, Mesh mesh, SceneObject[] objects)
    {
        if (node.Skin == null && mesh.Shapes.Count == 0)
        {
            var renderer = sceneObject.Add<MeshRenderer>();
            renderer.Mesh = mesh;
            for (var part = 0; part < node.MaterialIndices.Length; part++)
            {
                renderer.SetPartMaterial(part, Materials[node.MaterialIndices[part]]);
            }

            return;
        }

        var skinned = sceneObject.Add<SkinnedMesh>();
        skinned.Mesh = mesh;
        skinned.SharedMaterials = [.. node.MaterialIndices.Select(index => Materials[index])];
        if (node.Skin is { } skin)
        {
            skinned.Bones = [.. skin.Nodes.Select(index => objects[index].Transform)];
            skinned.Skin = skin;
        }
    }
}
