using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>For scripts, which let pictures of resources fly: their models and sizes, and the counters that they fly to.</summary>
public sealed class ObtainScriptManager : Component
{
    private static SceneObject? _gold_btn;
    private static SceneObject? _oil_btn;
    private static SceneObject? _iron_btn;
    private static SceneObject? _aluminum_btn;
    private static SceneObject? _gem_btn;

    public static SceneObject? _gold_blueprint { get; set; }

    public static SceneObject? _oil_blueprint { get; set; }

    public static SceneObject? _iron_blueprint { get; set; }

    public static SceneObject? _aluminum_blueprint { get; set; }

    public static SceneObject? _gem_blueprint { get; set; }

    public static Vector3 goldScale { get; set; } = Vector3.One;

    public static Vector3 oilScale { get; set; } = new(60);

    public static Vector3 ironScale { get; set; } = new(60);

    public static Vector3 aluminumScale { get; set; } = new(0.8f);

    public static Vector3 gemScale { get; set; } = new(0.8f);

    internal static SceneObject? GoldBtn => Find(ref _gold_btn, RewardType.GOLD);

    internal static SceneObject? OilBtn => Find(ref _oil_btn, RewardType.OIL);

    internal static SceneObject? IronBtn => Find(ref _iron_btn, RewardType.STEEL);

    internal static SceneObject? AluminumBtn => Find(ref _aluminum_btn, RewardType.ALUMINUM);

    internal static SceneObject? GemBtn => Find(ref _gem_btn, RewardType.DIAMOND);

    /// <summary>Each scene has counters of its own.</summary>
    private static SceneObject? Find(ref SceneObject? known, int rewardType)
    {
        if (known.IsGone())
            known = HomePlaces.Of(rewardType)?.Find("Icon");
        return known;
    }
}
