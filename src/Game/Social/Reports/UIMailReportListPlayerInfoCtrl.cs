using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Social;

/// <summary>Whom the player met in a battle, and what was taken.</summary>
public sealed class UIMailReportListPlayerInfoCtrl : Component
{
    /// <summary>Why four kinds are shown when nothing was taken: the cell keeps its shape.</summary>
    private const int KindsOfResources = 4;

    public Color win_Color = Color.White;
    public Color lose_Color = Color.White;

    public Image? Image_PlayerIcon;
    public Image? Image_AttackIcon;
    public Label? player_Name;
    public Label? player_Lv;
    public Label? player_PrizeNum;
    public Label? reciver_Time;

    /// <summary>Tells a raid on the port from one on an island.</summary>
    public Label? place;

    public UIMailPlunderContentControls? plunderControl;

    public void PlayInfoInit(MailRecordItemData record)
    {
        var (head, name, level, prize) = record.IsAttack
            ? (record.defHead, record.DefName, record.Def_level, record.Def_Prize)
            : (record.atkHead, record.AtkName, record.Atk_level, record.Atk_Prize);
        if (ConfigManager.GetInstance().PlayerHeadIcon().GetItem(head) is { } portrait)
            Image_PlayerIcon.SetSprite(AssetFamilyName.ATLAS_PLAYERHEAD, portrait.Icon);
        Image_AttackIcon.SetSprite(AssetFamilyName.UIMAIL, IconOf(record));
        player_Name!.Text = name;
        player_Lv!.Text = LevelText.Short(level);
        player_PrizeNum!.SetValue(prize);
        place!.Text = record.Place;
        var age = (int)TimeSync.Instance.GetServerTime() - record.CreateTime;
        reciver_Time!.Text = Localization.Instance.GetStringFormat(
            Language.BEFORAWARDTIME,
            Timestamp.ToTimeString(age, 0)
        );
        ShowPlunder(record);
    }

    private void ShowPlunder(MailRecordItemData record)
    {
        plunderControl!.ClearPlunderSourceInfo();
        foreach (var taken in record.plundersource)
            plunderControl.SetPlunderSourceInfo(
                taken.rewardtype,
                taken.plundersourcenumber,
                record.IsAttack ? win_Color : lose_Color,
                record.IsAttack ? "+" : "-"
            );
        for (var type = 1; record.plundersource.Count == 0 && type <= KindsOfResources; type++)
            plunderControl.SetPlunderSourceInfo(type, 0);
    }

    private static string IconOf(MailRecordItemData report) =>
        (report.IsAttack, report.IsVictory) switch
        {
            (true, true) => "AttackWin",
            (true, false) => "AttackFail",
            (false, true) => "BeAttackFail",
            (false, false) => "BeAttackWin",
        };
}
