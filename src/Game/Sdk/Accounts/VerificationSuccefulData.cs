namespace Saltmere.Game.Sdk;

/// <summary>Which game server an account plays on, with the key that lets it in. The key stays out of the text form.</summary>
public record struct VerificationSuccefulData
{
    public VerificationSuccefulData() { }

    public string gameserver_name = "";
    public string gameserver_ip = "";
    public int gameserver_port;
    public int aid;
    public int pid;
    public string signed_key = "";
    public string orbek_id = "";
    public long gameserver_idx;

    public override readonly string ToString() =>
        $"{gameserver_name} {gameserver_ip}:{gameserver_port} aid:{aid} pid:{pid} orbek_id:{orbek_id} idx:{gameserver_idx}";
}
