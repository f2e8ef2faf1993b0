/*
 * Finds the places of a work queue by queue type and then by position, reading the Queue table
 * afresh on each call.
 */
using Saltmere.Core.Logging;

namespace Saltmere.Core.Data.Services;

/// <summary>Finds the icon and texts of a place in a work queue: 1 buildings, 2 ships, 3 arms, 4 technology.</summary>
public sealed class ConfigQueueService
{
    private static ConfigQueueService? s_ConfigQueueService;

    public static ConfigQueueService Instance
    {
        get => s_ConfigQueueService ??= new();
        set { }
    }

    public OrderedDictionary<int, ConfigItemQueue>? GetListInfo(int id) =>
        ConfigManager.GetInstance().Queue().GetListItem(id);

    public ConfigItemQueue? GetInfo(int build_queue_type, int index)
    {
        if (GetListInfo(build_queue_type) is not { } places)
            return null;
        // The index is a position, not a key. As an unsigned number -1 becomes huge, so this one
        // comparison rejects negative indexes as well as those from Count upwards; they are logged
        // and give null, whereas an unknown queue type gives null silently.
        if ((uint)index < (uint)places.Count)
            return places.GetAt(index).Value;
        DebugHelp.LogError(
            "current queue is invaild index:{0},dataTatoalCount:{1}",
            index,
            places.Count
        );
        return null;
    }

    public int GetQueueTypeNum(int build_queue_type) => GetListInfo(build_queue_type)?.Count ?? 0;

    public int GetQueueNum() => ConfigManager.GetInstance().Queue().GetConfig().Count;
}
