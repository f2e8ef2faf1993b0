/*
 * Fills a small bubble with a title and a description and places it next to the item it explains.
 * SetTipUICellInfo does the whole job: it picks the text, moves the cell to the front of the
 * current canvas, lays it out and lets PutBeside choose the spot. The cell then destroys itself
 * when a touch begins, on back, or through its optional button.
 */
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.UI;

/// <summary>A bubble beside something tapped that says what it is. It goes with the next tap, wherever that leads.</summary>
public sealed class UIResInfoCell : Component, IOverlay
{
    private const float Gap = 6;

    public Label? Title;
    public Label? Desc;

    /// <summary>For scripts' bubbles that take the tap for themselves.</summary>
    public Button? BackBtn;
    /// <summary>
    /// The part that is measured and moved; the cell's own object is merely parented to the canvas.
    /// </summary>
    public Rect? Bubble;

    /// <summary>Opens one for an attribute or the like.</summary>
    public static void Explain(SceneObject item, string title, string text) =>
        AssetLoader
            .Instance.LoadSceneObject(AssetFamilyName.UIMAIN, "UIMainRewardInfoCell")
            ?.Get<UIResInfoCell>()
            ?.SetTipUICellInfo(title, RewardType.UNIONCOIN, item, text, true);

    /// <summary>The name of a reward kind; empty for those that have a name of their own.</summary>
    public static string GetTitle(int iRewardType) =>
        Text(
            iRewardType switch
            {
                RewardType.GOLD => Language.GOLD,
                RewardType.STEEL => Language.STEEL,
                RewardType.OIL => Language.OIL,
                RewardType.ALUMINUM => Language.ALUMINUN,
                RewardType.DIAMOND => Language.SHOP_DIAMOND,
                RewardType.EXP => Language.DailyCheckIn_Gift_EXP,
                RewardType.SILVER => Language.SILVER_DES,
                RewardType.GOLDEN => Language.GOLDEN_DES,
                _ => 0,
            }
        );

    /// <summary>Shows itself below an item, or above where there is no room.</summary>
    /// <param name="chestTip">The text for chests, and for attributes.</param>
    public void SetTipUICellInfo(
        string title,
        int iRewardType,
        SceneObject parentTransform,
        string chestTip,
        bool isAttr
    )
    {
        // The texts are set first and an empty description is hidden, because the layout that
        // follows gives the bubble the size that PutBeside reads.
        Title!.Text = title;
        Desc!.Text = isAttr ? chestTip : GetItemDesc(iRewardType, chestTip);
        Desc.Object.SetActive(Desc.Text != "");
        var canvas = UIManager.Instance.GetCurrentCanvas()!.Object;
        Object.SetParent(canvas, false);
        Object.MoveToFront();
        Object.World.LayOut();
        PutBeside(parentTransform.Rect!, canvas.Rect!);
    }

    public void Destorycell() => Object.DestroyNow();

    void IOverlay.OnBack() => Destorycell();

    protected override void OnStarted()
    {
        if (BackBtn != null)
            BackBtn.onClickAddListener(Destorycell);
    }

    protected override void OnFrame()
    {
        // Just a touch that begins counts, so a finger that is held or lifted doesn't close the
        // bubble.
        foreach (var touch in Object.World.Input.Touches)
            if (touch.Phase == TouchPhase.Began)
                Object.Destroy();
    }

    /// <summary>
    /// Chests use the text passed in, other kinds a fixed one. A kind not listed, such as GOLD,
    /// gives an empty string, which hides the description.
    /// </summary>
    private static string GetItemDesc(int iRewardType, string chestTip) =>
        iRewardType == RewardType.CHEST
            ? chestTip
            : Text(
                iRewardType switch
                {
                    RewardType.DIAMOND => Language.GEM_TIPS,
                    RewardType.EXP => Language.EXP_TIPS,
                    RewardType.MEDAL => Language.MEDAL_TIPS,
                    RewardType.MILITARY_TIME => Language.MILITARY_TIP,
                    RewardType.GOVERNMENT_TIME => Language.GOVERNMENT_TIP,
                    RewardType.SILVER => Language.SILVER_TIPS,
                    RewardType.GOLDEN => Language.GOLDEN_TIPS,
                    RewardType.SHIPSPACE => Language.DOCK_WAREHOUSE_SPACE_TIPS,
                    _ => 0,
                }
            );

    /// <summary>
    /// Zero stands for no text and skips the lookup, which would return a "[NOT FOUND1: 0]" message
    /// for an id it lacks.
    /// </summary>
    private static string Text(int id) => id == 0 ? "" : Localization.Instance.GetString(id);

    private void PutBeside(Rect item, Rect canvas)
    {
        var size = Bubble!.Size;
        // The item's corners pass through world space into the canvas's own, so that they can be
        // compared with its edges.
        var low = canvas.Object.PointToLocal(item.Object.PointToWorld(new Vector3(item.Min, 0)));
        var high = canvas.Object.PointToLocal(item.Object.PointToWorld(new Vector3(item.Max, 0)));
        // With a canvas bottom at -400 and a bubble 100 high, an item whose lower edge is at -200
        // has room below (-306), while one at -320 does not (-426).
        var isBelow = low.Y - Gap - size.Y > canvas.Min.Y;
        // The furthest the bubble's centre may go sideways: a canvas edge at 300 and a width of
        // 200 give 194. The limit is mirrored to the left, which takes x = 0 as the canvas's
        // middle, and it must not be negative, or Math.Clamp throws.
        var most = canvas.Max.X - size.X / 2 - Gap;
        // The pivot is the edge facing the item, top when below and bottom when above, so the
        // position set next leaves the same gap whatever the bubble's height.
        Bubble.Pivot = new Vector2(0.5f, isBelow ? 1 : 0);
        Bubble.Object.Position = canvas.Object.PointToWorld(
            new Vector3(
                Math.Clamp((low.X + high.X) / 2, -most, most),
                isBelow ? low.Y - Gap : high.Y + Gap,
                0
            )
        );
    }
}
