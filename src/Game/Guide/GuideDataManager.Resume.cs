using Saltmere.Core.Data;
using Saltmere.Core.Logging;

namespace Saltmere.Game.Guide;

/// <summary>Where a player goes on who left the game within a lesson.</summary>
public sealed partial class GuideDataManager
{
    /// <summary>A lesson that was nearly done counts as done; any other begins anew.</summary>
    /// <param name="model">The lesson's kind, see <see cref="GuideModel"/>.</param>
    public void SetCurrentGuideIsDropLine(int model)
    {
        var lesson = GuideDataClass.GuideType;
        var isNearlyDone =
            ISContainRecoverFlag(out var last, lesson, 1)
            && (
                CurrentStep >= last
                || GuideDataEventCtrl.CheckOnekKeyEquipGuideType(lesson, CurrentStep)
            );
        if (model == GuideModel.Guide_Fight_Type)
            // A fight can't be taken up in its middle.
            isNearlyDone = lesson != GuideTypeNew.PrologueID && (isNearlyDone || last == 0);
        else if (model is not (GuideModel.None or GuideModel.Guide_Build_Type))
        {
            guideDataCtrl.RefreshGuideData();
            return;
        }
        if (isNearlyDone)
        {
            DebugHelp.LogApp("normal guidedata 1");
            BeginNextLesson();
            return;
        }
        CurrentStep = 1;
        guideDataCtrl.RefreshGuideData();
    }

    /// <summary>The number of a lesson's first row with a flag in its column Finish.</summary>
    public static bool ISContainRecoverFlag(out int step, int lesson, int flag)
    {
        var row = ConfigManager
            .GetInstance()
            .Guide()
            .GetListItem(lesson)
            ?.Values.FirstOrDefault(each => each.Finish == flag);
        step = row?.Order ?? 0;
        return row != null;
    }
}
