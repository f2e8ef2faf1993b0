namespace Saltmere.Game.Sdk;

/// <summary>What the service sets for all clients of a build.</summary>
public sealed class OrbekServerConfig
{
    /// <summary>Only the first is used.</summary>
    public List<LoginServer> loginServer = [];
    public ReviewCheck reviewCheck = new();
}

public sealed class LoginServer
{
    public string host = "";
    public string port = "";
    public string ip = "";
}

/// <summary>Sends the version under review to a server of its own.</summary>
public sealed class ReviewCheck
{
    /// <summary>1 while a review is on.</summary>
    public int isOpen;
    public string version = "";
    public string server = "";
    public string port = "";
}
