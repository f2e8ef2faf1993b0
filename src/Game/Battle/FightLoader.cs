using System.Collections;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Battle;

/// <summary>Lets the fight begin once its scene stands. Scripts that bring ships of their own have it load them first.</summary>
public sealed class FightLoader : Component
{
    public FightReplayManager? RepleyManager;

    /// <summary>The bundles of both sides' ships.</summary>
    [Derived]
    public List<string> ShipLoadList { get; private set; } = [];

    public void InitLoadList()
    {
        ShipLoadList = [];
        foreach (
            var side in new[]
            {
                FightSceneParams.Instance.JsonAttacker,
                FightSceneParams.Instance.JsonDefener,
            }
        )
            FightSceneParams.InitShipList(JsonUtil.GetValues(side, "ship_list"), ShipLoadList);
    }

    public IEnumerator LoadAssetBundle()
    {
        foreach (var bundle in ShipLoadList.Append(AssetFamilyName.UIFIGHT))
            yield return AssetLoader.Instance.LoadAssetBundleAsync(bundle);
        RepleyManager?.Enabled = true;
    }

    protected override void OnCreated() => RepleyManager?.Enabled = false;

    protected override void OnStarted()
    {
        InitLoadList();
        RepleyManager?.Enabled = true;
    }
}
