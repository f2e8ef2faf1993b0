/*
 * Builds the scene model of one of the player's ships: the hull first, then a gun at each mount
 * that the hull has. Without ship data, a config row or a hull model the result is null, but a gun
 * that can't be shown is only left out.
 */
using System.Globalization;
using System.Numerics;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Island;

/// <summary>One of the player's ships with her own guns, for whoever shows one.</summary>
public sealed partial class BuildLoader
{
    public static SceneObject? LoadShip(int shipId)
    {
        if (
            DataPool.Instance.shipDataMgr.GetShipItemData(shipId)
            is not { ShipConfig: { } row } ship
        )
            return null;
        if (AssetLoader.Instance.LoadSceneObject(AssetFamilyName.SHIPS, row.Model) is not { } model)
        {
            DebugHelp.LogError(
                "LoadShipTransform shipId:{0}.LoadSceneObject failed.Model:{1}",
                shipId,
                row.Model
            );
            return null;
        }
        model.Get<Collider>()?.Enabled = false;
        foreach (var gun in ship.MainGunList)
        {
            // Position 2 looks for "ShipObject/MainGun02"; a hull without that node gets no gun
            // there, and nothing is logged.
            var mount = model.Find(
                "ShipObject/MainGun0" + gun.Position.ToString(CultureInfo.InvariantCulture)
            );
            if (mount == null)
                continue;
            if (ConfigGunService.Instance.GetGunInfo(gun.Type) is not { } type)
                DebugHelp.LogError("invalid itemtype2:{0}", gun.Type);
            else if (
                AssetLoader.Instance.LoadSceneObject(AssetFamilyName.GUNS, type.BattleModel) is
                { } made
            )
            {
                // The gun is to follow its mount, so it keeps no world placement and sits at the
                // mount's origin.
                made.SetParent(mount, keepWorld: false);
                made.LocalPosition = Vector3.Zero;
            }
        }
        model.LocalEuler = new Vector3(0, 90, 0);
        return model;
    }
}
