using System.Collections;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Island;

namespace Saltmere.Game.Campaigns;

/// <summary>Sends a fleet into a campaign stage.</summary>
public static class CampaignAttack
{
    /// <summary>What came ahead of the reply is worked through by then.</summary>
    private const float SecondsToEnter = 0.5f;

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
    public static void Begin(int carbonId, int fleet, Action? refused = null) =>
        new CarbonAttackRequest
        {
            OnSuccess = reply =>
            {
                // The map looks there when the player comes back.
                (SceneState.Instance.iRES_TargetType, SceneState.Instance.RES_IslandType) = (
                    RES_TARGET_TYPE.PVE,
                    carbonId
                );
                App.Instance!.StartRoutine(Enter(reply));
            },
            OnError = _ => refused?.Invoke(),
            OnFail = refused,
        }.Attack(carbonId, fleet);

    private static IEnumerator Enter(TesselNet.RequestData reply)
    {
        yield return Wait.Seconds(SecondsToEnter);
        FightSceneParams.Instance.Init(reply.JsonObject, FightType.Carbon);
    }
}
