using System.Globalization;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Time;

namespace Saltmere.Game.Guild;

/// <summary>The guild's technologies. They are asked for once; then the server's pushes keep them up to date.</summary>
public sealed class UnionTechManager
{
    private const string Levels = "technology_industrial_revolution";

    private readonly Dictionary<int, UnionTechItem> unionTechInfo = [];
    private OrderedDictionary<int, List<int>> typeDic = [];
    private bool inited;
    private UnionTechItem? inResearchItem;

    public void Init()
    {
        typeDic = ConfigUnionTechService.Instance.GetTechDic();
        unionTechInfo.Clear();
        foreach (var id in typeDic.Values.SelectMany(tree => tree))
            unionTechInfo[id] = new UnionTechItem(id, 1, 0, true);
        inited = true;
    }

    /// <summary>Runs the callback once the guild's technologies are known.</summary>
    public void GetTechInfo(Action? callback)
    {
        if (inited)
        {
            callback?.Invoke();
            return;
        }
        new GuildTechRequest
        {
            OnSuccess = reply =>
            {
                Init();
                ReadPieces(reply.JsonObject?["union_technology_piece_list"]);
                ReadLevels(reply.JsonObject?["union_technology_list"]?[Levels]);
                callback?.Invoke();
            },
        }.GetTechInfo();
    }

    /// <summary>A push; before the first question everything is still to come.</summary>
    public void InitServerData(JsonData? obj)
    {
        if (!inited)
            return;
        ReadPieces(obj?["technology_piece_list"]);
        ReadLevels(obj?[Levels]);
    }

    /// <summary>The technologies of each tree.</summary>
    public OrderedDictionary<int, List<int>> GetTypeDic() => typeDic;

    public List<int> GetUnionTechKeys(int type) => typeDic.GetValueOrDefault(type) ?? [];

    public UnionTechItem? GetUnionTechItem(int id) => unionTechInfo.GetValueOrDefault(id);

    public bool IsItemInResearch(int id) => inResearchItem?.Id == id;

    public string GetUnlockedTechDes(int type)
    {
        var tree = GetUnionTechKeys(type);
        var known = tree.Count(id => GetUnionTechItem(id) is { Islock: false });
        return string.Create(CultureInfo.InvariantCulture, $"{known}/{tree.Count}");
    }

    private void ReadPieces(JsonData? pieces)
    {
        foreach (var (item, sent) in Known(pieces))
            item.SetPiece(sent.ToInt64());
    }

    private void ReadLevels(JsonData? levels)
    {
        foreach (var (item, sent) in Known(levels))
        {
            item.SetLev(JsonUtil.GetInt32(sent, "lv", 0));
            item.SetUpdateEndTime((int)(JsonUtil.GetInt64(sent, "up_end_time_ms", 0) / 1000));
            if (item.GetUpdateEndTime() > TimeSync.Instance.GetServerTime())
                inResearchItem = item;
            else if (inResearchItem == item)
                inResearchItem = null;
        }
    }

    private IEnumerable<(UnionTechItem Item, JsonData Sent)> Known(JsonData? list)
    {
        foreach (var (key, sent) in list?.Members ?? [])
            if (
                int.TryParse(key, CultureInfo.InvariantCulture, out var id)
                && GetUnionTechItem(id) is { } item
            )
                yield return (item, sent);
    }
}
