using Saltmere.Core.Data.Services;

namespace Saltmere.Game.Battle.Screen;

/// <summary>A row of the damage table: a player, or a ship of his.</summary>
public sealed class FightResultData
{
    public string Name { get; private set; } = "";

    /// <summary>The level of a player, for his badge.</summary>
    public int Military { get; private set; }

    public int Hurt { get; private set; }

    public int TotalHurt { get; private set; }

    public bool IsPlayerData { get; private set; }

    public void InitPlayerData(string name, int military, string union)
    {
        Name = union == "" ? name : $"[{union}]{name}";
        Military = military;
        IsPlayerData = true;
    }

    /// <param name="name">Her own name; a ship without one shows her type twice.</param>
    public void InitShipData(int hurt, int totalHurt, int shipType, string name)
    {
        // Batteries have no type of ship.
        var type = shipType == 0 ? "" : ConfigShipService.Instance.GetShipName(shipType);
        Name = type == "" ? name : $"{type}({(name == "" ? type : name)})";
        Hurt = hurt;
        TotalHurt = totalHurt;
    }
}
