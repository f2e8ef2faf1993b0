using Saltmere.Core.Data.Services;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;

namespace Saltmere.Practice.Game.Fights;

/// <summary>Help that a developer gives his own ships in campaigns.</summary>
/// <param name="Damage">So much more for each gun and torpedo.</param>
internal sealed record FightAid(bool IsUnsinkable = false, int Damage = 0)
{
    private static readonly string[] Arms =
    [
        "main_gun_id_list",
        "secondary_gun_id_list",
        "torpedo_list",
    ];

    public bool IsNone => !IsUnsinkable && Damage == 0;

    public void Help(FightSide side)
    {
        foreach (var ship in side.Ships)
        {
            if (IsUnsinkable)
                ship["unsinkable"] = true;
            foreach (var gun in Arms.SelectMany(list => ship[list].Elements()))
                gun["power"] = gun.Int("power") + Damage;
        }
    }
}
