/*
 * Presents one drawn product behind a gate and reports the player's answer. After Open, the caller
 * uses ShowReward, which stores the draw and starts loading the gate. BoxLoadComplete then fills
 * the card inside the gate and pushes a result window over this one, whose buttons lead back to
 * OnCreate and OnAbandon. Both raise their event first and then close the two windows.
 */
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Factory;

/// <summary>The gate behind which a drawn product waits. The player opens it, and has the product made or gives it up.</summary>
public sealed class UIFactoryLottery : UIWindow
{
    public const string BoxName = "FX_kaixiang";

    public Label? Title;
    public SceneObject? TipDes;

    /// <summary>Where the gate goes.</summary>
    public UIFXBlueprintLoad? UIFXBlueprintLoad;

    /// <summary>
    /// The production's id. It comes back as the second argument of both events, between
    /// ProductIndex and lotty_type.
    /// </summary>
    private int schedule_id;
    private int lotty_type;
    private int ProductIndex;
    private UIFactoryLotteryData? ResultData;

    /// <summary>These get the slot, the drawn production and the row of its product.</summary>
    [Derived]
    public Action<int, int, int>? OnCreateEvent { get; set; }

    [Derived]
    public Action<int, int, int>? OnAbandonEvent { get; set; }

    /// <param name="title">The id of its text.</param>
    public static UIFactoryLottery? Open(int title)
    {
        var box = UIManager
            .Instance.PushWindow(AssetFamilyName.UIFACTORY, nameof(UIFactoryLottery))
            ?.Get<UIFactoryLottery>();
        box?.SetTitle(Localization.Instance.GetString(title));
        return box;
    }

    public void SetTitle(string title) => Title!.Text = title;

    public void ShowReward(
        int schedule_id,
        int itemType,
        UIFactoryLotteryGetResult result,
        int productSchedule_index
    )
    {
        (this.schedule_id, lotty_type, ProductIndex) = (
            schedule_id,
            itemType,
            productSchedule_index
        );
        // Must be set before ShowResult, because BoxLoadComplete reads it as soon as the gate has
        // loaded.
        ResultData = result.GetResult(itemType);
        ShowResult();
    }

    public void ShowResult()
    {
        UIFXBlueprintLoad!.Object.SetActive(true);
        UIFXBlueprintLoad.SetBlueprintName(BoxName, BoxLoadComplete);
    }

    public void BoxLoadComplete(SceneObject box)
    {
        // The same goods object goes on to the result window, so the picture in the gate and the
        // card over it can't differ.
        var goods = box.GetInChildren<UIFactoryLotteryCell>(true)!
            .SetInfo(ResultData!.BagType, ResultData.GoodTypeID);
        var result = UIManager
            .Instance.PushWindow(AssetFamilyName.UIFACTORY, "UIFactoryResult", false)
            ?.Get<UIFactoryLotteryResult>();
        if (result == null)
            return;
        result.SetLotttorySceneObject(box, TipDes!, goods);
        result.ShowResult(OnCreate, OnAbandon);
        result.SetTitle(Title!.Object);
    }

    public void OnCreate()
    {
        // A handler must not leave a window of its own open, since Close pops whatever is on top.
        OnCreateEvent?.Invoke(ProductIndex, schedule_id, lotty_type);
        Close();
    }

    public void OnAbandon() =>
        UIMessageUtil.ShowMsgBox(
            Localization.Instance.GetString(Language.STORE_BUFF_CHECK_TITLE),
            Localization.Instance.GetString(Language.GIVEUP_PRODUCT),
            () =>
            {
                OnAbandonEvent?.Invoke(ProductIndex, schedule_id, lotty_type);
                Close();
            }
        );

    /// <summary>The window over it goes first.</summary>
    private static void Close()
    {
        // Pops by position, not by name: the result window must be on top and this one right under
        // it.
        UIManager.Instance.PopWindow();
        UIManager.Instance.PopWindow();
    }
}
