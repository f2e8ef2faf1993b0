using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Guide;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>The dock: all of the player's ships, and what can be done with them.</summary>
public sealed class UINewDockWindow : UIWarehouseWindow
{
    /// <summary>The steps of the tutorial that go on here.</summary>
    private static readonly (int Guide, int Step)[] guided = [(100008, 10), (100016, 13)];

    /// <summary>A <see cref="UIDockManger.OpenScene"/>; repairs need it.</summary>
    [Derived]
    public int NowOpScene
    {
        get => UIDockManger.Instance.NowOpScene;
        set => UIDockManger.Instance.NowOpScene = value;
    }

    /// <summary>Opens it in the home port.</summary>
    public static void Open()
    {
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UIDOCK, "UIDock")
            ?.Get<UINewDockWindow>();
        window?.NowOpScene = UIDockManger.OpenScene.Main;
    }

    /// <summary>It was opened again after another scene, which has taken the dock's manager with it.</summary>
    public override void OnChangeSceneData(object data)
    {
        base.OnChangeSceneData(data);
        NowOpScene = UIDockManger.OpenScene.Main;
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
public sealed class UINewDockTypeCtrl : UICheckBoxControl
{
    private static readonly (int Tag, int Name)[] kinds =
    [
        (BagType.Type.Ship, Language.SHARE_SHIP_ALL),
        (BagType.Type.Ship_quzhu, Language.SHARE_SHIP_CHASER),
        (BagType.Type.Ship_xunyang, Language.SHARE_SHIP_CRUISER),
        (BagType.Type.Ship_zhanlie, Language.SHARE_SHIP_BATTLESHIP),
        (BagType.Type.Ship_hangmu, Language.SHARE_SHIP_AIRCEAFTCARRIER),
    ];

    /// <summary>Where the tabs go, and what one looks like.</summary>
    public SceneObject? parentTrasnform;
    public SceneObject? blueprints;

    public override void SetTag(UICheckBox? box, bool isOn)
    {
        base.SetTag(box, isOn);
        box?.Object.Find("NotOpt")?.SetActive(!isOn);
        if (box?.Object.Find("Text")?.Get<Label>() is { } text)
            text.Color = text.Color.WithAlpha(isOn ? 1 : 0.4f);
    }

    protected override void OnCreated()
    {
        foreach (var (tag, name) in kinds)
        {
            var kind = new UITypeCellData();
            kind.Init("Mask", "Mask", tag, Localization.Instance.GetString(name), "Mask");
            allTypeCellData_List.Add(kind);
        }
    }

    protected override void OnStarted()
    {
        foreach (var kind in allTypeCellData_List)
        {
            var tab = blueprints!.Clone(parentTrasnform);
            tab.SetActive(true);
            var box = tab.Get<UICheckBox>()!;
            box.Init(kind, kind == allTypeCellData_List[0]);
            box.UpdateTexture();
            SetTag(box, box.IsSelected);
            listData.Add(box);
        }
        base.OnStarted();
    }
}

/// <summary>The dock's top bar.</summary>
public sealed class UIDockTopControl : UITopPanelTempBase
{
    protected override int[] Counters => [RES_TYPE.GOLD, RES_TYPE.DIAMOND];
}
