using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Guide;

namespace Saltmere.Game.Island;

/// <summary>The campaign islands on the world map. An island appears once all stages of the one before it are cleared.</summary>
public sealed class ResIslandCarbonLoader : MapLoader
{
    private static readonly Color Finished = new(0x41 / 255f, 0xE9 / 255f, 0xB0 / 255f);

    private readonly Dictionary<string, ResIslandCarbonItem> m_DictCarbon = [];

    /// <summary>The open islands, in the order of the table.</summary>
    public List<ConfigItemCarbonUi> GetOpenCarbonUiList { get; } = [];

    /// <summary>The islands that the map has a place for, by their names there.</summary>
    public IReadOnlyDictionary<string, ResIslandCarbonItem> DictCarbon => m_DictCarbon;

    /// <summary>From an island to the point that the camera looks at.</summary>
    public Vector3 DeltaPosition => Vector3.Zero;

    /// <summary>From which the camera looks at a chosen island.</summary>
    public float TargetDistance => 1500;

    /// <summary>The island that the tutorial waits for a tap on; empty for none.</summary>
    [Derived]
    public string gIslandName { get; set; } = "";

    public void AddCarbonIsland(ConfigItemCarbonUi configCarbon, bool open, bool isNew)
    {
        if (!open || !m_DictCarbon.TryGetValue(configCarbon.Model, out var island))
            return;
        island.Object.SetActive(true);
        island.carbonId = configCarbon.Id;
        island.Name = island.Object.Add<MyIslandName>();
        island.Name.IslandParentTransform = island.Object;
        island.Name.SetName(configCarbon.Name);
        if (!isNew)
            island.Name.SetColor(Finished);
    }

    public override void Enter(SceneObject island)
    {
        DebugHelp.LogDebug("resIslandCarbon OnTap:{0}", island.Name);
        SetResIslandCarbon(island.Name);
        OnTapBackEvent();
    }

    public void SetResIslandCarbon(string targetName)
    {
        if (!m_DictCarbon.ContainsKey(targetName))
        {
            DebugHelp.LogDebug(
                "Current Carbon Data Not Find this island Name islandName:{0}",
                targetName
            );
            return;
        }
        if (!m_DictCarbon[targetName].Object.IsActive)
            return;
        var guide = GuideDataManager.Instance;
        if (!guide.IsClickCarbonIsland || gIslandName != targetName)
        {
            if (!guide.Screen.IsClosed)
                UICarbonWindow.Open(targetName);
            return;
        }
        guide.IsClickCarbonIsland = false;
        gIslandName = "";
        guide.GoOnAfterTap(() => UICarbonWindow.Open(targetName));
    }

    /// <summary>Opens the island of a stage, or the last one on the way there.</summary>
    public void OpenIslandOf(int stage)
    {
        var island =
            GetOpenCarbonUiList.Find(row =>
                row.CarbonOrder.Elements()
                    .Concat(row.HardCarbonOrder.Elements())
                    .Any(each => each.ToInt32() == stage)
            ) ?? GetOpenCarbonUiList.LastOrDefault();
        if (island != null)
            SetResIslandCarbon(island.Model);
    }

    public void ShowNextGuide() => GuideDataManager.Instance.ShowNextGuideEx(false);

    protected override void OnCreated() => iResLoaderType = 6;

    protected override void OnStarted()
    {
        var rows = ConfigManager.GetInstance().CarbonUi().GetConfig().Values;
        foreach (var row in rows)
            if (Object.Find(row.Model) is { } slot)
            {
                slot.SetActive(false);
                m_DictCarbon[row.Model] = new ResIslandCarbonItem(slot);
            }
        foreach (var row in rows)
        {
            var isOpen = IsOpen(row);
            if (isOpen)
                GetOpenCarbonUiList.Add(row);
            AddCarbonIsland(row, isOpen, isOpen && !IsFinished(row));
        }
        EnableFinger();
    }

    private static bool IsOpen(ConfigItemCarbonUi row) =>
        row.NeedPass.Elements().FirstOrDefault()?.ToInt32() is not { } before
        || ConfigCarbonService.Instance.GetCarbonUiItemByID(before) is { } island
            && IsFinished(island);

    private static bool IsFinished(ConfigItemCarbonUi row) =>
        row
            .CarbonOrder.Elements()
            .All(stage => DataPool.Instance.carbonDataMgr.IsComplete(stage.ToInt32()));

    /// <summary>A place on the map with its island.</summary>
    public sealed class ResIslandCarbonItem(SceneObject slot)
    {
        public SceneObject Object { get; } = slot;

        /// <summary>The island's row.</summary>
        public int carbonId { get; set; }

        public MyIslandName? Name { get; set; }
    }
}
