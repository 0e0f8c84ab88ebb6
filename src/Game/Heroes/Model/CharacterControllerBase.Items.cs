/*
 * Loads the items that a hero can hold below nodes of its model, and shows or hides them by
 * switching those nodes. _attachItems and _itemObjects belong together by index. NodeOf guards
 * loading and switching, which do nothing for an index outside _itemObjects or a node that is
 * gone. Since _itemObjects starts empty, it must get its size before items are loaded.
 */
using System.Numerics;
using Tempolane.Engine;

namespace Vay;

/// <summary>Something that a hero can hold.</summary>
[SceneData]
public sealed class AttachItem
{
    /// <summary>Key of the item's template.</summary>
    public string ItemName = "";
    public Transform? AttachNode;
    public string AttachNodeName = "";
    public bool AlwaysShow;
}

/// <summary>The items in the hero's hands.</summary>
public partial class CharacterControllerBase
{
    [FromScene(Optional = true)] private List<AttachItem> _attachItems = [];
    private (List<ParticleSystem> Particles, SceneObject Instance)?[] _itemObjects = [];

    public IReadOnlyList<AttachItem> AttachItems => _attachItems;

    public Task LoadItemAll(CancellationTokenSource? cancel = null) => Task.WhenAll(_attachItems.Select((_, index) => LoadItem(index, cancel)));

    /// <summary>Loads an item and shows it for one frame, so that its first real appearance costs nothing.</summary>
    public async Task LoadItem(int index, CancellationTokenSource? cancel = null)
    {
        if (NodeOf(index) is not { } node)
        {
            return;
        }

        var token = cancel?.Token ?? default;
        var request = ResourceManager.RequestInstantiateAsync(_attachItems[index].ItemName, node);

        // An item that is loaded already costs no frame of its own.
        var instance = Assets.IsLoaded<SceneTemplate>(_attachItems[index].ItemName) ? request.WaitForCompletion() : await request;
        // The slot is emptied only after the wait, so an earlier item stays until its successor is
        // there, and of two overlapping loads the later to finish releases the other's instance.
        ReleaseItem(index);
        _itemObjects[index] = instance == null ? null : (instance.GetAllInChildren<ParticleSystem>(includeInactive: true), instance);
        // Cancelling doesn't cut the wait short. It is checked once the instance has arrived,
        // which is then released again before the exception leaves the method.
        if (token.IsCancellationRequested)
        {
            request.Cancel();
            ReleaseItem(index);
            token.ThrowIfCancellationRequested();
        }

        if (instance == null)
        {
            return;
        }

        (instance.Transform.LocalPosition, instance.Transform.LocalRotation, instance.Transform.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        instance.SetLayerOfTree(node.Object.Layer);
        SetItemActive(index, true);
        await Wait.Frame();
        // Hides items with AlwaysShow too; ResetItemActive brings those back after loading.
        SetItemActive(index, false);
    }

    public void ReleaseItemAll()
    {
        for (var i = 0; i < _itemObjects.Length; i++)
        {
            ReleaseItem(i);
        }
    }

    public void ReleaseItem(int index)
    {
        if ((uint)index < _itemObjects.Length)
        {
            ResourceManager.ReleaseInstance(_itemObjects[index]?.Instance);
            _itemObjects[index] = null;
        }
    }

    public void SetItemActive(int index, bool active)
    {
        if (NodeOf(index) is not { } node)
        {
            return;
        }

        node.Object.SetActive(active);
        // The node has been switched by now even if its slot is empty; only the particles need a
        // loaded item.
        if (_itemObjects[index] is not var (particles, _))
        {
            return;
        }

        foreach (var system in particles)
        {
            if (active)
            {
                system.Play();
            }
            else
            {
                system.Stop();
            }
        }
    }

    public void SetItemActiveAll(bool active)
    {
        for (var i = 0; i < _attachItems.Count; i++)
        {
            SetItemActive(i, active);
        }
    }

    public void ResetItemActive()
    {
        for (var i = 0; i < _attachItems.Count; i++)
        {
            SetItemActive(i, _attachItems[i].AlwaysShow);
        }
    }

    /// <summary>Accepts the event of a clip; items are shown by chains and timelines.</summary>
    public void AnimEvent_ShowItem()
    {
    }

    /// <inheritdoc cref="AnimEvent_ShowItem"/>
    public void AnimEvent_HideItem()
    {
    }

    /// <summary>
    /// The cast turns -1 into 4294967295, so one comparison rejects negative indices as well. The
    /// limit is the length of _itemObjects, so _attachItems must have at least as many entries.
    /// </summary>
    private Transform? NodeOf(int index) => (uint)index < _itemObjects.Length ? _attachItems[index].AttachNode.Alive() : null;
}
