namespace Saltmere.Engine;

/// <summary>
/// A file of assets, open for loading. Opening the same file again gives a handle of its own. What fails is
/// logged and gives null.
/// </summary>
public sealed class Bundle
{
    private static readonly List<Bundle> OpenBundles = [];

    private readonly BundleData data;
    private readonly Asset?[] held;
    private readonly WeakReference<Asset>?[] loaded;
    private readonly bool[] isLoading;
    private readonly bool[] isDamaged;

    private Bundle(BundleData data)
    {
        this.data = data;
        held = new Asset?[data.Entries.Length];
        loaded = new WeakReference<Asset>?[data.Entries.Length];
        isLoading = new bool[data.Entries.Length];
        isDamaged = new bool[data.Entries.Length];
        Names = [.. data.Entries.Select(entry => entry.Name)];
        OpenBundles.Add(this);
    }

    public static IReadOnlyList<Bundle> AllOpen => OpenBundles;

    /// <summary>The name that it was built with, such as "atlas/uicommon".</summary>
    public string Name => data.Name;

    /// <summary>The names of its assets in stored order.</summary>
    public IReadOnlyList<string> Names { get; }

    public bool IsOpen { get; private set; } = true;

    /// <summary>Whether its assets were taken back when it was closed.</summary>
    public bool IsEmptied { get; private set; }

    public static Bundle? Open(string file) =>
        Open(file, () => new BundleData(File.ReadAllBytes(file)));

    public static Bundle? Open(byte[] bytes) => Open("from memory", () => new BundleData(bytes));

    /// <summary>Opens a file while the game goes on; a routine can wait for it.</summary>
    public static BundleOpening OpenLater(string file) =>
        new(file, SideWork.Follow(Task.Run(() => new BundleData(File.ReadAllBytes(file)))));

    public static BundleOpening OpenLater(byte[] bytes) =>
        new("from memory", SideWork.Follow(Task.Run(() => new BundleData(bytes))));

    /// <summary>The open bundle of a name, if there is one.</summary>
    public static Bundle? FindOpen(string name) => OpenBundles.Find(bundle => bundle.Name == name);

    /// <summary>
    /// Lets go of all assets that nothing refers to; they are loaded again when they are asked for. The memory
    /// returns with the next collection.
    /// </summary>
    public static void ForgetUnused()
    {
        foreach (var bundle in OpenBundles)
            Array.Clear(bundle.held);
    }

    public bool Has(string name, Type type) => Find(name, type) >= 0;

    public T? Load<T>(string name)
        where T : Asset => (T?)Load(name, typeof(T));

    /// <summary>An asset by name, whatever its letter case, and type; null when there is none.</summary>
    public Asset? Load(string name, Type type)
    {
        var at = Find(name, type);
        return at < 0 ? null : Load(at);
    }

    /// <summary>An asset with its parts, as far as they are of the type: a texture's sprites, a model's meshes.</summary>
    public IReadOnlyList<Asset> LoadWithParts(string name, Type type) =>
        LoadWhere(entry =>
            Is(entry, type)
            && (
                string.Equals(entry.Name, name, StringComparison.OrdinalIgnoreCase)
                || string.Equals(entry.Owner, name, StringComparison.OrdinalIgnoreCase)
            )
        );

    /// <summary>All assets of a type in stored order.</summary>
    public IReadOnlyList<Asset> LoadAll(Type? type = null) =>
        LoadWhere(entry => Is(entry, type ?? typeof(Asset)));

    /// <summary>
    /// Closes it. What was loaded from it either goes too, or stays and can still reach the parts that it needs.
    /// </summary>
    public void Close(bool withAssets)
    {
        if (withAssets && !IsEmptied)
        {
            IsEmptied = true;
            foreach (var reference in loaded)
                if (reference?.TryGetTarget(out var asset) == true)
                    asset.Unload();
        }
        if (!IsOpen)
            return;
        IsOpen = false;
        Array.Clear(held);
        OpenBundles.Remove(this);
    }

    public override string ToString() => $"Bundle {Name}";

    internal static Bundle? Open(string from, Func<BundleData> read)
    {
        try
        {
            return new Bundle(read());
        }
        catch (Exception failure)
        {
            Log.Error($"Bundle {from} can't be opened: {failure.Message}");
            return null;
        }
    }

    /// <summary>A scene that an open bundle holds, ready to be built.</summary>
    internal static Action? FindScene(string name)
    {
        // Loading may open more of them.
        foreach (var bundle in OpenBundles.ToArray())
            if (bundle.Load<SceneTemplate>(name) is { } scene)
                return scene.Build;
        return null;
    }

    private static bool Is(BundleEntry entry, Type type) =>
        AssetFormat.Named(entry.Kind) is { } format && type.IsAssignableFrom(format.Type);

    private int Find(string name, Type type)
    {
        for (var i = 0; i < data.Entries.Length; i++)
            if (
                string.Equals(data.Entries[i].Name, name, StringComparison.OrdinalIgnoreCase)
                && Is(data.Entries[i], type)
            )
                return i;
        return -1;
    }

    private List<Asset> LoadWhere(Predicate<BundleEntry> isWanted)
    {
        var found = new List<Asset>();
        for (var i = 0; i < data.Entries.Length; i++)
            if (isWanted(data.Entries[i]) && Load(i) is { } asset)
                found.Add(asset);
        return found;
    }

    private Asset? Load(int at)
    {
        if (IsEmptied || isDamaged[at])
            return null;
        if (held[at] is { IsUnloaded: false } ready)
            return ready;
        if (loaded[at]?.TryGetTarget(out var known) != true || known!.IsUnloaded)
            known = Read(at);
        if (known != null)
            loaded[at] = new WeakReference<Asset>(known);
        if (IsOpen)
            held[at] = known;
        return known;
    }

    private Asset? Read(int at)
    {
        var entry = data.Entries[at];
        if (isLoading[at])
        {
            Log.Error($"{this}: {entry.Name} contains itself");
            return null;
        }
        isLoading[at] = true;
        try
        {
            return AssetFormat.Named(entry.Kind)!.Read(() => data.Open(entry), entry.Name, this);
        }
        catch (Exception failure)
        {
            // Damaged data can fail in any way while it is read. It is tried and logged once.
            isDamaged[at] = true;
            Log.Error($"{this}: {entry.Name} is damaged ({failure.Message})");
            return null;
        }
        finally
        {
            isLoading[at] = false;
        }
    }
}

/// <summary>A bundle on its way.</summary>
public sealed class BundleOpening : IPending
{
    private readonly string from;
    private readonly Task<BundleData> reading;
    private Bundle? bundle;
    private bool isFinished;

    internal BundleOpening(string from, Task<BundleData> reading)
    {
        this.from = from;
        this.reading = reading;
    }

    public bool IsDone => reading.IsCompleted;

    public float Progress => IsDone ? 1 : 0;

    /// <summary>The bundle once it is done; null before, and when it can't be opened.</summary>
    public Bundle? Bundle => IsDone ? Finish() : null;

    private Bundle? Finish()
    {
        if (!isFinished)
            bundle = Bundle.Open(from, () => reading.GetAwaiter().GetResult());
        isFinished = true;
        return bundle;
    }
}
