using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.UI;

public sealed class PartTests : IDisposable
{
    private readonly WindowGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Named_parts_are_found_by_their_kind_but_not_inside_of_lists()
    {
        var window = game.Make(
                """
                <panel name="Window">
                  <UIComponentCollectWindow />
                  <panel name="Box">
                    <text name="Text_Title" /><panel name="Text_Empty"><button name="Button_Deep" /></panel>
                    <button name="Button_Close" /><panel name="Other_Group"><image name="Image_Ship" /></panel>
                  </panel>
                  <scroll name="UICSList_Ships"><UICSList /><panel name="Content"><text name="Text_Cell" /></panel></scroll>
                  <button name="Button_Close" tag="later" />
                </panel>
                """
            )
            .Get<UIComponentCollectWindow>()!;
        Assert.NotNull(window.GetTargetUIComponent<Label>("Text_Title"));
        Assert.Null(window.GetTargetUIComponent<Button>("Text_Title"));
        Assert.Null(window.GetTargetUIComponent<Component>("Text_Empty"));
        Assert.NotNull(window.GetTargetUIComponent<Button>("Button_Deep"));
        Assert.NotNull(window.GetTargetUIComponent<Image>("Image_Ship"));
        Assert.NotNull(window.GetTargetUIComponent<UICSList>("UICSList_Ships"));
        Assert.Null(window.GetTargetUIComponent<Label>("Text_Cell"));
        Assert.Equal("later", window.GetTargetUIComponent<Button>("Button_Close")!.Object.Tag);
    }

    [Fact]
    public void A_list_has_cells_for_what_is_in_view_and_can_become_shorter()
    {
        var list = ContentFolder
            .Shipped.Create("uicommon/cells", WindowGame.Windows.GetCurrentCanvas()!.Object)
            .Get<UICSList>()!;
        list.Object.Rect!.Pin(new Vector2(0.5f));
        list.Object.Rect.Size = new Vector2(300, 160);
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
        Assert.Equal("0 1 2 3 4 5 6 7 8", Shown());
        list.SetItemCount(4);
        Assert.Equal("0 1 2 3", Shown());
        list.SetItemCount(0);
        Assert.Equal("", Shown());
        list.SetItemCount(2);
        Assert.Equal("0 1", Shown());
        game.Core.Step();
        var second = list
            .Object.GetAllInChildren<UICSListItem>()
            .Last(cell => cell.GetIndex() == 1)
            .Object.Rect!;
        Assert.Equal((300 - 14 - 2 * 6) / 3f, second.Width, 0.01f);
        game.World.Pointers.Press(1, second.LocalToScreen(Vector2.Zero));
        game.World.Pointers.Release(1, second.LocalToScreen(Vector2.Zero));
        Assert.Equal(1, clicked);

        string Shown() =>
            string.Join(
                ' ',
                list.Object.GetAllInChildren<Label>().Select(label => label.Text).Order()
            );
    }

    [Fact]
    public void A_missing_sprite_makes_its_image_invisible_until_one_comes()
    {
        var image = game.Add<Image>();
        image.SetSprite("symbols", "NoSuchShip");
        Assert.Equal(0, image.Color.A);
        image.SetSprite("symbols", "Anchor");
        Assert.Equal(("Anchor", 1f), (image.Sprite!.Name, image.Color.A));
    }

    [Theory]
    [InlineData(300, "Albatross")]
    [InlineData(60, "Albat...")]
    [InlineData(3, "...")]
    public void A_text_that_does_not_fit_ends_in_dots(float width, string shown)
    {
        var label = game.Add<Label>();
        label.FontSize = 18;
        label.Rect.Size = new Vector2(width, 24);
        QuillonExtension.SetTextWithEllipsis(label, "Albatross");
        Assert.Equal(shown, label.Text);
    }

    [Fact]
    public void A_number_steps_at_clicks_and_runs_while_a_button_is_held()
    {
        var range = ContentFolder
            .Shipped.Create("uicommon/range", WindowGame.Windows.GetCurrentCanvas()!.Object)
            .Get<UINumberRange>()!;
        var heard = new List<(int, int)>();
        range.OnValueChanged = (change, number) => heard.Add((change, number));
        game.Core.Step();
        var (less, more) = (Part("Sub"), Part("Add"));
        game.Click(more);
        game.Click(more);
        game.Click(less);
        game.Click(less);
        game.Click(less);
        Assert.Equal([(1, 1), (1, 2), (-1, 1), (-1, 0), (0, 0)], heard);

        range.number = 6;
        Hold(more, 0.15);
        Assert.Equal(7, range.number);
        Hold(more, 0.6);
        Assert.InRange(range.number, 8, 10);
        range.number = 3;
        Hold(less, 5);
        Assert.Equal(0, range.number);

        UINumberRangeButton Part(string name) =>
            range.Object.Find(name)!.Get<UINumberRangeButton>()!;

        void Hold(UINumberRangeButton button, double seconds)
        {
            game.Run(0.4);
            var pointer = new PointerEvent(0);
            button.OnPointerDown(pointer);
            game.Run(seconds);
            button.OnPointerUp(pointer);
            button.OnPointerClick(pointer);
        }
    }

    [Fact]
    public void A_dragged_picture_is_copied_to_where_it_is_dropped()
    {
        var row = game.Make(
            """
            <row size="400,100">
              <image name="A" size="100,100" sprite="symbols/Anchor"><UIDragOrDropImage isDrag="yes" /></image>
              <image name="B" size="100,100"><UIDragOrDropImage isDrop="yes" /></image>
            </row>
            """
        );
        game.Core.Step();
        var (from, to) = (Slot("A"), Slot("B"));
        from.TagUser = 7;
        var pointers = game.World.Pointers;
        pointers.Press(1, from.Object.Rect!.LocalToScreen(Vector2.Zero));
        var target = to.Object.Rect!.LocalToScreen(Vector2.Zero);
        pointers.Move(1, target);
        pointers.Move(1, target);
        Assert.Equal(7, from.IconObj!.Get<UITag>()!.TagUser);
        Assert.Equal(target.X, from.IconObj.Position.X, 1f);
        pointers.Release(1, target);
        game.Core.Step();
        Assert.Equal(("Anchor", 7), (to.Sprite!.Name, to.TagUser));
        Assert.Null(from.IconObj);

        pointers.Press(1, from.Object.Rect!.LocalToScreen(Vector2.Zero));
        pointers.Move(1, target);
        var carried = from.IconObj;
        row.SetActive(false);
        pointers.Release(1, target);
        game.Core.Step();
        Assert.True(carried!.IsDestroyed);

        UIDragOrDropImage Slot(string name) => row.Find(name)!.Get<UIDragOrDropImage>()!;
    }

    [Theory]
    [InlineData(0, 0, OutCanvasSide.None, 0)]
    [InlineData(-560, 300, OutCanvasSide.Left, 42)]
    [InlineData(560, 0, OutCanvasSide.Right, 42)]
    [InlineData(0, -310, OutCanvasSide.Botttom, 40)]
    [InlineData(0, 310, OutCanvasSide.Top, 40)]
    public void What_leaves_the_screen_is_told_by_its_edge(
        float x,
        float y,
        OutCanvasSide side,
        float by
    )
    {
        var part = game.Add<Image>();
        part.Rect.Size = new Vector2(100, 100);
        part.Rect.AnchoredPosition = new Vector2(x, y);
        var over = 0f;
        Assert.Equal(side, UIUtils.Instance.JugesArea(part.Rect, ref over));
        Assert.Equal(by, over, 0.01f);
    }

    [Theory]
    [InlineData("", SystemLanguage.English, "Arena-Condensed-Bold")]
    [InlineData("OIL", SystemLanguage.ChineseTraditional, "Microsoft-YaHei")]
    public void A_label_takes_the_text_and_font_of_the_players_language(
        string text,
        SystemLanguage language,
        string font
    )
    {
        Localization.Instance.SetLanguage((int)language);
        var label = game.Make(
                $"""<text text="own"><UIText languageId="{text}" fontBoldType="ENNormal" /></text>"""
            )
            .Get<Label>()!;
        game.Core.Step();
        Assert.Equal(text == "" ? "own" : "Oil", label.Text);
        Assert.Equal(font, label.Font!.Name, ignoreCase: true);
    }

    [Fact]
    public void A_dropdown_marks_what_is_chosen()
    {
        var dropdown = game.Make(
                """
                <image size="200,40">
                  <DropdownEx Model="Template" SelectColor="#FF0000" />
                  <panel name="Template"><toggle name="Item"><text name="Label" /></toggle></panel>
                </image>
                """
            )
            .Get<DropdownEx>()!;
        dropdown.SetOptions(["Sea", "Land"]);
        dropdown.Value = 1;
        dropdown.Show();
        Assert.Equal(
            ["Land"],
            dropdown
                .Object.Find("Dropdown List")!
                .GetAllInChildren<Label>()
                .Where(label => label.Color == new Color(1, 0, 0))
                .Select(label => label.Text)
        );
    }

    [Fact]
    public void An_open_list_is_as_high_as_its_entries_and_the_back_key_closes_only_that()
    {
        var canvas = WindowGame.Windows.GetCurrentCanvas()!.Object;
        var dropdown = Template.Load("uicommon/dropdown")!.Create(canvas).Get<Dropdown>()!;
        dropdown.SetOptions(["Sea", "Land"]);
        game.World.Pointers.Select(dropdown.Object);
        dropdown.Show();
        var list = dropdown.Object.Find("Dropdown List")!;
        var entries = list.GetAllInChildren<Toggle>().Sum(entry => entry.Object.Rect!.Height);
        Assert.InRange(list.Rect!.Height, entries, entries + 20);

        game.World.Input.Press(Key.Back);
        Assert.False(dropdown.IsOpen);
        Assert.False(game.World.Input.WasPressed(Key.Back));

        // So does a finger beside it.
        game.Run(0.5);
        dropdown.Show();
        game.Run(0.5);
        game.World.Input.Press(1, new Vector2(3, 3));
        game.Run(0.1);
        game.World.Input.Release(1, new Vector2(3, 3));
        game.Run(0.1);
        Assert.False(dropdown.IsOpen);
    }

    [Fact]
    public void A_fade_can_come_back_to_where_it_was()
    {
        var image = game.Add<Image>();
        image.Color = image.Color.WithAlpha(0.8f);
        ItweeCommonUtil.Instance.DoFade(image.Object, 0, 0.5f, false);
        Assert.Equal(0, image.Color.A);
        game.Run(0.6);
        Assert.Equal(0.8f, image.Color.A, 0.001f);
        ItweeCommonUtil.Instance.DoFade(image.Object, 0.2f, 0.5f, true);
        game.Run(0.6);
        Assert.Equal(0.2f, image.Color.A, 0.001f);
    }

    [Fact]
    public void A_background_lets_go_of_its_picture_when_it_is_hidden()
    {
        var background = game.Make(
            """<image sprite="symbols/Anchor"><BackGroundSpriteCtrl /></image>"""
        );
        background.SetActive(false);
        Assert.Null(background.Get<Image>()!.Sprite);
    }
}
