using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.Tests.Road;

namespace Saltmere.Game.Tests.Chance.Rules;

/// <summary>
/// The port on the screen is the port of the records: what the player changes there is saved, or put back when it is refused.
/// </summary>
internal sealed class ThePortIsAsKept : PlayRule
{
    /// <summary>Seconds after which an order that nobody answers is given up, and what it changed has been put back.</summary>
    private const double Longest = 75;

    private Dictionary<string, double> differing = [];

    private static BuildDataManager Records => DataPool.Instance.buildDataMgr;

    public override bool GoesByScreen => true;

    public override IEnumerable<string> AfterAct(WholeGame game)
    {
        differing = Find(game)
            .ToDictionary(fault => fault, fault => differing.GetValueOrDefault(fault, Clock.Now));
        return differing
            .Where(fault => Clock.Now - fault.Value > Longest)
            .Select(fault => fault.Key);
    }

    public override IEnumerable<string> InPort(WholeGame game) => Find(game);

    /// <summary>
    /// Nothing while the port comes up, or he has something of it in his hand. Ornaments have no levels.
    /// </summary>
    private static IEnumerable<string> Find(WholeGame game)
    {
        var world = game.Core.World;
        if (
            game.Scene != GameScenes.Home
            || world.FindFirst<BuildLoader>() is not { IsFilled: true } port
            || world.FindFirst<MoveBuildGestures>()?.GetBuild() != null
            || world.FindFirst<CreateBuildGestures>()?.GetBuild() != null
            || world.FindFirst<UIMainEnterMoveIslandWindow>() != null
        )
            return [];
        var shown = port.GetBuildList()
            .Select(build =>
                Tell(
                    build.BuildType,
                    build.BuildSceneObject.Position,
                    build.RotateType,
                    build.isBuffBuild ? 0 : build.Lv,
                    build.BuildSceneObject.Get<BuildUpgrade>() != null
                )
            )
            .ToHashSet();
        var kept = Records
            .ListBuildItem.Where(record => record.Position != -1)
            .Select(record =>
            {
                var (width, height) = BuildObject.Size(record.Type);
                var place = BuildPositionUtil.CellToPosition(
                    record.Position,
                    width,
                    height,
                    record.Rotation
                );
                return Tell(
                    record.Type,
                    new Vector3(place.X, 0, place.Y),
                    record.Rotation,
                    record.IsBuffList ? 0 : record.Lv,
                    record.UpEndTime > 1
                );
            })
            .ToHashSet();
        return
        [
            .. shown.Except(kept).Select(each => $"He sees {each}"),
            .. kept.Except(shown).Select(each => $"He doesn't see {each}"),
        ];
    }

    private static string Tell(int type, Vector3 place, int turns, int level, bool isUnderWay) =>
        $"{type} at {place.X:0}, {place.Z:0}, turned {turns}, level {level}{(isUnderWay ? ", under way" : "")}";
}
