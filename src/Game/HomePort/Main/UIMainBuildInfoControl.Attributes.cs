using Saltmere.Core.Data;
using Saltmere.Core.Ships;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.Tech;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>The panel's picture and its rows: a value of the building, and what the next level adds.</summary>
public sealed partial class UIMainBuildInfoControl
{
    /// <summary>Adds what government technology gives to a value.</summary>
    /// <param name="buildType">0 for all buildings.</param>
    public int GetGovernmentAddition(int kind, int buildType, int value) =>
        value + TechnologyCalculationManager.Instance.GetGovernmentAddition(kind, buildType, value);

    /// <param name="next">0 for a value that has nothing to do with levels.</param>
    public void InitAttrInfo(int title, int current, int next)
    {
        if (current == 0)
            return;
        var row = buildInfoCell!.Clone(buildInfoParentPanel);
        row.SetActive(true);
        row.Find("InfoName")!.Get<Label>()!.Text = Localization.Instance.GetString(title);
        row.Find("InfoAdd")!.Get<Label>()!.Text =
            next == 0 ? $"{current}"
            : isAtMaximum ? current.ToCurrencyFormat()
            : $"{current.ToCurrencyFormat()} <color=#8AC45FFF>(+{(next - current).ToCurrencyFormat()})</color>";
    }

    private void ShowModel(ConfigItemBuildLevel level) =>
        rawImage!
            .Object.GetOrAdd<ModelPortrait>()
            .Show(rawImage, AssetFamilyName.BUILDING, level.Blueprint);

    private void ShowAttributes(
        PortValues port,
        ConfigItemBuildLevel now,
        ConfigItemBuildLevel next
    )
    {
        Row(Language.BUILD_INFOR_ABILITY_HP, level => level.Hp);
        Row(Language.BUILD_INFOR_ABILITY_DAMAGE, level => level.Power);
        Row(
            BuildType == BUILD_TYPE.WATER_MINE
                ? Language.AbilityInFor_Des_RANGE
                : Language.BUILD_INFOR_ABILITY_RADAR,
            level => level.Radar
        );
        Row(Language.BUILD_RADAR_ADDATTACKRANGE, level => level.Range);
        Row(Language.BUILD_RADAR_ADDHIT, level => (int)level.Hits);
        Row(Language.BUILD_INFOR_ABILITY_PLANENUM, level => level.PlaneNum);
        Row(Language.BUILDPRODUCTDES, level => port.GetYield(BuildType, level.Level));
        foreach (var resource in MinedResource.All)
            Row(Language.BUILDCONTAINDES, resource.Storage);
        Row(Language.BUILD_INFOR_ABILITY_PROTECT, level => level.ProtectRatio);
        if (BuildType == BUILD_TYPE.MILITARY_AIRPORT)
            Row(Language.BUILD_INFOR_ABILITY_MAX_TONNAGE, level => level.FleetCost);
        if (BuildType == BUILD_TYPE.DOCK)
        {
            Row(Language.BUILD_INFOR_ABILITY_FIGHT_TONNAGE, level => level.FleetCost);
            Row(Language.DOCK_SHIPS_LEVEL, level => WorksOfLevel.NewestShip(level.Level));
        }
        if (BuildType == BUILD_TYPE.ARSENAL)
            Row(Language.FACTORY_ARMS_LEVEL, level => WorksOfLevel.NewestArms(level.Level));
        if (BuildType == BUILD_TYPE.TECHNOLOGY_CENTER)
            Row(Language.INSTITUTE_STEPS, level => WorksOfLevel.CountResearch(level.Level));
        if (BuildType == BUILD_TYPE.COMMAND_POST)
        {
            InitAttrInfo(Language.POST_ALLOWS_LEVEL, nowBuildLv, nowBuildLv + 1);
            if (next.OrnamentBuildNum > now.OrnamentBuildNum)
                Row(Language.UICreateBuildingDecoration, level => level.OrnamentBuildNum);
        }
        if (BUILD_TYPE.IsGunPlatform(BuildType))
            ShowBattery(port);

        void Row(int title, Func<ConfigItemBuildLevel, int> value) =>
            InitAttrInfo(title, value(now), value(next));
    }

    /// <summary>What the mounted guns hit with, and how much farther the port's radar lets them fire.</summary>
    private void ShowBattery(PortValues port)
    {
        if (DataPool.Instance.buildDataMgr.GetBuildItemById(BuildId) is not { } battery)
            return;
        var guns = battery
            .GunList.Where(gun => gun != 0)
            .Select(gun =>
                ConfigGunService.Instance.GetAdditionGunInfo(
                    DataPool.Instance.bagDataMgr.GetGunType(gun),
                    gun
                )
            )
            .OfType<ConfigItemGun>()
            .ToList();
        InitAttrInfo(Language.DAMAGE_SEA, Power(1), 0);
        InitAttrInfo(Language.DAMAGE_AIR, Power(2), 0);
        InitAttrInfo(Language.GUN_RANGEADD, port.RadarReach, 0);

        // A gun of the third kind hits ships and planes.
        int Power(int target) =>
            guns.Where(gun => gun.AttackType == target || gun.AttackType == 3)
                .Sum(gun => gun.Power);
    }
}
