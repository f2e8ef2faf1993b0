using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Game.Net.Messages;

/// <summary>Reads lists that come as an array or as an object whose values are the items.</summary>
internal static class ObjectList
{
    public const string Failed = "Init Build_List Error EX>Message:{0}";

    /// <summary>Replaces the list by the objects under a key; one that fails is logged and left out.</summary>
    public static void Read(JsonData? jo, string key, List<JsonData> list, string failed)
    {
        list.Clear();
        for (var items = JsonUtil.GetObjAsHash(jo, key); items?.MoveNext() == true; )
        {
            try
            {
                if (items.GetCurrentValue() is { IsObject: true } item)
                    list.Add(item);
            }
            catch (Exception failure)
            {
                DebugHelp.LogError(failed, Log.Describe(failure));
            }
        }
    }
}
