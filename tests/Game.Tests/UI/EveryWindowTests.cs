using System.Text.RegularExpressions;
using Saltmere.Engine;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Social;
using Saltmere.Game.Tests.Road;
using Saltmere.Game.UI;
using Saltmere.Practice;

namespace Saltmere.Game.Tests.UI;

public sealed partial class EveryWindowTests : IClassFixture<EveryWindowTests.ShippedTables>
{
    /// <summary>Other tests leave rows of their own in the tables.</summary>
    public sealed class ShippedTables
    {
        public ShippedTables()
        {
            using var game = new WindowGame();
            WindowGame.LoadTables();
        }
    }

    /// <summary>Where something is meant to lie over buttons, and rows whose states all show until somebody fills them.</summary>
    private static readonly HashSet<string> layered =
    [
        "helldogwindows",
        "uiachievementcell",
        "uibuildcell",
        "uicommandpostrecruitresult",
        "uidailymissioncell",
        "uiexpeditionmain",
        "uiislandinfocell",
        "uimainresinfocell",
        "uiuniontechcenterwindow",
    ];

    /// <summary>Where sums stand in plain digits, as everywhere in a guild, in fleets and in lists of ranks.</summary>
    private static readonly HashSet<string> plain =
    [
        "uiguilddetail",
        "uiguildsearch",
        "uimainresinfocell",
        "uimilitaryportgroups",
        "uiranklist",
        "uishipfleet",
        "uishipfleetboard",
        "uiunionmemberwindow",
    ];

    public static TheoryData<string> Names =>
        [.. WindowScene.Names.Select(path => path[(path.LastIndexOf('/') + 1)..])];

    [Theory]
    [MemberData(nameof(Names))]
    public void Opens_with_practice_data_and_runs_without_an_error(string window)
    {
        using var game = new WindowGame("LoginScene");
        using var pages =
            window == "uiwebviewwindow"
                ? new PracticeServers(Path.Combine(game.Core.Folder, "practice"))
                : null;
        WindowScene.FindWindow(window)!.Open();
        // Some wait until the practice data are read.
        game.Run(0.4);
        // The news line is always there.
        Assert.True(
            WindowGame.Windows.GetCurrentCanvas()!.Object.ChildCount > 1
                || PermanentUIManager.Instance.GetCurrentCanvas()!.Object.ChildCount > 0
                || window == "runlight"
        );
        game.Run(2);
        Assert.DoesNotContain(game.Core.Errors, error => !NoServer.IsMeant(error));
        if (!plain.Contains(window))
            Assert.Empty(game.World.FindAll<Label>().Where(IsHardToRead).Select(text => text.Text));
        var covered = layered.Contains(window) ? "" : string.Join("\n", Covered(game.World));
        Assert.True(covered == "", covered);
        var idle = string.Join("\n", IdleChoices.Find(game));
        Assert.True(idle == "", idle);
        Assert.Empty(SilentControls.Find(game));
    }

    /// <summary>Whether it has a number of five digits or more without the marks between thousands.</summary>
    private static bool IsHardToRead(Label label) =>
        label.IsActiveAndEnabled && LongNumber().IsMatch(label.Text);

    [GeneratedRegex(@"(?<![\w#])\d{5,}(?!\w)")]
    private static partial Regex LongNumber();

    /// <summary>The buttons that a tap in their middle doesn't reach, as something of the same window lies over them.</summary>
    private static IEnumerable<string> Covered(World world)
    {
        foreach (var button in world.FindAll<Button>())
        {
            var middle = Hand.Of(button);
            if (
                !button.IsActiveAndEnabled
                || !button.IsInteractable
                // Whoever taps beside a box closes it.
                || button.Object.Name == "Back"
                // What is scrolled out of sight can't be hit at all.
                || world.Pointers.HitWithout(each => !IsIn(each.Object, button.Object), middle)
                    == null
                || world.Pointers.Hit(middle)?.Object is not { } hit
                || WindowOf(hit) != WindowOf(button.Object)
                || BoxOf(hit) is { } box && !IsIn(button.Object, box)
                // An opened mail lies over its list.
                || hit.GetInParents<UIMailContentWindow>() != null
                    && button.Object.GetInParents<TableViewCell>() != null
            )
                continue;
            var taken = Pointers.Handler<IPointerClick>(hit);
            if (taken == null || !IsIn(taken, button.Object))
                yield return $"{button.Object.Path} lies under {hit.Path}";
        }
    }

    /// <summary>The box around it that a tap beside it closes, if there is one.</summary>
    private static SceneObject? BoxOf(SceneObject? part)
    {
        while (part != null && part.Find("Back")?.Get<Button>() == null)
            part = part.Parent;
        return part;
    }

    internal static bool IsIn(SceneObject? part, SceneObject whole)
    {
        while (part != null && part != whole)
            part = part.Parent;
        return part != null;
    }

    /// <summary>What stands on the canvas itself.</summary>
    private static SceneObject WindowOf(SceneObject part)
    {
        while (part.Parent?.Get<Canvas>() == null && part.Parent != null)
            part = part.Parent;
        return part;
    }
}
