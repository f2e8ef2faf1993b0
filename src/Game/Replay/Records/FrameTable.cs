namespace Saltmere.Game.Replay;

/// <summary>The records of one kind, by the step of the fight in which they were made.</summary>
public sealed class FrameTable<T>
    where T : ReplayDataBase, new()
{
    private readonly Dictionary<int, List<T>> frames = [];

    /// <summary>The records of a step in the order in which they were made.</summary>
    public IReadOnlyList<T> this[int frame] => frames.GetValueOrDefault(frame) ?? [];

    public bool Has(int frame) => frames.ContainsKey(frame);

    /// <summary>Begins a step without records; those that it had are gone.</summary>
    public void Begin(int frame) => frames[frame] = [];

    public void Add(int frame, T record)
    {
        if (!frames.TryGetValue(frame, out var list))
            frames[frame] = list = [];
        list.Add(record);
    }

    /// <summary>The steps up to a number, as a file holds them.</summary>
    internal Dictionary<int, List<byte[]>> ToBinary(int frameCount)
    {
        var table = new Dictionary<int, List<byte[]>>();
        for (var frame = 0; frame < frameCount; frame++)
            if (frames.TryGetValue(frame, out var records))
                table[frame] = records.ConvertAll(record => record.ToBinary());
        return table;
    }

    internal void ToData(Dictionary<int, List<byte[]>>? table)
    {
        foreach (var (frame, records) in table ?? [])
            frames.Add(
                frame,
                records.ConvertAll(data =>
                {
                    var record = new T();
                    record.ToData(data);
                    return record;
                })
            );
    }
}
