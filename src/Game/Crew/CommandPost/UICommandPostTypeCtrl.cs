using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>Lets the player choose between captains and sailors.</summary>
public sealed class UICommandPostTypeCtrl : UICheckBoxControl
{
    public SceneObject? parentTrasnform;

    /// <summary>The model of a tab.</summary>
    public UICheckBox? blueprints;

    protected override void OnStarted()
    {
        Add(BagType.Type.Captain, Language.COMMAND_UI_02);
        Add(BagType.Type.Salior, Language.SHARE_CHER_SAILOR);
        base.OnStarted();
    }

    private void Add(int kind, int name)
    {
        var tab = blueprints!.Object.Clone(parentTrasnform);
        tab.SetActive(true);
        tab.Find("Text")!.Get<Label>()!.Text = Localization.Instance.GetString(name);
        var box = tab.Get<UICheckBox>()!;
        box.tagIndex = kind;
        box.IsSelected = listData.Count == 0;
        listData.Add(box);
    }
}
