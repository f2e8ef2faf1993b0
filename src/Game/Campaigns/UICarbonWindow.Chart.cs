/*
 * Draws the stages of the current island and switches between the normal and the hard form.
 * SetModeBtnState decides whether the hard form is open and picks a form; Choose then marks the
 * buttons, records the mode and has Init rebuild the chart. The mode is kept both in CurrentMode
 * and in ResIslandParams, so the next island opens in the same form if it can.
 */
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Guide;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Campaigns;

/// <content>The chart with its two forms.</content>
public sealed partial class UICarbonWindow
{
    private const float SecondsOfUnlock = 2;

    private static readonly Color Chosen = new(92 / 255f, 247 / 255f, 147 / 255f);
    private static readonly Color Other = new(150 / 255f, 150 / 255f, 150 / 255f);

    /// <summary>The hard form opens with the last stage of the normal one.</summary>
    public void SetModeBtnState(int carbonId)
    {
        // An unknown island or an empty stage list counts as locked.
        var isUnlocked =
            ConfigCarbonService
                .Instance.GetCarbonUiItemByID(carbonId)
                ?.CarbonOrder.Elements()
                .LastOrDefault()
                is { } last
            && Cleared.IsComplete(last.ToInt32());
        // On a locked island the remembered hard mode falls back to normal, and Choose stores that
        // as the new mode.
        if (isUnlocked && ResIslandParams.Instance.carbonDiffMode == CarbonDiffcultMode.Hard)
            OnclickbtnHardMode();
        else
            OnclickbtnNormalMode();
        // The lock's object stays for the effect on it.
        imgLock!.Enabled = !isUnlocked;
        // The lock's button only explains why the form is closed, so it works just as long as the
        // lock shows.
        imgLock.Object.Get<Button>()?.Enabled = !isUnlocked;
        // Has to follow the choice of form: choosing the normal one switches the hard button on,
        // and a locked island must switch it off again.
        if (isUnlocked)
            imgLock
                .Object.Get<UIFXBlueprintLoad>()
                ?.SetBlueprintName(
                    "FX_BattlePass_Levelup_Level",
                    effect => effect.Destroy(SecondsOfUnlock)
                );
        else
            btnHardMode!.Enabled = false;
    }

    public void OnclickbtnNormalMode() =>
        Choose(CarbonDiffcultMode.Normal, btnNromalMode!, btnHardMode!);

    public void OnclickbtnHardMode() =>
        Choose(CarbonDiffcultMode.Hard, btnHardMode!, btnNromalMode!);

    public void OnBtnLockClick() => UITipUtil.ShowEx(Language.UICARBON_LOCKED_TIP);

    /// <summary>Draws the stages of one form.</summary>
    /// <param name="noDialog">Otherwise the island's talk begins, as long as none of these stages is won.</param>
    public void Init(int carbonID, int iCarbonDiffcultMode, bool noDialog = true)
    {
        // AddStage only adds, so the other form's stages must go first.
        CarbonParent!.DestroyChildrenByTrans();
        var island = ConfigCarbonService.Instance.GetCarbonUiItemByID(carbonID);
        var stages = iCarbonDiffcultMode switch
        {
            CarbonDiffcultMode.Normal => island?.CarbonOrder,
            CarbonDiffcultMode.Hard => island?.HardCarbonOrder,
            _ => null,
        };
        if (!noDialog && island is { TalkId: not 0 } && !Cleared.IsHaveSubCarbonComplete(stages))
            BeginTalk(island);
        // An id without a config row is skipped but still counted: if the second of three is
        // missing, the others show 1 and 3.
        foreach (var (at, id) in stages.Elements().Index())
            if (ConfigCarbonService.Instance.GetCarbonItemByID(id.ToInt32()) is { } row)
                AddStage(
                    row.Id,
                    at + 1,
                    row.CarbonUiXy,
                    row.NeedPass.Elements().FirstOrDefault()?.ToInt32() ?? 0
                );
    }

    /// <summary>Adds the stages of an event's island, for scripts.</summary>
    public void InitChallengeCarbon(int type)
    {
        // Leaves the stages already on the chart in place, unlike Init.
        var tables = ConfigManager.GetInstance();
        foreach (
            var (at, id) in tables.EventUi().GetItem(type)?.CarbonOrder.Elements().Index() ?? []
        )
            if (tables.Event().GetItem(id.ToInt32()) is { } row)
                AddStage(row.Id, at + 1, row.CarbonUiXy, row.NeedPass);
    }

    private void AddStage(int id, int at, JsonData? place, int needed)
    {
        if (
            AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UIRESISLAND, "CarbonItem")
            is not { } item
        )
            return;
        // The parent is set first, because the configured place is relative to the chart.
        item.SetParent(CarbonParent, keepWorld: false);
        // Without two coordinates the item stays where its asset puts it.
        if (place.Elements() is [var x, var y, ..])
            item.LocalPosition = new Vector3(x.ToInt32(), y.ToInt32(), 0);
        // A needed stage of 0 means no condition, so the stage is open from the start.
        item.Get<UICarbonItem>()
            ?.SetInfo(
                id,
                at,
                ClickCarbon,
                needed == 0 || Cleared.IsComplete(needed),
                Cleared.IsComplete(id),
                CurrentMode
            );
    }

    private void Choose(int mode, Button chosen, Button other)
    {
        Mark(chosen, true);
        Mark(other, false);
        // Set before Init, because AddStage reads CurrentMode to pick the pictures.
        CurrentMode = ResIslandParams.Instance.carbonDiffMode = mode;
        Init(currentCarbonId, mode);
    }

    private static void Mark(Button button, bool isChosen)
    {
        button.Object.Get<Image>()!.Color = Color.White.WithAlpha(isChosen ? 1 : 0);
        button.Object.Find("Text")!.Get<Label>()!.Color = isChosen ? Chosen : Other;
        button.Object.Find("Image")!.SetActive(isChosen);
        // The shown form's button is off, so a tap cannot rebuild the same chart.
        button.Enabled = !isChosen;
    }
}
