using Saltmere.Core.Text;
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
    public Label? ResultText;

    /// <param name="fightResult">One of <see cref="FightResult"/>.</param>
    public void Init(string myName, string enemyName, int fightResult)
    {
        MyName!.Text = myName;
        EnemyName!.Text = enemyName;
        ShowResult(fightResult);
    }

    public void ShowResult(int fightResult)
    {
        var isVictory = fightResult == FightResult.Success;
        ResultImage.SetSprite(
            AssetFamilyName.UIFIGHT,
            isVictory ? "VictoryBanner" : "DefeatBanner"
        );
        ResultText!.Text = Localization.Instance.GetString(
            isVictory
                ? Language.MAIL_RECORD_ATTACK_RESULT_WIN
                : Language.MAIL_RECORD_ATTACK__RESULT_LOS
        );
    }

    public void Close() => WayBack.Back();

    protected override void OnStarted()
    {
        base.OnStarted();
        CloseBtn.onClickAddListener(Close);
    }
}
