using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Road;

/// <summary>A ship whose places are all taken.</summary>
public sealed class FittingRoadTests : IDisposable
{
    private readonly WholeGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_full_ship_keeps_what_she_has_and_says_so()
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
            game.Await(
                () =>
                    game.Core.World.FindFirst<UITipWindow>()?.TipText
                    == Localization.Instance.GetString(Language.SHIP_EDIT_MESSAGE_EQUIP_FULL),
                "the refusal"
            );
            game.Run(10);
            Assert.Equal(before, Fitted());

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
