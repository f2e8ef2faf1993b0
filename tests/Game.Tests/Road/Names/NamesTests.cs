using System.Globalization;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Guide;
using Saltmere.Game.Island;
using Saltmere.Game.Lua;
using Saltmere.Game.Tests.Chance.Weeks;
using Saltmere.Game.UI;
using Saltmere.HotFix;

namespace Saltmere.Game.Tests.Road.Names;

/// <summary>
/// Scripts that lie elsewhere call the game by names that nothing else may use. Each file beside this one has those of a
/// subject: what a call answers, and the call.
/// </summary>
public sealed partial class NamesTests : IDisposable
{
    private const int Level = 30;

    /// <summary>What has to wait, as for a window's start, is a function that the call answers.</summary>
    private const string Prelude = """
        local aux, tables, data = game.HotLuaAux, game.ConfigManager.GetInstance(), game.DataPool.Instance
        local windows = game.UIManager.Instance
        local function part(object, class) return aux.GetOrAddComponent(object, class) end
        local function open(family, name, class) return part(windows:PushWindow(family, name, false), class) end

        """;

    private readonly WholeGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Scripts_find_what_they_look_for()
    {
        game.AwaitPort();
        var player = game.ChangePlayer(_ => { });
        new Settlers(game.Servers.Game).Settle(player, Level);
        Settlers.Equip(game.Servers.Game, player, 4);
        LoginGame.Instance.LogoutGame(true);
        game.Await(() => game.Scene == "LoginScene", "the login");
        game.AwaitPort();
        // The port's window opens before all of its buildings stand.
        game.Await(
            () => game.Core.World.FindFirst<BuildLoader>() is { IsFilled: true },
            "the port"
        );
        Call([.. Interface, .. HomePort, .. WorldMap, .. Fleet, .. Crew, .. Shop, .. Features]);

        CampaignAttack.Begin(10101, 1);
        game.Await(() => Talk != null, "the opening talk");
        Talk!.OnDialogueEnd();
        game.Await(() => Fight.Current is { IsPaused: false }, "the first step");
        Call(Fights);
    }

    private static UIDialogueWindown? Talk => World.Current.FindFirst<UIDialogueWindown>();

    private void Call((string Answer, string Script)[] rows)
    {
        var faults = new List<string>();
        foreach (var (expected, script) in rows)
        {
            var answer = Ask(script);
            if (answer != expected)
                faults.Add($"{script}\n    answers {answer}, not {expected}");
            UIManager.Instance.PopToTopWindow();
        }
        Assert.True(faults.Count == 0, string.Join("\n\n", faults));
    }

    /// <summary>The first of a class in the scene.</summary>
    private static Component? Find(string name) =>
        World.Current.FindAll<Component>(inactive: true).Find(each => each.GetType().Name == name);

    private string? Ask(string script)
    {
        using var lua = new LuaState(GameClasses.All, canPatch: true);
        try
        {
            lua["find"] = (Func<string, Component?>)Find;
            var answer = lua.Run(Prelude + script, "script");
            while (answer is LuaFunction next)
            {
                game.Run(0.2);
                answer = next.Call();
            }
            return Convert.ToString(answer, CultureInfo.InvariantCulture);
        }
        catch (LuaException fault)
        {
            return fault.Message;
        }
    }
}
