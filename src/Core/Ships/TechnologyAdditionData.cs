namespace Saltmere.Core.Ships;

/// <summary>What technologies add to a ship.</summary>
public sealed class ShipAdditionData
{
    public int Armor;
    public int Hp;
    public int TorpedoArmor;
    public int ShipTonnage;
    public int SecondGunNum;
    public int PlaneNum;
    public int TorpedoNum;
    public int ShipSpeed;
    public int ShipAvoid;
}

/// <summary>What technologies add to a gun or a torpedo.</summary>
public sealed class ArtilleryAdditionData
{
    public int GunHit;
    public int GunDamage;
    public int GunRange;
    public int GunSpeed;
    public float TorpodoCD;
}

/// <summary>What technologies add to a plane.</summary>
public sealed class PlaneAdditionData
{
    public int PlaneDamage;
    public int PlaneHp;
    public int PlaneNum;
    public int PlaneReloadTime;
}
