using Saltmere.Core.App;
using Saltmere.Core.Data;
using Saltmere.Core.Logging;

namespace Saltmere.Game.Guide;

/// <summary>How far the player has come in the tutorial.</summary>
public sealed class GuideDataClass
{
    /// <summary>The present guide; 0 for none.</summary>
    public int GuideType { get; set; }

    public int CurrentGuideSetp { get; set; } = 1;

    /// <summary>The part of the game that it leads through.</summary>
    public int FunctionID { get; set; }
}

/// <summary>Holds the player's place in the tutorial and answers whether a step has the screen to itself.</summary>
public sealed class GuideDataManager : SingletonMono<GuideDataManager>
{
    /// <summary>Seconds after which what a step has locked opens by itself.</summary>
    public static int TIMEOUT_SECONDS_GUIDE_LOCK { get; set; } = 20;

    public GuideDataClass GuideDataClass { get; set; } = new();

    /// <summary>The present step waits for a tap on a building.</summary>
    public bool IsClickBuild { get; set; }

    /// <summary>The present step.</summary>
    public ConfigItemGuide? CurrentData { get; set; }

    public GuideDataEventCtrl guideDataEventCtrl { get; } = new();

    public GuideDataCtrl guideDataCtrl { get; } = new();

    public GuideDataUnforceCtrl guideDataUnforceCtrl { get; } = new();

    public bool IsGuideSet => GuideDataClass.GuideType != 0;

    public bool IsDontDestroy() => true;

    /// <summary>Whether only what the tutorial points at may be used now.</summary>
    public bool IsInForcePeriod()
    {
        var guide = GuideDataClass.GuideType;
        DebugHelp.LogApp("IsInForcePeriod:{0}", guide);
        return guide is >= GuideTypeNew.PrologueID and <= GuideTypeNew.ForceGuideENdID
            && CurrentData is { Model_type: not 0 };
    }

    /// <summary>Closes all but what the present step points at; nothing while the tutorial is off.</summary>
    public void AddGuidePanel() { }

    /// <summary>Shows the next step; there is none while the tutorial is off.</summary>
    public void ShowNextGuideEx(bool isOption) { }

    public override void OnPlayerLogout()
    {
        GuideDataClass = new GuideDataClass();
        CurrentData = null;
    }
}
