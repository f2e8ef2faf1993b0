using System.Net;
using System.Runtime.CompilerServices;
using Xunit.Abstractions;

// The world, its clock and the singletons are one a process, so tests of an assembly run one after another.
[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Saltmere.Tests;

/// <summary>
/// Runs the classes in the same order each time, so that one that disturbs another does so always. ORDER=2 gives another order.
/// </summary>
public sealed class SameOrder : ITestCollectionOrderer
{
    public IEnumerable<ITestCollection> OrderTestCollections(
        IEnumerable<ITestCollection> testCollections
    )
    {
        var sorted = testCollections
            .OrderBy(tests => tests.DisplayName, StringComparer.Ordinal)
            .ToArray();
        if (int.TryParse(Environment.GetEnvironmentVariable("ORDER"), out var order))
            new Random(order).Shuffle(sorted);
        return sorted;
    }
}

/// <summary>Tests run far from Greenwich, where a day that begins by the wrong clock shows. TZ names another place.</summary>
internal static class FarAway
{
    [ModuleInitializer]
    internal static void Travel()
    {
        if (string.IsNullOrEmpty(Environment.GetEnvironmentVariable("TZ")))
            Environment.SetEnvironmentVariable("TZ", "Asia/Tokyo");
        TimeZoneInfo.ClearCachedData();
    }
}

/// <summary>What tests ask themselves stays on this machine, whatever proxy it names.</summary>
internal static class NoProxy
{
    [ModuleInitializer]
    internal static void Choose() => HttpClient.DefaultProxy = new WebProxy();
}
