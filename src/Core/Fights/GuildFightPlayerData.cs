using Saltmere.Core.Json;

namespace Saltmere.Core.Fights;

/// <summary>What one player's fleet did in a guild fight.</summary>
public sealed class GuildFightPlayerData
{
    public long Uid;
    public string PlayerName = "";
    public int FleetIndex;
    public float TotalHurt;

    /// <summary>By main and secondary guns.</summary>
    public float GunHurt;

    public float TorpedoHurt;
    public float PlaneHurt;

    /// <summary>Ships that it sank.</summary>
    public int SinkNum;

    public bool IsEnemy;

    public void Init(long uid, string name, int fleetIndex, bool isEnemy) =>
        (Uid, PlayerName, FleetIndex, IsEnemy) = (uid, name, fleetIndex, isEnemy);

    /// <summary>Reads it from a ranking, which doesn't tell of sunk ships.</summary>
    public void Init(JsonData? data)
    {
        Uid = JsonUtil.GetInt64(data, "uid", 0);
        FleetIndex = JsonUtil.GetInt32(data, "fleet_index", 0);
        TotalHurt = JsonUtil.GetFloat(data, "hurt", 0);
        GunHurt = JsonUtil.GetFloat(data, "gun", 0);
        TorpedoHurt = JsonUtil.GetFloat(data, "torpedo", 0);
        PlaneHurt = JsonUtil.GetFloat(data, "plane", 0);
        PlayerName = JsonUtil.GetString(data, "name", "")!;
    }

    /// <param name="iWeaponType">One of <see cref="WeaponType"/>; skills and fires count in the sum alone.</param>
    public void AddHurt(int iWeaponType, float hurt)
    {
        TotalHurt += hurt;
        switch (iWeaponType)
        {
            case WeaponType.MainGun or WeaponType.SecondaryGun:
                GunHurt += hurt;
                break;
            case WeaponType.Torpedo:
                TorpedoHurt += hurt;
                break;
            case WeaponType.Plane:
                PlaneHurt += hurt;
                break;
        }
    }

    public void AddSink() => SinkNum++;

    public JsonData DataToJson() =>
        new()
        {
            ["uid"] = Uid,
            ["fleet_index"] = FleetIndex,
            ["hurt"] = TotalHurt,
            ["gun"] = GunHurt,
            ["torpedo"] = TorpedoHurt,
            ["plane"] = PlaneHurt,
            ["name"] = PlayerName,
            ["atk"] = IsEnemy ? 0 : 1,
        };
}
