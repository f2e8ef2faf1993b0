/*
 * Draws one technology of a tree and the lines that join it to its neighbours. The tree window
 * sets the number, level and tap action, calls Init, and later calls Refresh with the level it
 * reads from the player's data. Refresh puts its questions to the TreeItemProcess and paints
 * label, icon, background and lines from the answers. A tap hands that same process object to the
 * panel beside the tree, so a later Refresh here also changes what the panel reads.
 */
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tech;

/// <summary>A technology in its tree: grey while something is missing for its first level.</summary>
public sealed class UITechnologyTreeItem : Component
{
    /// <summary>The number of its place stands behind it.</summary>
    public const string PlaceName = "UITechnologyTreeItem";

    public Label? Name;
    public Image? Icon;
    public Label? Level;

    /// <summary>From what comes before; lit when that is there.</summary>
    public UITechnologyTreeLine? LineHead;

    /// <summary>To what comes after; lit from the first level on.</summary>
    public UITechnologyTreeLine? LineEnd;

    public SceneObject? inResearch;

    private Image? bg;
    private Action<SceneObject>? onSelected;
    private UiTechnologyInfo? info;
    private TreeItemProcess? TreeProcess;

    [Derived]
    public int ID { get; set; }

    [Derived]
    public int TechnologyType { get; set; }

    [Derived]
    public int Lv { get; set; }

    public void SetSelectedAction(Action<SceneObject> action, UiTechnologyInfo? info) =>
        (onSelected, this.info) = (action, info);

    /// <summary>
    /// ID and Lv must be set before this call: SetProcess passes both to the process, and the name
    /// and icon are read from it afterwards.
    /// </summary>
    public void Init(TreeItemProcess process)
    {
        bg = Object.Get<Image>();
        SetProcess(process);
        Name!.Text = process.GetName();
        Icon.SetSprite(process.GetIcon());
        RefreshInResearchImage();
    }

    public void SetProcess(TreeItemProcess process)
    {
        TreeProcess = process;
        process.Init(ID, Lv);
    }

    /// <summary>
    /// With a maximum of 5, level 0 reads 0/5, level 2 reads 2/5 with the 2 coloured, and level 5
    /// reads MAX.
    /// </summary>
    public void Refresh(int lv)
    {
        Lv = lv;
        TreeProcess!.Init(ID, lv);
        var max = TreeProcess.GetMaxLv();
        Level!.Text =
            lv == 0 ? $"0/{max}"
            : lv < max ? $"<color=#FFEC72FF>{lv}</color>/{max}"
            : "<color=#FFEC72FF>MAX</color>";
        // The highest level has no next one to ask about, so the current process answers instead.
        var next = lv < max ? TreeProcess.GetNextPorcess() : TreeProcess;
        var isPrepared = next.IsCanDevelopment();
        // && binds before ||, so a level above 0 is enough to drop the grey, while level 0 needs
        // both checks of the next level to pass.
        var look =
            lv != 0 || isPrepared && next.IsEnoughBulidLv() ? null : ImageExtension.GrayMaterial;
        bg!.Material = Icon!.Material = look;
        RefreshLine(lv, isPrepared);
        RefreshInResearchImage();
    }

    /// <summary>
    /// isMask leaves the institute's level out, so the line before can be lit while the icon is
    /// still grey.
    /// </summary>
    public void RefreshLine(int lv, bool isMask)
    {
        LineEnd?.SetLineOpen(lv != 0);
        LineHead?.SetLineOpen(isMask);
    }

    public void RefreshInResearchImage() =>
        inResearch!.SetActive(DataPool.Instance.technologyDataMgr.GetUpgradeingID() == ID);

    public void OnButtonClick()
    {
        // The process goes first because Init reads from it; the selected action then activates
        // the panel.
        info!.SetProcess(TreeProcess!);
        info.Init(ID, Lv, TechnologyType);
        onSelected?.Invoke(Object);
    }

    protected override void OnStarted() => Object.Get<Button>().onClickAddListener(OnButtonClick);
}

/// <summary>A line between technologies, made of the images on it.</summary>
public sealed class UITechnologyTreeLine : Component
{
    private static readonly Color Lit = new(78 / 255f, 194 / 255f, 232 / 255f, 1);
    private static readonly Color Grey = new(125 / 255f, 126 / 255f, 127 / 255f, 1);

    private List<Image> LineList = [];
    private bool IsOpen = true;

    public void SetLineOpen(bool isOpen)
    {
        if (IsOpen == isOpen)
            return;
        IsOpen = isOpen;
        Paint();
    }

    protected override void OnCreated()
    {
        // A SetLineOpen that comes before creation finds an empty list and just stores its state,
        // which the Paint below then applies.
        LineList = [.. Object.Children.Select(segment => segment.Get<Image>()).OfType<Image>()];
        Paint();
    }

    private void Paint()
    {
        foreach (var segment in LineList)
            segment.Color = IsOpen ? Lit : Grey;
    }
}
