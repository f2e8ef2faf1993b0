/*
 * Pairs Lua scripts about the port's buildings, island, main window and timed cards with the text
 * that each has to answer. Call hands a row's script to Ask, which puts the Prelude before it,
 * runs it in a new LuaState and turns the answer into text for an exact comparison. The Lua locals
 * of a row end with its state, but the rows share one running game, so what they change in its
 * data can reach later rows. The scripts need a filled port, since they take the first dock,
 * command post and island without a check.
 */
namespace Saltmere.Game.Tests.Road.Names;

public sealed partial class NamesTests
{
    /// <summary>
    /// The dock's own cell counts as free only where the dock is passed as the one to leave out, so
    /// berths contain it and water does not. A script that answers a function has it called after
    /// 0.2 seconds of play, which gives the warehouse window time to start before its cell is used.
    /// Patches catch a call's arguments in place of its work: 77 is the id that reaches
    /// DirectUpgrade. The length of "Ann" is taken before GetLength is patched to 0, which leaves
    /// 14. The cards end at now + 900, and Init takes two kinds of card or a bare end time.
    /// </summary>
    private static readonly (string, string)[] HomePort =
    [
        (
            "true true false",
            """
            local loader, check = find("BuildLoader"), game.BuildCheck.Instance
            local islands, builds = loader:GetIslandList(), loader:GetBuildList()
            local dock = loader:GetBuildByType(game.BUILD_TYPE.DOCK)[0]
            local berths = check:GetDockCanBuildPosListExcludeOther(islands, builds, dock)
            local water = check:GetWaterMineCanBuildPosListExcludeOther(islands, builds, nil)
            return ("%s %s %s"):format(berths:Contains(dock.Cell), water.Count > 0, water:Contains(dock.Cell))
            """
        ),
        (
            "10012",
            """
            local post = find("BuildLoader"):GetBuildByType(game.BUILD_TYPE.COMMAND_POST)[0]
            return find("MainSceneGestureManager"):GetBuild(post.BuildSceneObject.Position).BuildType
            """
        ),
        (
            "90 90, true",
            """
            local post = find("BuildLoader"):GetBuildByType(game.BUILD_TYPE.COMMAND_POST)[0]
            local lt, lb, rt, rb, middle = post:LT(), post:LB(), post:RT(), post:RB(), post:Position()
            return ("%d %d, %s"):format(rb.x - lt.x, rt.y - lb.y, lb.x < middle.x and middle.y < lt.y)
            """
        ),
        (
            "true true",
            """
            local island = find("BuildLoader"):GetIslandList()[0]
            local lt, lb, rt, rb, middle = island:LT(), island:LB(), island:RT(), island:RB(), island:Position()
            local place = island:SceneObjectPosition()
            return ("%s %s"):format(lb.x < middle.x and middle.y < lt.y, place.x == middle.x and rt.y - rb.y == rb.x - lb.x)
            """
        ),
        (
            "false false false",
            """
            local main = find("UIMainWindow")
            return ("%s %s %s"):format(main:IsSelectBuild(), main:GetBuildInfoCtrlSelfActive(), main:GetCreateBuildActive())
            """
        ),
        (
            "77",
            """
            local asked
            hotfix.patch(game.BuildingUpgradeRequest, "DirectUpgrade", function(self, id) asked = id end)
            find("UIMainBuildListCountDownControl"):SentRequest(game.BuildQueueType.Build, 1, 77, 0)
            return asked
            """
        ),
        (
            "3, 14 left",
            """
            local length = game.UIPlayerNameChanageWindow.GetLength("Ann")
            hotfix.patch(game.UIPlayerNameChanageWindow, "GetLength", function() return 0 end)
            local window = open("uimain", "UIPlayerNameChanage", game.UIPlayerNameChanageWindow)
            window:OnInputValueChangeClick("Anna")
            return length .. ", " .. window.residueNum.Text:match("%d+") .. " left"
            """
        ),
        (
            "12K, explained",
            """
            windows:PushWindow("uiwarehouse", "UIWarehouseWindow", false)
            return function()
              local cell, heard = find("UITopPanelTempResCell")
              cell:SetResValue(12000)
              local text = cell.resValue.Text
              cell:Init()
              hotfix.patch(game.UITopPanelTempResCell, "OnDownClick", function() heard = "explained" end)
              part(cell.Object, game.ButtonItem):OnButtonClick()
              return text .. ", " .. heard
            end
            """
        ),
        (
            "true true true",
            """
            local now = game.TimeSync.Instance:GetServerTime()
            local function name(card)
              local window = open("uimain", "UINewBuffDetail", game.UINewBuffDetailWindow)
              window:Init(card, nil)
              return window.buffName.Text ~= ""
            end
            local month = game.RoleMonthCardItemData()
            month:Init(game.JsonData.Parse(('{"card_id":1,"end_time":%d}'):format(now + 900)))
            local peace = game.ShopCardItemData(tables:RoleShop():GetItemByIndex(0).Id)
            peace.EndTime = now + 900
            data.roleShopDataMgr:Init(game.JsonData.Parse(('{"tonnage_card_end_time":%d}'):format(now + 900)))
            return ("%s %s %s"):format(name(month), name(peace), name(now + 900))
            """
        ),
    ];
}
