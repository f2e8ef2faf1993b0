using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>The end of a guild fight. Its button leads back to where the fight was chosen, or to the port.</summary>
public sealed class UIGuildFightEndWindow : UIWindow
{
    public Button? CloseBtn;
    public Label? MyName;
    public Label? EnemyName;
    public Image? ResultImage;

    /// <param name="fightResult">One of <see cref="FightResult"/>.</param>
    public void Init(string myName, string enemyName, int fightResult)
    {
        MyName!.Text = myName;
        EnemyName!.Text = enemyName;
        ShowResult(fightResult);
    }

    public void ShowResult(int fightResult) =>
        ResultImage.SetSprite(
            AssetFamilyName.UIFIGHT,
            fightResult == FightResult.Success ? "VictoryBanner" : "DefeatBanner"
        );

    public void Close() => WayBack.Back();

    protected override void OnStarted()
    {
        base.OnStarted();
        CloseBtn.onClickAddListener(Close);
    }
}
