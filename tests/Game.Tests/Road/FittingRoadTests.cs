using Saltmere.Core.Json;
using Saltmere.Game.Ships;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Road;

/// <summary>A ship whose places are all taken gets something else.</summary>
public sealed class FittingRoadTests : IDisposable
{
    private readonly WholeGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void What_is_put_into_a_full_ship_takes_one_place_and_no_other()
    {
        game.AwaitPort();
        var player = Assert.Single(game.Servers.Game.Players.All);
        var ship = player["ship"]["ship_list"]![0]!.Int("ship_id");
        foreach (
            var (process, kind, list) in new (ItemProcess, Kind, string)[]
            {
                (new MainGunProcess(), Inventory.Gun, "main_gun_list"),
                (new SecondaryGunProcess(), Inventory.Gun, "secondary_gun_list"),
                (new TorpedoProcess(), Inventory.Gun, "torpedo_list"),
                (new PlaneProcess(), Inventory.Plane, "plane_id_list"),
            }
        )
        {
            var before = Fitted();
            var spare = GiveAnother(before[0], kind);
            process.EquipmendRequest(ship, spare);
            game.Answer(box => box.btnOk);
            game.Await(() => Fitted().Contains(spare), $"{list} with the new one");
            game.Run(1);
            Assert.Null(WholeGame.Box);
            Assert.Equal(before.Count, Fitted().Count);

            List<int> Fitted() =>
                [
                    .. player["ship"]["ship_list"]![0]![list]!.Items.Select(thing =>
                        thing.IsObject ? thing.Int(kind.Id) : thing.ToInt32()
                    ),
                ];
        }

        int GiveAnother(int like, Kind kind)
        {
            var connection = game.Servers.Game.Find(player.Id)!;
            var request = new Request(player, "", new JsonData(), connection, game.Servers.Game);
            var made = new JsonData();
            lock (game.Servers.Game.Turn)
            {
                Routes.Change(
                    request,
                    change =>
                    {
                        made = Inventory.Add(
                            player,
                            kind,
                            Inventory.Find(player, kind, like)!.Int("type")
                        );
                        change.Tell(kind, made);
                        return Reply.Ok();
                    }
                );
                request.Changes.Send(connection);
            }
            game.Run(1);
            return made.Int(kind.Id);
        }
    }
}
