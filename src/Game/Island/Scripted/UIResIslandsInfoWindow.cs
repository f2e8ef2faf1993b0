using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>Any island of the world map, for scripts: they set what it is before the window starts.</summary>
public sealed class UIResIslandsInfoWindow : ClosableWindow
{
    public UIResIslandsInfoPveControl? pveControl;
    public UIResIslandsInfoPvpControl? pvpControl;
    public UIResIslandsInfoResIslandControl? resIslandControl;

    /// <summary>A <see cref="ResIslandInfoType"/>.</summary>
    [Derived]
    public int iResIslandInfoType { get; set; }

    /// <summary>A campaign's stage.</summary>
    [Derived]
    public int CarbonId { get; set; }

    /// <summary>A rival's place on the map.</summary>
    [Derived]
    public int IslandId { get; set; }

    /// <summary>A resource island's row.</summary>
    [Derived]
    public int IslandType { get; set; }

    /// <summary>A <see cref="ResislandDefendAtack"/>.</summary>
    [Derived]
    public int iResislandDefendAtack { get; set; }

    [Derived]
    public bool IsShowBtnBackMainWindow
    {
        set => ResIslandScene.BtnBackMainWindow.OrNull()?.Object.SetActive(value);
    }

    public override void OnExit()
    {
        base.OnExit();
        IsShowBtnBackMainWindow = true;
    }

    public override void OnResume()
    {
        base.OnResume();
        if (iResIslandInfoType == ResIslandInfoType.ResIsland)
            resIslandControl!.OnResume();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        IsShowBtnBackMainWindow = false;
        pveControl!.CarbonId = CarbonId;
        pvpControl!.PvpIslandId = IslandId;
        resIslandControl!.IslandType = IslandType;
        resIslandControl.iResislandDefendAtack = iResislandDefendAtack;
        resIslandControl.IsShow = iResIslandInfoType == ResIslandInfoType.ResIsland;
        pvpControl.IsShow = iResIslandInfoType == ResIslandInfoType.Pvp;
        pveControl.IsShow = iResIslandInfoType == ResIslandInfoType.Pve;
    }
}

/// <summary>A resource island alone.</summary>
public sealed class UIResIslandWindow : ClosableWindow
{
    public UIResIslandsInfoResIslandControl? resIslandControl;

    [Derived]
    public int IslandType { get; set; }

    /// <summary>A <see cref="ResislandDefendAtack"/>.</summary>
    [Derived]
    public int iResislandDefendAtack { get; set; }

    public void SetName(string name) => resIslandControl!.IslandName!.Text = name;

    public void SetDefendForce(List<UIResIslandsInfoControl.DefShipData> list) =>
        resIslandControl!.SetDefendForce(list);

    public void OnButtonDefendClick() => resIslandControl!.OnButtonDefendClick();

    public void OnButtonAttackClick() => resIslandControl!.OnButtonAttackClick();

    public override void OnResume()
    {
        base.OnResume();
        resIslandControl!.OnResume();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        resIslandControl!.IslandType = IslandType;
        resIslandControl.iResislandDefendAtack = iResislandDefendAtack;
        resIslandControl.IsShow = true;
    }
}

/// <summary>Another player's island.</summary>
public sealed class UIResIslandPlayerWindow : ClosableWindow;
