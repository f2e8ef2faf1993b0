/*
 * Builds a fight's playback as lines of JSON: first the forces as they stood at construction, then
 * one line for each step in which something happened. Aim, Fire, Damage and Destroy gather events
 * in one shared frame, which End writes out under the step's number and replaces, so a step's
 * events must be recorded before its End.
 */
using Saltmere.Core.Json;

namespace Saltmere.Core.Fights;

/// <summary>Writes down a fight between fleets, so that it can be shown.</summary>
internal sealed class BattleRecord(JsonData forces)
{
    private const int ShipTarget = 1;
    private const int BuildTarget = 2;

    private readonly List<string> lines = [forces.ToString()!];
    private JsonData frame = new();

    public IReadOnlyList<string> Lines => lines;

    public void Aim(BattleShip ship, BattleShip target) =>
        Part("ship_find_target")[$"{ship.Id}"] = new JsonData { ["target_uid"] = target.Id };

    public void Fire(BattleShot shot)
    {
        var weapon = shot.Weapon;
        // Planes have no place of their own aboard, and a battery none on its island.
        var isMounted = weapon.Kind != WeaponType.Plane && weapon.Owner.ShipId != 0;
        Part("fire")[$"{shot.Id}"] = new JsonData
        {
            ["bullet_uid"] = shot.Id,
            ["id"] = isMounted ? weapon.Id : weapon.Owner.Id,
            ["speed"] = weapon.Speed,
            ["target_uid"] = shot.Target.Id,
            ["bullet_type"] = weapon.Kind,
        };
    }

    /// <summary>
    /// The hp written is what the target has at the moment of this call.
    /// </summary>
    public void Damage(BattleShot shot, int miss, int damage) =>
        Part("damage")[$"{shot.Id}"] = new JsonData
        {
            ["miss_type"] = miss switch
            {
                MissType.Hit => Hit,
                MissType.NotBreakDown => Unbreakdown,
                _ => Miss,
            },
            ["target_id"] = shot.Target.Id,
            ["target_type"] = shot.Target.IsShore ? BuildTarget : ShipTarget,
            ["damage"] = damage,
            ["hp"] = shot.Target.Hp,
        };

    public void Destroy(int id)
    {
        if (!frame.Has("destroy"))
            frame["destroy"] = JsonData.NewArray();
        frame["destroy"]!.Add(id);
    }

    /// <summary>Closes a step.</summary>
    public void End(int step)
    {
        // A quiet step leaves no line, so numbers can jump: events in steps 3 and 7 alone give two
        // lines, keyed 3 and 7.
        if (frame.Count == 0)
            return;
        lines.Add(new JsonData { ["data"] = new JsonData { [$"{step}"] = frame } }.ToString()!);
        frame = new JsonData();
    }

    private const int Hit = 0;
    private const int Unbreakdown = 2;
    private const int Miss = 3;

    /// <summary>
    /// Makes a section only at its first use, so the frame of a quiet step keeps the Count of 0
    /// that End checks.
    /// </summary>
    private JsonData Part(string name)
    {
        if (!frame.Has(name))
            frame[name] = new JsonData();
        return frame[name]!;
    }
}
