using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>A simple top bar, whose counters their window fills.</summary>
public class UITopPanelTemplateBase : Component, INeedsRect
{
    public UITopPanelTemplate topNode { get; private set; } = null!;

    [Derived]
    public string TitleName
    {
        set => topNode.InterfaceName = value;
    }

    public void SetOnBtnPopEventBase(Action? act) => topNode.action_OnBtnPopEvent = act;

    /// <summary>Adds a counter of a reward kind behind those that are there.</summary>
    public void CreaterResPanel(
        ref UIResInfoTemplate? refNode,
        int iRewardType,
        Action? click,
        bool isBtnShow
    )
    {
        refNode = UITemplateMgr.CreateUIResInfoTemplate();
        refNode.OnAddButtonEvent = click;
        refNode.SetResInfoIcon(iRewardType);
        refNode.IsBtnShow = isBtnShow;
        refNode.Object.SetParent(topNode.resLayoutPanel, false);
    }

    public void OnBuyGemClick() { }

    public void OnBuyGoldClick() => InitBuyResPanel(1);

    public void OnBuyOilClick() => InitBuyResPanel(2);

    public void OnBuySteellClick() => InitBuyResPanel(3);

    public void OnBuyAluminumClick() => InitBuyResPanel(4);

    /// <summary>A place for scripts to patch: these bars sell nothing by themselves.</summary>
    /// <param name="type">1 gold, 2 oil, 3 steel, 4 aluminium.</param>
    public void InitBuyResPanel(int type) { }

    protected override void OnStarted()
    {
        topNode = UITemplateMgr.CreateTopPanelTemplate();
        TitleName = "";
        topNode.Object.SetParent(Object, false);
    }
}
