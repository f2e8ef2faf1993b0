/*
 * Passes the progress and outcome of unzipping to Lua functions, by two routes that are each bound
 * with SetCB. UnpackLzmasCB posts its reports to the world and calls through ScriptReports, which
 * logs Lua errors and passes the table as first argument. UnzipCallback calls at once on the
 * caller's thread and lets errors through.
 */
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.HotFix;

namespace Saltmere.Game.Resources;

public sealed partial class StubDownloadFolderUnzip
{
    /// <summary>Brings the reports of the unpackers to the main thread and to the last script table.</summary>
    public sealed class UnpackLzmasCB : IUnpackLzmasCB
    {
        private readonly ScriptReports reports = new();
        private World world = World.Current;

        public static UnpackLzmasCB Instance { get; } = new();

        public void SetCB(LuaTable? tbl)
        {
            // Taken anew even when the table is null, so later reports are posted to the world
            // that is current now.
            world = World.Current;
            if (tbl == null)
                return;
            reports.Bind(tbl);
            DebugHelp.LogApp("UnpackLzmasCB cbOnUnzipFinishedAll:{0}", tbl["UnzipFinishedAll"]);
        }

        public void OnBegin() { }

        /// <summary>
        /// The table is looked up when the posted step runs, so one bound in between gets the
        /// report.
        /// </summary>
        public void OnPercent(float fNowTotalPercent) =>
            world.Post(() =>
            {
                DebugHelp.LogApp("UnpackLzma OnPercent:{0}", fNowTotalPercent);
                // Sends a single number, while UnzipCallback sends progress and total under the
                // same function name.
                reports.Call("OnUnzipOneProgress", fNowTotalPercent);
            });

        public void OnFinishedOne(string path, bool bSuccess) =>
            world.Post(() =>
            {
                DebugHelp.LogApp("UnpackLzma OnFinishedOne:{0} path:{1}", bSuccess, path);
                // Scripts get the outcome before the path, the reverse of this method's
                // parameters.
                reports.Call("UnzipFinishedOne", bSuccess, path);
            });

        public void OnFinishedAll(bool bSuccess) =>
            world.Post(() =>
            {
                DebugHelp.LogApp("UnpackLzma OnFinishedAll:{0}", bSuccess);
                reports.Call("UnzipFinishedAll", bSuccess);
            });

        public void OnError(string strError) =>
            world.Post(() =>
            {
                DebugHelp.LogApp("UnpackLzma OnError:{0}", strError);
                reports.Call("OnUnzipFailed", strError);
            });
    }

    /// <summary>For scripts that report an unzip themselves: calls the functions without their table.</summary>
    public sealed class UnzipCallback
    {
        private LuaTable? functions;

        public static UnzipCallback Instance { get; } = new();

        /// <summary>
        /// Null keeps the table bound before, so a binding can be replaced but not removed.
        /// </summary>
        public void SetCB(LuaTable? tbl) => functions = tbl ?? functions;

        public void OnUnzipFailed() => Call("OnUnzipFailed");

        public void OnUnzipFinishedAll() => Call("UnzipFinishedAll");

        public void OnUnzipOneStart(string zip_file) => Call("OnUnzipOneStart", zip_file);

        public void OnUnzipOneProgress(int progress, int total) =>
            Call("OnUnzipOneProgress", progress, total);

        /// <summary>
        /// Does nothing when no table is bound or the name holds no function, so scripts may supply
        /// just the functions they want.
        /// </summary>
        private void Call(string name, params ReadOnlySpan<object?> arguments) =>
            (functions?[name] as LuaFunction)?.Call(arguments);
    }
}
