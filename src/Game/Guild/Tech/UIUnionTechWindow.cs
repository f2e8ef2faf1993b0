using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>The technologies of a tree, and all about the chosen one.</summary>
public sealed class UIUnionTechWindow : UIWindow
{
    private const int InRow = 4;
    private const int CellWidth = 130;
    private const int CellHeight = 170;
    private const int Gap = 20;

    public Label? title;
    public SceneObject? unionSkillCell;
    public NormalList? skillList;
    public Button? quit;
    public UIUnionTechDetail? techDetai;

    private UnionTechCell? currentCell;
    private List<int> techList = [];

    private static UnionTechManager Technologies => DataPool.Instance.unionTechMgr;

    public void Init(int techType)
    {
        title!.Text =
            ConfigManager.GetInstance().TechnologyListUnion().GetItem(techType)?.Name ?? "";
        quit.onClickAddListener(() => UIManager.Instance.PopWindow(), AudioType.UI_back);
        techList = Technologies.GetUnionTechKeys(techType);
        InitList();
        if (techList.Count > 0)
            techDetai!.Init(Technologies.GetUnionTechItem(techList[0])!);
    }

    public void InitList() =>
        skillList!.Init(
            InRow,
            techList.Count,
            10,
            0,
            CellWidth,
            CellHeight,
            Gap,
            Gap,
            unionSkillCell!,
            (made, index) =>
            {
                var cell = made.GetOrAdd<UnionTechCell>();
                cell.SetCallBack(() => Choose(cell, techList[index]));
                cell.Init(Technologies.GetUnionTechItem(techList[index])!);
            }
        );

    private void Choose(UnionTechCell cell, int technology)
    {
        if (currentCell == cell)
            return;
        currentCell?.OnUnSelect();
        currentCell = cell;
        cell.OnSelect();
        techDetai!.Init(Technologies.GetUnionTechItem(technology)!);
    }
}

/// <summary>A technology in its tree.</summary>
public sealed class UnionTechCell : Component, IPointerClick
{
    public Image? image_tech;
    public Label? text_level;

    /// <summary>How many pieces there are.</summary>
    public Label? text_leveldes;

    public Image? image_uptip;
    public Image? slider_percent;
    public Image? image_select;
    public SceneObject? image_inresearch;
    public Label? text_timeLeft;

    private UnionTechItem? item;
    private Action? callback;

    public void Init(UnionTechItem technology)
    {
        item = technology;
        image_tech.SetSprite(technology.Sprite);
        text_level!.Text = technology.LevelString;
        image_uptip!.Enabled = technology.CanUpgrade;
        slider_percent!.Amount = technology.PiecePercentFloat;
        text_leveldes!.Text = technology.PiecePercent;
        image_inresearch!.SetActive(technology.IsInResearch);
        if (technology.IsInResearch)
            UITimeCountDownCommon.Count(text_timeLeft!, technology.GetUpdateEndTime());
        else
            UITimeCountDownCommon.Remove(text_timeLeft!);
    }

    public void OnSelect() => image_select!.Enabled = true;

    public void OnUnSelect() => image_select!.Enabled = false;

    public void SetCallBack(Action action) => callback = action;

    public void OnPointerClick(PointerEvent pointer)
    {
        ButtonExtend.PlaySound(AudioType.UI_general, Object);
        callback?.Invoke();
    }

    public void OnUnionTechChange()
    {
        if (item != null)
            Init(item);
    }

    protected override void OnCreated()
    {
        OnUnSelect();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnUnionTechChange, this);
    }
}
