using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Guide;
using Saltmere.Game.HomePort;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>The dock: all of the player's ships, and what can be done with them.</summary>
public sealed class UINewDockWindow : UIWarehouseWindow
{
    /// <summary>The steps of the tutorial that go on here.</summary>
    private static readonly (int Guide, int Step)[] guided = [(100008, 10), (100016, 13)];

    /// <summary>A <see cref="UIDockManger.OpenScene"/>.</summary>
    [Derived]
    public int NowOpScene
    {
        get => UIDockManger.Instance.NowOpScene;
        set => UIDockManger.Instance.NowOpScene = value;
    }

    public static void Open() => UIMainWindow.Open(AssetFamilyName.UIDOCK, "UIDock");

    /// <summary>Closes the menu at a ship.</summary>
    public override bool StepBack()
    {
        if (Object.GetInChildren<UINewDockTabControl>() is not { detailMenu.IsActive: true } list)
            return false;
        list.HideDetailMenu();
        return true;
    }

    public override void OnEnter()
    {
        base.OnEnter();
        var guide = GuideDataManager.Instance;
        if (
            !guided.Contains(
                (guide.GuideDataClass.GuideType, guide.GuideDataClass.CurrentGuideSetp)
            )
        )
            return;
        guide.AddGuidePanel();
        guide.ShowNextGuideEx(false);
    }
}

/// <summary>The kinds of ships, with all of them first.</summary>
public sealed class UINewDockTypeCtrl : UITypeTabControl
{
    protected override IReadOnlyList<(int Tag, int Name)> Kinds =>
        [
            (BagType.Type.Ship, Language.SHARE_SHIP_ALL),
            (BagType.Type.Ship_quzhu, Language.SHARE_SHIP_CHASER),
            (BagType.Type.Ship_xunyang, Language.SHARE_SHIP_CRUISER),
            (BagType.Type.Ship_zhanlie, Language.SHARE_SHIP_BATTLESHIP),
            (BagType.Type.Ship_hangmu, Language.SHARE_SHIP_AIRCEAFTCARRIER),
        ];
}

/// <summary>The dock's top bar.</summary>
public sealed class UIDockTopControl : UITopPanelTempBase
{
    protected override int[] Counters => [RES_TYPE.GOLD, RES_TYPE.DIAMOND];
}
