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

    protected override void OnStarted()
    {
        topNode = UITemplateMgr.CreateTopPanelTemplate();
        TitleName = "";
        topNode.Object.SetParent(Object, false);
    }
}
