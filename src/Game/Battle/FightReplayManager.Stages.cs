using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Battle.Stages;
using Saltmere.Game.Net.Messages;

namespace Saltmere.Game.Battle;

/// <summary>The stages of a campaign fight, as the server opens and ends them.</summary>
public sealed partial class FightReplayManager
{
    /// <summary>Kinds of weather; each campaign may have one of them.</summary>
    public List<SceneObject> WeatherList = [];

    private FightEventManager? events;

    private static ConfigCarbonService Campaigns => ConfigCarbonService.Instance;

    private ConfigItemCarbonStage? StageOf(int stage) =>
        Campaigns.GetCarbonStage(Params.CarbonID, stage);

    private void InitCarbon()
    {
        var row = StageOf(Params.CarbonStage);
        if (row == null)
        {
            DebugHelp.LogError(
                "Campaign {0} has no stage {1}",
                Params.CarbonID,
                Params.CarbonStage
            );
            FightRoad.LeadHome();
            return;
        }
        FightMapSignManager.Instance.SetCarbonBuildId(row.CarbonIslandId);
        BeginStage(row, finishStage: 0);
        SetFightTime(row.LimitTime);
        ShowCarbonDialogue(row.TalkNum, row.CameraMove, row.StageId, isEvent: false);
        InitWeather(Campaigns.GetCarbonItemByID(Params.CarbonID)?.WeatherRate);
    }

    public void FightStageChange(object? data)
    {
        if (
            Params.iFightType != FightType.Carbon
            || data is not protoM2C_FIGHT_CARBON_STAGE_CHANGE message
        )
            return;
        // It may have stopped to ask what the end of its time means.
        Enabled = true;
        var finished = message.finish_stage_id;
        var row = StageOf(message.stage_id);
        if (row != null)
            BeginStage(row, finished);
        FightMapSignManager.Instance.FinishMapSign(finished);
        FightMapSignManager.Instance.RemoveBuildSign(finished);
        if (finished != 0)
            FightConditionManager?.FinishCondition(finished);
        if (row == null)
            return;
        SetFightTime(row.LimitTime);
        if (row.TalkNum != 0 || row.CameraMove != 0)
            ShowCarbonDialogue(row.TalkNum, row.CameraMove, row.StageId, isEvent: false);
    }

    public void FightEventChange(object? data)
    {
        var json = data as JsonData;
        var id = JsonUtil.GetInt32(json, "event_id", 0);
        var isTip = JsonUtil.GetBool(json, "is_tips", false);
        events?.RemoveEvent(id, isTip);
        if (isTip && Campaigns.GetCarbonEventByID(Params.CarbonID, id) is { } row)
            FightConditionManager?.ChangeCondition(row.MissionChange);
    }

    public void FightAddBattleData(object? data)
    {
        if (data is not JsonData json || fight == null)
            return;
        fight.Command.AddCarbonShip(fight.DataSources, json, fight.Context);
        var creator = JsonUtil.GetInt32(json, "creator_id", 0);
        if (Campaigns.GetCarbonShipCreator(Params.CarbonID, creator) is { } row)
            FightTipManager.Instance.ShowTip(row.EventName, row.TipType);
    }

    public void SendCarbonContinueRequest()
    {
        if (Params.iFightType == FightType.Carbon)
            new FightRequest().CreatorState(1, Params.SceneID);
    }

    /// <summary>A ship joined the fight, and missions may count her.</summary>
    public void RefreshCondition(bool isEnemy, int stage, int target) =>
        FightConditionManager?.RefreshConditionMaxValue(isEnemy, stage, target);

    /// <summary>The player's own ships follow the stage's route.</summary>
    public void ChangeToOrderMoveCommand()
    {
        foreach (var ship in OwnShips)
            ship.ChangeToOrderMove();
    }

    /// <summary>They leave it, and fight by themselves.</summary>
    public void ChangeToDefaultMoveCommand()
    {
        foreach (var ship in OwnShips)
            ship.ChangeToDefaultAIMove();
    }

    /// <summary>Begins a kind of weather, counted from 1.</summary>
    public void OpenWeather(int iWeatherType) =>
        WeatherList.ElementAtOrDefault(iWeatherType - 1)?.SetActive(true);

    private IEnumerable<ShipBase> OwnShips =>
        fight?.DataSources.GetShips(false).Where(ship => ship is not NeutralShip && !ship.IsFriend)
        ?? [];

    private void BeginStage(ConfigItemCarbonStage row, int finishStage)
    {
        RefreshShipMoveCommand(row, finishStage);
        AddCarbonEvent(row);
        FightMapSignManager.Instance.AddMapSign(row.StageId, row.MapSign);
        FightMapSignManager.Instance.AddBuildSign(row.StageId, fight!.DataSources);
        FightConditionManager?.InitCondition(Params.CarbonID, this);
        FightConditionManager?.AddCondition(
            row.StageId,
            row.VictoryDesc,
            row.FinishMission == 1,
            row.DescCondition,
            fight.DataSources
        );
    }

    /// <summary>Ships follow a stage's route, if it lays one.</summary>
    private void RefreshShipMoveCommand(ConfigItemCarbonStage row, int finishStage)
    {
        var route = fight!.Context.ShipOrderMovePointManager!;
        if (row.DefaultAi.Elements().Count > 0)
        {
            route.AddPath(row.DefaultAi, row.StageId);
            ChangeToOrderMoveCommand();
        }
        if (finishStage != 0)
            route.ClearStagePoint(finishStage);
    }

    private void AddCarbonEvent(ConfigItemCarbonStage row)
    {
        foreach (var id in row.AddEvent.Elements())
        {
            if (Campaigns.GetCarbonEventByID(Params.CarbonID, id.ToInt32()) is not { } watched)
                return;
            foreach (var condition in watched.Condition.Elements())
                events!.AddEvent(
                    row.StageId,
                    watched,
                    condition,
                    fight!.Context.currentTime,
                    watched.EventRepeat == 1
                );
        }
    }

    private void InitWeather(JsonData? chances)
    {
        foreach (var chance in chances.Elements())
            if (Dice.Shared.Next(100) < JsonUtil.GetInt32(chance, "rate", 0))
            {
                OpenWeather(JsonUtil.GetInt32(chance, "weatherID", 0));
                return;
            }
    }
}
