namespace Vay;

/// <summary>What this device remembers about single cards.</summary>
public sealed class CardEntity : PlayerDataEntity
{
    public List<CardItemData> contents = [];

    /// <summary>Finds a card without a walk through the list; made anew when the list was replaced.</summary>
    private Dictionary<int, CardItemData>? _byId;
    private List<CardItemData>? _indexed;

    public override int LatestVersion => 8;

    public override void Init() => contents = [];

    /// <summary>A card that is asked for the first time gets an entry.</summary>
    public CardItemData GetItemData(int id)
    {
        if (!Index().TryGetValue(id, out var data))
        {
            data = new CardItemData { id = id };
            contents.Add(data);
            _byId!.Add(id, data);
        }

        return data;
    }

    public void RemoveItemData(int id) => RemoveItemData([id]);

    public void RemoveItemData(List<int> ids)
    {
        var gone = ids.ToHashSet();
        contents.RemoveAll(data => gone.Contains(data.id));
        _indexed = null;
    }

    public void Sort() => contents.Sort();

    private Dictionary<int, CardItemData> Index()
    {
        if (_indexed != contents || _byId!.Count > contents.Count)
        {
            _byId = [];
            foreach (var data in contents)
            {
                _byId.TryAdd(data.id, data);
            }

            _indexed = contents;
        }

        return _byId;
    }

    public sealed class CardItemData : IComparable<CardItemData>
    {
        public int id;
        public int cardImageVoiceIndex = 1;
        public bool isNew = true;

        public int CompareTo(CardItemData? other) => id.CompareTo(other?.id);
    }
}
