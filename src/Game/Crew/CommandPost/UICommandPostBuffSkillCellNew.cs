using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>A captain's or a sailor's skill with its level; a tap explains it.</summary>
public sealed class UICommandPostBuffSkillCellNew : Component
{
    private const int Share = 2;

    public Button? Button_SkillInfoBtn;
    public Label? Text_SkillLevel;

    private (string Name, string Text) skill;

    /// <param name="buffSkillId">0 for a place without a skill.</param>
    public void InitCell(int buffSkillId)
    {
        if (ConfigCaptainService.Instance.GetCaptainBuffInfo(buffSkillId) is { } row)
            Show(
                row.Lv,
                AssetFamilyName.ATLAS_SKILL_CAPTAINBUFF,
                row.Icon,
                (row.Name, ConfigCaptainService.TextOf(row))
            );
        else
            Button_SkillInfoBtn!.Object.SetActive(false);
    }

    /// <inheritdoc cref="InitCell"/>
    public void InitSailorCell(int buffSkillId)
    {
        if (ConfigSailorService.Instance.GetSailorBuffInfo(buffSkillId) is { } row)
            Show(
                row.Lv,
                AssetFamilyName.ATLAS_SKILL_SAILORBUFF,
                row.Icon,
                (row.Name, Spelling.Fill(row.Des, " ", row.Value))
            );
        else
            Button_SkillInfoBtn!.Object.SetActive(false);
    }

    protected override void OnStarted() =>
        Button_SkillInfoBtn.onClickAddListener(() =>
            UIResInfoCell.Explain(Object, skill.Name, skill.Text)
        );

    private void Show(int level, string family, string icon, (string, string) explanation)
    {
        skill = explanation;
        Button_SkillInfoBtn!.Object.SetActive(true);
        Text_SkillLevel!.Text = level.ToString(CultureInfo.InvariantCulture);
        Button_SkillInfoBtn.Object.Find("Icon")!.Get<Image>().SetSprite(family, icon);
    }
}
