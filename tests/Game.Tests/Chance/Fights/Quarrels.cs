using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Fleet;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.Tests.Chance.Weeks;
using Saltmere.Game.Tests.Road;
using Saltmere.Game.UI;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Chance.Fights;

/// <summary>Whom a player fights.</summary>
internal enum Foe
{
    Stage,
    Port,
    Island,
    Captain,

    /// <summary>Of the event island, which is open from Friday to Sunday.</summary>
    Wave,
}

/// <summary>Leads a player from his port into fights of all kinds, each time with other ships.</summary>
internal sealed class Quarrels(WholeGame game, Random random)
{
    private const int MostShips = 6;

    /// <summary>Seconds until he sees his fight, if there is one.</summary>
    private const double Patience = 30;

    /// <summary>How many fights there were of each kind.</summary>
    public SortedDictionary<Foe, int> Counts { get; } = [];

    private static DataPool Known => DataPool.Instance;

    private Player Player =>
        game.Servers.Game.Players.All.First(player => player.Id == Known.roleDataMgr.Cid);

    /// <summary>Begins some fight; false when it was refused, as an attack by a fleet that is too heavy.</summary>
    public bool Begin()
    {
        Settlers.Equip(game.Servers.Game, Player, 1 + random.Next(MostShips));
        game.Run(1);
        var foe = (Foe)random.Next((int)Foe.Wave + 1);
        switch (foe)
        {
            case Foe.Stage:
                CampaignAttack.Begin(Any(ConfigManager.GetInstance().Carbon().GetItems()).Id, 1);
                break;
            case Foe.Port:
                Raid();
                break;
            case Foe.Island:
                Land();
                break;
            case Foe.Captain:
                Challenge();
                break;
            case Foe.Wave:
                Defend();
                break;
        }
        if (!Await(() => game.Scene == GameScenes.Fight && Fight.Current != null))
            return false;
        Counts[foe] = Counts.GetValueOrDefault(foe) + 1;
        return true;
    }

    private T Any<T>(IEnumerable<T> things) => random.GetItems([.. things], 1)[0];

    private bool Await(Func<bool> condition)
    {
        for (var waited = 0d; waited < Patience && !condition(); waited += 0.5)
            game.Run(0.5);
        return condition();
    }

    /// <summary>Now and then it leaves the choice of a landing place to whoever acts next.</summary>
    private void Raid()
    {
        new PvpIslandRequest().Info();
        var rivals = Known.pvpIslandDataMgr.ListPvpResIslandItem;
        if (!Await(() => rivals.Count > 0))
            return;
        RaidRoad.ChooseFleet(Any(rivals).PvpIslandId);
        var world = game.Core.World;
        if (!Await(() => world.FindFirst<UIShipFleetWindow>()?.OnSelectFleetClick != null))
            return;
        game.Run(1);
        world.FindFirst<UIShipFleetWindow>()!.OnBtnAttackClick();
        if (
            random.Next(4) == 0
            || !Await(() => world.FindFirst<UIPlayerMainWindow>()?.IslandArea.MaxX > 0)
        )
            return;
        game.Run(0.5);
        var landing = world.FindFirst<UIPlayerMainWindow>()!;
        var area = landing.IslandArea;
        landing.OnClick(
            FightMap.Instance.GetAreaPosition(random.Next(area.MinX, area.MaxX), area.MinY - 3)
        );
        game.Run(0.5);
        world.FindFirst<UIPvpProtectTipWindow>()?.FightBtn!.Click();
    }

    private void Land()
    {
        JsonData? islands = null;
        new ResIslandRequest
        {
            OnSuccess = reply => islands = reply.JsonObject!["res_island"]!["res_island_list"],
        }.Info();
        if (Await(() => islands != null) && islands!.Count > 0)
            new ResIslandRequest
            {
                OnSuccess = reply => FightRoad.Enter(reply.JsonObject, FightType.ResIsland),
            }.Attack(Any(islands.Items).Int("island_type"), 1);
    }

    private void Challenge()
    {
        new Hand(game).Tap(game.Core.World.FindFirst<UIMainWindow>()!.btnArena);
        List<Button> captains = [];
        if (
            Await(() =>
                (
                    captains = [
                        .. game
                            .Core.World.FindAll<Button>()
                            .Where(button => button.Object.Name == "Button_challenge"),
                    ]
                ).Count > 0
            )
        )
            Any(captains).Click();
    }

    private void Defend() =>
        new HellDogActivityRequest
        {
            OnSuccess = reply => FightRoad.Enter(reply.JsonObject, FightType.HellDog),
        }.BeginHellDogActivity(JsonUtil.GetInt32(Player["helldog"], "hell_dog_cur_wave", 0) + 1);
}
