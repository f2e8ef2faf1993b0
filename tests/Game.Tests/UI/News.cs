using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Tests.UI;

/// <summary>What a server may tell at any moment: nearly all that the player has is another than before.</summary>
internal static class News
{
    private static readonly string[] features =
    [
        .. typeof(ProtocolFeature).GetFields().Select(name => (string)name.GetValue(null)!),
    ];

    public static void Bring()
    {
        var pool = DataPool.Instance;
        var role = pool.roleDataMgr;
        role.Init(
            new JsonData
            {
                ["gold"] = role.Gold + 1100,
                ["steel"] = role.Steel + 1200,
                ["oil"] = role.Oil + 1300,
                ["aluminum"] = role.Aluminum + 1400,
                ["diamond"] = role.Diamond + 15,
                ["medal"] = role.Medal + 16,
                ["material"] = role.ModifyMaterialsNum + 17,
                ["ticket"] = role.ticket + 18,
                ["union_point"] = role.UnionPoint + 19,
                ["recruit_silver"] = role.Recruit_silver + 1,
                ["recruit_golden"] = role.Recruit_golden + 2,
                ["prize"] = role.Prize + 21,
                ["fight_power"] = role.FightPower + 2200,
            }
        );
        role.InitBattlePassInfo(
            new JsonData
            {
                ["battle_pass_level"] = role.BattlePassLevel + 1,
                ["battle_pass_star"] = role.BattlePassStar + 2,
            }
        );
        foreach (var building in pool.buildDataMgr.ListBuildItem)
            building.Lv++;
        foreach (var captain in pool.captainDataMgr.ListCaptainItem)
            captain.Init(new JsonData { ["lv"] = captain.CaptainLv + 1 });
        foreach (var ship in pool.shipDataMgr.ListShipItem)
            ship.FightPower += 23;
        foreach (var feature in features)
            PushEventNotifyCenter.Instance.FireChangeEvent(feature);
    }
}
