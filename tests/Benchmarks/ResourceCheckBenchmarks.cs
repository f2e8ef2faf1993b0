/*
 * Measures the resource check when nothing needs an update. Start writes one list file, and
 * CheckAtStart loads it three times, as the server's, the stream assets' and the local list, so
 * all three agree. The check then reports to an Owner, and the world is stepped until that has
 * been told of the end.
 */
using BenchmarkDotNet.Attributes;
using Saltmere.Core.Files;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Benchmarks;

/// <summary>What a start costs with 5,000 files that are all up to date.</summary>
public class ResourceCheckBenchmarks
{
    private const int Files = 5000;

    private readonly string folder = Directory.CreateTempSubdirectory("Lists").FullName;

    private string List => Path.Combine(folder, "md5.txt");

    [GlobalSetup]
    public void Start() =>
        File.WriteAllLines(
            List,
            Enumerable
                .Range(0, Files)
                .Select(i =>
                    new MD5FileInfo(
                        $"gamedata_encrypt/data_other/folder{i % 50}/file_{i}.csv",
                        MD5Util.GetBytesMD5(BitConverter.GetBytes(i)),
                        i,
                        2026001223030405678 + i
                    ).FormatString()
                )
        );

    [GlobalCleanup]
    public void End() => Directory.Delete(folder, true);

    /// <summary>Reads the lists of the server, the stream assets and the local folder, and compares them.</summary>
    [Benchmark]
    public void CheckAtStart()
    {
        var profile = AssetProfile.Instance;
        Take(profile.md5_from_http, MD5FileInfo.RES_LOC.RC_HTTP);
        Take(profile.md5_from_stream_asset, MD5FileInfo.RES_LOC.RC_STREAM_ASSETS);
        Take(profile.md5_from_local, MD5FileInfo.RES_LOC.RC_LOCAL);
        var owner = new Owner();
        new CheckAllRes_MutilThread().CheckAllRes(owner);
        // The loop ends only through ResDownloadFinish, which must therefore be called even when
        // there is nothing to download.
        while (!owner.HasEnded)
            World.Current.Step();
    }

    private void Take(Dictionary<string, MD5FileInfo> list, MD5FileInfo.RES_LOC place)
    {
        // The profile's lists outlive a call, so entries of the previous round are removed first.
        list.Clear();
        // The ref reaches only this method's parameter: entries added to the dictionary show in
        // the profile, but a new dictionary put in its place would not.
        AssetProfile.LoadMD5ListFromFile(ref list, File.ReadLines(List), List, place);
    }

    private sealed class Owner : IUpdateProgress
    {
        public bool HasEnded { get; private set; }

        public void SetDownloading(bool bDownloading) { }

        public void SetResUpdateProgress(
            string strResLocal,
            long progress,
            long total,
            long delta,
            long lDownloadingCount
        ) { }

        public void ResDownloadFinish(long lTotoalUpdateCount) => HasEnded = true;
    }
}
