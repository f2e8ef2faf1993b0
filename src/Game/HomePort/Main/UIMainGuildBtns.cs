using System.Collections;
using Saltmere.Engine;
using Saltmere.Game.Guild;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>The ways into the guild, which come one after another once their panel has opened. Scripts open it.</summary>
public sealed class UIMainGuildBtns : UIWindow
{
    public Button? ManagementBtn;
    public Button? MemberBtn;
    public Button? DailyBtn;
    public Button? GuildBaseBtn;
    public BuildInfoLisiAnimation? BuildInfoLisiAnimation;

    /// <summary>The buttons that are still to come.</summary>
    private List<SceneObject> allBtnGameList = [];
    private SceneObject? guildBtnTransform;

    /// <summary>Also lights the guild's own button up.</summary>
    [Derived]
    public bool IsShow
    {
        get;
        set
        {
            field = value;
            Paint(guildBtnTransform?.Find("Icon"), value ? "UIMain_Union_ON" : "UIMain_Union");
            Paint(guildBtnTransform, value ? "UIMainI_btn_02b" : "UIMainI_btn_02a");
        }
    }

    public void SetGuildTransform(SceneObject guildButton) => guildBtnTransform = guildButton;

    public void ShowBtns()
    {
        IsShow = true;
        Object.SetActive(true);
    }

    public void HideBtns()
    {
        IsShow = false;
        Object.SetActive(false);
    }

    public void OnManagementClick() => Leave("UIGuildBaseInfoWindow");

    public void OnMemberClick()
    {
        HideBtns();
        UIUnionMemberWindow.Open();
    }

    public void OnDailyClick() => Leave("UIUnionLogWindow");

    public void OnGuildBaseClick() => UIMainWindow.EnterGuild();

    /// <summary>Hides all buttons, so that they come one after another.</summary>
    public void AddAllBtn()
    {
        allBtnGameList =
        [
            ManagementBtn!.Object,
            MemberBtn!.Object,
            DailyBtn!.Object,
            GuildBaseBtn!.Object,
        ];
        foreach (var button in allBtnGameList)
            button.SetActive(false);
    }

    public void CallBack(List<SceneObject> buttons, float delay) =>
        StartRoutine(DelayLoadSceneObject(buttons, delay));

    public void InitBtnClick()
    {
        ManagementBtn.onClickAddListener(OnManagementClick);
        MemberBtn.onClickAddListener(OnMemberClick);
        DailyBtn.onClickAddListener(OnDailyClick);
        GuildBaseBtn.onClickAddListener(OnGuildBaseClick);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        InitBtnClick();
    }

    protected override void OnEnabled()
    {
        AddAllBtn();
        BuildInfoLisiAnimation!.InitAnimationOffset(
            Object.Rect!.Height,
            delay => CallBack(allBtnGameList, delay)
        );
        BuildInfoLisiAnimation.ResetLinerTransform();
    }

    private static void Paint(SceneObject? part, string sprite) =>
        part?.Get<Image>().SetSprite(AssetFamilyName.UIMAIN, sprite);

    private static IEnumerator DelayLoadSceneObject(List<SceneObject> buttons, float delay)
    {
        foreach (var button in buttons)
        {
            button.SetActive(true);
            yield return Wait.Seconds(delay);
        }
    }

    private void Leave(string window)
    {
        HideBtns();
        UIMainWindow.Open(AssetFamilyName.UIUNION, window);
    }
}
