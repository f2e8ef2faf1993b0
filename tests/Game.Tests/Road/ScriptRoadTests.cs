using Saltmere.Game.Lua;
using Saltmere.Game.UI;
using Saltmere.HotFix;

namespace Saltmere.Game.Tests.Road;

/// <summary>What the game's operators do with scripts while it runs.</summary>
public sealed class ScriptRoadTests(ScriptRoadTests.Port port) : IClassFixture<ScriptRoadTests.Port>
{
    private const string Prelude = """
        aux, tables = game.HotLuaAux, game.ConfigManager.GetInstance()
        function part(object, class) return aux.GetOrAddComponent(object, class) end

        """;

    [Theory]
    [InlineData(
        """{"a":5,"b":"x","c":true,"d":0.5,"e":[7,"y"]}""",
        """
            local made, list = aux.JsonObjectCreate(), aux.JsonArrayCreate()
            made["a"] = 5
            made["b"] = "x"
            made["c"] = true
            made["d"] = 0.5
            list:Add(7)
            list:Add("y")
            made["e"] = list
            seen = made:ToJson()
            """
    )]
    [InlineData(
        "3 true true",
        """
            local manager = game.UIExpeditionManager.GetInstance()
            manager:SetNowOperationExpeditionBaseId(3)
            hotfix.patch(game.ExpeditionDataManager, "GetOpenedExpeditionBaseNum", function() return 7 end)
            seen = ("%d %s %s"):format(manager:GetNowOperationExpeditionBaseId(), manager.IsExpeditionoOpen(), manager:IsOpenSceneOk())
            """
    )]
    [InlineData(
        "level shown, 7 chosen",
        """
            local captain, shown = game.CaptainItemData(), ""
            captain.CaptainId = 7
            captain:SetAtrre(tables:Captain():GetItemByIndex(0).Id, 1)
            hotfix.patch(game.UICommandPostCaptainInfoNew, "CheckLevelEXP", function() shown = "level shown, " end)
            local window = game.UICommandPostDataCtrl.OpenCaptain()
            window:SetCaptainDataNew(captain, true, true, function(id) seen = shown .. id .. " chosen" end, nil)
            local panel = part(window.Object:Find("Window/Dym"), game.UICommandPostCaptainInfoNew)
            part(panel.Image_ButtonPar:Child(0), game.Button):Click()
            """
    )]
    [InlineData(
        "DecompositionCellA",
        """
            local window = game.UIManager.Instance:PushWindow("uicommand", "UISailorDecompositionWindow", false)
            local cell = part(window:Find("Box/Kinds/DecompositionCellA"), game.UIcommandDecompositionCell)
            cell.ButtonSellect = function(button) seen = button.Name end
            cell:OnButtonSellect()
            """
    )]
    [InlineData(
        "refused",
        """
            local request = game.SailorRequest()
            request.OnError = function() seen = "refused" end
            request:Upgrade(1)
            """
    )]
    [InlineData(
        "[1,2] 0, [3] 0, 8",
        """
            local ships, waves, guides = game.ConfigCarbonShip(), game.ConfigWaveShip(), game.ConfigGuide()
            ships:LoadFromConfig("h\nh\n5,0,,1,6,2,0,0,1,0,1,90,[1^^2]")
            waves:LoadFromConfig("h\nh\n5,0,,6,9,0,0,0,0,[3]")
            guides:LoadFromConfig("h\nh\n5,0,,1,1,1,1,1,1,1,a,b,0,0,[],[],0,0,0,0,p,0,,0,0,s,r,u,[],0,8")
            local ship, wave, guide = ships:GetItem(5, 0), waves:GetItem(5, 0), guides:GetItem(5, 0)
            seen = ("%s %d, %s %d, %d"):format(ship.ShipPath:ToJson(), ship.HpPercent, wave.ShipPath:ToJson(), wave.HpPercent,
              guide.PreGuide)
            """
    )]
    [InlineData(
        "1 6, 1 4",
        """
            local levels = game.ConfigBuildLevelService.Instance
            seen = ("%d %d, %d %d"):format(levels:GetBuildNumber(10006, 1), levels:GetBuildNumber(10006, 30),
              levels:GetCanCreateIslandNum(1), levels:GetCanCreateIslandNum(30))
            """
    )]
    [InlineData(
        "used by 0",
        """
            local ship = game.ShipItemData()
            ship:InitEnemy(game.JsonData.Parse('{"ship_id":900,"torpedo_list":[{"gun_id":77,"type":1}]}'))
            seen = "used by " .. game.BagBeenUsedManager.Instance:IsGunBeenUsed(77)
            """
    )]
    [InlineData(
        "asked",
        """
            local own = game.DataPool.Instance.guildCorpsDataMgr.ID
            hotfix.patch(game.GuildCorpsRequest, "Info", function() seen = "asked" end)
            game.CorpsPush.OnCorpsOwnFleet(game.JsonData.Parse('{"corps_list":{"1":' .. own .. '}}'))
            """
    )]
    [InlineData(
        "1 row",
        """
            game.UIArmsSellCommonWindow.OpenBreakdown(2, { tables:Gun():GetItemByIndex(0).Id }, function() end)
            local window = part(game.UIManager.Instance:GetTopWindowSceneObject(), game.UIArmsSellCommonWindow)
            window:InitWindownData()
            seen = window.listPanel.ChildCount .. " row"
            """
    )]
    [InlineData(
        "over",
        """
            local ship, manage = game.DataPool.Instance.shipDataMgr.ListShipItem[0], game.UIShipAssembleManage.Instance
            local time = game.TimeSync.Instance:GetServerTime() + 3
            ship:GetSkinData():Init(game.JsonData.Parse(('{"type":%d,"end_time":%d}'):format(tables:ShipSkin():GetItemByIndex(0).Id, time)))
            manage.ShipId, manage.NowType = ship.ShipId, 8
            local window = game.UIManager.Instance:PushWindowWithBlueprint(game.UIDefine.UIShipAssemble, false)
            manage.OnSkinEndTimeEvent = function() seen = "over" end
            part(window:Find("Places/Boxes"), game.UIShipAssembleBoxControl):InitBoxInfo()
            """
    )]
    [InlineData(
        "more room",
        """
            hotfix.patch(game.UIWarehouseWindow, "OnBuySpaceClick", function() seen = "more room" end)
            local window = game.UIManager.Instance:PushWindow("uiwarehouse", "UIWarehouseWindow", false)
            local room = part(window:Find("Space"), game.UIWarehouseSpaceControl)
            aux.StartRoutine(function()
              room:OnClick()
              return seen and -1 or 1
            end, {})
            """
    )]
    [InlineData(
        "1 offer",
        """
            hotfix.patch(game.ConfigGiftShopService, "GetGiftGroup", function() return 1 end)
            local window = game.UINewShopWindow.ShowShopTab(6)
            window:InitShopData(game.JsonData.Parse('[{"id":21,"subid":1,"end_time":9}]'))
            seen = game.DataPool.Instance.shopDataMgr:GetShopTimeInfo().Count .. " offer"
            """
    )]
    [InlineData(
        "refused",
        """
            local words = game.BlockWordManager.Instance
            words:SetBlockWordName({ "barnacle" })
            words:InitBlockWordMgr()
            aux.StartRoutine(function()
              if words.isBuilding then return 1 end
              seen = words:CheckNameBlock("barnacle bill") and "refused" or "taken"
              return -1
            end, {})
            """
    )]
    [InlineData(
        "gun 4 off",
        """
            local manage = game.UIShipAssembleManage.Instance
            manage.ShipId, manage.NowType = game.DataPool.Instance.shipDataMgr.ListShipItem[0].ShipId, 1
            hotfix.patch(game.ShipAssembleEquipBoxManage, "InitMainGunBoxData", function(self)
              local box = self.BoxConterl:GetBoxCell(1)
              box.TagUser, box.Quality, box.IsClick, box.IsLock = 4, 2, true, false
            end)
            local window = game.UIManager.Instance:PushWindowWithBlueprint(game.UIDefine.UIShipAssemble, false)
            local boxes = part(window:Find("Places/Boxes"), game.UIShipAssembleBoxControl)
            boxes.OnEquipBoxEvent = function(id, isOn) seen = "gun " .. id .. (isOn and " on" or " off") end
            boxes:InitBoxInfo()
            aux.StartRoutine(function()
              part(boxes:GetBoxCell(1).Object, game.Button):Click()
              return seen and -1 or 1
            end, {})
            """
    )]
    [InlineData(
        "day 2 of a fort of level 3, 0 lines",
        """
            local guild = game.GuildDataManager()
            guild:UpdateBuild(game.JsonData.Parse('{"build_list":{"10001":{"lv":3}}}'))
            hotfix.patch(game.UINewActivityWindow, "InitCellInfo", function(self, cell, day)
              seen = ("day %d of a fort of level %d, %d lines"):format(day, guild.BuildList[0].Lv, guild.GuildLogItemDataList.Count)
            end)
            hotfix.patch(game.UINewActivityWindow, "moveGroup", function(self) self:InitCellInfo(self.Object, 2, nil) end)
            local news = game.UIManager.Instance:PushWindow(game.AssetFamilyName.UINEWS, "UINewsWindows", false)
            part(news, game.UINewActivityWindow):moveGroup()
            """
    )]
    [InlineData(
        "all told",
        """
            local told = ""
            for step, word in pairs { Begin_InitAllBuildList = "begun ", CallCB_InitAllBuildList = "filled ", OnBuildChange = "changed " } do
              hotfix.patch(game.BuildLoader, step, function() told = told .. word end)
            end
            game.SceneManagerEx.Instance:LoadScene(game.AssetFamilyName.SCENE_MAIN, false)
            aux.StartRoutine(function()
              if not told:find("begun .*filled ") then return 1 end
              game.DataPool.Instance.buildDataMgr:Init(game.JsonData.Parse("{}"))
              seen = told:find("filled .*changed ") and "all told"
              return seen and -1 or 1
            end, {})
            """
    )]
    [InlineData(
        "9 told",
        """
            local data, told = game.DataPool.Instance, 0
            for manager, notice in pairs {
              resIslandDataMgr = "CallCB_ResIslandDataAnalysis", pvpIslandDataMgr = "CallCB_PvpIslandData",
              technologyDataMgr = "CallCB_TechnologyDataAnalysis", skillDataMgr = "CallCB_SkillData",
              expeditionDataMgr = "CallCB_OnExpedDitionChange", carbonDataMgr = "CallCB_CarbonData",
              captainDataMgr = "CallCB_CaptainDataAnalysis", sailorDataMgr = "CallCB_SailorDataAnalysis",
              guildDataMgr = "CallCB_GuildDataAnalysis",
            } do
              local class = manager:sub(1, 1):upper() .. manager:sub(2):gsub("Mgr$", "Manager")
              hotfix.patch(game[class], notice, function() told = told + 1 end)
              data[manager]:Init(nil)
            end
            seen = told .. " told"
            """
    )]
    [InlineData(
        "*** barnacles *****, true false true",
        """
            local words = game.BlockWordManager.Instance
            words:SetBlockWordChat({ "eel" })
            words:AddChatAndNameTfKey({ "squid" })
            words:AddNameTfKey({ "whelk" })
            local text = words:ReplaceNameTf(words:ReplaceChatAndNameTf(words:ReplaceBlockWordChat("eel barnacles squid", 42), 42), 42)
            seen = ("%s, %s %s %s"):format(text, words:CheckNameTf("whelks"), words:CheckNameTf("squid"), words:CheckChatAndNameTf("squid"))
            """
    )]
    [InlineData(
        "down up",
        """
            local button, done = game.SceneObject("Button"), {}
            game.TransformExtension.GetTriggerOnDown(button, function() done[1] = "down" end)
            game.TransformExtension.GetTriggerOnUp(button, function() done[2] = "up" end)
            local listener = game.EventTriggerListener.Get(button)
            listener.OnDown(button)
            listener.OnUp(button)
            seen = table.concat(done, " ")
            """
    )]
    [InlineData(
        "shown, hidden",
        """
            local updates = game.AppFacade.instance:GetUpdateManager()
            updates:ShowUpdatePanelAndRegisterListener()
            local shown = updates.update_panel.panel
            updates:HideUpdatePanelAndRemoveListener()
            aux.StartRoutine(function()
              if not shown.IsDestroyed then return 1 end
              seen = "shown, hidden"
              return -1
            end, {})
            """
    )]
    [InlineData(
        "560, then 1 child",
        """
            local strip = game.SceneObject("Strip", game.UIManager.Instance:GetCurrentCanvas().Object)
            local rows = game.SceneObject("Rows", strip)
            local row = game.SceneObject("Row", rows)
            part(row, game.Image)
            part(game.SceneObject("ExImage_icon", row), game.ExImage)
            local reward, place = tables:RankReward():GetItemByIndex(0), game.ArenaBaseInfo(game.JsonData.Parse("{}"))
            reward = reward:Clone()
            reward.RankNum = 7
            part(strip, game.UICompetitionRankRewardItem):ShowRankRewards({ reward }, 10, place, nil)
            seen = ("%d, then %d child"):format(row.Rect.AnchoredPosition.X, rows.ChildCount)
            strip:Destroy(0)
            """
    )]
    [InlineData(
        "copied",
        """
            local port = game.UIManager.Instance:GetTopWindowSceneObject()
            port:Clone(port.Parent):DestroyNow()
            seen = "copied"
            """
    )]
    public void A_script_does_what_it_was_promised(string expected, string script)
    {
        using var lua = new LuaState(GameClasses.All, canPatch: true);
        lua.Run(Prelude + script, "script");
        port.Game.Await(() => lua["seen"] != null, expected);
        Assert.Equal(expected, lua["seen"]);
        UIManager.Instance.PopToTopWindow();
    }

    /// <summary>One game for all that its port is enough for.</summary>
    public sealed class Port : IDisposable
    {
        public Port() => Game.AwaitPort();

        public WholeGame Game { get; } = new();

        public void Dispose() => Game.Dispose();
    }
}
