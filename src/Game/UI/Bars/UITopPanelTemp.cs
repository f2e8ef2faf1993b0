using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Logging;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Guide;
using Saltmere.Game.Resources;

namespace Saltmere.Game.UI;

/// <summary>What shows of a window's top bar: a title, the way back, and counters.</summary>
public sealed class UITopPanelTemp : Component
{
    public Image? topBg;
    public Label? titleValue;
    public Button? btnPop;
    public SceneObject? resPanel;

    /// <summary>Between the title and its help.</summary>
    private const float DetailGap = 8;

    private Button? detailBtn;
    private int detailIndex = -1;

    /// <summary>The window whose icons the detail button explains; empty when nothing is told of it.</summary>
    [Derived]
    public string DisPlayDetailUIName { get; private set; } = "";

    /// <summary>Bound to the button in the first frame.</summary>
    [Derived]
    public Action? OnPopClickEvent { get; set; }

    [Derived]
    public string TitleValue
    {
        set
        {
            titleValue!.SetValue(value, true);
            detailBtn!.Object.SetActive(DisPlayDetailUIName != "");
            detailBtn.Object.Rect!.AnchoredPosition = new Vector2(
                titleValue!.PreferredWidth + DetailGap,
                0
            );
        }
    }

    [Derived]
    public float TopBgY
    {
        set => topBg!.Rect.AnchoredPosition = topBg.Rect.AnchoredPosition with { Y = value };
    }

    [Derived]
    public bool IsTopBgShow
    {
        set => topBg!.Enabled = value;
    }

    public void SetDetailUIName(string UIName)
    {
        DisPlayDetailUIName = UIName;
        if (!GetUIGuideFunctionInfo())
            DisPlayDetailUIName = "";
        detailBtn!.Object.SetActive(DisPlayDetailUIName != "");
    }

    /// <summary>Whether there are texts that explain the window.</summary>
    public bool GetUIGuideFunctionInfo() =>
        ConfigManager
            .GetInstance()
            .UITip()
            .GetConfig()
            .Values.SelectMany(group => group.Values)
            .Any(tip =>
                string.Equals(
                    tip.ParentName,
                    DisPlayDetailUIName,
                    StringComparison.OrdinalIgnoreCase
                )
            );

    public void SetDisplayUIDetailIndex(int Index) => detailIndex = Index;

    /// <summary>Puts a counter behind those that are there.</summary>
    public void AddResInfo(SceneObject tran) => tran.SetParent(resPanel, false);

    protected override void OnCreated()
    {
        detailBtn = titleValue!.Object.Find("DetailBtn")!.Get<Button>();
        detailBtn.onClickAddListener(OnDetail);
    }

    protected override void OnStarted() =>
        btnPop.onClickAddListener(OnPopClickEvent, AudioType.UI_back);

    private void OnDetail()
    {
        if (DisPlayDetailUIName == "")
            return;
        var guide = UIManager
            .Instance.PushWindow(AssetFamilyName.UICOMMON, nameof(UIIconFunctionGuide), false)
            ?.Get<UIIconFunctionGuide>();
        var name = $"{DisPlayDetailUIName}(Clone)";
        // A scene's own window has its plain name, and some windows share the notes of another one.
        var window =
            Object.World.Find(name)
            ?? Object.World.Find(DisPlayDetailUIName)
            ?? Object.GetInParents<UIWindow>()?.Object;
        if (window == null)
        {
            DebugHelp.LogError("Not Find: {0}", name);
            return;
        }
        detailIndex = Math.Max(0, detailIndex);
        guide?.InitUITipCofig(window, DisPlayDetailUIName, detailIndex);
    }
}
