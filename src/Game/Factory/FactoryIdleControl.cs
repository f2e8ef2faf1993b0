using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Settings;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Factory;

/// <summary>
/// An idle slot. The player chooses what is made, and up to five extra steps of gold and a second resource, which better
/// the odds.
/// </summary>
public abstract class FactoryIdleControl : Component
{
    protected const int MaxSteps = 5;

    private static readonly Color goldStep = GeneralUtils.HtmlStringToColor("D9A441");
    private static readonly Color otherStep = GeneralUtils.HtmlStringToColor("A3C3D5");
    private static readonly Color freeStep = GeneralUtils.HtmlStringToColor("1E3A54");

    public Label? Title;
    public UICheckBoxControl? typeControl;
    public Image? leftResIcon;
    public Image? rightResIcon;
    public Label? leftResText;
    public Label? rightResText;
    public Slider? GoldSlider;
    public Slider? OtherResSlider;
    public Button? BtnLessGold;
    public Button? BtnMoreGold;
    public Button? BtnLessOther;
    public Button? BtnMoreOther;
    public Button? btnConfirmBuilding;

    /// <summary>A mark for each step; the two resources share them.</summary>
    public SceneObject? Steps;

    /// <summary>How long it will take, which depends on what is drawn.</summary>
    public Label? Time;

    /// <summary>How likely each quality is, and something of the newest level.</summary>
    public Label? Odds;

    /// <summary>The building's level by which the prices were read.</summary>
    private int pricedLevel;
    private JsonData? needed;
    private JsonData? added;

    /// <summary>What was chosen for the player. Until he orders it, the device keeps his own last choice.</summary>
    private int suggested;

    /// <summary>Gets what the server needs to know of the choice.</summary>
    [Derived]
    public Action<JsonData>? OnConfirmBuildingEvent { get; set; }

    /// <summary>Null until something is chosen.</summary>
    public int? NowType { get; private set; }

    public int GoldNum { get; private set; }

    public int OtherNum { get; private set; }

    public int LeftResValue { get; private set; }

    public int RightResValue { get; private set; }

    /// <summary>The second resource, by its <see cref="RewardType"/>.</summary>
    public int NeedResourceType { get; private set; }

    [Derived]
    public bool IsShow
    {
        set
        {
            Object.SetActive(value);
            if (!value)
                return;
            OnBuild();
            OnRole();
        }
    }

    private string ChoiceKey => $"{ChoiceName}_{Object.GetInParents<FactoryCell>()?.TagUser ?? 0}";

    /// <summary>The kind and both steps, a digit each.</summary>
    private int Choice => (NowType ?? 0) * 100 + GoldNum * 10 + OtherNum;

    private static RoleDataManager Role => DataPool.Instance.roleDataMgr;

    public void SetConfirmBtnEnable(bool isOn) => btnConfirmBuilding!.IsInteractable = isOn;

    public void OnTypeChangeClick(int type)
    {
        NowType = type;
        InitNeedResourceData();
        foreach (var box in typeControl!.listData)
            typeControl.SetTag(box, box.TagIndex == type);
    }

    /// <summary>Takes the prices of the building's present level, without extra steps.</summary>
    public void InitNeedResourceData()
    {
        GoldNum = OtherNum = 0;
        pricedLevel = BuildingLevel;
        (needed, added) = NowType is { } type ? FindPrices(type) : default;
        InitResType(added);
        GoldSlider!.Value = OtherResSlider!.Value = 0;
        if (needed == null)
            return;
        OnRole();
        leftResIcon.SetSprite(AssetFamilyName.ATLAS_BUYRES, GetRightResIcon(RewardType.GOLD));
        rightResIcon.SetSprite(AssetFamilyName.ATLAS_BUYRES, GetRightResIcon(NeedResourceType));
    }

    public void RefreshGoldRes() =>
        LeftResValue = Show(leftResText!, RewardType.GOLD, GoldNum) ?? LeftResValue;

    public void RefreshOtherRes() =>
        RightResValue = Show(rightResText!, NeedResourceType, OtherNum) ?? RightResValue;

    public void InitResType(JsonData? more)
    {
        foreach (var kind in new[] { RewardType.OIL, RewardType.ALUMINUM, RewardType.STEEL })
            if (GetResValue(kind, more) != 0)
            {
                NeedResourceType = kind;
                return;
            }
    }

    public int GetResValue(int resource, JsonData? amounts) =>
        JsonUtil.GetInt32(amounts, KeyOf(resource), 0);

    /// <summary>What the player has.</summary>
    public long GetResByType(int resource) =>
        resource switch
        {
            RewardType.GOLD => Role.Gold,
            RewardType.STEEL => Role.Steel,
            RewardType.OIL => Role.Oil,
            RewardType.ALUMINUM => Role.Aluminum,
            _ => 0,
        };

    public string GetRightResIcon(int resource) =>
        resource switch
        {
            RewardType.GOLD => "MainResourceIconGold",
            RewardType.STEEL => "MainResourceIconSteel",
            RewardType.OIL => "MainResourceIconOil",
            RewardType.ALUMINUM => "MainResourceIconAluminum",
            _ => "",
        };

    public void GoldValueChange(float value)
    {
        var steps = (int)value;
        if (steps == GoldNum && steps != 0)
            return;
        if (steps + OtherNum > MaxSteps)
            OnMinusRightValueClick(steps);
        GoldNum = steps;
        RefreshGoldRes();
    }

    public void OtherValueChange(float value)
    {
        var steps = (int)value;
        if (steps == OtherNum && steps != 0)
            return;
        if (steps + GoldNum > MaxSteps)
            OnMinusGoldClick(steps);
        OtherNum = steps;
        RefreshOtherRes();
    }

    public void OnAddGoldClick()
    {
        if (GoldNum < MaxSteps)
            GoldSlider!.Value = GoldNum + 1;
    }

    public void OnAddRightValueClick()
    {
        if (OtherNum < MaxSteps)
            OtherResSlider!.Value = OtherNum + 1;
    }

    /// <summary>Leaves only what the other resource's steps leave.</summary>
    public void OnMinusGoldClick(int num)
    {
        if (GoldNum != 0)
            GoldSlider!.Value = MaxSteps - num;
    }

    public void OnMinusRightValueClick(int num)
    {
        if (OtherNum != 0)
            OtherResSlider!.Value = MaxSteps - num;
    }

    /// <summary>Offers diamonds for what is missing.</summary>
    public void OnConfirmProductionClick()
    {
        if (needed == null)
            return;
        ResourceConversionManager.Instance.ShowResourceConversion(
            LeftResValue,
            Other(RewardType.STEEL),
            Other(RewardType.OIL),
            Other(RewardType.ALUMINUM),
            _ =>
            {
                suggested = 0;
                OnConfirmBuildingEvent?.Invoke(Describe(NowType!.Value));
            }
        );

        int Other(int kind) => kind == NeedResourceType ? RightResValue : 0;
    }

    public void OnRole()
    {
        RefreshGoldRes();
        RefreshOtherRes();
    }

    /// <summary>The building may have risen, also while the slot was at work. The player's steps stay otherwise.</summary>
    public void OnBuild()
    {
        if (BuildingLevel != pricedLevel)
            InitNeedResourceData();
    }

    /// <summary>Where a kind is ordered here, or chosen first, or where he is told what opens it. 0 stands for any.</summary>
    internal SceneObject FindWay(int type) =>
        (
            type != 0 && (NowType ?? type) != type || FindPrices(type).Need == null
                ? typeControl!.listData.Find(box => box.TagIndex == type)?.Object
                : null
        ) ?? btnConfirmBuilding!.Object;

    /// <summary>Scripts ask whether no more steps can be added.</summary>
    public bool IsMaxNum() => GoldNum + OtherNum >= MaxSteps;

    /// <summary>Scripts ask whether the player has all that the choice costs; what is short leads to the shop.</summary>
    public bool IsBuild()
    {
        var missing =
            Role.Gold < LeftResValue ? RewardType.GOLD
            : GetResByType(NeedResourceType) < RightResValue ? NeedResourceType
            : 0;
        if (missing != 0)
            UIResBuySkipsGuideTip.Open(missing, null, BuyShopType.Carda);
        return missing == 0;
    }

    /// <summary>The name under which the device keeps what was last chosen here, with the slot's number behind it.</summary>
    protected abstract string ChoiceName { get; }

    /// <summary>The level of the building that makes it.</summary>
    protected abstract int BuildingLevel { get; }

    /// <summary>What a kind costs at the building's level, and what a step adds.</summary>
    protected abstract (JsonData? Need, JsonData? Add) FindPrices(int type);

    /// <summary>What can be drawn of a kind after so many extra steps, with the share of each.</summary>
    protected abstract IEnumerable<(int Kind, int Product, int Share)> FindDraw(
        int type,
        int steps
    );

    /// <summary>The choice as the server reads it.</summary>
    protected abstract JsonData Describe(int type);

    protected override void OnStarted()
    {
        foreach (var slider in new[] { GoldSlider!, OtherResSlider! })
            (slider.Maximum, slider.IsWhole) = (MaxSteps, true);
        GoldSlider!.Changed.Add(GoldValueChange);
        OtherResSlider!.Changed.Add(OtherValueChange);
        BtnMoreGold.onClickAddListener(OnAddGoldClick);
        BtnMoreOther.onClickAddListener(OnAddRightValueClick);
        BtnLessGold.onClickAddListener(() => OnMinusGoldClick(MaxSteps + 1 - GoldNum));
        BtnLessOther.onClickAddListener(() => OnMinusRightValueClick(MaxSteps + 1 - OtherNum));
        btnConfirmBuilding.onClickAddListener(OnConfirmProductionClick);
        typeControl!.OnDataTypeChangeEvent = OnTypeChangeClick;
        // The kinds choose their first one only now.
        RefreshSoon(Recall);
    }

    protected override void OnEnabled()
    {
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnRole, this);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBuild, this);
    }

    protected override void OnDisabled()
    {
        PushEventNotifyCenter.Instance.RemoveAllEventNotifyByObserver(this);
        Remember();
    }

    private void Remember()
    {
        if (
            NowType != null
            && Choice != suggested
            && Choice != PlayerLocalData.GetInt(ChoiceKey, 0)
        )
            PlayerLocalData.SetInt(ChoiceKey, Choice);
    }

    private void Recall()
    {
        var wanted = Object.GetInParents<UIFactoryWindow>()?.Wanted ?? 0;
        suggested = wanted != 0 && FindPrices(wanted).Need != null ? wanted * 100 : 0;
        var choice = suggested != 0 ? suggested : PlayerLocalData.GetInt(ChoiceKey, 0);
        var (type, gold, other) = (choice / 100, choice / 10 % 10, choice % 10);
        if (type == 0 || FindPrices(type).Need == null)
            return;
        typeControl!.SetCheckBoxSelectedClick(type);
        OnTypeChangeClick(type);
        (GoldSlider!.Value, OtherResSlider!.Value) = (gold, other);
    }

    private static string KeyOf(int resource) =>
        resource switch
        {
            RewardType.GOLD => "gold",
            RewardType.STEEL => "steel",
            RewardType.OIL => "oil",
            RewardType.ALUMINUM => "aluminum",
            _ => "",
        };

    /// <summary>From the quickest to the slowest of what may be drawn, in round numbers.</summary>
    private void ShowTime()
    {
        var draw = FactoryDraw.Read(NowType is { } type ? FindDraw(type, GoldNum + OtherNum) : []);
        Odds!.Text = FactoryDraw.TellOdds(draw);
        var times = draw.ConvertAll(each => each.Seconds);
        if (times.Count == 0)
        {
            Time!.Text = "";
            return;
        }
        var (least, most) = (times.Min(), times.Max());
        var from = least / Step(least) * Step(least);
        var to = (most + Step(most) - 1) / Step(most) * Step(most);
        Time!.Text =
            least == most
                ? Localization.Instance.GetStringFormat(
                    Language.FACTORY_TAKES_ABOUT,
                    Timestamp.TimeToString(to)
                )
                : Localization.Instance.GetStringFormat(
                    Language.FACTORY_TAKES_BETWEEN,
                    Timestamp.TimeToString(from),
                    Timestamp.TimeToString(to)
                );

        static int Step(int seconds) =>
            seconds < 60 ? 5
            : seconds < 3600 ? 60
            : 600;
    }

    private void ShowSteps()
    {
        for (var i = 0; i < Steps!.ChildCount; i++)
            Steps.Child(i).Get<Image>()!.Color =
                i < GoldNum ? goldStep
                : i < GoldNum + OtherNum ? otherStep
                : freeStep;
    }

    /// <summary>Shows what is needed beside what there is; null while nothing is chosen.</summary>
    private int? Show(Label text, int resource, int steps)
    {
        ShowSteps();
        ShowTime();
        if (needed == null)
            return null;
        var need = GetResValue(resource, needed) + GetResValue(resource, added) * steps;
        var have = GetResByType(resource);
        text.Text =
            StringColor.GetStringColor(
                ShortNumber.Short(need),
                have < need ? StringColorType.Red : StringColorType.White
            )
            + "/"
            + ShortNumber.Short(have);
        return need;
    }
}
