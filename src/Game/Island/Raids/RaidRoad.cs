using System.Collections;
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
    /// <summary>What came ahead of a reply is worked through by then.</summary>
    public const float SecondsToEnter = 0.5f;

    private static PlayerMainSceneParams Raid => PlayerMainSceneParams.Instance;

    /// <summary>Opens the fleets, one of which is to go.</summary>
    public static void ChooseFleet(int islandId)
    {
        Raid.IslandId = islandId;
        UIShipFleetManager.Instance.NowShipFleetType = ShipFleetType.PvpAttack;
        Remember();
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_FLEET, false);
    }

    /// <summary>Asks for the chosen port, and goes there with the chosen fleet.</summary>
    public static void Claim(UIShipFleetWindow window)
    {
        var island = Raid.IslandId;
        var request = new PvpPlunderResRequest
        {
            OnSuccess = reply =>
            {
                var rivals = DataPool.Instance.pvpIslandDataMgr;
                Raid.ClearRaid();
                Raid.IslandId = island;
                Enter(reply.JsonObject, rivals.GetEnemyName(island), rivals.GetEnemyLv(island));
            },
            OnError = _ => window.SetButtonEnable(true),
            OnFail = () => window.SetButtonEnable(true),
        };
        request.GetRes(island);
    }

    /// <summary>Raids the port of somebody who raided the player's.</summary>
    /// <param name="end">Told when it can't begin.</param>
    public static void BeginRevenge(MailRecordItemData report, Action end)
    {
        var request = new PvpPlunderResRequest
        {
            OnSuccess = reply =>
            {
                Raid.ClearRaid();
                (Raid.IsRevenge, Raid.atk_id) = (1, report.atkId);
                Raid.revengeMail_id = report.MailId;
                Enter(reply.JsonObject, report.AtkName, report.Atk_level);
                DebugHelp.LogDebug("Over request pvp.plunderHandler.getRes");
            },
            OnError = _ => end(),
            OnFail = end,
        };
        request.PvpRevengeGetRes(report.atkId);
    }

    /// <summary>Leads back to the world map from the scene that comes next.</summary>
    public static void Remember() => ComeBackTo(AssetFamilyName.SCENE_RESISLAND, "", "");

    /// <summary>Leaves the choice of a landing place.</summary>
    public static void Cancel()
    {
        var isRevenge = Raid.IsRevenge == 1;
        new PvpFinishRequest().PvpCancel();
        Core.App.Singleton<FightSceneParams>.Destroy();
        Raid.ClearRaid();
        if (isRevenge)
            ComeBackTo(AssetFamilyName.SCENE_MAIN, AssetFamilyName.UIMAIL, "UIMail");
        SceneManagerEx.Instance.LoadScene(
            isRevenge ? AssetFamilyName.SCENE_MAIN : AssetFamilyName.SCENE_RESISLAND,
            false
        );
    }

    private static void ComeBackTo(string scene, string family, string window)
    {
        // Notes of earlier ways would open their windows.
        while (UICommonManager.Instance.PopChangeSceneData(true) != null) { }
        var note = new ChangeSceneData();
        note.InitChangeSceneData(scene, family, window == "" ? "" : "MainScene", window, "");
        UICommonManager.Instance.PushChangeSceneData(note);
    }

    /// <summary>Opens the port that the server has just described.</summary>
    private static void Enter(JsonData? claim, string name, int level)
    {
        (Raid.Name, Raid.Lv) = (name, level);
        Raid.RewardList = JsonUtil.GetJsonArray(claim, "reward_list");
        SceneState.Instance.iRES_TargetType = RES_TARGET_TYPE.None;
        App.Instance!.StartRoutine(Load());
    }

    private static IEnumerator Load()
    {
        yield return Wait.Seconds(SecondsToEnter);
        FightSceneParams.Instance.SetFightType(FightType.Pvp);
        FightSceneParams.Instance.LoadSource();
    }
}
