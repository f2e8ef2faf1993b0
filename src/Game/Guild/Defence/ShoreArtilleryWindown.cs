using System.Globalization;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>The five batteries of the guild's coast, and at what each of them fires.</summary>
public sealed class ShoreArtilleryWindown : ClosableWindow
{
    private const int First = 10006;

    public List<SelectTypeCell> allSelectCellList = [];
    public UIUnionShoreArtillyBottomListCtrl? uIUnionShoreArtillyBottomListCtrl;

    private readonly List<int> allArtillyTypeID = [First, 10007, 10008, 10009, 10010];

    [Derived]
    public int currentSelectArtilly_ID { get; private set; } = First;

    public override bool IsHideMainCamera() => true;

    public void RefershTypeCell()
    {
        foreach (var cell in allSelectCellList)
            cell.InitCurrentIsSelect(cell.GetCurrentArtillyID() == currentSelectArtilly_ID);
    }

    public void ChangeTypeSelect(int artillyType)
    {
        currentSelectArtilly_ID = artillyType;
        RefershTypeCell();
        uIUnionShoreArtillyBottomListCtrl!.ListDataChange(artillyType, LevelOf(artillyType));
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        foreach (var (at, cell) in allSelectCellList.Index())
        {
            cell.SetCurrentArtillyID(allArtillyTypeID[at], LevelOf(allArtillyTypeID[at]) == 0);
            cell.SelectTypeChange = ChangeTypeSelect;
        }
        ChangeTypeSelect(currentSelectArtilly_ID);
        if (Island.MapLoader.IsOnline)
            new GuildFleetRequest
            {
                Owner = this,
                OnSuccess = reply =>
                {
                    uIUnionShoreArtillyBottomListCtrl!.Read(
                        JsonUtil.GetJsonObject(reply.JsonObject, "attack_type_list")
                    );
                    ChangeTypeSelect(currentSelectArtilly_ID);
                },
            }.GetMilitaryInfo();
    }

    /// <summary>0 for one that isn't built.</summary>
    private static int LevelOf(int battery) =>
        DataPool.Instance.guildDataMgr.GetBuildItemById(battery)?.Lv ?? 0;
}

/// <summary>A gun to choose for a battery.</summary>
public sealed class UnionArtillyData
{
    public int GunType;
    public string TitleDes = "";
    public string GunName = "";
    public string GunValue = "";
    public Sprite? GunQualityIcon;
    public Sprite? GunTypeIcon;
}

/// <summary>The three guns that a battery can have at its level.</summary>
public sealed class UIUnionShoreArtillyBottomListCtrl : Component, IHorizontalTabelViewDataSource
{
    private const float Width = 366;

    /// <summary>Each level has a gun of every attack type.</summary>
    private const int Levels = 1000;

    public HorizontalTabelView? tableview;

    private readonly List<UnionArtillyData> artillyDatas = [];

    /// <summary>What the guild has chosen, by battery.</summary>
    private readonly Dictionary<int, int> attackTypes = new()
    {
        [10006] = 1,
        [10007] = 1,
        [10008] = 2,
        [10009] = 3,
        [10010] = 1,
    };

    private int battery;

    [Derived]
    public int currentArtillyID { get; private set; }

    public int GetNumberOfRowsForTableView(HorizontalTabelView tableView) => artillyDatas.Count;

    public float GetWidthForRowInTableView(HorizontalTabelView tableView, int column) => Width;

    public HorizontalTabelViewCell? GetCellForColumnInTableView(
        HorizontalTabelView tableView,
        int column
    )
    {
        var cell = tableView.CellLike(
            tableView.Object.Find("Cell")!.Get<UIUnionShoreAritillyListCell>()!
        );
        cell.changeConfigAction = CurrentShipTeamConfigChange;
        cell.InitCell(artillyDatas[column]);
        cell.SetSelect(artillyDatas[column].GunType == currentArtillyID);
        return cell;
    }

    public void Read(JsonData? chosen)
    {
        foreach (var (id, type) in chosen?.Members ?? [])
            attackTypes[int.Parse(id, CultureInfo.InvariantCulture)] = type.ToInt32();
    }

    public void ListDataChange(int artillyType, int level)
    {
        battery = artillyType;
        artillyDatas.Clear();
        for (var type = 1; type <= 3; type++)
        {
            var data = new UnionArtillyData();
            GetGunNameByGunAttackType(type, data, Math.Max(1, level));
            artillyDatas.Add(data);
        }
        currentArtillyID = TestCOnfigData(Math.Max(1, level), artillyType);
        tableview!.DataSource ??= this;
        tableview.ReloadData();
    }

    public void GetGunNameByGunAttackType(int attackType, UnionArtillyData data, int level)
    {
        var (title, name, value) = attackType switch
        {
            1 => (
                Language.HOWITZER_DES,
                Language.GROUND_TO_CANNON_TITLE,
                Language.GROUND_TO_CANNON_DES
            ),
            2 => (
                Language.ANTIAIRCRAFT_DES,
                Language.AIRTOAIRARTILLERY_TITLE,
                Language.AIRTOAIRARTILLERY_DES
            ),
            _ => (
                Language.RAPID_FIRE_GUN_DES,
                Language.GROUND_TO_AIRARTILLERY_TITLE,
                Language.GROUND_TO_AIRARTILLERY_DES
            ),
        };
        var texts = Localization.Instance;
        (data.TitleDes, data.GunName, data.GunValue) = (
            texts.GetString(title),
            texts.GetString(name),
            texts.GetString(value)
        );
        data.GunType = attackType * Levels + level;
        if (ConfigGunService.Instance.GetGunInfo(data.GunType) is not { } row)
            return;
        data.GunQualityIcon = UIQualityIconManage.Instance.GetWarehouseEquipQualityIcon(
            row.Quality
        );
        data.GunTypeIcon = AssetLoader.Instance.LoadBackGroundSprite(row.Icon);
    }

    /// <summary>The gun to mark; 0 for what is no battery.</summary>
    public int TestCOnfigData(int level, int artillyType) =>
        attackTypes.TryGetValue(artillyType, out var type) ? type * Levels + level : 0;

    public void CurrentShipTeamConfigChange(int gun)
    {
        var (before, chosen) = (currentArtillyID, battery);
        Mark(gun);
        // Not every member may choose.
        new GuildRequest
        {
            Owner = this,
            OnError = _ =>
            {
                if (chosen == battery)
                    Mark(before);
                else
                    attackTypes[chosen] = before / Levels;
            },
        }.GunPlatformHandlerSetAtkType(battery, gun / Levels);
    }

    private void Mark(int gun)
    {
        currentArtillyID = gun;
        attackTypes[battery] = gun / Levels;
        tableview!.ReloadData();
    }
}

/// <summary>One of the guns.</summary>
public sealed class UIUnionShoreAritillyListCell : UnionChoiceCell
{
    public Label? gunName;
    public Label? gunValue;
    public Image? gunQuality;
    public Image? gunIcon;

    public int GetCurrentConfigID() => currentConfigID;

    public void InitCell(UnionArtillyData data)
    {
        SetCurrentConfigID(data.GunType);
        cellTitleDes!.Text = data.TitleDes;
        gunName!.Text = data.GunName;
        gunValue!.Text = data.GunValue;
        gunQuality.SetSprite(data.GunQualityIcon);
        gunIcon.SetSprite(data.GunTypeIcon);
    }
}
