using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Game.Crew;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Tests.UI;

namespace Saltmere.Game.Tests.Crew;

/// <summary>Captains as players get them.</summary>
public sealed class ShippedCaptainTests
{
    private const int RaisesLoad = 14;

    [Theory]
    [InlineData(42, "1.5%")]
    [InlineData(52, "2.5%")]
    public void Half_percents_of_a_skill_are_told(int skill, string told)
    {
        using var game = new WindowGame();
        WindowGame.LoadTables();
        var row = ConfigCaptainService.Instance.GetCaptainBuffInfo(skill)!;
        Assert.Contains(told, ConfigCaptainService.TextOf(row));
    }

    [Theory]
    [InlineData(4, 3)]
    [InlineData(16, 4)]
    public void A_captain_for_holds_lets_his_kind_of_ship_carry_more(int mode, int shipKind)
    {
        using var game = new WindowGame();
        ConstLoader.ConstInit();
        ConfigManagerBase.Instance.LoadAllConfigJson();
        var tables = ConfigManager.GetInstance();
        var service = ConfigCaptainService.Instance;
        var ship = tables.Ship().GetItem(FightRange.Type(shipKind))!;
        var captains = tables
            .Captain()
            .GetConfig()
            .Keys.Select(id => tables.Captain().GetItem(id)!)
            .Where(row =>
                row.StarSkill6.Elements()
                    .Select(id => tables.CaptainBuff().GetItem(id.ToInt32())!)
                    .Any(buff => buff.Type == RaisesLoad && buff.LaunchMode == mode)
            )
            .ToList();
        Assert.NotEmpty(captains);
        foreach (var row in captains)
        {
            var captain = new CaptainItemData
            {
                CaptainType = row.Id,
                CaptainLv = 1,
                StarNum = 6,
            };
            var ofLevel = service.GetCaptainLevelInfo(row.Id, 1)!.Load;
            var raise = service.GetCaptainBuff(captain, ship.Id, "load") - ofLevel;
            Assert.InRange(raise, ship.Weight * 0.04f, ship.Weight * 0.2f);
        }
    }
}
