/*
 * Pairs Lua scripts with their expected answers for a running fight. Most of them look up
 * FightReplayManager or SkillItem in the scene, so a fight must be on before they run. They check
 * either a state the fight shows or that a call is passed on, by patching the method at its far
 * end and recording what arrives. The fight is shared, so what one script hides or switches off it
 * also shows again.
 */
namespace Saltmere.Game.Tests.Road.Names;

public sealed partial class NamesTests
{
    /// <summary>
    /// ShipArrive(1, 2, 3, 4, 5) becomes cid 1, ship_uid 2, carbon_stage 3, x 4 and z 5, so the
    /// keys do not stand in the order of the arguments. OpenWeather(1) lights WeatherList[0]:
    /// weathers count from 1, the list from 0. The move orders must reach as many ships as
    /// GetShips(false) holds, or the number reached is returned instead. HideDown and ShowDown are
    /// tried for real before they are patched, because afterwards they would no longer touch
    /// DownParent.
    /// </summary>
    private static readonly (string, string)[] Fights =
    [
        ("False", "return find('FightReplayManager').IsStop"),
        (
            "true [] 22",
            """
            local context = game.FightDamageManager.Instance.CommandContext
            local isSame = context == find("FightReplayManager"):GetCommandContext()
            return ("%s %s %d"):format(isSame, context.skillConsume:GetSkillConsume():ToJson(), game.HurtValueFontManager.Instance:GetFontSize(0))
            """
        ),
        (
            "true 3 4",
            """
            local heard
            hotfix.patch(game.FightConditionManager, "RefreshConditionMaxValue", function(self, isEnemy, stage, target)
              heard = ("%s %d %d"):format(isEnemy, stage, target)
            end)
            find("FightReplayManager"):RefreshCondition(true, 3, 4)
            return heard
            """
        ),
        (
            "all follow, all leave",
            """
            local fight, follow, leave = find("FightReplayManager"), 0, 0
            hotfix.patch(game.ShipBase, "ChangeToOrderMove", function() follow = follow + 1 end)
            hotfix.patch(game.ShipBase, "ChangeToDefaultAIMove", function() leave = leave + 1 end)
            fight:ChangeToOrderMoveCommand()
            fight:ChangeToDefaultMoveCommand()
            local ships = fight:GetDataSources():GetShips(false).Count
            return (follow == ships and "all follow" or follow) .. ", " .. (leave == ships and "all leave" or leave)
            """
        ),
        (
            "True",
            """
            local fight = find("FightReplayManager")
            fight.WeatherList[0]:SetActive(false)
            fight:OpenWeather(1)
            return fight.WeatherList[0].IsActive
            """
        ),
        (
            "false true, down up",
            """
            local fight, heard = find("FightReplayManager"), ""
            fight:HideDown()
            local hidden = fight.DownParent.IsActive
            fight:ShowDown()
            local shown = fight.DownParent.IsActive
            hotfix.patch(game.FightReplayManager, "HideDown", function() heard = heard .. "down" end)
            hotfix.patch(game.FightReplayManager, "ShowDown", function() heard = heard .. " up" end)
            fight:HideUI()
            fight:ShowUI()
            return ("%s %s, %s"):format(hidden, shown, heard)
            """
        ),
        (
            "True",
            """
            local fight = find("FightReplayManager")
            local bars = fight:GetDataSources():GetBloodControl()
            return bars == fight.BloodControl and bars:GetPlayerLV(false) > 0
            """
        ),
        (
            """{"cid":1,"carbon_stage":3,"ship_uid":2,"x":4,"z":5}""",
            """
            local sent
            hotfix.patch(game.FightRequest, "Ask", function(self, route, body) sent = body:ToJson() end)
            game.FightRequest():ShipArrive(1, 2, 3, 4, 5)
            return sent
            """
        ),
        (
            "true true, another",
            """
            local item, icon = find("SkillItem")
            local isSame = item:GetSkillType() == item.SkillBase.iSkillType
            local isReady = item:IsEndOfCD()
            hotfix.patch(game.SkillItem, "SetIcon", function(self, name) icon = "another" end)
            item:Init(item.Skill)
            return ("%s %s, %s"):format(isSame, isReady, icon)
            """
        ),
    ];
}
