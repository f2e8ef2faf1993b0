using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Ships;

/// <summary>Makes the player's ships as they are: in their paint, with the guns that they carry.</summary>
public static class ShipModels
{
    /// <summary>Guns are looked at more closely than they are seen in a fight.</summary>
    private const float GunScale = 1.5f;

    public static ConfigItemShipSkin? PaintOf(ShipItemData ship) =>
        ConfigShipSkinService.Instance.GetShipSkin(ship.GetSkinData().SkinTypeId);

    /// <summary>Null when there is no such model.</summary>
    public static SceneObject? Load(ShipItemData ship)
    {
        if (ship.ShipConfig is not { } row)
            return null;
        var paint = PaintOf(ship);
        var name = paint is { Type: 1 } ? paint.Model : row.Model;
        if (AssetLoader.Instance.LoadSceneObject(AssetFamilyName.SHIPS, name) is not { } model)
        {
            DebugHelp.LogError(
                "LoadShipTransform shipId:{0}.LoadSceneObject failed.Model:{1}",
                ship.ShipId,
                name
            );
            return null;
        }
        if (paint is { Type: 0 })
            UIShipMaterialsControl.Of(model).SetSkin(paint.MaterialLow);
        foreach (var gun in ship.MainGunList)
            Mount(model, gun, paint, GunScale * row.GunScale);
        return model;
    }

    private static void Mount(
        SceneObject model,
        ShipGunItemData gun,
        ConfigItemShipSkin? paint,
        float scale
    )
    {
        if (model.Find($"ShipObject/MainGun0{gun.Position}") is not { } mount)
            return;
        // With a new ship, the bag's guns come in a few frames later.
        var type = gun.Type != 0 ? gun.Type : DataPool.Instance.bagDataMgr.GetGunType(gun.GunId);
        if (ConfigGunService.Instance.GetGunInfo(type) is not { } row)
        {
            DebugHelp.LogError("invalid itemtype2:{0}", type);
            return;
        }
        var name = paint is { Type: 1 } ? paint.GunModelLow : row.BattleModel;
        if (AssetLoader.Instance.LoadSceneObject(AssetFamilyName.GUNS, name) is not { } made)
            return;
        made.SetParent(mount, keepWorld: false);
        made.LocalPosition = Vector3.Zero;
        made.LocalScale = new Vector3(paint is { Type: 1 } ? 1 : scale);
    }
}
