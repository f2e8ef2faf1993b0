/*
 * Puts a price in diamonds on the resources an action lacks and asks the player before running it.
 * The general path goes from the four costs to one price and then to a harvest dialog. The repair
 * path also keeps the costs, so that it can still show them when the price is zero. Both end in
 * the caller's action or cancelAction. Nothing here takes diamonds or resources from the player.
 */
using Saltmere.Core.App;
using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>Asks the player to pay with diamonds for the resources that an action lacks.</summary>
public sealed class ResourceConversionManager : Singleton<ResourceConversionManager>
{
    private ResourceConversionManager() { }

    private static RoleDataManager Role => DataPool.Instance.roleDataMgr;

    /// <summary>The price in diamonds; <see cref="ResourceType.TIME"/> prices the seconds of a running job.</summary>
    public long ResourceConversionToDiamond(int iResourceType, long needNum, long haveNum) =>
        Table.InDiamonds(iResourceType, needNum, haveNum);

    /// <summary>The price of what the player lacks for these costs.</summary>
    public long NeedsResToDiamond(long gold, long steel, long oil, long aluminum) =>
        Table.InDiamonds(
            new ResourceAmounts(gold, steel, oil, aluminum),
            new ResourceAmounts(Role.Gold, Role.Steel, Role.Oil, Role.Aluminum)
        );

    /// <summary>Acts at once when nothing is missing; otherwise asks for diamonds first.</summary>
    /// <param name="isExecutionOkAction">Acts even when the player hasn't got so many diamonds.</param>
    public void ShowResourceConversion(
        long gold,
        long steel,
        long oil,
        long aluminum,
        Action<SceneObject?>? action,
        Action<SceneObject?>? cancelAction = null,
        bool isExecutionOkAction = false
    ) =>
        ShowResourceConversion(
            NeedsResToDiamond(gold, steel, oil, aluminum),
            action,
            cancelAction,
            isExecutionOkAction
        );

    /// <summary>
    /// Takes a price that is already worked out; the overload with four costs ends up here too.
    /// </summary>
    public void ShowResourceConversion(
        long diamond,
        Action<SceneObject?>? action,
        Action<SceneObject?>? cancelAction = null,
        bool isExecutionOkAction = false
    )
    {
        // A price of zero means nothing to pay for, so the action runs at once with null as its
        // source and no dialog opens.
        if (diamond == 0)
        {
            action?.Invoke(null);
            return;
        }
        // What the button does is settled as the dialog opens. With 50 diamonds and a price of 80
        // it leads to TellLack, unless isExecutionOkAction lets the action through all the same.
        var confirm =
            Role.Diamond >= diamond || isExecutionOkAction
                ? action
                : by => TellLack(by, cancelAction);
        UIMessageUtil.ShowHarvestDlg(
            Text(Language.ISLANDMAP_UI_RES_COST),
            Text(Language.RESOURCE_CONVERSION_TIP, ""),
            () => confirm?.Invoke(null),
            new HarvestWindowContentData { Gem = unchecked((int)diamond) },
            () => cancelAction?.Invoke(null)
        );
    }

    /// <summary>The same for repairs, which are confirmed even when nothing is missing.</summary>
    public void ShowResRepairSHip(
        long gold,
        long steel,
        long oil,
        long aluminum,
        Action<SceneObject?>? action,
        Action<SceneObject?>? cancelAction = null
    ) =>
        mShowResourceConversion(
            NeedsResToDiamond(gold, steel, oil, aluminum),
            gold,
            steel,
            oil,
            aluminum,
            action,
            cancelAction
        );

    /// <summary>
    /// The price and the four costs must belong together, because the costs are looked at only when
    /// the price is zero.
    /// </summary>
    public void mShowResourceConversion(
        long diamond,
        long gold,
        long steel,
        long oil,
        long aluminum,
        Action<SceneObject?>? action,
        Action<SceneObject?>? cancelAction = null
    )
    {
        // Three cases: a price opens the diamond question, no costs at all run the action at once,
        // and costs that the stock covers are listed for confirmation. A repair for 100 gold with
        // 500 in stock takes the third way and shows Gold 100. That dialog gets no cancel
        // callback, and without an action it doesn't open.
        if (diamond != 0)
            AskForDiamonds(diamond, action, cancelAction);
        else if ((gold, steel, oil, aluminum) == default)
            action?.Invoke(null);
        else if (action != null)
            UIMessageUtil.ShowHarvestDlg(
                Text(Language.ISLANDMAP_UI_RES_COST),
                Text(Language.REPAIR_SHIP_COST_TIP),
                () => action(null),
                new HarvestWindowContentData
                {
                    Gold = unchecked((int)gold),
                    Oil = unchecked((int)oil),
                    Steel = unchecked((int)steel),
                    Alum = unchecked((int)aluminum),
                }
            );
    }

    private static ConfigResourceConversion Table =>
        ConfigManager.GetInstance().ResourceConversion();

    private static void AskForDiamonds(
        long diamond,
        Action<SceneObject?>? action,
        Action<SceneObject?>? cancelAction
    )
    {
        var price = diamond.ToCurrencyFormat();
        var box = UIMessageUtil.ShowMsgBoxEx(
            Text(Language.STORE_BUFF_CHECK_TITLE),
            Text(Language.RESOURCE_CONVERSION_TIP, price)
        );
        // Without a box neither callback runs.
        if (box == null)
            return;
        // Closing hands cancelAction the object of the close button, whatever the box itself
        // passes, while confirming and cancelling hand on the box's own argument.
        var close = box.PopBtn!.Object;
        box.OnConfirmCallBack = Role.Diamond >= diamond ? action : by => TellLack(by, cancelAction);
        box.OnCancelCallBack = cancelAction;
        box.OnCloseCallBack = _ => cancelAction?.Invoke(close);
    }

    /// <summary>Whoever can't pay has not agreed.</summary>
    private static void TellLack(SceneObject? by, Action<SceneObject?>? cancelAction)
    {
        // The tip comes first, then the caller's cancel path runs with the same source that the
        // confirmation had.
        UITipUtil.ShowEx(Language.code_114);
        cancelAction?.Invoke(by);
    }

    private static string Text(int id, params object[] values) =>
        Localization.Instance.GetStringFormat(id, values);
}
