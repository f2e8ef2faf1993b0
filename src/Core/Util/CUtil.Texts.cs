using System.Globalization;
using Saltmere.Engine;

namespace Saltmere.Core.Util;

/// <summary>The small helpers that many rooms share; each file of it has its own subject.</summary>
public static partial class CUtil
{
    /// <summary>The text that is packed with the program under a name, or null with an error when there is none.</summary>
    public static string? LoadResourceFileNotEmpty(string file)
    {
        var text = Resources.LoadText(file);
        if (text == null)
            Log.Error($"LoadResourceFile failed. file not found:{file}. ");
        else if (text == "")
            Log.Error($"LoadResourceFile failed. empty file:{file}.utf8 wanted! ");
        return text == "" ? null : text;
    }

    /// <summary>The local date and time as version files and list lines hold them.</summary>
    public static string GetDTText() =>
        DateTime.Now.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);
}
