using Saltmere.Core.Text;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.UI;

namespace Saltmere.Game.Campaigns;

/// <summary>What the end of a wave's fight leads to. The server answers both ways out with a result.</summary>
public sealed class HellDogProcessBase : FightProcessBase
{
    public override void ExitBattle() => new HellDogActivityRequest().HellDogFightExit();

    public override void BattleTimeOut() => new HellDogActivityRequest().HellDogFightFinish();

    protected override void Explain(UICompleteWindow window)
    {
        if (!HellDogWindos.HasGunsOrShips())
            window.Advise(Localization.Instance.GetString(Language.SIEGE_LOST_UNARMED));
    }
}
