using System.Numerics;
using System.Reflection;

namespace Saltmere.Engine.Tests;

/// <summary>
/// Of all that is set on a widget the last value counts, whenever that happens: each property shows the same as if it had been
/// set once, in plain sight.
/// </summary>
public class SetterTests
{
    private static readonly Dictionary<string, Func<UiWorld, Component>> widgets = new()
    {
        ["label"] = ui => Write(ui.Add<Label>(0, 0, 200, 60)),
        ["picture"] = ui => ui.Add<Image>(0, 0, 200, 60),
        ["place"] = ui => ui.Add<Image>(0, 0, 200, 60).Rect,
        ["group"] = ui =>
        {
            var group = ui.Add<Group>(0, 0, 200, 60);
            ui.Add<Image>(0, 0, 50, 50, group.Object).Object.Add<Button>();
            return group;
        },
        ["button"] = ui => ui.Add<Image>(0, 0, 200, 60).Object.Add<Button>(),
        ["slider"] = ui =>
        {
            var slider = ui.Add<Image>(0, 0, 200, 20).Object.Add<Slider>();
            slider.Bar = ui.Add<Image>(0, 0, 200, 20, slider.Object).Rect;
            slider.Handle = ui.Add<Image>(0, 0, 20, 20, slider.Object).Rect;
            (slider.Maximum, slider.Value) = (4, 2);
            return slider;
        },
        ["scroll bar"] = ui =>
        {
            var bar = ui.Add<Image>(0, 0, 200, 20).Object.Add<ScrollBar>();
            bar.Handle = ui.Add<Image>(0, 0, 20, 20, bar.Object).Rect;
            bar.SetQuietly(0.5f, 0.5f);
            return bar;
        },
        ["check box"] = ui =>
        {
            var toggle = ui.Add<Image>(0, 0, 200, 20).Object.Add<Toggle>();
            toggle.Mark = ui.Add<Image>(0, 0, 20, 20, toggle.Object);
            toggle.OffMark = ui.Add<Image>(30, 0, 20, 20, toggle.Object);
            return toggle;
        },
        ["choice"] = ui =>
        {
            var dropdown = ui.Add<Image>(0, 0, 200, 20).Object.Add<Dropdown>();
            dropdown.Caption = ui.Add<Label>(0, 0, 200, 20, dropdown.Object);
            dropdown.SetOptions(["Cutter", "Sloop", "Frigate"]);
            return dropdown;
        },
        ["field"] = ui =>
        {
            var field = ui.Add<Image>(0, 0, 200, 30).Object.Add<InputField>();
            field.Label = ui.Add<Label>(0, 0, 200, 30, field.Object);
            field.Placeholder = ui.Add<Image>(0, 0, 20, 30, field.Object);
            return field;
        },
        ["scrolled area"] = ui =>
        {
            var area = ui.Add<HitArea>(0, 0, 200, 300).Object.Add<ScrollArea>();
            area.Content = ui.Add<Image>(0, 0, 400, 1300, area.Object).Rect;
            return area;
        },
        ["list"] = ui =>
        {
            var area = ui.Add<HitArea>(0, 0, 200, 200).Object.Add<ScrollArea>();
            area.Content = ui.Add<Rect>(0, 0, 200, 200, area.Object);
            return area.Object.Add<Listed>();
        },
        ["row"] = ui => Fill(ui, ui.Add<Row>(0, 0, 300, 100)),
        ["column"] = ui => Fill(ui, ui.Add<Column>(0, 0, 300, 100)),
        ["grid"] = ui => Fill(ui, ui.Add<Grid>(0, 0, 300, 100)),
        ["wish"] = ui => Fill(ui, ui.Add<Row>(0, 0, 300, 100)).Object.Child(0).Add<LayoutElement>(),
        ["fitted"] = ui => Write(ui.Add<Label>(0, 0, 300, 100)).Object.Add<SizeFitter>(),
    };

    /// <summary>What an element has been given by these stays when they are taken back, as does the way that it has glided.</summary>
    private static readonly string[] lasting =
    [
        nameof(Component.Enabled),
        nameof(Row.Expand),
        nameof(SizeFitter.Axes),
        nameof(LayoutElement.IsIgnored),
        nameof(ScrollArea.Velocity),
    ];

    public static TheoryData<string> Names => [.. widgets.Keys];

    [Theory]
    [MemberData(nameof(Names))]
    public void What_is_set_last_is_seen(string widget)
    {
        var wrong = new List<string>();
        var seen = 0;
        foreach (var (property, first, last) in FindSetters(widget))
        {
            var wanted = See((set, _, step) => step(() => set(last)));
            foreach (
                var (way, play) in new (string, Play)[]
                {
                    ("before its first frame", (set, _, _) => Both(set)),
                    ("twice at once", (set, _, step) => step(() => Both(set))),
                    (
                        "one after the other",
                        (set, _, step) =>
                        {
                            step(() => set(first));
                            step(() => set(last));
                        }
                    ),
                    (
                        "while it is hidden",
                        (set, show, step) =>
                        {
                            step(() => set(first));
                            step(() => show(false));
                            step(() => set(last));
                            show(true);
                        }
                    ),
                    (
                        "hidden for no frame",
                        (set, show, step) =>
                            step(() =>
                            {
                                show(false);
                                Both(set);
                                show(true);
                            })
                    ),
                    (
                        "before it is first shown",
                        (set, show, step) =>
                        {
                            show(false);
                            step(() => Both(set));
                            show(true);
                        }
                    ),
                }
            )
                if (See(play) != wanted)
                    wrong.Add($"{property.Name}, {first} and then {last}, {way}");
            seen++;

            void Both(Action<object> set)
            {
                set(first);
                set(last);
            }

            string See(Play play)
            {
                using var ui = new UiWorld();
                var part = Make(ui, widget);
                play(
                    value => property.SetValue(part, value),
                    ui.Canvas.Object.Child(0).SetActive,
                    act =>
                    {
                        ui.Step(2);
                        act();
                        ui.Step(2);
                    }
                );
                ui.Step(2);
                return $"{Describe(ui)}\n{property.GetValue(part)}\n{string.Join('\n', ui.Errors)}";
            }
        }
        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
        Assert.True(seen > 0);
    }

    private delegate void Play(Action<object> set, Action<bool> show, Action<Action> step);

    private static Component Make(UiWorld ui, string widget)
    {
        Component? made = null;
        ui.World.Build(() => made = widgets[widget](ui));
        return made!;
    }

    private static IEnumerable<(PropertyInfo Property, object First, object Last)> FindSetters(
        string widget
    )
    {
        using var ui = new UiWorld();
        var part = Make(ui, widget);
        foreach (var property in part.GetType().GetProperties())
            if (
                property.SetMethod is { IsPublic: true, IsStatic: false }
                && property.GetIndexParameters().Length == 0
                && !lasting.Contains(property.Name)
                && FindValues(property.GetValue(part)) is var (one, other)
            )
            {
                yield return (property, one, other);
                yield return (property, other, one);
            }
    }

    /// <summary>Two values near the present one, so that they don't push others out of their bounds.</summary>
    private static (object, object)? FindValues(object? now) =>
        now switch
        {
            bool => (true, false),
            int count => (count + 1, count + 2),
            > 0.5f => ((float)now * 0.5f, (float)now * 0.75f),
            float size => (size + 0.25f, size + 0.5f),
            string => ("Sloop", "Frigate"),
            Color => (Color.Black, Color.White),
            Vector2 => (new Vector2(0.25f, 0.5f), new Vector2(0.5f, 0.75f)),
            Margins => (new Margins(1, 2, 3, 4), new Margins(8, 7, 6, 5)),
            Enum => (Enum.ToObject(now.GetType(), 0), Enum.ToObject(now.GetType(), 1)),
            _ => null,
        };

    private static Label Write(Label label)
    {
        label.Text = "Two masts";
        return label;
    }

    private static Component Fill(UiWorld ui, Component group)
    {
        foreach (var width in (float[])[30, 50, 40])
            ui.Add<Image>(0, 0, width, 20, group.Object);
        return group;
    }

    private static string Describe(UiWorld ui) =>
        string.Join(
            '\n',
            ui.Draw()
                .Passes[^1]
                .Draws.Where(draw => draw.Ui != null)
                .SelectMany(draw => draw.Ui!.Vertices.ToArray())
                .Select(corner =>
                    $"{corner.Position.X:0.00} {corner.Position.Y:0.00} {corner.Uv:0.000} {corner.Color:X8}"
                )
        );

    /// <summary>A list of so many pictures, each as wide as its number says.</summary>
    private sealed class Listed : Component
    {
        private LoopList<Image>? list;

        public int Count
        {
            get => list?.Count ?? 0;
            set => list!.Reload(value);
        }

        protected override void OnCreated() =>
            list = new LoopList<Image>(Object, Growth.Down)
            {
                SizeOf = _ => 50,
                CellFor = index =>
                {
                    var cell = list!.Take("Cell") ?? new SceneObject("Cell").Add<Image>();
                    cell.Rect.Width = 10 + index;
                    return cell;
                },
                KindOf = cell => cell.Object.Name,
            };
    }
}
