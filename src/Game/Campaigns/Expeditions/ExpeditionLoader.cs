using System.Collections;
using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Campaigns;

/// <summary>The bases on the world map: each tells what it does, and a tap leads to its fleet.</summary>
public sealed class ExpeditionLoader : MapLoader
{
    private static UIExpeditionManager Expeditions => UIExpeditionManager.GetInstance();

    private static IEnumerable<ConfigItemExpedition> Rows =>
        ConfigManager.GetInstance().Expedition().GetConfig().Values;

    /// <summary>What a base does, in a word or two; null where nothing is to be told.</summary>
    public static string? Describe(int state) =>
        state switch
        {
            ExpeditionState.IN_EXPEDITION => Text(Language.EXPEDITION_IN_EXPEDITION),
            ExpeditionState.IN_PREPARE => Text(Language.EXPEDITION_IN_PREPARE),
            ExpeditionState.IN_COMPLETE => Text(Language.EXPEDITION_COMPLETE),
            _ => null,
        };

    public override void Enter(SceneObject island)
    {
        if (
            !Expeditions.IsOpenSceneOk()
            || UIExpeditionManager.GetExpeditionBaseIdBeyModelName(island.Name)
                is not (> 0 and var id)
        )
            return;
        if (!UIExpeditionManager.IsExpeditionUICanBeOpenByBaseId(id))
        {
            UITipUtil.ShowEx(Language.EXPEDITION_NOT_OK);
            return;
        }
        Expeditions.SetNowOperationExpeditionBaseId(id);
        Expeditions.SetNowOpenExpeditionScene(true);
        SceneState.Instance.LookAt(RES_TARGET_TYPE.Expedition, id);
        WayBack.Go(AssetFamilyName.SCENE_EXPEDITION, WayBack.Here());
    }

    /// <summary>Shows the islands whose stage is cleared, with their names.</summary>
    public void SetExpeditionNameAndActive()
    {
        foreach (var row in Rows)
        {
            if (Object.Find(row.Model) is not { } island)
                continue;
            if (!UIExpeditionManager.IsExpeditionOpenByBaseId(row.Id))
            {
                island.SetActive(false);
                continue;
            }
            var state = Describe(UIExpeditionManager.GetExpeditionStateByBaseId(row.Id));
            island
                .Get<MapSlot>()
                ?.Show(state == null ? row.ExpeditionName : $"{row.ExpeditionName} {state}");
        }
    }

    protected override void OnCreated() => iResLoaderType = ResLoaderType.ExpeditionLoader;

    protected override void OnStarted()
    {
        // Whatever kept an earlier tap from its scene, the map answers again.
        Expeditions.SetNowOpenExpeditionScene(false);
        EnableFinger();
        StartRoutine(Init());
    }

    /// <summary>Fleets come back while the player looks at the map.</summary>
    private IEnumerator Init()
    {
        while (true)
        {
            if (UIExpeditionManager.IsExpeditionoOpen())
            {
                SetExpeditionNameAndActive();
                Object.World.FindFirst<UIResIslandMainWindow>()?.ShowExpeditionIcon();
            }
            yield return Wait.Seconds(1);
        }
    }

    private static string Text(int id) => Localization.Instance.GetString(id);
}
