using Saltmere.Engine;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;
namespace Saltmere.Game.HomePort;
public sealed partial class UIMainWindow
{
    public Button? BtnBuild;
    public UIButtonAnimation? btnQueueListHid;
    public Button? btnPopWorkQueue;
    private int buildId;
    private int endTime;
    private bool IsClearSelectBuild, IsNeedShowBtn = true;
    private SelectIslandPanel? selectIslandPanel;
    public bool AllBuildParentActiveEnable { get; set; }
    private void OnShopBuild(int t) { }
    private void SelectPanelUnSelect() { }
    private void DisableGestures() { }
    private void OnBuildEnterMoveIsland() { }
    private void OnOneKeyHarvestButotnClick() { }
    private void ActiveBuildSelect() { }
    private void ShowShortcuts(bool b) { }
    private void OnAutoUpgradeCommondBuild() { }
    private void InitGesturesAction(SceneObject? o) { }
    private void ShowStarRating() { }
    public void AutoLockBuildingAndOpenLevelWindow(object? d) { }
    public void OnBtnQueueListHidClick() { }
    public void SetSelectBuild(BuildObject b, bool g) { }
    internal static SceneObject? Open(string f, string w) => UIManager.Instance.PushWindow(f, w);
    internal static void OpenFactory(int t) { }
}
public sealed class SelectIslandPanel : Component { public void RefreshsIslandInfo() { } }
public sealed class UICreateBuildingWindow : UIWindow { [Derived] public Action<int>? OnBuildAction { get; set; } }
public sealed class UIMainQueueRepidWindow : UIWindow { public void Show(string t, int e, Action<long> a) { } }
