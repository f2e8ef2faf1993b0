using System.Globalization;
using System.Reflection;
using Saltmere.Game.Battle.Aircraft;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Battle.Weapons;

namespace Saltmere.Game.Tests.Battle;

/// <summary>All numbers by which a ship and what she carries fight, to tell what something changes about them.</summary>
internal sealed class ShipNumbers
{
    /// <summary>They tell who she is and what she does now.</summary>
    private static readonly string[] Passing =
    [
        nameof(ShipData.ID),
        nameof(ShipData.ShipUid),
        nameof(ShipData.HpShare),
        nameof(PlaneData.IsTakeOff),
        nameof(PlaneData.ReturnTime),
        nameof(PlaneData.Bullets),
    ];

    private readonly Dictionary<string, float> numbers = [];

    public ShipNumbers(ShipBase ship)
    {
        Add("ship", ship.ShipData);
        foreach (var gun in ship.GunList.Concat(ship.TorpedoList))
        {
            var name =
                gun is TorpedoCommand ? "tubes"
                : gun.IsMainGun ? "main"
                : "secondary";
            Add(name, gun.ArtilleryData);
            numbers[$"{name} IsDamage"] = gun.IsDamage ? 1 : 0;
        }
        foreach (var plane in ship.PlaneCommand?.PlaneTable.Values.ToArray() ?? [])
            Add("planes", plane);
    }

    /// <summary>Such as "main Atk 100 > 110".</summary>
    public string Change(ShipNumbers after) =>
        string.Join(
            ", ",
            after
                .numbers.Where(each => numbers.GetValueOrDefault(each.Key) != each.Value)
                .Select(each =>
                    $"{each.Key} {Tell(numbers.GetValueOrDefault(each.Key))} > {Tell(each.Value)}"
                )
        );

    private static string Tell(float value) => value.ToString("0.##", CultureInfo.InvariantCulture);

    private void Add(string name, object data)
    {
        var all = BindingFlags.Instance | BindingFlags.Public;
        foreach (var field in data.GetType().GetFields(all))
            Note(name, field.Name, field.GetValue(data));
        foreach (var property in data.GetType().GetProperties(all))
            Note(name, property.Name, property.GetValue(data));
    }

    private void Note(string of, string name, object? value)
    {
        if (value is int or float or bool && !Passing.Contains(name))
            numbers[$"{of} {name}"] = Convert.ToSingle(value, CultureInfo.InvariantCulture);
    }
}
