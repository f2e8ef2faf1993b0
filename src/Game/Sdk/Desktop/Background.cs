using Saltmere.Core.Logging;

namespace Saltmere.Game.Sdk.Desktop;

/// <summary>Runs the kit's work on threads of its own, as a phone does.</summary>
internal static class Background
{
    public static void Run(Action work) =>
        Task.Run(() =>
        {
            try
            {
                work();
            }
            catch (Exception failure)
            {
                DebugHelp.LogException(failure, "the maker's kit");
            }
        });
}
