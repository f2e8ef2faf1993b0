using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Fleet;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.Social;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>The ways into a raid on another port, from the world map or from a report, and back.</summary>
public static class RaidRoad
{
    private static PlayerMainSceneParams Raid => PlayerMainSceneParams.Instance;

    /// <summary>Opens the fleets, one of which is to go.</summary>
    public static void ChooseFleet(int islandId)
    {
        Raid.IslandId = islandId;
        UIShipFleetManager.Instance.NowShipFleetType = ShipFleetType.PvpAttack;
        FleetPlan.ChooseFleetAtHome();
        var rival = DataPool.Instance.pvpIslandDataMgr.GetPvpIslandItemData(islandId);
        SceneState.Instance.LookAt(RES_TARGET_TYPE.Rival, rival?.PvpIslandType ?? 0);
        WayBack.Go(AssetFamilyName.SCENE_FLEET, WayBack.Here());
    }

    /// <summary>Asks for the chosen port, and goes there with the chosen fleet.</summary>
    public static void Claim(UIShipFleetWindow window)
    {
        var island = Raid.IslandId;
        var request = new PvpPlunderResRequest
        {
            Owner = window,
            Always = reply =>
            {
                var rivals = DataPool.Instance.pvpIslandDataMgr;
                Raid.ClearRaid();
                Raid.IslandId = island;
                Enter(
                    reply.JsonObject,
                    rivals.GetEnemyName(island),
                    rivals.GetEnemyLv(island),
                    window.AllowAgain
                );
            },
            OnError = _ => window.SetButtonEnable(true),
            OnFail = () => window.SetButtonEnable(true),
        };
        request.GetRes(island);
    }

    /// <summary>Raids the port of somebody who has attacked the player's port or an island of his.</summary>
    /// <param name="end">Told when it couldn't begin, and when its scene has loaded or couldn't be had.</param>
    public static void BeginRevenge(MailRecordItemData report, Action end, ChangeSceneData from)
    {
        var request = new PvpPlunderResRequest
        {
            OnSuccess = reply =>
            {
                Raid.ClearRaid();
                (Raid.IsRevenge, Raid.atk_id) = (1, report.atkId);
                Raid.revengeMail_id = report.MailId;
                FleetPlan.ChooseFleetAtHome();
                WayBack.Remember(from);
                Enter(reply.JsonObject, report.AtkName, report.Atk_level, end);
                DebugHelp.LogDebug("Over request pvp.plunderHandler.getRes");
            },
            OnError = _ => end(),
            OnFail = end,
        };
        request.PvpRevengeGetRes(report.atkId);
    }

    /// <summary>Leaves the choice of a landing place.</summary>
    public static void Cancel()
    {
        new PvpFinishRequest().PvpCancel();
        Core.App.Singleton<FightSceneParams>.Destroy();
        Raid.ClearRaid();
        WayBack.Back(AssetFamilyName.SCENE_RESISLAND);
    }

    /// <summary>Opens the port that the server has just described.</summary>
    private static void Enter(JsonData? claim, string name, int level, Action allowAgain)
    {
        (Raid.Name, Raid.Lv) = (name, level);
        Raid.RewardList = JsonUtil.GetJsonArray(claim, "reward_list");
        FightRoad.EnterOnce(claim, FightType.Pvp, allowAgain);
    }
}
