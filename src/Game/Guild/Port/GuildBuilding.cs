using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>One of the ten places in the guild's port: its building, or the plot where it can stand.</summary>
public sealed class GuildBuilding : Component
{
    private const string Plot = "GuildPlot";
    private const float OverPlot = 15;
    private const float OverRoof = 4;

    public int BuildType;

    private SceneObject? model;
    private GuildBuildingSign? sign;
    private bool hasRoof;

    public GuildBuildItemData? Building =>
        DataPool.Instance.guildDataMgr.GetBuildItemById(BuildType);

    public void OnGuildBuild()
    {
        var row = ConfigGuildService.Instance.GetGuildBuildInfo(BuildType);
        var name = Building is { Lv: > 0 } ? row?.Model ?? Plot : Plot;
        if (model?.Name != name)
        {
            model?.Destroy();
            model = new SceneObject(name, Object);
            model.Add<LoadGuildBuild>();
        }
        hasRoof = false;
        sign?.Object.Get<UIFollow>()?.SetOffset(0, OverPlot, 0);
        sign?.Show(row?.BuildName ?? "", Building);
    }

    /// <summary>A building comes a little later than its sign, which then rises over the roof.</summary>
    protected override void OnFrame()
    {
        if (hasRoof || Building is not { Lv: > 0 } || model?.GetInChildren<MeshRenderer>() == null)
            return;
        hasRoof = true;
        sign?.Object.Get<UIFollow>()?.SetOffset(0, Roof.HeightOf(model) + OverRoof, 0);
    }

    protected override void OnStarted()
    {
        var made = AssetLoader.Instance.LoadSceneObject(
            AssetFamilyName.UIUNION,
            nameof(GuildBuildingSign)
        );
        made?.SetParent(Object.World.Find("Canvas/Signs"), keepWorld: false);
        made?.Get<UIFollow>()?.SetTarget(Object);
        sign = made?.Get<GuildBuildingSign>();
        OnGuildBuild();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnGuildBuild, this);
    }
}

/// <summary>Hangs over a building: what it is, its level, and how long the work on it takes.</summary>
public sealed class GuildBuildingSign : Component
{
    public Label? Name;
    public Label? Level;
    public SceneObject? Work;
    public Label? Left;

    public void Show(string name, GuildBuildItemData? building)
    {
        Name!.Text = name;
        Level!.SetValue(building?.Lv ?? 0);
        Level!.Object.SetActive(building is { Lv: > 0 });
        var end = building?.UpEndTime ?? 0;
        Work!.SetActive(end != 0);
        // The time stands above the name, where the signs of the next plots hang; these may come later.
        if (end == 0)
        {
            Object.MoveToBack();
            UITimeCountDownCommon.Remove(Left!);
            return;
        }
        Object.MoveToFront();
        UITimeCountDownCommon.Count(Left!, end);
    }
}
