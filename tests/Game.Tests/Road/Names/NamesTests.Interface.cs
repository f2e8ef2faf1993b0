/*
 * Pairs short Lua scripts about general helpers, gun buffs, window calls and check boxes with the
 * text that each has to answer. These rows come first in the list that Call works through, so they
 * meet the port before the other subjects' scripts have touched it.
 */
namespace Saltmere.Game.Tests.Road.Names;

public sealed partial class NamesTests
{
    /// <summary>
    /// A bare boolean is turned into text by .NET and reads "True", while one formatted within Lua
    /// reads "true". The buff script seeks a row of type 3 that lists the gun's position as a whole
    /// number, so position 1 does not match 11. It adds 50 to clones, by one buff and by the list
    /// at level 3, and measures both against the untouched gun.
    /// </summary>
    private static readonly (string, string)[] Interface =
    [
        (
            "True",
            "return game.PlaneData().hp == 0 and #game.GoodsDataManager.Instance.EquipTypeStrList > 0"
        ),
        ("00ff41", """return game.Utils.BytesToHexString("\0\xffA")"""),
        ("False", "return game.GameClient.Instance.session.Link:IsErrorOrClosed()"),
        (
            "2",
            """
            local archive = game.SeptaGo()
            archive.fileNames = { "a", "b" }
            return archive.fileNames.Count
            """
        ),
        (
            "50 50",
            """
            local service, gun = game.ConfigBuffService.Instance, tables:Gun():GetItemByIndex(0)
            for _, row in pairs(tables:Buff():GetConfig().Values) do
              if row.ActionObjectType == 3 and row.ActionObjectSubType:ToJson():find("%f[%d]" .. gun.GunPosition .. "%f[%D]") then
                local better, best, field = gun:Clone(), gun:Clone(), service:GetField(row.Id)
                local buffs = game.JsonData.Parse(('[{"lv":3,"buff":{"id":%d,"value":{"type":1,"value":50}}}]'):format(row.Id))
                service:AddSingleBuffArributeToConfigItem(better, gun, buffs[0], game.BagType.Type.Gun, gun.GunPosition)
                service:AddBuffArributeToConfigItem(best, gun, buffs, 3, game.BagType.Type.Gun, gun.GunPosition)
                return ("%d %d"):format(better[field] - gun[field], best[field] - gun[field])
              end
            end
            """
        ),
        (
            "uimail UIMail",
            """
            local heard
            hotfix.patch(game.UIManager, "PopWindowIfTop", function(self, family, name) heard = family .. " " .. name end)
            windows:PopWindowIfTop("uimail", "UIMail")
            return heard
            """
        ),
        (
            "Box 0",
            """
            local box, heard = part(game.SceneObject("Box"), game.UICheckBox)
            box.OnCheckBoxClickEvent = function(object, kind) heard = object.Name .. " " .. kind end
            box:InvokeClick()
            return heard
            """
        ),
    ];
}
