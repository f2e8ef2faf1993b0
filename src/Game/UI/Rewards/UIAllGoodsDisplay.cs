/*
 * Shows rewards page by page and, once the player is done, sends those of the page in view flying.
 * After the opener has set DataList, OnStarted makes a dot per page and becomes the strip's data
 * source, which is then asked for page count, width and cells. Page isn't stored but worked out
 * from the scroll position, both for the dots in each late frame and for CompleteDisplay. Each
 * page cell cuts its own slice out of DataList.
 */
using System.Numerics;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;

namespace Saltmere.Game.UI;

/// <summary>Shows many rewards on pages, which lead home: there they fly to where they belong.</summary>
public sealed class UIAllGoodsDisplay : UIWindow, IHorizontalTabelViewDataSource
{
    public Button? completeBtn;

    /// <summary>The model of a page.</summary>
    public UIAllGoodsDisplayCell? cellBlueprint;

    public HorizontalTabelView? horizontalTableView;

    /// <summary>The colours of the dot for the page in view, and of the others.</summary>
    public Color displayColor;

    public Color noDisplayColor;
    public SceneObject? indexParent;
    public Image? blueprintIndex;

    private readonly List<Image> allIndex = [];
    private bool isFirstDispaly = true;

    /// <summary>The opener sets it right after the push.</summary>
    [Derived]
    public IReadOnlyList<GoodsItemBase> DataList { get; set; } = [];

    /// <summary>
    /// Rounds up, so a part-filled page counts: 17 rewards give (17 + 7) / 8 = 3 pages, 16 give 2,
    /// and an empty list gives 0.
    /// </summary>
    private int Pages =>
        (DataList.Count + UIAllGoodsDisplayCell.Slots - 1) / UIAllGoodsDisplayCell.Slots;

    /// <summary>The page that fills most of the view.</summary>
    private int Page
    {
        get
        {
            var strip = horizontalTableView!;
            var width = Math.Max(1, strip.Object.Rect!.Width);
            // With a width of 800, a ScrollX of 1250 gives 1.56 and so page 2, counted from 0. The
            // clamp holds overscroll at either end to a real page, and gives 0 when there are
            // none.
            return Math.Clamp((int)MathF.Round(strip.ScrollX / width), 0, Math.Max(0, Pages - 1));
        }
    }

    public int GetNumberOfRowsForTableView(HorizontalTabelView tableView) => Pages;

    public float GetWidthForRowInTableView(HorizontalTabelView tableView, int column) =>
        tableView.Object.Rect!.Width;

    public HorizontalTabelViewCell GetCellForColumnInTableView(
        HorizontalTabelView tableView,
        int column
    )
    {
        var page = tableView.CellLike(cellBlueprint!);
        page.InitGoodsCell(DataList, column, isFirstDispaly);
        // Spent on the first cell asked for, so page 0 doesn't play its entrance again when the
        // strip asks for it later.
        isFirstDispaly = false;
        return page;
    }

    public void InitDisplayCurrentPage()
    {
        indexParent!.DestroyChildrenByTrans();
        allIndex.Clear();
        for (var page = 0; page < Pages; page++)
        {
            var dot = blueprintIndex!.Object.Clone(indexParent);
            dot.SetActive(true);
            allIndex.Add(dot.Get<Image>()!);
        }
    }

    public void DisplayCurrentPage(int index)
    {
        for (var page = 0; page < allIndex.Count; page++)
            allIndex[page].Color = page == index ? displayColor : noDisplayColor;
    }

    public void CompleteDisplay()
    {
        var flight = AssetLoader.Instance.LoadSceneObject(
            AssetFamilyName.UIREWARD,
            "UIGoodsFlyToSourceWindow"
        );
        // The flight hangs beside this window, not in it, and SetGoodsParent moves the cells over
        // at once; both must happen before the pop. Without a flight or a cell, only the pop is
        // left.
        if (flight != null && horizontalTableView!.GetCellColumn(Page) is { } page)
        {
            flight.SetParent(Object.Parent, keepWorld: false);
            flight.Rect!.Fill();
            flight.Get<UIGoodsFlyToSourcePosition>()!.SetGoodsParent(page.Object);
        }
        UIManager.Instance.PopToTopWindow();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        completeBtn.onClickAddListener(CompleteDisplay);
        InitDisplayCurrentPage();
        horizontalTableView!.DataSource = this;
    }

    protected override void OnLateFrame() => DisplayCurrentPage(Page);
}

/// <summary>A page of rewards.</summary>
public sealed class UIAllGoodsDisplayCell : HorizontalTabelViewCell
{
    public const int Slots = 8;

    public GoodsDisplayCell[] All_GoodsCell = [];

    /// <param name="isFirst">Lets the rewards of the first page appear one after another.</param>
    public void InitGoodsCell(IReadOnlyList<GoodsItemBase> rewards, int index, bool isFirst)
    {
        var shown = GetCurrentCellData(rewards, index + 1);
        for (var slot = 0; slot < All_GoodsCell.Length; slot++)
        {
            // Slots left over on a short page are switched off: of 17 rewards, the page with index
            // 2 shows only one.
            All_GoodsCell[slot].Object.SetActive(slot < shown.Count);
            if (slot < shown.Count)
                All_GoodsCell[slot].InitGoodsData(shown[slot]);
        }
        var appear = index == 0 && isFirst;
        // Must come before the tweens, which grow each cell from 0 to 1: slot 0 starts after 0.2
        // seconds, slot 7 after 1.6. Otherwise the scale has to be exactly 1, as
        // UIGoodsFlyToSourcePosition takes only such cells.
        SetFirstDisplay(appear ? 0 : 1);
        for (var slot = 0; appear && slot < shown.Count; slot++)
            CallBack(slot);
    }

    /// <summary>Gives all rewards a size.</summary>
    public void SetFirstDisplay(float scale)
    {
        foreach (var cell in All_GoodsCell)
            cell.Object.LocalScale = new Vector3(scale);
    }

    /// <summary>Lets a reward grow to its size when its turn has come.</summary>
    public void CallBack(int slot) =>
        Tween.Scale(All_GoodsCell[slot].Object, Vector3.One, 1).After(0.2f * (slot + 1));

    /// <param name="page">From 1.</param>
    public IReadOnlyList<GoodsItemBase> GetCurrentCellData(
        IReadOnlyList<GoodsItemBase> rewards,
        int page
    ) => [.. rewards.Skip((page - 1) * Slots).Take(Slots)];
}
