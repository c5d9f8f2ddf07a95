namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly EffectBar Effects = new();
        public readonly EffectBar TargetEffects = new();
        /// <summary>Whose effects the server reports.</summary>
        public int WatchedTarget;
    }
}
