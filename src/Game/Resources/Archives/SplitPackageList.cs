namespace Saltmere.Game.Resources;

public sealed partial class FileSplitAndCombin
{
    /// <summary>The list beside a split file: one entry a main file, under the main file's digest.</summary>
    public sealed class CLzmaPackagesCfg
    {
        public Dictionary<string, CLzmaSubPackFileInfoCfg> mapHashPackageInfo { get; set; } = [];
    }

    public sealed class CLzmaSubPackFileInfoCfg
    {
        public string strFileHash { get; set; } = "";

        public int iSubPackageNum { get; set; }

        public List<CSubPackInfo> listSubPackName { get; set; } = [];
    }

    public sealed class CSubPackInfo
    {
        public string strFileName { get; set; } = "";

        public int iFileSize { get; set; }

        public string strFileHash { get; set; } = "";
    }
}
