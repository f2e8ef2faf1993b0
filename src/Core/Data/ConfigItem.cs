using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;

namespace Saltmere.Core.Data;

/// <summary>A row of a game data table; its fields are the table's columns.</summary>
public abstract class ConfigItem
{
    /// <summary>The row's key; -1 marks a row that is kept for later and not read yet.</summary>
    public int Id;

    protected string OwnTable => GetType().Name["ConfigItem".Length..];
}

/// <summary>A row that is one line of a table file.</summary>
public abstract class CsvConfigItem : ConfigItem
{
    /// <summary>The line's cells as they were split, kept for scripts when a setting asks for them.</summary>
    public string[]? csvRaw;

    /// <summary>Fills the row; a line with a bad number or too few cells fails.</summary>
    public void LoadFromConfig(string? csvRow)
    {
        if (csvRow == null)
        {
            DebugHelp.LogError($"failed to read json file:{OwnTable}.");
            return;
        }
        if (ProfileSetting.Instance.bEnableSaveConfigItemJORaw)
            csvRaw = csvRow.Split(',');
        var cells = new CellReader(csvRow);
        Read(ref cells);
    }

    /// <summary>The JSON text that a cell stands for.</summary>
    public string AnalysisJsonObject(string jsonArrayData) => CellReader.Unescape(jsonArrayData);

    protected abstract void Read(ref CellReader cells);
}

/// <summary>A row of a table that has several for each Id.</summary>
public abstract class SeqConfigItem : CsvConfigItem
{
    public int Seq;
}

/// <summary>A row that is one JSON object.</summary>
public abstract class JsonConfigItem : ConfigItem
{
    public void LoadFromJson(JsonData? o)
    {
        if (o != null)
            Read(o);
        else if (this is ConfigItemActivityData)
            DebugHelp.LogError($"failed to read json file:{OwnTable}.");
        else
            DebugHelp.LogError($"json File Read Error:{OwnTable}.");
    }

    protected abstract void Read(JsonData members);
}

/// <summary>A row whose numbers buffs read and change by the names of their fields.</summary>
public interface IBuffedItem
{
    /// <summary>A number of the row; null when it has none of the name.</summary>
    double? GetNumber(string field);

    /// <summary>Changes a number; a whole one takes the nearest value, halves the even one.</summary>
    void SetNumber(string field, double value);
}
