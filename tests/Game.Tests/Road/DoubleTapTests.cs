using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Factory;
using Saltmere.Game.HomePort;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Road;

/// <summary>Somebody who taps everything twice, through all windows that he comes to from his port.</summary>
public sealed class DoubleTapTests : IDisposable
{
    private const string Port = "MainScene";

    /// <summary>In the names of what waits for the player's browser, in real time.</summary>
    private const string SignIn = "Passport";

    private static readonly int[] EndsOfGame =
    [
        Language.CONFIRM_EXIT_GAME,
        Language.CHANGE_LANGUAGE,
    ];

    /// <summary>What leads out of a window comes last.</summary>
    private static readonly string[] exits = ["close", "back", "pop", "cancel", "exit", "return"];

    private readonly WholeGame game = new();
    private readonly HashSet<string> tapped = [];
    private readonly List<string> faults = [];

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(0.15)]
    [InlineData(0.4)]
    [InlineData(0.8)]
    public void The_second_tap_takes_nothing_that_the_first_one_hasnt(double apart)
    {
        game.AwaitPort();
        game.ChangePlayer(Enrich);
        LoginGame.Instance.LogoutGame(true);
        game.Await(() => game.Scene == "LoginScene", "the login");
        game.AwaitPort();
        foreach (var open in Ways())
            for (var known = -1; known < tapped.Count; )
            {
                known = tapped.Count;
                GoHome();
                open();
                game.Run(1);
                for (var i = 0; i < 40 && Next() is { } button; i++)
                    TapTwice(button, apart);
            }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
        Assert.InRange(tapped.Count, 140, int.MaxValue);
    }

    private static IEnumerable<Action> Ways()
    {
        yield return () => { };
        foreach (var type in (int[])[BUILD_TYPE.DOCK, BUILD_TYPE.ARSENAL, BUILD_TYPE.COMMAND_POST])
            yield return () => UIMainWindow.Enter(type, 0);
        foreach (var factory in (int[])[FactoryType.ShipFactory, FactoryType.ArmsFactory])
            yield return () => UIMainWindow.OpenFactory(factory);
        foreach (
            var window in (string[])
                [
                    "UITechnologyCenter",
                    "UITechnologyChaserTree",
                    "UITacticalCenter",
                    "UITacticalCenterDeploy",
                ]
        )
            yield return () => UIMainWindow.Open(AssetFamilyName.UITACTICALCENTER, window);
        foreach (var kind in (int[])[CardType.Gold, CardType.Protect])
            yield return () => UIShopBuyWindow.Open(BuyShopType.Carda, kind);
    }

    /// <summary>A port with all doors, and so much of everything that nothing is refused.</summary>
    private static void Enrich(Player player)
    {
        var role = player["role"];
        foreach (var name in new[] { "gold", "steel", "oil", "aluminum" })
            role[name] = 60_000;
        (role["diamond"], role["level"], role["medal"]) = (20_000, 30, 5_000);
        (role["military_accelerate_time"], role["government_accelerate_time"]) = (3600, 3600);
        (role["material"], role["recruit_silver"], role["recruit_golden"]) = (5_000, 20, 20);
        foreach (
            var type in (int[])
                [BUILD_TYPE.ARSENAL, BUILD_TYPE.TECHNOLOGY_CENTER, BUILD_TYPE.AIRPORT]
        )
            if (
                player["building"]["build_list"]!.Items.All(each => each["type"]!.ToInt32() != type)
            )
                player["building"]["build_list"]!.Add(
                    new JsonData
                    {
                        ["build_id"] = player.NextId(),
                        ["type"] = type,
                        ["lv"] = 5,
                    }
                );
        foreach (var build in player["building"]["build_list"]!.Items)
            build["lv"] = 5;
    }

    /// <summary>All that can be lost.</summary>
    private Dictionary<string, long> Owned()
    {
        var player = Assert.Single(game.Servers.Game.Players.All);
        lock (game.Servers.Game.Turn)
        {
            var role = player["role"];
            var owned = new[]
            {
                "gold",
                "steel",
                "oil",
                "aluminum",
                "diamond",
                "medal",
                "material",
                "ticket",
                "recruit_silver",
                "recruit_golden",
                "military_accelerate_time",
                "government_accelerate_time",
            }.ToDictionary(name => name, name => JsonUtil.GetInt64(role, name, 0));
            foreach (var kind in Inventory.Carried.Append(Inventory.Ship))
                owned[kind.List] = player[kind.Feature][kind.List]!.Count;
            owned["cards"] = player["role_shop"]["roleshop_card_list"]!.Items.Sum(card =>
                JsonUtil.GetInt64(card, "card_num", 0)
            );
            return owned;
        }
    }

    private void GoHome()
    {
        // Two taps may have led through two scenes.
        Arrive();
        while (game.Scene != Port)
        {
            WayBack.Back();
            Arrive();
        }
        UIManager.Instance.PopToTopWindow();
        game.AwaitPort();
        game.Run(0.5);
    }

    private void Arrive()
    {
        game.Await(() => !SceneManagerEx.Instance.IsLoading, "the end of the way");
        game.Run(0.2);
    }

    private Button? Next()
    {
        while (
            WholeGame.Box is { } box
            && EndsOfGame.Any(text => box.MessageContent == Localization.Instance.GetString(text))
        )
        {
            box.btnCancel!.Click();
            game.Run(0.6);
        }
        return game
            .Core.World.FindAll<Button>()
            .Where(button =>
                IsFree(button)
                && NameOf(button) is var name
                && !name.Contains(SignIn)
                && !tapped.Contains(name)
            )
            .MinBy(button => exits.Any(button.Object.Name.ToLowerInvariant().Contains) ? 1 : 0);
    }

    private bool IsFree(Button button) =>
        button.Answers
        && game.Core.World.Pointers.Hit(Hand.Of(button)) is { } hit
        && Pointers.Handler<IPointerClick>(hit.Object) == button.Object;

    private static string NameOf(Button button)
    {
        var path = button.Object.Path;
        return string.Concat(path.Where(letter => !char.IsDigit(letter)));
    }

    private void TapTwice(Button button, double apart)
    {
        var (name, at) = (NameOf(button), Hand.Of(button));
        tapped.Add(name);
        Tap();
        game.Run(apart - 0.05);
        var before = Owned();
        var top = UIManager.Instance.GetTopWndName();
        var under = game.Core.World.Pointers.Hit(at)?.Object.Path;
        Tap();
        game.Run(0.3);
        var lost = Owned().Where(each => each.Value < before[each.Key]).ToList();
        if (lost.Count > 0 && !button.Repeats)
            faults.Add(
                $"{name}, then {under} of {top}: {string.Join(", ", lost.Select(each => $"{each.Key} {each.Value - before[each.Key]}"))}"
            );
        game.Run(0.4);

        void Tap()
        {
            var input = game.Core.World.Input;
            input.Press(1, at);
            game.Run(0.05);
            input.Release(1, at);
        }
    }
}
