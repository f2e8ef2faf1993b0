using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Island;
using Saltmere.Game.UI;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Chance.Goals;

/// <summary>Fights are told, not fought: the client reports who sinks, as it does when they are shown.</summary>
internal sealed partial class Deeds
{
    private Ear? ear;

    private bool Fight(Act act, int stage, bool isNew)
    {
        MakeFleet();
        var isWon = act is Act.Stage or Act.Raid or Act.Island or Act.Duel;
        if (ear is not { IsDestroyed: false })
            ear = new SceneObject("Ear").Add<Ear>();
        ear.Begin();
        var isFirst = 0;
        var begun = act switch
        {
            Act.Stage or Act.LostStage => BeginStage(stage, isNew, out stage, out isFirst),
            Act.Raid or Act.LostRaid => BeginRaid(),
            Act.Island or Act.LostIsland => BeginIsland(),
            _ => BeginDuel(),
        };
        if (!begun)
            return false;
        if (isWon)
            SinkAll(act);
        else
            Leave(act);
        game.Await(() => ear.IsOver, $"the end of {act} {stage}");
        Assert.Equal((act, stage, isWon), (act, stage, ear.Winner == Player.Id));
        Tell(act, stage, isFirst);
        return true;
    }

    private void Leave(Act act)
    {
        if (act == Act.LostStage)
            new CarbonFinishRequest().Exit();
        else if (act == Act.LostDuel)
            new ArenaRequest().ArenaFinish();
        else
            new PvpFinishRequest().Finish();
    }

    /// <summary>Until nobody comes any more; a stage that has to be held is won when its time is over.</summary>
    private void SinkAll(Act act)
    {
        if (act == Act.Raid)
            for (var star = 0; star < 2; star++)
                new FightRequest().FightAddStar();
        for (var rounds = 0; rounds < 40 && !ear!.IsOver; rounds++)
        {
            var foes = ear.TakeFoes();
            foreach (var (id, kind) in foes)
                new FightRequest().TargetDeath(0, id, kind);
            new FightRequest().CreatorState(0, 0);
            game.Run(0.05);
            if (foes.Count == 0 && !ear.IsOver)
                new CarbonFinishRequest().TimeOut();
            game.Run(0.05);
        }
    }

    /// <summary>The first fleet, and the arena's, are two destroyers that every dock sends out.</summary>
    private void MakeFleet() =>
        game.ChangePlayer(player =>
        {
            var ships = player["ship"]["ship_list"]!.Items.Take(1).ToArray();
            foreach (var ship in ships)
            {
                ship["hp"] = ship["total_hp"];
                ship["repair_end_time"] = 0;
            }
            player["fleet"]["fleet_list"]![0]!["ship_list"] = JsonData.NewArray(
                ships.Select((ship, at) => Fleets.Berth(ship, at + 4))
            );
            if (player["arena"]["fleet_list"] is not { Count: > 0 } fleets)
                return;
            fleets[0]!["ship_list"] = JsonData.NewArray(
                ships.Select(
                    (ship, at) =>
                        new JsonData { ["position"] = at + 1, ["ship_id"] = ship["ship_id"] }
                )
            );
            player["arena"]["challenge_times_left"] = 5;
        });

    private bool IsCleared(int stage) =>
        Player["carbon"]["carbon_list"]!.Items.Any(each => each.Int("carbon_id") == stage);

    /// <param name="wanted">The stage, with all that it needs cleared before; 0 for any.</param>
    private bool BeginStage(int wanted, bool isNew, out int stage, out int isFirst)
    {
        stage =
            wanted != 0 ? wanted
            : isNew
                ? Tables
                    .Carbon()
                    .GetItems()
                    .First(row =>
                        row.Id != CampaignFight.Prologue
                        && !IsCleared(row.Id)
                        && FightItems.Ids(row.NeedPass).All(IsCleared)
                    )
                    .Id
            : 10101;
        var id = stage;
        isFirst = IsCleared(id) ? 0 : 1;
        while (
            isFirst == 1 && Player["role"].Int("level") < Tables.Carbon().GetItem(id)!.NeedRoleLv
        )
            if (!Grow())
                return false;
        ear!.Begin();
        return Ask<CarbonAttackRequest>(request => request.Attack(id, 1)) != null;
    }

    private void OpenSea()
    {
        while (
            Player["carbon"]["carbon_list"]!.Items.All(each =>
                Tables.Carbon().GetItem(each.Int("carbon_id"))?.OpenFogList is not { Count: > 0 }
            )
        )
            Do(Act.Stage, two: 1);
    }

    private bool BeginRaid()
    {
        OpenSea();
        ear!.Begin();
        var offered = Ask<PvpIslandRequest>(request => request.Info())!["pvp_island"]![
            "pvp_island_list"
        ]!;
        var place = offered[0].Int("pvp_island_id");
        return Ask<PvpPlunderResRequest>(request => request.GetRes(place)) != null
            && Ask<PvpAttackRequest>(request => request.Attack(place, 1, 500)) != null;
    }

    private bool BeginIsland()
    {
        OpenSea();
        ear!.Begin();
        // He gives back what he holds, or soon there would be none to attack.
        game.ChangePlayer(player => player["res_island"]["held"] = new JsonData());
        var island = Ask<ResIslandRequest>(request => request.Info())!["res_island"]![
            "res_island_list"
        ]!
            [0]
            .Int("island_type");
        return Ask<ResIslandRequest>(request => request.Attack(island, 1)) != null;
    }

    private bool BeginDuel()
    {
        while (Player["role"].Int("level") < 8)
            if (!Grow())
                return false;
        ear!.Begin();
        if (Ask<ArenaRequest>(request => request.GetArenaDetailedInfo()) == null)
            return false;
        MakeFleet();
        var rivals = ArenaDefender.Read(
            Ask<ArenaRequest>(request => request.GetArenaDefenderList())
        );
        var answer = Ask<ArenaRequest>(request => request.StartChallenge(0, rivals[0]));
        return answer != null && answer.Int("result_code") == 0;
    }

    /// <summary>Hears who comes into the fight, and how it ends.</summary>
    private sealed class Ear : Component
    {
        private readonly List<(int Id, int Kind)> joined = [];
        private bool isFirst;

        public bool IsOver { get; private set; }

        public long Winner { get; private set; }

        public void Begin()
        {
            joined.Clear();
            (IsOver, isFirst, Winner) = (false, true, 0);
        }

        /// <summary>Those who have come since it was asked last.</summary>
        public List<(int Id, int Kind)> TakeFoes()
        {
            if (isFirst)
            {
                AddShips(FightSceneParams.Instance.JsonDefener);
                foreach (var building in FightSceneParams.Instance.defendBuild_list)
                    joined.Add((building.Int("build_uid"), FightUnit.Building));
            }
            isFirst = false;
            var taken = joined.ToList();
            joined.Clear();
            return taken;
        }

        public void OnJoin(JsonData message) => AddShips(message["def"]);

        public void OnFinish(JsonData message) =>
            (IsOver, Winner) = (true, JsonUtil.GetInt64(message["result"], "winner_cid", 0));

        protected override void OnCreated()
        {
            var events = EventEmitter.Instance;
            events.AddEventListener(UIEventType.FIGHT_ADD_BATTLE_DATA, this, nameof(OnJoin));
            events.AddEventListener(UIEventType.FIGHT_FINISH, this, nameof(OnFinish));
        }

        private void AddShips(JsonData? side)
        {
            foreach (var group in JsonUtil.GetValues(side, "ship_list"))
            foreach (var ship in JsonUtil.GetValues(group, "ships"))
                joined.Add((ship.Int("ship_uid"), FightUnit.Ship));
        }
    }
}
