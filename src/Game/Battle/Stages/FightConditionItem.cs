/*
 * Shows one mission as text with a running count, and a stamp once it is over.
 * FightConditionManager creates it and either calls SetDecp for plain text or SetProcess and then
 * SetInfo for a counted mission. The FightConditionProcess decides how current and max change,
 * while this item stores both numbers and redraws the text after each change. SetComplete or
 * ChangeState ends the mission, after which clicks do nothing.
 */
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Battle.Stages;

/// <summary>A mission in the list. A click shows where its target is.</summary>
public sealed class FightConditionItem : Component
{
    public Label? TextDecp;

    /// <summary>The stamp of a mission that is over.</summary>
    public Image? ImageMask;
    public Button? ClickBtn;

    private int target;
    private int stage;
    /// <summary>
    /// Current and max are counted once in SetInfo and from then on adjusted by the process through
    /// ref, not counted anew by this item.
    /// </summary>
    private int current;
    private int max;

    public bool IsComplete { get; private set; }

    /// <summary>
    /// Null for a mission that has only a text; the refresh methods then leave the numbers alone.
    /// </summary>
    public FightConditionProcess? ConditionProcess { get; private set; }

    public Action<Vector3>? OnClickConditionAction { get; set; }

    public FightReplayManager? FightReplayManager { get; set; }

    public void SetProcess(FightConditionProcess process) => ConditionProcess = process;

    public void SetInfo(
        ConfigItemCarbonDescCondition configData,
        int carbonStage,
        DataSources dataSources,
        string str,
        bool isFinish
    )
    {
        target = configData.VictoryTarget;
        stage = carbonStage;
        // SetProcess must have run before this, or the call fails on null.
        current = ConditionProcess!.GetCurrentNum(dataSources, stage, target);
        max = ConditionProcess.GetMaxNum(dataSources, stage, target);
        // Sets colour and stamp first; ShowCount then replaces the plain text with text and count.
        SetDecp(str, isFinish);
        ShowCount(str, configData);
    }

    public void SetDecp(string str, bool isFinish)
    {
        TextDecp?.Text = str;
        // Missions that win the fight get the UnFinish colour, the others the Unknown colour.
        TextDecp?.Color = GetColor(
            isFinish ? FightConditionStatusType.UnFinish : FightConditionStatusType.Unknown
        );
        ImageMask?.Object.SetActive(false);
    }

    public void SetComplete(string str) => End(FightConditionStatusType.Complete, str);

    public void ChangeState(int type, string str)
    {
        // End turns the stamp's image on, so its sprite is chosen right after. A status without a
        // stamp clears the sprite, and no old picture stays.
        End(type, str);
        if (GetMask(type) is { } name)
            ImageMask.SetSprite(AssetFamilyName.UIFIGHT, name);
        else
            ImageMask?.Sprite = null;
    }

    /// <summary>
    /// The bracket follows the text directly, so the caller adds any space: "Hold out " that failed
    /// becomes "Hold out (...)" with the localized word inside.
    /// </summary>
    public static string GetDecp(string str, int type) =>
        type switch
        {
            FightConditionStatusType.Complete =>
                $"{str}({Localization.Instance.GetString(Language.UI_PLAYERUP_OVER)})",
            FightConditionStatusType.Fail =>
                $"{str}({Localization.Instance.GetString(Language.CONDITION_FAILED)})",
            _ => str,
        };

    public static string? GetMask(int type) =>
        type switch
        {
            FightConditionStatusType.Fail => "ConditionFail",
            FightConditionStatusType.Complete => "ConditionComplete",
            _ => null,
        };

    public void RefreshInfo(
        string str,
        ConfigItemCarbonDescCondition configData,
        DataSources dataSources,
        bool hasArrived
    )
    {
        // One unit left the fight. The process may add one, take one away or ignore it, depending
        // on its kind and on hasArrived.
        ConditionProcess?.RefreshCurrentNum(ref current, 1, dataSources, hasArrived);
        ShowCount(str, configData);
    }

    public void RefreshMaxInfo(string str, ConfigItemCarbonDescCondition configData)
    {
        ConditionProcess?.RefreshMaxNum(ref max, 1);
        ShowCount(str, configData);
    }

    public void OnClick()
    {
        // Zero stands for no target; the manager's OnSelectTarget ignores it, so the camera stays
        // where it is.
        if (!IsComplete && FightReplayManager?.GetDataSources() is { } sources)
            OnClickConditionAction?.Invoke(
                ConditionProcess?.GetTargetPosition(sources, stage, target) ?? Vector3.Zero
            );
    }

    protected override void OnCreated() => ClickBtn.onClickAddListener(OnClick);

    private static Color GetColor(int type) => FightConditionColorManager.Instance.GetColor(type);

    private void End(int type, string str)
    {
        // Closes the mission for good: the manager's Open now skips it, so later losses no longer
        // overwrite the final text.
        IsComplete = true;
        TextDecp?.Text = GetDecp(str, type);
        TextDecp?.Color = GetColor(type);
        ImageMask?.Object.SetActive(true);
    }

    /// <summary>
    /// Without a process the appended part is null and the text stands alone.
    /// </summary>
    private void ShowCount(string str, ConfigItemCarbonDescCondition configData) =>
        TextDecp?.Text = str + ConditionProcess?.RefreshDesc(configData.VictoryDesc, current, max);
}
