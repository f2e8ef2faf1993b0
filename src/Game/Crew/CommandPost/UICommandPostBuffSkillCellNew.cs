using System.Globalization;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>A captain's or a sailor's skill with its level; a tap explains it.</summary>
public class UICommandPostBuffSkillCellNew : Component
{
    private const int Share = 2;

    public Button? Button_SkillInfoBtn;
    public Label? Text_SkillLevel;

    /// <summary>Marks a skill that a captain keeps.</summary>
    public SceneObject? lockObj;

    /// <summary>Plays when he has learned it.</summary>
    public SceneObject? RefreshEffect;

    /// <summary>0 for a place without a skill.</summary>
    [Derived]
    public int SkillId { get; private set; }

    /// <summary>Gets the skill's id from a tap; without it the tap explains the skill beside the cell.</summary>
    [Derived]
    public Action<int>? OnSkillCellEvent { get; set; }

    [Derived]
    public bool IsLock
    {
        get => lockObj!.IsActive;
        set => lockObj!.SetActive(value);
    }

    protected (string Name, string Text) Explanation { get; private set; }

    /// <param name="buffSkillId">0 for a place without a skill.</param>
    public void InitCell(int buffSkillId)
    {
        SkillId = buffSkillId;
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

    /// <summary>The same for scripts, which say apart whether the place has a skill.</summary>
    public void InitCell(int buffSkillId, int buff_index, bool isShow) =>
        InitCell(isShow ? buffSkillId : 0);

    /// <inheritdoc cref="InitCell(int)"/>
    public void InitSailorCell(int buffSkillId)
    {
        SkillId = buffSkillId;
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

    public void ShowEffect() => RefreshEffect!.Restart();

    /// <summary>For scripts: what a tap does besides.</summary>
    public void DisplayerSkillInfo() { }

    protected override void OnStarted() =>
        Button_SkillInfoBtn.onClickAddListener(() =>
        {
            DisplayerSkillInfo();
            if (OnSkillCellEvent != null)
                OnSkillCellEvent(SkillId);
            else
                Explain(Explanation.Name, Explanation.Text);
        });

    protected virtual void Explain(string name, string text) =>
        UIResInfoCell.Explain(Object, name, text);

    private void Show(int level, string family, string icon, (string, string) explanation)
    {
        Explanation = explanation;
        Button_SkillInfoBtn!.Object.SetActive(true);
        Text_SkillLevel!.Text = level.ToString(CultureInfo.InvariantCulture);
        Button_SkillInfoBtn.Object.Find("Icon")!.Get<Image>().SetSprite(family, icon);
    }
}
