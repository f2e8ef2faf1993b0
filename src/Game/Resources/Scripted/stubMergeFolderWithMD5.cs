using Saltmere.Core.Files;
using Saltmere.HotFix;

namespace Saltmere.Game.Resources;

/// <summary>The scripts' way to merge an unpacked folder into the local one.</summary>
public static class stubMergeFolderWithMD5
{
    public static void MergeFolderWithMD5(string unzip_folder, LuaTable? tbl)
    {
        MergeCallback.Instance.SetCB(tbl);
        AssetProfile.Instance.MergeFolderWithMD5(
            unzip_folder,
            MergeCallback.Instance.OnMergeProgress,
            MergeCallback.Instance.OnMergeFinish
        );
    }

    /// <summary>Hands the merge's reports to the last script table.</summary>
    public sealed class MergeCallback
    {
        private readonly ScriptReports reports = new();

        public static MergeCallback Instance { get; } = new();

        public void SetCB(LuaTable? tbl) => reports.Bind(tbl);

        public void OnMergeProgress(int progress, int total, string file) =>
            reports.Call("OnMergeProgress", progress, total, file);

        public void OnMergeFinish() => reports.Call("OnMergeFinish");
    }
}
