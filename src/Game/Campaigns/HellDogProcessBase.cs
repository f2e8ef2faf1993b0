using Saltmere.Game.Battle;

namespace Saltmere.Game.Campaigns;

/// <summary>What the end of a wave's fight leads to. The server answers both ways out with a result.</summary>
public sealed class HellDogProcessBase : FightProcessBase
{
    public override void ExitBattle() => new HellDogActivityRequest().HellDogFightExit();

    public override void BattleTimeOut() => new HellDogActivityRequest().HellDogFightFinish();
}
