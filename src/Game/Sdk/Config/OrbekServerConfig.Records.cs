using Saltmere.Core.Logging;
using Saltmere.Core.Settings;

namespace Saltmere.Game.Sdk;

public sealed partial class OrbekServerConfig
{
    public sealed class Update
    {
        public isMaintain? isMaintain;
        public string? title;
        public string? content;

        /// <summary>Not consulted; the login box has the list that counts.</summary>
        public string? whitelist;
        public string? googleUrl;
        public string? appleUrl;

        public override string ToString() =>
            $"isMaintain:{isMaintain} title:{title} content:{content}";
    }

    /// <summary>The times are in the zone of the service, UTC−5.</summary>
    public sealed class isMaintain
    {
        public int state;
        public string? startAt;
        public string? endAt;

        /// <summary>Whether a maintenance is announced with both of its times; the caller compares them.</summary>
        public bool IsInMaintain()
        {
            if (ProfileSetting.Instance.bDisableMaintain)
                return false;
            DebugHelp.LogApp("test maintain time {0}", endAt);
            return state == 1 && !string.IsNullOrEmpty(endAt) && !string.IsNullOrEmpty(startAt);
        }

        public override string ToString() => $"state:{state} startAt:{startAt} endAt:{endAt}";
    }

    public sealed class LoginTip
    {
        public int isOpen;
        public string? title;
        public string? content;

        public override string ToString() => $"isOpen:{isOpen} title:{title} content:{content}";
    }

    public sealed class Imgs
    {
        public string? bgUrl;
        public string? bgLinkUrl;

        public override string ToString() => $"bgUrl:{bgUrl} bgLinkUrl:{bgLinkUrl}";
    }

    public sealed class VersionUpdate
    {
        public string? initPatchHash;
        public string? crrPatchHash;
        public string? crrWhitePatchHash;
        public int packageBuild;
        public string? packageVersion;
        public string? packageHash;
        public int patchVersion;

        public override string ToString() =>
            $"initPatchHash:{initPatchHash} crrPatchHash:{crrPatchHash} crrWhitePatchHash:{crrWhitePatchHash} packageBuild:{packageBuild} packageVersion:{packageVersion} packageHash:{packageHash} PatchVersion:{patchVersion}";
    }

    public class PackageUpdate
    {
        public string? packageBuild;
        public string? packageVersion;
        public string? updateUrl;
        public string? title;
        public string? tip;

        public override string ToString() =>
            $"packageBuild:{packageBuild} packageVersion:{packageVersion} updateUrl:{updateUrl} title{title} tip:{tip}";
    }

    public sealed class ForcedUpdate : PackageUpdate;

    public sealed class PageLink
    {
        public string? news;

        public override string ToString() => $"news:{news}";
    }

    public sealed class LoginServer
    {
        public string? host;
        public string? port;
        public string? ip;

        public override string ToString() => $"host:{host} port:{port} ip:{ip}";
    }

    public sealed class Messages
    {
        public Content? content;

        public override string ToString() => $"{content}";
    }

    /// <summary>The texts of the windows before the login; {0} and {1} stand for the begin and the end.</summary>
    public sealed class Content
    {
        public string? maintain;
        public string? update;
        public string? forceUpdate;
        public string? login;

        public override string ToString() =>
            $"maintain:{maintain} update:{update} forceUpdate:{forceUpdate} login:{login}";
    }

    public sealed class LoginBox
    {
        public List<whiteList>? whiteList;
        public int showLoginPop;
        public int starRate;

        /// <summary>Older clients are offered an update.</summary>
        public string? version;

        /// <summary>Older clients must update.</summary>
        public string? forceVersion;
        public string? startTime;
        public string? endTime;

        public bool IsShowLoginPop() => showLoginPop == 1;

        public bool IsShowStarRate() => starRate == 1;
    }

    public sealed class whiteList
    {
        /// <summary>One account's id.</summary>
        public string? userList;
    }

    /// <summary>Sends the version under review to a server of its own.</summary>
    public sealed class ReviewCheck
    {
        /// <summary>1 while a review is on.</summary>
        public int isOpen;
        public string? version;
        public string? server;
        public string? port;

        public bool IsOpenReview()
        {
            DebugHelp.LogApp("IsOpenReview:{0}", isOpen);
            return isOpen == 1;
        }

        public override string ToString() =>
            $"ReviewCheck - isOpen:{isOpen}, version:{version}, server:{server}, port{port}";
    }
}
