using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>A captain's skill with its level; a tap explains it.</summary>
public sealed class UICommandPostBuffSkillCellNew : Component
{
    private const int Share = 2;

    public Button? Button_SkillInfoBtn;
    public Label? Text_SkillLevel;

    private ConfigItemCaptainBuff? captainBuff_conf;

    /// <param name="buffSkillId">0 for a place without a skill.</param>
    public void InitCell(int buffSkillId)
    {
        captainBuff_conf = ConfigCaptainService.Instance.GetCaptainBuffInfo(buffSkillId);
        Button_SkillInfoBtn!.Object.SetActive(captainBuff_conf != null);
        if (captainBuff_conf is not { } row)
            return;
        Text_SkillLevel!.Text = row.Lv.ToString(CultureInfo.InvariantCulture);
        Button_SkillInfoBtn
            .Object.Find("Icon")!
            .Get<Image>()
            .SetSprite(AssetFamilyName.ATLAS_SKILL_CAPTAINBUFF, row.Icon);
    }

    protected override void OnStarted() =>
        Button_SkillInfoBtn.onClickAddListener(() =>
        {
            if (captainBuff_conf is { } row)
                UIResInfoCell.Explain(Object, row.Name, Describe(row));
        });

    /// <summary>A share is stored in ten-thousandths and told in per cent.</summary>
    private static string Describe(ConfigItemCaptainBuff row)
    {
        var value = JsonUtil.GetInt32(row.Value, "value", 0);
        return string.Format(
            CultureInfo.InvariantCulture,
            row.Des,
            row.Probability,
            row.Time,
            JsonUtil.GetInt32(row.Value, "type", 0) == Share ? value / 100 : value,
            JsonUtil.GetInt32(row.Value, "value2", 0),
            row.TimeInterval
        );
    }
}
