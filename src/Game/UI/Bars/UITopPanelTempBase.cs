using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.Items;

namespace Saltmere.Game.UI;

/// <summary>
/// A window's top bar. A window's own bar says its title and its <see cref="Counters"/>; both follow the player's
/// data, and its way back closes the window unless told otherwise.
/// </summary>
public class UITopPanelTempBase : Component, INeedsRect
{
    /// <summary>The name of the title's text.</summary>
    public string languageId = "";

    /// <summary>The window whose icons the detail button explains.</summary>
    public string DisplayUIName = "";

    public float topBgY;

    private readonly List<UITopPanelTempResCell> cells = [];

    public UITopPanelTemp TopNode { get; private set; } = null!;

    /// <summary>What the way back does instead of closing the top window.</summary>
    [Derived]
    public Action? OnPopEvent { get; set; }

    [Derived]
    public string TitleName
    {
        set => TopNode.TitleValue = value;
    }

    [Derived]
    public float TopBgY
    {
        set => TopNode.TopBgY = value;
    }

    [Derived]
    public bool IsTopBgShow
    {
        set => TopNode.IsTopBgShow = value;
    }

    public UITopPanelTempResCell? resGold => CellOf(RES_TYPE.GOLD);

    public UITopPanelTempResCell? resSteel => CellOf(RES_TYPE.STEEL);

    public UITopPanelTempResCell? resOil => CellOf(RES_TYPE.OIL);

    public UITopPanelTempResCell? resAluminum => CellOf(RES_TYPE.ALUMINUM);

    public UITopPanelTempResCell? resGem => CellOf(RES_TYPE.DIAMOND);

    public UITopPanelTempResCell? resMedal => CellOf(RES_TYPE.MEDAL);

    public UITopPanelTempResCell? silver => CellOf(RES_TYPE.RECRUIT_SILVER);

    public UITopPanelTempResCell? golden => CellOf(RES_TYPE.RECRUIT_GOLDER);

    public UITopPanelTempResCell? resUnionMoney => CellOf(RES_TYPE.UNION_MONEY);

    /// <summary>What the bar counts, from the left; see <see cref="RES_TYPE"/>.</summary>
    protected virtual int[] Counters => [];

    /// <summary>Has the way back do something else from the start; later changes go through <see cref="OnPopEvent"/>.</summary>
    public void SetOnBtnPopEvent(Action value) => TopNode.OnPopClickEvent = value;

    public void SetDisplayUIDetailIndex(int SelectIndex) =>
        TopNode.SetDisplayUIDetailIndex(SelectIndex);

    /// <summary>Adds a counter behind those that are there. Scripts also say what the older bars need; it changes nothing.</summary>
    public void CreaterResPanel(int iRES_TYPE, Action? click = null, bool isBtnShow = true)
    {
        var cell = UITemplateMgr.CreateUITopPanelTempResCell();
        cell.NowType = iRES_TYPE;
        TopNode.AddResInfo(cell.Object);
        cells.Add(cell);
        if (iRES_TYPE != RES_TYPE.DIAMOND)
            return;
        cell.Object.Find("Line")!.SetActive(true);
        cell.Object.Find("ResIcon")!.GetOrAdd<Button>().onClickAddListener(OnBuyGemClick);
    }

    public virtual void InitUpdate() => OnRole();

    public void OnRole()
    {
        foreach (var cell in cells)
            cell.Init();
    }

    public void OnGuild() => resUnionMoney?.Init();

    public void OnPopClick()
    {
        // What the window has changed may have freed or filled a slot of a building.
        if (Object.World.Scenes.Active.Name == "MainScene")
            foreach (var gain in Object.World.FindAll<BuildGain>())
                gain.ShowCanEquipTip();
        if (OnPopEvent != null)
            OnPopEvent();
        else
            UIManager.Instance.PopWindow();
    }

    /// <summary>To the shop, unless this is it.</summary>
    public void OnBuyGemClick()
    {
        if (Object.GetInParents<UINewShopWindow>() == null)
            UINewShopWindow.ShowShopTab(ShopType.Diamond);
    }

    // Nothing sells these yet: places for scripts to patch.
    public void OnBuyGoldClick() { }

    public void OnBuyOilClick() { }

    public void OnBuySteellClick() { }

    public void OnBuyAluminumClick() { }

    protected override void OnCreated()
    {
        TopNode = UITemplateMgr.CreateTopPanelTemp();
        TopNode.SetDetailUIName(DisplayUIName);
        TopNode.TitleValue = "";
        TopNode.TopBgY = topBgY;
        TopNode.OnPopClickEvent = OnPopClick;
    }

    protected override void OnStarted()
    {
        if (languageId != "")
            TitleName = LanguageUtil.GetStringByName(languageId);
        TopNode.Object.SetParent(Object, false);
        foreach (var kind in Counters)
            CreaterResPanel(kind);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnRole, this);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnGuild, this);
        InitUpdate();
    }

    /// <summary>The counter of a kind; of several the last.</summary>
    private UITopPanelTempResCell? CellOf(int kind) => cells.FindLast(cell => cell.NowType == kind);
}
