using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>
/// Makes the edges of a thing shine while it is enabled: everything below its object that isn't an effect of the map.
/// </summary>
public sealed class SelectionEffect : Component
{
    public Color selectionColor = new(0, 1, 0);
    public Color WarningColor = new(1, 0, 0);
    public Color InRadarRangeColor = new(0, 1, 0);

    /// <summary>One of <see cref="Status"/>.</summary>
    public int status;

    /// <summary>How far the shine reaches inward.</summary>
    public float RimPower = 0.6f;

    /// <summary>Of the thing's own colours.</summary>
    public float Brightness = 0.6f;

    /// <summary>How much shows through of what stands behind a thing in the player's hand.</summary>
    public float Clearness = 0.5f;

    public Shader? RimShader;

    private readonly Dictionary<Material, Shader> originalSetting = [];

    /// <summary>What parts shared with others before they got materials of their own.</summary>
    private readonly Dictionary<MeshRenderer, IReadOnlyList<Material>> shared = [];

    public void Select(SceneObject selection)
    {
        CacheMaterials(selection);
        ReplaceShader();
        UpdateColor();
    }

    private void CacheMaterials(SceneObject selection)
    {
        foreach (var part in selection.GetAllInChildren<MeshRenderer>(inactive: true))
        {
            if (part.Object.Name.Contains("FX_Map_", StringComparison.Ordinal))
                continue;
            var former = part.SharedMaterials;
            if (part.Materials.Count == 0)
                part.Material = new Material(Material.Plain);
            if (part.Materials != former)
                shared.TryAdd(part, former);
            foreach (var material in part.Materials)
                originalSetting.TryAdd(material, material.Shader);
        }
    }

    private void ReplaceShader()
    {
        foreach (var material in originalSetting.Keys)
            material.Shader = RimShader!;
    }

    public void SetStatus(int newStatus)
    {
        status = newStatus;
        UpdateColor();
    }

    /// <summary>Gives every material its own shader back, and every part what it shared: only that is drawn together.</summary>
    public void Reset()
    {
        foreach (var (material, shader) in originalSetting)
            material.Shader = shader;
        originalSetting.Clear();
        foreach (var (part, materials) in shared)
            part.SharedMaterials = materials;
        shared.Clear();
    }

    protected override void OnCreated() => Setup();

    protected override void OnEnabled() => Select(Object);

    /// <summary>Its values may change while it shines.</summary>
    protected override void OnFrame() => UpdateColor();

    protected override void OnDisabled() => Reset();

    private void Setup() => RimShader ??= Shader.Own("rim");

    private void UpdateColor()
    {
        Color? color = status switch
        {
            Status.SELECTION => selectionColor,
            Status.WARNING => WarningColor,
            Status.InRadarRange => InRadarRangeColor,
            _ => null,
        };
        foreach (var material in originalSetting.Keys)
        {
            if (color is { } rim)
                material.Properties.SetColor("_RimColor", rim);
            material.Properties.SetFloat("_RimPower", RimPower);
            material.Properties.SetFloat("_Brightness", Brightness);
            material.Properties.SetFloat(
                "_Clearness",
                status == Status.InRadarRange ? 0 : Clearness
            );
        }
    }

    public static class Status
    {
        public const int SELECTION = 0;
        public const int WARNING = 1;
        public const int InRadarRange = 2;
    }
}
