using LiteNetLib;
using Zor.Engine;

namespace Zor.Desktop;

/// <summary>What the network library reports, of the game and of the realm. Anybody can send it senseless datagrams, as many as he likes.</summary>
sealed class NetworkLog : INetLogger
{
    public void WriteNet(NetLogLevel level, string str, params object[] args)
        => Log.WarnOfMany("[Net] " + (args.Length == 0 ? str : string.Format(null, str, args)));
}
