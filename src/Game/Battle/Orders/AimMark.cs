using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Buildings;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Battle.Orders;

/// <summary>The ring around an enemy whom the player has named, as long as a ship of his has the order to attack her.</summary>
public sealed class AimMark : Component
{
    private const float OnShore = 50;

    private CommandTransform? target;
    private SceneObject? ring;

    public static void Show(CommandTransform target)
    {
        if (Fight.Current?.Context.effectPool == null || target.SceneObject.IsGone())
            return;
        target.SceneObject!.GetOrAdd<AimMark>().target = target;
    }

    protected override void OnLateFrame()
    {
        var isNamed = false;
        foreach (var ship in Fight.Current?.DataSources.GetShips(false) ?? [])
            isNamed |=
                ship is { IsSink: false, SelectControl: { IsAttackPatrol: false } orders }
                && orders.AttackTarget == target;
        if (isNamed && ring == null)
        {
            ring = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UIFX, "Fx_Target");
            ring?.SetParent(Object, keepWorld: false);
            // On land, grass and roofs would cover it.
            if (target is BuildingBase)
                ring?.LocalPosition = new Vector3(0, OnShore, 0);
        }
        ring?.SetActive(isNamed);
    }
}
