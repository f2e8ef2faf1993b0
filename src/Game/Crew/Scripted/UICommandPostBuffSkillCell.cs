using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>A skill that a window explains, not a bubble.</summary>
public sealed class UICommandPostBuffSkillCell : UICommandPostBuffSkillCellNew
{
    private int buff_index;

    /// <param name="buff_index">Its place in the row, from 0.</param>
    public void InitCell(int buffSkillId, int buff_index)
    {
        this.buff_index = buff_index;
        InitCell(buffSkillId);
    }

    public void DisplayerBuffIntroducecDown(SceneObject pObject) =>
        Explain(Explanation.Name, Explanation.Text);

    /// <summary>Closes the explanation.</summary>
    public void DisplayerBuffIntroducecDownUp(SceneObject pObject) =>
        UIManager.Instance.PopWindow();

    protected override void Explain(string name, string text) =>
        UIManager
            .Instance.PushWindow(AssetFamilyName.UICOMMAND, "BuffSkillINtroduceCell", false)
            ?.Get<UICommandPostBuffIntroduceCell>()
            ?.InitBuffCell(name, text, buff_index);
}

/// <summary>Explains a skill; an arrow points at its place in a row.</summary>
public sealed class UICommandPostBuffIntroduceCell : UIWindow
{
    /// <summary>From one skill to the next.</summary>
    private const float Step = 70;

    public Label? buffSkillNameValue;
    public Label? buffSkillIntroduceValue;
    public SceneObject? arrowImage;
    public Button? btnBack;

    public void InitBuffCell(string skillName, string skillIntroduce, float index)
    {
        buffSkillNameValue!.Text = skillName;
        buffSkillIntroduceValue!.Text = skillIntroduce;
        arrowImage!.LocalPosition += new Vector3(index * Step, 0, 0);
    }

    public void InitBuffCell_Ship(string skillName, string skillIntroduce, float index) =>
        InitBuffCell(skillName, skillIntroduce, index);

    public void backBtnClick() => UIManager.Instance.PopWindow();

    protected override void OnStarted()
    {
        base.OnStarted();
        btnBack.onClickAddListener(backBtnClick);
    }
}
