using Saltmere.Core.Data;
using Saltmere.Core.Logging;
using Saltmere.Core.Text;
using Saltmere.Game.Factory;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>Leads from an idle place to where its work is begun.</summary>
public sealed partial class UIMainBuildListCountDownControl
{
    public void OnGoToBtn(int kind)
    {
        switch (kind)
        {
            case BuildQueueType.Build:
                ShowBuildCreateUI();
                break;
            case BuildQueueType.Ship:
                OnToShipProdClick();
                break;
            case BuildQueueType.Arms:
                OnToArmsProdClick();
                break;
            case BuildQueueType.Skill:
                OnToSkillStuyClick();
                break;
            default:
                DebugHelp.LogDebug("type error");
                break;
        }
    }

    public static void OnToShipProdClick()
    {
        if (Stands(BUILD_TYPE.DOCK, Language.DOCK_NOEXIST))
            UIMainWindow.OpenFactory(FactoryType.ShipFactory);
    }

    public static void OnToArmsProdClick()
    {
        if (Stands(BUILD_TYPE.ARSENAL, Language.FACTORY_NO_EXIST))
            UIMainWindow.OpenFactory(FactoryType.ArmsFactory);
    }

    public static void OnToSkillStuyClick()
    {
        if (Stands(BUILD_TYPE.TECHNOLOGY_CENTER, Language.SCIENCE_CENTER_NO_EXIST))
            UIMainWindow.Open(AssetFamilyName.UITACTICALCENTER, "UITechnologyCenter");
    }

    /// <summary>Opens the shop, or shows the building that can rise next.</summary>
    private void ShowBuildCreateUI()
    {
        var window = Object.GetInParents<UIMainWindow>()!;
        window.OnBtnQueueListHidClick();
        var records = DataPool.Instance.buildDataMgr;
        if (records.CheckCurrentCanBuild())
            window.GetCreateBuildBtn();
        else if (
            records.GetCanUpgradeBuild() is { } record
            && window.BuildLoader?.GetBuildById(record.BuildId) is { } building
        )
            window.SetSelectBuild(building, true);
        else
            UITipUtil.ShowEx(Language.ALL_BUILDING_MAX_LEVEL);
    }

    /// <summary>Whether a building is there and finished; otherwise the player hears why not.</summary>
    private static bool Stands(int buildType, int missing)
    {
        var building = DataPool.Instance.buildDataMgr.GetBuildItemData(buildType);
        if (building is { Lv: > 0 })
            return true;
        UITipUtil.ShowEx(building == null ? missing : Language.IN_BUILD);
        return false;
    }
}
