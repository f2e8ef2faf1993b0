namespace Saltmere.Core.Util;

/// <summary>How a value changes another.</summary>
public static class VALUE_TYPE
{
    public const int Unknown = 0;
    public const int Addition = 1;
    public const int Multiplication = 2;
}

/// <summary>Where the setting "iUploadLogTo" sends the log file.</summary>
public static class enumUploadLogTo
{
    public const int UPLOAD_LOG_TO_FTP_SYNC = 0;
    public const int UPLOAD_LOG_TO_ORBEK_STORAGE = 1;
    public const int UPLOAD_LOG_TO_FTP_ASYNC = 2;
    public const int UPLOAD_LOG_TO_HTTP_ASYNC = 3;
    public const int UPLOAD_LOG_TO_ORBEK_STORAGE_SPLIT = 4;
}

/// <summary>The state of a reward.</summary>
public static class StatusType
{
    public const int UNFINISH = 0;
    public const int FINISH = 1;
    public const int GOT_REWARD = 2;
}

/// <summary>Where a stronghold lies.</summary>
public static class StrongholdType
{
    public const int None = 0;
    public const int Main = 1;
    public const int World = 2;
}
