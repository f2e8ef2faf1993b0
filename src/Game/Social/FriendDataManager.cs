/*
 * Keeps the friends and the open friend requests in two lists, and sends the player's own requests
 * to the server. InitFriendArray and InitFriendRequestArray merge entries by id: one marked "del"
 * takes its item out, a known id updates the object in place, and a new one goes to the end.
 * FriendRequest just sends; it doesn't touch the lists, so they show a change once it has been
 * merged or removed there.
 */
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Social;

public sealed class FriendItemData
{
    public int FriendId { get; private set; }

    /// <summary>In server seconds.</summary>
    public int CreateTime { get; private set; }

    public void Init(JsonData entry)
    {
        // The present value is the fallback, so a field that the entry lacks keeps what it had.
        FriendId = JsonUtil.GetInt32(entry, "friend_id", FriendId);
        CreateTime = JsonUtil.GetInt32(entry, "create_time", CreateTime);
    }
}

/// <summary>A player asks to become a friend.</summary>
public sealed class FriendRequestItemData
{
    public int RequestId { get; private set; }

    /// <summary>In server seconds.</summary>
    public int CreateTime { get; private set; }

    public void Init(JsonData entry)
    {
        RequestId = JsonUtil.GetInt32(entry, "request_id", RequestId);
        CreateTime = JsonUtil.GetInt32(entry, "create_time", CreateTime);
    }
}

/// <summary>The player's friends, and who asks to be one. Only scripts fill it.</summary>
public sealed class FriendDataManager
{
    public List<FriendItemData> ListFriendData { get; } = [];

    public List<FriendRequestItemData> ListFriendRequestData { get; } = [];

    /// <summary>
    /// Gives null for an index outside the list, a negative one included; the index is a place in
    /// order of arrival, not an id.
    /// </summary>
    public FriendItemData? GetFriendByIndex(int index) => ListFriendData.ElementAtOrDefault(index);

    public FriendItemData? GetFriendItemData(int friendId) =>
        ListFriendData.Find(friend => friend.FriendId == friendId);

    public FriendRequestItemData? GetFriendRequestByIndex(int index) =>
        ListFriendRequestData.ElementAtOrDefault(index);

    public FriendRequestItemData? GetFriendRequestItemData(int requestId) =>
        ListFriendRequestData.Find(request => request.RequestId == requestId);

    /// <summary>The server sends no friends at login.</summary>
    public void Init(JsonData? jsonObject) { }

    /// <summary>Takes over who is new, has changed or, marked "del", is gone.</summary>
    public void InitFriendArray(JsonData? array)
    {
        // A null array counts as empty and changes nothing.
        foreach (var entry in array?.Items ?? [])
        {
            var id = JsonUtil.GetInt32(entry, "friend_id", 0);
            // Tested before the lookup, or a removal of an unknown friend would first add him; as
            // it is, such an entry has no effect.
            if (JsonUtil.GetBool(entry, "del", false))
            {
                OnFriendRemove(id);
                continue;
            }
            // With friend 7 in the list, an entry for 7 reuses his object, so references to it see
            // the update; an entry for 8 adds an empty object, which Init below fills.
            if (GetFriendItemData(id) is not { } friend)
                ListFriendData.Add(friend = new FriendItemData());
            friend.Init(entry);
        }
    }

    /// <summary>As <see cref="InitFriendArray"/>.</summary>
    public void InitFriendRequestArray(JsonData? array)
    {
        foreach (var entry in array?.Items ?? [])
        {
            var id = JsonUtil.GetInt32(entry, "request_id", 0);
            if (JsonUtil.GetBool(entry, "del", false))
            {
                OnFriendRequestRemove(id);
                continue;
            }
            // Matched by the id of the request, not by that of a player.
            if (GetFriendRequestItemData(id) is not { } request)
                ListFriendRequestData.Add(request = new FriendRequestItemData());
            request.Init(entry);
        }
    }

    public void OnFriendRemove(int friendId)
    {
        if (GetFriendItemData(friendId) is { } friend)
            ListFriendData.Remove(friend);
    }

    public void OnFriendRequestRemove(int requestId)
    {
        // An unknown id is passed over, so removing twice does no harm.
        if (GetFriendRequestItemData(requestId) is { } request)
            ListFriendRequestData.Remove(request);
    }
}

public sealed class FriendRequest : BaseRequest
{
    public void Info() => Request(ProtocolRoute.FRIEND_GET_INFO, new JsonData());

    /// <summary>
    /// Shares its name with the base method that takes a route and data; Ask calls that one.
    /// </summary>
    public void Request(int friend) => Ask(ProtocolRoute.FRIEND_REQUEST, friend);

    public void Accept(int friend) => Ask(ProtocolRoute.FRIEND_REQUEST_ACCEPT, friend);

    public void Delete(int friend) => Ask(ProtocolRoute.FRIEND_DELETE, friend);

    /// <summary>
    /// The three actions differ in their route alone and send the same single field.
    /// </summary>
    private void Ask(string route, int friend) =>
        Request(route, new JsonData { ["friend_id"] = friend });
}
