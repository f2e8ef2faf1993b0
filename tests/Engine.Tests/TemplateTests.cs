using System.Numerics;

namespace Saltmere.Engine.Tests;

public class TemplateTests
{
    public class Card : Component
    {
        public Image? Picture;
        public List<SceneObject> Slots = [];
        public int Count;
        public string Title = "";
        public SceneObject? Self;
        public bool WasTied;

        protected override void OnCreated() => WasTied = Picture != null && Slots.Count > 0;
    }

    private sealed class Source(Dictionary<string, string> templates) : ITemplateSource
    {
        public (string Text, string File)? FindTemplate(string name) =>
            templates.TryGetValue(name, out var text) ? (text, name + ".xml") : null;

        public IReadOnlyDictionary<string, string>? FindStyle(string name) =>
            name == "big"
                ? new Dictionary<string, string> { ["size"] = "200,100", ["color"] = "#FF0000" }
                : null;

        public Asset? FindAsset(Type kind, string path) => null;

        public string FindText(string idName) => $"<{idName}>";
    }

    private static Template? Load(string main, params (string, string)[] others)
    {
        ComponentTypes.Add(typeof(Card).Assembly);
        var all = others.ToDictionary(other => other.Item1, other => other.Item2);
        all["main"] = main;
        return Template.Load("main", new Source(all));
    }

    [Fact]
    public void References_styles_parameters_and_texts_are_in_place_when_components_are_created()
    {
        using var test = new TestWorld();
        var template = Load(
            """
            <panel name="Window" fill="0">
              <use src="card" name="First" title="OK" pos="5,6"/>
              <use src="card" name="Last" fill="10"/>
            </panel>
            """,
            (
                "card",
                """
                <panel name="Card" size="300,200">
                  <Card Picture="Body/Icon" Slots="Body, Body/Icon" Count="{count:3}" Title="@{title}" Self="."/>
                  <panel name="Body"><image name="Icon" class="big" size="50,40" at="top-left" pos="1,-2"/></panel>
                </panel>
                """
            )
        );
        var window = template!.Create();
        Assert.Empty(test.Errors);
        Assert.Equal("Window(Clone)", window.Name);
        var card = window.Find("First")!.Get<Card>()!;
        Assert.True(card.WasTied);
        Assert.Equal((3, "<OK>", card.Object), (card.Count, card.Title, card.Self));
        Assert.Equal(["Body", "Icon"], card.Slots.Select(slot => slot.Name));
        Assert.Equal(new Color(1, 0, 0), card.Picture!.Color);
        Assert.Equal(new Vector2(50, 40), card.Picture.Rect.Size);
        Assert.Equal(new Vector3(5, 6, 0), card.Object.LocalPosition);
        Assert.Equal(new Vector2(-20), window.Find("Last")!.Rect!.Surplus);

        var copy = card.Object.Clone(window);
        var copied = copy.Get<Card>()!;
        Assert.Equal("First(Clone)", copy.Name);
        Assert.Same(copy.Find("Body/Icon")!.Get<Image>(), copied.Picture);
        Assert.Same(copy, copied.Self);
        Assert.Equal(card.Picture.Rect.Size, copied.Picture!.Rect.Size);
        Assert.Equal(card.Object.LocalPosition, copy.LocalPosition);
    }

    [Theory]
    [InlineData("<panel><wheel/></panel>", "main.xml:1: there is no element wheel")]
    [InlineData(
        "<panel>\n<Card Picture='Nowhere'/></panel>",
        "main.xml:2: Picture asks for Image at Nowhere"
    )]
    [InlineData("<panel>\n\n<Card Colour='1'/></panel>", "main.xml:3: Card has no field Colour")]
    [InlineData("<panel><Card Count='many'/></panel>", "main.xml:1: Count can't be \"many\"")]
    [InlineData("<panel><use src='main'/></panel>", "main.xml:1: template main contains itself")]
    [InlineData("<panel><use src='row' colour='red'/></panel>", "main.xml:1: row takes no colour")]
    [InlineData("<panel", "main.xml:1:")]
    public void Mistakes_are_logged_with_their_place(string text, string complaint)
    {
        using var test = new TestWorld();
        Load(text, ("row", "<panel color='{color:}'/>"))?.Create();
        Assert.Contains(test.Errors, error => error.Contains(complaint));
    }
}
