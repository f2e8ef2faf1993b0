using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>The chart of the seas: which are open, who holds the islands there, and the way to each.</summary>
public sealed class UIResIslandMapWindow : UIWindow
{
    /// <summary>Has an "Area" for each sea, followed by its number.</summary>
    public SceneObject? MapBg;

    /// <summary>Frames the sea in view.</summary>
    public SceneObject? SelectArea;

    /// <summary>The model of an island: its frame tells the holder, "Icon" what it yields.</summary>
    public SceneObject? Holder;

    public Button? BtnBack;

    private UIResIslandMainWindow? window;

    protected override void OnStarted()
    {
        base.OnStarted();
        window = Object.World.FindFirst<UIResIslandMainWindow>();
        BtnBack.onClickAddListener(() => UIManager.Instance.PopWindow(this));
        InitUnlockArea();
        GetCurrentArea();
    }

    private void InitUnlockArea()
    {
        var seas = CarbonManager.Instance;
        // The player has just been told of the newest one.
        var open = seas.GetOpenedFogIDList.Append(seas.NewOpenedFogID).Prepend(1).ToHashSet();
        for (var area = 1; MapBg!.Find($"Area{area}") is { } sea; area++)
            if (open.Contains(area))
                Open(sea, area);
            else
                Explain(sea, area);
    }

    /// <summary>A tap on a closed sea tells which island opens it.</summary>
    private static void Explain(SceneObject sea, int number) =>
        sea.GetOrAdd<Button>()
            .onClickAddListener(() =>
                UITipUtil.Show(
                    Localization.Instance.GetStringFormat(
                        Language.CHART_SEA_CLOSED,
                        ConfigManager.GetInstance().CarbonUi().GetItem(number - 1)?.Name ?? ""
                    )
                )
            );

    private void Open(SceneObject sea, int number)
    {
        sea.GetOrAdd<UIResIslandCameraControl>();
        sea.Find("ImageLock")?.SetActive(false);
        var tables = ConfigManager.GetInstance();
        sea.Find("Name")!.Get<Label>()!.Text = tables.CarbonUi().GetItem(number)?.Name ?? "";
        var islands = DataPool.Instance.resIslandDataMgr.ListResIslandItem;
        foreach (var id in tables.Fog().GetItem(number)?.ResIslandList.Elements() ?? [])
            if (islands.Find(each => each.Type == id.ToInt32()) is { Row: not null } island)
                Mark(sea, island);
        sea.Find("expedition")?.SetActive(HasExpedition(tables.CarbonUi().GetItem(number)));
    }

    /// <summary>Whether one of an island's stages has opened a base.</summary>
    private static bool HasExpedition(ConfigItemCarbonUi? island)
    {
        var stages = island?.CarbonOrder.Elements().Select(stage => stage.ToInt32()).ToList() ?? [];
        return ConfigManager
            .GetInstance()
            .Expedition()
            .GetConfig()
            .Values.Any(row =>
                stages.Contains(row.CarbonId)
                && UIExpeditionManager.IsExpeditionOpenByBaseId(row.Id)
            );
    }

    private void Mark(SceneObject sea, ResIslandItemData island)
    {
        var shown = Holder!.Clone(sea.Find("Islands"));
        shown.Name = $"ResIsland{island.Type}";
        shown.SetActive(true);
        var frame = island switch
        {
            { IsMine: true } => "icon_ResIsland_Player",
            { OccupantId: not 0 } => "icon_ResIsland_Enemy",
            _ => "icon_ResIsland",
        };
        shown.Get<Image>().SetSprite(AssetFamilyName.UIRESISLAND, frame);
        if (ResourceIslandInfo.GetIcon(island.Row!.ResType) is { } icon)
            shown.Find("Icon")!.Get<Image>().SetSprite(AssetFamilyName.ATLAS_BUYRES, icon);
    }

    private void GetCurrentArea() =>
        SelectArea!.SetParent(MapBg!.Find($"Area{window?.currentArea ?? "1"}"), keepWorld: false);
}

/// <summary>A sea on the chart; a tap leads the view there.</summary>
public sealed class UIResIslandCameraControl : Component
{
    private const string Prefix = "Area";

    public void OnclickAreaBtn()
    {
        if (Object.World.FindFirst<UIResIslandMainWindow>() is not { } map)
            return;
        map.currentArea = Object.Name[Prefix.Length..];
        map.FlyToSea(map.currentArea, 3);
        UIManager.Instance.PopWindow();
    }

    protected override void OnStarted() =>
        Object.GetOrAdd<Button>().onClickAddListener(OnclickAreaBtn);
}
