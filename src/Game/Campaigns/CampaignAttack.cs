using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Game.Battle;
using Saltmere.Game.Island;
using Saltmere.Game.UI;

namespace Saltmere.Game.Campaigns;

/// <summary>Sends a fleet into a campaign stage.</summary>
public static class CampaignAttack
{
    private const int ShipWithoutWeapons = 2015;

    /// <summary>The first stage that the player may fight and hasn't cleared; the last one when there is none.</summary>
    public static int NextStage
    {
        get
        {
            var cleared = DataPool.Instance.carbonDataMgr;
            var stages = ConfigManager
                .GetInstance()
                .CarbonUi()
                .GetConfig()
                .Values.SelectMany(island => island.CarbonOrder.Elements())
                .Select(id => id.ToInt32())
                .ToList();
            return stages.Find(id => !cleared.IsComplete(id)) is not 0 and var next
                ? next
                : stages.LastOrDefault();
        }
    }

    /// <param name="fleet">From 1.</param>
    /// <param name="refused">Told when there is no fight; the player has seen why.</param>
    /// <param name="begun">Told when there is one, and its scene has loaded or couldn't be had.</param>
    public static void Begin(
        int carbonId,
        int fleet,
        Action? refused = null,
        Action? begun = null
    ) =>
        new CarbonAttackRequest
        {
            OnSuccess = reply =>
            {
                // The map looks there when the player comes back.
                (SceneState.Instance.iRES_TargetType, SceneState.Instance.RES_IslandType) = (
                    RES_TARGET_TYPE.PVE,
                    carbonId
                );
                FightRoad.EnterOnce(reply.JsonObject, FightType.Carbon, () => begun?.Invoke());
            },
            OnError = reply =>
            {
                if (reply.Code == ShipWithoutWeapons)
                    TellUnarmed(reply.JsonObject);
                refused?.Invoke();
            },
            OnFail = refused,
        }.Attack(carbonId, fleet);

    private static void TellUnarmed(JsonData? reply)
    {
        var ships = JsonUtil.GetJsonList(reply, "no_weapon_ship_list");
        if (ships is not { Count: > 0 })
            UITipUtil.ShowEx(Language.SHIPS_NO_WEAPON);
        else if (
            ConfigShipService.Instance.GetShipInfo(JsonUtil.GetInt32(ships[0], "type", 0)) is
            { } row
        )
            UITipUtil.Show(Localization.Instance.GetStringFormat(Language.NO_SHIP, row.ShipName));
    }
}
