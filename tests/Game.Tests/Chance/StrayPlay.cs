using Saltmere.Core.Settings;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Guide;
using Saltmere.Game.HomePort;
using Saltmere.Game.Tests.Chance.Fights;
using Saltmere.Game.Tests.Chance.Weeks;
using Saltmere.Game.Tests.Road;
using Saltmere.Game.Tests.UI;
using Saltmere.Game.UI;
using Saltmere.Practice;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Chance;

/// <summary>Who plays.</summary>
internal enum Beginner
{
    Taught,
    Alone,
    Grown,
}

/// <summary>
/// A whole game in the hands of chance, over a bad line. It goes on in stretches: some acts, the way home, a new login; and
/// all that must hold is looked at on the way.
/// </summary>
internal sealed class StrayPlay : IDisposable
{
    private const int ActsOfStretch = 200;

    /// <summary>Who hasn't come home after so many acts finds no way.</summary>
    private const int MostAway = 600;

    private const int MostHoursAway = 12;

    /// <summary>Of a fleet that is made ready for him.</summary>
    private const int MostShips = 6;

    private readonly int seed;
    private readonly Beginner who;
    private readonly WholeGame game;
    private readonly List<PlayRule> rules = PlayRule.MakeAll();
    private readonly StrayHand hand;
    private readonly HashSet<string> known = [];
    private readonly Random random;

    /// <summary>Whether the line breaks when the server has said who wins, and nobody has heard it.</summary>
    private bool isCutAtEnd;

    /// <param name="who">Else the seed says it.</param>
    public StrayPlay(int seed, Beginner? who = null)
    {
        this.seed = seed;
        this.who = who ?? (Beginner)(seed % 3);
        game = new WholeGame(isTaught: this.who == Beginner.Taught);
        WindowGame.Speak(seed % 2 == 0 ? SystemLanguage.German : SystemLanguage.English);
        hand = new StrayHand(game, new Random(seed));
        random = new Random(seed);
        Quarrels = new Quarrels(game, random);
        game.Line = new BadLine(game.Servers.Game, new Random(seed)) { IsGood = true };
        game.Line.Ordered += hand.Order;
        game.Line.Accepted += hand.Accept;
        game.Stepped += () =>
        {
            rules.ForEach(rule => rule.AfterStep(game));
            if (isCutAtEnd && IsDecided)
            {
                isCutAtEnd = false;
                game.Line.Cut();
            }
        };
    }

    /// <summary>What has broken, with the acts before it.</summary>
    public List<string> Faults { get; } = [];

    public StrayHand Hand => hand;

    public Quarrels Quarrels { get; }

    /// <summary>The orders that never came about.</summary>
    public IEnumerable<string> Undone =>
        game
            .Servers.Game.Routes.AllChanges.Except(hand.Chart.Orders.Select(each => each.Order))
            .Order(StringComparer.Ordinal);

    public double Hours => Clock.Now / 3600;

    public override string ToString() =>
        $"seed {seed}, {who}: {Hours:0.0} h, {hand.Acts} acts (sum {hand.Sum:x8}), {game.Line!.Cuts} cuts, {Faults.Count} faults";

    public void Dispose()
    {
        // While the game's folder is the test's own: the choice is saved.
        WindowGame.Speak(SystemLanguage.English);
        game.Dispose();
    }

    public void Begin()
    {
        GoHome("the start");
        if (who == Beginner.Grown)
            Grow();
        Note(rule => rule.AfterAct(game));
        // Those of the start have tests of their own.
        Faults.Clear();
    }

    public void PlayStretch()
    {
        game.Line!.IsGood = false;
        for (var i = 0; i < ActsOfStretch || IsInFight && i < MostAway; i++)
        {
            rules.ForEach(rule => rule.BeforeAct(game));
            hand.Act();
            Note(rule => rule.AfterAct(game));
        }
        Look();
        if (random.Next(4) == 0)
            LogIn(later: TimeSpan.FromHours(1 + random.Next(MostHoursAway)));
    }

    /// <summary>Fights so many fights, few of them undisturbed.</summary>
    public void PlayFights(int count)
    {
        for (var fights = 0; fights < count; fights++)
        {
            GoHome("the last window");
            var isBegun = Quarrels.Begin();
            // Their oil was shown by windows that nobody opened.
            rules.ForEach(rule => rule.AfterAct(game).Count());
            game.Line!.IsGood = !isBegun;
            isCutAtEnd = isBegun && random.Next(5) == 0;
            for (var left = random.Next(MostAway); isBegun && IsInFight && left > 0; left--)
            {
                rules.ForEach(rule => rule.BeforeAct(game));
                hand.Act();
                // Now and then he only looks on.
                if (random.Next(25) == 0)
                    game.Run(15);
                Note(rule => rule.AfterAct(game));
            }
            isCutAtEnd = false;
            game.Line.IsGood = true;
        }
        Look();
    }

    /// <summary>Comes home and in again, and looks whether all is in order.</summary>
    private void Look()
    {
        game.Line!.IsGood = true;
        GoHome("a stretch");
        // Nothing falls due until he has logged in again. At the next ping he hears of all that was.
        SetClocks(game.Core.StopClock());
        game.Run(GameSettingEx.Instance.PING_INTERVAL_SECONDS + 2);
        // Only now he may have noticed that his line was cut.
        GoHome("a cut");
        Note(rule => rule.InPort(game));
        Note(nameof(ServerRule), ServerRule.Check(game.Servers.Game));
        LogIn();
        Note(rule => rule.AfterLogin(game));
        SetClocks(game.Core.Clock);
        Note(rule => rule.BeforeLeaving(game));
        if (who == Beginner.Grown)
            Provide();
    }

    private static void SetClocks(TimeProvider clock) =>
        TimeSync.DeviceClock = ServerTime.Clock = clock;

    /// <param name="later">Meanwhile his works go on.</param>
    private void LogIn(TimeSpan later = default)
    {
        var player = PlayRule.FindPlayer(game);
        LoginGame.Instance.LogoutGame(true);
        game.Await(() => game.Scene == GameScenes.Login, "the login");
        game.Core.Clock.Advance(later);
        // Who has left his guild finds another one by then.
        if (
            later > TimeSpan.Zero
            && who == Beginner.Grown
            && game.Servers.Game.Guilds.Of(player!) == null
        )
            Settlers.Unite(game.Servers.Game, [player!]);
        hand.Rest();
        GoHome("a login");
    }

    private void GoHome(string from)
    {
        for (var acts = 0; !IsHome; acts++)
        {
            if (acts == MostAway)
                throw new InvalidOperationException($"No way home from {from}: {See()}");
            rules.ForEach(rule => rule.BeforeAct(game));
            hand.GoBack();
            Note(rule => rule.AfterAct(game));
        }
        // His port has its own questions to the server.
        game.Run(3);
    }

    private bool IsInFight => game.Scene == GameScenes.Fight;

    private bool IsDecided =>
        IsInFight
        && game.Servers.Game.Players.Find((int)DataPool.Instance.roleDataMgr.Cid)
            is { Fight.Referee.IsDecided: true };

    /// <summary>Who he is, and what lies before the port.</summary>
    private string See()
    {
        var dock = UIManager.Instance.GetTopWindowSceneObject()?.Get<UIMainWindow>()?.btnDock;
        var above = dock == null ? null : game.Core.World.Pointers.Hit(Road.Hand.Of(dock));
        return $"player {DataPool.Instance.roleDataMgr.Cid}, {above?.Object.Path}";
    }

    /// <summary>
    /// Whether all ways are open to him, but for those that a lesson closes. Whoever was thrown out sees his port until the
    /// login has come, but is nobody any more.
    /// </summary>
    private bool IsHome =>
        game.Scene == GameScenes.Home
        && DataPool.Instance.roleDataMgr.Cid != 0
        && UIManager.Instance.GetTopWindowSceneObject()?.Get<UIMainWindow>() is { } port
        && (
            StrayHand.IsFree(game.Core.World, port.btnDock!)
            || GuideDataManager.Instance.Screen.IsClosed
        );

    /// <summary>So far that all is open to him, with a guild of his own.</summary>
    private void Grow()
    {
        var settlers = new Settlers(game.Servers.Game);
        var player = game.ChangePlayer(own => own["role"]["nick"] = "Anna");
        settlers.Settle(player, 30, isMidway: true);
        Settlers.Unite(game.Servers.Game, [player]);
        LogIn();
    }

    /// <summary>He has always something to go on with, and now and then whole ships.</summary>
    private void Provide()
    {
        var player = PlayRule.FindPlayer(game)!;
        Settlers.Enrich(game.Servers.Game, player, random);
        if (random.Next(3) > 0)
            Settlers.Equip(game.Servers.Game, player, 1 + random.Next(MostShips));
    }

    private void Note(Func<PlayRule, IEnumerable<string>> look)
    {
        foreach (var rule in rules)
            Note(rule.GetType().Name, look(rule));
    }

    /// <summary>The same fault shows again and again; once is enough.</summary>
    private void Note(string rule, IEnumerable<string> broken)
    {
        var fresh = broken.Where(known.Add).ToList();
        if (fresh.Count > 0)
            Faults.Add(
                $"{rule} ({this}):\n{string.Join('\n', fresh)}\n    after\n    {hand.Trail}"
            );
    }
}
