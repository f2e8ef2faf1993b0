using System.Globalization;
using Saltmere.Engine;

namespace Saltmere.Game.Battle.Screen;

/// <summary>What all ships and buildings of a side have left, under its player's name.</summary>
public sealed class FightBlood : Component
{
    public Image? Blood;
    public Label? Name;
    public Label? Power;

    [Derived]
    public int Hp { get; private set; }

    [Derived]
    public int TotalHp { get; private set; }

    [Derived]
    public int Lv { get; private set; }

    public void SetInfo(string name, int lv, int type)
    {
        Name?.Text = name;
        Lv = lv;
    }

    public void Clear()
    {
        (Hp, TotalHp) = (0, 0);
        Refresh();
    }

    public void AddHp(int hp, int totalHp)
    {
        Hp += hp;
        TotalHp += totalHp;
        Refresh();
    }

    /// <summary>Adds a loss, which comes negative, or a repair.</summary>
    public void MinusHp(int hp)
    {
        Hp = Math.Max(0, Hp + hp);
        Refresh();
    }

    public string GetPlayerName() => Name?.Text ?? "";

    public int GetPlayerLv() => Lv;

    private void Refresh()
    {
        Power?.Text = Hp.ToString(CultureInfo.InvariantCulture);
        Blood?.Amount = TotalHp == 0 ? 0 : (float)Hp / TotalHp;
    }
}
