using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>A quality of sailors, with how many of them could go.</summary>
public sealed class UIcommandDecompositionCell : Component
{
    public Label? SailorNum;

    /// <summary>Marks the chosen one.</summary>
    public Image? HihgBg;

    [Derived]
    public Action<SceneObject>? ButtonSellect { get; set; }

    public int GetSailorNum { get; private set; }

    [Derived]
    public bool EnableHight
    {
        get => HihgBg!.Object.IsActive;
        set => HihgBg!.Object.SetActive(value);
    }

    public void SetSailorNum(int num)
    {
        GetSailorNum = num;
        SailorNum!.Text = Localization.Instance.GetStringFormat(
            Language.SailorDecompositionNum,
            num
        );
    }

    public void OnButtonSellect() => ButtonSellect?.Invoke(Object);

    protected override void OnStarted() => Object.Get<Button>().onClickAddListener(OnButtonSellect);
}
