using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>The rivals' ports on the world map; a tap asks what a raid would bring.</summary>
public sealed class ResIslandPvpLoader : MapLoader
{
    private readonly Dictionary<int, SceneObject> m_DictPvPIsland = [];

    /// <summary>One question is on its way; further taps wait.</summary>
    private bool isEnterOver;

    public void Init()
    {
        foreach (var enemy in DataPool.Instance.pvpIslandDataMgr.ListPvpResIslandItem)
            Later(() => AddResIsland(enemy));
    }

    public void AddResIsland(PvpIslandItemData enemyItem)
    {
        if (!m_DictPvPIsland.TryGetValue(enemyItem.PvpIslandType, out var slot))
            return;
        var port = ConfigIslandService.Instance.GetIslandInfo(enemyItem.PlayerIslandType);
        if (port?.PvpIslandModel is not { } model)
        {
            DebugHelp.LogError(
                "island data is invalid PlayerIslandType:{0} ",
                enemyItem.PlayerIslandType
            );
            return;
        }
        slot.Get<MapSlot>()!.Show(enemyItem.EnemyName ?? "", model, enemyItem.isInProtect);
        slot.GetOrAdd<PvpIslandInfo>().Level = enemyItem.EnemyLv;
    }

    public override void Enter(SceneObject island)
    {
        var enemy = DataPool.Instance.pvpIslandDataMgr.ListPvpResIslandItem.Find(each =>
            m_DictPvPIsland.GetValueOrDefault(each.PvpIslandType) == island
        );
        if (enemy == null || isEnterOver)
            return;
        isEnterOver = true;
        UIPvpPlayerInfoWindow.Preview(
            enemy,
            preview =>
            {
                isEnterOver = false;
                if (preview != null)
                    UIManager
                        .Instance.PushWindow(AssetFamilyName.UIRESISLAND, "UIPvpPlayerInfoWindow")
                        ?.Get<UIPvpPlayerInfoWindow>()
                        ?.SetInfo(preview);
            },
            this
        );
    }

    protected override void OnCreated() => iResLoaderType = 12;

    protected override void OnEnabled()
    {
        if (!IsOnline)
            return;
        new PvpIslandRequest
        {
            Owner = this,
            Always = reply =>
                DataPool.Instance.pvpIslandDataMgr.Init(
                    JsonUtil.GetJsonObject(reply.JsonObject, "pvp_island")
                ),
            OnSuccess = _ => Init(),
        }.Info();
    }

    protected override void OnStarted()
    {
        foreach (var row in ConfigManager.GetInstance().PvpIsland().GetConfig().Values)
            if (Object.Find(row.Model) is { } slot)
            {
                slot.SetActive(false);
                m_DictPvPIsland[row.Id] = slot;
            }
        Init();
        EnableFinger();
    }
}
