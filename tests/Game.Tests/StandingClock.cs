using System.Runtime.CompilerServices;
using Saltmere.Practice;

namespace Saltmere.Game.Tests;

internal static class StandingClock
{
    /// <summary>The servers know the tests' day before the first of them runs.</summary>
    [ModuleInitializer]
    internal static void Start() => ServerTime.Clock = TestCore.StandingClock;
}
