using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Ships;

namespace Saltmere.Game.Tech;

/// <summary>The player's technologies and the one under research, and those for the ship of another player.</summary>
public sealed class TechnologyDataManager()
    : DataManager(ProtocolFeature.OnTechnologyChange, scripts => scripts.CB_OnTechnologyChange)
{
    private static readonly int[] shipTrees =
    [
        TechnologyType.AircraftCarrier,
        TechnologyType.War,
        TechnologyType.Cruise,
        TechnologyType.Chaser,
    ];

    public TechnologyData TacticsData = new();
    public TechnologyData GovernmentData = new();
    public TechnologyData AircraftCarrierData = new();
    public TechnologyData BattleShipData = new();
    public TechnologyData CruiserData = new();
    public TechnologyData ChaserData = new();

    /// <summary>The research under way; its id is 0 while there is none.</summary>
    public TechnologyItemData UpgradeingTechnology { get; } = new();

    private static TechnologyCalculationManager Calculations =>
        TechnologyCalculationManager.Instance;

    /// <summary>The trees for the other player's ship, by their type; each view begins with empty ones.</summary>
    public Dictionary<int, TechnologyData> Enemy { get; } = [];

    /// <summary>The same, one by one.</summary>
    public TechnologyData Enmey_AircraftCarrierData => OfEnemy(TechnologyType.AircraftCarrier);

    public TechnologyData Enmey_BattleShipData => OfEnemy(TechnologyType.War);

    public TechnologyData Enmey_CruiserData => OfEnemy(TechnologyType.Cruise);

    public TechnologyData Enmey_ChaserData => OfEnemy(TechnologyType.Chaser);

    /// <summary>Takes over the trees of another player whose ship shall be shown.</summary>
    public void InitEnmey(JsonData? data)
    {
        if (data == null)
            return;
        foreach (var type in shipTrees)
        {
            var tree = Enemy[type] = new TechnologyData();
            if (tree.Init(JsonUtil.GetObjAsHash(data, TechnologyType.GetKey(type))))
                Calculations.CalculationEnmeyShipData(TechnologyType.GetShip(type), tree);
        }
    }

    /// <summary>Null for what is no tree.</summary>
    public TechnologyData? GetTechnologyDataByType(int type) =>
        type switch
        {
            TechnologyType.Tactics => TacticsData,
            TechnologyType.Government => GovernmentData,
            TechnologyType.AircraftCarrier => AircraftCarrierData,
            TechnologyType.War => BattleShipData,
            TechnologyType.Cruise => CruiserData,
            TechnologyType.Chaser => ChaserData,
            _ => null,
        };

    /// <summary>These tell of the research under way; 0 without one.</summary>
    public int GetUpgradeingID() => UpgradeingTechnology.ID;

    public int GetUpgradeingType() => UpgradeingTechnology.iTechnologyType;

    public int GetUpgradeLv() => UpgradeingTechnology.Lv;

    public int GetUpgradeEndTime() => UpgradeingTechnology.UpEndTime;

    /// <summary>The seconds that it takes from its start.</summary>
    public int GetUpgradeUpTime() =>
        UpgradeingTechnology is { UpEndTime: not 0 } research
            ? TechnologyTrees
                .Find(
                    ConfigManager.GetInstance(),
                    research.iTechnologyType,
                    research.ID,
                    research.Lv
                )
                ?.UpTime
                ?? 0
            : 0;

    public void CallCB_TechnologyDataAnalysis() => base.Tell();

    protected override void Tell() => CallCB_TechnologyDataAnalysis();

    protected override void Read(JsonData jo)
    {
        base.Read(jo);
        TacticsData.Init(Find(TechnologyType.Tactics));
        if (GovernmentData.Init(Find(TechnologyType.Government)))
            Calculations.CalculationGovernmentData(GovernmentData);
        foreach (var type in shipTrees)
        {
            var tree = GetTechnologyDataByType(type)!;
            if (tree.Init(Find(type)))
                Calculations.CalculationShipData(TechnologyType.GetShip(type), tree);
        }
        InitUpdateingTechnology(JsonUtil.GetJsonObject(jo, "technology_current_upgrade"));

        IEnumeratorJsonObj? Find(int type) =>
            JsonUtil.GetObjAsHash(jo, TechnologyType.GetKey(type));
    }

    private TechnologyData OfEnemy(int type) => Enemy.GetValueOrDefault(type) ?? new();

    /// <summary>Without a record nothing is under research.</summary>
    private void InitUpdateingTechnology(JsonData? record)
    {
        UpgradeingTechnology.Init(record);
        var countDown = TechnologyCounDownCenter.Instance;
        countDown.StopAllEndTime();
        if (UpgradeingTechnology.UpEndTime == 0)
            return;
        countDown.Registration(UpgradeingTechnology.ID, UpgradeingTechnology.UpEndTime);
        countDown.RefreshCountDown();
    }
}
