using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Ships;

/// <summary>Changes how one ship's hull looks; others of her class stay as they are.</summary>
public sealed class UIShipMaterialsControl : Component
{
    private const string MainTexture = "_MainTex";
    private static readonly Color burnt = new(0.32f, 0.27f, 0.25f);

    public MeshRenderer? targetObj;

    /// <summary>The Id of a paint's row, for <see cref="Init"/>; 0 for none.</summary>
    public int ShipSkinType;

    /// <summary>That of a ship's model, which gets one when it has none.</summary>
    public static UIShipMaterialsControl Of(SceneObject model)
    {
        var control = model.GetOrAdd<UIShipMaterialsControl>();
        control.targetObj ??= model.Find("ShipObject")?.GetInChildren<MeshRenderer>();
        return control;
    }

    public void Init()
    {
        if (ConfigShipSkinService.Instance.GetShipSkin(ShipSkinType) is { Type: not 1 } paint)
            SetSkin(paint.Material);
    }

    /// <summary>Gives the hull's materials other textures, by their names in this order. An empty list changes nothing.</summary>
    public void SetSkin(JsonData? names)
    {
        if (names is not { Count: > 0 } || targetObj == null)
            return;
        foreach (var (material, name) in targetObj.Materials.Zip(names.Elements()))
            material.Properties.SetTexture(MainTexture, GetShipSkinTexture(name.ToString()));
    }

    public void ResetSkin()
    {
        foreach (var material in targetObj?.Materials ?? [])
            material.Properties.SetTexture(MainTexture, null);
    }

    public static Texture? GetShipSkinTexture(string name) =>
        AssetLoader.Instance.LoadTexture("texture/" + name.ToLowerInvariant());

    public void SetBurn() => targetObj?.Tint = burnt;

    public void HideShadow() => targetObj?.ThrowsShadow = false;
}
