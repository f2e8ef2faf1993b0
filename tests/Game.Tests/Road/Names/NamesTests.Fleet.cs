/*
 * Pairs Lua scripts with their expected answers for the dock, ship fitting, warehouse, improvement
 * and fleet windows. They work on the player's real lists, mostly on the first ship or gun, so
 * these must not be empty. Where a window needs time, the script returns a function with its next
 * step. Some state outlives a window, so scripts put it back: NowOpScene, which is kept in
 * UIDockManger.Instance, returns to Main, guns 990 and 991 are removed, and the fleet script goes
 * back to scene_main.
 */
namespace Saltmere.Game.Tests.Road.Names;

public sealed partial class NamesTests
{
    /// <summary>
    /// The fleet script polls: look returns itself until the fleet's control and window are found,
    /// and back does so until the port is loaded, only then giving the answer. Its patch counts a
    /// load and calls hotfix.own to do the real work; one direct call and one through SetShip make
    /// "2 models". In "1 0, 0/1", a second click on the same gun drops it and row 900 adds nothing.
    /// In "1 row, 1,500", the zero amount gets no row. For "comes, goes", pairs promises no order,
    /// so the order comes from the two Play calls.
    /// </summary>
    private static readonly (string, string)[] Fleet =
    [
        (
            "2",
            """
            local window = open("uidock", "UIDockWindow", game.UIDockWindow)
            window.NowOpScene = game.UIDockManger.OpenScene.Union
            local whose = game.UIDockManger.Instance.NowOpScene
            window.NowOpScene = game.UIDockManger.OpenScene.Main
            return whose
            """
        ),
        (
            "her, her class, her captain, her picture",
            """
            windows:PushWindow("uifleet", "UIShipFleetBoard", false)
            return function()
              local place, ship, told = find("UIShipFleetItem"), data.shipDataMgr.ListShipItem[0], {}
              place:SetShipID(ship.ShipId)
              told[1] = place:GetID() == ship.ShipId and "her"
              told[2] = place:GetShipType() == ship.Type and "her class"
              told[3] = place:GetCaptainType() == data.captainDataMgr:GetCaptainType(ship.Captain) and "her captain"
              told[4] = place:GetSprite() and "her picture"
              return table.concat(told, ", ")
            end
            """
        ),
        (
            "10018 / without spaces",
            """
            local port = find("BuildLoader"):GetBuildByType(game.BUILD_TYPE.MILITARY_AIRPORT)[0]
            local window = open("uimilitaryport", "UIMilitaryPort", game.UIMilitaryPortWindow)
            window.BuildId, window.BuildType = port.BuildId, port.BuildType
            local berths = window.groupControl
            berths.BuildId = port.BuildId
            berths:InitUpdate()
            local short = berths.costValue.Text:match(" / ")
            berths:InitUpdate(port.BuildId)
            return window.BuildType .. short .. (berths.costValue.Text:find(" ") and "with" or "without") .. " spaces"
            """
        ),
        (
            "all heard",
            """
            local window, missing = open("uishipdisposition", "UIShipDisposition", game.UIShipDisposition), {}
            window:ShowShip(data.shipDataMgr.ListShipItem[0])
            hotfix.patch(game.ClickPacing, "IsDue", function() return true, 0, 0 end)
            for name, button in pairs {
              OnLeft = window.LeftBtn, OnRight = window.RightBtn, OnChangeName = window.ChangeBtn, OnBtnSellClick = window.SellBtn,
              OnStartRepairClick = window.RepairBtn, OnFastRepairClick = window.FastRepairBtn, OnOneKeyArmed = window.OneKeyArmedBtn,
              OnOneKeyUninstall = window.OneKeyUninstallBtn,
            } do
              missing[name] = true
              hotfix.patch(game.UIShipDisposition, name, function() missing[name] = nil end)
              button.Clicked:Raise()
            end
            return next(missing) or "all heard"
            """
        ),
        (
            "all heard",
            """
            local window, missing = open("uishipdisposition", "UIShipDisposition", game.UIShipDisposition), {}
            for index, name in pairs {
              [0] = "OnCaption", [2] = "OnMainGun", [3] = "OnSecondaryGun", [4] = "OnTorpedo", [5] = "OnPlane", [6] = "OnShipEquip",
            } do
              missing[name] = true
              hotfix.patch(game.UIShipDisposition, name, function() missing[name] = nil end)
              part(window.MiddleObject:Child(index), game.UIShipDispositionButton).OnClickAction()
            end
            return next(missing) or "all heard"
            """
        ),
        (
            "fits 77, comes, goes",
            """
            local dock, ship, fitted = open("uishipdisposition", "UIShipDisposition", game.UIShipDisposition), data.shipDataMgr.ListShipItem[0]
            dock:ShowShip(ship)
            dock:OnMainGun()
            return function()
              local strip, moves = find("UIShipDispositionDetail").TableView, ""
              hotfix.patch(game.ItemProcess, "EquipmendRequest", function(self, id, gun) fitted = id == ship.ShipId and gun end)
              strip:SendRequest(77)
              strip:ReloadData()
              for move, word in pairs { TableViewEnter = "comes", TableViewExit = "goes" } do
                hotfix.patch(game.UIShipDispositionTableViewAnimation, move, function() moves = moves .. ", " .. word end)
              end
              strip:PlayEnterAnimation()
              strip:PlayExitAnimation()
              return function() return "fits " .. fitted .. moves end
            end
            """
        ),
        (
            "named, closed",
            """
            local window, heard = open("uishipdisposition", "UIShipDispositionDetail", game.UIShipDispositionDetail)
            hotfix.patch(game.ShipCare, "Rename", function() heard = "named" end)
            window:ChangName()
            window:Close()
            return heard .. ", " .. (windows:GetTopWindowSceneObject() ~= window.Object and "closed" or "open")
            """
        ),
        (
            "2/3",
            """
            local window = open("uishipdisposition", "UIShipDisposition", game.UIShipDisposition)
            local place = part(window.MiddleObject:Child(2), game.UIShipDispositionButton)
            place:SetInfo(2, 3, 9, { 1, 4 }, false)
            return place.Num.Text
            """
        ),
        (
            "Buy it true, false",
            """
            local function show(title, isShown)
              local window = open("uiwarehouse", "UISkinInfo", game.UISkinInfoWindow)
              window.SkinId, window.iOpenType = tables:ShipSkin():GetItemByIndex(0).Id, game.UISkinInfoWindow.OpenType.Shop
              window.BtnTitle, window.IsShowBtn = title, isShown
              return window.btnConfirm.Object
            end
            local first, second = show("Buy it", true), show("", false)
            return function() return ("%s %s, %s"):format(part(first:Find("Text"), game.Label).Text, first.IsActive, second.IsActive) end
            """
        ),
        (
            "9 3 ShipEquipTpyeBtnIcon03",
            """
            local manage = game.UIShipAssembleManage.Instance
            windows:PushWindowWithBlueprint(game.UIDefine.UIShipAssemble, false)
            local kinds = find("UIShipAssembleEquipBoxControl")
            kinds.BoxControl.ShipId, manage.NowType, kinds.NowType = 9, 3, 3
            return ("%d %d %s"):format(manage.ShipId, kinds.BoxControl.NowType, part(kinds.btn.Object:Find("Icon"), game.Image).Sprite.Name)
            """
        ),
        (
            "1",
            """
            local model = part(game.SceneObject("Ship"), game.UIAssemblyShipModelController)
            model.NowOpenType = 1
            model.Object:Destroy(0)
            return model.NowOpenType
            """
        ),
        (
            "1 row, 1,500",
            """
            local window = open("uifactory", "UIArmsSellCommon", game.UIArmsSellCommonWindow)
            window:SetResInfo("MainResourceIconGold", 1500)
            window:SetResInfo("MainResourceIconOil", 0)
            local list = window.listPanel
            return ("%d row, %s"):format(list.ChildCount, part(list:Child(0):Find("Value"), game.Label).Text)
            """
        ),
        (
            "true nil, nil true, heard",
            """
            local ship, gun, heard = data.shipDataMgr.ListShipItem[0].ShipId, data.bagDataMgr.ListGunsItem[0].GunId
            local function improve(kind, id)
              game.UIAllModifyWindow.Open(kind, id)
              return part(windows:GetTopWindowSceneObject(), game.UIAllModifyWindow)
            end
            local first, second = improve(game.BagType.Type.Ship, ship), improve(game.BagType.Type.Gun, gun)
            hotfix.patch(game.UIAllModifyWindow, "SetShipDisplayData", function(self, data) heard = data.ShipId == ship and "heard" end)
            improve(game.BagType.Type.Ship, ship)
            return ("%s %s, %s %s, %s"):format(first.ShipItemData.ShipId == ship, first.BagAllItemData, second.ShipItemData, second.BagAllItemData.Id == gun, heard)
            """
        ),
        (
            "2 1",
            """
            game.UIAllModifyWindow.Open(game.BagType.Type.Gun, data.bagDataMgr.ListGunsItem[0].GunId)
            local materials = find("UIAllEquipModifyBottomCtrl")
            materials:SelectCell(5, 1, 0, true)
            materials:SelectCell(6, 1, 1, true)
            local both = materials.chosen.Count
            materials:SelectCell(5, 1, 0, false)
            return both .. " " .. materials.chosen.Count
            """
        ),
        (
            "1 0, 0/1",
            """
            local gun = tables:Gun():GetItemByIndex(0).Id
            data.bagDataMgr:Init(game.JsonData.Parse(('{"gun_list":[{"gun_id":990,"type":%d},{"gun_id":991,"type":%d}]}'):format(gun, gun)))
            local window = open("uiwarehouse", "UIShipModifyWarehouse", game.UIWarehouseWindow)
            return function()
              window.typeControl.listData[0]:InvokeClick()
              return function()
                local picker, heard = find("UIShipModifyWeaponWareHou")
                picker:OnItemClick(0, 1)
                local one = picker.current_list.Count
                picker:OnItemClick(0, 1)
                picker:OnItemClick(900, 0)
                hotfix.patch(game.MaterialPicker, "OnItemClick", function(self, row, index) heard = row .. "/" .. index end)
                local cell = picker.tableView:GetCellAtRow(0).All_CellData_List[1]
                cell.ClickAction(cell)
                for id = 990, 991 do data.bagDataMgr:RemoveGun(id) end
                return ("%d %d, %s"):format(one, picker.current_list.Count, heard)
              end
            end
            """
        ),
        (
            "2 3 4, 2 models, her class, off true, 4 parts, in the fleet",
            """
            game.WayBack.Go("scene_fleet", nil)
            local ship, answer = data.shipDataMgr.ListShipItem[0]
            local function back() return find("BuildLoader") and find("UIMainWindow") and answer or back end
            local function look()
              local fleet, window = find("FleetShipMoveControl"), find("UIShipFleetWindow")
              if not fleet or not window then return look end
              local place, models, parts = fleet.Items[0], 0, 0
              fleet.CurrentMoveShipType, fleet.currentMoveShipPosition, fleet.islandId = 2, 3, 4
              hotfix.patch(game.FleetShipMoveControl, "LoadShipTransform", function(id)
                models = models + (id == ship.ShipId and 1 or 0)
                return hotfix.own(game.FleetShipMoveControl, "LoadShipTransform", id)
              end)
              fleet:LoadShipTransform(ship.ShipId):Destroy(0)
              place:ClearTransform()
              place:SetShip(ship)
              local class = place:GetShipTransform() and place:GetShipType() == ship.Type and "her class"
              fleet:DisableFinger()
              local finger = fleet.finger.Enabled and "on" or "off"
              fleet:EnableFinger()
              local plate = place.insUIInfoTrans
              for get, field in pairs { GetShipTypeControl = "ShipLevelInfo", GetImageUse = "Imguse", GetCaptainImage = "captainImage", GetSlider = "slider" } do
                parts = parts + (plate[get](plate) == plate[field] and 1 or 0)
              end
              local isIn = window.shipFleetMoveControl == fleet and find("UIShipFleetListBase"):IsShipUsing(ship.ShipId)
              answer = ("%d %d %d, %d models, %s, %s %s, %d parts, %s"):format(fleet.CurrentMoveShipType, fleet.currentMoveShipPosition, fleet.islandId,
                models, class, finger, fleet.finger.Enabled, parts, isIn and "in the fleet")
              game.WayBack.Go("scene_main", nil)
              return back
            end
            return look
            """
        ),
    ];
}
