using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools.Gallery;

/// <content>The warehouse.</content>
internal static partial class WindowSamples
{
    /// <param name="choice">"empty" shows a kind of which there is nothing.</param>
    private static void UIWarehouse(string choice)
    {
        GiveStock(choice == "empty" ? 0 : 90);
        UIManager.Instance.PushWindow(AssetFamilyName.UIWAREHOUSE, nameof(UIWarehouse));
    }

    /// <summary>Fills the warehouse with arms of all kinds and two paints; some are aboard, locked or improved.</summary>
    internal static void GiveStock(int count)
    {
        var tables = ConfigManager.GetInstance();
        var (guns, planes, pieces) = (NewList(), NewList(), NewList());
        for (var i = 0; i < count; i++)
        {
            var (list, key, type) = (i % 5) switch
            {
                0 or 1 => (guns, "gun_id", Pick(tables.Gun().GetConfig())),
                2 or 3 => (pieces, "equip_id", Pick(tables.Equip().GetConfig())),
                _ => (planes, "plane_id", Pick(tables.Plane().GetConfig())),
            };
            list.Add(
                new JsonData
                {
                    [key] = 1000 + i,
                    ["type"] = type,
                    ["in_use"] = i % 7 == 0,
                    ["lock_status"] = i % 11 == 3,
                    ["ship_id"] = i % 7 == 0 ? 9 : 0,
                    ["transform"] = new JsonData { ["lv"] = i % 9 == 4 ? 2 : 0 },
                }
            );

            int Pick<T>(OrderedDictionary<int, T> rows) => rows.GetAt(i * 7 % rows.Count).Key;
        }
        DataPool.Instance.shipDataMgr.Init(
            JsonData.Parse("""{"ship_list":[{"ship_id":9,"type":3043}]}""")
        );
        DataPool.Instance.bagDataMgr.Init(
            new JsonData
            {
                ["capacity"] = count + 30,
                ["gun_list"] = guns,
                ["plane_list"] = planes,
                ["equip_list"] = pieces,
                ["ship_skin_list"] = JsonData.NewArray(
                    tables
                        .ShipSkin()
                        .GetItems()
                        .Take(count == 0 ? 0 : 2)
                        .Select(row => new JsonData { ["skin_id"] = row.Id, ["type"] = row.Id })
                ),
            }
        );

        static JsonData NewList() => JsonData.NewArray();
    }
}
