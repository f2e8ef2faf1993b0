using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Island;

/// <summary>Tells the panel of a foreign island who would have to be beaten there: its garrison or a rival's fleet.</summary>
public sealed class UIResIslandAttackDataControl : Component
{
    public UIResIslandsInfoResIslandControl? Base => Object.Get<UIResIslandsInfoResIslandControl>();

    protected override void OnStarted()
    {
        if (Base is not { } panel || !MapLoader.IsOnline)
            return;
        new ResIslandRequest
        {
            Owner = this,
            OnSuccess = reply =>
            {
                var ships = JsonUtil.GetValues(reply.JsonObject, "ship_data_list");
                var types = ships.Select(ship => JsonUtil.GetInt32(ship, "type", 0));
                panel.SetDefendForce(UIResIslandsInfoControl.Count(types));
                panel.FightingValue = JsonUtil.GetInt64(reply.JsonObject, "res_fight_power", 0);
            },
        }.GetResIslandFleetInfo(panel.IslandType);
    }
}

/// <summary>Tells the panel of an island of the player's which of his ships guard it.</summary>
public sealed class UIResIslandDefendDataControl : Component
{
    public UIResIslandsInfoResIslandControl? Base => Object.Get<UIResIslandsInfoResIslandControl>();

    /// <summary>Asks again: the player may come from choosing them.</summary>
    public void OnResume() =>
        ResIslandDefFleetDataManager.Instance.InitInfo(
            this.WhileHere(() =>
            {
                if (Base is not { } panel)
                    return;
                var guard = ResIslandDefFleetDataManager.Instance.listDefFleet;
                panel.SetDefendForce(
                    UIResIslandsInfoControl.Count(guard.Select(ship => ship.shipType))
                );
                panel.FightingValue = guard.Sum(ship =>
                    ShipDataInfoManager.Instance.GetShipPower(ship.ShipId)
                );
            })
        );

    protected override void OnStarted()
    {
        if (Base is not { } panel || !MapLoader.IsOnline)
            return;
        ResIslandDefFleetDataManager.Instance.ResIslandType = panel.IslandType;
        panel.OnResumeEvent = OnResume;
        OnResume();
    }
}
