using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>Base of the panels for one captain or sailor, with a button whose meaning the opener decides.</summary>
public abstract class UICommandPostPersonInfo : UICommandPostInfo
{
    /// <summary>Shows the button where the opener has named it, but never for somebody else's crew.</summary>
    protected void ShowAction(string? eventName, int id, Action<int>? action) =>
        ShowButton(
            eventName,
            () =>
            {
                UIManager.Instance.PopWindow();
                action?.Invoke(id);
            }
        );

    protected void ShowButton(string? name, Action action) =>
        DetailParts.ShowButtons(
            Image_ButtonPar,
            Object.Find("Button_normal")!,
            name == null || DockSceneParams.Instance.isEnemy ? null : [name],
            [action]
        );

    protected void ShowPerson(
        string name,
        int level,
        int quality,
        string power,
        IEnumerable<string> tags,
        IEnumerable<AddAtrributeClass> attributes
    )
    {
        DestroyAttrInfoTransformChild();
        Text_CaptainName.Text = name;
        Text_TopLevel.Text = $"{level}";
        Text_CurrentFightValue.Text = power;
        ShowQuality(quality);
        foreach (var tag in tags)
            AddTag(tag);
        AddAttributes(attributes);
    }

    protected override void OnStarted() =>
        Button_exit.onClickAddListener(() => UIManager.Instance.PopWindow());
}
