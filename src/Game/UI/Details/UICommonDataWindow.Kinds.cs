using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Ships;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Tech;

namespace Saltmere.Game.UI;

/// <content>What it tells of each kind of thing; the numbers behind the values are rows of the table AbilityInFor.</content>
public sealed partial class UICommonDataWindow
{
    public void ShowShip(ConfigItemShip row)
    {
        var more =
            TechnologyCalculationManager.Instance.GetShipAddition(row) ?? new ShipAdditionData();
        var type = row.Kind switch
        {
            1 => "FormationIconAircraftCarrier",
            2 => "FormationIconBattleship",
            3 => "FormationIconCruiser",
            4 => "FormationIconChaser",
            _ => "FormationTypeAircraftCarrier",
        };
        ShowHead(
            (row.ShipName, Sprite(AssetFamilyName.ATLAS_TYPE, type), row.Level),
            Sprite(AssetFamilyName.ATLAS_SHIP, row.Icon),
            row.Quality,
            row.FightCapacity
        );
        ShowRows(
            (Language.MILITARYPORT_INFOR_02, row.Cost + more.ShipTonnage, 37),
            (Language.COMMAND_ABILITY_HP, row.Hp + more.Hp, 3),
            (Language.EQUIP_POP_ARMOR, row.Armor + more.Armor, 5),
            (Language.COMMAND_ABILITY_AGILITY, row.Agility + more.ShipAvoid, 26),
            (Language.COMMAND_ABILITY_RADAR, row.Radar, 17),
            (Language.COMMAND_ABILITY_SPEED, row.Speed + more.ShipSpeed, 32)
        );
    }

    public void ShowEquip(ConfigItemEquip row, bool isShowSynthesis = false)
    {
        var type = UIQualityIconManage.Instance.GetEquipType(row.EquipType, 1);
        ShowHead(
            (row.EquipName, type, row.Level),
            Sprite(AssetFamilyName.ATLAS_EQUIP, row.Icon),
            row.Quality,
            row.FightCapacity
        );
        switch (row.EquipType)
        {
            case 5:
                ShowRows(
                    (Language.COMMAND_ABILITY_SPEED, row.Speed, 32),
                    (Language.COMMAND_ABILITY_AGILITY, row.Agility, 26),
                    (Language.MILITARYPORT_INFOR_02, row.Load, 37)
                );
                break;
            case 3:
                ShowRows(
                    (Language.EQUIP_POP_ARMOR, row.Armor, 5),
                    (Language.EQUIP_REDUSE_DAMAGE_ARMOR, row.TorpedoArmor, 7),
                    (Language.EQUIP_FIRE_PROTECTION, row.AntiFire, 39),
                    (Language.EQUIP_WATER_PROTECTION, row.AntiWater, 40)
                );
                break;
            case 1:
                ShowRows(
                    (Language.COMMAND_ABILITY_RADAR, row.Radar, 17),
                    (Language.COMMAND_ABILITY_RANGE, row.AttackRange, 16),
                    (Language.COMMAND_ABILITY_CRITICAL, row.CriticalStrike, 28)
                );
                break;
        }
    }

    public void ShowGun(ConfigItemGun row, bool isShowSynthesis = false)
    {
        ShowHead(
            (
                row.GunName,
                UIQualityIconManage.Instance.GetGunTypeIcon(row.GunPosition, 1),
                row.Level
            ),
            AssetLoader.Instance.LoadBackGroundSprite(row.Icon),
            row.Quality,
            row.FightCapacity
        );
        ShowRows(
            (Language.COMMAND_ABILITY_POWER, row.Power, 8),
            (Language.COMMAND_ABILITY_RANGE, row.Range, 15),
            (Language.COMMAND_ABILITY_ROTATE, row.Gap, 20),
            (Language.COMMAND_ABILITY_HITS, row.Hits, 24),
            (Language.COMMAND_ABILITY_CRITICAL, row.CriticalStrike, 28),
            (Language.MILITARYPORT_INFOR_02, row.Weight, 37)
        );
    }

    public void ShowPlane(ConfigItemPlane row, bool isShowSynthesis = false)
    {
        ShowHead(
            (row.PlaneName, UIQualityIconManage.Instance.GetPlaneType(row.PlaneType, 1), row.Level),
            Sprite(AssetFamilyName.ATLAS_PLANE, row.Icon),
            row.Quality,
            row.FightCapacity
        );
        ShowRows(
            (Language.COMMAND_ABILITY_AGILITY, row.Agility, 26),
            (Language.COMMAND_ABILITY_HP, row.Hp, 3),
            (Language.COMMAND_ABILITY_POWER, row.Power, 8),
            (Language.COMMAND_ABILITY_SPEED, row.Speed, 32)
        );
    }

    public void ShowSkin(ConfigItemShipSkin row) =>
        ShowHead(
            (row.Name, null, 0),
            Sprite(AssetFamilyName.ATLAS_SHIPSKIN, row.Icon),
            row.Quality,
            row.FightCapacity
        );

    private static Sprite? Sprite(string family, string name) =>
        AssetLoader.Instance.LoadSprite(family, name);

    private void ShowHead(
        (string Name, Sprite? Type, int Level) line,
        Sprite? picture,
        int grade,
        int power
    )
    {
        SetItemName(line.Name, line.Type, line.Level);
        SetIcon(picture);
        SetQuality(grade);
        SetFightText(
            Localization.Instance.GetStringFormat(
                Language.UNION_PLAYER_INFOR_UI_FIGHT_CAPACITY,
                power
            )
        );
    }

    private void ShowRows(params ReadOnlySpan<(int Text, float Value, int Ability)> rows)
    {
        foreach (var (text, value, ability) in rows)
            AddAttr(
                Localization.Instance.GetString(text),
                value.ToString(CultureInfo.InvariantCulture),
                ability
            );
    }
}
