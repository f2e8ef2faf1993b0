using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>Lets several captains or sailors go at once, of those who serve on no ship.</summary>
public sealed class UICommandPostBatchDismissWindow : ClosableWindow
{
    private const int InRow = 5;

    public UICSList? people;

    /// <summary>Says that nobody is ashore.</summary>
    public SceneObject? nobody;

    /// <summary>What the chosen ones leave.</summary>
    public Label? medals;
    public Button? btnDismiss;

    private readonly List<EmployeeData> ashore = [];
    private readonly HashSet<int> chosen = [];

    /// <summary>See <see cref="StaffType"/>.</summary>
    [Derived]
    public int StaffKind { get; set; } = StaffType.Sailor;

    private int Medals =>
        StaffKind == StaffType.Captain
            ? DataPool
                .Instance.captainDataMgr.ListCaptainItem.Where(each =>
                    chosen.Contains(each.CaptainId)
                )
                .Sum(each => each.FarewellMedals)
            : DataPool
                .Instance.sailorDataMgr.ListSailorItem.Where(each => chosen.Contains(each.SailorId))
                .Sum(each => each.FarewellMedals);

    public static void Open(int staffType) =>
        UIManager
            .Instance.PushWindowWithBlueprint(UIDefine.UICommandPostBatchDismiss, false)
            ?.Get<UICommandPostBatchDismissWindow>()
            ?.StaffKind = staffType;

    /// <summary>Chooses somebody, or no longer.</summary>
    public void Choose(int id)
    {
        if (!chosen.Remove(id))
            chosen.Add(id);
        ShowSum();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        btnDismiss.onClickAddListener(() => Farewells.Ask(StaffKind, [.. chosen], Medals, Object));
        if (StaffKind == StaffType.Captain)
            DataPool.Instance.captainDataMgr.GetCaptainData(ashore);
        else
            DataPool.Instance.sailorDataMgr.GetSailorData(ashore);
        // Those whom one would miss least come first.
        ashore.Sort((a, b) => UICommandPostTable.Sort(b, a));
        nobody!.SetActive(ashore.Count == 0);
        people!.Init(ashore.Count, Fill, InRow);
        ShowSum();
    }

    private void Fill(UICSListItem item, int index)
    {
        var cell = item.Object.GetInChildren<UICommPostListCell>(true)!;
        cell.Index = index;
        cell.OnCellEvent = (_, id) =>
        {
            Choose(id);
            cell.SetSelect(chosen.Contains(id));
        };
        cell.RefreshData(ashore[index], StaffKind, chosen.Contains(ashore[index].ID));
    }

    private void ShowSum()
    {
        medals!.Text = Medals.ToCurrencyFormat();
        btnDismiss!.IsInteractable = chosen.Count > 0;
    }
}
