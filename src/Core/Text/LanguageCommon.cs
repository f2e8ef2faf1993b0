namespace Saltmere.Core.Text;

/// <summary>The ids of the core library's own texts.</summary>
public static class LanguageCommon
{
    public const int NET_ERROR_PING_ECHO_EXPIRED = 10000;
    public const int INFO_RESTART_ON_UPDATE_CHANGED = 10001;
}

public enum LanguageType
{
    UNKNOWN = 0,
    LANGUAGE_TYPE_CN = 1,
    LANGUAGE_TYPE_EN = 2,
    LANGUAGE_TYPE_TW = 3,
}
