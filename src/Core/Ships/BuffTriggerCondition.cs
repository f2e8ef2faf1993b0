namespace Saltmere.Core.Ships;

/// <summary>For which ships a captain's or sailor's buff holds.</summary>
public static class BuffTriggerCondition
{
    public const int None = 0;
    public const int HaveAllKindShip_AddHp = 1;
    public const int BesideBattleshipShipCombination_AddHp = 2;
    public const int Ship_NoCondition = 3;
    public const int Ship_XuYangJian = 4;
    public const int Ship_ZhanLieJian = 5;
    public const int Ship_HangMu = 6;
    public const int Ship_QuZouJian = 7;
    public const int Ship_ZhnaLieJianLv7 = 8;
    public const int Ship_Guild = 9;
    public const int AllShip = 10;
    public const int AllShip_QuZouJian = 11;
    public const int AllShip_ZhanLieJian = 12;
    public const int AllShip_XuYangJian = 13;
    public const int AllShip_HangMu = 14;
    public const int AllShip_RiseRadarRange = 15;
}
