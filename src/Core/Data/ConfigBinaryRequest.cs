/*
 * Steps through a list of field names and, for each, finds the snapshot, puts its table into the
 * registry that ConfigManager.GetInstance() gives, and then tells the callback. Several of these
 * can run side by side, since each keeps its own names and Index.
 */
using System.Collections;
using Saltmere.Engine;

namespace Saltmere.Core.Data;

/// <summary>Fills tables of the registry from their snapshots as a routine, one a step.</summary>
public sealed class ConfigBinaryRequest(
    ConfigManager configManager,
    Action<string> callBack,
    string[] allConfigDataName
) : IEnumerator
{
    public ConfigManager? ConfigManager { get; private set; } = configManager;

    public Action<string>? CallBack { get; private set; } = callBack;

    public string[]? AllConfigDataName { get; private set; } = allConfigDataName;

    public TextAsset? textAsset { get; private set; }

    public string? curentObjectName { get; private set; }

    public int Index { get; private set; }

    /// <summary>The name of the field filled last.</summary>
    public object? Current => Index > 0 ? AllConfigDataName?[Index - 1] : null;

    public bool MoveNext()
    {
        if (AllConfigDataName == null || Index >= AllConfigDataName.Length)
            return false;
        curentObjectName = AllConfigDataName[Index];
        // A name without a field ends the routine here, and the names behind it are not loaded.
        if (ConfigManagerBase.TableField(curentObjectName) == null)
            return false;
        textAsset =
            ConfigManagerBase.FindSnapshot(curentObjectName)
            ?? throw new FileNotFoundException($"There is no snapshot {curentObjectName}");
        ConfigManagerBase.Instance.LoadBinaryData(curentObjectName, textAsset);
        // Index moves only after the callback, so during the call Current still gives the name
        // before this one.
        CallBack?.Invoke(curentObjectName);
        Index++;
        return true;
    }

    /// <summary>
    /// Ends the routine instead of rewinding it: without the names, MoveNext gives false and
    /// Current null.
    /// </summary>
    public void Reset()
    {
        ConfigManager = null;
        CallBack = null;
        AllConfigDataName = null;
    }
}
