using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle;

namespace Saltmere.Game.Guide;

/// <summary>Ends the demonstration of a weapon in a fight, and chooses which one plays.</summary>
public sealed class DemonstrationManager : Component
{
    private static DemonstrationManager? instance;

    public Camera? MainCamera;
    public Camera? UICamera;

    /// <summary>Hidden during a demonstration, which brings its own sea.</summary>
    public SceneObject? SeaObject;
    public SceneObject? DemonstrationObject;

    /// <summary>That of the present fight; null outside one.</summary>
    public static DemonstrationManager? Instance =>
        instance = instance.IsGone()
            ? World.Current.Find("FightManager")?.Get<DemonstrationManager>()
            : instance;

    [Derived]
    public bool IsPlaying { get; set; }

    /// <summary>Whether a demonstration has begun; weapons have none yet.</summary>
    public bool Play(int weaponType, SceneObject? shipModel) => false;

    /// <summary>The demonstration is over: the fight is back.</summary>
    public void AnimatorEnd()
    {
        IsPlaying = false;
        DemonstrationObject?.Destroy();
        MainCamera?.Enabled = true;
        UICamera?.Enabled = true;
        SeaObject?.SetActive(true);
        Object.Get<FightReplayManager>()?.SetIsPlay(false);
    }

    /// <summary>Draws one of a weapon's clips; empty when none comes up.</summary>
    public static string GetAmimationName(int weaponType)
    {
        var row = weaponType switch
        {
            1 or 2 => 2,
            3 => 3,
            4 => 1,
            _ => 0,
        };
        var clips = ConfigManager.GetInstance().Animation().GetItem(row)?.AnimationList;
        foreach (var clip in clips.Elements())
            if (JsonUtil.GetInt32(clip, "probability", 0) >= Dice.Shared.Next(100))
                return JsonUtil.GetString(clip, "animation", "")!;
        return "";
    }
}

public static class Demo
{
    public const int DIS = 1;
    public const int WEIGHT = 2;
    public const int HOME = 3;
}
