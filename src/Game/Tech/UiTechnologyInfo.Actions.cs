/*
 * Decides what the panel's button does for the technology on show. ShowAction, called from Init,
 * stores the end of a running research in UpEndTime, or 0, and OnAction picks its branch by that
 * number. Beginning passes three gates in turn: the institute's level, the technologies required
 * before, and the resources. The first two lead the player to what is missing instead of sending a
 * request.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tech;

/// <content>Begins a research, or ends the one under way.</content>
public sealed partial class UiTechnologyInfo
{
    /// <summary>Begins with the next level, or leads to what is missing for it.</summary>
    public void OnDevelopment()
    {
        // Relies on a level below the highest, where ShowNeedRes keeps the button visible.
        var next = ItemProcess.GetNextPorcess();
        if (!next.IsEnoughBulidLv())
        {
            Ask(Language.BUILD_INSUFFICIENT_LEVEL, InstituteName, RaiseInstitute);
            return;
        }
        // An id of 0 means that no earlier technology is missing; otherwise level receives the one
        // required of it.
        if (next.GetNeedUpgradeSubSkill(out var level) is not 0 and var id)
        {
            // The place is found by PlaceName plus the technology's type number, the same name
            // under which the tree window looks up its items.
            var before = ItemProcess.GetSubItemPorcess(id, level);
            Ask(
                Language.BUILD_INSUFFICIENT_TECHNOLOGY,
                before.GetName(),
                () => SelectTargetTreeItem(UITechnologyTreeItem.PlaceName + before.GetTechType())
            );
            return;
        }
        ResourceConversionManager.Instance.ShowResourceConversion(
            next.GetGold(),
            next.GetSteel(),
            next.GetOil(),
            next.GetAluminum(),
            _ => new TechnologyRequest().Research(TechnologyType_Type, ID)
        );
    }

    /// <summary>Ends the research under way with stored time, or offers to do so for diamonds.</summary>
    public void OnDirectUpgrade()
    {
        // With stored time the request goes out at once; without it, the window that opens sends
        // it through the callback.
        if (StoredTime.Building.Seconds > 0)
            SendRequest();
        else
            UITacticalCenterFastStudyWindow.Open(ID, UpEndTime, _ => SendRequest());
    }

    /// <summary>
    /// Takes the research under way from the player's data, not from the ID on show.
    /// </summary>
    public void SendRequest() => TechnologyRequest.Finish(Player.UpgradeingTechnology);

    /// <summary>Chooses another technology of the tree that the panel stands beside.</summary>
    public void SelectTargetTreeItem(string targetTransName) =>
        Object
            .GetInParents<UITechnologyTreeWindow>()
            ?.GetTargetTransform(targetTransName)
            ?.Get<UITechnologyTreeItem>()
            ?.OnButtonClick();

    /// <summary>
    /// Has to run before Init writes the time, which depends on UpEndTime.
    /// </summary>
    private void ShowAction(bool isInResearch)
    {
        UpEndTime = isInResearch ? Player.GetUpgradeEndTime() : 0;
        inResearchBG!.SetActive(isInResearch);
        BtnTitle!.Text = Localization.Instance.GetString(
            isInResearch ? Language.TACITC_SPEEDUP_TITLE : Language.UNION_SKILL_BTN_START
        );
    }

    private void OnAction()
    {
        if (UpEndTime > 0)
            OnDirectUpgrade();
        else
            OnDevelopment();
    }

    private static void Ask(int text, string missing, Action goThere) =>
        UIMessageUtil.ShowMsgBox(
            Localization.Instance.GetString(Language.MAIN_BTN_UPGRADE),
            Localization.Instance.GetStringFormat(text, missing),
            goThere
        );

    /// <summary>
    /// Pops the open windows before the main window is asked to open the institute's level window,
    /// so that popping can't take that one away too.
    /// </summary>
    private static void RaiseInstitute()
    {
        UIManager.Instance.PopToTopWindow();
        World
            .Current.FindFirst<UIMainWindow>()
            ?.AutoLockBuildingAndOpenLevelWindow(BUILD_TYPE.TECHNOLOGY_CENTER);
    }
}
