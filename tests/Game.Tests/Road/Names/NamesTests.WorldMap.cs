/*
 * Pairs Lua scripts about resource islands, their guards, gains and rivals with the text that each
 * has to answer. The scripts feed JSON or plain values into the game's own data classes and
 * windows, then read back what these made of them. Requests and road calls are patched to note
 * that they were reached. The guard script needs a player with at least one ship, which the test's
 * settling step has to provide before Call runs.
 */
namespace Saltmere.Game.Tests.Road.Names;

public sealed partial class NamesTests
{
    /// <summary>
    /// The same guard is added twice, so the cost must be twice one ship's load. In "7 10 2, 5 1"
    /// the level 2 can come only from the island list loaded before, since it is not among the
    /// arguments of ShowResislandInfo. The gain's sign is noted as shown before Hide, and a
    /// residual value of 9 is patched in so that there is something to collect. Rival data is
    /// overwritten in place, so the text for Ann is made before Init brings Bob; his island 8 comes
    /// from the argument, not the JSON. Objects made with part on a new SceneObject are destroyed
    /// by the script.
    /// </summary>
    private static readonly (string, string)[] WorldMap =
    [
        (
            "True",
            """
            local manager, ship = game.ResIslandDefFleetDataManager.Instance, data.shipDataMgr.ListShipItem[0]
            local guard = game.ResIslandDefFleetItemData()
            guard:Init(game.JsonData.Parse('{"ship_id":' .. ship.ShipId .. '}'))
            manager.listDefFleet:Add(guard)
            manager.listDefFleet:Add(guard)
            return manager:GetResIslandDefFleetCost() == 2 * game.ShipDataInfoManager.Instance:GetNowShipLoad(ship.ShipId)
            """
        ),
        (
            "7 10 2, 5 1",
            """
            data.resIslandDataMgr:Init(game.JsonData.Parse(
              '{"res_island_list":[{"island_id":7,"island_type":10,"island_level":2,"def_uid":5,"def_name":"Ann"}]}'))
            game.ResIslandLoader.ShowResislandInfo(1, 10, 7, 0, 900, 5, 0)
            local window = find("UIResIslandInfoWindow")
            return ("%d %d %d, %d %d"):format(window.IslandID, window.IslandType, window.IslandLv, window.OwnerId, window.IslandStatus)
            """
        ),
        (
            "true false, collected",
            """
            local gain, heard = part(game.SceneObject("Cargo"), game.ResIslandGain)
            gain.iRES_TYPE = game.RewardType.GOLD
            return function()
              local sign = part(gain.Object, game.BuildGain).gainBlueprint
              gain:Show()
              local shown = sign.IsActive
              gain:Hide()
              hotfix.patch(game.ResIslandRequest, "ReceiveRes", function() heard = "collected" end)
              hotfix.patch(game.CapacityCalculation, "GetResidualValueByType", function() return 9 end)
              gain:OnButtonBuildGain()
              local answer = ("%s %s, %s"):format(shown, sign.IsActive, heard)
              gain.Object:Destroy(0)
              return answer
            end
            """
        ),
        (
            "Ann 4 90 7, Bob 5 80 8",
            """
            local rival = game.PvpPlayerPreviewData()
            local function tell() return ("%s %d %d %d"):format(rival.EnemyName, rival.Lv, rival.ProtectEndTime, rival.IslandID) end
            rival:InitName("Ann", 4, 90, false, 7)
            local first = tell()
            rival:Init(game.JsonData.Parse('{"enemy_name":"Bob","enemy_lv":5,"protect_time":80}'), false, 8)
            return first .. ", " .. tell()
            """
        ),
        (
            "Reef 1 guard attack",
            """
            local heard = ""
            hotfix.patch(game.ResIslandRoad, "Guard", function() heard = heard .. " guard" end)
            hotfix.patch(game.ResIslandRoad, "Attack", function() heard = heard .. " attack" end)
            local window = part(windows:PushWindowWithBlueprint(game.UIDefine.UIResIsland, false), game.UIResIslandWindow)
            local ships = game.UIResIslandsInfoControl.Count({ tables:Ship():GetItemByIndex(0).Id })
            window:SetName("Reef")
            window:SetDefendForce(ships)
            window:OnButtonDefendClick()
            window:OnButtonAttackClick()
            return window.resIslandControl.IslandName.Text .. " " .. ships.Count .. heard
            """
        ),
        (
            "true, 70 gold",
            """
            local window = part(windows:PushWindowWithBlueprint(game.UIDefine.UIResIslandsInfo, false), game.UIResIslandsInfoWindow)
            local stage, heard = window.pveControl
            stage.CarbonId = 10101
            hotfix.patch(game.UIResIslandsInfoControl, "AddGain", function(cell, parent, icon, value) heard = value end)
            stage:InitRew(0, game.RewardType.GOLD, 70)
            return ("%s, %s gold"):format(stage:IsBattle(), heard)
            """
        ),
    ];
}
