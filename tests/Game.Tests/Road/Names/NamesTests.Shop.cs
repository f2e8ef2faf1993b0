/*
 * Pairs Lua scripts about shop windows, card counts, the bag and the union shop with the text that
 * each has to answer. Scripts that open a shop window answer a function, which Ask calls after 0.2
 * seconds of play, when the window can be found and its tabs read. Where a script would send a
 * request, it patches the request's method and keeps what arrived, so the answer shows that the
 * call got through with the right values. The scripts put their own cards, guns and goods into the
 * shared game data first, so the expected numbers do not hang on what the player owns.
 */
namespace Saltmere.Game.Tests.Road.Names;

public sealed partial class NamesTests
{
    /// <summary>
    /// Card 21 goes from 2 to 5, not 7, so the second load replaces the first. In the tab script
    /// isThere is kept while the tab is hidden, and first.IsActive is read again at the end, hence
    /// "false true"; showing Protect with false leaves tab 8 chosen. The kinds 6 5 1 are gathered
    /// before the Show methods are patched, as the patches only note a word, and Show(1), Show(2),
    /// Show(0) set the words' order. Enemy items are fetched before their lists are cleared.
    /// Confirming id 0 must not reach Buy, or heard would turn false and the answer "False".
    /// </summary>
    private static readonly (string, string)[] Shop =
    [
        (
            "2 5",
            """
            local cards, parse = data.roleShopDataMgr, game.JsonData.Parse
            cards:InitJsonArray(parse('[{"card_id":21,"num":2}]'))
            local first = cards:GetCradNum(21)
            cards:InitJsonHash(parse('{"a":{"card_id":21,"num":5}}'))
            return first .. " " .. cards:GetCradNum(21)
            """
        ),
        (
            "5 6",
            """
            game.UIShopBuyWindow.Open(game.BuyShopType.Carda, game.CardType.Protect)
            return function()
              local page = find("UIShopBuyRoleBuffWindow")
              local first = page.NowBuyType
              page:OnTypeChangeClick(game.CardType.DockCost)
              return first .. " " .. page.NowBuyType
            end
            """
        ),
        (
            "7, false true, 8 false",
            """
            local window = game.UINewShopWindow.ShowShopTab(game.ShopType.Res)
            return function()
              local tabs = window.typeControl
              local first = tabs.listData[0].Object
              tabs:HideTab(game.ShopType.Res)
              tabs:ClickFirstAvailableBox()
              local chosen, isThere = window.currentShopType, first.IsActive
              tabs:ShowTab(game.ShopType.Res)
              tabs:SwitchTab(game.ShopType.Weight)
              tabs:ShowTab(game.ShopType.Protect, false)
              return ("%d, %s %s, %d %s"):format(chosen, isThere, first.IsActive, tabs.nowCheckBox.TagIndex, tabs.listData[1].Object.IsActive)
            end
            """
        ),
        (
            "6 5 1, peace weight all",
            """
            game.UINewShopWindow.ShowShopTab(game.ShopType.Res)
            return function()
              local page, kinds, heard = find("UINewShopResource"), {}, ""
              for index, show in ipairs { "ShowWeight", "ShowProtect", "ShowRes" } do
                page[show](page)
                kinds[index] = page.NowType
              end
              for name, word in pairs { ShowProtect = "peace", ShowWeight = "weight", ["ShowRes#1"] = "all" } do
                hotfix.patch(game.UINewShopResource, name, function() heard = heard .. " " .. word end)
              end
              for _, kind in ipairs { 1, 2, 0 } do page:Show(kind) end
              return table.concat(kinds, " ") .. "," .. heard
            end
            """
        ),
        (
            "990, true true true true",
            """
            local bag, parse = data.bagDataMgr, game.JsonData.Parse
            local function list(form, name) return parse(form:format(tables[name](tables):GetItemByIndex(0).Id)) end
            local function values(form, name) return game.JsonUtil.GetObjAsHash(list(form, name)) end
            bag:AddMultiGunList(list('[{"gun_id":990,"type":%d}]', "Gun"))
            bag:Init(parse("{}"))
            bag:InitEnemyGunList(list("[%d]", "Gun"))
            bag:InitEnemyEquipList(values('{"a":{"equip_id":5,"type":%d}}', "Equip"))
            bag:InitEnemyPlaneList(values('[{"plane_id":6,"type":%d}]', "Plane"))
            bag:InitEnemyShipSkinList(values('[{"skin_id":7,"type":%d}]', "ShipSkin"))
            local gun, piece = bag:GetEnemyGunData(tables:Gun():GetItemByIndex(0).Id), bag:GetEnemyEquipData(5)
            local plane, paint = bag:GetEnemyPlaneData(6), bag:GetEnemyShipSkinItemData(7)
            bag:ClearEnemyLists()
            return function()
              local own = bag:GetGunItemData(990).GunId
              bag:RemoveGun(990)
              return ("%d, %s %s %s %s"):format(own, gun ~= nil, piece ~= nil, plane ~= nil, paint ~= nil)
            end
            """
        ),
        (
            "bought",
            """
            local row, heard = tables:UnionShop():GetItemByIndex(0)
            data.unionShopDataMgr:Init(game.JsonData.Parse(('{"unionshop_commodity_list":[{"id":%d,"remain_num":1}]}'):format(row.Id)))
            hotfix.patch(game.GuildDataManager, "get_UnionCoin", function() return row.Cost end)
            hotfix.patch(game.UnionShopRequest, "Buy", function(self, id) heard = id == row.Id and "bought" end)
            local page = part(game.SceneObject("Page"), game.UIShopBuyUnionShopWindow)
            page:OnBuyConfirmClick(row.Id)
            page:OnBuyConfirmClick(0)
            page.Object:Destroy(0)
            return heard
            """
        ),
    ];
}
