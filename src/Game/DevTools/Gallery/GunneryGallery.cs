using System.Numerics;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Ships;

namespace Saltmere.Game.DevTools.Gallery;

internal sealed class GunneryGallery : GalleryScene
{
    public override string Summary =>
        "Guns at work: gunnery/broadside, gunnery/torpedoes and gunnery/flak show one kind each.";

    public override void Build(World world)
    {
        var (eye, lookAt) = Choice switch
        {
            "torpedoes" => (new Vector3(-60, 620, -260), new Vector3(330, 0, 60)),
            "flak" => (new Vector3(-330, 60, -330), new Vector3(60, 190, 160)),
            _ => (new Vector3(-300, 110, -330), new Vector3(190, 20, 60)),
        };
        var camera = SeaStage.Build(eye, lookAt, 50);
        camera.Lighting = new Lighting { FogStart = 900, FogEnd = 6000 };
        FightStage.Add<Show>(Choice);
    }

    private sealed class Show : FightStage
    {
        protected override void Begin(FightRange range, string choice)
        {
            switch (choice)
            {
                case "torpedoes":
                    range.Add(FightRange.Type(ShipType.Chaser), false, default, 0, Tubes, Lasting);
                    range.Add(
                        FightRange.Type(ShipType.BattleShip),
                        true,
                        new Vector3(700, 0, 120),
                        0,
                        Bare,
                        Lasting
                    );
                    break;
                case "flak":
                    range.Add(
                        FightRange.Type(ShipType.BattleShip),
                        false,
                        default,
                        0,
                        change: Lasting
                    );
                    range.Add(
                        FightRange.Type(ShipType.AircraftCarrier),
                        true,
                        new Vector3(300, 0, 1500),
                        180,
                        change: Lasting
                    );
                    break;
                default:
                    range.Add(
                        FightRange.Type(ShipType.BattleShip),
                        false,
                        default,
                        0,
                        change: Lasting
                    );
                    range.Add(
                        FightRange.Type(ShipType.BattleShip),
                        true,
                        new Vector3(760, 0, 240),
                        0,
                        change: Lasting
                    );
                    break;
            }
        }

        private static FightOutfit Tubes(FightOutfit outfit) =>
            outfit with
            {
                MainGuns = [],
                SecondaryGuns = [],
            };

        private static FightOutfit Bare(FightOutfit outfit) => new();
    }
}
