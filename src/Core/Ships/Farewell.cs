using Saltmere.Core.Data;

namespace Saltmere.Core.Ships;

/// <summary>The medals that people leave when they are let go.</summary>
public static class Farewell
{
    public static int OfSailor(ConfigManager tables, int type) =>
        tables.SailorLevel().GetItem(type)?.SellMedal ?? 0;

    /// <summary>Half of what a captain's levels have cost.</summary>
    public static int OfCaptain(ConfigManager tables, int type, int level) =>
        (tables.CaptainLevel().GetListItem(type) ?? [])
            .Values.Where(row => row.Level < level)
            .Sum(row => row.CaptainExp) / 2;
}
