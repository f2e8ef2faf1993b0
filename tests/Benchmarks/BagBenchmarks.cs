/*
 * Measures how a bag takes in a list of 1200 guns, once into an empty bag and once into a bag that
 * already holds the same guns. Setup registers the gun types and builds the list, which both
 * benchmarks then share.
 */
using BenchmarkDotNet.Attributes;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Items;

namespace Saltmere.Benchmarks;

/// <summary>
/// The frame in which the longest list of a full bag comes, 1200 guns: at the login and when all of it comes again.
/// </summary>
[MemoryDiagnoser]
public class BagBenchmarks
{
    private const int Things = 1200;

    private readonly BagDataManager known = new();
    private JsonData sent = null!;

    [GlobalSetup]
    public void SetUp()
    {
        _ = new World(new ManualTime());
        // The guns below use id % 100 + 1, which runs from 1 (id 100) to 100 (id 99), so each
        // finds its type here.
        for (var type = 1; type <= 100; type++)
            ConfigManager.GetInstance().Gun().GetConfig()[type] = new() { Id = type };
        sent = JsonData.NewArray(
            Enumerable
                .Range(1, Things)
                .Select(id => new JsonData
                {
                    ["gun_id"] = id,
                    ["type"] = id % 100 + 1,
                    ["lock_status"] = false,
                    ["transform"] = new JsonData { ["lv"] = 1 },
                    ["in_use"] = false,
                    ["ship_id"] = 0,
                })
        );
        // Filled before measuring, so that AllAgain meets only ids that the bag knows.
        known.TakeGuns(sent.Items);
    }

    [Benchmark]
    public int Login()
    {
        // A new bag for each call; a kept one would turn this into AllAgain.
        var bag = new BagDataManager();
        bag.TakeGuns(sent.Items);
        return bag.ListAllItem.Count;
    }

    [Benchmark]
    public int AllAgain()
    {
        known.TakeGuns(sent.Items);
        return known.ListAllItem.Count;
    }
}
