/*
 * Opens bundles for the scripts, dependencies first, and closes them again when their counts have
 * stayed at zero long enough. A request runs through LoadBundle, which counts the bundle and all
 * below it, answers from an open or opening one if it can, and otherwise leaves the work to
 * LoadBundleAsyn. ReduceReff undoes the count and notes the time at which it reaches zero; OnFrame
 * compares that time now and then and closes what is due. On_Res_DownLoad_Finish has to run before
 * the first request, since bundles missing from its table are refused.
 */
using System.Collections;
using System.Globalization;
using Saltmere.Core.App;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Engine;
using Saltmere.HotFix;

namespace Saltmere.Game.Resources;

/// <summary>
/// The scripts' bundles. A reference on a bundle is one on each that it depends on too; what nobody has
/// referenced for half a minute is closed.
/// </summary>
[NoHotFix]
public sealed partial class ResManager : BaseManager
{
    /// <summary>
    /// Open bundles. A name is in loading_bundle_dic while its file is being opened and moves here
    /// when that succeeds.
    /// </summary>
    private readonly Dictionary<string, BundleRef> bundle_inuse_dic = [];
    private readonly Dictionary<string, BundleRef> loading_bundle_dic = [];
    /// <summary>
    /// References for each bundle. No entry means that it was never counted, which OnFrame treats
    /// differently from zero.
    /// </summary>
    private readonly Dictionary<string, int> bundle_ref_dic = [];
    /// <summary>
    /// The time at which a count last fell to zero; it means nothing while the count is above zero.
    /// </summary>
    private readonly Dictionary<string, float> bundle_last_use_time_dic = [];
    /// <summary>
    /// The names met in the current AddReff walk. It is shared by the recursive calls and emptied
    /// when a walk begins at depth 0.
    /// </summary>
    private readonly HashSet<string> history_add_ref = [];
    private Dictionary<string, string[]> bundle_depend_dic = [];
    private float check_timer;

    /// <summary>Reads afresh what depends on what, each time the resource check has ended.</summary>
    public void On_Res_DownLoad_Finish()
    {
        DebugHelp.WriteLogLoginStep("resManager InitResDepend begin.");
        var manifest = AssetCache.ReadManifest();
        // Holds direct dependencies only; AddReff, ReduceReff and LoadBundle find the deeper ones
        // by recursion. Without a manifest the table is empty and LoadBundle turns each request
        // down.
        bundle_depend_dic =
            manifest?.Names.ToDictionary(name => name, manifest.DirectDependencies) ?? [];
        DebugHelp.WriteLogLoginStep("resManager InitResDepend end.");
    }

    /// <summary>Reads a table from a text file: the number of bundles, then each name, how many it needs, and those.</summary>
    public Dictionary<string, List<string>> GetResDependInfos(string filePath)
    {
        DebugHelp.LogApp("GetResDependInfos:{0}.", filePath);
        var infos = new Dictionary<string, List<string>>();
        if (File.Exists(filePath))
        {
            using var reader = File.OpenText(filePath);
            for (var left = Number(); left > 0; left--)
            {
                var needed = new List<string>();
                infos.Add(Line(), needed);
                for (var more = Number(); more > 0; more--)
                    needed.Add(Line());
            }

            // A file that ends too early throws, so a half-read table is never returned.
            string Line() => reader.ReadLine() ?? throw new EndOfStreamException(filePath);

            int Number() => int.Parse(Line(), CultureInfo.InvariantCulture);
        }
        DebugHelp.LogApp("GetResDependInfos result:{0} cout:{1}.", filePath, infos.Count);
        return infos;
    }

    /// <summary>Opens a bundle for good.</summary>
    public void LoadShader(string bundleName)
    {
        Trace("LoadShader bundleName:{0}.", bundleName);
        // The last argument sets persisdent, which makes OnFrame pass the bundle over whatever its
        // count.
        StartRoutine(LoadBundle(bundleName, null, true, true));
    }

    public void LoadTexture(string bundleName, Action<Texture> callback)
    {
        DebugHelp.LogDebug("LoadTexture bundleName:{0}.", bundleName);
        StartRoutine(
            LoadBundle(
                bundleName,
                assets =>
                {
                    if (assets.FirstOrDefault() is Texture texture)
                        callback(texture);
                },
                true,
                false
            )
        );
    }

    public void LoadSprite(string bundleName, Action<IReadOnlyList<Asset>> callback)
    {
        DebugHelp.LogDebug("LoadSprite bundleName:{0}.", bundleName);
        StartRoutine(LoadBundle(bundleName, callback, true, false));
    }

    /// <summary>Counts a bundle and, below it, each that it depends on, once a walk.</summary>
    /// <param name="depth">0 begins a walk.</param>
    public void AddReff(string bundleName, int depth)
    {
        if (depth == 0)
            history_add_ref.Clear();
        if (!history_add_ref.Add(bundleName))
        {
            DebugHelp.LogError("bundle 循环依赖！bundleName:{0} depth:{1}", bundleName, depth);
            return;
        }
        // If a needs b and c, a walk from a raises all three by one; a second walk brings them to
        // two.
        bundle_ref_dic[bundleName] = bundle_ref_dic.GetValueOrDefault(bundleName) + 1;
        foreach (var dependency in bundle_depend_dic.GetValueOrDefault(bundleName) ?? [])
            AddReff(dependency, depth + 1);
    }

    /// <summary>Gives back what <see cref="AddReff"/> counted: each name once, so that a cycle ends.</summary>
    public void ReduceReff(string bundleName)
    {
        // The set belongs to this call, so each name drops by one at most, just as AddReff raised
        // it by one at most.
        var met = new HashSet<string>();
        Reduce(bundleName);

        void Reduce(string name)
        {
            if (!met.Add(name))
                return;
            // The name must have been counted before, since reading a missing key throws. The time
            // is noted only on reaching zero, and the waiting time in OnFrame runs from there.
            if (--bundle_ref_dic[name] == 0)
                bundle_last_use_time_dic[name] = (float)Clock.Real;
            foreach (var dependency in bundle_depend_dic.GetValueOrDefault(name) ?? [])
                Reduce(dependency);
        }
    }

    public void ShowReff() { }

    protected override void OnFrame()
    {
        check_timer += Clock.Delta;
        // Adds up frame times, so the scan runs once in each Res_Check_Time instead of in each
        // frame.
        if (check_timer < AppConst.Instance.Res_Check_Time)
            return;
        check_timer = 0;
        foreach (var (name, bundle) in bundle_inuse_dic)
        {
            // Kept are persistent bundles, those still referenced, and those at zero for less than
            // Res_Clear_Time. The default of -1 also keeps a bundle that was never counted.
            if (
                bundle.persisdent
                || bundle_ref_dic.GetValueOrDefault(name, -1) != 0
                || Clock.Real - bundle_last_use_time_dic.GetValueOrDefault(name)
                    < AppConst.Instance.Res_Clear_Time
            )
                continue;
            bundle.Dispose();
            // Dictionary.Remove doesn't upset a running enumeration in current .NET, so entries
            // can go during the loop. Dependencies aren't touched here: they have counts of their
            // own and go when those are due.
            bundle_inuse_dic.Remove(name);
            bundle_ref_dic.Remove(name);
            bundle_last_use_time_dic.Remove(name);
        }
    }

    private IEnumerator LoadBundle(
        string bundleName,
        Action<IReadOnlyList<Asset>>? callback,
        bool needRef,
        bool persisdent
    )
    {
        DebugHelp.LogDebug("LoadBundle bundleName:{0}.", bundleName);
        // An unknown bundle ends the request before anything is counted.
        if (!bundle_depend_dic.TryGetValue(bundleName, out var dependencies))
        {
            DebugHelp.LogApp("[ERROR] bundle not found in depend dic:{0}", bundleName);
            yield break;
        }
        // Counted before any waiting, so that OnFrame can't close the bundle or its dependencies
        // while the rest is still being opened.
        if (needRef)
            AddReff(bundleName, 0);
        if (!Answer(bundleName, callback, persisdent))
        {
            // Dependencies are asked for without a count, as the walk above has already reached
            // them. Each opens its own dependencies first in the same way.
            foreach (var dependency in dependencies)
                if (
                    !bundle_inuse_dic.ContainsKey(dependency)
                    && !loading_bundle_dic.ContainsKey(dependency)
                )
                    yield return LoadBundle(dependency, null, false, false);
            // Another request may have opened it while the dependencies were awaited.
            if (!Answer(bundleName, callback, persisdent))
                yield return LoadBundleAsyn(bundleName, callback, persisdent);
        }
    }

    /// <summary>Answers from an open bundle at once, or joins those who wait for one that is being opened.</summary>
    private bool Answer(string bundleName, Action<IReadOnlyList<Asset>>? callback, bool persisdent)
    {
        // The second lookup overwrites open, so it ends up null only when the bundle is neither
        // open nor being opened. Then the caller has to open it.
        if (bundle_inuse_dic.TryGetValue(bundleName, out var open))
            open.InvokeCallBack(callback);
        else if (loading_bundle_dic.TryGetValue(bundleName, out open))
            open.AddCallBack(callback);
        open?.SetPersisdent(persisdent);
        return open != null;
    }

    private IEnumerator LoadBundleAsyn(
        string bundleName,
        Action<IReadOnlyList<Asset>>? callBack,
        bool persisdent
    )
    {
        Trace("LoadBundleAsyn bundleName:{0}.", bundleName);
        var loading = new BundleRef(bundleName, callBack, persisdent);
        // Entered before the first wait, so that requests arriving meanwhile find it in Answer and
        // add their callbacks instead of opening the file twice.
        loading_bundle_dic[bundleName] = loading;
        var request = AssetBundleProxy.LoadFromFileAsync(bundleName);
        if (request != null)
            yield return request;
        // Removed whether or not the file opened, so a later request can try a failed bundle
        // again.
        loading_bundle_dic.Remove(bundleName);
        if (request?.Bundle is not { } bundle)
        {
            DebugHelp.LogError("No bundle could be opened:{0}", bundleName);
            yield break;
        }
        // Listed as open before the callbacks run, so a callback that asks for the same bundle is
        // answered at once.
        bundle_inuse_dic[bundleName] = loading;
        loading.LoadBundle(bundle);
    }

    private static void Trace(string text, string bundleName)
    {
        if (GameSettingUpdate.Instance.bDebugLogLoadBundle)
            DebugHelp.LogDebug(text, bundleName);
    }
}
