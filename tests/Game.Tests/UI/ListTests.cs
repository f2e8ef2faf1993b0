/*
 * Tries the game's lists in a running window game: tables, strips, grids, lists filled by scripts,
 * item lists and pages, and also the choice of a language and a box that grows with its text.
 * Lists come from shipped templates through MakeList or from markup, and the small sources at the
 * end feed the tables, strips and grids. The expected numbers follow from the view's size, the
 * size of the cells and the gaps between them. Layout and slides need game steps, so most checks
 * come after a Step or Run. xUnit makes a new instance, and with it a new game, for each case.
 */
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.Lua;
using Saltmere.Game.UI;
using Saltmere.HotFix;

namespace Saltmere.Game.Tests.UI;

public sealed class ListTests : IDisposable
{
    private readonly WindowGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Writes cells as "row:text", sorted by row because a dictionary promises no order.
    /// </summary>
    private static string Seen<TCell>(Dictionary<int, TCell> cells)
        where TCell : Component =>
        string.Join(
            ' ',
            cells.OrderBy(cell => cell.Key).Select(cell => $"{cell.Key}:{TextOf(cell.Value)}")
        );

    private static string TextOf(Component cell) => cell.Object.GetInChildren<Label>(true)!.Text;

    /// <summary>
    /// The template's root has to carry a T itself, as only that object is asked for it.
    /// </summary>
    private static T MakeList<T>(string template, float width, float height)
        where T : Component
    {
        var made = ContentFolder.Shipped.Create(
            template,
            WindowGame.Windows.GetCurrentCanvas()!.Object
        );
        made.Rect!.Pin(new Vector2(0.5f));
        made.Rect.Size = new Vector2(width, height);
        return made.Get<T>()!;
    }

    [Fact]
    public void A_table_asks_until_there_are_rows_and_then_keeps_its_place()
    {
        var table = MakeList<TableView>("uicommon/table", 300, 230);
        // With no rows the table stays empty, and the scroll position set below is not kept: the
        // first rows to appear start at row 0.
        var source = new Source(table) { Count = 0 };
        table.dataSource = source;
        table.scrollY = 50;
        game.Run(0.1);
        Assert.True(table.isEmpty);
        // Only the count changes and nobody calls ReloadData, so the table has to ask again by
        // itself in the next step.
        source.Count = 100;
        game.Core.Step();
        // Rows of 44 with gaps of 6 start at 0, 50, 100, 150 and 200. Row 5 would start at 250,
        // below a view that is 230 high.
        Assert.Equal("0:r0 1:r1 2:r2 3:r3 4:r4", Seen(table.GetVisiableCells()));
        Assert.Equal((0, 5), (table.visibleRowRange.First, table.visibleRowRange.Count));
        // The view starts 20 pixels past the start of row 40 and ends about where row 44 does. The
        // reload has to keep that place and still fetch the new texts.
        table.scrollY = table.GetScrollYForRow(40, true) + 20;
        source.Prefix = "n";
        table.ReloadData();
        Assert.Equal("40:n40 41:n41 42:n42 43:n43 44:n44", Seen(table.GetVisiableCells()));
        // A position far past the end is brought back to the end, which the source hears as a
        // share of 1.
        table.scrollY = 1e9f;
        game.Core.Step();
        Assert.Equal(1, source.Share);
        // Three rows take 3 * 44 + 2 * 6 = 144 pixels, less than the view, so the table has to
        // come back to its top.
        source.Count = 3;
        table.ReloadData();
        Assert.Equal("0:n0 1:n1 2:n2", Seen(table.GetVisiableCells()));
        // The source measures whenever it is asked for its count, and so catches the length of the
        // hundred rows at a later asking: 4400 + 594 = 4994.
        Assert.Equal(100 * 44 + 99 * 6, source.LongestContent);
    }

    [Fact]
    public void An_entrance_waits_for_whoever_plays_it()
    {
        var table = MakeList<TableView>("uicommon/table", 300, 230);
        var source = new Source(table) { Count = 100 };
        table.dataSource = source;
        table.IsPlayEnterAnimation = true;
        game.Run(0.1);
        // The entrance was wanted before anybody could play it. Whoever comes later has to be
        // called, and only once.
        table.TableViewAnimation = source;
        game.Run(0.1);
        Assert.Equal(1, source.Entrances);
    }

    [Fact]
    public void A_row_leaves_and_the_others_close_up()
    {
        var table = MakeList<TableView>("uicommon/table", 300, 230);
        // Eight rows take 394 pixels, so the list can scroll by 164. With seven it is 344 and 114,
        // and that difference of 50 is how far the upper rows come down.
        var source = new Source(table) { Count = 8 };
        (table.dataSource, table.cellSource) = (source, source);
        game.Core.Step();
        // At the list's end, what is above has to come down.
        table.scrollY = 1e9f;
        game.Core.Step();
        var third = table.GetCellAtRow(5)!;
        var before = third.Object.Position.Y;
        // The row is taken from the data by the callback, which Leave itself calls, so the count
        // must not be changed beforehand.
        var leaving = table.Leave(6, () => source.Count = 7, new CellSlide(default, 0.3f, 0))!;
        // The cell that shows 7 is now told that it is row 6.
        Assert.Equal("6>7", source.Moved);
        // Right after the call the cell still stands where it was; the way down takes game time.
        Assert.Equal(before, third.Object.Position.Y, 0.1f);
        game.Run(0.5);
        Assert.Equal(before - 50, third.Object.Position.Y, 0.1f);
        Assert.Equal([2, 3, 4, 5, 6], table.GetVisiableCells().Keys.Order());
        Assert.DoesNotContain(leaving, table.GetVisiableCells().Values);
        // The cell that left belongs to the caller until it is given back, and only then may the
        // table hand it out again.
        table.SetCellReuse(leaving);
        Assert.Same(leaving, table.GetReusableCell(nameof(TableViewCell)));
    }

    [Fact]
    public void A_slide_ends_at_the_places_of_a_scrolled_strip_and_always_tells()
    {
        var strip = MakeList<HorizontalTabelView>("uicommon/strip", 420, 100);
        var source = new StripSource();
        strip.DataSource = source;
        var ends = 0;
        var slide = new CellSlide(new Vector3(600, 0, 0), 0.2f);
        // Called before the first step, it has to tell its end at once, or whoever waits for it
        // would wait in vain.
        slide.Enter(strip.List, () => ends++);
        Assert.Equal(1, ends);
        game.Core.Step();
        strip.ScrollX = strip.GetScrollXForColumn(200, true) + 10;
        // Taken down while the strip is scrolled, as the slide has to end at these places and not
        // at those of an unscrolled strip.
        var places = strip
            .GetVisiableCells()
            .ToDictionary(cell => cell.Key, cell => cell.Value.Object.LocalPosition.X);
        slide.Enter(strip.List, () => ends++);
        var last = strip.GetCellColumn(strip.MaxIndex())!;
        Assert.Equal(places[strip.MaxIndex()] + 600, last.Object.LocalPosition.X, 0.1f);
        game.Run(0.5);
        Assert.Equal(2, ends);
        foreach (var (column, cell) in strip.GetVisiableCells())
            Assert.Equal(places[column], cell.Object.LocalPosition.X, 0.1f);
        slide.Exit(strip.List, () => ends++);
        // The reload comes in the middle of the slide. The end has to be told all the same, and
        // the strip is back at its start afterwards.
        strip.ReloadData();
        game.Run(0.5);
        Assert.Equal(3, ends);
        Assert.Equal(0, strip.ScrollX);
    }

    [Fact]
    public void Two_strips_take_turns_however_fast_the_player_changes_his_mind()
    {
        var (first, second) = (
            MakeList<HorizontalTabelView>("uicommon/strip", 420, 100),
            MakeList<HorizontalTabelView>("uicommon/strip", 420, 100)
        );
        first.DataSource = second.DataSource = new StripSource();
        var slide = new CellSlide(new Vector3(600, 0, 0), 0.2f);
        var pair = new StripPair(first, second, slide, slide);
        pair.Turn();
        Assert.Equal((true, false), (first.Object.IsActive, second.Object.IsActive));
        game.Run(0.5);
        pair.Turn();
        game.Run(0.1);
        // Only 0.1 of the slide's 0.2 seconds have passed, so this turn meets one that is still
        // running. The first strip has to end up alone in sight again.
        pair.Turn();
        game.Run(1);
        Assert.Equal((true, false), (first.Object.IsActive, second.Object.IsActive));
        pair.Turn();
        game.Run(1);
        Assert.Equal((false, true), (first.Object.IsActive, second.Object.IsActive));
    }

    [Fact]
    public void The_last_row_of_a_grid_keeps_the_size_of_its_cells()
    {
        var grid = MakeList<GridView>("uicommon/tiles", 454, 300);
        grid.DataSource = new GridSource();
        game.Core.Step();
        var last = grid.GetCellAtColumin(9)!;
        Assert.Equal("9", TextOf(last));
        Assert.Equal(grid.GetCellAtColumin(0)!.Object.Rect!.Width, last.Object.Rect!.Width, 0.01f);
        // Ten cells in four columns leave two in the last row. Two empty fillers named "Null" take
        // up the rest, or the two cells could be stretched over the whole width.
        Assert.Equal(2, last.Object.Parent!.Children.Count(child => child.Name == "Null"));
        Assert.Null(grid.GetCellAtColumin(10));
    }

    [Fact]
    public void Scripts_fill_lists_through_the_functions_of_a_table()
    {
        using var lua = new LuaState(GameClasses.All);
        var table = MakeList<TableView>("uicommon/table", 300, 230).Object.Add<TableViewEx>();
        var callbacks = (LuaTable)
            lua.Run(
                """
                heard = ''
                return {
                  GetNumberOfRowsForTableView = function(self, view) return 20 end,
                  GetHeightForRowInTableView = function(self, view, row) return 100.5 + row end,
                  GetCellForRowInTableView = function(self, view, row)
                    local cell = view:GetReusableCell('TableViewCellEx') or self.make()
                    cell:SetCellUserData(row)
                    return cell
                  end,
                  OnCellVisibleChanged = function(self, view, cell, row, visible)
                    heard = heard .. (visible and '+' or '-') .. cell:GetCellUserData()
                  end,
                }
                """,
                "list"
            )!;
        // Gives the script a way to make a cell when there is none to reuse. It has to be there
        // before ReloadData, which asks for the first cells.
        callbacks["make"] = (Func<TableViewCellEx>)(() => game.Add<TableViewCellEx>());
        table.InitCB(callbacks);
        table.ReloadData();
        // The script's 100.5, 101.5 and 102.5 are rounded with halves going to the even number,
        // which gives 100, 102 and 102. Each row but the first also counts the gap of 6 above it.
        Assert.Equal([100, 102 + 6, 102 + 6], table.RowHeights[..3]);
        table.scrollY = table.GetScrollYForRow(1, true) + 10;
        // At first rows 0 to 2 fit into 230 pixels. Scrolling 10 past the start of row 1 drops row
        // 0 and brings row 3 in, and the leaving is told first.
        Assert.Equal("+0+1+2-0+3", lua.Run("return heard", "test"));
    }

    [Fact]
    public void Items_turn_up_by_number_and_let_their_list_be_dragged()
    {
        var list = MakeList<UICSList>("uicommon/cells", 300, 160);
        var clicked = -1;
        list.Init(
            50,
            (cell, index) =>
            {
                cell.Object.Child(0).Find("Value")!.Get<Label>()!.Text = $"{index}";
                cell.SetAction(at => clicked = at);
            },
            3
        );
        // No step has run since Init, yet item 31 has to be there and filled with its own number.
        Assert.Equal("31", TextOf(list.GetTargetListItemGo(31)!.Get<UICSListItem>()!));
        list.TriggerListItemAction(20);
        Assert.Equal(20, clicked);
        list.TurnToIndex(0);
        game.Core.Step();
        var item = list.GetTargetListItemGo(4)!.Rect!;
        var (pointers, at) = (game.World.Pointers, item.LocalToScreen(Vector2.Zero));
        pointers.Press(1, at);
        // Ten moves of 6 pixels, each with a step of its own. The press lands on an item, which
        // must not keep the drag from the list.
        for (var i = 1; i <= 10; i++)
        {
            pointers.Move(1, at + new Vector2(0, -6 * i));
            game.Core.Step();
        }
        pointers.Release(1, at);
        Assert.NotEqual(0, list.List.Passed);
    }

    /// <summary>
    /// The pages rest at 0, 0.5 and 1. It isn't only the end of the drag that counts: 0.3 and 0.7
    /// both lie nearest to 0.5, yet a drag of 0.2 from there goes on to the next page, while one of
    /// 0.02 falls back.
    /// </summary>
    [Theory]
    [InlineData(0.2f, 0.4f, 1)]
    [InlineData(0.5f, 0.3f, 0)]
    [InlineData(0.5f, 0.7f, 2)]
    [InlineData(0.5f, 0.52f, 1)]
    public void A_drag_glides_to_the_nearest_page(float from, float to, int page)
    {
        var pages = game.Make(
                """
                <scroll name="Pages" size="500,200" horizontal="yes" vertical="no">
                  <row name="Content" anchor="0,0,0,1" pivot="0,0.5" gap="20" expand="height" fit="width">
                    <panel size="500,200" /><panel size="500,200" /><panel size="500,200" />
                  </row>
                  <UIPageView cellSpacing="20" />
                </scroll>
                """
            )
            .Get<UIPageView>()!;
        var told = new List<int>();
        pages.OnPageChanged = told.Add;
        game.Core.Step();
        var area = pages.Object.Get<ScrollArea>()!;
        area.HorizontalPosition = from;
        // The position is set before the drag begins, so that both its start and its end are
        // known. No pointer is handed over, as the test moves the area itself.
        pages.OnBeginDrag(null!);
        area.HorizontalPosition = to;
        pages.OnEndDrag(null!);
        game.Run(0.5);
        Assert.Equal(page, pages.CurrentPageIndex);
        Assert.Equal(page / 2f, area.HorizontalPosition, 0.001f);
        // Page 0 is told first, and a drag that ends there adds nothing.
        Assert.Equal(page == 0 ? [0] : [0, page], told);
    }

    [Theory]
    [InlineData(0, SystemLanguage.English)]
    [InlineData(1, SystemLanguage.German)]
    public void A_language_ends_the_game_once_it_is_confirmed(int row, SystemLanguage language)
    {
        ConfigManager
            .GetInstance()
            .LanguageSelect()
            .Fill("Id;Title;Key", "1;English;10", "2;Deutsch;15");
        WindowGame.Windows.PushWindow("uioption", "UISetting");
        var window = WindowGame
            .Windows.PushWindow("uiplayersystem", "UILanguageSelectWindow")!
            .Get<UILanguageSelectWindow>()!;
        game.Core.Step();
        game.Click(window.LanguageListParent!.Child(row).Get<Button>());
        game.Click(window.ConfirmBtn);
        game.Click(game.World.FindFirst<UIMessageBoxWindow>()!.btnCancel);
        game.Run(2);
        // Cancelling changes nothing and leaves the language window open for a second try.
        Assert.Equal(SystemLanguage.English, Localization.Instance.GetLanguageType());
        Assert.False(game.World.IsQuitting);
        game.Click(window.ConfirmBtn);
        game.Click(game.World.FindFirst<UIMessageBoxWindow>()!.btnOk);
        // The language changes with the click, whereas quitting is only looked for after two more
        // seconds. Row 0 is the language already in use and ends the game all the same.
        Assert.Equal(language, Localization.Instance.GetLanguageType());
        game.Run(2);
        Assert.True(game.World.IsQuitting);
    }

    /// <summary>
    /// The text has a margin of 10 on each side, so 100 makes a box of 120. With 293 it would be
    /// 313, past the limit of 300, so the text breaks into a second line.
    /// </summary>
    [Theory]
    [InlineData(100, 120, 1)]
    [InlineData(293, 300, 2)]
    public void A_box_grows_to_its_limit_and_then_downward(float text, float width, int lines)
    {
        var box = game.Make(
                """
                <image name="Box" size="120,44"><ContentAdaptation MaxWidth="300" /><text name="Text" fill="10" fontSize="18" /></image>
                """
            )
            .Get<ContentAdaptation>()!;
        var label = box.Object.GetInChildren<Label>()!;
        var words = "i";
        // Stops before the next word would pass the wanted width. The text may thus be a little
        // narrower, which the tolerance of 8 below allows for.
        while (label.Measure(words + " i").X <= text)
            words += " i";
        box.SetText(words);
        Assert.Equal(width, box.Object.Rect!.Width, 8f);
        Assert.Equal(lines > 1, box.Object.Rect.Height > 60);
    }

    /// <summary>
    /// Plays all the parts that a table may ask for and notes what it was told, so that tests can
    /// read it back.
    /// </summary>
    private sealed class Source(TableView table)
        : ITableViewDataSource,
            ITableViewCellSource,
            ITabelViewAnimation,
            ITabelViewValueChange
    {
        public int Count { get; set; }

        public string Prefix { get; set; } = "r";

        public float Share { get; private set; }

        public int Entrances { get; private set; }

        public string Moved { get; private set; } = "";

        public float LongestContent { get; private set; }

        public int GetNumberOfRowsForTableView(TableView tableView)
        {
            // Signs up for scroll news whenever the table asks for its count, so no test has to do
            // it.
            table.TableViewValueChangeSource = this;
            // The way that can be scrolled and the height of the view together make the length of
            // the content.
            LongestContent = Math.Max(
                LongestContent,
                table.scrollableHeight + table.Object.Rect!.Height
            );
            return Count;
        }

        public float GetHeightForRowInTableView(TableView tableView, int row) => 44;

        public TableViewCell GetCellForRowInTableView(TableView tableView, int row)
        {
            var cell =
                tableView.GetReusableCell(nameof(TableViewCell))
                ?? new SceneObject("Cell").Add<TableViewCell>();
            cell.Object.GetOrAdd<Label>().Text = Prefix + row;
            return cell;
        }

        /// <summary>
        /// Notes the new row and the number that the cell still shows, as in "6&gt;7". Cutting off
        /// one character relies on a prefix of a single letter.
        /// </summary>
        public void RefreshTableView(TableViewCell cell, int row) =>
            Moved += $"{row}>{TextOf(cell)[1..]}";

        public void TabelViewEnter(TableView tableView) => Entrances++;

        public void TableViewExit(TableView tableView) { }

        public void OnTableViewValueChange(float relativeScroll) => Share = relativeScroll;
    }

    private sealed class StripSource : IHorizontalTabelViewDataSource
    {
        public int GetNumberOfRowsForTableView(HorizontalTabelView tableView) => 500;

        public float GetWidthForRowInTableView(HorizontalTabelView tableView, int column) => 100;

        public HorizontalTabelViewCell GetCellForColumnInTableView(
            HorizontalTabelView tableView,
            int column
        ) =>
            tableView.GetReusableCell(nameof(HorizontalTabelViewCell))
            ?? new SceneObject("Cell").Add<HorizontalTabelViewCell>();
    }

    private sealed class GridSource : IGridViewDataSource
    {
        public int GetTheNumberOfGridView(GridView gridView) => 10;

        public int GetTheNumberOfColumn(GridView gridView) => 4;

        public float GetHigthForInGridView(GridView gridView, int index) => 60;

        public float GetCellSpacing(GridView gridView, int index) => 8;

        /// <summary>
        /// Makes a new cell on each call and reuses none.
        /// </summary>
        public GridViewCell GetCellForInGridView(GridView gridView, int index)
        {
            var cell = new SceneObject("Cell").Add<GridViewCell>();
            cell.Object.Add<Label>().Text = $"{index}";
            return cell;
        }
    }
}
