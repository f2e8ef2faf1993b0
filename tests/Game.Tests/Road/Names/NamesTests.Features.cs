/*
 * Pairs Lua scripts with their expected answers for guild, study, expedition, achievement,
 * factory, mail and guide code. A script that opens a window often returns a function holding the
 * rest of its work, and the mail script returns a second one from within the first, so that the
 * window can settle between the steps. Answers are joined from parts, which lets a wrong one show
 * which part failed. Objects made by hand are destroyed and the added product is removed from the
 * shared list before the script answers.
 */
namespace Saltmere.Game.Tests.Road.Names;

public sealed partial class NamesTests
{
    /// <summary>
    /// In "all heard" scripts each handler's name is put in missing and its patch takes it out;
    /// next(missing) is nil when all ran, else it names one that did not. ClickPacing.IsDue is
    /// patched to true so that raised clicks are not held back. In "7 8, 0 1", the later nil calls
    /// must leave the lists as they were, and [0,1], the second entry, is read under key 2, as keys
    /// start at 1. In the mail script, look reports the topmost child of contentPanel, or "list"
    /// once none is left.
    /// </summary>
    private static readonly (string, string)[] Features =
    [
        (
            "Reef, Shoal; SEA, BAY",
            """
            local function edit(template, class, given, callback, text, other)
              local window, heard = open("uiunion", template, class)
              window[given], window[callback] = text, function(new) heard = new end
              return function()
                local first = window.m_inputField.Text
                window.OnEdited(other)
                return first .. ", " .. heard
              end
            end
            local name = edit("UIGuildEditName", game.UIGuildEditNameWindow, "NameString", "OnEditNameCallback", "Reef", "Shoal")
            local code = edit("UIGuildEditCode", game.UIGuildEditCodeWindow, "CodeString", "OnEditCodeCallback", "SEA", "BAY")
            return function() return name() .. "; " .. code() end
            """
        ),
        (
            "1 2 3 4 5",
            """
            local technology = game.TechnologyItemData()
            technology:Init(1, 2, 3, 4, 5)
            return ("%d %d %d %d %d"):format(technology.ID, technology.Lv, technology.UpEndTime, technology.iTechnologyType, technology.UnionHelpTimes)
            """
        ),
        (
            "0 12100 12200 12300 12400 12800 12900 13000 13100",
            """
            local ids = {}
            for index, name in ipairs {
              "Unknown", "StrategicBombingNum", "StrategicBombingHurt", "DiveBombingNum", "DiveBombingHurt", "SingleShipRepairHp",
              "SingleShipCDTime", "EmergencyRepairHp", "EmergencyRepairTime",
            } do ids[index] = game.SkillType[name] end
            return table.concat(ids, " ")
            """
        ),
        (
            "True",
            """
            local window = open("uitacticalcenter", "UITacticalCenterFastStudy", game.UITacticalCenterFastStudyWindow)
            window.SkillId, window.IsStudy, window.NowType = game.SkillType.StrategicBombing, true, 1
            return function() return windows:GetTopWindowSceneObject() == window.Object and window.WholeTime > 0 end
            """
        ),
        (
            "false, again",
            """
            local window, heard = open("uitacticalcenter", "UITacticalCenter", game.UITacticalCenterMainWindow)
            return function()
              window:OnStudyConfirmClick(5)
              local isInStudy = window.bottomPanel.IsActive
              hotfix.patch(game.UITacticalCenterMainWindow, "OnStudyConfirmClick", function() heard = "again" end)
              window:OnSkill()
              return ("%s, %s"):format(isInStudy, heard)
            end
            """
        ),
        (
            "uiexpeditionrewardwindows uiexpeditionspoilswindows",
            """
            local window, opened = part(game.SceneObject("Expedition"), game.UIOnAnExpeditionWindow), {}
            local reply = game.RequestData(200, nil, game.JsonData.Parse('{"reward_list":[{"reward_type":1,"reward_num":5}]}'))
            for index, show in ipairs { "OpenFinishedUI", "OpenSpoilUI" } do
              window[show](window, reply)
              opened[index] = windows:GetTopWndName()
            end
            window.Object:Destroy(0)
            return table.concat(opened, " ")
            """
        ),
        (
            "true, 391",
            """
            local window, heard = part(game.SceneObject("Fleet"), game.UICompetitionShipFleetWindow)
            local isValid = window:IsGroupValid()
            hotfix.patch(game.UICompetitionShipFleetWindow, "IsGroupValid", function() return false end)
            hotfix.patch(game.UITipUtil, "ShowEx", function(text) heard = text end)
            window:SaveFleet(nil)
            window.Object:Destroy(0)
            return ("%s, %s"):format(isValid, heard)
            """
        ),
        (
            "7 8, 0 1",
            """
            local stages = game.CarbonDataManager()
            local function values(text) return game.JsonUtil.GetObjAsHash(game.JsonData.Parse(text)) end
            stages:InitCarbonList(values('[{"carbon_id":7},{"carbon_id":8}]'))
            stages:InitRewardState(values("[[1],[0,1]]"))
            stages:InitCarbonList(nil)
            stages:InitRewardState(nil)
            local boxes = stages:GetCarbonRewardStateDic()[2]
            return ("%d %d, %d %d"):format(stages.ListCarbonId[0], stages.ListCarbonId[1], boxes[0], boxes[1])
            """
        ),
        (
            "2 3 1, all heard, closed",
            """
            local window, shown, missing = open("uitask", "UIAchievement", game.UIAchievementWindow), {}, {}
            return function()
              local tabs = { "OnTabActivityButtonClicked", "OnTabDaryCheckIn", "OnTabAchievementButtonClicked" }
              local buttons = { window.m_TabForActivity, window.m_TabForDaryCheckIn, window.m_TabForAchievement }
              for index, name in ipairs(tabs) do
                window[name](window)
                shown[index] = window.m_CurTab
              end
              hotfix.patch(game.ClickPacing, "IsDue", function() return true, 0, 0 end)
              for index, name in ipairs(tabs) do
                missing[name] = true
                hotfix.patch(game.UIAchievementWindow, name, function() missing[name] = nil end)
                buttons[index].Clicked:Raise()
              end
              window:OnCloseButtonClicked()
              return ("%s, %s, %s"):format(table.concat(shown, " "), next(missing) or "all heard", windows:GetTopWindowSceneObject() ~= window.Object and "closed")
            end
            """
        ),
        (
            """3 {"a":1}""",
            """
            game.UIMainWindow.OpenFactory(game.FactoryType.ArmsFactory)
            return function()
              local slot, heard = find("UIFactoryArmsCell")
              slot.OnConfirmBuildingEvent = function(kind, number, body) heard = kind .. " " .. body:ToJson() end
              slot:OnConfirmBuildClick(3, game.JsonData.Parse('{"a":1}'))
              return heard
            end
            """
        ),
        (
            """{"a":1} 77""",
            """
            game.UIMainWindow.OpenFactory(game.FactoryType.ShipFactory)
            return function()
              local slots, drawn, sent, shown = find("UIFactoryShipControl"), game.BagUnfinishProductItemData()
              hotfix.patch(game.ShipProductRequest, "Product#1", function(self, body) sent = body:ToJson() end)
              hotfix.patch(game.UIFactoryLottery, "ShowReward", function(self, id) shown = id end)
              slots:OnConfirmBuildingClick(1, game.JsonData.Parse('{"a":1}'), game.JsonData.Parse("[]"))
              drawn.ProductId = 77
              data.shipDataMgr.ListUnfinishShipProduct:Add(drawn)
              slots:DisPlayerLottery(9, 77, nil)
              data.shipDataMgr.ListUnfinishShipProduct:Remove(drawn)
              return sent .. " " .. shown
            end
            """
        ),
        (
            "Collect",
            """
            local window = open("uifactory", "UIFactoryViewInfoPanel", game.UIFactoryInfoPanelWindow)
            window:SetBtnTitle("Sell", "Collect")
            return part(window.btnTake.Object:Find("Cost/Text"), game.Label).Text
            """
        ),
        (
            "PrivateContent ReportContent RewardContent SystemContent Send PrivateContent list, false true false, closed",
            """
            local window, opened = open("uimail", "UIMailWindow", game.UIMailWindow), {}
            return function()
              local screen = window.Screen
              local function look()
                local over = screen.contentPanel
                opened[#opened + 1] = over.ChildCount > 0 and over:Child(over.ChildCount - 1).Name:match("UIMail(%a+)Window") or "list"
              end
              for _, show in ipairs { "OnReadPrivateClick", "OnReportContentWindow", "OnRewardContentWindow", "OnSystemMailReplyClick", "OnBtnWarteClick" } do
                window[show](window, 1)
                look()
              end
              window:AddChild(window:GetWindowObj("UIMailPrivateContentWindow"))
              look()
              window:OnBtnPopClick()
              window:Init()
              return function()
                look()
                window:GetMailTypeSceneObject()
                window:IsBtnShow(false)
                local state = ("%s %s %s"):format(screen.listPanel.IsActive, window.WindowEvent == screen.WindowEvent, window.IsSelecte)
                window:OnPopWindow()
                return ("%s, %s, %s"):format(table.concat(opened, " "), state, windows:GetTopWindowSceneObject() ~= window.Object and "closed")
              end
            end
            """
        ),
        (
            "false false, forgotten",
            """
            local guide, steps = game.GuideDataManager.Instance, {}
            hotfix.patch(game.GuideDataManager, "ShowNextGuideEx", function(self, isOption) steps[#steps + 1] = tostring(isOption) end)
            guide:AutoAddProcess()
            local arrow = part(game.SceneObject("Arrow"), game.GuideClick)
            arrow:Guide()
            arrow.Object:Destroy(0)
            local events = guide.guideDataEventCtrl
            events:Trigger_CanceQuitGameMessage(windows, nil)
            events:RefreshFightState(1, true, 2)
            events:ResetFightState()
            return table.concat(steps, " ") .. (events:GetFightState() and ", kept" or ", forgotten")
            """
        ),
    ];
}
