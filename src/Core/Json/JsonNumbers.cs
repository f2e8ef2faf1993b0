namespace Saltmere.Core.Json;

/// <summary>Short forms of what is read most often.</summary>
public static class JsonNumbers
{
    /// <summary>A member that is a whole number; 0 where there is none.</summary>
    public static int Int(this JsonData? data, string name) => JsonUtil.GetInt32(data, name, 0);
}
