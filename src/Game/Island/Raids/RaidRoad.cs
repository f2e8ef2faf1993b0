using System.Collections;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Fleet;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>The way from the world map to a rival's port and back.</summary>
public static class RaidRoad
{
    /// <summary>What came ahead of a reply is worked through by then.</summary>
    public const float SecondsToEnter = 0.5f;

    private static RaidTarget Target => RaidTarget.Instance;

    /// <summary>Opens the fleets, one of which is to go.</summary>
    public static void ChooseFleet(int islandId)
    {
        Target.IslandId = islandId;
        var screen = UIShipFleetManager.Instance;
        screen.NowShipFleetType = ShipFleetType.PvpAttack;
        screen.all_attack_list[ShipFleetType.PvpAttack] = OnFleets;
        Remember();
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_FLEET, false);
    }

    /// <summary>Leads back to the world map from the scene that comes next.</summary>
    public static void Remember()
    {
        // Notes of earlier ways would open their windows.
        while (UICommonManager.Instance.PopChangeSceneData(true) != null) { }
        var note = new ChangeSceneData();
        note.InitChangeSceneData(AssetFamilyName.SCENE_RESISLAND, "", "", "", "");
        UICommonManager.Instance.PushChangeSceneData(note);
    }

    /// <summary>Leaves the choice of a landing place.</summary>
    public static void Cancel()
    {
        new PvpFinishRequest().PvpCancel();
        Core.App.Singleton<FightSceneParams>.Destroy();
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_RESISLAND, false);
    }

    private static void OnFleets()
    {
        if (World.Current.FindFirst<UIShipFleetWindow>() is { } window)
            window.OnSelectFleetClick = fleet => Claim(window, fleet);
    }

    private static void Claim(UIShipFleetWindow window, int fleet)
    {
        var request = new PvpPlunderResRequest
        {
            OnSuccess = reply =>
            {
                var rivals = DataPool.Instance.pvpIslandDataMgr;
                Target.Fleet = fleet;
                Target.RewardList = JsonUtil.GetJsonArray(reply.JsonObject, "reward_list");
                Target.Name = rivals.GetEnemyName(Target.IslandId);
                Target.Lv = rivals.GetEnemyLv(Target.IslandId);
                SceneState.Instance.iRES_TargetType = RES_TARGET_TYPE.None;
                App.Instance!.StartRoutine(Enter());
            },
            OnError = _ => window.SetButtonEnable(true),
            OnFail = () => window.SetButtonEnable(true),
        };
        request.GetRes(Target.IslandId);
    }

    private static IEnumerator Enter()
    {
        yield return Wait.Seconds(SecondsToEnter);
        FightSceneParams.Instance.SetFightType(FightType.Pvp);
        FightSceneParams.Instance.LoadSource();
    }
}
