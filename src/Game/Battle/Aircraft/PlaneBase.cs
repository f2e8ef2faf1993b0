using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Game.Battle.Buildings;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Battle.Weapons;

namespace Saltmere.Game.Battle.Aircraft;

/// <summary>What a squadron attacks with: one stands for all of its planes, where the squadron is.</summary>
public abstract class PlaneBase : CommandTransform
{
    private bool isPlaySound;

    protected PlaneBase(PlaneData planeData, bool isEnemy, SquadronBase owner)
    {
        PlaneData = planeData;
        IsEnemy = isEnemy;
        Owner = owner;
        InitFixBuffList();
    }

    public PlaneData PlaneData { get; }

    public bool IsEnemy { get; }

    public SquadronBase Owner { get; }

    /// <summary>The lasting harm that its attacks may do.</summary>
    public List<int> FixBuffList { get; protected set; } = [];

    public override Vector3 Position
    {
        get => Owner.Position;
        set { }
    }

    /// <param name="ownerShip">The ship or airfield that the squadron came from.</param>
    public virtual void AttackTarget(
        SquadronBase squadron,
        CommandTransform ownerShip,
        CommandTransform target,
        bool isLeft,
        CommandContext context,
        int bulletIndex
    ) { }

    public virtual int GetOwnerID() =>
        Owner.Owner switch
        {
            ShipBase ship => ship.ShipUid,
            BuildingBase building => building.BuildingData.BuildUid,
            _ => 0,
        };

    public virtual void InitFixBuffList() { }

    public int GetHurt() => PlaneData.GetCurrentAtk();

    public bool GetOwnerIsShip() => Owner.Owner is ShipBase;

    public bool GetOwnerIsDestory() => Targets.IsGone(Owner);

    /// <summary>The crew calls out the enemy, at most once.</summary>
    public void PlaySound(CommandContext context)
    {
        if (!isPlaySound && context.PlanePool != null)
            isPlaySound = FightEffects.SoundAtTimes(
                Owner.SceneObject,
                "EncounterEnemy",
                Const.FIGHTER_VOICE
            );
    }
}
