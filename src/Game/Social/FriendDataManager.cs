using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Social;

/// <summary>A friend, or a player who wants to become one.</summary>
public sealed record FriendItemData(int Id, int CreateTime);

/// <summary>The player's friends, and who asks to be one. Only scripts fill it.</summary>
public sealed class FriendDataManager() : DataManager()
{
    public OrderedDictionary<int, FriendItemData> ListFriendData { get; } = [];

    public OrderedDictionary<int, FriendItemData> ListFriendRequestData { get; } = [];

    public void InitFriendArray(JsonData? array) => Merge(array, "friend_id", ListFriendData);

    public void InitFriendRequestArray(JsonData? array) =>
        Merge(array, "request_id", ListFriendRequestData);

    private static void Merge(
        JsonData? array,
        string name,
        OrderedDictionary<int, FriendItemData> list
    )
    {
        foreach (var entry in array?.Items ?? [])
        {
            var id = JsonUtil.GetInt32(entry, name, 0);
            if (JsonUtil.GetBool(entry, "del", false))
                list.Remove(id);
            else
                list[id] = new FriendItemData(
                    id,
                    JsonUtil.GetInt32(
                        entry,
                        "create_time",
                        list.GetValueOrDefault(id)?.CreateTime ?? 0
                    )
                );
        }
    }
}

public sealed class FriendRequest : BaseRequest
{
    public void Info() => Request(ProtocolRoute.FRIEND_GET_INFO, new JsonData());

    public void Request(int friend) => Ask(ProtocolRoute.FRIEND_REQUEST, friend);

    public void Accept(int friend) => Ask(ProtocolRoute.FRIEND_REQUEST_ACCEPT, friend);

    public void Delete(int friend) => Ask(ProtocolRoute.FRIEND_DELETE, friend);

    private void Ask(string route, int friend) =>
        Request(route, new JsonData { ["friend_id"] = friend });
}
