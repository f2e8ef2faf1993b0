/*
 * Lists the guild's technology trees as cards and opens the window of the tree that is chosen.
 * Open first has the technologies fetched and pushes the window in the callback, because OnCreated
 * builds the cards from that data. A card shows its tree's icon, name and progress, and keeps the
 * tree's id so that it can renew the progress when the technologies change.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>The trees of the guild's technologies.</summary>
public sealed class UIUnionTechCenterWindow : UIWindow
{
    private const int CardWidth = 270;
    private const int CardHeight = 450;

    public SceneObject? unionTechType;
    public NormalList? list;
    public Button? button_quit;

    protected override void OnCreated()
    {
        base.OnCreated();
        button_quit.onClickAddListener(() => UIManager.Instance.PopWindow(), AudioType.UI_back);
        // Copied into a list so that a card's index leads to its tree, both when the card is set
        // up and later when it is clicked.
        var trees = DataPool.Instance.unionTechMgr.GetTypeDic().Keys.ToList();
        list!.Init(
            1,
            trees.Count,
            10,
            0,
            CardWidth,
            CardHeight,
            40,
            20,
            unionTechType!,
            (card, index) =>
                card.GetOrAdd<UnionTechType>().Init(trees[index], () => OpenTree(trees[index])),
            true
        );
    }

    /// <summary>Opens it once the guild's technologies are known.</summary>
    public static void Open() =>
        DataPool.Instance.unionTechMgr.GetTechInfo(() =>
            UIManager.Instance.PushWindow(AssetFamilyName.UIUNION, nameof(UIUnionTechCenterWindow))
        );

    private static void OpenTree(int tree) =>
        UIManager
            .Instance.PushWindow(AssetFamilyName.UIUNION, nameof(UIUnionTechWindow))
            ?.Get<UIUnionTechWindow>()
            ?.Init(tree);
}

/// <summary>A tree, and how much of it the guild knows.</summary>
public sealed class UnionTechType : Component
{
    public Image? image_icon;
    public Label? text_techtype;
    public Label? text_techcount;
    public Button? button_choose;

    private int techType;

    public void Init(int type, Action action)
    {
        techType = type;
        var config = ConfigManager.GetInstance().TechnologyListUnion().GetItem(type);
        // A tree without a row in the table gets an empty sprite name and an empty title instead
        // of failing.
        image_icon.SetSprite(AssetFamilyName.UIUNION, config?.Icon ?? "");
        text_techtype!.Text = config?.Name ?? "";
        OnUnionTechChange();
        SetAction(action);
    }

    public void SetAction(Action action)
    {
        // Init can run again on the same card, since the list uses GetOrAdd. Without clearing, one
        // click would also open the tree that the card showed before.
        button_choose!.Clicked.Clear();
        button_choose.onClickAddListener(action);
    }

    public void OnUnionTechChange() =>
        text_techcount!.Text = DataPool.Instance.unionTechMgr.GetUnlockedTechDes(techType);

    /// <summary>
    /// Passes the feature and the card but no method, so the tie to OnUnionTechChange above is not
    /// visible here; keep the two names alike.
    /// </summary>
    protected override void OnCreated() =>
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnUnionTechChange, this);
}

/// <summary>The top bar of the windows in which guild coins are spent.</summary>
public sealed class UIUnionTopControl : UITopPanelTempBase
{
    protected override int[] Counters => [RES_TYPE.ALUMINUM, RES_TYPE.MEDAL, RES_TYPE.UNION_MONEY];
}
