using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Skills;

/// <summary>The button of the repair: it wants one of the player's ships, on the sea or among the cards.</summary>
public sealed class SingleShipRepairSkillItem : SkillItem
{
    public override void OnClick()
    {
        base.OnClick();
        if (IsClick)
            ShowShipListAction?.Invoke();
    }

    public override void OnTap(TapGesture tap)
    {
        if (tap.HasHit && CommandUpdate.Find<ShipBase>(tap.Hit.Object) is { } ship)
            OnClickShowShipAction(ship);
    }

    /// <summary>It stays armed until it gets a ship that can be repaired.</summary>
    public override void OnClickShowShipAction(ShipBase ship)
    {
        var target = new SkillTarget(default, ship);
        if (!IsClick || !Skill.SkillBase.IsCanRelease(target))
            return;
        SkillManager.Instance?.Take();
        Release(target);
    }
}
