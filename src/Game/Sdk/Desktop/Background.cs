using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game.Sdk.Desktop;

/// <summary>Runs the kit's work on threads of its own, as a phone does.</summary>
internal static class Background
{
    public static void Run(Action work) =>
        SideWork.Run(() =>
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

    /// <summary>Logs in and tells how it went, also when it broke down on the way: nobody waits for ever.</summary>
    public static void LogIn(
        JavaProxy listener,
        string answer,
        Func<(SdkError, KitSession?)> work
    ) =>
        Run(() =>
        {
            (SdkError Error, KitSession? Session) result = (SdkError.Broken, null);
            try
            {
                result = work();
            }
            finally
            {
                listener.Invoke(answer, result.Error, result.Session);
            }
        });
}
