using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Island;

/// <summary>
/// A place on the world map with what shows there. Whoever fills it says all of it each time; what isn't said goes.
/// </summary>
public sealed class MapSlot : Component
{
    private string model = "";
    private SceneObject? shown;
    private SceneObject? shield;

    /// <summary>Makes a hidden place for an island; its name is what taps and tables know it by.</summary>
    public static void Make(string name, SceneObject parent)
    {
        var slot = new SceneObject(name, parent);
        _ = new SceneObject("UIFX", new SceneObject("Island", slot));
        LetTap(slot);
        slot.Add<ResIslandAndEffectLoad>();
        slot.Add<MapSlot>();
        slot.SetActive(false);
    }

    /// <summary>Gives an island the room in which taps find it.</summary>
    internal static void LetTap(SceneObject island)
    {
        island.Layer = Layers.Find("Build");
        var area = island.Add<BoxCollider>();
        (area.Center, area.Size) = (new Vector3(0, 60, 0), new Vector3(360, 200, 360));
    }

    /// <summary>Shows a place whose island the tables name.</summary>
    public void Show(string name)
    {
        Object.SetActive(true);
        var plate = Object.GetOrAdd<MyIslandName>();
        plate.IslandParentTransform = Object;
        plate.SetName(name);
        plate.SetNameVisiable(Object.Get<ResIslandAndEffectLoad>()?.IsAwaited != true);
    }

    /// <summary>The island has come: what it is called may hang over it.</summary>
    public void ShowLabels()
    {
        Object.Get<MyIslandName>()?.SetNameVisiable(true);
        foreach (var label in Object.GetAll<IslandLabel>())
            label.ResInfoSceneObject?.SetActive(true);
    }

    /// <summary>Shows a player's port.</summary>
    public void Show(string name, string portModel, bool isShielded)
    {
        Show(name);
        if (portModel != model)
        {
            shown?.Destroy();
            model = portModel;
            shown = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.PVE_GUANKA, portModel);
            shown?.SetParent(Object, keepWorld: false);
            shown?.LocalPosition = Vector3.Zero;
        }
        if (!isShielded)
        {
            shield?.Destroy();
            shield = null;
        }
        else if (shield.IsGone())
        {
            shield = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UIFX, "Fx_baohu");
            shield?.SetParent(Object, keepWorld: false);
        }
    }
}
