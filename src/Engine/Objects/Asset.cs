namespace Saltmere.Engine;

/// <summary>Anything that content provides and objects refer to: pictures, meshes, materials, sounds, texts.</summary>
public abstract class Asset
{
    public string Name { get; set; } = "";

    /// <summary>True once its bundle took it back; using it then shows a placeholder.</summary>
    public bool IsUnloaded { get; private set; }

    public void Unload()
    {
        if (IsUnloaded)
            return;
        IsUnloaded = true;
        OnUnload();
    }

    protected virtual void OnUnload() { }

    public override string ToString() => $"{GetType().Name} {Name}";
}
