namespace Saltmere.Game.Sdk;

/// <summary>The numbers and names that the maker's kit uses; scripts know them by these names.</summary>
public static partial class OrbekSDKConstant
{
    /// <summary>How the kit names the ways of logging in.</summary>
    public static class ThirdAccountPlatformType
    {
        public const string GUEST = "guest";
        public const string GAMECENTER = "applegamecenter";
        public const string GOOGLE_PLAY = "googleplus";
        public const string FACEBOOK = "facebook";
        public const string WECHAT = "wechat";
        public const string AMAZON = "amazon";
        public const string VK = "vk";
        public const string TWITTER = "twitter";
        public const string LINE = "line";
        public const string INSTAGRAM = "instagram";
        public const string ORBEK = "orbek";
        public const string PHONE_NO = "phone_no";
        public const string EMAIL = "email";
        public const string ORBEKACCOUNT = "orbekaccount";
        public const string ALL_TYPE = "all_type";
    }

    public static class OrbekSDKErrorCode
    {
        public const string PASSWORD_INCORRECT_ERROR_CODE = "63202";
        public const string OLD_NEW_SAME_PASSWORD_ERROR_CODE = "63204";
        public const string CLIENT_IP_LIMIT_CODE_ERROR = "81212";
        public const string EMAIL_LIMIT_CODE_ERROR = "81213";
        public const string ORBEK_ID_LIMIT_CODE_ERROR = "81214";
        public const string VERIFICATION_CODE_ERROR = "25202";
    }

    /// <summary>Stand-ins that scripts use where the kit has given nothing.</summary>
    public static class OrbekDefault
    {
        public const string AppConfigIP = "127.0.0.1";
        public const string Token = "00000000000000000000000000000000";
        public const string OrbekID = "0";
        public const OrbekLoginType LoginType = OrbekLoginType.GUEST;
        public const long EmailCountDown = 0;
        public const string EmailName = "";
        public const bool EmailHasBound = false;
        public const OrbekCandidateState EmailState = OrbekCandidateState.UNAVAIABLE;
        public static readonly long AppConfigTime = DateTime.UtcNow.ToFileTimeUtc();
        public const string ExceptionCode = "0";
        public const string GoogleplayToken = "";
    }

    /// <summary>Data centres.</summary>
    public enum OrbekIDC
    {
        SND,
        TW,
        SG,
        EU,
    }

    public enum DeviceIdStrategy
    {
        LEGACY,
        STANDARD,
    }

    public enum OrbekFamily
    {
        ORBEK,
        FP,
    }

    public enum OrbekAppConfigContentFormat
    {
        DEFAULT,
        JSON,
        XML,
    }

    public enum OrbekAppSource
    {
        REMOTE,
        LOCAL,
        RESCUE,
    }

    public enum OrbekLoginType
    {
        NONE,
        GUEST,
        GOOGLE_PLAY,
        ORBEK,
        Email,
        FACEBOOK,
        PHONE_NO,
        WECHAT,
        AMAZON,
        VK,
        TWITTER,
        LINE,
        INSTAGRAM,
        ORBEK_PASSPORT,
        GAMECENTER,
    }

    public enum OrbekCandidateState
    {
        AVALIABLE,
        AVALIABLE_BOUND_IN_OTHER_GAME,
        UNAVAIABLE,
    }

    public enum AccountState
    {
        CreateAccount,
        ChangeAccount,
    }

    public enum GuestBindState
    {
        NONE,
        BIND_CURRENT_DEVICE,
        BIND_NO_CURRENT_DEVICE,
    }

    /// <summary>How many days the storage service keeps a file.</summary>
    public enum OrbekStorageTime
    {
        None = 0,
        Three = 3,
        Five = 5,
        Thirty = 30,
    }

    public enum OrbekTranslationType
    {
        NORMAL,
        NAME,
    }

    public enum OrbekAgreementSigningStatusValue
    {
        Signed = 1,
        ShouldRenew = 2,
        ShouldRenewButPostponed = 3,
    }

    public enum OrbekAgreementType
    {
        TermsOfService = 1,
        PrivacyPolicy = 2,
        TermsOfSubscription = 3,
    }

    /// <summary>The way of logging in that a kit's name stands for; names count exactly as written.</summary>
    internal static OrbekLoginType LoginTypeOf(string? platform) =>
        platform switch
        {
            ThirdAccountPlatformType.GUEST => OrbekLoginType.GUEST,
            ThirdAccountPlatformType.GOOGLE_PLAY => OrbekLoginType.GOOGLE_PLAY,
            ThirdAccountPlatformType.ORBEK => OrbekLoginType.ORBEK,
            ThirdAccountPlatformType.EMAIL => OrbekLoginType.Email,
            ThirdAccountPlatformType.FACEBOOK => OrbekLoginType.FACEBOOK,
            ThirdAccountPlatformType.PHONE_NO => OrbekLoginType.PHONE_NO,
            ThirdAccountPlatformType.WECHAT => OrbekLoginType.WECHAT,
            ThirdAccountPlatformType.AMAZON => OrbekLoginType.AMAZON,
            ThirdAccountPlatformType.VK => OrbekLoginType.VK,
            ThirdAccountPlatformType.TWITTER => OrbekLoginType.TWITTER,
            ThirdAccountPlatformType.LINE => OrbekLoginType.LINE,
            ThirdAccountPlatformType.INSTAGRAM => OrbekLoginType.INSTAGRAM,
            ThirdAccountPlatformType.ORBEKACCOUNT => OrbekLoginType.ORBEK_PASSPORT,
            ThirdAccountPlatformType.GAMECENTER => OrbekLoginType.GAMECENTER,
            _ => OrbekLoginType.NONE,
        };
}
