using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Text;
using Saltmere.Game.Items;
using Saltmere.Game.Ships;

namespace Saltmere.Game.HomePort;

/// <content>What the shop offers, in the order in which it shows it.</content>
public sealed partial class UICreateBuildingWindow
{
    public const int Buildings = 1;
    public const int Ornaments = 2;

    private static int Level => (int)DataPool.Instance.roleDataMgr.Lv;

    private static int LastLevel => ConfigManager.GetInstance().RoleLevel().GetConfig().Count;

    /// <summary>Those that can be built, then the ones that a higher level opens, the nearest first, then the rest.</summary>
    internal static List<UIShopBuildCellData> OfBuildings() =>
        [
            .. ConfigManager
                .GetInstance()
                .Build()
                .GetItems()
                .Where(row => row.IsBuy != 0)
                .Select(Describe)
                .OrderBy(goods => !goods.IsCanBuild)
                .ThenBy(goods => goods.IsMaxNum)
                .ThenBy(goods => goods.NextOpenLevel),
        ];

    /// <summary>Those in the player's store first.</summary>
    private static List<UIShopBuildCellData> OfOrnaments() =>
        [
            .. ConfigManager
                .GetInstance()
                .OrnamentBuild()
                .GetItems()
                .Select(Describe)
                .OrderBy(goods => !(goods.IsOpen && goods.Position == -1))
                .ThenBy(goods => !goods.IsOpen),
        ];

    /// <summary>What an ornament gives; of several bonuses the last.</summary>
    public static string GetBuffDesc(JsonData? buffs)
    {
        var text = "";
        foreach (var element in buffs?.Items ?? [])
            try
            {
                var buff = JsonUtil.GetJsonObject(element, "buff");
                var value = JsonUtil.GetJsonObject(buff, "value");
                text = Spelling.Fill(
                    ConfigManager
                        .GetInstance()
                        .Buff()
                        .GetItem(JsonUtil.GetInt32(buff, "id", 0))!
                        .UpgradeDes,
                    JsonUtil.GetInt32(value, "value", 0)
                );
            }
            catch (Exception e)
            {
                DebugHelp.LogError(
                    "Change JsonObject Error:{0} Ex.Message:{1}:",
                    element,
                    e.Message
                );
            }
        return text;
    }

    /// <summary>Whether the player owns an ornament.</summary>
    public static bool isBuildOpen(int id) =>
        DataPool.Instance.buildDataMgr.GetBuildItemById(id) != null;

    private static UIShopBuildCellData Describe(ConfigItemBuild row)
    {
        var price = PortWorth.Now.Of(row.Id, 1);
        var goods = new UIShopBuildCellData
        {
            buildType = Buildings,
            BuildTypeID = row.Id,
            BuildName = row.BuildName,
            BuildDes = row.BuildDesc,
            BuildIcon = row.Icon,
            AtBuildNum = DataPool.Instance.buildDataMgr.GetHasBuildNumber(row.Id),
            CanBuildNum = Allowed(row.Id, Level),
            MaxBuildNum = Allowed(row.Id, LastLevel),
            UpGold = price?.UpGold ?? 0,
            UpOil = price?.UpOil ?? 0,
            UpSteel = price?.UpSteel ?? 0,
            UpAluminum = price?.UpAluminum ?? 0,
            UpgradeTime = price?.UpTime ?? 0,
        };
        if (goods.IsLock)
            goods.NextOpenLevel = Enumerable
                .Range(Level + 1, Math.Max(LastLevel - Level, 0))
                .FirstOrDefault(level => Allowed(row.Id, level) > goods.CanBuildNum);
        return goods;
    }

    private static UIShopBuildCellData Describe(ConfigItemOrnamentBuild row) =>
        new()
        {
            buildType = Ornaments,
            BuildTypeID = row.Id,
            BuildName = row.BuildName,
            BuildDes = row.BuildDesc,
            BuildIcon = row.Icon,
            CanBuildNum = 1,
            BuffDesc = GetBuffDesc(row.Buff),
            GetSeasomNum = row.GetDesc,
            Position = DataPool.Instance.buildDataMgr.GetBuildPositionById(row.Id),
            IsOpen = isBuildOpen(row.Id),
        };

    private static int Allowed(int type, int level) => PortWorth.Now.GetAllowed(type, level);
}
