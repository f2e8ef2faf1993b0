/*
 * Pairs Lua scripts with the text that stands for their result, here for captains, sailors and the
 * command post windows. A script drives a class directly, or replaces a method with hotfix.patch
 * and records the arguments that reach it, then returns what it saw. A bare boolean is paired with
 * "True", while one put through format gives "true". The scripts share the logged-in player's
 * data, so those that change it undo that before they answer: the former captain is put back, and
 * the added captain 9001 is removed.
 */
namespace Saltmere.Game.Tests.Road.Names;

public sealed partial class NamesTests
{
    /// <summary>
    /// In "lock 5 7, unlock 5 8", StaffId 5 and the clicked skill, 7 or 8, must both reach the
    /// request; the loop index tells lock from unlock. "true, again" compares names while
    /// CaptainDataChange is still the real one, and only then patches it to see that OnCaptain
    /// passes the same captain on. In "1 row", the call with 3 adds a row and the one with 0 leaves
    /// the count at one. The script for 9001 returns a function, so its list is refreshed in a
    /// later step than the one that opens the window; the captain must stay until then.
    /// </summary>
    private static readonly (string, string)[] Crew =
    [
        (
            "fresh, then the former",
            """
            local captains = data.captainDataMgr
            local former, fresh = captains.ListCaptainItem[0], game.CaptainItemData()
            fresh.CaptainId = former.CaptainId
            fresh:SetAtrre(former.CaptainType, 1)
            captains:RefreshCaptain(former.CaptainId, fresh)
            local isFresh = captains:GetCaptainItemData(former.CaptainId) == fresh
            captains:RefreshCaptain(former.CaptainId, former)
            return (isFresh and "fresh") .. (captains:GetCaptainItemData(former.CaptainId) == former and ", then the former")
            """
        ),
        (
            "true false",
            """
            local other = game.CaptainItemData()
            other:SetAtrre(tables:Captain():GetItemByIndex(0).Id, 1)
            game.UICommandPostDataCtrl.OpenOwnCaptain():SetCaptainData(data.captainDataMgr.ListCaptainItem[0], false, nil, nil)
            local panel = find("UICommandPostCaptainInfo")
            panel:CaptainDataChange(other, false)
            panel:OnClickBtnlevelUpPanel()
            panel.UpLevelSuccessPanel:Back()
            return ("%s %s"):format(panel.Text_CaptainName.Text == other.CaptainName, panel.UpLevelSuccessPanel.Object.IsActive)
            """
        ),
        (
            "true, again",
            """
            local other, heard = game.CaptainItemData()
            other:SetAtrre(tables:Captain():GetItemByIndex(0).Id, 1)
            game.UICommandPostDataCtrl.OpenCaptain():SetCaptainDataNew(data.captainDataMgr.ListCaptainItem[0], false, true, nil, nil)
            local panel = find("UICommandPostCaptainInfoNew")
            panel:CaptainDataChange(other, false)
            local isOther = panel.Text_CaptainName.Text == other.CaptainName
            hotfix.patch(game.UICommandPostCaptainInfoNew, "CaptainDataChange", function(self, captain) heard = captain == other and "again" end)
            panel:OnCaptain()
            return ("%s, %s"):format(isOther, heard)
            """
        ),
        (
            "True",
            """
            local sailors = data.sailorDataMgr.ListSailorItem
            game.UICommandPostDataCtrl.OpenSailor():SetSailorDataNew(sailors[0], nil, nil)
            local panel = find("UICommandPostSaillorInfoNew")
            panel:CaptainDataChange(sailors[1])
            return panel.Text_CaptainName.Text == sailors[1].SailorName
            """
        ),
        (
            "true true",
            """
            local captain, ashore = game.CaptainItemData(), open("uicommand", "UICommandPostAshore", game.UICommPostWindow)
            captain.CaptainId = 9001
            captain:SetAtrre(tables:Captain():GetItemByIndex(0).Id, 1)
            data.captainDataMgr:RefreshCaptain(9001, captain)
            return function()
              local list, heard = ashore.commandPostTable
              hotfix.patch(game.UICommPostListCell, "RefreshData", function(self, entry, kind, isChosen)
                heard = ("%s %s"):format(entry.ID == list.Selected, isChosen)
              end)
              list:RefreshSelectCell()
              data.captainDataMgr:RemoveCaptain(9001)
              return heard
            end
            """
        ),
        (
            "lock 5 7, unlock 5 8",
            """
            local heard = {}
            for index, order in ipairs { "SetLikedBuff", "RemoveLikedBuff" } do
              hotfix.patch(game.CaptainRequest, order, function(self, captain, skill)
                heard[index] = ("%s %d %d"):format(index == 1 and "lock" or "unlock", captain, skill)
              end)
            end
            local captain = open("uicommand", "UICommandPostAshore", game.UICommPostWindow).infoControl.CaptainInfo
            captain.StaffId = 5
            captain:OnBuffLockClick(7)
            captain:OnBuffNoLockClick(8)
            return table.concat(heard, ", ")
            """
        ),
        (
            "1 row",
            """
            local window = open("uicommand", "UICommandPostUpgrade", game.UICommPostUpgradeWindow)
            window:SetAddInfo(1, 3, 4.5)
            window:SetAddInfo(1, 0, 4)
            return window.infoPanel.ChildCount .. " row"
            """
        ),
        (
            "FormationIconBattleship FormationTypeAircraftCarrier",
            """
            local panel = game.UICommandPostEquipShipInfoNew
            return panel.GetShipName(2) .. " " .. panel.GetShipName(5)
            """
        ),
    ];
}
