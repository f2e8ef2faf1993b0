/*
 * Answers questions about rewards by looking up their table rows and opening one of two windows. A
 * currency goes to the window for a single item. Chests and packages go through IsShowRewards,
 * which turns their rows into goods for the list window. The Boolean answer tells whether there
 * was a row or content to show, so a caller can do something else on false.
 */
using Saltmere.Core.App;
using Saltmere.Core.Data;
using Saltmere.Core.Logging;
using Saltmere.Core.Text;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>
/// Tells the player what a reward is that has no panel of its own, and what a chest or a package may hold. Each question
/// opens a window, or answers false when there is nothing to show.
/// </summary>
public sealed class PreviewManager : Singleton<PreviewManager>
{
    /// <summary>
    /// The list shows no more entries than this, however many rows a group has.
    /// </summary>
    private const int MostRewards = 5;

    private PreviewManager() { }

    private static ConfigManager Tables => ConfigManager.GetInstance();

    public void OnInit() { }

    /// <summary>Explains a currency.</summary>
    public bool IsShowItemPreview(int iRewardType)
    {
        // The reward kind itself is the key of the currency table. A kind without a row is logged
        // and answered with false.
        if (Tables.Currency().GetItem(iRewardType) is not { } row)
        {
            DebugHelp.LogApp("PreviewManager.ShowItemPreview({0})", iRewardType);
            return false;
        }
        ShowPreviewInfo(
            Text(Language.SHIP_SKIN_POP_BTN_REVIEW),
            AssetFamilyName.ATLAS_BUYRES,
            row.Icon,
            0,
            row.Des
        );
        return true;
    }

    /// <param name="iconFamily">The atlas of the icon.</param>
    public void ShowPreviewInfo(
        string title,
        string iconFamily,
        string icon,
        int itemQuailty,
        string decp
    ) => Push<UIItemPreviewWindow>()?.InitInfo(title, iconFamily, icon, itemQuailty, decp);

    /// <param name="id">The type of the chest.</param>
    public bool IsShowChestRewardPreview(int id) =>
        Tables.ChestType().GetItem(id) is { } chest
        && IsShowRewards(
            Tables
                .ChestData()
                .GetItems()
                .Where(row => row.ItemGroup == chest.ItemGroup)
                .Select(row => (row.Type, row.ItemId, row.Amount)),
            Language.CHEST_PREVIEW,
            chest.Tips,
            Language.CHEST_PREVIEW_DECP
        );

    /// <param name="id">The type of the package.</param>
    public bool IsShowGiftRewardPreview(int id) =>
        Tables.GiftType().GetItem(id) is { } gift
        && Tables.GiftData().GetListItem(gift.ItemGroup) is { } rows
        && IsShowRewards(
            rows.Values.Select(row => (row.Type, row.ItemId, row.Amount)),
            Language.GIFT_PREVIEW,
            gift.Name,
            Language.GIFT_PREVIEW_DECP
        );

    /// <summary>
    /// Also takes goods that the caller has made. The window keeps this very list and reads it
    /// again on each tap, so it should not change while the window is open.
    /// </summary>
    public void ShowPreviewRewardList(
        string title,
        string decp,
        string tip,
        List<GoodsItemBase> rewards
    ) => Push<UIPreviewRewardListWindow>()?.ShowRewardList(title, decp, tip, rewards);

    private bool IsShowRewards(
        IEnumerable<(int Type, int Id, int Count)> rows,
        int title,
        string description,
        int tip
    )
    {
        // The limit is applied before goods are made: of 8 rows only the first 5, in table order,
        // become goods, each at level 1.
        List<GoodsItemBase> goods =
        [
            .. rows.Take(MostRewards)
                .Select(row => GoodsDataManager.Instance.Make(row.Type, row.Id, 1, row.Count)),
        ];
        // A group without rows opens no window.
        if (goods.Count == 0)
            return false;
        ShowPreviewRewardList(Text(title), description, Text(tip), goods);
        return true;
    }

    /// <summary>
    /// The class name doubles as the name of the window to load, so renaming a window class changes
    /// what is asked for. Gives null when no window comes up or it lacks the component.
    /// </summary>
    private static T? Push<T>()
        where T : UIWindow =>
        UIManager
            .Instance.PushWindow(AssetFamilyName.UIITEMPREVIEW, typeof(T).Name, false)
            ?.Get<T>();

    private static string Text(int id) => Localization.Instance.GetString(id);
}
