using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>Base of the controls that let the player choose one of several kinds.</summary>
public class UICheckBoxControl : Component
{
    public List<UICheckBox> listData = [];

    protected readonly List<UITypeCellData> allTypeCellData_List = [];
    protected UICheckBox? nowCheckBox;

    /// <summary>Comes with the tag of the chosen box.</summary>
    [Derived]
    public Action<int>? OnDataTypeChangeEvent { get; set; }

    /// <summary>Chooses the first box of a tag without telling anyone; all others go out.</summary>
    public virtual void SetCheckBoxSelectedClick(int tag)
    {
        var chosen = listData.Find(box => box.TagIndex == tag);
        foreach (var box in listData)
        {
            box.IsSelected = box == chosen;
            SetTag(box, box == chosen);
        }
        nowCheckBox = chosen ?? nowCheckBox;
    }

    public virtual void OnCheckBoxClick(SceneObject go, CheckBoxEventType type)
    {
        if (go == nowCheckBox?.Object)
        {
            nowCheckBox.ChangeTextToFullAlpha();
            return;
        }
        var box = go.Get<UICheckBox>()!;
        if (type == CheckBoxEventType.UnSelected)
        {
            box.IsSelected = true;
            return;
        }
        if (nowCheckBox != null)
        {
            nowCheckBox.IsSelected = false;
            SetTag(nowCheckBox, false);
            nowCheckBox.AnimationUnSelect();
            nowCheckBox.ChangeTextHalfAlpha();
        }
        box.AnimationSelect();
        nowCheckBox = box;
        box.ChangeTextToFullAlpha();
        SetTag(box, true);
        OnDataTypeChangeEvent?.Invoke(box.TagIndex);
    }

    /// <summary>Shows or hides the mark of a box.</summary>
    public virtual void SetTag(UICheckBox? box, bool isOn) =>
        box?.Object.Find("Tag")?.SetActive(isOn);

    protected override void OnStarted()
    {
        foreach (var box in listData)
        {
            box.onCheckBoxClickEvent.Add(OnCheckBoxClick);
            if (!box.IsSelected)
                continue;
            nowCheckBox = box;
            if (OnDataTypeChangeEvent == null)
                continue;
            DebugHelp.LogApp("-----------------OnDataTypeChangeEvent");
            OnDataTypeChangeEvent(box.TagIndex);
        }
    }
}
