/*
 * Measures four frequent jobs of the core: typed reads from a JSON object, parsing a large text,
 * notifying 100 observers and a step with nothing to do. The text is generated when the object is
 * made; setup parses it once, keeps its first ship for the reads and registers the observers.
 */
using BenchmarkDotNet.Attributes;
using Saltmere.Core.App;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Engine;

namespace Saltmere.Benchmarks;

/// <summary>What the core does most: reading JSON, telling observers, an idle frame.</summary>
[MemoryDiagnoser]
public class CoreBenchmarks
{
    private const string Feature = "OnShip";

    private readonly string shipList = MakeShipList(1 << 20);
    private JsonData ship = null!;

    [GlobalSetup]
    public void SetUp()
    {
        _ = new World(new ManualTime());
        // Taken from parsed text, not from MakeShipList's objects, so the getters meet values as
        // the parser leaves them.
        ship = JsonData.Parse(shipList)["ships"]![0]!;
        for (var i = 0; i < 100; i++)
            PushEventNotifyCenter.Instance.AddNotification(
                Feature,
                new SceneObject("observer").Add<Observer>()
            );
        OrbekCore.Instance.ProcessLoop(1);
    }

    [Benchmark]
    public long TenThousandGetters()
    {
        // The first ship's id is 7,000,000,000, beyond the range of an int, and 2500 rounds add it
        // up to 1.75e13. Four reads a round make the ten thousand.
        long sum = 0;
        for (var i = 0; i < 2500; i++)
        {
            sum += JsonUtil.GetInt32(ship, "level", 0);
            sum += JsonUtil.GetInt64(ship, "id", 0);
            sum += (long)JsonUtil.GetFloat(ship, "speed", 0);
            sum += JsonUtil.GetString(ship, "name", "").Length;
        }
        return sum;
    }

    [Benchmark]
    public JsonData ParseShipListOfOneMegabyte() => JsonData.Parse(shipList);

    [Benchmark]
    public void TellHundredObservers() => PushEventNotifyCenter.Instance.FireChangeEvent(Feature);

    [Benchmark]
    public void IdleCoreStep() => OrbekCore.Instance.ProcessLoop(2);

    /// <summary>
    /// Adds ships until their JSON reaches the wanted length, so the text ends up slightly longer:
    /// the last ship overshoots and the wrapping object is not counted.
    /// </summary>
    private static string MakeShipList(int length)
    {
        var ships = JsonData.NewArray();
        for (int i = 0, size = 0; size < length; i++)
        {
            var ship = new JsonData
            {
                ["id"] = 7_000_000_000 + i,
                ["name"] = $"Ship {i}",
                ["level"] = i % 80,
                ["speed"] = 21.5 + i % 9,
                ["is_repairing"] = i % 7 == 0,
                ["skin"] = null,
                ["guns"] = JsonData.NewArray(i, i + 1, i + 2, i + 3),
                ["captain"] = new JsonData { ["id"] = i, ["buffs"] = JsonData.NewArray(1, 2) },
            };
            ships.Add(ship);
            // The 1 stands for the comma between two ships.
            size += ship.ToJson().Length + 1;
        }
        return new JsonData { ["ships"] = ships }.ToJson();
    }

    private sealed class Observer : Component
    {
        private int told;

        /// <summary>
        /// Only the name links this method to Feature, so the two must be renamed together.
        /// </summary>
        private void OnShip() => told++;
    }
}
