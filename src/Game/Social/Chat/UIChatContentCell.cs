using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Sdk;
using Saltmere.Game.UI;

namespace Saltmere.Game.Social;

/// <summary>A line of the chat. A tap on what another one wrote offers to report it.</summary>
public sealed class UIChatContentCell : TableViewCell
{
    private const float MaxLineWidth = 495;

    private const float LineHeight = 20;

    /// <summary>What name and margins take beside the lines of a message.</summary>
    private const float Around = 68;
    private const float TimeHeight = 40;

    public string ReuseId = "";
    public Image? HeadIcon;
    public Label? PlayerName;
    public Label? Content;

    /// <summary>The frame around the text, which takes the tap; none for a time.</summary>
    public Button? ContentBg;

    public Button? btnReport;

    private ChatItemData? chantItemData;

    public override string reuseIdentifier => ReuseId;

    public float GetHeight(ChatItemData row) =>
        ContentBg == null
            ? TimeHeight
            : MathF.Ceiling(Content!.Measure(TextOf(row), MaxLineWidth).Y / LineHeight) * LineHeight
                + Around;

    public void ShowInfo(ChatItemData row)
    {
        chantItemData = row;
        if (ContentBg == null)
            ShowTime(TextOf(row));
        else
            ShowContent(row.Head, row.Lv, row.Nick, row.Professional, TextOf(row));
    }

    public void ShowContent(int head, int lv, string name, int professional, string content)
    {
        btnReport?.Object.SetActive(false);
        PlayerName!.Text = GetName(lv, name, professional);
        Content!.Text = content;
        var margins = ContentBg!.Rect.Size - Content.Rect.Size;
        ContentBg.Rect.Size = new(
            MathF.Min(MathF.Ceiling(Content.Measure(content).X) + 1, MaxLineWidth) + margins.X,
            MathF.Ceiling(Content.Measure(content, MaxLineWidth).Y) + margins.Y
        );
        if (ConfigManager.GetInstance().PlayerHeadIcon().GetItem(head) is { } row)
            HeadIcon.SetSprite(AssetFamilyName.ATLAS_PLAYERHEAD, row.Icon);
    }

    public void ShowTime(string text) => Content!.Text = text;

    public string GetName(int lv, string name, int professional) =>
        Localization.Instance.GetStringFormat(
            Language.CHAT_CONTENT_NAME,
            lv,
            name,
            ConfigManager.GetInstance().UnionProfessional().GetItem(professional)?.Name ?? ""
        );

    protected override void OnStarted()
    {
        base.OnStarted();
        if (btnReport == null)
            return;
        ContentBg.onClickAddListener(() => btnReport.Object.SetActive(!btnReport.Object.IsActive));
        btnReport.onClickAddListener(Report);
    }

    /// <summary>Blanks come as characters at which no line would break.</summary>
    private static string TextOf(ChatItemData row) => row.Content.Replace('\u00a0', ' ');

    private void Report()
    {
        btnReport!.Object.SetActive(false);
        if (chantItemData is not { } line)
            return;
        OrbekInGameReporting
            .shareInstance()
            .ReportComplain(
                line.OrbekID,
                line.Nick,
                line.Content,
                (succeeded, answer) =>
                    UITipUtil.ShowEx(
                        !succeeded ? Language.ORBEKSDKMainUIonBindUIAddMenu16
                        : answer?.error is { code: 0 } ? Language.ORBEKSDKMainUIonBindUIAddMenu14
                        : Language.ORBEKSDKMainUIonBindUIAddMenu15
                    )
            );
    }
}
