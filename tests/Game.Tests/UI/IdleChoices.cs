using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.UI;

/// <summary>Chooses all that can be chosen in a window, such as tabs and kinds, and finds choices that change nothing there.</summary>
internal static class IdleChoices
{
    /// <summary>Where a choice only goes along with the next order, and a window that shows nothing but controls.</summary>
    private static readonly string[] meant =
    [
        "IdleBuilding/Kinds",
        "UIPlayerMain(Clone)/Fleets",
        "UIParts(Clone)",
    ];

    public static IEnumerable<string> Find(WindowGame game)
    {
        foreach (var (choice, options) in Choices(game.World))
        {
            var seen = new HashSet<int>();
            foreach (var choose in options)
            {
                // What was chosen elsewhere may have closed it.
                if (choice.IsDestroyed || !choice.IsActiveInTree)
                    break;
                choose();
                game.Run(0.1);
                seen.Add(Look(game.World, choice));
            }
            if (options.Count > 1 && seen.Count == 1 && !meant.Any(choice.Path.Contains))
                yield return $"{choice.Path} shows the same, whatever is chosen";
        }
    }

    private static List<(SceneObject Choice, List<Action> Options)> Choices(World world) =>
        [
            .. world
                .FindAll<CheckBoxControl>()
                .Select(each =>
                    (
                        each.Object,
                        each.Object.GetAllInChildren<CheckBox>(true)
                            .ConvertAll<Action>(box => box.OnClick)
                    )
                ),
            .. world
                .FindAll<UICheckBoxControl>()
                .Select(each => (each.Object, each.listData.ConvertAll(Press))),
            .. world
                .FindAll<UITabsMenu>()
                .Select(each =>
                    (each.Object, each.Object.GetAllInChildren<UICheckBox>(false).ConvertAll(Press))
                ),
        ];

    private static Action Press(UICheckBox box) => () => box.OnPointerUp(new PointerEvent(0));

    /// <summary>One number for all that is written beside the choice, but for what only repeats the name of an option.</summary>
    private static int Look(World world, SceneObject choice)
    {
        var own = choice.GetAllInChildren<Label>(true).Select(label => label.Text).ToHashSet();
        var sum = new HashCode();
        foreach (var label in world.FindAll<Label>())
            if (label.IsActiveAndEnabled && !own.Contains(label.Text))
                sum.Add((label.Object.Id, label.Text));
        return sum.ToHashCode();
    }
}
