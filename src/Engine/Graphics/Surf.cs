namespace Saltmere.Engine;

/// <summary>Shows the mesh beside it as shallow water whose waves run up the shore.</summary>
public sealed class Surf : Component
{
    private static readonly Material Water = Make();

    protected override void OnCreated() => Object.Get<MeshRenderer>()?.SharedMaterials = [Water];

    private static Material Make()
    {
        var material = new Material("Surf", "surf") { Queue = Material.LastOpaqueQueue + 1 };
        material.Properties.SetTexture("Waves", WaveMap.Texture);
        return material;
    }
}
