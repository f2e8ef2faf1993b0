using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>Lists what lies on the open seas; a tap on an entry flies there.</summary>
public sealed class UIResIslandIndexWindow : Component
{
    public Label? Title;
    public UICSList? List;
    public Button? m_CloseBtn;

    private List<Entry> entries = [];

    /// <summary>A <see cref="TabType"/>; the one that was shown last while the panel is closed.</summary>
    [Derived]
    public int GetMCurTab { get; private set; }

    /// <summary>Shows a page, or closes the panel when it shows that one already.</summary>
    public void Toggle(int tab, string title)
    {
        var isShown = Object.IsActive && GetMCurTab == tab;
        Object.SetActive(!isShown);
        GetMCurTab = tab;
        if (isShown)
            return;
        Title!.Text = title;
        entries = tab switch
        {
            TabType.BATTLE => Campaigns(),
            TabType.ISLAND => Islands(),
            _ => Rivals(),
        };
        List!.Init(entries.Count, Fill);
    }

    protected override void OnStarted() =>
        m_CloseBtn.onClickAddListener(() => Object.SetActive(false));

    private List<Entry> Campaigns() =>
        [
            .. (Object.World.FindFirst<ResIslandCarbonLoader>()?.GetOpenCarbonUiList ?? []).Select(
                island => new Entry(island.Name, "", island.Model)
            ),
        ];

    /// <summary>Those that the player doesn't hold come first.</summary>
    private static List<Entry> Islands() =>
        [
            .. DataPool
                .Instance.resIslandDataMgr.ListResIslandItem.Where(island => island.Row != null)
                .OrderBy(island => island.IsMine)
                .Select(island => new Entry(
                    island.Row!.Name,
                    island.IsMine ? island.OccupantName ?? "" : "",
                    island.Row.Model
                )),
        ];

    private static List<Entry> Rivals() =>
        [
            .. DataPool.Instance.pvpIslandDataMgr.ListPvpResIslandItem.Select(rival => new Entry(
                rival.EnemyName ?? "",
                string.Create(CultureInfo.InvariantCulture, $"Lv.{rival.EnemyLv}"),
                ConfigManager.GetInstance().PvpIsland().GetItem(rival.PvpIslandType)?.Model ?? ""
            )),
        ];

    private void Fill(UICSListItem cell, int index)
    {
        var entry = entries[index];
        cell.GetTargetUIComponent<Label>("Name")!.Text = entry.Name;
        cell.GetTargetUIComponent<Label>("Info")!.Text = entry.Info;
        cell.SetAction(at =>
            Object
                .GetInParents<UIResIslandMainWindow>()
                ?.FlyTo($"Ocean/Building/{entries[at].Model}", 1.5f)
        );
    }

    private sealed record Entry(string Name, string Info, string Model);

    public static class TabType
    {
        public const int UNKNOWN = 0;
        public const int BATTLE = 1;
        public const int ISLAND = 2;
        public const int ISLANDStical = 3;
        public const int PVP = 4;
        public const int EXPEDITION = 5;
    }
}
