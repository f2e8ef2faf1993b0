using Saltmere.Game.Lua;
using Saltmere.HotFix;

namespace Saltmere.Game.Items;

/// <summary>Goods of a reward kind that only the scripts know.</summary>
public class GoodsItemEx : GoodsItemBase
{
    private LuaTable? _obj;
    private LuaFunction? fncOnInitGoodsData;

    /// <summary>Gives these goods a table of their own with the entries of the script's class.</summary>
    public void InitTemplate(LuaTable tbl)
    {
        _obj = HotLuaLoader.Instance.HotLuaNewTable();
        if (_obj == null)
            return;
        foreach (var (key, value) in tbl.Entries())
            _obj[key] = value;
        fncOnInitGoodsData = _obj["OnInitGoodsData"] as LuaFunction;
    }

    /// <summary>For scripts, which hold these goods by their own class; the game fills them by the base's operation.</summary>
    public new virtual void InitGoodsData(int GoodsID, int GoodsLevel, int GoodsRewardNum)
    {
        base.InitGoodsData(GoodsID, GoodsLevel, GoodsRewardNum);
        fncOnInitGoodsData.Tell(_obj, GoodsID, GoodsLevel, GoodsRewardNum);
    }

    public new void ShowMax(string strMax) => base.ShowMax(strMax);
}
