/*
 * Gives the text colour for a mission's status, which is used directly as the index into a fixed
 * table, so the table's order must match the status values.
 */
using Saltmere.Core.App;
using Saltmere.Engine;

namespace Saltmere.Game.Battle.Stages;

/// <summary>The colours of missions by their status.</summary>
public sealed class FightConditionColorManager : Singleton<FightConditionColorManager>
{
    private static readonly Color[] Colors =
    [
        new(1, 1, 1),
        new(210 / 255f, 48 / 255f, 44 / 255f),
        new(29 / 255f, 194 / 255f, 144 / 255f),
        new(1, 188 / 255f, 92 / 255f),
    ];

    private FightConditionColorManager() { }

    /// <summary>
    /// A type outside 0 to 3 throws.
    /// </summary>
    public Color GetColor(int type) => Colors[type];
}
