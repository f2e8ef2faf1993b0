/*
 * Checks that recorded fights play back as they were fought, in ReplayManager and its windows.
 * Open puts a ReplayResult where the manager looks for it and starts the manager; a test then
 * calls StartFight or waits for the count-down, and steps the game while it watches lastFrame. The
 * long test records a real fight along with a Moment of each ship in each step, and Check compares
 * these with what the replay shows. The others use short results made by hand.
 */
using System.Numerics;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Aircraft;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Island;
using Saltmere.Game.Replay;
using Saltmere.Game.Tests.Battle;
using Saltmere.Game.Tests.UI;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Replay;

public sealed class ReplayTests : RangeTests
{
    /// <summary>
    /// At 50 steps a second this makes 3000 steps, numbered 0 to 2999.
    /// </summary>
    private const int Seconds = 60;
    private readonly string path = Path.GetTempFileName();

    [Fact]
    public void A_saved_fight_plays_as_it_was_fought()
    {
        var fought = new Dictionary<int, List<Moment>>();
        List<ShipBase> ships = [];
        var recorded = ReplayGallery.Record(
            Seconds,
            range =>
            {
                // The order of this list ties everything together: the same index finds a ship,
                // its moments and its item in the replay.
                ships =
                [
                    .. range.Fight.DataSources.GetShips(false),
                    .. range.Fight.DataSources.GetShips(true),
                ];
                // Keys start at 0 like the replay's lastFrame, so both can be looked up with one
                // number.
                range.Fight.Stepped.Add(context =>
                    fought[context.currentFrame - 1] = ships.ConvertAll(Moment.Of)
                );
            }
        );
        ReplayFile.Write(path, recorded);
        var player = Open(ReplayFile.Read(path));
        File.Delete(path);
        player.Accelerate();
        player.StartFight();

        // At least one ship must have sunk by the last step, or the comparison of sinking ships
        // would never be put to use.
        Assert.Contains(fought[Seconds * 50 - 1], moment => moment.IsSunk);
        while (player.lastFrame < player.TotalFrame - 1)
        {
            // One step of the replay at a time, so that none goes by unchecked.
            Game.Core.Step(0.02);
            for (var i = 0; i < ships.Count; i++)
                Check(player.GetItem(ships[i].ReplayID)!, fought, player.lastFrame, i);
        }
        Assert.Empty(Game.Core.Errors);
    }

    /// <summary>But for flak, which shows its own bursts.</summary>
    [Fact]
    public void Every_kind_of_shot_is_seen()
    {
        Restart(watched: true);
        // Runs over the numeric values between the two names, so a kind added before the first or
        // after the last would not be tested.
        for (var kind = ReplayBulletType.Missile; kind <= ReplayBulletType.SummonBomb; kind++)
        {
            var data = new ReplayBulletData();
            data.Init(kind, 1, Vector3.Zero, new Vector3(1000, 0, 0), 100, false);
            var shot = ReplayBullet.Make(data, Range.Context)!;
            Assert.True(shot.Picture != null || kind == ReplayBulletType.AntiAircraft, $"{kind}");
        }
    }

    /// <summary>
    /// One rate is slower than the replay's 50 steps a second and one faster, so a frame covers
    /// several steps or less than one.
    /// </summary>
    [Theory]
    [InlineData(20)]
    [InlineData(144)]
    public void A_replay_lasts_as_long_as_the_fight(int rate)
    {
        var replay = new ReplayResult();
        replay.ReplayInfoData.TotalFrame = 500;
        var player = Open(replay);
        player.Accelerate();
        player.StartFight();
        var frames = 0;
        for (; player.lastFrame < 500; frames++)
            Game.Core.Step(1.0 / rate);
        // 500 steps at 50 a second are 10 seconds. The upper bound leaves room for one more frame
        // at the slow rate, 0.05 seconds.
        Assert.InRange((double)frames / rate, 9.98, 10.06);
    }

    [Fact]
    public void A_replay_begins_after_its_count_down()
    {
        var replay = new ReplayResult();
        replay.ReplayInfoData.TotalFrame = 500;
        var player = Open(replay);
        Game.Run(3);
        // After 3 seconds the count-down still holds the replay; by 4.2 its window has closed and
        // the steps are running.
        Assert.Equal(0, player.lastFrame);
        Game.Run(1.2);
        Assert.False(UIManager.Instance.CheckWindowDic("fightcountdown"));
        Assert.NotEqual(0, player.lastFrame);
    }

    [Fact]
    public void The_enemy_s_bar_begins_full_and_the_player_s_with_what_he_had()
    {
        var replay = new ReplayResult();
        // Both sides get 800 of 1000, so the difference between the bars comes from the side
        // alone: the enemy's 800 counts as his whole.
        foreach (var isEnemy in new[] { false, true })
            replay.ReplayInfoData.AddInfo(1, 800, 1000, isEnemy);
        var bars = Game.Add<BloodControl>();
        (bars.MyBlood, bars.EnemyBlood) = (Game.Add<FightBlood>(), Game.Add<FightBlood>());
        Open(replay, bars);
        Assert.Equal((800, 1000), (bars.MyBlood.Hp, bars.MyBlood.TotalHp));
        Assert.Equal((800, 800), (bars.EnemyBlood.Hp, bars.EnemyBlood.TotalHp));
    }

    [Fact]
    public void A_raid_wins_its_stars_and_plunder_again_however_full_the_stores_are_now()
    {
        WindowGame.LoadTables();
        var replay = new ReplayResult();
        replay.ReplayInfoData.FightType = FightType.Pvp;
        replay.ReplayInfoData.TotalFrame = 500;
        (replay.PvpData.Gold, replay.PvpData.Oil, replay.PvpData.Aluminum) = (3360, 200, 100);
        replay.PvpData.SetHalfFrame(10);
        replay.PvpData.SetWinFrame(400);
        var player = Open(replay);
        player.StartFight();
        // Two seconds are about 100 steps: past the half at step 10 and short of the win at 400,
        // which makes one star.
        Game.Run(2);
        Assert.Equal(1, player.FightStar!.StarNum);
        Assert.Equal(
            new[] { 3360, 200, 100 }.Select(all =>
                ShortNumber.Short(all * FightStarControl.GetRatio(1) / 100)
            ),
            ((FightStarControl)player.FightStar)
                .ResourceBg!.GetAllInChildren<PlayerSourceCell>()
                .Select(line => line.Num!.Text)
        );
        Assert.Empty(Game.Core.Errors);
    }

    [Fact]
    public void Who_skips_the_count_down_leaves_for_good()
    {
        var replay = new ReplayResult();
        replay.ReplayInfoData.TotalFrame = 500;
        var player = Open(replay);
        Game.Run(0.5);
        Assert.True(UIManager.Instance.CheckWindowDic("fightcountdown"));
        // Pressed twice, as an impatient player would; the second time must do no harm.
        player.Skip();
        player.Skip();
        Game.Run(2);
        // Even a direct start must not bring the replay back once it was skipped.
        player.StartFight();
        Game.Run(0.2);
        Assert.Equal(0, player.lastFrame);
    }

    [Fact]
    public void The_wreck_of_a_plane_falls_where_it_was_heading()
    {
        var replay = new ReplayResult();
        replay.ReplayInfoData.TotalFrame = 500;
        var wreck = new ReplayEffectData();
        // Starts 300 high and heads along X, so X alone may change on the way down, apart from the
        // height.
        wreck.Init(12, -1, new Vector3(500, 300, 500), Vector3.UnitX, false);
        replay.EffectTable.Add(5, wreck);
        var player = Open(replay);
        player.StartFight();
        // Half a second is about 25 steps, enough to get past step 5, where the wreck appears.
        Game.Run(0.5);
        var fallen = Game.Core.World.FindFirst<PlaneCrash>()!.Object;
        for (var height = fallen.Position.Y; height > 0; height = fallen.Position.Y)
            Game.Core.Step(0.02);
        // It lands about 200 further on in its heading, while Z stays where it was.
        Assert.InRange(fallen.Position.X, 699, 704);
        Assert.Equal(500, fallen.Position.Z, 1);
    }

    /// <summary>
    /// After the first, odd places go left and even ones right, 100 further out with each pair, and
    /// the pairs alternate between the lines at -400 and -200. Place 5 is the left one of the third
    /// pair: -300, -400.
    /// </summary>
    [Fact]
    public void Submarines_lie_in_two_lines_behind_each_other() =>
        Assert.Equal(
            [(0, -200), (-100, -400), (100, -400), (-200, -200), (200, -200), (-300, -400)],
            Enumerable
                .Range(0, 6)
                .Select(place => ReplayCommandSkill.GetPositionByIndex(place, default))
                .Select(at => ((int)at.X, (int)at.Z))
        );

    /// <summary>
    /// Compares one ship of the replay with its moment in the fight: first whether it is sinking,
    /// then health and place. A ship already gone from the replay passes the first check.
    /// </summary>
    private static void Check(
        ReplayItem item,
        Dictionary<int, List<Moment>> fought,
        int frame,
        int ship
    )
    {
        var now = fought[frame][ship];
        Assert.True(
            item.Transform.IsGone() || now.IsSunk == item.Transform.Get<ShipSink>() is not null,
            $"ship {ship} in step {frame}"
        );
        // A sunken ship has no place in its moment, so there is nothing left to compare.
        if (now.IsSunk)
            return;
        Assert.Equal(now.Share, item.Blood!.Get<ShipBlood>()!.Slider!.Amount, 5);
        // She is looked at in the middle of a step, and in whole units.
        var off = Vector3.Min(
            Vector3.Abs(fought[frame][ship].At - item.Transform!.Position),
            Vector3.Abs(fought[Math.Max(0, frame - 1)][ship].At - item.Transform.Position)
        );
        // Each axis is held against the nearer of this step and the one before, and step 0 against
        // itself. Cutting to whole units alone can take off almost 1, so 1.5 leaves only a little
        // room beyond that.
        Assert.True(
            off.X <= 1.5f && off.Y <= 1.5f && off.Z <= 1.5f,
            $"ship {ship} in step {frame}: {off}"
        );
    }

    private ReplayManager Open(ReplayResult replay, BloodControl? bars = null)
    {
        // Must be set before the manager is added and stepped, since the manager gets its replay
        // from here and not as an argument.
        FightSceneParams.Instance.ReplayResult = replay;
        var player = Game.Add<ReplayManager>();
        (player.BloodParent, player.BloodControl) = (player.Object, bars);
        (player.AccelerateBtn, player.SkipBtn) = (Game.Add<Button>(), Game.Add<Button>());
        // Lets the manager start up, so that callers get one that is ready for StartFight or Skip.
        Game.Core.Step();
        return player;
    }

    /// <summary>
    /// A ship's state copied at the end of a step, as the ship itself moves on while the fight is
    /// being recorded.
    /// </summary>
    private readonly record struct Moment(Vector3 At, float Share, bool IsSunk)
    {
        /// <summary>
        /// The position of a sunken ship is not asked for; its place is left at zero.
        /// </summary>
        public static Moment Of(ShipBase ship) =>
            new(ship.IsSink ? default : ship.Position, ship.ShipData.HpShare, ship.IsSink);
    }
}
