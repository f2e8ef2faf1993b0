using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Logging;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Ships;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tech;

/// <summary>A tree of technologies. Its template has a place for each, named after the number in the table.</summary>
public sealed class UITechnologyTreeWindow : UIAnimationWindow
{
    public UITechnologyCenterDevelopment? Development;
    public SceneObject? ContentTransform;

    /// <summary>What lies behind the technologies; a tap on it closes the panel beside them.</summary>
    public Button? Ground;

    /// <summary>The frame around the chosen technology.</summary>
    public SceneObject? selected;

    public UiTechnologyInfo? techInfo;

    /// <summary>One of <see cref="TechnologyType"/>.</summary>
    public int Tree;

    private readonly Dictionary<int, UITechnologyTreeItem> TreeitemTable = [];

    private static TechnologyDataManager Player => DataPool.Instance.technologyDataMgr;

    public override void OnEnter()
    {
        base.OnEnter();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnTechnologyChange, this);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBuild, this);
    }

    /// <summary>Closes the panel beside the tree.</summary>
    public override bool StepBack()
    {
        if (techInfo is not { Object.IsActive: true } info)
            return false;
        info.OnInfoCloseClick();
        return true;
    }

    public override SceneObject? GetTargetTransform(string transName) =>
        ContentTransform!.Children.FirstOrDefault(place => place.Name == transName);

    /// <summary>A higher institute allows more.</summary>
    public void OnBuild() => RefreshItem();

    public void OnTechnologyChange()
    {
        RefreshItem();
        Development!.Init(Player.UpgradeingTechnology);
    }

    public void RefreshItem()
    {
        var levels = Player.GetTechnologyDataByType(Tree);
        foreach (var (id, item) in TreeitemTable)
            item.Refresh(levels?.GetTechnologyLv(id) ?? 0);
    }

    /// <summary>Frames a technology, shows what it is, and scrolls it to where the panel leaves it free.</summary>
    public void SetSeletImageParent(SceneObject trans)
    {
        selected!.SetParent(trans, keepWorld: false);
        selected.SetActive(true);
        techInfo!.Object.SetActive(true);
        var left = Object.Rect!.Width / 3 - trans.LocalPosition.X;
        var content = ContentTransform!.Rect!;
        if (left < 0)
            content.AnchoredPosition = content.AnchoredPosition with { X = left };
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        techInfo!.infoCloseBtn = Ground;
        techInfo.Object.SetActive(false);
        foreach (var levels in TechnologyTrees.GetAll(ConfigManager.GetInstance(), Tree))
        {
            var place =
                UITechnologyTreeItem.PlaceName
                + levels.First().TechType.ToString(CultureInfo.InvariantCulture);
            if (GetTargetTransform(place)?.Get<UITechnologyTreeItem>() is not { } item)
            {
                DebugHelp.LogError($"{Object.Name} has no place {place}");
                continue;
            }
            item.SetSelectedAction(SetSeletImageParent, techInfo);
            (item.TechnologyType, item.Lv, item.ID) = (Tree, 0, levels.Key);
            item.Init(TreeItemProcessFactory.GetProcess(Tree)!);
            TreeitemTable.Add(levels.Key, item);
        }
        Development!.Init(Player.UpgradeingTechnology);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        RefreshItem();
    }
}
