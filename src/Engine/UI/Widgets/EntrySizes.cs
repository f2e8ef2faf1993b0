namespace Saltmere.Engine;

/// <summary>The entries of a list one behind the other: how long each is, and which lies at a place.</summary>
internal sealed class EntrySizes
{
    private float[] ends = [];
    private int clean;

    /// <summary>Each entry's length; those after the first count the gap before them too.</summary>
    public float[] Steps { get; private set; } = [];

    public int Count => Steps.Length;

    public float Total => Count == 0 ? 0 : EndOf(Count - 1);

    public void Read(int count, float gap, Func<int, float> sizeOf)
    {
        // A new array each time: whoever still holds the old one may compare.
        Steps = new float[count];
        ends = ends.Length >= count ? ends : new float[count];
        clean = 0;
        for (var i = 0; i < count; i++)
            Steps[i] = sizeOf(i) + (i > 0 ? gap : 0);
    }

    public void Set(int index, float size, float gap)
    {
        Steps[index] = size + (index > 0 ? gap : 0);
        clean = Math.Min(clean, index);
    }

    public float EndOf(int index)
    {
        for (; clean <= index; clean++)
            ends[clean] = Steps[clean] + (clean > 0 ? ends[clean - 1] : 0);
        return ends[index];
    }

    /// <summary>The first entry that reaches a place; the last one for all places behind it.</summary>
    public int IndexAt(float place)
    {
        int low = 0,
            high = Count - 1;
        while (low < high)
        {
            var middle = (low + high) / 2;
            if (EndOf(middle) >= place)
                high = middle;
            else
                low = middle + 1;
        }
        return low;
    }
}
